using System.Collections;

namespace Glyphora.Client;

/// <summary>Reads the links that open the game. None arrive yet.</summary>
sealed class DeeplinkComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread() =>
        new SceneObject(nameof(DeeplinkDelegate), Stage.Current.Scenes.Lasting.Ground).Add<DeeplinkDelegate>();
}

/// <summary>Asks for the scene that a link names, or else for the first one, and starts the session.</summary>
sealed class DeeplinkDelegate : MonoSingleton<DeeplinkDelegate>
{
    bool isAsyncing;

    public void QueryDeeplinkComponent()
    {
        if (!isAsyncing)
            Run(DoDeeplinkLogic());
        isAsyncing = true;
    }

    protected override void OnStart() => QueryDeeplinkComponent();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            QueryDeeplinkComponent();
    }

    IEnumerator DoDeeplinkLogic()
    {
        yield return Wait.Seconds(0.1);
        if (!AmplitudePlugin.Initialized)
            yield return Wait.Until(() => AmplitudePlugin.Initialized);
        isAsyncing = false;

        Bootstrapper.Instance?.HandleNoDeeplink();
        if (Stage.IsPaused)
            yield break; // the player has left again at once

        TrackingComponent.TrackSession(sessionEnded: false, quitButton: false);
        TrackingComponent.TrackLogin();
    }
}

static class DeeplinkPlugin
{
    public static void SendDeferredLinkToAdjust()
    {
    }
}
