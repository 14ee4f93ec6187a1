/*
 * Tests SettingsHandler, which splits the server's settings into sections and passes each to its
 * subscriber. Some tests hand it a document through OnServerUpdate, and one lets it fetch from a
 * FakeServer while Today moves the clock. Others check that the application refuses unfit values,
 * that names nobody reads are logged, and how UpdatePrompt reads a version.
 */
namespace Glyphora.Client.Tests;

/// <summary>What the server switches on and off: feature settings and the prompt to update.</summary>
[Collection(RealTime.Name)]
public sealed class SettingsTests : GameFixture
{
    readonly FakeServer server = new();

    /// <summary>
    /// The game is already running at this point, but the settings aren't fetched before the player
    /// has an Id, so the address is set in time.
    /// </summary>
    public SettingsTests() => App.NetworkManager.ServerURL = server.Address;

    static SettingsHandler Handler => SettingsHandler.Instance;

    protected override FakeServer? Server => server;

    static Dictionary<string, object?> Document(string text) => Json.ReadObject(text)!;

    [Fact]
    public void Each_section_reaches_the_one_who_subscribed()
    {
        ExpectErrors("on purpose");
        var heard = new List<string>();
        // Passes on the handler's answer: true for a new id, false for one that already has a
        // subscriber. The refused handler is never called, so hints is heard once.
        bool Subscribe(FeatureSettingsIds id) => Handler.SubscribeFeature(id, section => heard.Add($"{id} {section}"));

        Assert.True(Subscribe(FeatureSettingsIds.hints));
        Assert.False(Subscribe(FeatureSettingsIds.hints));
        Handler.SubscribeFeature(FeatureSettingsIds.bav, _ => throw new InvalidOperationException("on purpose"));
        Assert.True(Subscribe(FeatureSettingsIds.w2e));

        Handler.OnServerUpdate(null);
        Assert.Empty(heard);
        // "18" reaches w2e, so a section may be named by its number too. The handler of bav throws
        // without keeping the others from their sections, and dictionary has no subscriber yet.
        Handler.OnServerUpdate(Document("""{"18": {}, "bav": {}, "hints": {"a": 1}, "none": {}, "dictionary": {}}"""));
        Assert.Equal(["""hints {"a":1}""", "w2e {}"], heard);

        heard.Clear();
        Assert.True(Subscribe(FeatureSettingsIds.dictionary)); // hears at once, with everybody else
        Assert.Equal(["""hints {"a":1}""", "dictionary {}", "w2e {}"], heard);
    }

    [Fact]
    public void What_nobody_reads_is_named_once_with_the_name_that_is_probably_meant()
    {
        var named = new List<string>();
        Log.Written += (_, text, _) => named.AddRange(text.StartsWith("Nobody reads") ? [text] : []);
        WordGeneralFeatureSettings.Initialize();
        // The same document comes twice, but each unknown name may be logged only once.
        for (var i = 0; i < 2; i++)
        {
            Handler.OnServerUpdate(Document("""
                {"word_gameplay": {"hint_csot": 60, "mh_c": 300}, "wrod_gameplay": {}, "quick_play": {"holidays": true}}
                """));
        }

        // A similar known name is suggested where there is one. Nothing resembles "holidays", so
        // its line ends without a question, and mh_c is known and not named at all.
        Assert.Equal(
        [
            "Nobody reads \"hint_csot\" in the tuning's settings.word_gameplay. Is \"hint_cost\" meant?",
            "Nobody reads \"wrod_gameplay\" in the tuning's settings. Is \"word_gameplay\" meant?",
            "Nobody reads \"holidays\" in the tuning's settings.quick_play.",
        ], named);
    }

