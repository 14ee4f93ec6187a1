/*
 * Tests how ServerHandler syncs the player with the server: what it uploads, which replies it
 * accepts and what it does with awards, notices and configuration. Sync wraps the given members in
 * a reply with valid versions, and Hear serves a reply, asks for a sync and waits until the Ear
 * component has counted a success or a failure. Each test then looks at the recorded requests, at
 * App.Player and at the stored settings. FakeServer keeps its Answer and its list of requests
 * through all syncs of a test, so indexes into Requests count from the test's start.
 */
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

[Collection(RealTime.Name)]
public sealed class ServerHandlerTests : GameFixture
{
    readonly FakeServer server = new();
    Ear ear = null!;

    public ServerHandlerTests() => Arrive();

    /// <summary>
    /// Apart from the constructor because a test that restarts the game has to set the address and
    /// create the Ear again.
    /// </summary>
    void Arrive()
    {
        App.NetworkManager.ServerURL = server.Address;
        ear = new SceneObject("Ear").Add<Ear>();
    }

    protected override FakeServer? Server => server;

    /// <summary>Hears how each sync ends.</summary>
    sealed class Ear : Component
    {
        public int Responded, Failed;

        /// <summary>
        /// AddObserver gets no handler, only the component and the notification. The two methods
        /// below bear the notifications' names and must keep them.
        /// </summary>
        protected override void OnCreate()
        {
            NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnServerResponded);
            NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnServerFailed);
        }

        void OnServerResponded() => Responded++;

        void OnServerFailed() => Failed++;
    }

    /// <summary>A sync that succeeds.</summary>
    void Sync(string members) => Hear($$$"""{"meta": {"versions": {}}, {{{members}}} }""");

    void Hear(string reply)
    {
        server.Answer = _ => (200, reply);
        // The counts are taken before the request, so that an earlier sync can't end the wait. A
        // failure ends it too, so a test that cares must check the counts.
        var (responded, failed) = (ear.Responded, ear.Failed);
        ServerHandler.Instance.RequestDataFlush();
        InRealTime(() => ear.Responded > responded || ear.Failed > failed);
    }

    [Fact]
    public void A_new_player_is_named_by_the_server_and_known_from_then_on()
    {
        // This id is what puts fb_auid into the registration. The later update must not carry it.
        Stage.Settings.SetString("facebook_app_user_id", "42");
        Sync(""" "user": {"id": 7}, "srv_time": 1800000000 """);

        var first = server.Requests[0];
        Assert.Equal(("POST", "/api/users"), (first.Method, first.Target));
        Assert.Equal(
            [
                "versions", "device", "gifts_had", "bucket", "device_properties", "ps_knobs", "fb_auid", "ua",
                "user_agent",
            ],
            first.Body!.Keys);
        Assert.Equal("7", App.Player.Id);
        Assert.Equal(1800000000, ServerHandler.UnixServerTime);

        // The calendar jumps a day and the uptime 30 seconds. Server time follows the uptime
        // alone: 1800000000 + 30.
        Today.Set(ahead: TimeSpan.FromDays(1));
        Today.Uptime += TimeSpan.FromSeconds(30); // without a frame, as while the game is minimised
        Assert.Equal(1800000030, ServerHandler.UnixServerTime);

        // A pet of level 3 is uploaded as 2, as the expected record below shows.
        PetFixture.Give(KLVPetName.ZAVE, level: 3);
        Sync(""" "data": {} """);
        var second = server.Requests[1];
        Assert.Equal(("PUT", "/api/users/7"), (second.Method, second.Target));
        Assert.Equal("PUT", second.Body!["_method"]);
        var user = (Dictionary<string, object?>)second.Body["user"]!;
        Assert.Equal(("1", """{"ZAVE":2}"""), (user["level"], user["pets"]));
        Assert.DoesNotContain("fb_auid", second.Body.Keys);
    }

    [Theory]
    [InlineData("\"abc\"")]
    [InlineData("0")]
    [InlineData("-7")]
    [InlineData("1.5")]
    public void A_player_is_named_by_a_whole_number_or_not_at_all(string id)
    {
        Sync($$""" "user": {"id": {{id}}} """);
        Assert.Equal(Player.NoId, App.Player.Id);
        // A whole number in quotes is accepted, so the refusal of "abc" is not due to its being a
        // string.
        Sync(""" "user": {"id": "8"} """);
        Assert.Equal("8", App.Player.Id);
    }

    [Fact]
    public void Whom_the_server_does_not_know_registers_anew()
    {
        ExpectErrors("/api/users/7 failed");
        Sync(""" "user": {"id": 7} """);
        // Must survive the new registration: only the id changes, from 7 to 9.
        App.Player.Level = 12;
        server.Answer = heard => heard.Method == "PUT" ? (404, "{}")
            : (200, """{"meta": {"versions": {}}, "user": {"id": 9}}""");
        ServerHandler.Instance.RequestDataFlush();
        // The first sync counts one. The second comes from the registration that follows the 404
        // within the same request for a sync.
        InRealTime(() => ear.Responded == 2);
        Assert.Equal(("9", 12), (App.Player.Id, App.Player.Level));

        Sync(""" "user": {} """);
        Assert.Equal("/api/users/9", server.Requests[^1].Target);
    }

    [Theory]
    [InlineData(429, 2)]
    [InlineData(400, 1)]
    public void A_server_that_hears_no_more_for_the_moment_is_asked_again_later(int status, int requests)
    {
        if (status == 400)
            ExpectErrors("/api/a failed");
        server.Answer = _ => (status, "{}");
        var isOver = false;
        App.NetworkManager.DoPut("/api/a", new Dictionary<string, object?>(), (_, _) => isOver = true);
        InRealTime(() => isOver);

        // After 429 a sync leaves by itself within the six seconds, which makes two requests and
        // one success. After 400 nothing follows, so one request and no success remain.
        server.Answer = _ => (200, """{"meta": {"versions": {}}}""");
        Seconds(6);
        InRealTime(() => !ServerHandler.Instance.InRequesting);
        Assert.Equal((requests, requests - 1), (server.Requests.Count, ear.Responded));
    }

    [Fact]
    public void A_server_whose_time_is_nonsense_for_a_moment_leaves_the_last_sound_time_running()
    {
        // Zero and 5,000,000,000 are refused and the clock stays at the last good time. The leap
        // to 1,900,000,000 is refused at first too, but the next reply, five seconds further on,
        // agrees with it and is believed.
        foreach (var (told, counts) in new[]
        {
            (1_800_000_000L, 1_800_000_000L), (0, 1_800_000_000), (5_000_000_000, 1_800_000_000),
            (1_800_000_060, 1_800_000_060), (1_900_000_000, 1_800_000_060), (1_900_000_005, 1_900_000_005),
        })
        {
            Sync($""" "srv_time": {told} """);
            Assert.Equal((told, counts), (told, ServerHandler.UnixServerTime));
        }
    }

    [Fact]
    public void An_update_that_is_no_longer_demanded_locks_nobody_out()
    {
        Sync("""
            "data": {"knobs": {"update_prompt": {"android_version_code": "99.0 force"}, "gameplay": {"a": 1}}}
            """);
        var knobs = App.StorageManager.GetKnobs();
        Sync(""" "user": {} """); // this reply says nothing of the configuration
        Assert.Equal("99.0 force", knobs.GetUpdatePromptConfiguration().GetString("android_version_code"));
        // An empty knobs section withdraws the update prompt, but the gameplay section that it
        // doesn't mention is kept.
        Sync(""" "data": {"knobs": {}} """);
        Assert.Empty(knobs.GetUpdatePromptConfiguration().Data);
        Assert.Equal(1, knobs.GetGameplayKnobs().GetInt("a"));
    }

    [Fact]
    public void Settings_that_are_too_long_leave_those_at_the_server_alone()
    {
        App.Player.Id = "7";
        Stage.Settings.SetString("board", "CAT");
        Sync(""" "user": {"id": 7} """);
        // With a value of 300,000 characters the upload leaves out "settings" altogether instead
        // of sending a part. The user's other data still goes.
        Stage.Settings.SetString("board", new string('x', 300_000));
        Sync(""" "user": {"id": 7} """);
        Assert.Equal([true, false], server.Requests.Select(request =>
            new JsonDictionary(request.Body).Part("user").Contains("settings")));
    }

    [Fact]
    public void One_sync_at_a_time_unless_it_is_urgent()
    {
        // The second call is dropped while the first sync is under way. The urgent third goes out
        // regardless, which makes two requests.
        ServerHandler.Instance.RequestDataFlush();
        ServerHandler.Instance.RequestDataFlush();
        ServerHandler.Instance.RequestDataFlush(immediate: true, reset: true);
        InRealTime(() => server.Requests.Count == 2 && !ServerHandler.Instance.InRequesting);
        // The two requests may arrive in either order, so the urgent one is found by its key and
        // not by its place.
        Assert.Equal(["no_update", "hard_reset"],
            server.Requests.Single(request => request.Body!.ContainsKey("no_update")).Body!.Keys.Take(2));
    }

    [Theory]
    [InlineData("""{"user": {"id": 7}}""")]
    [InlineData("""{"meta": {}, "user": {"id": 7}}""")]
    [InlineData("rubbish")]
    public void A_reply_without_its_versions_changes_nothing(string reply)
    {
        Hear(reply);
        Assert.Equal((0, 1), (ear.Responded, ear.Failed));
        Assert.Equal(Player.NoId, App.Player.Id);
    }

    [Fact]
    public void The_server_can_end_all_traffic()
    {
        // The reply that ends the traffic is itself still taken, so the id becomes 7, and the
        // unreadable time does no harm.
        Sync(""" "no_server_data": 1, "user": {"id": 7}, "srv_time": "soon" """);
        Assert.Equal("7", App.Player.Id);

        // Neither a sync nor an ordinary request may leave any more, so the count stays at one.
        ServerHandler.Instance.RequestDataFlush();
        App.NetworkManager.DoGet("/api/a", null);
        Seconds(1);
        Assert.Single(server.Requests);
    }

    [Fact]
    public void Sections_are_kept_but_cannot_touch_the_players_record()
    {
        // Writes the player's record into the settings first, so that player_credits and
        // player_level exist there for the knobs to collide with.
        App.Player.SaveState();
        Sync("""
            "data": {"knobs": {
                "gameplay": {"a": 1}, "sales_logic": [1, 2], "player_credits": 999, "player_level": 50,
                "PREF_DCR_CHEST_PROGRESS": 7
            }}
            """);

        var knobs = App.StorageManager.GetKnobs();
        Assert.Equal("""{"a":1}""", Stage.Settings.GetString("gameplay"));
        Assert.Equal(1, knobs.GetGameplayKnobs().GetInt("a"));
        // A list is not accepted as a section, so sales logic is null, while a section that never
        // came reads as empty.
        Assert.Null(knobs.GetSalesLogic());
        Assert.Empty(knobs.GetWordGameplayKnobs().Data);
        Assert.Equal("200", Stage.Settings.GetString("player_credits"));
        Assert.Equal(1, Stage.Settings.GetInt("player_level"));
        Assert.False(Stage.Settings.HasKey("PREF_DCR_CHEST_PROGRESS")); // the chest has not needed it yet

        Sync(""" "data": {"knobs": {"gameplay": {"a": 2}}} """);
        Assert.Equal(2, knobs.GetGameplayKnobs().GetInt("a"));
        // The value can still be read as a knob, though the setting of the same name kept its 1.
        Assert.Equal(50, knobs.IsDynamicKnob("player_level"));
    }

    [Fact]
    public void What_is_too_long_is_left_out_and_the_rest_is_taken()
    {
        // Long enough for a single notice or section to be dropped, while its neighbours in the
        // same reply are kept.
        var novel = new string('x', 600_000);
        Sync($$$"""
            "user": {"notices": [{"msg": "{{{novel}}}", "ack": "OK"}, {"msg": "Hello", "ack": "OK"}]},
            "data": {"knobs": {"gameplay": {"a": "{{{novel}}}"}, "word_gameplay": {"a": 1} }}
            """);
        Assert.Equal([new("Hello")], ServerHandler.Instance.ParsedMessages);
        Assert.False(Stage.Settings.HasKey("gameplay"));
        Assert.Equal(1, App.StorageManager.GetKnobs().GetWordGameplayKnobs().GetInt("a"));

        ExpectErrors("/api/users failed");
        // Here the whole reply is too long, at more than 5,242,880 characters. It counts as a
        // failure, so even its valid id is ignored.
        Sync($$""" "user": {"id": 7}, "more": "{{new string('x', 5 << 20)}}" """);
        Assert.Equal((1, Player.NoId), (ear.Failed, App.Player.Id));
    }

    [Fact]
    public void A_record_of_a_level_that_nobody_reaches_is_not_taken()
    {
        // The level spoils the whole record: the credits of 5 beside it are refused as well, and
        // the starting values of 1 and 200 stay.
        Sync(""" "user": {"id": 7, "level": "2147483647", "credits": "5"} """);
        Assert.Equal((1, 200m), (App.Player.Level, App.Player.Credits));
    }

    [Fact]
    public void Awards_wait_until_they_are_collected()
    {
        ExpectErrors("could not be granted");
        // Level, purchases and name take effect at once, and 1999 is in hundredths, so it adds
        // 19.99. Credits wait for CashOutAward. Level and name stay in the list as well, while
        // total_purchase doesn't. The entries without a kind, a readable amount or contents are
        // skipped.
        Sync("""
            "user": {"awards": [
                {"kind": "credits", "amount": "250"}, "rubbish", {"amount": 1}, {"kind": "gems", "amount": "many"},
                {"kind": "level", "amount": 42}, {"kind": "total_purchase", "amount": "1999"},
                {"kind": "name_change", "contents": "Ann"}, {"kind": "name_change"}
            ]}
            """);

        Assert.Equal(42, App.Player.Level);
        Assert.Equal(19.99f, App.Player.TotalPurchased);
        Assert.Equal("Ann", App.Player.Properties.ProfileName);
        Assert.Equal(200, App.Player.Credits);
        Assert.Equal(
            [("credits", 250, null), ("level", 42, null), ("name_change", 0, "Ann")],
            ServerHandler.Awards.Select(award => (award.Kind, award.Amount, award.Text)));

        var coins = ServerHandler.Awards[0].Id;
        ServerHandler.Instance.CashOutAward(coins);
        // The second call finds the award gone, so the credits are 200 + 250 and not 700.
        ServerHandler.Instance.CashOutAward(coins);
        Assert.Equal(450, App.Player.Credits);
        Assert.Equal("""["level","name_change"]""", Json.Write(
            Json.ReadList(Stage.Settings.GetString("awards_available"))!
                .Select(award => ((Dictionary<string, object?>)award!)["kind"])));
    }

    /// <summary>They come with every reply until the record that the game uploads names them.</summary>
    [Fact]
    public void What_has_a_name_is_taken_once()
    {
        const string gifts = """
            "user": {
                "id": 7,
                "awards": [
                    {"id": "a", "kind": "credits", "amount": 250}, {"id": "b", "kind": "total_purchase", "amount": 500},
                    {"id": "c", "kind": "credits", "amount": -100}
                ],
                "notices": [{"id": "d", "msg": "Hello", "ack": "OK"}]
            }
            """;
        ExpectErrors("could not be granted");
        Sync(gifts);
        Sync(gifts);
        // The second request names what the first reply settled: b took effect at once, d was
        // taken as a notice, and c counts as had although its negative amount was refused.
        Assert.Equal("""["b","c","d"]""", Named()); // the first waits to be collected

        ServerHandler.Instance.CashOutAward(Assert.Single(ServerHandler.Awards).Id);
        Sync(gifts);
        Assert.Empty(ServerHandler.Awards);
        // After three replies with the same gifts each counted once: 200 + 250 credits, 500
        // hundredths of purchases and one notice.
        Assert.Equal(
            (450, 5, 1),
            (App.Player.Credits, App.Player.TotalPurchased, ServerHandler.Instance.ParsedMessages.Count));
        Sync(""" "data": {} """);
        Assert.Equal("""["b","c","d","a"]""", Named());

        string Named() => $"{((Dictionary<string, object?>)server.Requests[^1].Body!["user"]!)["gifts_had"]}";
    }

    /// <summary>
    /// The restored record may have collected what still waits here, and may lack what was collected.
    /// </summary>
    [Fact]
    public void A_restored_player_has_each_award_once()
    {
        // This record has had a but not b, the reverse of what the test collects before it is
        // restored.
        var restored = """ "id": 7, "level": 9, "credits": 1000, "gifts_had": "[\"a\"]" """;
        const string awards = """
            "awards": [{"id": "a", "kind": "credits", "amount": 250}, {"id": "b", "kind": "credits", "amount": 60}]
            """;
        Sync($$""" "user": {"id": 7, {{awards}} } """);
        // Collects b, worth 60. The restored record then replaces these credits with its own 1000.
        ServerHandler.Instance.CashOutAward(ServerHandler.Awards[1].Id);
        ServerHandler.Instance.UpdatedFromServer(Json.ReadObject($$"""{"user": { {{restored}} } }""")!, true);
        Frames(1);
        Restart(); // as the game does by itself
        Arrive();
        // The a that was still waiting is gone, because the restored record names it as had.
        Assert.Empty(ServerHandler.Awards);

        Sync($$""" "user": {"id": 7, {{awards}} } """);
        // Only b is offered again, since the restored record lacks it: 1000 + 60 = 1060.
        ServerHandler.Instance.CashOutAward(Assert.Single(ServerHandler.Awards).Id);
        Assert.Equal(1060, App.Player.Credits);
    }

    [Fact]
    public void Notices_wait_until_they_were_shown()
    {
        // An unknown ack such as MAYBE drops its notice, the number "0" is read as OK, and loc may
        // be a boolean or its text.
        Sync("""
            "user": {"notices": [
                {"msg": "Hello", "ack": "OK_CLOSE", "loc": false}, {"msg": "?", "ack": "MAYBE"},
                {"msg": "k", "ack": "0", "loc": "True"}
            ]}
            """);
        Assert.Equal(
            [new("Hello", PromptType.OK_CLOSE, false), new("k", PromptType.OK, true)],
            ServerHandler.Instance.ParsedMessages);

        ServerHandler.Instance.PopFirstMessage();
        // What is left is stored in a uniform form: the ack by its name and loc as a boolean, not
        // as they were sent.
        Assert.Equal("""[{"msg":"k","ack":"OK","loc":true}]""", Stage.Settings.GetString("missed_messages"));
    }
}
