namespace Glyphora.Server.Tests;

public class SeasonTests
{
    [Theory]
    [InlineData("2026-11-30", "2026-12-01")]
    [InlineData("2027-01-15", "2026-12-01")]
    [InlineData("2027-03-04", "2027-12-01")]
    public async Task The_game_hears_of_the_running_season_or_else_the_next(string today, string start)
    {
        await using var server = await TestServer.Start("""
            {
              "knobs": { "word_gameplay": { "cat": {} } },
              "seasonal_packs": { "winter": { "pack": 21, "month": 12, "day": 1, "days": 92 } }
            }
            """);
        server.Clock.Now = DateTimeOffset.Parse($"{today}T09:00Z");

        var seasons = (await server.Sync("phone"))["data"]!["knobs"]!["word_gameplay"]!["cat"]!["ltc"]!;
        Assert.Equal($$"""[{"id":21,"start_date":"{{start}}T00:00:00","duration":92}]""", seasons.ToJsonString());
    }
}
