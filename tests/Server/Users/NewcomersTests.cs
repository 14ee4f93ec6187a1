/*
 * Checks that one network gains little by inventing many players, whether in clubs, cups, lists or
 * sign-ups, and that the server's data folder is closed to other users of the machine. Each test
 * starts its own server and sets server.Sender just before the requests that shall come from
 * another address, so the order of those assignments matters. In the contests Ann scores first,
 * the crowd follows with twice her points, and her place is then read again.
 */
using System.Net;
using System.Text.Json;

namespace Glyphora.Server.Tests;

/// <summary>Somebody invents players, to do what one alone could not.</summary>
public sealed class NewcomersTests
{
    const string Eve = "203.0.113.9", Others = "203.0.113.10";

    [Fact]
    public async Task Invented_players_close_no_club_and_hardly_move_a_cups_first()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var ann = await Person.Arrive(server, "Ann");
        var club = await ann.Found(isPrivate: true);
        var (first, answers) = (await Score(server, ann, 50_000), new List<string>());
        server.Sender = Eve;
        // Each asks once to join and scores twice Ann's points. Of the 29 requests to join, 5 get
        // in and 24 are refused.
        for (var i = 0; i < 29; i++)
        {
            var invented = await Person.Arrive(server, $"Eve {i}");
            answers.Add(await invented.Try("POST", "/invites/", new { guild_id = club }));
            await Score(server, invented, 100_000);
        }

        server.Sender = Others;
        var bob = await Person.Arrive(server, "Bob");

        // Adding 0 points only serves to read Ann's place from the reply. She falls from 1 to 3,
        // so two of the 29 richer players count ahead of her.
        Assert.Equal((1, 3), (first, await Score(server, ann, 0)));
        Assert.Equal(
            [("ok", 5), ("Too many requests", 24)],
            answers.CountBy(each => each).Select(all => (all.Key, all.Value)));
        // The limit is on the sender and not on the club, so Bob still gets in from the other
        // address.
        Assert.Equal("ok", await bob.Try("POST", "/invites/", new { guild_id = club }));
    }

    /// <summary>
    /// Some found clubs, some join those of the server, and one goes from club to club and leaves points there.
    /// </summary>
    [Fact]
    public async Task Invented_players_take_no_more_than_two_places_in_a_race_of_clubs()
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var ann = await Person.Arrive(server, "Ann");
        var club = await ann.Found();
        await ann.Score(50_000);
        Assert.Equal(1, await Rank());

        server.Sender = Eve;
        var open = (await ann.List("/clubs/open/")).Where(each => each["cpu"] != null && (int)each["tier"]! == 15)
            .Where(each => !(bool)each["private"]!).Select(each => (int)each["id"]!).ToList();
        var guest = await Person.Arrive(server, "Eve");
        foreach (var host in open)
        {
            await guest.Join(host);
            await guest.Score(100_000);
        }

        // The guest scored 100,000 in each open club, twice what Ann's club has, yet this puts
        // just one club ahead of hers.
        Assert.Equal(2, await Rank());
        // Each 0 stands for a club that the player founds first, so three new clubs come on top of
        // the open ones.
        foreach (var host in open.Append(0).Append(0).Append(0))
        {
            var eve = await Person.Arrive(server, "Eve");
            await eve.Join(host == 0 ? await eve.Found() : host);
            await eve.Score(100_000);
        }

        Assert.Equal(3, await Rank());
        // The final place has to obey the same limit as the running one.
        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal(3, (int)(await ann.View(club))["season_rewards"]!["last_rank"]!);
        Assert.Equal(15, (await ann.List($"/clubs/{club}/ranks/")).Count);

        async Task<int> Rank() => (int)(await ann.View(club))["guild"]!["rank"]!;
    }

    [Fact]
    public async Task The_clubs_of_one_network_hide_no_others()
    {
        await using var server = await TestServer.Start();
        var club = await (await Person.Arrive(server, "Ann")).Found("Ann's");
        server.Sender = Eve;
        for (var i = 0; i < 7; i++)
            await (await Person.Arrive(server, $"Eve {i}")).Found("Eve's");

        // A null cpu leaves the clubs that players founded. Eve's network has seven, but five are
        // listed, and Ann's older one still shows.
        var names = (await (await Person.Arrive(server, "Bob")).List("/clubs/open/"))
            .Where(each => each["cpu"] == null).Select(each => $"{each["name"]}");
        Assert.Equal([.. Enumerable.Repeat("Eve's", 5), "Ann's"], names);
    }

    [Fact]
    public async Task A_network_brings_fifty_players_a_day_and_a_device_has_five()
    {
        await using var server = await TestServer.Start();
        server.Sender = "2001:db8::1";
        for (var i = 0; i < 50; i++)
            await server.NewPlayer($"{i}");
        server.Sender = "2001:db8::ffff"; // of the same network
        Assert.Equal(HttpStatusCode.TooManyRequests, await Come("POST", "", "late"));
        Assert.Equal(HttpStatusCode.OK, await Come("POST", "", "1")); // one who is known
        server.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(HttpStatusCode.OK, await Come("POST", "", "late"));

        // The device has one player from the POST above, so ids 1 to 4 make five, and a sixth is
        // answered with NotFound.
        for (var id = 1; id <= 4; id++)
            Assert.Equal(HttpStatusCode.OK, await Come("PUT", $"/{id}", "late"));
        Assert.Equal(HttpStatusCode.NotFound, await Come("PUT", "/5", "late"));

        async Task<HttpStatusCode> Come(string method, string path, string device) => (await server.Send(
            method, $"/api/users{path}", $$"""{ "device": "{{device}}", "user": { "level": "1" } }""", device)).Status;
    }

    [Fact]
    public async Task What_gives_a_player_away_is_for_the_servers_owner_alone()
    {
        if (OperatingSystem.IsWindows())
            return;

        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        await server.Send("POST", $"/api/imports/{id}/login", """{"email": "ann@example.com"}""");

        var data = Path.Combine(server.Folder, "data");
        // The low six bits are the rights of group and others: mode 644 would leave 44 and fail,
        // while 600 leaves nothing.
        const UnixFileMode others = (UnixFileMode)0b111_111;
        Assert.NotEmpty(Directory.GetFiles(Path.Combine(data, "outbox")));
        // The listing leaves out the folder it starts from, hence Prepend. The path stands on both
        // sides so that a failure names it.
        foreach (var path in Directory.GetFileSystemEntries(data, "*", SearchOption.AllDirectories).Prepend(data))
            Assert.Equal((path, default), (path, File.GetUnixFileMode(path) & others));
    }

    /// <returns>The player's place.</returns>
    static async Task<int> Score(TestServer server, Person person, int score)
    {
        var (_, reply) = await server.Send(
            "POST", "/api/tournament_events/52/add_score",
            JsonSerializer.Serialize(new { user_id = $"{person.PlayerId}", score }), person.Device);
        // Single throws unless exactly one row is marked as the caller's own.
        return (int)reply["leaderboard"]!.AsArray().Single(row => row!["is_me"] != null)!["global_rank"]!;
    }
}
