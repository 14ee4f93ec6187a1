using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The background between the game and a window.</summary>
public enum TZWindowBackgroundType
{
    /// <summary>No background: the game can be played on.</summary>
    Unblocked,
    Darken,
    Vignette,
    VignetteDark,

    /// <summary>An invisible background: touches don't reach the game.</summary>
    Invisible,
    BlurTranslucent,

    /// <summary>The window covers the whole screen.</summary>
    Exclusive,
    BlurExclusive,
}

/// <summary>Darkens or blurs the game behind the windows of an area, and fades from one to the other.</summary>
public sealed class TZWindowBackgroundHandler : Component
{
    SceneObject layers = null!;
    Group group = null!;
    SceneObject bgDarken = null!, bgVignette = null!, bgVignetteDark = null!, bgBlurred = null!;
    Tween? fadingTween;
    float darkness = UsualDarkness;

    public float FadeDuration { get; init; } = 0.3f;

    /// <summary>Whether the device is strong enough to blur the game.</summary>
    public bool CanBlur { get; init; } = true;

    public TZWindowBackgroundType CurrentState { get; private set; }

    /// <summary>The opacity of the background, from 0 to 1.</summary>
    public float Alpha => group.Alpha;

    static float UsualDarkness => App.GetBehavior().MetaGameBehavior.WindowManagerBackgroundAlpha;

    /// <summary>Called when a window is shown.</summary>
    public void HandleWindowShowing(VLMWindowSetting? setting)
    {
        var type = setting?.BackgroundType;
        if (!CanBlur && type == TZWindowBackgroundType.BlurTranslucent)
            type = null;
        if (!CanBlur && type == TZWindowBackgroundType.BlurExclusive)
            type = TZWindowBackgroundType.Exclusive;

        if (type == null)
            SetDarkenedBackgroundAlpha(UsualDarkness);
        SetState(type ?? TZWindowBackgroundType.Darken);
    }

    public void CloseBackgrounds() => SetState(TZWindowBackgroundType.Unblocked);

    public void SetDarkenedBackgroundAlpha(float alpha)
    {
        darkness = alpha;
        Dress();
    }

    /// <summary>Changes what lies behind the windows; a newer state takes over from a fade that is under way.</summary>
    public void SetState(TZWindowBackgroundType nextBackground)
    {
        if (nextBackground == CurrentState)
            return;

        CurrentState = nextBackground;
        group.ReceivesTouches = nextBackground != TZWindowBackgroundType.Unblocked; // play goes on while it fades
        fadingTween?.Stop();
        if (Alpha > 0 && nextBackground is TZWindowBackgroundType.Unblocked or TZWindowBackgroundType.Invisible)
            fadingTween = Fade(0).Then(Show);
        else
            Show();
    }

    protected override void OnCreate()
    {
        layers = new SceneObject("Layers", Object, active: false).CoverScreen();
        group = layers.Add(new Group { Alpha = 0 });
        layers.Add(new Sheet(default) { IsTouchable = true });

        bgBlurred = Layer("Blurred", new Blur());
        bgDarken = Layer("Darken", new Sheet());
        bgVignette = Layer("Vignette", Vignette(middle: 0.35f, corners: 0.85f));
        bgVignetteDark = Layer("VignetteDark", Vignette(middle: 0.65f, corners: 0.96f));

        Dress();
    }

    /// <summary>A dark layer that is brighter in the middle.</summary>
    static Painting Vignette(float middle, float corners) => new((canvas, look, box) =>
    {
        var shadow = look.Skin.Shadow;
        using var all = Shapes.Rectangle(box);
        canvas.Fill(all, Gradient.Around(box.Centre, box.Height * 0.6f,
            (0, shadow.Opacity(middle)), (0.4f, shadow.Opacity(middle)), (1, shadow.Opacity(corners))));
    });

    SceneObject Layer(string name, Graphic graphic)
    {
        var layer = new SceneObject(name, layers, active: false).Fill();
        layer.Add(graphic);
        return layer;
    }

    void Dress() => bgDarken.Get<Sheet>()!.Color =
        Theme.Skin.Shadow.WithAlpha((byte)MathF.Round(Math.Clamp(darkness, 0, 1) * 255));

    void Show()
    {
        var state = CurrentState;
        if (state != TZWindowBackgroundType.Exclusive)
        {
            bgDarken.IsOn = state == TZWindowBackgroundType.Darken;
            bgVignette.IsOn = state == TZWindowBackgroundType.Vignette;
            bgVignetteDark.IsOn = state == TZWindowBackgroundType.VignetteDark;
            bgBlurred.IsOn = state is TZWindowBackgroundType.BlurTranslucent or TZWindowBackgroundType.BlurExclusive;
        }

        Dress();
        layers.IsOn = state != TZWindowBackgroundType.Unblocked;
        if (layers.Children.Any(layer => layer.IsOn) && state != TZWindowBackgroundType.Exclusive)
            fadingTween = Fade(1);
        else
            group.Alpha = 0;
    }

    /// <summary>Fades from the current opacity. Half the way takes half the time.</summary>
    Tween Fade(float to) => layers.Fade(to, FadeDuration * Math.Abs(to - Alpha)).InRealTime();
}
