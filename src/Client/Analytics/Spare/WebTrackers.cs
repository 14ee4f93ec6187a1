/*
 * Starts tracking in a web page and reports launches, sessions and logins through TrackerManager.
 * The component adds its trackers, finishes the tracking setup and only then sends events;
 * afterwards a pause ends the session and a return starts one. The field started carries the
 * session's start between these calls. The static bridges turn calls into functions on the page's
 * window object.
 */
namespace Glyphora.Client.Spare;

/// <summary>Replaces the <see cref="TrackingComponent"/> in a game that runs in a web page.</summary>
public sealed class WebGLTrackingComponent : AppComponent
{
    DateTime started;

    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread()
    {
        TrackerManager.Instance.AddTracker(new AmplitudePlugin().ListeningTo(Routes.Web));
        TrackerManager.Instance.AddTracker(new WebGLFacebookTracker());
        TrackingComponent.FinishInitializing();

        TrackerManager.Instance.Track(Events.APP_LAUNCHED);
        // Must run before TrackLogin, which passes started to its report; otherwise the report
        // would get the default date.
        TrackSession(sessionEnded: false);
        TrackLogin(hasReward: false);
    }

    public override void OnInitialServerUpdate() => TrackingComponent.TellLevelOfNewPlayer();

    public override void OnApplicationPause(bool pauseStatus)
    {
        if (pauseStatus)
            TrackSession(sessionEnded: true);
        else
            TrackLogin(hasReward: false);
    }

    public void TrackSession(bool sessionEnded)
    {
        if (sessionEnded)
            TrackerManager.Instance.Track(Events.SESSION_ENDS, SessionReports.End(started, quitButton: false));
        else
            started = DateTimeCheat.UtcNow;
    }

    public void TrackLogin(bool hasReward)
    {
        var report = hasReward
            ? SessionReports.Start(started, AppLaunchTriggers.Deeplink, "Currency_Reward")
            : SessionReports.Start(started, AppLaunchTriggers.Organic, "");
        report["login_referal"] = "";
        TrackerManager.Instance.Track(Events.SESSION_START, report);
        // Set only after the report has used the old value. With a start at 10:00, a pause at
        // 10:20 and a return at 11:00, both reports get 10:00, and the next session counts from
        // 11:00.
        started = DateTimeCheat.UtcNow;
    }
}

/// <summary>Tells the web page the names of events, for the social network.</summary>
public sealed class WebGLFacebookTracker : Tracker
{
    public override void TrackEvent(string eventName, Extras data) => FacebookTrackingBridge.TrackEvent(eventName);

    public override void TrackEvent(string eventName, string propertyName, string propertyValue)
    {
    }
}

public static class FacebookTrackingBridge
{
    public static void TrackEvent(string eventName) => SendRequest("trackFBEvent", eventName, null);

    /// <summary>
    /// A null or empty name is left out, so the page's function then gets jsonData as its sole
    /// argument.
    /// </summary>
    public static void SendRequest(string externalMethodName, string? eventName, string? jsonData) =>
        AnalyticsServices.Current.WebPage.Call(
            $"window.Facebook.{externalMethodName}", eventName is { Length: > 0 } ? [eventName, jsonData] : [jsonData]);
}

/// <summary>Calls the analytics of the web page.</summary>
public static class AmplitudeBridge
{
    public static void TrackEvent(string eventName, Extras data) =>
        Call(nameof(TrackEvent), eventName, Json.Write(data));

    public static void LogRevenue(Extras data) => Call(nameof(LogRevenue), Json.Write(data));

    public static void SetSuperProperties(Extras data) => Call(nameof(SetSuperProperties), Json.Write(data));

    /// <summary>
    /// The callers pass their own name through nameof, so renaming one changes which page function
    /// is called.
    /// </summary>
    static void Call(string function, params string?[] arguments) =>
        AnalyticsServices.Current.WebPage.Call($"window.AmplitudeTracking.{function}", arguments);
}
