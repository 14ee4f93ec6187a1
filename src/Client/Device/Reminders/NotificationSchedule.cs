using System.Collections;

namespace Glyphora.Client;

/// <param name="Post">The nine texts that <see cref="LocalNotificationsPlugin"/> posts.</param>
public sealed record ScheduledNotification(DateTimeOffset Due, Dictionary<string, string> Post)
{
    public NotificationType Type => (NotificationType)Number("type");

    /// <summary>Zero for one that comes once.</summary>
    public TimeSpan Interval =>
        TimeSpan.FromSeconds(Post.GetValueOrDefault("withInterval") == "true" ? Number("interval") : 0);

    int Number(string key) => int.TryParse(Post.GetValueOrDefault(key), out var number) ? number : 0;
}

/// <summary>
/// The reminders that wait for their time, in a file of their own. They go by the calendar, since the game's time
/// stands still while it is minimised.
/// </summary>
public sealed class NotificationSchedule
{
    const string StoredList = "scheduled", StoredSwitch = "enabled";

    readonly List<ScheduledNotification> scheduled = [];
    SettingsStore? file;
    bool hasChanged;

    public static NotificationSchedule Current => Stage.One<NotificationSchedule>();

    /// <summary>In the order in which they were posted.</summary>
    public IReadOnlyList<ScheduledNotification> Scheduled => scheduled;

    /// <summary>While it is off they stay scheduled, but none may be shown.</summary>
    public bool AreNotificationsEnabled
    {
        get => file?.GetInt(StoredSwitch, 1) == 1;
        internal set
        {
            file?.SetInt(StoredSwitch, value ? 1 : 0);
            Changed();
        }
    }

    static DateTimeOffset Now => Stage.Current.Calendar.GetUtcNow();

    /// <summary>What fell due while the game was closed is dropped, or moves on if it repeats.</summary>
    internal void Open()
    {
        if (file != null)
            return;

        file = Stage.OpenStore("notifications.json");
        foreach (var line in file.GetString(StoredList).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Json.Read<ScheduledNotification>(line) is not { Post: not null } notification)
                Log.Warning("A scheduled reminder can't be read, and is dropped.");
            else if (notification.Due > Now)
                scheduled.Add(notification);
            else if (notification is { Due: var due, Interval: { Ticks: > 0 } interval })
                scheduled.Add(notification with { Due = due + interval * (Math.Floor((Now - due) / interval) + 1) });
        }

        Stage.Current.Paused += _ => Save(); // most are posted just then, and no frame need follow
        Stage.Current.Quitting += Save;
        Facts.Tell("scheduled", kind => scheduled.Count(notification => $"{notification.Type}" == kind));
    }

    internal void PostNotification(Dictionary<string, string> post)
    {
        scheduled.Add(new(Now.AddSeconds(long.Parse(post["seconds"])), post));
        Changed();
    }

    internal void CancelNotification(NotificationType kind)
    {
        if (scheduled.RemoveAll(notification => notification.Type == kind) > 0)
            Changed();
    }

    void Changed()
    {
        if (hasChanged)
            return;

        hasChanged = true;
        if (Stage.Current.IsQuitting)
            Save();
        else
            Stage.Current.Routines.Run(SaveAtEndOfFrame());
    }

    IEnumerator SaveAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        Save();
    }

    void Save()
    {
        if (!hasChanged || file == null)
            return;

        hasChanged = false;
        file.SetString(StoredList, string.Join('\n', scheduled.Select(one => Json.Write(new { one.Due, one.Post }))));
        try
        {
            file.Save();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reminders can't be saved now, and are with their next change: {exception.Message}");
        }
    }
}
