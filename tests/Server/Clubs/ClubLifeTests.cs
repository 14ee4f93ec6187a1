using System.Text.Json.Nodes;
using Glyphora.Server.Clubs;
using Glyphora.Server.Members;
using Microsoft.Data.Sqlite;

namespace Glyphora.Server.Tests;

public sealed class ClubLifeTests : IAsyncLifetime
{
    TestServer server = null!;
    Person ann = null!;

    public async Task InitializeAsync() =>
        ann = await Person.Arrive(server = await TestServer.Start("{}", "shipped"), "Ann");

    public async Task DisposeAsync() => await server.DisposeAsync();

    [Fact]
    public async Task Sixty_clubs_have_room_and_every_tier_is_a_race_of_fifteen()
    {
        var open = await ann.List("/clubs/open/");
        Assert.Equal(
            (60, 20, 30),
            (open.Count, open.Count(club => (bool)club["private"]!), open.Count(club => (int)club["vip_req"]! == 0)));

        var names = new HashSet<string>();
        for (var tier = 1; tier <= 15; tier++)
        {
            var race = await ann.List("/clubs//ranks/", said: new { tier });
            Assert.Equal(Enumerable.Range(1, 15), race.Select(club => (int)club["rank"]!));
            Assert.Equal(race.Select(Score).OrderDescending(), race.Select(Score));
            Assert.All(race, club => Assert.True(names.Add($"{club["name"]}")));
        }

        var seen = await ann.View((int)open[0]["id"]!);
        var points = seen["memberships"]!.AsArray().Select(member => (int)member!["points"]!).ToList();
        Assert.Equal(points.OrderDescending(), points);
        Assert.Equal(((int)open[0]["member_count"]!, (int)open[0]["points"]!), (points.Count, points.Sum()));
        Assert.All(seen["memberships"]!.AsArray(), member => Assert.True((bool)member!["cpu"]!));
        Assert.Null(seen["myself"]!["cpu"]);
    }

    [Fact]
    public async Task A_post_counts_once_and_its_points_stay_with_the_club()
    {
        var (bob, club) = (await Person.Arrive(server, "Bob"), await ann.Found());
        await bob.Join(club);
        await ann.Score(40, "first");
        await server.Restart();
        await ann.Ask("POST", $"/clubs/{club}/points/", new { points = 40, post = "first" });
        Assert.Equal(42, (int)(await ann.Score(2, "second"))["myself"]!["points"]!);
        for (var times = 0; times < 2; times++)
            await ann.Ask("POST", $"/clubs/{club}/chat/", new { message = "Hi", post = "third" });
        Assert.Single(await ann.Chat(club), line => line == "Ann: Hi");

        await ann.Ask("POST", "/invites/", new { guild_id = await ann.FindClub(isPrivate: true) });
        Assert.Equal((0, 42), ((int)(await ann.Myself())["points"]!, (int)(await bob.View(club))["guild"]!["points"]!));
    }

    [Fact]
    public async Task The_fund_raises_the_level_and_the_multiplier_the_rank()
    {
        var club = await ann.Found(isPrivate: true);
        var (path, gift) = ($"/clubs/{club}", new { coins = "250" });
        for (var day = 0; day < 4; day++, server.Clock.Now += TimeSpan.FromDays(1))
        {
            Assert.Equal("ok", await ann.Try("POST", $"{path}/coins/", gift));
            Assert.Equal("Too soon", await ann.Try("POST", $"{path}/coins/", gift));
        }

        Assert.Equal("1000 2 15", Told((await ann.View(club))["guild"]!, "coins", "level", "max_members"));

        var leading = Score((await ann.List($"{path}/ranks/"))[0]);
        await ann.Score((int)leading / 2 + 1);
        await ann.Ask("POST", $"{path}/points_multiplier/", new { multiplier = "0.5" });
        var reply = await ann.Ask("POST", $"{path}/points_multiplier/", new { multiplier = "0.5" });
        Assert.Equal((2, 1), ((decimal)reply["points_multiplier"]!, (int)reply["guild"]!["rank"]!));

        server.Write("tuning/test.json", """{ "knobs": { "gameplay": { "c_m": { "m_io": ["997", "0.25"] } } } }""");
        (string, string)[] steps = [("0.5", "Invalid amount"), ("997", "ok"), ("0.25", "Maximum reached")];
        foreach (var (multiplier, hears) in steps)
            Assert.Equal(hears, await ann.Try("POST", $"{path}/points_multiplier/", new { multiplier }));
    }

