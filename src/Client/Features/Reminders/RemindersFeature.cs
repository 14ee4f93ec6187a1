using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Features.Reminders;

/// <summary>
/// Reminds the player of what waits for them, by a slip of paper in the game or by a message of the desktop.
/// </summary>
public sealed class RemindersFeature : Feature
{
    public override bool IsInProduct => true;

    static TZGenericNotificationsManager? Reminders => TZGenericNotificationsManager.Instance;

    protected override void Register()
    {
        AddManager<TZGenericNotificationsManager>();
        AddManager<ReminderDisplay>();
        AddManager<TZNotificationPromptManager>();
        AddManager<InstallRecapture>();
        ReminderFace.AddPictures();
        AutoPopups.Add(
            PopupStep.PushPrompt, () => TZNotificationPromptManager.Instance?.ShowIfDue() == true);

        var flow = GameFlow.Current;
        flow.OnLevelComing.Add(_ => Reminders?.SendEngagementNotifications());
        flow.OnGameSceneBegan.Add(_ => Reminders?.SendLevelAnwserNotification(
            WordRegion.Instance?.GetFirstIncompleteWord()));
        flow.OnLevelCounted.Add(_ => TZGenericNotificationsManager.CancelLevelAnswerNotification());
        TZDailyBonusManager.OnRewardTaken.Add(OnRewardTaken);
        flow.OnLevelComing.Add(_ => TZDailyChallengeManager.Instance?.OnChallengeRecorded.Add(OnChallengeRecorded));
    }

    /// <summary>Reminds the player of tomorrow's reward.</summary>
    static void OnRewardTaken(bool isFromCalendar)
    {
        if (isFromCalendar)
            Reminders?.ScheduleDBCNotifications();
        else
            Reminders?.SendDailyBonusNotification();
    }

    /// <summary>Cancels the reminder of the morning challenge when the player has finished it.</summary>
    static void OnChallengeRecorded(DailyChallengeGameLevel level)
    {
        if (!TZDailyChallengeManagerHelper.MorningChallengeAvailableNow)
            return;

        TZGenericNotificationsManager.CancelDailyChallengeNotification();
        Reminders?.ScheduleDBCNotifications();
    }
}
