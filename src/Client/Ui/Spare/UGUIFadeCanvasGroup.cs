/*
 * Sets a group's opacity to FadeFrom and then fades it to FadeTo. Execute does this for each
 * trigger: enabling, the deferred event or a loaded scene. OnCreate fetches the group and
 * subscribes to the last two.
 */
namespace Glyphora.Client.Spare;

/// <summary>Fades its object in or out at the chosen moment.</summary>
public sealed class UGUIFadeCanvasGroup : Component
{
    Group canvasGroup = null!;
    Tween? fadeTweener;
    bool ranAlready;

    public float FadeFrom { get; init; }
    public float FadeTo { get; init; } = 1;
    public float Duration { get; init; } = 1;
    public float Delay { get; init; }
    public bool RunOnce { get; init; }

    // When it fades
    public bool RunOnEnable { get; init; } = true;
    public bool DoOnDeferredDataReady { get; init; }
    public bool AlwaysRunOnSceneLoad { get; init; }

    // What it can do from then on
    public bool SetInterativeOnComplete { get; init; }
    public bool SetBlockRayCastOnComplete { get; init; }

    public void Execute()
    {
        // The triggers share this flag: after a fade on enabling, RunOnce also blocks the one on
        // scene load.
        if (RunOnce && ranAlready)
            return;

        ranAlready = true;
        fadeTweener?.Stop();
        // Set before the delay, so the object already waits at FadeFrom.
        canvasGroup.Alpha = FadeFrom;
        fadeTweener = Object.Fade(FadeTo, Duration).After(Delay).Then(() =>
        {
            // These options can only switch the flags on; false leaves the group as it was.
            canvasGroup.IsInteractable |= SetInterativeOnComplete;
            canvasGroup.ReceivesTouches |= SetBlockRayCastOnComplete;
        });
    }

    protected override void OnCreate()
    {
        canvasGroup = Object.GetOrAdd<Group>();
        if (DoOnDeferredDataReady)
            WordApp.DeferredGameUIReadyEvent += Execute;
        SceneDictator.Instance.OnSceneLoaded.Add(SceneLoaded);
    }

    protected override void OnEnable()
    {
        if (RunOnEnable)
            Execute();
    }

    protected override void OnDestroy()
    {
        fadeTweener?.Finish();
        WordApp.DeferredGameUIReadyEvent -= Execute;
    }

    void SceneLoaded(SceneType scene)
    {
        // Once the deferred event has fired, a scene load can start the fade in its place.
        if (AlwaysRunOnSceneLoad || DoOnDeferredDataReady && WordApp.DeferredEventHasFired)
            Execute();
    }
}
