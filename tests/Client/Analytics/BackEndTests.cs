/*
 * Checks what analytics, attribution and impressions record when events pass through the tracker
 * manager, or go straight to the attribution tracker. The constructor registers the facts and
 * initialises the component, but the trackers themselves are initialised only by Start, so a test
 * that skips it sees the state before that. Results are read back through Told, which asks for a
 * fact by service, event and sometimes property, or from the written files. xUnit builds a new
 * instance for each test case, so the constructor runs before every one.
 */
using Glyphora.Client.Spare;
using Glyphora.Player;
using Table = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Tests;

/// <summary>The three back-ends with their stand-ins, as the application sets them up.</summary>
public class BackEndTests : GameFixture
{
    readonly TrackingComponent component = new();

    public BackEndTests()
    {
        // Told depends on these facts, and the late impressions are put in place before the
        // component is initialised.
        Analytics.TellFacts();
        AnalyticsServices.Current.Impressions = new LateImpressions();
        component.InitializeOnMainThread();
    }

    static TrackerManager Manager => TrackerManager.Instance;

    /// <summary>
    /// An unknown fact throws, so a mistyped name can't pass for an empty answer. A known fact
    /// without a value gives an empty text.
    /// </summary>
    static string Told(string fact) => Facts.Ask(fact, out var value) ? $"{value}" : throw new ArgumentException(fact);

    void Start()
    {
        // The impressions report back one frame late, so that frame has to pass before the
        // trackers are initialised.
        Frames(1);
        Manager.InitializeTrackers();
    }

    [Fact]
    public void Before_their_start_one_service_writes_one_holds_and_one_loses()
    {
        Manager.Track("Level Start");
        Manager.Track("level_20");
        string[] facts = ["analytics:Level Start", "attribution:level_20", "impressions:level_20"];
        Assert.Equal(["1", "0", "0"], facts.Select(Told));
        Assert.All(PluginObserverManager.Instance.Status(ObserverType.Tracker).Values,
            status => Assert.Equal("Not initialized!", status));

        Start();
        // The attribution now delivers the level_20 it held, while the impressions have lost
        // theirs for good.
        Assert.Equal(["1", "1", "0"], facts.Select(Told));
        Manager.Track("level_20");
        Manager.Track("level_21");
        // Attribution counts the held level_20 and the new one, which makes 2, but level_21 never
        // shows up there.
        Assert.Equal(["1", "2", "1", "0"], facts.Append("attribution:level_21").Select(Told));
        Assert.Equal(
            ["is working correctly. ", "is working correctly. ", "is not being used. "],
            PluginObserverManager.Instance.Status(ObserverType.Tracker).Values
                .Select(status => status.Replace("Plugin initialized. Event Tracking ", "")));
    }

    /// <summary>
    /// A switch can stop one event or, even as the text "False", all of them; unreadable settings
    /// stop none. The user property gets through in each case.
    /// </summary>
    [Theory]
    [InlineData("""{"enabled":true,"level_complete":false}""", "1", "0")]
    [InlineData("""{"enabled":"False"}""", "0", "0")]
    [InlineData("rubbish", "1", "1")]
    public void A_stored_switch_holds_events_back(string stored, string starts, string completions)
    {
        Stage.Settings.SetString("amplitude", stored);

        Manager.Track("Level Start");
        Manager.Track("Level Complete");
        Manager.SuperProperty("Referral", "friend");

        Assert.Equal(
            (starts, completions, "friend"),
            (Told("analytics:Level Start"), Told("analytics:Level Complete"), Told("user:Referral")));
    }

    [Fact]
    public void An_event_brings_what_has_changed_about_the_player()
    {
        new SceneObject("Audio").Add<TZAudioController>().Music.SetEnabled(false, updateMusic: false);
        // The first reporter throws, and Pets must still arrive from the second.
        Reports.Current.OnReportingUser.Add(_ => throw new InvalidOperationException("on purpose"));
        Reports.Current.OnReportingUser.Add(user => user["Pets"] = 2);
        ExpectErrors("on purpose");
        (App.Player.NumAdClicks, App.Player.TotalPurchased) = (29, 250);
        var button = new SceneObject("Library").Add<Button>();
        button.Object.Add(new AmplitudeFeatureAccessButton { AccessPoint = FeatureAccessPoints.pets_lc_button });

        button.Click();
        Manager.Track("Free Coins", "level", "m");
        Assert.Equal(
            ["2", "False", "True", "False", "False", "pets_lc_button"],
            new[] { "Pets", "Music On", "Sound On", "ad_whale", "super_whale", "Access Point" }
                .Select(key => Told($"user:{key}")));
        Assert.Equal(("m", "200"), (Told("analytics:Free Coins:level"), Told("analytics:Free Coins:coins")));

        // The 30th click turns ad_whale to True, where 29 gave False. The last user line holds
        // only what differs from the event before, and the access point falls back to EMPTY
        // because the earlier event used up the click.
        App.Player.NumAdClicks++;
        Manager.Track("Free Coins");
        Assert.Equal(
            """{"ads_clicked":30,"ad_whale":"True","Access Point":"EMPTY"}""",
            Json.Write(Analytics.Read("analytics", "user").Last()));
    }

