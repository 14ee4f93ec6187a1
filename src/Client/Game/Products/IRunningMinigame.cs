namespace Glyphora.Client;

/// <summary>
/// What is reported to the analytics about the minigame that is played. An interface, because the class that implements
/// it is in another project.
/// </summary>
public interface IRunningMinigame
{
    string CurrentMinigameName { get; }

    /// <summary>The player's rank, such as "Gold-100"; null for a rank without a name.</summary>
    string? RankForTracking { get; }
}