    [Fact]
    public async Task A_bill_that_comes_again_buys_nothing_more()
    {
        var founding = new { guild = new { name = "Pips" }, bill = "club" };
        var club = (int)(await ann.Ask("POST", "/clubs/", founding))["guild"]!["id"]!;
        Assert.Equal(club, (int)(await ann.Ask("POST", "/clubs/", founding))["guild"]!["id"]!);

        for (var times = 0; times < 2; times++)
        {
            await ann.Ask("POST", $"/clubs/{club}/coins/", new { coins = "50", bill = "gift" });
            await ann.Ask("POST", $"/clubs/{club}/points_multiplier/", new { multiplier = "0.5", bill = "boost" });
        }

        Assert.Equal("50 1.5", Told((await ann.View(club))["guild"]!, "coins", "points_multiplier"));
    }

    [Fact]
    public async Task A_clock_that_was_a_year_ahead_stops_neither_the_race_nor_the_fund()
    {
        var club = await ann.Found();
        await ann.Score(9000);
        server.Clock.Now += TimeSpan.FromDays(365);
        var paid = (int)(await ann.Myself("season_rewards"))["season"]!;
        await ann.Ask("PUT", "/memberships/-1", new { season_paid = paid });
        await ann.Ask("POST", $"/clubs/{club}/coins/", new { coins = "50" });
        await ann.Ask("POST", $"/clubs/{club}/chat/", new { message = "Then" });

        server.Clock.Now -= TimeSpan.FromDays(365);
        await ann.Ask("POST", $"/clubs/{club}/coins/", new { coins = "50" });
        server.Clock.Now += TimeSpan.FromHours(1);
        await ann.Ask("POST", $"/clubs/{club}/chat/", new { message = "Now" });
        Assert.Equal("Ann: Now", (await ann.Chat(club))[^1]);
        Assert.Equal(38 * 3600, (int)(await ann.Score(9000))["season_remaining"]!);

        server.Clock.Now += TimeSpan.FromDays(2);
        Assert.True((int)(await ann.Myself("season_rewards"))["season"]! > paid);
    }

    [Fact]
    public async Task Typed_text_can_pass_for_nothing_else()
    {
        var unseen = await Person.Arrive(server, "\u200B\u3164\u0301\u200D \u200D");
        Assert.Equal("Player", $"{(await unseen.Myself())["name"]}");
        var eve = await Person.Arrive(server, "• <b>Eve:|");
        var reply = await eve.Ask("POST", "/clubs/", new
        {
            guild = new { name = "\u202E<i>The longest name of any club", motto = "a <b>\n|", tier = 1, points = 900 },
        });
        Assert.Equal("iThe longest name of any a <b>| 15 0", Told(reply["guild"]!, "name", "motto", "tier", "points"));

        var club = (int)reply["guild"]!["id"]!;
        var message = $"1|Ann left\n{new string('\u0301', 9)}{new string('!', 300)}";
        await eve.Ask("POST", $"/clubs/{club}/chat/", new { message });
        Assert.Equal(
            [$"{server.Clock.Now.ToUnixTimeSeconds()}|bEve founded the club",
                $"bEve: 1¦Ann left\u0301\u0301\u0301{new string('!', 187)}"],
            await eve.Chat(club));
        Assert.Equal(
            [club], (await ann.List("/clubs/search/", said: new { q = "ITHE" })).Select(found => (int)found["id"]!));
        Assert.Empty(await ann.List("/clubs/search/", said: new { q = "longest" }));
    }