    [Fact]
    public void No_file_has_what_logs_a_player_in_or_names_them()
    {
        App.Player.Email = "someone@example.test";
        Manager.AddTracker(new AmplitudePlugin("our-key", DeviceIdPlugin.GetDeviceId()));
        Start();
        Manager.Track("Level Start");
        Manager.Track("hint_used");

        var written = string.Concat(Directory.GetFiles(AnalyticsFile.Folder).Select(File.ReadAllText));
        // Proves that something was written, since the absence of secrets would mean nothing in
        // empty files.
        Assert.Contains("identify", written);
        Assert.All(
            [DeviceIdPlugin.GetDeviceId(), "someone", "our-key"], secret => Assert.DoesNotContain(secret, written));
    }

    [Fact]
    public void A_torn_line_a_full_file_and_a_failing_disk_cost_no_later_line()
    {
        var file = new AnalyticsFile("analytics");
        // The line breaks off inside a text and has no line end, yet the next event must stay
        // readable.
        File.AppendAllText(file.Newer, """{"time":"20""");
        Manager.Track("Level Start");
        Assert.Equal("1", Told("analytics:Level Start"));

        // Five million characters can't fit into two files of at most two million bytes, so the
        // oldest lines go, Level Start among them. The user's level must survive that.
        for (var i = 0; i < 50; i++)
            Manager.Track("Free Coins", "Source", new string('x', 100_000));
        Assert.All([file.Newer, file.Older], path => Assert.InRange(new FileInfo(path).Length, 1, 2_000_000));
        Assert.Equal(("0", "1"), (Told("analytics:Level Start"), Told("user:Level")));

        Directory.Delete(AnalyticsFile.Folder, recursive: true);
        // A file in the folder's place makes writing fail. That event is lost, so the count
        // afterwards is 1 and not 2.
        File.WriteAllText(AnalyticsFile.Folder, "in the way");
        Manager.Track("Level Start");
        File.Delete(AnalyticsFile.Folder);
        Manager.Track("Level Start");
        Assert.Equal(("1", "1"), (Told("analytics:Level Start"), Told("user:Level")));
    }

    [Fact]
    public void The_attribution_goes_by_tokens()
    {
        Start();
        var adjust = component.Adjust!;
        ExpectErrors("hint_used's token was already added before!", "quiz has no token for Adjust, not tracking.");
        adjust.AddEventToken("hint_used", "second");
        // An event whose token is the literal text "token" counts as having none, hence the second
        // expected error and the 0 below.
        adjust.AddEventToken("quiz", "token");
        adjust.AddEventToken("level_up", "up");

        adjust.TrackEvent("Hint Used", new Table { ["ignored"] = 1 });
        adjust.TrackEvent("quiz", new Table());
        adjust.TrackEvent("Current Level", "level", "5");
        Manager.TrackCharge("4.99", new Table());

        // Facts are asked by token: Current Level arrives under "up", the token of level_up, with
        // its property, whereas Hint Used loses the property it was given.
        Assert.Equal(
            ["1", "", "0", "5", "4.99"],
            new[] { "hint_used", "hint_used:ignored", "token", "up:level", "revenue_iap:revenue" }
                .Select(asked => Told($"attribution:{asked}")));
    }

    [Fact]
    public void An_impression_has_only_doubles_longs_and_texts()
    {
        Start();

        Manager.Track("ad_impression", new Table { ["value"] = 0.0125m, ["n"] = (byte)3, ["f"] = 0.5f, ["b"] = true });
        ExpectErrors("Unable to convert value huge");
        // The value is beyond the range of a long, so the whole event is dropped and Assert.Single
        // finds just the first one.
        Manager.Track("ad_impression", "huge", ulong.MaxValue);

        // The decimal and the byte stay numbers, but the float and the boolean become texts.
        Assert.Equal(
            """{"value":0.0125,"n":3,"f":"0.5","b":"True"}""",
            Json.Write(Assert.Single(Analytics.Read("impressions", "event", "ad_impression"))));
    }

    /// <summary>Ready only in the next frame.</summary>
    sealed class LateImpressions : IImpressionService
    {
        readonly ImpressionsStandIn file = new();

        /// <summary>
        /// Only the answer about readiness is put off; LogEvent passes events on at once.
        /// </summary>
        public void CheckDependencies(Action<string> done) =>
            Engine.Stage.Current.HandBack(() => file.CheckDependencies(done));

        public void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters) =>
            file.LogEvent(name, parameters);
    }
}
