using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Stores the scheduled reminders in their own file. They follow the real time, because the game's time stops while the
/// game is minimised.
/// </summary>
public sealed class NotificationSchedule
{
    const string StoredList = "scheduled";

    readonly List<ScheduledNotification> scheduled = [];
    SettingsStore? file;
    DateTimeOffset next = DateTimeOffset.MaxValue;
    bool hasChanged;

    public static NotificationSchedule Current => Stage.One<NotificationSchedule>();

    /// <summary>The reminders in the order in which they were posted.</summary>
    public IReadOnlyList<ScheduledNotification> Scheduled => scheduled;

    static DateTimeOffset Now => Stage.Current.Calendar.GetUtcNow();

    /// <summary>
    /// The reminder to show now, or null. Gifts come first, then the newest. This is quick while none is due.
    /// </summary>
    /// <param name="evenTold">Whether to include gifts that the player has seen but not opened.</param>
    public ScheduledNotification? FindDue(bool evenTold)
    {
        if (next > Now || !LocalNotificationsPlugin.AllOn)
            return null;

        if (scheduled.RemoveAll(one => one.End <= Now) > 0)
            Changed();
        return Choose(Now, evenTold);
    }

    /// <summary>Called when a reminder is shown. All others that are due are then dropped.</summary>
    public void Tell(ScheduledNotification shown)
    {
        PassOver(other => other.IsTold);
        if (!shown.IsTold && shown.IsGift)
            scheduled.Add(shown with { IsTold = true });
        Changed();
    }

    /// <summary>Removes a gift that the player has opened or refused.</summary>
    public void Settle(ScheduledNotification gift)
    {
        if (scheduled.RemoveAll(one => one.IsTold && one.Due == gift.Due && one.Type == gift.Type) > 0)
            Changed();
    }

    internal void Open()
    {
        if (file != null)
            return;

        file = Stage.OpenStore("notifications.json");
        foreach (var line in file.GetString(StoredList).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Json.Read<ScheduledNotification>(line) is { Post: not null } notification)
                scheduled.Add(notification);
            else
                Log.Warning("A scheduled reminder can't be read, and is dropped.");
        }

        FindNext();
        if (next <= Now)
            PassOverMissed();
        Stage.Current.Paused += _ => Save(); // most are posted just then, and there may be no further frame
        Stage.Current.Quitting += Save;
        Facts.Tell("scheduled", kind => scheduled.Count(notification => $"{notification.Type}" == kind));
    }

    internal void PostNotification(Dictionary<string, string> post, DateTimeOffset? end)
    {
        scheduled.Add(new(Now.AddSeconds(long.Parse(post["seconds"])), post, End: end));
        Changed();
    }

    /// <summary>Cancels the reminders of a kind, except for gifts that the player has already seen.</summary>
    internal void CancelNotification(NotificationType kind)
    {
        if (scheduled.RemoveAll(notification => notification.Type == kind && !notification.IsTold) > 0)
            Changed();
    }

    /// <summary>
    /// Called after a time in which no reminders could be shown. Only the newest gift is still worth telling.
    /// </summary>
    internal void PassOverMissed()
    {
        var now = Now;
        var newest = scheduled.Where(one => one.Due <= now && one.IsGift).MaxBy(one => one.Due);
        PassOver(except: one => one == newest);
        Changed();
    }

    ScheduledNotification? Choose(DateTimeOffset now, bool evenTold) => scheduled
        .Where(one => one.Due <= now && (evenTold || !one.IsTold))
        .MaxBy(one => (one.IsGift, one.Due));

    /// <summary>Removes the reminders that are due. One that repeats moves to its next time.</summary>
    void PassOver(Func<ScheduledNotification, bool> except)
    {
        var now = Now;
        for (var i = scheduled.Count - 1; i >= 0; i--)
        {
            if (scheduled[i] is not { Due: var due, Interval: var interval } one || due > now || except(one))
                continue;

            if (interval > TimeSpan.Zero)
                scheduled[i] = one with { Due = due + interval * (Math.Floor((now - due) / interval) + 1) };
            else
                scheduled.RemoveAt(i);
        }
    }

    void FindNext() => next = scheduled.Count > 0 ? scheduled.Min(one => one.Due) : DateTimeOffset.MaxValue;

    void Changed()
    {
        if (hasChanged)
            return;

        hasChanged = true;
        next = DateTimeOffset.MinValue; // until the next time is known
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
        FindNext();
        file.SetString(StoredList, string.Join('\n', scheduled.Select(
            one => Json.Write(new { one.Due, one.Post, one.IsTold, one.End }))));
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