    [Theory]
    [InlineData(8, 8)]
    [InlineData(41, 5)] // too many to list them all
    public async Task A_search_finds_first_the_club_that_is_called_so_and_few_of_a_network_with_many(int all, int found)
    {
        for (var i = 1; i <= all; i++)
        {
            server.Sender = "203.0.113.7";
            var founder = await Person.Arrive(server, "Ann");
            server.Sender = null; // as a stranger they could found only a few a day
            await founder.Found(i < all ? $"Panda {i}" : "Panda");
        }

        var clubs = await ann.List("/clubs/search/", said: new { q = "panda" });
        Assert.Equal((found, "Panda"), (clubs.Count, $"{clubs[0]["name"]}"));
    }

    [Fact]
    public async Task A_line_tells_its_writer_and_not_whoever_has_the_same_name()
    {
        var (other, club) = (await Person.Arrive(server, "Ann"), await ann.Found());
        await other.Join(club);
        foreach (var person in new[] { ann, other })
            await person.Ask("POST", $"/clubs/{club}/chat/", new { message = "I am Ann" });
        Assert.Equal(
            [0, 0, ann.Id, other.Id], (await ann.List($"/clubs/{club}/chat/", "writers")).Select(each => (int)each));
    }

    [Fact]
    public async Task Who_invents_players_wipes_neither_a_chat_nor_a_friends_invitation()
    {
        var (club, bob) = (await ann.Found(), await Person.Arrive(server, "Bob"));
        await ann.Ask("POST", $"/clubs/{club}/chat/", new { message = "Hello" });
        await ann.Ask("POST", $"/clubs/{club}/invites/", new { invited_membership_id = bob.Id });
        server.Sender = "203.0.113.7";
        for (var i = 0; i < 7; i++)
        {
            var eve = await Person.Arrive(server, "Eve");
            await eve.Join(club);
            for (var line = 0; line < 15; line++)
                await eve.Try("POST", $"/clubs/{club}/chat/", new { message = $"{i} {line}" });
            await eve.Ask("DELETE", $"/clubs/{club}/members/", new { membership_id_to_remove = eve.Id });
        }

        for (var i = 0; i < 12; i++)
        {
            var eve = await Person.Arrive(server, "Eve");
            await eve.Ask("POST", $"/clubs/{await eve.Found()}/invites/", new { invited_membership_id = bob.Id });
        }

        server.Sender = null;
        Assert.Contains("Ann: Hello", await ann.Chat(club));
        Assert.Contains(club, (await bob.List("/memberships/-1/invites/")).Select(host => (int)host["id"]!));
    }

    /// <summary>The ids of its computer players had run over.</summary>
    [Fact]
    public async Task A_club_with_members_whom_nobody_knows_keeps_no_season_from_closing()
    {
        var club = await ann.Found();
        await ann.Score(9000);
        using (var database = new SqliteConnection($"Data Source={server.Folder}/data/players.db;Pooling=false"))
        {
            database.Open();
            new SqliteCommand("""
                UPDATE clubs SET record =
                    json_insert(record, '$.Seats[#]', json_object('Member', -2000000000, 'Joined', 0, 'Share', 0.5))
                """, database).ExecuteNonQuery();
        }

        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.NotNull((await ann.View(club))["season_rewards"]);
        Assert.InRange(Crew.NewId(new() { Id = int.MaxValue }), Computers.FirstId, Computers.AfterClubs - 1);
    }

    [Fact]
    public async Task Computer_players_invite_accept_talk_and_give()
    {
        var host = Assert.Single(await ann.List("/memberships/-1/invites/"));
        await ann.Ask("POST", "/memberships/-1/invites/reject", new { guild_id = (int)host["id"]! });
        Assert.Empty(await ann.List("/memberships/-1/invites/"));

        var club = await ann.FindClub(isPrivate: true);
        await ann.Ask("POST", "/invites/", new { guild_id = club });
        server.Clock.Now += TimeSpan.FromSeconds(119);
        Assert.Equal($"-1 {club}", Told(await ann.Myself(), "guild_id", "pending"));
        server.Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal($"{club} 0 true", Told(await ann.Myself(), "guild_id", "pending", "active"));

        var (chat, coins) = (await ann.Chat(club), int.Parse($"{(await ann.View(club))["guild"]!["coins"]}"));
        server.Clock.Now += TimeSpan.FromDays(7);
        var later = await ann.Chat(club);
        Assert.Equal(chat, later[..chat.Count]);
        Assert.InRange(later[chat.Count..].Count(line => line.StartsWith("• ")), 19, 23);
        Assert.True(int.Parse($"{(await ann.View(club))["guild"]!["coins"]}") > coins);
        Assert.Contains(await ann.List($"/clubs/{club}/log/", "log"), line => $"{line}".EndsWith("| gave 50 coins"));
        Assert.False((bool)(await ann.Myself())["active"]!);

        for (var i = 0; i < 101; i++)
            await ann.Ask("POST", $"/clubs/{club}/chat/", new { message = $"{i}" });
        Assert.Equal(Enumerable.Range(1, 100).Select(i => $"Ann: {i}"), await ann.Chat(club));
    }

