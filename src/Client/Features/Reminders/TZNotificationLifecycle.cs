using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Reminders;

/// <summary>
/// The reminders of a player's first two days. They are scheduled when the player leaves the game, and cancelled when
/// they come back.
/// </summary>
public sealed class TZNotificationLifecycle : Component
{
    const int GIFT_SMALL = 120, Noon = 12, FirstTeased = 7;

    /// <summary>The greatest number of levels between the player and a feature that is announced.</summary>
    const int LevelsAhead = 50;

    /// <summary>The reminders that announce a feature.</summary>
    static readonly (string Feature, string Key, string Text)[] Teasers =
    [
        ("unlock_alphabet", "reminder_teaser_1", "Keep playing! ABC Collections unlock soon!"),
        ("unlock_events", "reminder_teaser_2", "Keep playing to unlock special Events and earn BIG PRIZES!"),
        ("unlock_goals", "reminder_teaser_3", "Goals unlock soon. Keep going!"),
        ("unlock_clubs", "reminder_teaser_4", "Leagues unlock soon! Keep playing to join your friends and compete!"),
        ("categories_title", "reminder_teaser_5",
            "Categories mode is almost unlocked! Find themed words and earn MORE COINS!"),
    ];

    DateTime localInstalledDate;
    bool knobEnabled, initialized;

    public enum GenericType
    {
        DailyChallenge,
        GiftSmall,
        Social,
    }

    /// <summary>Whether the product has these reminders, and the player is still new.</summary>
    public static bool IsEnabled =>
        Meta.SupportsNotificationLifecylce && DateTimeCheat.Now < App.Player.LocalCreatedAt.AddDays(2);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static TimeZoneInfo Zone => Stage.Current.Calendar.LocalTimeZone;

    static bool HasPlayedNothing => App.Player.Level <= 1;

    DateTime NoonOfSecondDay => localInstalledDate.Date.AddDays(1).AddHours(Noon);

    /// <summary>Reads the remote configuration, if it has arrived.</summary>
    public void Init()
    {
        if (initialized || App.StorageManager.GetKnobs().GetGameplayKnobs() is not { Data.Count: > 0 } knobs)
            return;

        knobEnabled = knobs.Find<bool>("push_notification_lifecycle") == true;
        localInstalledDate = App.Player.LocalCreatedAt;
        initialized = true;
    }

    protected override void OnPause(bool paused)
    {
        if (!knobEnabled)
            return;

        var totalDays = (DateTimeCheat.Now - localInstalledDate).TotalDays;
        ScheduleDripNotification(paused, totalDays);
        ScheduleConditionalNotification(paused, totalDays);
    }

    /// <summary>Schedules what every new player is told.</summary>
    void ScheduleDripNotification(bool paused, double totalDays)
    {
        if (totalDays > 1)
            return;

        LocalNotificationsPlugin.KillNotification(LIFECYCLE_DRIP);
        if (!paused)
            return;

        if (HasPlayedNothing)
        {
            SendNotification(DateTimeCheat.Now.AddMinutes(30),
                Texts.Say("reminder_drip_1", "Welcome! QUICK FACT: Playing every day can improve your memory!"),
                "drip1_pnl", LIFECYCLE_DRIP);
        }

        SendNotification(NoonOfSecondDay,
            Texts.Say("reminder_drip_2", "Keep it up! Puzzles become more challenging at higher levels!"),
            "drip2_pnl", LIFECYCLE_DRIP);
    }

    /// <summary>Schedules what depends on the player's progress.</summary>
    void ScheduleConditionalNotification(bool paused, double totalDays)
    {
        if (totalDays > 2)
            return;

        LocalNotificationsPlugin.KillNotification(LIFECYCLE_COND);
        if (!paused)
            return;

        if (HasPlayedNothing)
            ConditionalNotifications(day: 1, DateTimeCheat.Now);
        if (DateTimeCheat.Now < NoonOfSecondDay)
            ConditionalNotifications(day: 2, NoonOfSecondDay);
    }

