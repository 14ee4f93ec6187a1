using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Reminders;

namespace Glyphora.Client.Tests;

/// <summary>A player at level 30, who has played before, at nine o'clock on the fifth of March 2024.</summary>
public abstract class ReminderFixture : GameFixture
{
    protected ReminderFixture()
    {
        SetClock("2024-03-05 09:00");
        App.Player.Level = 30;
        App.Player.CreatedAt = new(2024, 2, 1);
        LocalNotificationsPlugin.Initialize("Glyphora", available: true);
        Bonus = Start<TZDailyBonusManager>();
        Start<TZDailyChallengeManager>();
    }

    protected TZDailyBonusManager Bonus { get; }

    protected static Player Me => App.Player;

    protected static IReadOnlyList<ScheduledNotification> Scheduled => NotificationSchedule.Current.Scheduled;

    protected static T Start<T>() where T : Component, new() => new SceneObject(typeof(T).Name).Add<T>();

    protected static JsonDictionary Read(string json) => new(Json.ReadObject(json));

    protected void SetClock(string time) => Today.Now = new(DateTime.Parse(time), TimeSpan.Zero);

    /// <summary>Sections of the remote configuration, as the server sends them.</summary>
    protected static void SetKnobs(string sections) => App.StorageManager.OnDataUpdate(
        Json.ReadObject($$"""{ "meta": { "versions": {} }, "data": { "knobs": {{sections}} } }""")!);

    /// <summary>Makes the manager with the knobs of its group.</summary>
    protected TZGenericNotificationsManager StartReminders(string knobs)
    {
        SetKnobs($$"""{ "generic_notifications": { "glyphora_notifications": {{knobs}} } }""");
        var reminders = Start<TZGenericNotificationsManager>();
        Frames(1);
        return reminders;
    }

    /// <summary>Kind and time of all, in the order in which they come.</summary>
    protected static string Plan(string format = "dd HH:mm") => string.Join(", ", Scheduled.OrderBy(one => one.Due)
        .Select(one => $"{one.Type} {one.Due.ToString(format)}"));
}
