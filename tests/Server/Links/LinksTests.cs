using System.Net;
using System.Text.Json;

namespace Glyphora.Server.Tests;

public class LinksTests
{
    const string Autumn = """{"onetimekey":"autumn","credits":100}""";

    /// <summary>The server's clock stands at 1798275600.</summary>
    const string Listed = $$"""
        {"links": [
            {{Autumn}},
            {"onetimekey": "summer", "hint": 1, "expires": 1798275599},
            {"onetimekey": "winter", "hint": 1, "expires": 1798275601}]}
        """;

    [Theory]
    [InlineData(Autumn, true)]
    [InlineData("""{ "credits": 100, "onetimekey": "autumn" }""", true)]
    [InlineData("""{"onetimekey":"autumn","credits":100000}""", false)]
    [InlineData("""{"onetimekey":"autumn","credits":100,"hint":1}""", false)]
    [InlineData("""{"onetimekey":"autumn","credits":100,"credits":100000}""", false)]
    [InlineData("""{"credits":100}""", false)]
    [InlineData("""{"onetimekey":"summer","hint":1,"expires":1798275599}""", false)]
    [InlineData("""{"onetimekey":"winter","hint":1,"expires":1798275601}""", true)]
    [InlineData("rubbish", false)]
    public async Task Only_a_listed_link_brings_its_gift(string link, bool isOurs)
    {
        await using var server = await TestServer.Start(Listed);
        Assert.Equal(isOurs, await Ask(server, await server.NewPlayer(), link));
    }

    [Fact]
    public async Task Each_player_gets_a_gift_once_however_often_the_same_question_comes()
    {
        await using var server = await TestServer.Start(Listed);
        var (first, second) = (await server.NewPlayer(), await server.NewPlayer("tablet"));

        Assert.True(await Ask(server, first, Autumn));
        Assert.True(await Ask(server, first, Autumn)); // the answer had got lost
        Assert.False(await Ask(server, first, Autumn, "another"));
        Assert.True(await Ask(server, second, Autumn, device: "tablet"));

        Assert.Equal(HttpStatusCode.Forbidden, (await Send(server, first, Autumn, "one", "tablet")).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await Send(server, first, Autumn, "", "phone")).Status);
    }

    [Fact]
    public async Task A_link_without_a_key_is_a_fault_of_the_tuning()
    {
        await using var server = await TestServer.Start("""{"links": [{"credits": 100}]}""");
        Assert.True(server.Complaints.TryDequeue(out var complaint));
        Assert.Contains("onetimekey", complaint);
    }

    static async Task<bool> Ask(
        TestServer server, string player, string link, string question = "one", string device = "phone") =>
        (bool)(await Send(server, player, link, question, device)).Reply["success"]!;

    static Task<(HttpStatusCode Status, System.Text.Json.Nodes.JsonObject Reply)> Send(
        TestServer server, string player, string link, string question, string device) => server.Send(
        "POST", "/api/links", JsonSerializer.Serialize(new { id = player, link, question }), device);
}
