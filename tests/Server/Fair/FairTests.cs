using System.Net;

namespace Glyphora.Server.Tests;

public sealed class FairTests
{
    [Fact]
    public async Task Each_game_gets_what_holds_for_all_unless_it_says_otherwise()
    {
        await using var server = await TestServer.Start("""
            { "minigames": {
                "all": { "econ": { "h_p": 40, "c_p": 25 } },
                "whack": {},
                "snake_block": { "econ": { "h_p": 5, "ctt": 0.5 } } } }
            """);
        await server.NewPlayer();
        var reply = await server.Get("/api/mini/knobs?p=a&bucket=Z");
        Assert.Equal(
            """{"whack":{"econ":{"h_p":40,"c_p":25}},"snake_block":{"econ":{"h_p":5,"c_p":25,"ctt":0.5}}}""",
            reply["data"]!["knobs"]!.ToJsonString());
    }

    [Fact]
    public async Task The_quiz_gets_a_picture_by_its_word_in_any_language()
    {
        await using var server = await TestServer.Start();
        server.Write("files/mg/iq/pictures.json", """{ "lion": "cats/lion.webp", "de/löwe": "cats/lion.webp" }""");
        server.Write("files/cats/lion.webp", "a lion");
        await server.Restart();

        Assert.Equal("a lion", await server.GetText("/files/mg/iq/lion.png"));
        Assert.Equal("a lion", await server.GetText($"/files/mg/iq/de/{Uri.EscapeDataString("löwe")}.png"));
        Assert.Equal(HttpStatusCode.NotFound, (await server.Send("GET", "/files/mg/iq/tiger.png")).Status);
    }
}