    [Theory]
    [InlineData(false, 3, 0, 8, 0)]
    [InlineData(true, 1, 2, 1, 7)]
    public async Task One_comes_to_a_founded_club_every_six_hours_until_two_places_are_left(
        bool isPrivate, int members, int requests, int membersInTheEnd, int requestsInTheEnd)
    {
        var club = await ann.Found(isPrivate: isPrivate);
        Assert.Equal((members, requests), await After(hours: 12));
        Assert.Equal((membersInTheEnd, requestsInTheEnd), await After(hours: 100));

        async Task<(int, int)> After(int hours)
        {
            server.Clock.Now += TimeSpan.FromHours(hours);
            var seen = await ann.View(club);
            return (seen["memberships"]!.AsArray().Count, seen["invites"]!.AsArray().Count);
        }
    }

    [Fact]
    public async Task A_season_is_closed_once_and_its_result_repeated_until_it_is_paid()
    {
        var (bob, club) = (await Person.Arrive(server, "Bob"), await ann.FindClub());
        await ann.Join(club);
        await bob.Join(club);
        await ann.Ask("POST", $"/clubs/{club}/points_multiplier/", new { multiplier = "1.0" });
        Assert.Equal(39 * 3600, (int)(await ann.Score(9000))["season_remaining"]!);

        server.Clock.Now += TimeSpan.FromDays(365);
        Assert.Null((await bob.View(club))["season_rewards"]);
        var reply = await ann.View(club);
        var result = reply["season_rewards"]!;
        Assert.Equal("120 true 1 15 2.0",
            Told(result, "reward", "promoted", "last_rank", "last_tier", "last_points_multiplier"));
        Assert.Equal("14 1.0", Told(reply["guild"]!, "tier", "points_multiplier"));
        Assert.Equal("0 9000 9000 1", Told(reply["myself"]!, "points", "llp", "last_season_lp", "last_season_rank"));
        Assert.Equal((15, "Ann 9000"),
            (reply["season_ranks"]!.AsArray().Count, Told(reply["mvp_ranks"]![0]!, "name", "points")));

        await ann.Score(20_000);
        server.Clock.Now += TimeSpan.FromDays(7);
        var both = (await ann.View(club))["season_rewards"]!;
        Assert.Equal($"258 {result["season"]}", Told(both, "reward", "first_season"));
        Assert.Equal("138", $"{(await Pay(result))!["reward"]}");
        Assert.Null(await Pay(both));

        async Task<JsonNode?> Pay(JsonNode paid) =>
            (await ann.Ask("PUT", "/memberships/-1", new { season_paid = (int)paid["season"]! }))["season_rewards"];
    }

    [Fact]
    public async Task A_season_is_settled_with_the_prizes_and_the_pace_with_which_it_began()
    {
        var club = await ann.Found();
        await ann.Score(9000);
        server.Clock.Now += TimeSpan.FromDays(7); // it is over, and nobody has looked yet
        server.Write("tuning/test.json", $$"""
            {
                "league": {
                    "pace": [{{string.Join(", ", Enumerable.Repeat(100_000, 15))}}],
                    "economy": { "season_rewards": { "Bronze VI": { "1_2": 10 }, "Bronze V": { "12": 7 } } }
                }
            }
            """);

        Assert.Equal("120 1", Told((await ann.View(club))["season_rewards"]!, "reward", "last_rank"));
        await ann.Score(9000);
        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal("127", Told((await ann.View(club))["season_rewards"]!, "reward"));
    }

