using System.Collections;
using Glyphora.Client.Features.Links;

namespace Glyphora.Client.Features.Reminders;

/// <summary>
/// Shows reminders when they are due: on a slip of paper, or as a message of the desktop while the game is minimised.
/// Slips come only in the lobby and in levels. They never disturb a word, a lesson, a popup or a game at the fair.
/// </summary>
public sealed class ReminderDisplay : MonoSingleton<ReminderDisplay>
{
    const int FramesBetweenLooks = 12;

    readonly List<IDisposable> messages = [];
    ScheduledNotification? latest;
    (NotificationType, DateTimeOffset)? lastRead; // the last gift whose slip the player had time to read
    ReminderSlip? slip;
    ScheduledNotification? unread; // news, over which something came at once
    Routine? coming;
    bool hasCalled;

    /// <summary>The reminder that the player can see now; null if there is none.</summary>
    public ScheduledNotification? Shown =>
        slip.Alive() is { IsLeaving: false } || messages.Count > 0 ? latest : null;

    static NotificationSchedule Schedule => NotificationSchedule.Current;

    protected override void InitMonoSingleton()
    {
        Object.Add(new FrameSkipper { FramesToSkip = FramesBetweenLooks, Logic = Look });
        Facts.Tell("notification", () => Shown?.Type);
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
            return;

        // The player is back, and needs no messages on the desktop. A gift that they haven't opened there comes on a
        // slip.
        messages.ForEach(message => message.Dispose());
        messages.Clear();
        hasCalled = false;
    }

    void Look()
    {
        if (Stage.IsMinimised)
            TellOutside();
        else if (slip.Alive() is { } hanging)
            Watch(hanging);
        else if (coming is null or { IsOver: true } && WordApp.DeferredEventHasFired &&
            (Schedule.FindDue(evenTold: true) ?? unread) != null)
            coming = Run(TellInside());
    }

    /// <summary>
    /// Hangs up a slip when the player pauses. So whatever opens by itself in the lobby has come before it, and covers
    /// no slip that is being read.
    /// </summary>
    IEnumerator TellInside()
    {
        yield return Sight.Pause();
        if (LevelContext.Current.IsPlayingDailyChallenge)
            yield break; // it would hide the stars

        if (Schedule.FindDue(evenTold: true) is { } due)
        {
            Tell(due);
            Hang(due, isBack: lastRead == (due.Type, due.Due));
        }
        else if (unread is { } again)
        {
            unread = null;
            if (!(again.End <= Stage.Calendar.GetUtcNow()))
                Hang(again, isBack: false);
        }
    }

    /// <summary>
    /// Removes the slip if reminders are switched off. A gift also makes room for anything that opens, and comes back
    /// afterwards. News makes room only for what covers the lobby or the level, and comes back if it wasn't read yet.
    /// </summary>
    void Watch(ReminderSlip hanging)
    {
        var isOn = LocalNotificationsPlugin.AllOn;
        if (isOn && (hanging.IsGift ? Sight.IsQuiet : Sight.IsClear))
            return;

        if (hanging is { IsGift: true, IsRead: true })
            lastRead = (latest!.Type, latest.Due);
        else if (isOn && hanging is { IsGift: false, IsRead: false, IsLeaving: false })
            unread = latest;
        hanging.Leave();
    }

    void Hang(ScheduledNotification reminder, bool isBack)
    {
        slip = ReminderSlip.Show(ReminderFace.Of(reminder), reminder.IsGift, isBack);
        slip.Opened += () => Open(reminder);
        slip.Refused += () => Schedule.Settle(reminder);
    }

    void TellOutside()
    {
        if (hasCalled || Schedule.FindDue(evenTold: false) is not { } due)
            return;

        var face = ReminderFace.Of(due);
        using var picture = face.Paint();
        if (Stage.Host.Notify(face.Title, face.Text, picture, () => Open(due)) is { } message)
        {
            messages.Add(message);
            Tell(due);
        }
        else
            hasCalled = true; // the desktop has no messages: the window asks for attention, and a slip will follow
    }

    void Tell(ScheduledNotification reminder)
    {
        latest = reminder;
        Schedule.Tell(reminder);
        if (reminder is not { IsTold: false, ExtraData: var data })
            return;

        var content = data.GetValueOrDefault("content_type") ?? data.GetValueOrDefault("content");
        DeeplinkPlugin.ReceiveNotification(Json.Write(data), content as string ?? "Text Only");
    }

    /// <summary>
    /// Hands the reminder's data to the links, which act on it. A gift has a key, so that it is paid only once even if
    /// the game is killed now.
    /// </summary>
    void Open(ScheduledNotification reminder)
    {
        var data = new Dictionary<string, object?>(reminder.ExtraData);
        if (reminder.IsGift)
            data["onetimekey"] = $"{reminder.Type}_{reminder.Due.UtcTicks}";
        DeeplinkPlugin.OpenNotification(Json.Write(data));
        if (reminder.IsGift)
            PrefsSerializationManager.SaveNow(); // before the reminder leaves the schedule
        Schedule.Settle(reminder);
    }
}
