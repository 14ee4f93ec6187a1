/*
 * Checks what is told about returning and eager players, how load times are measured and how a
 * known error is recognised. The cohort tests move Today.Now, wake a TZSerialTracker and compare
 * the names that a TrackedEvents has heard. The stopwatch runs on Today.Uptime instead, and the
 * error report compares texts and needs no clock.
 */
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Tests;

public class CohortTests : GameFixture
{
    /// <summary>
    /// Hours count from the first launch, and hour 0 is put in front of them. 24, 48 and 72 are
    /// days 1, 2 and 3, while 25 is still day 1 and tells nothing new. With 49 and 73 day 1 was
    /// missed, so neither day is told as consecutive.
    /// </summary>
    [Theory]
    [InlineData("24 25 48 72", "d1 d2_consecutive d2 d3_consecutive d3")]
    [InlineData("49 73", "d2 d3")]
    [InlineData("36", "d2_consecutive d2")]
    [InlineData("60 84 96", "d2")]
    [InlineData("11 144 168 720 721", "d6 d7 d30")]
    public void A_player_who_returns_is_told_once_on_each_day_that_counts(string hours, string told)
    {
        var (start, all) = (Today.Now, new List<string>());
        foreach (var hour in $"0 {hours}".Split(' ').Select(int.Parse))
        {
            // Counted from the start, because the round before has pushed the clock a day further.
            Today.Now = start.AddHours(hour);
            Restart();
            var tracked = TrackedEvents.Listen();
            App.Player.SaveState();
            new SceneObject("Cohorts").Add<TZSerialTracker>();
            NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnDeferredReady);
            Today.Now += TimeSpan.FromDays(1); // as a tester does, who is no returning player for it
            NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnDeferredReady);
            Frames(1);
            Stage.Pause(true);
            Frames(1);
            // Collected after the pause, so an event sent twice or sent late would show up as
            // well.
            all.AddRange(tracked.Names);
        }

        Assert.Equal(told, string.Join(' ', all).Replace("retention_", ""));
    }

    [Theory]
    [InlineData(1, "purchase_retention_0101 d1_subscription_purchase d1_lvl_100 d1_ad_clicked_10 d1_rewarded_video_05")]
    [InlineData(3, "d3_subscription_purchase d3_lvl_100 d3_ad_clicked_10 d3_rewarded_video_05")]
    [InlineData(7, "purchase_retention_1007")]
    [InlineData(8, "")]
    public void An_eager_player_is_told_once_they_have_done_enough(int day, string told)
    {
        var (player, tracked) = (App.Player, TrackedEvents.Listen());
        var cohorts = new SceneObject("Cohorts").Add<TZSerialTracker>();
        Today.Now += TimeSpan.FromDays(day);

        // The first round stays one short of the marks for level, clicks and videos (99, 9 and 4)
        // and has no purchase. The second reaches them with 100, 10 and 5. The third repeats the
        // second, and since the names pile up over the rounds, anything told twice would break the
        // comparison.
        foreach (var more in new[] { 0, 1, 1 })
        {
            (player.Level, player.NumAdClicks, player.NumPurchase) = (99 + more, 9 + more, more * 10);
            player.Properties.IncentivisedVideosWatched = 4 + more;
            SubscriptionHandler.Instance.AllSubscriptionData[0]
                .UpdateNumTrialByServerKey(SubscriptionServerDataKey.golden, more);
            cohorts.PlayerReturned();
            Assert.Equal(
                more == 0 ? "" : told, string.Join(' ', tracked.Names.Where(name => !name.StartsWith("retention"))));
        }
    }

    [Fact]
    public void A_stopwatch_runs_from_its_first_start_to_its_stop_or_the_next_scene()
    {
        var timer = LoadTimer.Instance;
        timer.StartTimer("words");
        timer.StartTimer("scene", stopOnLevelWasLoaded: true);
        Today.Uptime += TimeSpan.FromMilliseconds(12.5);
        // A second start must not reset a running timer, or "words" would show 0 ms instead of
        // 12.5.
        timer.StartTimer("words");
        Stage.Scenes.Add("Next", _ => { });
        Stage.Scenes.Load("Next");
        Frames(5);
        timer.StopTimer("words");
        // This timer has already stopped, which gives the "error" entry of -1000 ms instead of an
        // exception or a second "words".
        timer.StopTimer("words");

        Assert.Equal("scene, 12.5000ms\nwords, 12.5000ms\nerror, -1000.0000ms\n", timer.GetLoadTimeInfo());
    }

    [Fact]
    public void The_error_report_knows_an_error_by_its_words_and_its_first_place()
    {
        var reporter = new SceneObject("Errors").Add<ErrorReporter>();
        Frames(1);
        reporter.ErrorLog.Add(new() { ["exception"] = "No letter here", ["stack"] = "at Pan\nat Stage" });

        // The words need only occur in the logged exception, and of the stack only the first line
        // counts. The second query shares its second line with the log but begins elsewhere, so it
        // is a new error.
        Assert.True(reporter.OldError("No letter", "at Pan\nat Other"));
        Assert.False(reporter.OldError("No letter", "at Cell\nat Stage"));
        Assert.Contains("No letter here", Json.Write(reporter.ErrorJsonObject));
    }
}
