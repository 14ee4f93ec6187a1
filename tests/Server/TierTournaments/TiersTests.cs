/*
 * Plays tournament rounds for one player by sending points and moving the clock past the end of a
 * round. A finished round leaves a result, given in the "last_" fields, which stays owed until the
 * player reports it as rewarded. The tests cover several results in a row, tiers removed from the
 * tuning, a clock that jumped, and calls from a foreign device. A lower tier_priority is a higher
 * tier: a win leads from 20 to 19.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class TiersTests
{
    [Fact]
    public async Task Each_result_is_owed_until_its_own_round_is_named()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var path = $"/api/tournaments/{await server.NewPlayer()}";
        foreach (var points in new[] { 90_000, 0, 1 })
        {
            // Each report is sent twice with the same post and must count once; otherwise the
            // first score would be 180,000.
            await Send("PUT", "", $$"""{ "points": {{points}}, "post": "{{points}}" }""");
            await Send("PUT", "", $$"""{ "points": {{points}}, "post": "{{points}}" }""");
            server.Clock.Now += TimeSpan.FromHours(48);
        }

        // While tiers run, a plain read does not hand out results, though some are owed by now;
        // the next report of points does.
        Assert.DoesNotContain(await server.Get(path), member => member.Key.StartsWith("last_"));
        var first = await Send("PUT", "", """{ "points": 2, "post": "back" }""");
        // The first round was won in tier 20. The player is in 20 again because the last round,
        // played in 19, ended at rank 50.
        Assert.Equal((20, 20, 1, 90_000), Result(first));
        Assert.Equal(50, first["rankings"]!.AsArray().Count);

        var collected = $$"""{ "rewarded": true, "last_id": {{first["last_id"]}} }""";
        await Send("POST", "/rewarded", collected);
        // The repeat names a round already settled, so it must not use up the next result. That
        // one is the round with 1 point; the round with 0 points is passed over.
        Assert.Equal((20, 19, 50, 1), Result(await Send("POST", "/rewarded", collected)));
        // Without last_id, the result that is currently shown is settled.
        Assert.DoesNotContain(
            await Send("POST", "/rewarded", """{ "rewarded": true }"""), member => member.Key.StartsWith("last_"));

        async Task<JsonObject> Send(string method, string tail, string body) =>
            (await server.Send(method, path + tail, body, "phone")).Reply;

        static (int, int, int, int) Result(JsonObject reply) => ((int)reply["tier_priority"]!,
            (int)reply["last_tier_priority"]!, (int)reply["last_rank"]!, (int)reply["last_score"]!);
    }

    /// <summary>
    /// Either entry set to null switches the tiers off.
    /// </summary>
    [Theory]
    [InlineData("\"tiers\": null")]
    [InlineData("\"knobs\": { \"word_gameplay\": { \"t_u_l\": null } }")]
    public async Task Tiers_that_are_taken_out_pay_at_once_what_was_won(string taken)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var path = $"/api/tournaments/{await server.NewPlayer()}";
        await server.Send("PUT", path, """{ "points": 90000 }""");
        // The server is not restarted, so it has to notice the changed file while running. The
        // round is still open here, and its result is due nevertheless.
        server.Write("tuning/test.json", $"{{ {taken} }}");

        // Reading does not settle the result: it is the same 3 days later.
        for (var times = 0; times < 2; times++)
        {
            var result = await server.Get(path);
            Assert.Equal(
                (false, 1, 90_000),
                ((bool)result["enabled"]!, (int)result["last_rank"]!, (int)result["last_score"]!));
            Assert.Contains(result["rankings"]!.AsArray(), row => row!["is_me"] != null); // else the game reads nothing
            server.Clock.Now += TimeSpan.FromDays(3);
        }

        await server.Send("POST", $"{path}/rewarded", """{ "rewarded": true }""");
        Assert.Null((await server.Get(path))["last_rank"]);
        server.Write("tuning/test.json", "{}");
        var next = (await server.Send("PUT", path, """{ "points": 5 }""")).Reply;
        // The win still counts once the tiers are back: the player goes on in tier 19, with
        // nothing owed twice.
        Assert.Equal((true, 19, null), ((bool)next["active"]!, (int)next["tier_priority"]!, next["last_rank"]));
    }

    [Fact]
    public async Task A_clock_that_ran_far_ahead_leaves_no_round_of_a_year()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var (path, now) = ($"/api/tournaments/{await server.NewPlayer()}", server.Clock.Now);
        server.Clock.Now += TimeSpan.FromDays(365);
        await server.Get(path);

        // The read above happened a year ahead; a round kept from it would end a year too late.
        server.Clock.Now = now;

        // This is 48 hours after the restored time, the length of a fresh round.
        Assert.Equal("2026-12-28T09:00:00", $"{(await server.Get(path))["ends_at"]}");
    }

    /// <summary>
    /// The player belongs to the device "phone", so each route must refuse the device "other".
    /// </summary>
    [Theory]
    [InlineData("GET", "", null)]
    [InlineData("PUT", "", """{ "points": 1 }""")]
    [InlineData("POST", "/rewarded", """{ "rewarded": true }""")]
    public async Task Nobody_acts_for_another(string method, string tail, string? body)
    {
        await using var server = await TestServer.Start("{}", "shipped");

        var (status, _) =
            await server.Send(method, $"/api/tournaments/{await server.NewPlayer()}{tail}", body, "other");

        Assert.Equal(HttpStatusCode.Forbidden, status);
    }
}
