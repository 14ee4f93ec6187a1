using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Reminders;

/// <summary>Reminds players who leave the game in the first minutes. Only one product does this.</summary>
public sealed class InstallRecapture : MonoSingleton<InstallRecapture>
{
    const int SecondsAfterLeaving = 5, MostPlays = 2;

    bool isFeatureEnabled, notifBlasted;
    int levelThreshold;
    string urlImage = "", urlStore = "", message = "";

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Stage.Quitting += BlastRecaptureNotification;
    }

    protected override void OnPause(bool paused)
    {
        if (paused && !InAppPurchasesManager.InPurchaseIntent)
            BlastRecaptureNotification();
    }

    protected override void OnDestroy() => Stage.Quitting -= BlastRecaptureNotification;

    /// <summary>Reads the remote configuration after each sync, until it has this section.</summary>
    void OnServerSync()
    {
        if (App.StorageManager.GetKnobs().GetInstallRecapture()?.GetValueOrDefault("notification") is not
            Dictionary<string, object?> group)
            return;

        var knobs = new JsonDictionary(group);
        isFeatureEnabled = knobs.GetBool("enable") && App.Game == GameNames.Ostrelle &&
            App.Player.LifetimePlays < MostPlays;
        levelThreshold = knobs.GetInt("level");
        urlImage = knobs.GetString("image");
        urlStore = knobs.GetString("url");
        message = knobs.GetString("message");
        NotificationCenter.DefaultCenter.RemoveObserver(this, Notifications.OnServerSync);
    }

    /// <summary>
    /// Posts the reminder, but only once until the game is started again, and not if the player is only looking at an
    /// ad or a web page.
    /// </summary>
    void BlastRecaptureNotification()
    {
        if (!isFeatureEnabled || notifBlasted || App.Player.Level > levelThreshold ||
            TrackingComponent.CurrentIntent != AppPauseIntent.None)
            return;

        LocalNotificationsPlugin.PostNotifWithImage(
            NotificationType.INSTALL_RECAPTURE,
            Stage.Calendar.GetUtcNow().UtcDateTime.AddSeconds(SecondsAfterLeaving), NotificationInterval.NO_INTERVAL,
            title: null, message,
            new Dictionary<string, object?> { ["url"] = urlStore, ["notification_type"] = "install_recapture" },
            urlImage);
        notifBlasted = true;
    }
}
