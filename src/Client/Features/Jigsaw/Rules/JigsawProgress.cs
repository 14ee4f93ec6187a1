using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Where in the picture a piece lies. The core, which shows the main figure's face, is handed out last.
/// </summary>
public enum PuzzlePiecesType { None, Core, Inner, Outer }

public sealed class JigsawPiecesProgress
{
    /// <summary>Whether the player has collected the piece from a board.</summary>
    [JsonPropertyName("collected")] public bool Collected { get; set; }

    /// <summary>Whether the player has seen the piece go into the picture.</summary>
    [JsonPropertyName("revealed")] public bool Revealed { get; set; }

    [JsonPropertyName("pieces_type")] public PuzzlePiecesType PiecesType { get; init; }
}

/// <summary>The player's progress in one jigsaw. Pieces are counted from 1, line by line.</summary>
public sealed class JigsawProgress
{
    public JigsawProgress(
        int eventId, int puzzleGroup, int gridRow, int gridColumn, string? puzzleTheme, List<int>? corePieces,
        bool ftux)
    {
        EventId = eventId;
        PuzzleGroup = puzzleGroup;
        TotalPieces = gridRow * gridColumn;
        PuzzleTheme = puzzleTheme ?? "";
        Ftux = ftux;
        for (var piece = 1; piece <= TotalPieces; piece++)
        {
            var (line, place) = Math.DivRem(piece - 1, gridRow);
            var isOuter = line == 0 || line == gridColumn - 1 || place == 0 || place == gridRow - 1;
            PiecesProgress[piece] = new()
            {
                PiecesType = corePieces?.Contains(piece) == true ? PuzzlePiecesType.Core
                    : isOuter ? PuzzlePiecesType.Outer
                    : PuzzlePiecesType.Inner,
            };
        }
    }

    public JigsawProgress(JsonDictionary stored)
    {
        EventId = stored.GetInt("id", -1);
        PuzzleGroup = stored.GetInt("puzzle_group");
        TotalPieces = stored.GetInt("total_pieces");
        PuzzleTheme = stored.GetSafeString("puzzle_theme");
        Started = stored.GetBool("started");
        Ftux = stored.GetBool("ftux");
        Completed = stored.GetBool("completed");
        RewardCollected = stored.GetBool("reward_collected");
        Prize = stored.GetInt("prize");
        foreach (var (key, state) in stored.GetDictionary("piecesProgress") ?? [])
        {
            if (int.TryParse(key, out var piece))
                PiecesProgress[piece] = Json.Read<JigsawPiecesProgress>(Json.Write(state)) ?? new();
        }
    }

    [JsonPropertyName("id")] public int EventId { get; }

    /// <summary>Whether the player has seen the jigsaw's start.</summary>
    [JsonPropertyName("started")] public bool Started { get; set; }

    [JsonPropertyName("puzzle_group")] public int PuzzleGroup { get; set; }

    [JsonPropertyName("total_pieces")] public int TotalPieces { get; }

    [JsonPropertyName("puzzle_theme")] public string PuzzleTheme { get; }

    [JsonPropertyName("piecesProgress")]
    public OrderedDictionary<int, JigsawPiecesProgress> PiecesProgress { get; } = [];

    /// <summary>Whether the player has finished the tips, in this jigsaw or an earlier one.</summary>
    [JsonPropertyName("ftux")] public bool Ftux { get; set; }

    /// <summary>Whether the event has ended with a complete picture.</summary>
    [JsonPropertyName("completed")] public bool Completed { get; set; }

    [JsonPropertyName("reward_collected")] public bool RewardCollected { get; set; }

    /// <summary>The coins that were the prize when the player joined. It never gets smaller than that.</summary>
    [JsonPropertyName("prize")] public int Prize { get; set; }

    public int RevealedPiecesCount => PiecesProgress.Values.Count(piece => piece.Revealed);

    public int CollectedPiecesCount => PiecesProgress.Values.Count(piece => piece.Collected);

    [JsonIgnore] public bool IsAllCollected => CollectedPiecesCount >= TotalPieces;

    public void PieceCollected(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Collected = true;

    public void PieceRevealed(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Revealed = true;

    public bool IsPieceCollected(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Collected == true;

    public bool IsRevealed(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Revealed == true;

    public bool IsCompleted() => RevealedPiecesCount >= TotalPieces;

    public List<int> GetCollectedPiecesList() => [.. PiecesProgress.Keys.Where(IsPieceCollected)];

    /// <summary>
    /// Draws pieces for a window of levels, from the border and from within by turns. The core comes last.
    /// </summary>
    public void GetPiecesForLevelWindow(int totalPieces, OrderedDictionary<int, PuzzlePiecesType> piecesToReveal)
    {
        for (var turn = 0; turn < Math.Min(totalPieces, PiecesProgress.Count); turn++)
        {
            PuzzlePiecesType[] wanted = turn % 2 == 0
                ? [PuzzlePiecesType.Outer, PuzzlePiecesType.Inner, PuzzlePiecesType.Core]
                : [PuzzlePiecesType.Inner, PuzzlePiecesType.Outer, PuzzlePiecesType.Core];
            if (wanted.Select(Open).FirstOrDefault(pieces => pieces.Count > 0) is not { } choice)
                return;

            var piece = choice[Stage.Current.Dice.Next(choice.Count)];
            piecesToReveal[piece] = PiecesProgress[piece].PiecesType;
        }

        List<int> Open(PuzzlePiecesType type) =>
        [
            .. PiecesProgress.Keys.Where(piece => PiecesProgress[piece].PiecesType == type &&
                !IsPieceCollected(piece) && !piecesToReveal.ContainsKey(piece)),
        ];
    }
}
