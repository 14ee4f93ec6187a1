namespace Glyphora.Client;

// How the board and the wheel of this product are shaped.
public partial class GameplayBehavior
{
    /// <summary>The gap between two cells, as a part of a cell's width.</summary>
    public virtual float LineWordCellGap => 0.08f;

    public virtual bool ShowStreakBadge => true;

    /// <summary>The height of the wheel at which its letters have their full size.</summary>
    public virtual float GetLetterTileContainerScale => 811;

    /// <summary>How much wider than high the circle of letters is.</summary>
    public virtual float GetPanElipseAdjustment => 1;

    /// <summary>The radius of the circle on which the letters stand.</summary>
    public virtual float GetWordPanRadius(int letters) => 250;

    /// <summary>
    /// The scale of the letters on the wheel. The more there are, the smaller they are, so that they don't overlap when
    /// they light up.
    /// </summary>
    public virtual float SetWordTileScale(int letters) => letters switch
    {
        <= 6 => 0.9f,
        7 => 0.75f,
        8 => 0.7f,
        _ => 0.64f,
    };
}
