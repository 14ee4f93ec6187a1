using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// The reminders that wait for their time, in a file of their own. They go by the calendar, since the game's time
/// stands still while it is minimised.
/// </summary>
public sealed class NotificationSchedule
{
    const string StoredList = "scheduled";

    readonly List<ScheduledNotification> scheduled = [];
    SettingsStore? file;
    DateTimeOffset next = DateTimeOffset.MaxValue;
    bool hasChanged;

    public static NotificationSchedule Current => Stage.One<NotificationSchedule>();

    /// <summary>In the order in which they were posted.</summary>
    public IReadOnlyList<ScheduledNotification> Scheduled => scheduled;

    static DateTimeOffset Now => Stage.Current.Calendar.GetUtcNow();

    /// <summary>
    /// What is to be shown now, or null: of several a gift, and then the newest. While none is due, asking costs
    /// nothing.
    /// </summary>
    /// <param name="evenTold">Gifts too that the player has seen and left.</param>
    public ScheduledNotification? FindDue(bool evenTold) =>
        next <= Now && LocalNotificationsPlugin.AllOn ? Choose(Now, evenTold) : null;

    /// <summary>The player sees it. Whatever else was due has had its turn with it.</summary>
    public void Tell(ScheduledNotification shown)
    {
        PassOver(other => other.IsTold);
        if (!shown.IsTold && shown.IsGift)
            scheduled.Add(shown with { IsTold = true });
        Changed();
    }

    /// <summary>The player has opened or refused a gift.</summary>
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
        Stage.Current.Paused += _ => Save(); // most are posted just then, and no frame need follow
        Stage.Current.Quitting += Save;
        Facts.Tell("scheduled", kind => scheduled.Count(notification => $"{notification.Type}" == kind));
    }

    internal void PostNotification(Dictionary<string, string> post)
    {
        scheduled.Add(new(Now.AddSeconds(long.Parse(post["seconds"])), post));
        Changed();
    }

    /// <summary>A gift that the player has seen already stays.</summary>
    internal void CancelNotification(NotificationType kind)
    {
        if (scheduled.RemoveAll(notification => notification.Type == kind && !notification.IsTold) > 0)
            Changed();
    }

    /// <summary>After a time in which none could be shown. Only the newest gift is still worth telling.</summary>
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

    /// <summary>What is due goes, or moves on if it repeats.</summary>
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
        next = DateTimeOffset.MinValue; // until the list is whole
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
            one => Json.Write(new { one.Due, one.Post, one.IsTold }))));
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
