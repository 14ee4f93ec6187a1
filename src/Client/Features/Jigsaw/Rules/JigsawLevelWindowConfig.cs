using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>A line of the board on which nothing lies and no letter is revealed.</summary>
/// <param name="Popularity">
/// A number for how well known the word is. The best known words have the lowest numbers.
/// </param>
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
    /// <summary>The level's pieces; null until they are placed.</summary>
    [JsonPropertyName("pieces_config")]
    public OrderedDictionary<int, JigsawPuzzlePieceConfig>? PiecesConfig { get; set; }

    [JsonPropertyName("level_completed")] public bool LevelCompleted { get; set; }
}

/// <summary>
/// Decides on which levels pieces lie. A window is a number of pieces that are spread over a least number of levels.
/// Its first and its last level always have one. Pieces that the player misses go to the next window.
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

    /// <summary>The pieces of this window, in the order in which they are handed out.</summary>
    [JsonPropertyName("pieces_to_reveal")]
    public OrderedDictionary<int, PuzzlePiecesType> PiecesToReveal { get; set => field = value ?? []; } = [];

    /// <summary>The pieces that were missed in the last window.</summary>
    [JsonPropertyName("extraPieces")] public OrderedDictionary<int, PuzzlePiecesType> ExtraPieces { get; set; } = [];

    int AvgPiecesLimit => MinimumLevelCount == 0 ? 1 : TotalPieces / MinimumLevelCount + 1;

    static Random Dice => Stage.Current.Dice;

    public static JigsawLevelWindowConfig InitLevelWindow(JigsawEventData run, JigsawProgress progress)
    {
        var window = new JigsawLevelWindowConfig { EventId = run.EventId };
        window.NextLevelWindow(run, progress);
        return window;
    }

    /// <summary>
    /// Begins the next window. After the event's last window, further ones only have the missed pieces.
    /// </summary>
    public void NextLevelWindow(JigsawEventData run, JigsawProgress progress)
    {
        CurrentLevelWindow++;
        ExtraPieces = new(PiecesToReveal.Where(piece => !progress.IsPieceCollected(piece.Key)));
        LevelConfig = [];
        PiecesToReveal = new(ExtraPieces);
        if (CurrentLevelWindow >= run.MinLevelsPerWindow!.Count)
            return;

        MinimumLevelCount = run.MinLevelsPerWindow[CurrentLevelWindow];
        TotalPieces = run.PiecesPerWindow![CurrentLevelWindow];
        progress.GetPiecesForLevelWindow(TotalPieces, PiecesToReveal);
    }

    public OrderedDictionary<int, JigsawPuzzlePieceConfig>? PiecesOf(int level) =>
        LevelConfig.GetValueOrDefault(level)?.PiecesConfig;

    /// <summary>Makes sure that a level has its pieces. An unfinished level before it gives its pieces back.</summary>
    /// <param name="words">The words on which pieces can lie; null while there is no board.</param>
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

    /// <returns>Whether the window has had all its levels.</returns>
    public bool OnLevelCompleted()
    {
        LevelConfig.GetValueOrDefault(CurrentLevel)?.LevelCompleted = true;
        return LevelConfig.Count >= MinimumLevelCount;
    }

    public bool IsLevelWindowCompleted() =>
        LevelConfig.Values.Count(level => level.LevelCompleted) >= MinimumLevelCount;

    /// <summary>
    /// How many pieces a level gets: as many as fit, less a random part that gets smaller towards the end of the
    /// window.
    /// </summary>
    int CountPieces(int words, int placed, int guaranteed)
    {
        var reserve = LevelConfig.Count == MinimumLevelCount ? 0 : 1;
        var cap = Math.Min(Math.Max(TotalPieces - placed - reserve, 0), Math.Min((words + 1) / 2, AvgPiecesLimit));
        var share = Dice.Next(guaranteed, Math.Max(cap, guaranteed) + 1);
        var toCome = MinimumLevelCount == 1 ? 0 : (MinimumLevelCount - LevelConfig.Count) / (MinimumLevelCount - 1f);
        return Math.Max(guaranteed, cap - (int)MathF.Floor(toCome * share));
    }
}
