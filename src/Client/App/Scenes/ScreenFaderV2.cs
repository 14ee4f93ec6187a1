using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Covers the screen while one scene takes the place of another: the last picture of the old one stays, and melts into
/// the new one. It stands above all scenes.
/// </summary>
public sealed class ScreenFaderV2 : MonoSingleton<ScreenFaderV2>
{
    const float FadeTime = 0.2f;

    /// <summary>It keeps touches from what is left, also while it has no picture.</summary>
    readonly Still still = new() { IsTouchable = true };
    Group group = null!;
    bool isFading, isUncovering, isLoadingScene;

    /// <summary>What asks for another fade or scene is ignored.</summary>
    public bool IsBusy => isFading || isLoadingScene;

    /// <summary>A scene is leaving. What comes can be used at once, while it is still being uncovered.</summary>
    public bool IsCovering => IsBusy && !isUncovering;

    /// <summary>Covers the screen at once, whatever fade was running.</summary>
    public void Cover()
    {
        Object.StopTweens();
        isFading = isUncovering = isLoadingScene = false;
        Forget();
        Show(1);
    }

    public void FadeOut(Action? onComplete = null) => Fade(to: 1, onComplete);

    public void FadeIn(Action? onComplete = null) => Fade(to: 0, onComplete);

    /// <summary>Whoever asks while the last scene is still uncovered has left everything else, and is heard.</summary>
    public void GotoScene(string sceneName)
    {
        if (CUtils.FindScene(sceneName) is not { } name)
            return;

        if (isUncovering)
        {
            Object.StopTweens();
            isFading = isUncovering = false;
        }

        if (IsBusy)
            return;

        if (still.Take())
        {
            Object.Get<Sheet>()?.Enabled = false; // it would darken what melts
            Show(1);
            Run(Load(name));
        }
        else
            FadeOut(() => Run(Load(name)));
    }

    protected override void InitMonoSingleton()
    {
        Stage.Scenes.Keep(Object);
        Stage.Scenes.Loaded += _ => Uncover();
        group = Object.GetOrAdd<Group>();
        new SceneObject("Still", Object).CoverScreen().Add(still);
        Show(0);
    }

    IEnumerator Load(string name)
    {
        isLoadingScene = true;
        App.StartSceneLoadingTimer();
        var load = Stage.Scenes.Load(name, single: true);
        yield return load;
        if (load.Scene == null)
            Uncover(); // nothing was loaded, so nobody else will say so
    }

    void Uncover()
    {
        isLoadingScene = false;
        isUncovering = !isFading;
        FadeIn(() => isUncovering = false);
    }

    void Fade(float to, Action? onComplete)
    {
        if (isFading)
            return;

        isFading = true;
        group.ReceivesTouches = to > 0; // what is left takes no more touches, and what comes can be used at once
        Object.Fade(to, FadeTime).Then(() =>
        {
            isFading = false;
            Show(to);
            onComplete?.Invoke();
        });
    }

    void Show(float alpha)
    {
        group.Alpha = alpha;
        group.ReceivesTouches = alpha > 0;
        if (alpha == 0)
            Forget();
    }

    void Forget()
    {
        still.Forget();
        Object.Get<Sheet>()?.Enabled = true;
    }
}
