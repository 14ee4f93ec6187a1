using System.Collections;

namespace Glyphora.Client.Spare;

/// <summary>Turns the gradient on the same object. Several that start together drift apart.</summary>
public sealed class UIGradientSpinner : Component
{
    const float Pause = 0.15f;

    /// <summary>How far the gradient turns in each step, in degrees.</summary>
    public float AngleIncrement { get; init; } = 10;

    protected override void OnEnable() => Run(Spin());

    IEnumerator Spin()
    {
        yield return Wait.Seconds(Stage.Dice.NextDouble());
        while (IsWorking && Get<GradientSheet>() is { } gradient)
        {
            yield return Wait.Seconds(Pause);
            var angle = gradient.Colors.Angle + AngleIncrement;
            gradient.Colors = gradient.Colors with { Angle = angle >= 180 ? angle - 360 : angle };
        }
    }
}
