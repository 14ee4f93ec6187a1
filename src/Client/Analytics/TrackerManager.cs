namespace Glyphora.Client;

/// <summary>Where the game's events go. Nobody listens yet.</summary>
public sealed class TrackerManager
{
    bool areTrackersInitialized;

    public static TrackerManager Instance => Stage.One<TrackerManager>();

    /// <summary>Scenes wait for this before they come on.</summary>
    public static bool AreTrackersInitialized => Instance.areTrackersInitialized;

    public void InitializeTrackers() => areTrackersInitialized = true;

    public void Track(string eventName, IReadOnlyDictionary<string, object?>? parameters = null)
    {
    }
}

public static class TrackingComponent
{
    public static void TrackSession(bool sessionEnded, bool quitButton) => TrackerManager.Instance.Track(
        sessionEnded ? "End Session" : "Start Session",
        new Dictionary<string, object?> { ["Intent"] = quitButton ? "Quit Button" : "Minimize App" });
}

sealed class WordTrackingComponent : AppComponent
{
    public override bool RunInMainThread => true;
}
