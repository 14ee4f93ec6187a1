using static Glyphora.Client.LocalNotificationsPlugin;
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Tests;

public class ReminderTests : GameFixture
{
    public ReminderTests() => Initialize("Glyphora", available: true);

    static IReadOnlyList<ScheduledNotification> Scheduled => NotificationSchedule.Current.Scheduled;

    [Theory]
    [InlineData("03-05 22:59", true, "03-05 22:59")]
    [InlineData("03-05 23:00", true, "03-06 08:00")]
    [InlineData("03-06 02:15", true, "03-06 08:15")]
    [InlineData("03-06 02:15", false, "03-06 02:15")]
    [InlineData("03-05 09:00", true, "03-05 12:00")]
    public void The_night_waits_for_the_morning_and_the_past_is_now(string time, bool officeHours, string due)
    {
        PostNotification(GENERAL, DateTime.Parse($"2024-{time}"), default, "", "", null, useTimeModifier: officeHours);

        Assert.Equal(due, $"{Scheduled[0].Due:MM-dd HH:mm}");
    }

    /// <summary>It is noon of the fifth.</summary>
    [Theory]
    [InlineData("03-06 02:15", "03-06 12:00", "03-06 08:15")]
    [InlineData("03-06 02:15", "03-06 08:15", "03-05 22:15")]
    [InlineData("03-05 08:00", "03-05 11:00", "")] // it is over
    public void What_ends_is_told_of_before_its_end(string time, string end, string due)
    {
        PostNotification(GENERAL, DateTime.Parse($"2024-{time}"), default, "", "", null,
            end: DateTime.Parse($"2024-{end}"));

        Assert.Equal(due, string.Join(" ", Scheduled.Select(one => $"{one.Due:MM-dd HH:mm}")));

        Today.Now += TimeSpan.FromDays(1); // the device has slept all the time
        Assert.Null(NotificationSchedule.Current.FindDue(evenTold: true));
    }

    [Fact]
    public void A_post_is_nine_texts()
    {
        var data = new Dictionary<string, object?> { ["hint"] = 1 };
        PostNotification(JIGSAW_PUZZLE, DateTimeCheat.UtcNow.AddSeconds(90.9), "Hi", null);
        PostCustomNotif(GENERAL, DateTimeCheat.Now, "/files/s", "/files/l", NotificationInterval.DAILY, "T", null, data,
            NotificationPriority.HIGH);

        Assert.Equal(["50", "", "Hi", "90", "false", "0", "{}", "0", "{}"], Scheduled[0].Post.Values);
        Assert.Equal(
        [
            "1", "T", "", "0", "true", "86400", """{"hint":1}""", "1",
            """{"ns_style":"custom","ns_custom_img_s":"s","ns_custom_img_l":"l"}""",
        ], Scheduled[1].Post.Values);
    }

    [Fact]
    public void The_schedule_outlives_a_kill_but_for_what_is_overdue()
    {
        var now = DateTimeCheat.Now;
        PostNotification(GENERAL, now.AddHours(1), "overdue", null);
        PostNotification(GENERAL, now.AddDays(5), "later", null);
        PostNotification(BONUS_CREDITS, now.AddHours(1), NotificationInterval.DAILY, "", "daily", null);
        PostNotification(POST_AD, now.AddDays(5), "cancelled", null);
        PostNotification(POST_AD, now.AddDays(6), "cancelled too", null);
        KillNotification(POST_AD);
        Stage.Pause(true);

        Today.Now += TimeSpan.FromHours(50);
        Restart();
        Initialize("Glyphora", available: true);

        Assert.Equal(
            ["later 10 12:00", "daily 08 13:00"], Scheduled.Select(one => $"{one.Post["message"]} {one.Due:dd HH:mm}"));
    }

    /// <summary>At noon all but the last are due. The letters stand for gifts where they are capital.</summary>
    [Theory]
    [InlineData("a b", "b", "")]
    [InlineData("A b", "A", "A")]
    [InlineData("A B c", "B", "B")]
    public void One_of_those_that_are_due_is_told_and_a_gift_waits_to_be_opened(
        string posted, string told, string left)
    {
        var now = DateTimeCheat.Now;
        foreach (var (hour, name) in posted.Split(' ').Index())
        {
            var data = new Dictionary<string, object?> { [char.IsUpper(name[0]) ? "hint" : "scene"] = 1 };
            PostNotification(GENERAL, now.AddMinutes(10 + hour), name, data);
        }

        PostNotification(POST_AD, now.AddDays(1), "tomorrow", null);
        var schedule = NotificationSchedule.Current;
        Assert.Null(schedule.FindDue(evenTold: true));

        Today.Now += TimeSpan.FromHours(1);
        var due = schedule.FindDue(evenTold: false)!;
        Assert.Equal(told, due.Message);
        schedule.Tell(due);
        KillNotification(GENERAL); // a gift that was told is no longer the sender's
        Assert.Null(schedule.FindDue(evenTold: false));
        Assert.Equal(left, schedule.FindDue(evenTold: true)?.Message ?? "");

        schedule.Settle(due);
        Assert.Equal("tomorrow", Assert.Single(Scheduled).Message);
    }

    [Fact]
    public void After_a_silence_only_the_newest_gift_is_still_told()
    {
        var gift = new Dictionary<string, object?> { ["credits"] = 120 };
        foreach (var (hour, data) in new[] { (1, gift), (2, gift), (3, null) })
            PostNotification(GENERAL, DateTimeCheat.Now.AddHours(hour), $"{hour}", data);
        DisableNotifications();

        Today.Now += TimeSpan.FromHours(5);
        Assert.Null(NotificationSchedule.Current.FindDue(evenTold: true));
        EnableNotifications();
        Assert.Equal("2", Assert.Single(Scheduled).Message);

        NotificationSchedule.Current.Tell(Scheduled[0]);
        Stage.Pause(true);
        Restart();
        Initialize("Glyphora", available: true);
        Assert.Equal("2", NotificationSchedule.Current.FindDue(evenTold: true)?.Message);
    }

    [Fact]
    public void The_players_switch_stops_posts_but_not_cancels()
    {
        var tracked = TrackedEvents.Listen();
        PostNotification(GENERAL, DateTimeCheat.Now.AddHours(1), "before", null);
        DisableNotifications();
        Frames(1);
        Assert.Equal(false, tracked.Last("All notification changed")["AllNotificationsChanged"]);

        Restart();
        Initialize("Glyphora", available: true);
        PostNotification(POST_AD, DateTimeCheat.Now.AddHours(1), "dropped", null);
        Assert.Equal(GENERAL, Assert.Single(Scheduled).Type);
        Assert.False(AllOn);
        KillNotification(GENERAL);
        Assert.Empty(Scheduled);

        Initialize("Glyphora", available: false);
        EnableNotifications();
        Assert.True(IsNotificationEnabled());
    }

    [Theory]
    [InlineData("""{"en":"TRUE","c":"a.png","e":"https://x.test/b"}""", true, "/files/a.png", "https://x.test/b")]
    [InlineData("""{"en":1}""", false, null, null)]
    public void The_tuning_names_a_switch_and_two_pictures(
        string tuning, bool enabled, string? collapsed, string? expanded)
    {
        var info = new NotificationInfo("jigsaw_event_1", Json.ReadObject(tuning));

        Assert.Equal((enabled, collapsed, expanded), (info.Enabled, info.ImageCollapsed, info.ImageExpanded));
    }
}
