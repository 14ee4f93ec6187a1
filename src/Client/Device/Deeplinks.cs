using System.Collections;

namespace Glyphora.Client;

/// <summary>Reads the links that open the game. None arrive yet.</summary>
sealed class DeeplinkComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread() =>
        new SceneObject(nameof(DeeplinkDelegate), Stage.Current.Scenes.Lasting.Ground).Add<DeeplinkDelegate>();
}

/// <summary>Asks for the scene that a link names, or else for the first one.</summary>
sealed class DeeplinkDelegate : Component
{
    protected override void OnStart() => Run(Pass());

    protected override void OnPause(bool paused)
    {
        if (!paused)
            Run(Pass());
    }

    static IEnumerator Pass()
    {
        yield return Wait.Seconds(0.1);
        Bootstrapper.Instance?.HandleNoDeeplink();
    }
}

static class DeeplinkPlugin
{
    public static void SendDeferredLinkToAdjust()
    {
    }
}
