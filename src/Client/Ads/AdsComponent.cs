namespace Glyphora.Client;

/// <summary>Starts the ad platform, and the trackers with it. There is no ad platform yet.</summary>
sealed class AdsComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread() => TrackerManager.Instance.InitializeTrackers();
}
