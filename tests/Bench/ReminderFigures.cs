/*
 * Measures what reminders cost a player at level 30 who is offered everything. After 20 seconds of
 * play it times making the schedule anew, compares that with saving the player, and then counts
 * the bytes allocated by looking for due reminders.
 */
using Glyphora.Client;
using Glyphora.Client.Features.Reminders;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>Four months of reminders, which are made anew whenever the player comes back.</summary>
static class ReminderFigures
{
    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 30);
        session.Offer("everything");
        session.Start();
        session.Pass(20);
        var reminders = TZGenericNotificationsManager.Instance!;
        // With fewer reminders than lapsed days, the figures below would time a nearly empty
        // schedule and pass too easily.
        if (NotificationSchedule.Current.Scheduled.Count < reminders.MaxLapsedDay)
            throw new Failure("The tuning's reminders aren't there.");

        figures.Add("120 reminders are made anew", Figures.Time(reminders.ScheduleDBCNotifications), most: 5, "ms");
        figures.Add("The same, in times that the player is saved",
            Figures.Ratio(reminders.ScheduleDBCNotifications, App.Player.SaveState), most: 60);

        session.Pass(1);
        // The counter covers this thread alone, so allocations by workers don't spoil a limit of
        // zero bytes.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            NotificationSchedule.Current.FindDue(evenTold: true);
        figures.Add("A thousand looks at a schedule with nothing due",
            GC.GetAllocatedBytesForCurrentThread() - before, most: 0, "bytes");
    }
}
