using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>How popups appear and disappear and how buttons react, for the whole product at once.</summary>
public sealed record EffectsConfig
{
    /// <summary>Whether the following settings replace those of each popup.</summary>
    public bool OverridePopupTransitions { get; init; } = true;

    public Vector2 PopupEaseInFromScale { get; init; } = new(0.7f);
    public Vector2 PopupEaseOutToScale { get; init; }
    public float PopupEaseInDuration { get; init; } = 0.3f;
    public float PopupEaseOutDuration { get; init; } = 0.2f;
    public Ease PopupEaseInType { get; init; } = Ease.OutBack;
    public Ease PopupEaseOutType { get; init; } = Ease.InCubic;

    /// <summary>Whether the following tints replace each button's own.</summary>
    public bool OverrideButtonTintGraphics { get; init; }

    public SKColor ButtonPressedTint { get; init; } = new(217, 217, 217);
    public SKColor ButtonDisabledTint { get; init; } = new(178, 178, 178);
    public float ButtonFadeDuration { get; init; } = 0.07f;

    /// <summary>Whether the following scales replace each button's own.</summary>
    public bool OverrideButtonPressScales { get; init; }

    public ScaleTransitionType ButtonScaleTransitionType { get; init; } = ScaleTransitionType.Animated;
    public Vector2 PressedScale { get; init; } = new(0.92f);
    public float ButtonScaleDuration { get; init; } = 0.2f;
    public Ease ButtonScaleEase { get; init; } = Ease.OutElastic;
}
