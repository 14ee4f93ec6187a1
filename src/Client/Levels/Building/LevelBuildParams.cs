namespace Glyphora.Client;

/// <summary>How a level is built around its word. With a length or an amount of -1, the builder decides.</summary>
public class LevelBuildParams
{
    /// <summary>How many words the board may keep. By default, the economy decides.</summary>
    public int AmountRequired { get; init; } = -1;

    /// <summary>By default 3, or 2 when the level word has four letters or fewer.</summary>
    public int CommonMinRequiredWordLength { get; init; } = -1;
    public int UncommonMinRequiredWordLength { get; init; } = -1;
    public int RareMinRequiredWordLength { get; init; } = -1;

    /// <summary>By default 6.</summary>
    public int RareMaxRequiredWordLength { get; init; } = -1;

    public bool RunWordRemoval { get; init; }

    /// <summary>
    /// If this is 1 or more, words are removed only when the board has more than this, whatever
    /// <see cref="RunWordRemoval"/> says.
    /// </summary>
    public int RunWordRemovalOnlyIfMoreThanWordAmt { get; init; } = -1;

    public bool IsChallengingLevel { get; init; }
    public bool CalculateAvailableExtraRequired { get; init; } = true;
}

/// <summary>How a level is built around a given word.</summary>
public sealed class BuildLevelBasedOnWordParams : LevelBuildParams
{
    public string LevelWord { get; init; } = "";

    /// <summary>An answer that stays on the board, however many words are removed.</summary>
    public string KeptWord { get; init; } = "";

    /// <summary>Whether to put uncommon words on the board, too.</summary>
    public bool IncludeUncommonAsRequiredWords { get; init; }

    /// <summary>The level asks for at least this many extra words.</summary>
    public int RequiredExtraWords { get; init; }

    /// <summary>
    /// Whether to build no level if the words don't fit into a grid. Otherwise, a level around another word is built.
    /// </summary>
    public bool IgnoreRetries { get; init; }

    /// <summary>When set, exactly these words become the board.</summary>
    public string? CompulsoryRequiredWords { get; init; }
}

/// <summary>How a level is built around a word that the builder draws.</summary>
public sealed class DynamicLevelBuildParams : LevelBuildParams
{
    public int LevelWordLength { get; init; }
}
