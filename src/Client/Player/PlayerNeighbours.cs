namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that the player's record and the economy ask something, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class PlayerNeighbours
{
    public static PlayerNeighbours Current => Stage.One<PlayerNeighbours>();

    public IDailyBonus? DailyBonus { get; set; }
}

public interface IDailyBonus
{
    /// <summary>The player has today's bonus.</summary>
    void HandleCollected();
}
