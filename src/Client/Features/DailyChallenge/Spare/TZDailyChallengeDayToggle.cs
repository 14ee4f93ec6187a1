using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge.Spare;

/// <summary>A day in the older layout, which only shows whether the day's challenge is done.</summary>
public sealed class TZDailyChallengeDayToggle : Component
{
    public required Label Number { get; init; }
    public required SceneObject CompleteGroup { get; init; }
    public required SceneObject IncompleteGroup { get; init; }
    public SKColor CompleteTextColor { get; init; } = SKColors.White;
    public SKColor IncompleteTextColor { get; init; } = SKColors.Gray;

    public void SetComplete(bool complete)
    {
        (CompleteGroup.IsOn, IncompleteGroup.IsOn) = (complete, !complete);
        Number.Style = Number.Style with { Color = complete ? CompleteTextColor : IncompleteTextColor };
    }
}
