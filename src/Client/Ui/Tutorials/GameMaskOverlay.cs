using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Darkens the whole screen except for some objects, which stay in their places. Tutorials use this to point at the
/// real controls.
/// </summary>
public sealed class GameMaskOverlay : MonoSingleton<GameMaskOverlay>
{
    /// <summary>
    /// The drawing orders. Bright things lie above the dark layer, later ones above earlier ones; then comes what
    /// explains them.
    /// </summary>
    const int DimOrder = 100, ContentOrder = 1000, GlassOrder = 1001;

    const byte Darkness = 166;

    readonly List<Raised> overlaid = [];
    Component lesson = null!;
    SceneObject dim = null!, glass = null!;
    Group backgroundCanvasGroup = null!;
    Sheet backgroundImage = null!;
    SKColor? backgroundColor;
    float bgFadeInDuration = 0.15f, bgFadeOutDuration = 0.15f;
    Tween? backgroundTween;
    Action? unfinishedClose;

    /// <summary>
    /// Raised at the end of every <see cref="ShowOverlay"/>. Listeners have to unsubscribe when their tutorial ends.
    /// </summary>
    public event Action? OnOverlayOpened;

    /// <summary>Raised when the overlay has gone.</summary>
    public event Action? OnOverlayClosed;

    /// <summary>Whether the overlay is visible, even if it is fading out.</summary>
    public bool IsEnabled => dim.IsOn;

    /// <summary>Whether dark things are blocked.</summary>
    public bool BlockRaycasts
    {
        get => backgroundImage.IsTouchable;
        set => backgroundImage.IsTouchable = value;
    }

    /// <summary>Whether bright things can be used.</summary>
    public bool Interactable
    {
        get => !glass.IsOn;
        set => glass.IsOn = !value;
    }

    /// <summary>An object for pointers and bubbles, above all bright things. They go when the overlay does.</summary>
    public SceneObject ObjectContainer { get; private set; } = null!;

    /// <param name="bgColor">The colour of the dark layer. By default, it stays the same.</param>
    public void SetOptions(SKColor? bgColor = null, float fadeInDuration = 0.15f, float fadeOutDuration = 0.15f)
    {
        backgroundColor = bgColor ?? backgroundColor;
        bgFadeInDuration = fadeInDuration;
        bgFadeOutDuration = fadeOutDuration;
    }

    /// <summary>Restores the usual options after a tutorial that has set options of its own.</summary>
    public void ResetOptions()
    {
        backgroundColor = null;
        SetOptions();
    }

    /// <summary>Makes these things bright, besides those that already are.</summary>
    /// <param name="lesson">Whose overlay it is. It closes by itself when this is switched off or removed.</param>
    public void ShowOverlay(Component lesson, params IEnumerable<SceneObject?> contentToOverlay)
    {
        unfinishedClose?.Invoke(); // finishes closing the last tutorial

        this.lesson = lesson;
        foreach (var thing in contentToOverlay)
        {
            if (thing.Alive() != null && thing!.Get<Raised>() == null)
                overlaid.Add(thing.Add(new Raised { Order = DimOrder + 1 + overlaid.Count }));
        }

        dim.IsOn = ObjectContainer.IsOn = true;
        backgroundTween?.Stop();
        var (alpha, color) = (backgroundCanvasGroup.Alpha, backgroundImage.Color);
        var goal = backgroundColor ?? Theme.Skin.Shadow.WithAlpha(Darkness);
        backgroundTween = dim.Animate(0, 1, bgFadeInDuration, part =>
        {
            backgroundCanvasGroup.Alpha = float.Lerp(alpha, 1, part);
            backgroundImage.Color = alpha == 0 ? goal : color.Towards(goal, part);
        });
        OnOverlayOpened?.Invoke();
    }

    /// <summary>Makes these things bright, so that only they can be used.</summary>
    /// <param name="lesson">As for <see cref="ShowOverlay"/>.</param>
    public void ShowOnly(Component lesson, params IEnumerable<SceneObject?> contentToOverlay)
    {
        BlockRaycasts = Interactable = true;
        ShowOverlay(lesson, contentToOverlay);
    }

    /// <summary>Removes the overlay, and puts everything back to how it was.</summary>
    /// <param name="forceImmediate">Whether to close the overlay without the fade.</param>
    public void CloseOverlay(Action? onClosed = null, bool forceImmediate = false)
    {
        unfinishedClose?.Invoke();
        if (!IsEnabled)
        {
            onClosed?.Invoke();
            return;
        }

        backgroundTween?.Stop();
        unfinishedClose = End;
        if (forceImmediate)
            End();
        else
            backgroundTween = dim.Fade(0, bgFadeOutDuration, Ease.Linear).Then(End);

        void End()
        {
            unfinishedClose = null;
            backgroundTween?.Stop();
            FlushOverlaidObjects();
            foreach (var pointer in ObjectContainer.Children)
                pointer.Destroy();
            backgroundCanvasGroup.Alpha = 0;
            dim.IsOn = ObjectContainer.IsOn = false;
            onClosed?.Invoke();
            OnOverlayClosed?.Invoke();
        }
    }

    protected override void InitMonoSingleton()
    {
        Object.Fill();
        dim = new SceneObject("Dim", Object, active: false).CoverScreen();
        dim.Add(new Raised { Order = DimOrder });
        backgroundCanvasGroup = dim.Add(new Group { Alpha = 0 });
        backgroundImage = dim.Add(new Sheet { IsTouchable = true });

        ObjectContainer = new SceneObject("Content", Object, active: false).Fill();
        ObjectContainer.Add(new Raised { Order = ContentOrder });
        glass = new SceneObject("Glass", dim, active: false).Fill();
        glass.Add(new Raised { Order = GlassOrder });
        glass.Add(new Sheet(default) { IsTouchable = true });
    }

    /// <summary>
    /// Closes an overlay whose lesson has gone, or that has nothing bright any more, since the player would be stuck.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (!IsEnabled || unfinishedClose != null)
            return;

        if (overlaid.Count > 0 && !overlaid.Exists(raised => raised.IsWorking))
            CloseOverlay(forceImmediate: true);
        else if (!lesson.IsWorking)
            CloseOverlay();
    }

    void FlushOverlaidObjects()
    {
        foreach (var raised in overlaid)
            raised.Remove();
        overlaid.Clear();
    }
}
