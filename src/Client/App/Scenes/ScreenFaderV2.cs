using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Covers the screen while one scene replaces another. The last picture of the old scene stays and fades into the new
/// one. The fader lies above all scenes.
/// </summary>
public sealed class ScreenFaderV2 : MonoSingleton<ScreenFaderV2>
{
    const float FadeTime = 0.2f;

    /// <summary>The picture of the old scene. It blocks touches, even while it has no picture.</summary>
    readonly Still still = new() { IsTouchable = true };
    Group group = null!;
    bool isFading, isUncovering, isLoadingScene;

    /// <summary>Whether a fade or a change of scenes is running. Requests for another one are ignored.</summary>
    public bool IsBusy => isFading || isLoadingScene;

    /// <summary>
    /// Whether the old scene is being covered. While the new scene is being uncovered this is false, because the player
    /// can already use it.
    /// </summary>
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

    /// <summary>Changes to a scene. This also works while the last new scene is still being uncovered.</summary>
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

        if (KeepPicture())
            Run(Load(name));
        else
            FadeOut(() => Run(Load(name)));
    }

    /// <summary>
    /// Covers the screen with a picture of itself. When the next scene has been loaded, the picture fades away.
    /// </summary>
    /// <returns>False when the screen isn't visible, or is covered already.</returns>
    public bool KeepPicture()
    {
        if (IsBusy || !still.Take())
            return false;

        Object.Get<Sheet>()?.Enabled = false; // it would darken the fade
        Show(1);
        return true;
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
            Uncover(); // nothing was loaded, so the event that uncovers the screen won't come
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
        group.ReceivesTouches = to > 0; // the new scene can be used at once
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
