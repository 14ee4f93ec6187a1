namespace Glyphora.Client;

/// <summary>How a level is built around its word. -1 leaves a choice to the builder.</summary>
public class LevelBuildParams
{
    /// <summary>How many words the board may keep; by itself the economy's number.</summary>
    public int AmountRequired { get; init; } = -1;

    /// <summary>By itself 3, and 2 for common words when the level word has four letters or fewer.</summary>
    public int CommonMinRequiredWordLength { get; init; } = -1;
    public int UncommonMinRequiredWordLength { get; init; } = -1;
    public int RareMinRequiredWordLength { get; init; } = -1;

    /// <summary>By itself 6.</summary>
    public int RareMaxRequiredWordLength { get; init; } = -1;

    public bool RunWordRemoval { get; init; }

    /// <summary>From 1 on: words are removed exactly when the board has more than this.</summary>
    public int RunWordRemovalOnlyIfMoreThanWordAmt { get; init; } = -1;

    public bool IsChallengingLevel { get; init; }
    public bool CalculateAvailableExtraRequired { get; init; } = true;
}

/// <summary>A level around a given word.</summary>
public sealed class BuildLevelBasedOnWordParams : LevelBuildParams
{
    public string LevelWord { get; init; } = "";

    /// <summary>Puts uncommon words on the board too.</summary>
    public bool IncludeUncommonAsRequiredWords { get; init; }

    /// <summary>The level asks for at least this many extra words.</summary>
    public int RequiredExtraWords { get; init; }

    /// <summary>Gives no level when the words don't fit a grid, rather than a level around another word.</summary>
    public bool IgnoreRetries { get; init; }

    /// <summary>When set, exactly these words become the board.</summary>
    public string? CompulsoryRequiredWords { get; init; }
}

/// <summary>A level around a word that the builder draws.</summary>
public sealed class DynamicLevelBuildParams : LevelBuildParams
{
    public int LevelWordLength { get; init; }
}
