namespace Glyphora.Server.Tests;

public sealed class LoveStoriesTests
{
    [Theory]
    [InlineData("2026-12-20", 129, null)]
    [InlineData("2026-12-20", 130, "2026-12-20 00:00:00")] // it runs
    [InlineData("2026-12-19", 130, "2027-01-16 00:00:00")] // it has ended today
    [InlineData("2027-03-01", 130, "2027-03-01 00:00:00")] // it has never run
    public async Task The_knobs_name_the_current_or_the_next_run(string first, int level, string? start)
    {
        await using var server = await TestServer.Start($$"""
            { "knobs": { "word_gameplay": { "l_s_e": { "bcr": 100 } } },
              "events": { "love": { "number": 12, "type": "LoveStories", "first": "{{first}}", "days": 7, "every": 28,
                                    "unlock_level": 130, "feed": "none" } } }
            """);
        var reply = await server.Sync("phone", await server.NewPlayer(), record: new { level = $"{level}" });
        var window = start == null ? "" : $$""","sch":{"d":"{{start}}","du":7}""";
        Assert.Equal(
            $$"""{"bcr":100{{window}}}""", reply["data"]!["knobs"]!["word_gameplay"]!["l_s_e"]!.ToJsonString());
        Assert.Empty((await server.Get("/api/game_events"))["game_events"]!.AsArray());
    }
}
