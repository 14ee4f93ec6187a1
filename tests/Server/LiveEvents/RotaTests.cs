using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class RotaTests
{
    /// <summary>From Friday to Sunday, with six hours of grace. The tests' clock stands on Saturday at nine.</summary>
    const string Weekend = """
        "weekend": { "number": 1, "type": "Weekend", "first": "2026-12-25", "days": 3, "every": 7, "grace_hours": 6,
                     "unlock_level": 12, "data": [{ "turn": 1 }, { "turn": 2 }] }
        """;

    const int Hour = 3600;

    [Fact]
    public async Task A_run_is_listed_from_its_start_to_its_expiry_and_the_next_is_another()
    {
        await using var server = await Start(Weekend);
        var first = Assert.Single(await Runs(server))!;
        Assert.Equal([-33 * Hour, 39 * Hour, 45 * Hour, 12], Numbers(first, "start", "end", "expire", "unlock_level"));
        Assert.Equal("""{"turn":1}""", (string?)first["data"]);

        server.Clock.Now += TimeSpan.FromHours(39);
        var over = Assert.Single(await Runs(server))!;
        Assert.Equal(Numbers(first, "id", "timestamp"), Numbers(over, "id", "timestamp"));
        Assert.Equal([false, true], new[] { first, over }.Select(run => (bool)run["in_expire_interval"]!));

        server.Clock.Now += TimeSpan.FromHours(6);
        Assert.Empty(await Runs(server));

        server.Clock.Now += TimeSpan.FromDays(4);
        var next = Assert.Single(await Runs(server))!;
        Assert.Empty(Numbers(first, "id", "timestamp").Intersect(Numbers(next, "id", "timestamp")));
        Assert.Equal("""{"turn":2}""", (string?)next["data"]);

        server.Clock.Now += TimeSpan.FromDays(7 * 52 * 40);
        Assert.All(Numbers(Assert.Single(await Runs(server))!, "id", "timestamp"), number => Assert.True(number > 0));

        server.Clock.Now = new(2026, 12, 19, 0, 0, 0, default);
        Assert.Empty(await Runs(server));
    }

    [Theory]
    [InlineData(2, "Weekend", "2026-12-29", 3, 14, null)]
    [InlineData(2, "Other", "2026-12-25", 3, 7, null)]
    [InlineData(2, "Weekend", "2026-12-28", 1, 7, "events.other.first: weekend is of the same type")] // in the grace
    [InlineData(2, "Weekend", "2026-12-29", 1, 8, "would overlap")] // only after some weeks
    [InlineData(1, "Other", "2026-12-25", 3, 7, "events.other.number: weekend has the same number")]
    [InlineData(2, "Other", "2026-12-25", 8, 7, "must be over")]
    [InlineData(2, "Other", "2026-12-25", 0, 0, "from an hour")]
    [InlineData(2, "Other", "9999-12-31", 3, 7, "begins by 2999")]
    public async Task An_entry_that_does_not_fit_is_an_error_in_the_file(
        int number, string type, string first, int days, int every, string? complaint)
    {
        await using var server = await Start($$"""
            {{Weekend}},
            "other": { "number": {{number}}, "type": "{{type}}", "first": "{{first}}",
                       "days": {{days}}, "every": {{every}} }
            """);
        await Runs(server);
        server.Complaints.TryDequeue(out var told);
        if (complaint == null)
            Assert.Null(told);
        else
            Assert.Contains(complaint, told);
    }

    [Fact]
    public async Task A_run_keeps_what_it_began_with_and_the_next_has_the_new_entry()
    {
        await using var server = await Start(Weekend);
        var before = Assert.Single(await Runs(server))!;
        var moved = Weekend.Replace("12-25", "12-26").Replace(": 12", ": 400").Replace("turn", "round");
        server.Write("tuning/test.json", $$"""{ "events": { {{moved}} } }""");
        for (var start = 0; start < 2; start++)
        {
            var after = Assert.Single(await Runs(server))!.AsObject();
            Assert.True(after.Remove("changed_data", out var changed));
            Assert.Equal(("""{"round":1}""", before.ToJsonString()), ((string?)changed, after.ToJsonString()));
            await server.Restart();
        }

        server.Clock.Now = new(2026, 12, 28, 7, 0, 0, default); // a day of the moved run would be left
        Assert.Empty(await Runs(server));
        server.Clock.Now = new(2027, 1, 2, 0, 0, 0, default);
        var next = Assert.Single(await Runs(server))!;
        Assert.Equal([0, 400], Numbers(next, "start", "unlock_level"));
        Assert.Equal("""{"round":2}""", (string?)next["data"]);
    }

    [Fact]
    public async Task A_run_that_is_taken_out_is_over_and_goes_on_if_it_is_put_back()
    {
        await using var server = await Start(Weekend);
        var before = Assert.Single(await Runs(server))!;
        server.Write("tuning/test.json", "{}");
        var over = Assert.Single(await Runs(server))!;
        Assert.Equal([.. Numbers(before, "id", "start", "expire"), 0], Numbers(over, "id", "start", "expire", "end"));
        server.Write("tuning/test.json", $$"""{ "events": { {{Weekend}} } }""");
        Assert.Equal(before.ToJsonString(), Assert.Single(await Runs(server))!.ToJsonString());
    }

    [Fact]
    public async Task Of_one_type_the_next_run_waits_for_the_last()
    {
        const string Party = """
            "party": { "number": 2, "type": "Weekend", "first": "2026-12-27", "days": 3, "every": 7 }
            """;
        var weekend = Weekend.Replace("\"grace_hours\": 6,", "");
        await using var server = await Start(weekend);
        var id = (int)Assert.Single(await Runs(server))!["id"]!;

        var moved = weekend.Replace("12-25", "12-24"); // so that the two don't overlap in the tuning
        server.Write("tuning/test.json", $$"""{ "events": { {{moved}}, {{Party}} } }""");
        server.Clock.Now = new(2026, 12, 27, 9, 0, 0, default);
        Assert.Equal(id, (int)Assert.Single(await Runs(server))!["id"]!);
        server.Clock.Now = new(2026, 12, 28, 0, 0, 0, default);
        Assert.Equal("party", (string?)Assert.Single(await Runs(server))!["name"]);
    }

    [Fact]
    public async Task An_entry_is_listed_by_its_own_feed_alone()
    {
        await using var server = await Start(Weekend.Replace("\"number\"", "\"feed\": \"events\", \"number\""));
        Assert.Empty(await Runs(server));
        var entry = Assert.Single((await server.Get("/api/events"))["events"]!.AsArray())!;
        Assert.Equal(("Weekend", 1), ((string?)entry["event_type"], (int)entry["turn"]!));
    }

    [Fact]
    public async Task A_write_needs_its_own_player_and_a_run_and_stores_nothing_foreign()
    {
        await using var server = await Start(Weekend);
        var (player, id) = (await server.NewPlayer(), (int)(await Runs(server))[0]!["id"]!);

        var (_, reply) = await Put(id, player);
        Assert.Equal((true, id, """{"turn":1}"""), ((bool)reply["success"]!, (int)reply["id"]!, $"{reply["data"]}"));
        Assert.Equal(HttpStatusCode.NotFound, (await Put(id + 1, player)).Status);
        Assert.Equal(HttpStatusCode.NotFound, (await Put(id, "7")).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await Put(id, "[]")).Status);
        Assert.Equal(HttpStatusCode.Forbidden, (await Put(id, player, "thief")).Status);
        Assert.Equal(HttpStatusCode.Forbidden,
            (await server.Send("GET", $"/api/game_events?user_id={player}", device: "thief")).Status);

        Task<(HttpStatusCode Status, JsonObject Reply)> Put(int run, string user, string device = "phone") =>
            server.Send("PUT", $"/api/game_events/{run}", $$"""{ "user_id": {{user}}, "turn": 9 }""", device);
    }

    static Task<TestServer> Start(string entries) => TestServer.Start($$"""{ "events": { {{entries}} } }""");

    static async Task<JsonArray> Runs(TestServer server) =>
        (await server.Get("/api/game_events"))["game_events"]!.AsArray();

    static int[] Numbers(JsonNode run, params string[] names) => [.. names.Select(name => (int)run[name]!)];
}
