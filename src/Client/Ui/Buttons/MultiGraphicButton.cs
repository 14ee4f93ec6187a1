using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client;

public enum TransformType
{
    /// <summary>A fraction of the button's size, or of its usual scale.</summary>
    Percentage,

    /// <summary>A distance in design units, or the scale itself.</summary>
    Pixel,
}

public enum ScaleTransitionType
{
    Static,
    Animated,
}

/// <summary>
/// Changes other objects with the state of the button on the same object: they are tinted, shown, moved or scaled while
/// it is pressed or disabled. <see cref="EffectsConfig"/> has the settings for all buttons of the product.
/// </summary>
public sealed class MultiGraphicButton : Component
{
    readonly Dictionary<SceneObject, Tween> scaling = [];
    Vector2[] initialOffsetTransformsPos = [], initialScalingTransformsValue = [];
    Painted[] tintGraphicsRuntime = [];
    Button? button;
    bool wasPressed;

    /// <summary>Whether to tint everything on the button and below it.</summary>
    public bool AutoGetTintGraphics { get; init; }

    public SKColor PressedTint { get; set; } = new(217, 217, 217);
    public SKColor DisabledTint { get; set; } = new(178, 178, 178);
    public float TintFadeDuration { get; set; } = 0.07f;
    public IReadOnlyList<Painted> TintGraphics { get; init; } = [];
    public IReadOnlyList<Painted> DontTintGraphics { get; init; } = [];

    /// <summary>Graphics that are shown only while the button is disabled.</summary>
    public IReadOnlyList<Graphic> Overlays { get; init; } = [];

    /// <summary>Graphics that are shown only while the button is pressed.</summary>
    public IReadOnlyList<Graphic> PressedOverlays { get; init; } = [];

    /// <summary>Objects that move while the button is pressed.</summary>
    public IReadOnlyList<SceneObject> OffsetTransforms { get; init; } = [];
    public TransformType PressedOffsetType { get; init; }
    public Vector2 PressedOffset { get; init; }

    /// <summary>Objects that are scaled while the button is pressed.</summary>
    public IReadOnlyList<SceneObject> ScalingTransforms { get; set; } = [];
    public TransformType PressedScalingType { get; init; }
    public ScaleTransitionType ScaleTransitionType { get; set; }
    public Vector2 PressedScale { get; set; } = Vector2.One;
    public float ButtonScaleDuration { get; set; } = 0.2f;
    public Ease ButtonScaleEase { get; set; } = Ease.OutElastic;

    public Vector2 GetButtonDimension() => Object.Size * Object.Scale;

    protected override void OnCreate()
    {
        GetInitialValuesFromProject();
        tintGraphicsRuntime = AutoGetTintGraphics
            ? [.. Object.FindAll<Painted>(evenInactive: true).Except(DontTintGraphics)]
            : [.. TintGraphics];
        initialOffsetTransformsPos = [.. OffsetTransforms.Select(thing => thing.Position)];
        initialScalingTransformsValue = [.. ScalingTransforms.Select(RestOf)];

        button = Get<Button>();
        if (button != null)
            button.StateChanged += state => Follow(state, instant: false);
    }

    protected override void OnEnable()
    {
        if (button != null)
            Follow(button.State, instant: true);
    }

    void GetInitialValuesFromProject()
    {
        if (App.Configuration.EffectsConfig is not { } effects)
            return;

        if (effects.OverrideButtonTintGraphics)
        {
            PressedTint = effects.ButtonPressedTint;
            DisabledTint = effects.ButtonDisabledTint;
            TintFadeDuration = effects.ButtonFadeDuration;
        }

        if (!effects.OverrideButtonPressScales)
            return;

        if (ScalingTransforms.Count == 0)
            ScalingTransforms = [Object];
        PressedScale = effects.PressedScale;
        ScaleTransitionType = effects.ButtonScaleTransitionType;
        ButtonScaleDuration = effects.ButtonScaleDuration;
        ButtonScaleEase = effects.ButtonScaleEase;
    }

    /// <summary>The usual scale of an object. One with a scale of 0 is about to grow to its full size.</summary>
    static Vector2 RestOf(SceneObject thing) => thing.Scale == default ? Vector2.One : thing.Scale;

    void Follow(WidgetState state, bool instant)
    {
        var tint = state switch
        {
            WidgetState.Pressed => PressedTint,
            WidgetState.Disabled => DisabledTint,
            _ => SKColors.White,
        };
        foreach (var graphic in tintGraphicsRuntime)
            graphic.TintTo(tint.WithAlpha(graphic.Tint.Alpha), instant ? 0 : TintFadeDuration).InRealTime();

        var isPressed = state == WidgetState.Pressed;
        foreach (var overlay in Overlays)
            overlay.Enabled = state == WidgetState.Disabled;
        foreach (var overlay in PressedOverlays)
            overlay.Enabled = isPressed;

        if (isPressed == wasPressed)
            return; // others may be moving it

        wasPressed = isPressed;
        var offset = PressedOffsetType == TransformType.Pixel ? PressedOffset : PressedOffset * GetButtonDimension();
        foreach (var (index, thing) in OffsetTransforms.Index())
            thing.Position = initialOffsetTransformsPos[index] + (isPressed ? offset : default);
        foreach (var (index, thing) in ScalingTransforms.Index())
            Scale(thing, initialScalingTransformsValue[index], isPressed, instant);
    }

    void Scale(SceneObject thing, Vector2 rest, bool isPressed, bool instant)
    {
        if (scaling.Remove(thing, out var older))
            older.Stop();

        var isPixel = PressedScalingType == TransformType.Pixel;
        var to = !isPressed ? rest : isPixel ? PressedScale : rest * PressedScale;
        if (instant || to == thing.Scale || ScaleTransitionType == ScaleTransitionType.Static || isPressed && isPixel)
            thing.Scale = to;
        else
            scaling[thing] = thing.Grow(to, ButtonScaleDuration, ButtonScaleEase).InRealTime();
    }
}
