namespace Glyphora.Client.Features.Reminders;

/// <summary>
/// Decides when to ask whether reminders are welcome. At present it never asks, since a desktop allows them by itself
/// and the settings have a switch.
/// </summary>
public sealed class TZNotificationPromptManager : MonoSingleton<TZNotificationPromptManager>
{
    const string NotifPromptTracking = "nextNotifAtDate", TimesPrompted = "notifPromptAppearances";

    public static bool PromptEnabled => App.GetGameEcon().NotificationPromptUnlockLevel > 0;

    public static DateTime NotifyAtDate
    {
        get => VLMDateTime.Parse(CPlayerPrefs.GetString(NotifPromptTracking), DateTime.MinValue);
        private set => CPlayerPrefs.SetString(NotifPromptTracking, VLMDateTime.SerializeInvariant(value));
    }

    public static int NumTimesSeen
    {
        get => CPlayerPrefs.GetInt(TimesPrompted);
        private set => CPlayerPrefs.SetInt(TimesPrompted, value);
    }

    public bool ShouldShowNotif => false;

    public void SetPromptSeen()
    {
        NotifyAtDate = DateTimeCheat.Now.AddDays(App.GetGameEcon().NotificationUnlockInterval);
        NumTimesSeen++;
    }

    /// <summary>
    /// Switches reminders on if the player agrees. If not, nothing changes, since they may still want them later.
    /// </summary>
    public void SetNotifVisibility(bool enabled)
    {
        if (enabled && !LocalNotificationsPlugin.AllOn)
            LocalNotificationsPlugin.EnableNotifications();
    }

    /// <returns>Whether the question is queued.</returns>
    internal bool ShowIfDue()
    {
        if (ShouldShowNotif)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZPushNotificationPrompt>();
        return ShouldShowNotif;
    }
}

/// <summary>Asks whether the game may remind the player of gifts.</summary>
public sealed class TZPushNotificationPrompt : Popup
{
    const float BellSize = 300;

    PushButton yesButton = null!, noThanksButton = null!;
    Artwork bell = null!;

    static TZNotificationPromptManager? Manager => TZNotificationPromptManager.Instance;

    public override void Build(Ui ui) => ui.Card(card => card
        .Shine()
        .Title(out _, "reminder_prompt_upper", "SHALL WE RING?")
        .Art(out bell, "bell", BellSize)
        .Text(out _, "reminder_prompt", "A little bell tells you when a gift is waiting. At night it sleeps.")
        .Primary(out yesButton, "reminder_yes_upper", "YES, PLEASE", OnClickYes)
        .Quiet(out noThanksButton, "reminder_no_upper", "NO THANKS", OnClickNoThanks));

    protected override void OnStart()
    {
        Manager?.SetPromptSeen();
        bell.Object.PunchRotation(by: 14, seconds: 1.2f);
    }

    void OnClickYes()
    {
        Manager?.SetNotifVisibility(true);
        Close();
    }

    void OnClickNoThanks()
    {
        Manager?.SetNotifVisibility(false);
        Close();
    }
}
