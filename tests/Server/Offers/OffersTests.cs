namespace Glyphora.Server.Tests;

public class OffersTests
{
    [Theory]
    [InlineData("2025-12-01", "01/10/2026 00:00:00")]
    [InlineData("2026-01-11 23:59", "01/10/2026 00:00:00")]
    [InlineData("2026-01-12 11:59", "01/10/2026 00:00:00")] // it is still the eleventh somewhere
    [InlineData("2026-01-12 12:00", "01/24/2026 00:00:00")]
    [InlineData("2036-01-01", "01/12/2036 00:00:00")]
    public async Task The_coin_rush_is_told_its_running_or_next_run(string now, string start)
    {
        await using var server = await TestServer.Start("""
            {
              "settings": { "snake_promo_sale": { "snake_promo": { "ul": 30 } } },
              "sales": { "coin_rush": { "first": "2026-01-10", "days": 2, "every": 14 } }
            }
            """);
        server.Clock.Now = new(DateTime.Parse(now), TimeSpan.Zero);

        var rush = (await server.Get("/api/settings/7"))["snake_promo_sale"]!["snake_promo"]!;
        Assert.Equal($$$"""{"ul":30,"sch":{"d":2880,"sd":"{{{start}}}"}}""", rush.ToJsonString());
    }

    [Fact]
    public async Task A_sale_that_has_begun_in_the_first_time_zone_keeps_its_days_and_ends_everywhere_when_taken_out()
    {
        await using var server = await TestServer.Start(Tuning("2026-01-10"));
        server.Clock.Now = new(2026, 1, 9, 10, 0, 0, default);
        Assert.Equal("""{"d":2880,"sd":"01/10/2026 00:00:00"}""", await Schedule());
        server.Write("tuning/test.json", Tuning("2026-01-09"));
        Assert.Equal("""{"d":2880,"sd":"01/10/2026 00:00:00"}""", await Schedule());
        server.Write("tuning/test.json", Tuning("2026-01-09").Replace("coin_rush", "bundles"));
        Assert.Equal("""{"d":0,"sd":"01/10/2026 00:00:00"}""", await Schedule());

        async Task<string> Schedule() =>
            (await server.Get("/api/settings/7"))["snake_promo_sale"]!["snake_promo"]!["sch"]!.ToJsonString();

        static string Tuning(string first) => $$"""
            {
              "settings": { "snake_promo_sale": { "snake_promo": { "ul": 30 } } },
              "sales": { "coin_rush": { "first": "{{first}}", "days": 2, "every": 14 } }
            }
            """;
    }
}
