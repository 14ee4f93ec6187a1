/*
 * Fires all the reminder senders in one go for a test, passing force to those that take it and an
 * hour of 0 to the two daily challenge reminders.
 */
using Glyphora.Client.Features.DailyVerse;
using Glyphora.Client.Features.Reminders;

namespace Glyphora.Debug;

public sealed partial class SRDebugger_Instantiator
{
    /// <summary>Schedules one reminder of every kind, whatever the player's settings say.</summary>
    public static void StartSendingAllNofis()
    {
        // Without the manager nothing is scheduled, not even the verse and the custom reminder,
        // which are called on their classes.
        if (TZGenericNotificationsManager.Instance is not { } reminders)
            return;

        reminders.SendLevelAnwserNotification("HACK", force: true);
        reminders.SendDailyChallengeMorningReminder(hour: 0, force: true);
        reminders.SendDailyChallengeEveningReminder(hour: 0, force: true);
        reminders.SendPostAdNotification(force: true);
        reminders.SendDailyBonusNotification(force: true);
        reminders.SendEngagementNotifications(force: true);
        DailyBibleVerseManager.SendDailyBibleVerseNotification(force: true);
        TZGenericNotificationsManager.HackSendCustomNotif();
    }
}
