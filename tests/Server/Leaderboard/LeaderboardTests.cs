using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class LeaderboardTests
{
    [Fact]
    public async Task A_month_begins_anew_and_a_resync_only_raises_the_lifetime_sum_to_the_balance()
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        await server.Sync("phone", id, new { stars = "700" });
        var path = $"/api/leaderboards/{id}";

        await server.Send("PUT", path, """{ "value": 40 }""", "phone");
        await server.Send("PUT", path, """{ "value": 9, "update_lifetime": "true" }""", "phone");
        Assert.Equal((40, 700), await Sums());

        server.Clock.Now += TimeSpan.FromDays(6);
        Assert.Equal((0, 700), await Sums());
        server.Clock.Now -= TimeSpan.FromDays(6); // the clock was wrong
        Assert.Equal((40, 700), await Sums());
        server.Clock.Now += TimeSpan.FromDays(6);
        await server.Send("PUT", path, """{ "value": 5 }""", "phone");
        Assert.Equal((5, 705), await Sums());

        async Task<(int, int)> Sums()
        {
            var reply = await server.Get($"{path}?type=global&interval=monthly");
            return ((int)reply["total"]!, (int)reply["lifetime_value"]!);
        }
    }

    [Theory]
    [InlineData("global", "DE", 5001)]
    [InlineData("country", "DE", 251)]
    [InlineData("country", "IS", 251)]
    public async Task The_list_is_full_and_the_rank_true_beyond_it(string type, string country, int last)
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        await server.Sync("phone", id, new { country });
        var path = $"/api/leaderboards/{id}?type={type}&interval=monthly";

        var reply = await server.Get(path);
        Assert.Equal((country, last, 200), ($"{reply["country"]}", (int)reply["rank"]!, Rows(reply).Count));

        await server.Send("PUT", $"/api/leaderboards/{id}", """{ "value": 100000 }""", "phone");
        var rows = Rows(await server.Get(path));
        Assert.Equal([rows[0]], rows.Where(row => row.ContainsKey("is_me")));
        Assert.All(rows.Skip(1), row => Assert.True((bool)row["cpu"]!));

        static List<JsonObject> Rows(JsonObject reply) => [.. reply["rankings"]!.AsArray().Cast<JsonObject>()];
    }

    [Theory]
    [InlineData("monthly")]
    [InlineData("lifetime")]
    public async Task A_newcomer_climbs_with_every_level(string interval)
    {
        await using var server = await TestServer.Start();
        var path = $"/api/leaderboards/{await server.NewPlayer()}";

        for (var (level, before) = (1, 5001); level <= 5; level++)
        {
            await server.Send("PUT", path, """{ "value": 20 }""", "phone");
            var rank = (int)(await server.Get($"{path}?type=global&interval={interval}"))["rank"]!;
            Assert.InRange(rank, 201, before - 1);
            before = rank;
        }
    }

    [Theory]
    [InlineData("POST", "", """{ "user_id": "ID" }""", "other", HttpStatusCode.Forbidden)]
    [InlineData("PUT", "/ID", """{ "value": 1 }""", "other", HttpStatusCode.Forbidden)]
    [InlineData("GET", "/ID?type=global&interval=monthly", null, "other", HttpStatusCode.Forbidden)]
    [InlineData("PUT", "/ID", """{ "value": -1 }""", "phone", HttpStatusCode.BadRequest)]
    [InlineData("GET", "/ID?type=town&interval=monthly", null, "phone", HttpStatusCode.BadRequest)]
    public async Task Refuses(string method, string path, string? body, string device, HttpStatusCode status)
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();

        var answer = await server.Send(
            method, $"/api/leaderboards{path.Replace("ID", id)}", body?.Replace("ID", id), device);

        Assert.Equal(status, answer.Status);
    }
}
