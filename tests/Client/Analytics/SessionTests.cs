/*
 * Checks how sessions, logins and received reminders are reported. The constructor adds a listener
 * and then finishes the initialization, so the tests call the static methods of TrackingComponent
 * and look at what the listener heard. The last test starts over with the web component and reads
 * Analytics instead, where the calls to the page are found too.
 */
using Glyphora.Client.Spare;
using Glyphora.Player;
using static Glyphora.Client.TrackingComponent;
using Table = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Tests;

public class SessionTests : GameFixture
{
    readonly TrackedEvents tracked;

    public SessionTests()
    {
        tracked = TrackedEvents.Listen();
        FinishInitializing();
    }

    [Fact]
    public void A_session_ends_once_with_its_length_and_the_players_intent()
    {
        // The hook's entry comes last in the report, behind the built-in ones.
        Reports.Current.OnReportingSessionEnd.Add(report => report["Books"] = 2);
        TrackSession(sessionEnded: false, quitButton: false);
        // 1234.6 seconds are rounded and grouped to "1,235".
        Today.Now += TimeSpan.FromSeconds(1234.6);
        CurrentIntent = AppPauseIntent.Ads;
        Assert.Equal(AppPauseIntent.Ads, LastIntent);

        TrackSession(sessionEnded: true, quitButton: true);
        Assert.Equal((AppPauseIntent.None, AppPauseIntent.Ads), (CurrentIntent, LastIntent));
        // The session has already ended, so this adds no second event, and Assert.Single below
        // would notice one.
        TrackSession(sessionEnded: true, quitButton: false);

        Assert.Equal(
            """{"Quit Button":true,"Session Duration":"1,235","Intent":"Ads","Books":2}""",
            Json.Write(Assert.Single(tracked.All).Data));
    }

    /// <summary>
    /// The first argument that isn't empty decides: the first gives Push_Notification, the second
    /// Deeplink, and the referral is read only without them. After "networkbonus" the value runs
    /// from the first occurrence, so a second one stays in it. "gameoftheweek" goes before
    /// "networkbonus" and is cut at its last occurrence, which leaves "C".
    /// </summary>
    [Theory]
    [InlineData("", "", "", "Organic", "")]
    [InlineData("Show_Hint", "free_hint", "", "Push_Notification", "Show_Hint")]
    [InlineData("", "free_hint", "networkbonusA", "Deeplink", "free_hint")]
    [InlineData("", "", "x=networkbonusAnetworkbonusB", "MoreGames", "AnetworkbonusB")]
    [InlineData("", "", "networkbonusAgameoftheweekBgameoftheweekC", "GameOfTheWeek", "C")]
    [InlineData("", "", "elsewhere", "Organic", "")]
    public void A_session_begins_with_what_brought_the_player(
        string link, string notification, string referral, string trigger, string value)
    {
        TrackLogin(link, notification, "gift", referral);

        var report = tracked.Last("Start Session");
        Assert.Equal((trigger, value), (report["login_trigger"], report["login_trigger_value"]));
        Assert.Equal(link != "", report.ContainsKey("content"));
        Assert.Equal(link != "", tracked.Names.Contains("Notification Opened Show_Hint"));
    }

    [Fact]
    public void Each_reminder_that_can_be_read_is_tracked()
    {
        // The second entry has a list where an object is needed. It is logged and passed over, and
        // the entries after it are still tracked.
        ExpectErrors("can't be read");

        TrackNotificationsReceived(
        [
            new Table { ["gameData"] = """{"rpn":"sale","notification_type":"hint","slot":2}""" },
            new Table { ["gameData"] = "[]" },
            new Table { ["gameData"] = """{"rpn":null,"notification_type":"hint"}""" },
            new Table { ["content"] = "picture" },
        ]);

        // Four entries give three events. Where "rpn" is null the name is made from the type, as
        // "hint_lpn", and a missing slot counts as 1. An entry without game data goes by its
        // content.
        Assert.Equal(["sale 2", "hint_lpn 1", "picture"], tracked.All.Select(sent =>
            string.Join(' ', sent.Data.Where(entry => entry.Key != "gameData").Select(entry => entry.Value))));
    }

    [Fact]
    public void A_game_in_a_web_page_has_sessions_and_calls_the_page()
    {
        // The constructor has already initialized tracking, so the game starts over and the web
        // component has to do it by itself.
        Restart();
        var web = new WebGLTrackingComponent();
        web.InitializeOnMainThread();
        Today.Now += TimeSpan.FromSeconds(61);
        web.OnApplicationPause(true);
        web.OnApplicationPause(false);
        new WebGLFacebookTracker().TrackEvent("Login", new Table { ["dropped"] = 1 });
        AmplitudeBridge.LogRevenue(new Table { ["price"] = 1 });

        Assert.True(WasInit);
        // One start comes from the initialization and one from the return after the pause. The
        // pause itself ends the first session after 61 seconds.
        Assert.Equal(2, Analytics.Read("analytics", "event", "Start Session").Count());
        Assert.Equal("61", Analytics.Read("analytics", "event", "End Session").Single()["Session Duration"]);
        // The page gets null in place of the event's data, so "dropped" never reaches it.
        Assert.Equal(["Login", null], Arguments("window.Facebook.trackFBEvent"));
        Assert.Equal(["""{"price":1}"""], Arguments("window.AmplitudeTracking.LogRevenue"));

        static List<object?> Arguments(string function) =>
            (List<object?>)Analytics.Read("page", "call", function).Single()["arguments"]!;
    }
}