    [Fact]
    public void The_application_takes_its_own_settings()
    {
        WordGeneralFeatureSettings.Initialize();
        var hintCost = App.GetGameEcon().HintCost;
        // "yes" doesn't switch quick play on, a number may come as text, and the negative hint
        // cost is refused, so the cost read beforehand stays.
        Handler.OnServerUpdate(Document("""
            {"quick_play": {"q_p": "yes"}, "word_gameplay": {"mh_c": "77.5", "hint_cost": -50},
             "level_curve": {"lcs": 3}, "app_background": {"kill_min": 30}, "d0ux": {"en": true}}
            """));
        Assert.False(App.Player.Properties.QuickPlayEnabled);
        var economy = App.GetGameEcon();
        Assert.Equal((hintCost, 77.5m, 3), (economy.HintCost, economy.HintMEGACost, economy.LevelCurveSwitch));
        Assert.Equal(30, App.AppRelaunchTimeMins);
        Assert.True(App.Player.Properties.D0UxSwitch);

        // "True" is accepted whatever its case, while 2.5 minutes is refused and the 30 from
        // before stays.
        Handler.OnServerUpdate(Document("""
            {"quick_play": {"q_p": "True"}, "level_curve": {"lcs": 1}, "app_background": {"kill_min": 2.5}}
            """));
        // At this level the curve is no longer switched: 3 arrives, and the 1 set just before
        // remains.
        App.Player.Level = 451;
        Handler.OnServerUpdate(Document("""{"level_curve": {"lcs": 3}}"""));
        Assert.True(App.Player.Properties.QuickPlayEnabled);
        Assert.Equal((30, 1), (App.AppRelaunchTimeMins, App.GetGameEcon().LevelCurveSwitch));
    }

    [Fact]
    public void Testers_read_them_as_they_were_sent()
    {
        Handler.OnServerUpdate(Document("""{"debug_experiments": {"title": "<b>Bold</b>"}}"""));
        // Plain removes markup, so the tags are only still there if GetDebugInfo escaped them.
        Assert.Contains("<b>Bold</b>", Markup.Plain(Handler.GetDebugInfo()));
    }

    [Fact]
    public void They_are_fetched_once_a_minute_and_kept_for_the_next_start()
    {
        int Asked() => server.Requests.Count(request => request.Target.StartsWith("/api/settings/7?"));

        server.Answer = _ => (200, """{"hints": {"a": 1}}""");
        // Reading Instance creates the handler, which from then on asks the server by itself.
        _ = Handler;
        Seconds(1);
        Assert.Equal(0, Asked()); // the server doesn't know this player yet

        App.Player.Id = "7";
        // The answer comes over a real connection, so the test waits in real time until it has
        // been stored.
        InRealTime(() => Stage.Settings.HasKey("settings_def"));
        Seconds(20);
        Assert.Equal(1, Asked());
        // Frames don't move this clock, so the 20 seconds before brought no second request. Now a
        // minute has passed on it, and the next one is due.
        Today.Now += TimeSpan.FromMinutes(1);
        Seconds(20);
        InRealTime(() => Asked() == 2);
        // The last request now lies a day in the future. The handler has to ask again, and not
        // wait until the clock has caught up.
        Today.Now -= TimeSpan.FromDays(1); // the player corrects the clock
        Seconds(20);
        InRealTime(() => Asked() == 3);

        Stage.Settings.Save();
        Restart();
        JsonDictionary? hints = null;
        Handler.SubscribeFeature(FeatureSettingsIds.hints, section => hints = section);
        // No frame has passed since the restart, so the section must come from the stored settings
        // and not from a new answer.
        Assert.Equal(1, hints?.GetInt("a"));
    }

    /// <summary>
    /// Only the first two parts count, read as one decimal number: 2.5.3 gives 2.5, and 1.10 gives
    /// 1.1. Words after the number are ignored, and a text without a number gives 0.
    /// </summary>
    [Theory]
    [InlineData("2.5.3", 2.5f)]
    [InlineData("1.10 force", 1.1f)]
    [InlineData("skip", 0)]
    public void A_version_is_read_as_a_fraction(string text, float version) =>
        Assert.Equal(version, UpdatePrompt.GetNumericVersion(text));
}