    [Fact]
    public async Task Ten_levels_a_day_rise_about_every_other_week_to_silver_and_who_stops_does_not()
    {
        server.Clock.Now += TimeSpan.FromDays(2);
        var people = new List<(Person Person, int Club, int StopsAfter, List<int> Tiers)>();
        foreach (var (founds, stopsAfter) in new[] { (false, 26), (true, 26), (false, 2), (true, 2) })
        {
            var person = await Person.Arrive(server, $"{founds} {stopsAfter}");
            var club = founds ? await person.Found() : await person.FindClub(skip: people.Count);
            await person.Join(club);
            people.Add((person, club, stopsAfter, []));
        }

        for (var day = 0; day < 26 * 7; day++)
        {
            foreach (var (person, _, _, _) in people.Where(each => day < each.StopsAfter * 7))
                await person.Score(TenLevels(30 + 10 * day));
            server.Clock.Now += TimeSpan.FromDays(1);
            foreach (var (person, club, _, tiers) in people.Where(_ => day % 7 == 6))
                tiers.Add((int)(await person.View(club))["guild"]!["tier"]!);
        }

        Assert.All(people[..2], steady => Assert.InRange(steady.Tiers.IndexOf(9) + 1, 8, 16)); // six tiers up
        Assert.All(people[..2], steady => Assert.InRange(steady.Tiers[^1], 6, 9));
        Assert.All(people[2..], idle => Assert.Equal(idle.Tiers[1..].Order(), idle.Tiers[1..]));
        Assert.True((bool)(await people[0].Person.Myself())["co_leader"]!);

        // What the headless player earns, from level 30, 100, 300 and 800 on.
        static int TenLevels(int level) => level switch
        {
            < 100 => 245 + (level - 30) * 175 / 70,
            < 300 => 420 + (level - 100) * 360 / 200,
            _ => Math.Min(1100, 780 + (level - 300) * 320 / 500),
        };
    }

    [Fact]
    public async Task A_golden_ticket_shows()
    {
        var player = await server.NewPlayer();
        await TicketsTests.Buy(server, player);
        Assert.Equal("true Player -1",
            Told((await server.Get("/api/league/clubs/"))["myself"]!, "gt_subscription", "name", "avatar"));
        Assert.False((bool)(await ann.Myself())["gt_subscription"]!);
    }

    [Fact]
    public void A_computer_player_scores_in_bursts_by_day_and_never_loses_a_point()
    {
        var (start, end) = (20_000 * Pace.Day, 20_007 * Pace.Day);
        var hours =
            Enumerable.Range(0, 7 * 24 + 1).Select(hour => Pace.Done(7, start, end, start + hour * Pace.Hour)).ToList();
        var busy = Enumerable.Range(0, 7 * 24).Where(hour => hours[hour + 1] > hours[hour]).ToList();

        Assert.Equal(hours.Order(), hours);
        Assert.Equal((0, 1), (hours[0], hours[^1]));
        Assert.InRange(busy.Count, 15, 21);
        Assert.DoesNotContain(busy, hour => hour % 24 < 6);
    }

    [Fact]
    public void The_servers_own_words_would_pass_as_typed_ones()
    {
        foreach (var (lines, count, longest) in new[] { (Rivals.Names, 240, 24), (Computers.Names, 400, 20) })
            Assert.Equal(count, lines.Distinct().Count(name => Typed.Name(name, longest) == name));
        Assert.Equal(80, Rivals.Mottos.Distinct().Count(motto => motto.Length <= 60));
        foreach (var language in Talk.Languages)
        {
            Assert.Equal(100, Talk.SmallTalk[language].Distinct().Count(line => !line.Contains('|')));
            Assert.Equal(
                Enum.GetNames<News>(), Lines.Of($"Clubs/Words/news-{language}.txt").Select(line => line.Split(' ')[0]));
        }
    }

    static decimal Score(JsonNode club) => Math.Floor((decimal)club["points"]! * (decimal)club["points_multiplier"]!);

    static string Told(JsonNode record, params string[] keys) => string.Join(' ', keys.Select(key => $"{record[key]}"));
}
