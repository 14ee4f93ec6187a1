/*
 * Plays through the weekly cup over HTTP: scoring, groups, ranking, the final result, the prize,
 * and edits of the tuning in mid-cup. Score, Say and Best build the requests and read the
 * leaderboard, and the tests move server.Clock to pass a cup's start or end. Cups follow each
 * other by number, a week apart, so number and clock must fit together for a score to be taken.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class CupTests
{
    const string Root = "/api/tournament_events";

    /// <summary>The one that runs when a test begins.</summary>
    const int Cup = 52;

    /// <summary>
    /// The end of cup 52. Cup 53 ends seven days later, and so on.
    /// </summary>
    static readonly DateTimeOffset End = new(2026, 12, 30, 12, 0, 0, default);

    [Fact]
    public async Task Two_people_share_a_group_a_post_counts_once_and_the_result_stands()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var (ann, bob) = (await Person.Arrive(server, "Ann"), await Person.Arrive(server, "Bob"));

        Assert.False((bool)(await Score(server, ann, Cup, 90_000, post: "a"))["final"]!);
        // The player's own row comes without a name, so Bob sees "Ann" and an empty one. On equal
        // scores Ann, who got there first, stands above him.
        Assert.Equal([("Ann", 90_000), ("", 90_000)], Best(await Score(server, bob, Cup, 90_000)));
        // The angle brackets don't survive: the name comes back as "Bobby".
        await server.Send("PUT", $"{Root}/profile", Say(bob, new { name = "<Bobby>" }), bob.Device);
        server.Clock.Now = End;

        // Post "a" was counted before the end, so sending it again gives 90,000 and not 180,000.
        // The request still gets a reply after the end, now with the final result.
        var result = await Score(server, ann, Cup, 90_000, post: "a");
        Assert.Equal([("", 90_000), ("Bobby", 90_000)], Best(result));
        Assert.True((bool)result["final"]!);
        await server.Send("POST", $"{Root}/{Cup}/rewarded", Say(ann, new { }), ann.Device);
        server.Clock.Now += TimeSpan.FromDays(30);
        var later = await server.Get($"{Root}/{Cup}/leaderboard?user_id={ann.PlayerId}", ann.Device);
        // "rewarded_at" is the clock's time at the rewarded request, which was End, and the board
        // is the same text 30 days later.
        Assert.Equal(($"{result["leaderboard"]}", "2026-12-30 12:00:00 UTC"),
            ($"{later["leaderboard"]}", $"{later["rewarded_at"]}"));
    }

    [Fact]
    public async Task Who_earns_far_more_plays_in_another_group()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var groups = new List<int>();
        foreach (var level in new[] { 3200, 70, 120 })
        {
            var person = await Person.Arrive(server, $"{level}");
            // The level has to be known before the first score, as the reply to that score already
            // names the group. Levels 70 and 120 share one, and 3200 plays elsewhere.
            await server.Sync(person.Device, $"{person.PlayerId}", new { level = $"{level}" });
            groups.Add((int)(await Score(server, person, Cup, 5))["leaderboard_group"]!);
        }

        Assert.NotEqual(groups[0], groups[1]);
        Assert.Equal(groups[1], groups[2]);
    }

    /// <summary>
    /// The last row is the one that is accepted: with 61 minutes left a first score counts, with 60
    /// it gets code 0. Cup 53 hasn't begun at that time, which is code 3, and a score of 100,001 is
    /// code 2.
    /// </summary>
    [Theory]
    [InlineData(Cup, 100_001, 61, "2")]
    [InlineData(Cup + 1, 5, 61, "3")]
    [InlineData(Cup, 5, 60, "0")]
    [InlineData(Cup, 5, 61, "")]
    public async Task A_first_score_is_refused_by_its_code(int cup, int score, int minutesLeft, string code)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        server.Clock.Now = End.AddMinutes(-minutesLeft);

        var reply = await Score(server, await Person.Arrive(server, "Ann"), cup, score);

        // Without an error the interpolated null gives an empty string, which stands for success
        // in the rows.
        Assert.Equal(code, $"{reply["error"]?["code"]}");
    }

    [Fact]
    public async Task A_cup_keeps_its_number_and_its_prizes_and_pays_at_once_when_it_is_taken_out()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var ann = await Person.Arrive(server, "Ann");
        var before = await server.Get(Root, ann.Device);
        await Score(server, ann, Cup, 90_000);

        // The edit moves the schedule and cuts the first prize to 1 coin in the middle of the cup.
        // The listing stays the same to the letter, and the first prize is still 500.
        server.Write("tuning/test.json", """
            { "cup": { "schedule": { "first": "2026-12-20" }, "rewards": { "coins": [1] } } }
            """);
        Assert.Equal(before.ToJsonString(), (await server.Get(Root, ann.Device)).ToJsonString());
        var standing = await Score(server, ann, Cup, 5);
        Assert.Equal((90_005, false, 500), (Best(standing)[0].Item2, (bool)standing["final"]!, FirstPrize(standing)));

        // A null schedule ends the series, yet the running cup stays listed for Ann, who has a
        // score in it.
        server.Write("tuning/test.json", """{ "cup": { "schedule": null } }""");
        Assert.Single((await server.Get(Root, ann.Device))["tournament_events"]!.AsArray());
        server.Clock.Now = End.AddDays(3); // she comes back late
        Assert.Empty((await server.Get(Root, ann.Device))["tournament_events"]!.AsArray());
        // The cup has gone from the list, but its result can still be read by number, with her
        // 90,005 points and the old prizes. Once she has taken the prize, the list answers with
        // error code 5.
        var result = await server.Get($"{Root}/{Cup}/leaderboard?user_id={ann.PlayerId}", ann.Device);
        Assert.Equal((90_005, true, 500), (Best(result)[0].Item2, (bool)result["final"]!, FirstPrize(result)));
        await server.Send("POST", $"{Root}/{Cup}/rewarded", Say(ann, new { }), ann.Device);
        Assert.Equal("5", $"{(await server.Get(Root, ann.Device))["error"]!["code"]}");

        static int FirstPrize(JsonObject board) => (int)board["rewards"]!["coins"]![0]!;
    }

    [Fact]
    public async Task A_cup_that_is_put_back_goes_on_but_not_for_who_has_taken_its_prize()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var (ann, bob) = (await Person.Arrive(server, "Ann"), await Person.Arrive(server, "Bob"));
        await Score(server, ann, Cup, 100);
        await Score(server, bob, Cup, 100);
        server.Write("tuning/test.json", """{ "cup": { "schedule": null } }""");
        await server.Get(Root, ann.Device);
        // Bob takes his prize before End, which works because the cup has been taken out. Ann
        // doesn't take hers, and that is the difference that the rest of the test rests on.
        await server.Send("POST", $"{Root}/{Cup}/rewarded", Say(bob, new { }), bob.Device);

        // An empty tuning lifts the null, so the shipped schedule holds again. Ann goes on from
        // 100 to 107 and her board isn't final, while Bob is refused with code 0.
        server.Write("tuning/test.json", "{}");
        var board = await Score(server, ann, Cup, 7); // her game hasn't heard of all that
        Assert.Equal($"{Cup}", await Listed(ann));
        Assert.Equal("", await Listed(bob));
        var mine = board["leaderboard"]!.AsArray().Single(row => row!["is_me"] != null)!;
        Assert.Equal((107, false, null), ((int)mine["score"]!, (bool)board["final"]!, board["rewarded_at"]));
        Assert.Equal("0", $"{(await Score(server, bob, Cup, 7))["error"]?["code"]}");

        // An hour before the end of cup 53, Bob sees that one: taking the prize shut him out of
        // cup 52 only.
        server.Clock.Now = End.AddDays(7).AddHours(-1);
        Assert.Equal($"{Cup + 1}", await Listed(bob));

        async Task<string> Listed(Person person)
        {
            var cups = (await server.Get(Root, person.Device))["tournament_events"]!.AsArray();
            return string.Join(", ", cups.Select(cup => $"{cup!["id"]}"));
        }
    }

    [Theory]
    [InlineData("GET", "/52/leaderboard")]
    [InlineData("POST", "/52/add_score")]
    [InlineData("POST", "/52/rewarded")]
    [InlineData("PUT", "/profile")]
    public async Task Nobody_acts_for_another(string method, string path)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var ann = await Person.Arrive(server, "Ann");

        // Ann's number is in the query and, except for GET, in the body as well, but the request
        // comes from the device "other". One body has the members for all of the paths.
        var body = method == "GET" ? null : Say(ann, new { score = 1, name = "Eve" });
        var (status, _) = await server.Send(method, $"{Root}{path}?user_id={ann.PlayerId}", body, "other");

        Assert.Equal(HttpStatusCode.Forbidden, status);
    }

    [Theory]
    [InlineData(380, 18, 32, 1, 12)]
    [InlineData(38, 0, 1, 0, 0)]
    public async Task Of_fifty_cups_the_keen_win_about_half(int daily, int least, int most, int firsts, int mostFirsts)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var (ann, places) = (await Person.Arrive(server, "Ann"), new List<int>());
        // A day after End, cup 53 is under way. Each round scores a day into a cup and moves on by
        // a week, so the result is read a day after that cup's end.
        server.Clock.Now = End.AddDays(1);
        for (var cup = Cup + 1; cup <= Cup + 50; cup++)
        {
            await Score(server, ann, cup, 6 * daily);
            server.Clock.Now += TimeSpan.FromDays(7);
            var result = await server.Get($"{Root}/{cup}/leaderboard?user_id={ann.PlayerId}", ann.Device);
            places.Add((int)result["leaderboard"]!.AsArray().Single(row => row!["is_me"] != null)!["global_rank"]!);
        }

        // At 380 a day the score is 2,280, which must reach the first five in 18 to 32 of the 50
        // cups and win 1 to 12. At 38 a day it is 228, with one such place at most and no win.
        Assert.InRange(places.Count(place => place <= 5), least, most);
        Assert.InRange(places.Count(place => place == 1), firsts, mostFirsts);
    }

    static (string, int)[] Best(JsonObject reply) =>
        [.. reply["leaderboard"]!.AsArray().Take(2).Select(row => ($"{row!["name"]}", (int)row["score"]!))];

    /// <summary>
    /// Adds the player's number to the members given, as a string, and replaces a "user_id" that is
    /// there already.
    /// </summary>
    static string Say(Person person, object what)
    {
        var body = JsonSerializer.SerializeToNode(what)!;
        body["user_id"] = $"{person.PlayerId}";
        return body.ToJsonString();
    }

    /// <summary>
    /// Without a `post` the member goes out as null, and then repeated scores add up, as 100 and 7
    /// do above.
    /// </summary>
    static async Task<JsonObject> Score(TestServer server, Person person, int cup, int score, string? post = null) =>
        (await server.Send("POST", $"{Root}/{cup}/add_score", Say(person, new { score, post }), person.Device)).Reply;
}
