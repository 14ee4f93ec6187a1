namespace Glyphora.Client;

/// <summary>Sets the analytics up, and tells them when the player comes and goes.</summary>
public partial class TrackingComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public static void TrackSession(bool sessionEnded, bool quitButton)
    {
        if (!sessionEnded)
            return;

        TrackerManager.Instance.Track(Events.SESSION_ENDS, "Intent", $"{CurrentIntent}");
        Our.LastIntent = CurrentIntent;
        ClearCurrentIntent();
    }

    public override void InitializeOnMainThread() => FinishInitializing();

    public override void OnApplicationPause(bool pauseStatus)
    {
        if (pauseStatus)
            TrackSession(sessionEnded: true, quitButton: false);
    }
}

sealed class WordTrackingComponent : TrackingComponent;
