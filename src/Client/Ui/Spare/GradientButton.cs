/*
 * Blends the colours and angle of a GradientSheet towards a new set whenever the Button on the
 * same object changes state. OnCreate finds the sheet and subscribes Follow, which picks the
 * gradient for the state and hands it to CrossfadeGradient. OnEnable also calls Follow, with the
 * state the button has at that time.
 */
namespace Glyphora.Client.Spare;

/// <summary>Changes a gradient with the state of the button on the same object.</summary>
public sealed class GradientButton : Component
{
    const float Duration = 0.1f;

    GradientInfo nextGradient;
    Tween? fade;

    public required GradientInfo GradientDefault { get; init; }
    public required GradientInfo GradientPressed { get; init; }
    public required GradientInfo GradientHover { get; init; }
    public required GradientInfo GradientDisabled { get; init; }

    /// <summary>The gradient to change. By default, it is the one on the button itself.</summary>
    public GradientSheet? TargetGradient { get; set; }

    public void CrossfadeGradient(GradientSheet gradient, GradientInfo newGradientInfo)
    {
        // The running fade must stop first, or two tweens would write Colors in turn. The new one
        // starts from the colours shown now, so a change halfway doesn't jump.
        fade?.Stop();
        var from = gradient.Colors;
        fade = Object.Animate(0, 1, Duration, part => gradient.Colors = from.Towards(newGradientInfo, part));
    }

    protected override void OnCreate()
    {
        nextGradient = GradientDefault;
        TargetGradient ??= Get<GradientSheet>();
        if (Get<Button>() is { } button)
            button.StateChanged += Follow;
    }

    protected override void OnEnable()
    {
        if (Get<Button>() is { } button)
            Follow(button.State);
    }

    void Follow(WidgetState state)
    {
        // A state not listed here keeps the gradient chosen last.
        nextGradient = state switch
        {
            WidgetState.Normal => GradientDefault,
            WidgetState.Hovered => GradientHover,
            WidgetState.Pressed => GradientPressed,
            WidgetState.Disabled => GradientDisabled,
            _ => nextGradient,
        };
        if (TargetGradient != null)
            CrossfadeGradient(TargetGradient, nextGradient);
    }
}
