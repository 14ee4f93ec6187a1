using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>A line of the board that holds nothing and shows no letter.</summary>
/// <param name="Popularity">The best known words have the least.</param>
public readonly record struct FreeWord(int Line, int Length, double Popularity);

/// <summary>Where a piece lies on its level's board.</summary>
public sealed record JigsawPuzzlePieceConfig(
    [property: JsonPropertyName("word_index")] int WordIndex = -1,
    [property: JsonPropertyName("cell_index")] int CellIndex = -1,
    [property: JsonPropertyName("pieces_type")] PuzzlePiecesType PiecesType = default)
{
    [JsonPropertyName("collected")] public bool Collected { get; set; }
}

public sealed class JigsawLevelConfig
{
    /// <summary>Null until its pieces are placed.</summary>
    [JsonPropertyName("pieces_config")]
    public OrderedDictionary<int, JigsawPuzzlePieceConfig>? PiecesConfig { get; set; }

    [JsonPropertyName("level_completed")] public bool LevelCompleted { get; set; }
}

/// <summary>
/// Pieces are handed out in windows: so many over at least so many levels. A window's first and last level always have
/// one; what the player misses is carried into the next window.
/// </summary>
public sealed class JigsawLevelWindowConfig
{
    [JsonPropertyName("id")] public int EventId { get; set; } = -1;

    [JsonPropertyName("level_window")] public int CurrentLevelWindow { get; set; } = -1;

    /// <summary>The level whose pieces were placed last.</summary>
    [JsonPropertyName("current_level")] public int CurrentLevel { get; set; } = -1;

    [JsonPropertyName("minimum_level_count")] public int MinimumLevelCount { get; set; } = -1;

    /// <summary>How many pieces this window may place.</summary>
    [JsonPropertyName("total_pieces")] public int TotalPieces { get; set; } = -1;

    [JsonPropertyName("level_config")]
    public Dictionary<int, JigsawLevelConfig> LevelConfig { get; set => field = value ?? []; } = [];

    /// <summary>In the order in which they are handed out.</summary>
    [JsonPropertyName("pieces_to_reveal")]
    public OrderedDictionary<int, PuzzlePiecesType> PiecesToReveal { get; set => field = value ?? []; } = [];

    /// <summary>Those that were carried over.</summary>
    [JsonPropertyName("extraPieces")] public OrderedDictionary<int, PuzzlePiecesType> ExtraPieces { get; set; } = [];

    int AvgPiecesLimit => MinimumLevelCount == 0 ? 1 : TotalPieces / MinimumLevelCount + 1;

    static Random Dice => Stage.Current.Dice;

    public static JigsawLevelWindowConfig InitLevelWindow(JigsawEventData run, JigsawProgress progress)
    {
        var window = new JigsawLevelWindowConfig { EventId = run.EventId };
        window.NextLevelWindow(run, progress);
        return window;
    }

    /// <summary>After the event's last window, further ones only hand out what was missed.</summary>
    public void NextLevelWindow(JigsawEventData run, JigsawProgress progress)
    {
        CurrentLevelWindow++;
        ExtraPieces = new(PiecesToReveal.Where(piece => !progress.IsPieceCollected(piece.Key)));
        (LevelConfig, PiecesToReveal) = ([], new(ExtraPieces));
        if (CurrentLevelWindow >= run.MinLevelsPerWindow!.Count)
            return;

        MinimumLevelCount = run.MinLevelsPerWindow[CurrentLevelWindow];
        TotalPieces = run.PiecesPerWindow![CurrentLevelWindow];
        progress.GetPiecesForLevelWindow(TotalPieces, PiecesToReveal);
    }

    public OrderedDictionary<int, JigsawPuzzlePieceConfig>? PiecesOf(int level) =>
        LevelConfig.GetValueOrDefault(level)?.PiecesConfig;

    /// <summary>Makes sure that a level has its pieces. One that was left unfinished gives its own back.</summary>
    /// <param name="words">In the board's order; null while there is no board.</param>
    public void UpdatePuzzlePiecesForLevel(int level, List<FreeWord>? words)
    {
        if (level != CurrentLevel)
        {
            if (LevelConfig.GetValueOrDefault(CurrentLevel) is { LevelCompleted: false })
                LevelConfig.Remove(CurrentLevel);
            LevelConfig[CurrentLevel = level] = new();
        }

        var guaranteed = LevelConfig.Count == 1 || LevelConfig.Count == MinimumLevelCount ? 1 : 0;
        if (LevelConfig.GetValueOrDefault(level) is not { PiecesConfig: null } entry || !(words?.Count >= guaranteed))
            return;

        var placed = LevelConfig.Values.Sum(other => other.PiecesConfig?.Count ?? 0);
        var pieces = PiecesToReveal.Skip(placed).Take(CountPieces(words.Count, placed, guaranteed));
        entry.PiecesConfig = [];
        foreach (var (word, (piece, type)) in words.OrderBy(word => word.Popularity).Zip(pieces))
            entry.PiecesConfig[piece] = new(word.Line, Dice.Next(word.Length), type);
    }

    public void PieceCollected(int pieceIndex) =>
        PiecesOf(CurrentLevel)?.GetValueOrDefault(pieceIndex)?.Collected = true;

    /// <returns>Whether the window has had its levels.</returns>
    public bool OnLevelCompleted()
    {
        LevelConfig.GetValueOrDefault(CurrentLevel)?.LevelCompleted = true;
        return LevelConfig.Count >= MinimumLevelCount;
    }

    public bool IsLevelWindowCompleted() =>
        LevelConfig.Values.Count(level => level.LevelCompleted) >= MinimumLevelCount;

    /// <summary>The most that fit, less a share by chance that shrinks as the window fills.</summary>
    int CountPieces(int words, int placed, int guaranteed)
    {
        var reserve = LevelConfig.Count == MinimumLevelCount ? 0 : 1;
        var cap = Math.Min(Math.Max(TotalPieces - placed - reserve, 0), Math.Min((words + 1) / 2, AvgPiecesLimit));
        var share = Dice.Next(guaranteed, Math.Max(cap, guaranteed) + 1);
        var toCome = MinimumLevelCount == 1 ? 0 : (MinimumLevelCount - LevelConfig.Count) / (MinimumLevelCount - 1f);
        return Math.Max(guaranteed, cap - (int)MathF.Floor(toCome * share));
    }
}
