/*
 * Checks what the daily challenge stores, refuses and lets testers change. The tests send small
 * sets of members through Put, which fills in the rest of a sound request, and read the month,
 * week and tile data from the reply. Stored results add up from one request to the next, so the
 * order of the rows matters.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>The server's day is Saturday, 26 December 2026, at nine.</summary>
public class DailyChallengeTests
{
    const string Path = "/api/word/daily_challenges/1";

    [Fact]
    public async Task The_best_of_each_period_is_kept_and_one_that_was_not_played_is_left_out()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var id = await server.NewPlayer();
        // Day 26 keeps its 2 stars although 1 comes later, and the later of the two collection
        // dates wins although it was sent first. Day 3 was played for 0 stars, so it is listed.
        // The November result stays out of December's data, but its tile joins the collection.
        foreach (var result in new[]
        {
            """{"day":26,"stars":2}""", """{"day":26,"stars":1}""", """{"day":3,"stars":0,"period":"e"}""",
            """{"day":30,"stars":3,"month":"2026-11","current_month_tile":"Ant"}""",
            """{"last_weekly_collected":"12/25/2026 08:00:00"}""",
            """{"last_weekly_collected":"12/01/2026 08:00:00"}""",
        })
            Assert.True((bool)(await Put(server, id, result)).Reply["success"]!);
        // What is read next must come from storage.
        await server.Restart();

        var reply = await server.Get($"{Path}?user_id={id}&period=m&timezone=0&month=2026-12");
        Assert.Equal("""{"3":{"e":0},"26":{"m":2}}""", reply["month_data"]!.ToJsonString());
        // The 26th is a Saturday, which is day 6 of the week. Day 3 lies outside this week.
        Assert.Equal(
            """{"6":{"m":2},"last_weekly_collected":"12/25/2026 08:00:00"}""", reply["week_data"]!.ToJsonString());
        Assert.Equal("""{"collection":["Ant"]}""", reply["zoo_tile_data"]!.ToJsonString());
        Assert.Equal(40, (int)reply["economy"]!["retry_costs"]!["current_day"]!);
        // A request with no result in it changes nothing and gives the same reply as GET.
        Assert.Equal(reply.ToJsonString(), (await Put(server, id, "{}")).Reply.ToJsonString());
    }

    [Fact]
    public async Task What_no_sound_game_sends_is_refused_and_changes_nothing()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var id = await server.NewPlayer();
        // The server's day is the 26th, so 28 is too far ahead. Nine o'clock less ten hours is
        // still the 25th, which puts day 27 out of reach in the same way. November has no 31st,
        // and a "hack_time" isn't accepted under this tuning.
        foreach (var wrong in new[]
        {
            """{"day":1,"stars":4}""", """{"day":1,"stars":-1}""", """{"day":1,"stars":1,"period":"x"}""",
            """{"day":28,"stars":1}""", """{"day":27,"stars":1,"timezone":-10}""", """{"stars":1}""",
            """{"day":31,"stars":1,"month":"2026-11"}""", """{"day":1,"stars":1,"current_month_tile":"Sheep"}""",
            """{"month":"soon"}""", """{"last_monthly_collected":"01/01/2027"}""",
            """{"day":30,"stars":1,"hack_time":"12/31/2026 09:00:00"}""",
        })
            Assert.Equal((wrong, HttpStatusCode.BadRequest), (wrong, (await Put(server, id, wrong)).Status));

        Assert.Equal(HttpStatusCode.Forbidden, (await Put(server, id, """{"day":1,"stars":1}""", "other")).Status);
        var (_, reply) = await Put(server, id, """{"hack_month_stars":true}""");
        // The empty month shows that none of the refused rows left a trace and that the tester's
        // request added no stars.
        Assert.Equal("false {}", $"{reply["success"]} {reply["month_data"]!.ToJsonString()}");
    }

    [Fact]
    public async Task Testers_fill_and_clear_where_the_tuning_allows_it()
    {
        await using var server =
            await TestServer.Start("""{ "daily_challenge": { "allow_hacks": true } }""", "shipped");
        var id = await server.NewPlayer();
        // Counts are totals after each row: 2 days, then 7 more make 9, then all 31 of December.
        // Resetting the progress leaves the 18 tiles, which have a reset of their own. In the last
        // row "hack_time" lets day 30 be played on the 26th.
        foreach (var (hack, days, tiles) in new[]
        {
            ("""{"fill_stars":2}""", 2, 0), ("""{"hack_week_stars":true}""", 9, 0),
            ("""{"hack_collection":true}""", 9, 18), ("""{"hack_month_stars":true}""", 31, 18),
            ("""{"reset_progress":true}""", 0, 18), ("""{"reset_month_tile":true}""", 0, 0),
            ("""{"day":30,"stars":1,"hack_time":"12/31/2026 09:00:00"}""", 1, 0),
        })
        {
            var (_, reply) = await Put(server, id, hack);
            Assert.Equal((hack, days, tiles),
                (hack, reply["month_data"]!.AsObject().Count, reply["zoo_tile_data"]!["collection"]!.AsArray().Count));
        }
    }

    static Task<(HttpStatusCode Status, JsonObject Reply)> Put(
        TestServer server, string id, string members, string device = "phone")
    {
        var body = JsonNode.Parse(members)!.AsObject();
        // TryAdd keeps a member that the row has set, so a row can choose another month, period or
        // timezone.
        body.TryAdd("user_id", id);
        body.TryAdd("timezone", 0);
        body.TryAdd("period", "m");
        body.TryAdd("month", "2026-12");
        return server.Send("PUT", Path, body.ToJsonString(), device);
    }
}
