/*
 * Exercises the server's user requests from outside: what a game sends about its player, what
 * comes back and what is kept. Each test starts a server of its own, and many bring in a player,
 * send a record by Sync and look at the reply. A further Sync with only the device carries no
 * record, so its reply shows what the server has stored, which tells a mere answer from a lasting
 * change. Where a refusal is expected, Send is used, as it hands back the status too.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public class UsersTests
{
    [Fact]
    public async Task A_reinstalled_game_gets_its_player_back()
    {
        await using var server = await TestServer.Start("""{ "knobs": { "word_gameplay": { "lgv": 2 } } }""");

        var first = await server.Sync("phone");
        var id = $"{first["user"]!["id"]}";
        Assert.Equal(id, $"{(await server.Sync("phone"))["user"]!["id"]}"); // it had not yet taken the id over
        Assert.NotEqual(id, await server.NewPlayer("tablet"));
        Assert.Null(first["user"]!["level"]); // nothing that could be mistaken for progress

        await server.Sync("phone", id, new { level = "12", credits = "340" });
        // What follows must come from disk, and is found by the device alone, as no id is sent.
        await server.Restart();

        var reply = await server.Sync("phone");
        Assert.Equal("12", $"{reply["user"]!["level"]}");
        Assert.Equal("340", $"{reply["user"]!["credits"]}");
        Assert.Equal("""{"word_gameplay":{"lgv":2}}""", reply["data"]!["knobs"]!.ToJsonString());
        Assert.NotNull(reply["meta"]!["versions"]);
    }

    [Fact]
    public async Task The_time_is_that_of_its_one_clock()
    {
        await using var server = await TestServer.Start();
        var installed = server.Clock.Now.ToUnixTimeSeconds();
        // Without a name the player belongs to "phone". The Sync below relies on that, since a new
        // player would have a later first_installed_at.
        await server.NewPlayer();

        server.Clock.Now += TimeSpan.FromDays(3);
        var reply = await server.Sync("phone");
        Assert.Equal(installed, (long)reply["user"]!["first_installed_at"]!);
        Assert.Equal(installed + 3 * 86_400, (long)reply["srv_time"]!);
    }

    [Fact]
    public async Task The_record_goes_back_in_the_forms_the_game_reads()
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        // Members go back in different ways: "3" becomes a number, "many" and "broken" are
        // dropped, treasure_chest is unpacked into an object while categories stays a text, the
        // ab_ members move into alphabet_progress, and the token is not returned.
        var reply = await server.Sync("phone", id, new
        {
            level = "7",
            total_hnts = "3",
            www_prg = "many",
            treasure_chest = """{"key":1}""",
            pb = "broken",
            categories = """{"ctpk_rewcur":1}""",
            ab_curr_coll_ind = "2",
            ab_curr_coll_bns = "1.5",
            ab_curr_coll_box = """["A"]""",
            fb_access_token = "secret",
        });

        var user = reply["user"]!.AsObject();
        foreach (var added in new[] { "id", "support", "first_installed_at" })
            Assert.True(user.Remove(added));
        // The order of members does not matter to DeepEquals, but one too many fails, which is how
        // a member that should have been dropped is noticed.
        Assert.True(JsonNode.DeepEquals(user, JsonNode.Parse("""
            {
              "level": "7",
              "total_hnts": 3,
              "treasure_chest": { "key": 1 },
              "categories": "{\"ctpk_rewcur\":1}",
              "alphabet_progress": { "ab_curr_coll_ind": 2, "ab_curr_coll_bns": "1.5", "ab_curr_coll_box": "[\"A\"]" }
            }
            """)), user.ToJsonString());
    }

    /// <summary>
    /// The stored record has level 12, nothing paid and edition 20000. Purchases decide first, then
    /// the level, then the edition: 11 with 4.99 paid wins, 11 without loses even at edition 20001,
    /// and at equal level 20001 wins and 19999 loses. Two rows stand outside this order: edition
    /// 10001 is so far behind that neither money nor level helps, and hard_reset gets a lower
    /// record accepted.
    /// </summary>
    [Theory]
    [InlineData("13", "0", "20001", true)]
    [InlineData("13", "0", "19999", true)] // a copy that has synced less often
    [InlineData("11", "0", "20001", false)]
    [InlineData("11", "4.99", "19999", true)] // but has been paid for
    [InlineData("12", "0", "20001", true)]
    [InlineData("12", "0", "19999", false)] // the game came back from an older copy of itself
    [InlineData("13", "4.99", "10001", false)] // the player before a restore
    [InlineData("11", "0", "19999", true, "hard_reset")]
    public async Task The_further_record_stands(
        string level, string paid, string edition, bool isTaken, string? flag = null)
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        await server.Sync("phone", id, new { level = "12", total_purchase = "0", edition = "20000" });

        var reply = await server.Sync("phone", id, new { level, total_purchase = paid, edition }, flag);
        Assert.Equal(isTaken ? edition : "20000", $"{reply["user"]!["edition"]}");
        Assert.Equal(isTaken ? level : "12", $"{(await server.Sync("phone"))["user"]!["level"]}");
    }

    /// <summary>
    /// The game sends its settings only when they have changed, and needs them only when it is behind.
    /// </summary>
    [Fact]
    public async Task Settings_stay_with_the_record_that_brought_them()
    {
        const string old = """{"ints":{"a":1}}""", late = """{"ints":{"a":2}}""";
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        Assert.Equal("1 lacks", await Sync(new { level = "1", edition = "1" }));
        Assert.Equal("2", await Sync(new { level = "1", edition = "2", settings = old }));
        // Edition 3 directly follows 2, which brought the settings, so they are kept and not asked
        // for again. The jump from 3 to 9 below does get "lacks".
        Assert.Equal("3", await Sync(new { level = "1", edition = "3" }));
        // Edition 2 is behind the stored 3, so the late settings are discarded and the game
        // receives those kept with 3.
        Assert.Equal($"3 {old}", await Sync(new { level = "1", edition = "2", settings = late }));
        Assert.Equal($"3 {old}", Told(await server.Sync("phone")));
        Assert.Equal("9 lacks", await Sync(new { level = "1", edition = "9" })); // from another copy of the game
        Assert.Equal($"9 {old}", Told(await server.Sync("phone")));

        // The higher level lets this record win, and as it has neither edition nor settings, none
        // of the old ones remain.
        await Sync(new { level = "2" }); // from an older version of the game
        Assert.Equal("", Told(await server.Sync("phone")));
        var (status, _) = await server.Send(
            "PUT", $"/api/users/{id}", """{"device":"phone","user":{"level":"3","settings":"[]"}}""");
        Assert.Equal(HttpStatusCode.BadRequest, status);

        async Task<string> Sync(object record) => Told(await server.Sync("phone", id, record));

        // A missing member adds nothing and Trim removes the spare space, so edition 1 without
        // settings gives "1 lacks", and a record with neither gives an empty text.
        static string Told(JsonNode reply) => (reply["user"]!["edition"] + " " + reply["user"]!["settings"] +
            (reply["user"]!["lacks_settings"] == null ? "" : "lacks")).Trim();
    }

    [Fact]
    public async Task Awards_and_notices_come_until_the_game_has_them()
    {
        await using var server = await TestServer.Start("""
            {
              "awards": [{ "id": "1", "kind": "credits", "amount": 250 }, { "id": "2", "kind": "gems", "amount": 5 }],
              "notices": [{ "id": "1", "msg": "Hello" }],
            }
            """);
        const string all = "award 1, award 2, notice 1";
        var (_, first) = await server.Send("POST", "/api/users", """{ "device": "phone", "gifts_had": [] }""");
        Assert.Equal(all, Gifts(first));
        var id = $"{first["user"]!["id"]}";
        Assert.Equal(all, await Sent("[]")); // the reply was lost
        Assert.Equal("award 2", await Sent("""["award 1","notice 1"]"""));
        Assert.Equal("", await Sent("""["award 1","award 2","notice 1"]"""));
        // Each list replaces the one before instead of adding to it, so naming only "award 1"
        // brings the other two back.
        Assert.Equal("award 2, notice 1", await Sent("""["award 1"]""")); // it has lost its latest save

        async Task<string> Sent(string had) =>
            Gifts(await server.Sync("phone", id, new { level = "1", gifts_had = had }));

        static string Gifts(JsonNode reply) => string.Join(", ", new[] { "awards", "notices" }
            .SelectMany(kind => reply["user"]![kind]?.AsArray() ?? []).Select(gift => gift!["id"]));
    }

    [Fact]
    public async Task A_game_that_names_nothing_gets_every_award_and_notice_once()
    {
        await using var server = await TestServer.Start("""
            {
              "awards": [
                { "id": "1", "kind": "credits", "amount": 250 },
                { "id": "2", "kind": "name_change", "contents": "Ann", "player": 5 },
              ],
              "notices": [{ "id": "1", "msg": "Hello" }],
            }
            """);

        // A sync with no_update hands nothing out and must not count as delivery, or the next one
        // would come back empty.
        var unread = await server.Sync("phone", flag: "no_update");
        Assert.Null(unread["user"]!["awards"]);

        var user = (await server.Sync("phone"))["user"]!;
        Assert.Equal(
            """[{"id":"award 1","kind":"credits","amount":250,"contents":null}]""", user["awards"]!.ToJsonString());
        Assert.Equal("""[{"id":"notice 1","msg":"Hello","ack":"OK","loc":false}]""", user["notices"]!.ToJsonString());

        await server.Restart();
        // No gifts_had is sent, so the server itself has to remember, across the restart, what it
        // handed out.
        user = (await server.Sync("phone"))["user"]!;
        Assert.Null(user["awards"]);
        Assert.Null(user["notices"]);
        // Player 5 gets the general award at index 0 and their own at index 1. The new name also
        // takes effect on the server, as the club request shows.
        Assert.Equal("Ann", $"{(await server.Sync("tablet", "5"))["user"]!["awards"]![1]!["contents"]}");
        Assert.Equal("Ann", $"{(await server.Get("/api/league/clubs/", "tablet"))["myself"]!["name"]}");
    }

    [Fact]
    public async Task Only_who_is_named_is_set_back_by_a_lower_level_and_that_is_not_undone_by_the_next_sync()
    {
        await using var server = await TestServer.Start("""
            {
              "awards": [
                { "id": "1", "kind": "level", "amount": 4, "player": 5 }, { "id": "2", "kind": "level", "amount": 7 },
              ],
            }
            """);
        // Player 5 at level 9 gets only the award that names them, down to 4. The general one
        // would set them back to 7 and is left out.
        Assert.Equal("award 1", $"{Assert.Single((await Awards("phone", "5", "9"))!)!["id"]}");
        // Level 4 is below the 9 sent before and would lose by the usual comparison, yet after the
        // award it has to stand.
        Assert.Equal("4", $"{(await server.Sync("phone", "5", new { level = "4" }))["user"]!["level"]}");
        Assert.Null(await Awards("tablet", "6", "9"));
        Assert.Single((await Awards("laptop", "7", "3"))!);

        async Task<JsonArray?> Awards(string device, string id, string level) =>
            (await server.Sync(device, id, new { level }))["user"]!["awards"]?.AsArray();
    }

    /// <summary>
    /// The caller is the device the request is sent as, the claimed one stands in its body. The PUT
    /// where both say tablet gets NotFound, and the other rows get Forbidden.
    /// </summary>
    [Theory]
    [InlineData("PUT", "/api/users/ID", "tablet", "tablet", HttpStatusCode.NotFound)] // the game then asks for a new id
    [InlineData("PUT", "/api/users/ID", "tablet", "phone")]
    [InlineData("PUT", "/api/users/ID", null, "phone")]
    [InlineData("POST", "/api/users", "tablet", "phone")]
    [InlineData("GET", "/api/settings/ID", "tablet", null)]
    [InlineData("GET", "/api/settings/ID", null, null)]
    [InlineData("GET", "/api/hacks/experiments/ID", "tablet", null)]
    public async Task A_player_belongs_to_one_device(
        string method, string path, string? caller, string? claimed,
        HttpStatusCode refusal = HttpStatusCode.Forbidden)
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer("phone");
        await server.Sync("phone", id, new { level = "3" });

        // Level 99 would beat the stored 3 by the usual comparison, so the 3 at the end shows that
        // the request changed nothing.
        var theft = claimed == null ? null : $$"""{ "device": "{{claimed}}", "user": { "level": "99" } }""";
        var (status, _) = await server.Send(method, path.Replace("ID", id), theft, caller);
        Assert.Equal(refusal, status);
        Assert.Equal("3", $"{(await server.Sync("phone"))["user"]!["level"]}");
    }

    [Theory]
    [InlineData("deep", 400)]
    [InlineData("deep in a text", 400)]
    [InlineData("half a character in a text", 400)]
    [InlineData("too far", 400)]
    [InlineData("too large", 413)]
    public async Task A_record_that_could_do_harm_is_refused(string kind, int expected)
    {
        // Counted with the objects around them, both deep cases nest 64 levels: 2 + 62 and 1 + 63.
        // In the two cases inside a text the outer JSON is well formed, and the trouble shows only
        // when the text itself is parsed. 2147483647 is the largest int, and 1 << 20 letters are
        // 1,048,576 bytes, which gives 413 instead of 400.
        var member = kind switch
        {
            "deep" => $"\"ab_box\": {Nested(62)}",
            "deep in a text" => $$""" "pb": "{\"t\":{{Nested(63)}}}" """,
            "half a character in a text" => """ "pb": "{\"t\":\"\\ud800\"}" """,
            "too far" => """ "level": "2147483647" """,
            _ => $"\"email\": \"{new string('x', 1 << 20)}\"",
        };
        await using var server = await TestServer.Start();
        await server.Sync("phone", "7", new { level = "0" });

        var (status, _) = await server.Send("PUT", "/api/users/7", $$"""{"device":"phone","user":{ {{member}} } }""");
        Assert.Equal(expected, (int)status);
        Assert.Equal("0", $"{(await server.Sync("phone"))["user"]!["level"]}");

        static string Nested(int depth) => new string('[', depth) + new string(']', depth);
    }

    [Fact]
    public async Task Only_the_settings_of_a_record_may_be_long()
    {
        await using var server = await TestServer.Start();
        var (id, text) = (await server.NewPlayer(), new string('x', 300_000));
        await server.Sync("phone", id, new { level = "1", settings = $$"""{ "a": "{{text}}" }""" });
        var (status, _) = await server.Send("PUT", $"/api/portrait_collections/{id}", $$"""{ "a": "{{text}}" }""");
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, status);

        // All of a player is read for each of their requests, while the others wait.
        var list = $"[{string.Join(',', Enumerable.Repeat('7', 50_000))}]";
        // These get 400 and not 413: the body as a whole is accepted in size, but one member is
        // too long or a list where a text belongs.
        string[] unfit =
        [
            $"\"user\": {{ \"email\": \"{text}\" }}", $"\"user\": {{ \"settings\": {list} }}",
            $"\"user\": {{}}, \"ua\": {list}",
        ];
        foreach (var said in unfit)
        {
            (status, _) = await server.Send("PUT", $"/api/users/{id}", $$"""{ "device": "phone", {{said}} }""");
            // The first 20 characters name the case in a failure without printing 300,000 letters.
            Assert.Equal((HttpStatusCode.BadRequest, said[..20]), (status, said[..20]));
        }
    }

    [Fact]
    public async Task A_page_that_is_found_damaged_is_put_aside_with_its_file()
    {
        await using var server = await TestServer.Start();
        await server.Sync("phone", "7");
        var data = Path.Combine(server.Folder, "data");
        // The file is changed while the server is down. Its first page stays whole, so the start
        // brings no complaint and the damage shows only once the players are read.
        await server.Restart(meanwhile: () =>
        {
            const int page = 4096; // the first names the tables, the second has the players
            using var file = File.OpenHandle(Path.Combine(data, "players.db"), access: FileAccess.Write);
            RandomAccess.Write(file, Enumerable.Repeat((byte)'x', page).ToArray(), fileOffset: page);
        });
        Assert.Empty(server.Complaints);

        // This request meets the damage and still succeeds: the bad file is set aside and the new
        // record is kept.
        await server.Sync("phone", "7", new { level = "3" });
        Assert.Equal("3", $"{(await server.Sync("phone"))["user"]!["level"]}");
        Assert.Single(Directory.GetFiles(data, "players.db.damaged-*"));
        Assert.Contains("is damaged", Assert.Single(server.Complaints));
        server.Complaints.Clear();
    }

    [Theory]
    [InlineData("POST", "/api/users", "")]
    [InlineData("POST", "/api/users", "null")]
    [InlineData("POST", "/api/users", "[1]")]
    [InlineData("POST", "/api/users", "{ broken")]
    [InlineData("POST", "/api/users", "{ \"device\": \"a\", \"device\": \"b\" }")]
    [InlineData("POST", "/api/users", "{ \"device\": 5 }")]
    [InlineData("PUT", "/api/users/7", "{ \"device\": \"phone\" }")]
    [InlineData("PUT", "/api/users/7", "{ \"device\": \"phone\", \"user\": { \"name\": \"\\ud83d\" } }")]
    [InlineData("PUT", "/api/users/7", "{ \"device\": \"phone\", \"user\": \"me\" }")]
    [InlineData("PUT", "/api/users/me", "{ \"device\": \"phone\", \"user\": {} }")]
    [InlineData("DELETE", "/api/users/7", null)]
    [InlineData("GET", "/api/settings/me", null)]
    [InlineData("GET", "/api/nothing", null)]
    public async Task A_wrong_request_gets_an_error_in_json(string method, string path, string? body)
    {
        await using var server = await TestServer.Start();
        var (status, reply) = await server.Send(method, path, body);
        Assert.InRange((int)status, 400, 499);
        Assert.False(reply["success"]!.GetValue<bool>());
        // A missing error also turns into an empty text, so it fails here as well.
        Assert.NotEqual("", $"{reply["error"]}");
    }
}
