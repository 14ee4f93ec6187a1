namespace Glyphora.Client;

/// <summary>What the books want to know of the minigame in play. Its host lies in another project.</summary>
public interface IRunningMinigame
{
    string CurrentMinigameName { get; }

    /// <summary>Such as "Gold-100"; null for a rank without a name.</summary>
    string? RankForTracking { get; }
}