    void ConditionalNotifications(int day, DateTime start)
    {
        var isPoor = App.Player.Credits < GIFT_SMALL;
        if (isPoor)
            GenericNotification(GenericType.GiftSmall, start.AddHours(2));
        FeatureNotification(App.Player.Level, start.AddHours(isPoor ? 4 : 2));
        EventsNotification(start.AddHours(4));
        if (TZDailyChallengeManager.Instance != null && TZDailyChallengeManager.CurrentLanguageSupported)
            GenericNotification(GenericType.DailyChallenge, start.AddHours(6));
        if (day != 2)
            return;

        if (TZGenericNotificationsManager.Instance?.LastNextWord is { Length: > 0 } word)
            SendLevelAnwserNotification(start.AddHours(1), word);
        GenericNotification(GenericType.Social, start.AddHours(6));
    }

    static void GenericNotification(GenericType type, DateTime time)
    {
        var (key, text, tag) = type switch
        {
            GenericType.GiftSmall =>
                ("reminder_coins", "You’ve been gifted {0} Coins! Come back and PLAY!", "coins_sml_pnl"),
            GenericType.DailyChallenge => ("reminder_challenge_twice",
                "Looking for a bigger challenge? Take on the Daily Challenge twice a day to earn EXCLUSIVE PRIZES!",
                "daily_ch_pnl"),
            _ => ("reminder_social", "Which one of your friends is playing? Join a Club to find out!", "soc_pnl"),
        };
        SendNotification(time, string.Format(Texts.Say(key, text), GIFT_SMALL), tag, LIFECYCLE_COND,
            type == GenericType.GiftSmall ? new() { ["credits"] = GIFT_SMALL } : null);
    }

    /// <summary>Announces the feature that opens next.</summary>
    static void FeatureNotification(int playerLevel, DateTime time)
    {
        var index = TZTaskController.Coming.Where(feature => feature.Level <= playerLevel + LevelsAhead)
            .Select(feature => Array.FindIndex(Teasers, teaser => teaser.Feature == feature.Key))
            .FirstOrDefault(teaser => teaser >= 0, -1);
        if (index >= 0 && playerLevel >= FirstTeased)
        {
            SendNotification(time, Texts.Say(Teasers[index].Key, Teasers[index].Text),
                $"feat_unlk{index + 1}_pnl", LIFECYCLE_COND);
        }
    }

    /// <summary>Announces the live events that will run at that time.</summary>
    static void EventsNotification(DateTime time)
    {
        if (!Meta.SupportsEvents || GameEventsManager.Instance is not { } events)
            return;

        var moment = time - Zone.GetUtcOffset(time);
        foreach (var run in events.GetGameEvents.Where(run => run.TimeStart <= moment && run.TimeEnd >= moment))
        {
            if (TavroEventsController.TypeLookup.GetValueOrDefault(run.Type)?.Reminder is { } reminder &&
                reminder.IsOffered())
            {
                var text = Texts.Say($"reminder_{reminder.Tag}", reminder.Text);
                SendNotification(time, text, reminder.Tag, LIFECYCLE_COND);
            }
        }
    }

    static void SendLevelAnwserNotification(DateTime time, string word)
    {
        var hint = Texts.Say("reminder_answer_upper", "HERE'S A HINT");
        var answer = string.Format(
            Texts.Say("reminder_answer", "Clear level {0}, the answer is {1}!"), Meta.PlayerLevel, word);
        SendNotification(
            time, $"{hint} {answer}", "levelcomplete_answer", LIFECYCLE_COND, new() { ["scene"] = 1 });
    }

    static void SendNotification(
        DateTime time, string message, string tag, NotificationType kind, Dictionary<string, object?>? extraData = null)
    {
        extraData ??= [];
        extraData["notification_type"] = tag;
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"{kind}: {message} at {time}");
        LocalNotificationsPlugin.PostNotification(
            kind, time, NotificationInterval.NO_INTERVAL, title: null, message, extraData, NotificationPriority.HIGH,
            useTimeModifier: false);
    }
}
