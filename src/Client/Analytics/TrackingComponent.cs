using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.Support;

namespace Glyphora.Client;

/// <summary>Sets up the analytics, and reports when the player comes and goes.</summary>
public partial class TrackingComponent : AppComponent
{
    public override bool RunInMainThread => true;

    /// <summary>The tracker; null before the start.</summary>
    public AmplitudePlugin? Amplitude { get; private set; }

    /// <inheritdoc cref="Amplitude"/>
    public AdjustTracking? Adjust { get; private set; }

    static TrackerManager Trackers => TrackerManager.Instance;

    /// <summary>
    /// Begins or ends a session. It lasts until the game is paused or left. Only one that has begun can end.
    /// </summary>
    public static void TrackSession(bool sessionEnded, bool quitButton)
    {
        if (!sessionEnded)
        {
            Our.Started = DateTimeCheat.UtcNow;
            return;
        }

        if (Our.Started is { } started)
        {
            var report = SessionReports.End(started, quitButton);
            report["Intent"] = $"{CurrentIntent}";
            App.GetBehavior().MetaGameBehavior.AddSessionEndProperties(report);
            Trackers.Track(Events.SESSION_ENDS, report);
        }

        Our.Started = null;
        Our.LastIntent = CurrentIntent;
        ClearCurrentIntent();
    }

    /// <param name="fromDeeplink">What was done by the link that opened the game.</param>
    /// <param name="content">The kind of reminder that contained the link.</param>
    /// <param name="referral">The text with which another of our games sent the player here.</param>
    public static void TrackLogin(
        string fromDeeplink = "", string notificationType = "", string content = "", string referral = "",
        int consecutiveDay = 0, int calendarDay = 0)
    {
        var (trigger, value) = SessionReports.ChooseTrigger(fromDeeplink, notificationType, referral);
        var report = SessionReports.Start(Our.Started ?? DateTimeCheat.UtcNow, trigger, value);
        if (trigger == AppLaunchTriggers.Push_Notification)
            report["content"] = content;
        TZDailyBonusManager.ReportUserType(report, consecutiveDay, calendarDay);

        Trackers.Track(Events.SESSION_START, report);
        if (trigger == AppLaunchTriggers.Push_Notification)
            Trackers.Track(Events.NOTIFICATION_OPEN + fromDeeplink, "Count", 1);
        Our.Started = DateTimeCheat.UtcNow;
    }

    /// <param name="notifications">A table for each reminder that was shown after the last session.</param>
    public static void TrackNotificationsReceived(IEnumerable<object?> notifications)
    {
        foreach (var notification in notifications)
        {
            if (SessionReports.Notification(notification) is { } report)
                Trackers.Track(Events.NOTIFICATION_SENT, report);
            else
                Log.Error("A reminder that was shown can't be read, and isn't tracked.");
        }
    }

    public override void InitializeOnMainThread()
    {
        var configs = App.Configuration;
        var deviceId = DeviceIdPlugin.GetDeviceId();
        Amplitude = new AmplitudePlugin(configs.AppConfig.AmplitudeApiKey, deviceId).ListeningTo(Routes.Analytics);
        Adjust = new AdjustTracking(configs.AppConfig.Key("adjustAppToken")).ListeningTo(Routes.Conversions);
        configs.AdjustConfig.LinkTokens(Adjust);

        Trackers.AddTracker(Amplitude);
        Trackers.AddTracker(Adjust);
        Trackers.AddTracker(new FirebasePlugin().ListeningTo(Routes.Impressions));
        Trackers.Identify(deviceId);
        FinishInitializing();
        Trackers.Track(Events.APP_LAUNCHED, "Count", "1");
        HelpshiftPlugin.Instance.Init(static () => $"coins: {App.Player.Credits}, gems: {App.Player.Gems}");
    }

    public override void OnInitialServerUpdate() => TellLevelOfNewPlayer();

    public override void OnApplicationPause(bool pauseStatus)
    {
        if (pauseStatus)
            TrackSession(sessionEnded: true, quitButton: false);
    }

    internal static void TellLevelOfNewPlayer()
    {
        if (!WasInit)
            FinishedInitializingCallback += TellLevelOfNewPlayer; // the server may answer before the trackers exist
        else if (App.Player.IsNew)
        {
            var level = $"{App.GetBehavior().MetaGameBehavior.PlayerLevel}";
            Trackers.SuperProperty(Events.CURRENT_LEVEL, level);
            Trackers.PeopleProperty(Events.CURRENT_LEVEL, level);
        }
    }
}

sealed class WordTrackingComponent : TrackingComponent;
