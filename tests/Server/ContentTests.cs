using System.Net;

namespace Glyphora.Server.Tests;

public class ContentTests
{
    const string Words = """
        bake	verb	cook in the oven
        box	noun	a container
        least	adverb	the superlative of little
        mice	noun	small rodents
        old	adjective	having lived long
        run	verb	move fast
        zebu	noun	an ox
        """;

    [Theory]
    [InlineData("LEAST", "the superlative of little")]
    [InlineData("Bake", "cook in the oven")] // the first line
    [InlineData("zebu", "an ox")] // the last, which no line break ends
    [InlineData("mice", "small rodents")]
    [InlineData("bo", null)] // only the beginning of a word
    [InlineData("zzz", null)]
    [InlineData("s", null)]
    [InlineData("été", null)]
    [InlineData("a%2Fb%09", null)]
    public async Task A_word_has_a_meaning_or_the_game_is_told_so(string word, string? meaning)
    {
        await using var server = await TestServer.Start();
        server.Write("words.txt", Words.ReplaceLineEndings("\n"));

        var reply = await server.Get($"/api/word/definitions/{word}?user_agent=x");
        Assert.Equal(meaning != null, reply["success"]!.GetValue<bool>());
        Assert.False(reply["data_flush"]!.GetValue<bool>());
        Assert.Equal(meaning, reply["definition"]?["definition"]?.ToString());
        if (meaning != null)
            Assert.Equal(word.ToUpperInvariant(), $"{reply["definition"]!["lookup"]}");
    }

    [Fact]
    public async Task Files_are_handed_out_from_their_folder_alone()
    {
        await using var server = await TestServer.Start();
        server.Write("files/images/flag.png", "a picture");
        server.Write("files/images/fox.webp", "a smaller picture");
        server.Write("files/tavro_games/v3/snake", "a bundle");
        server.Write("words.txt", "outside");
        await server.Restart();

        Assert.Equal("a picture", await server.GetText("/files/images/flag.png"));
        Assert.Equal("a smaller picture", await server.GetText("/files/images/fox.png"));
        Assert.Equal("a smaller picture", await server.GetText("/files/images/fox.jpg"));
        Assert.Equal("a bundle", await server.GetText("/files/tavro_games/v3/snake"));
        foreach (var outside in new[] { "/files/..%2fwords.txt", "/files/%2e%2e/words.txt", "/files/images" })
            Assert.Equal(HttpStatusCode.NotFound, (await server.Send("GET", outside)).Status);
    }

    [Fact]
    public async Task The_game_sees_that_it_is_online_and_owes_no_consent()
    {
        await using var server = await TestServer.Start();
        Assert.NotEqual("", await server.GetText("/"));
        Assert.Equal("""{"success":true,"show":false}""", (await server.Get("/api/gdpr?user_agent=x")).ToJsonString());
    }
}
