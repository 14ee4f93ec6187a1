using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>Where in the picture a piece lies. The core, which is the hero's face, is handed out last.</summary>
public enum PuzzlePiecesType { None, Core, Inner, Outer }

public sealed class JigsawPiecesProgress
{
    /// <summary>It was picked up from a board.</summary>
    [JsonPropertyName("collected")] public bool Collected { get; set; }

    /// <summary>The player has seen it go into the picture.</summary>
    [JsonPropertyName("revealed")] public bool Revealed { get; set; }

    [JsonPropertyName("pieces_type")] public PuzzlePiecesType PiecesType { get; init; }
}

/// <summary>How far the player is with one jigsaw. Pieces are counted from 1, line by line.</summary>
public sealed class JigsawProgress
{
    public JigsawProgress(
        int eventId, int puzzleGroup, int gridRow, int gridColumn, string? puzzleTheme, List<int>? corePieces,
        bool ftux)
    {
        (EventId, PuzzleGroup, TotalPieces) = (eventId, puzzleGroup, gridRow * gridColumn);
        (PuzzleTheme, Ftux) = (puzzleTheme ?? "", ftux);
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
        (EventId, PuzzleGroup) = (stored.GetInt("id", -1), stored.GetInt("puzzle_group"));
        (TotalPieces, PuzzleTheme) = (stored.GetInt("total_pieces"), stored.GetSafeString("puzzle_theme"));
        (Started, Ftux) = (stored.GetBool("started"), stored.GetBool("ftux"));
        (Completed, RewardCollected) = (stored.GetBool("completed"), stored.GetBool("reward_collected"));
        foreach (var (key, state) in stored.GetDictionary("piecesProgress") ?? [])
        {
            if (int.TryParse(key, out var piece))
                PiecesProgress[piece] = Json.Read<JigsawPiecesProgress>(Json.Write(state)) ?? new();
        }
    }

    [JsonPropertyName("id")] public int EventId { get; }

    /// <summary>The player has been shown the jigsaw.</summary>
    [JsonPropertyName("started")] public bool Started { get; set; }

    [JsonPropertyName("puzzle_group")] public int PuzzleGroup { get; set; }

    [JsonPropertyName("total_pieces")] public int TotalPieces { get; }

    [JsonPropertyName("puzzle_theme")] public string PuzzleTheme { get; }

    [JsonPropertyName("piecesProgress")]
    public OrderedDictionary<int, JigsawPiecesProgress> PiecesProgress { get; } = [];

    /// <summary>The player has been through the tips, in this jigsaw or an earlier one.</summary>
    [JsonPropertyName("ftux")] public bool Ftux { get; set; }

    /// <summary>The event has ended with a whole picture.</summary>
    [JsonPropertyName("completed")] public bool Completed { get; set; }

    [JsonPropertyName("reward_collected")] public bool RewardCollected { get; set; }

    public int RevealedPiecesCount => PiecesProgress.Values.Count(piece => piece.Revealed);

    public int CollectedPiecesCount => PiecesProgress.Values.Count(piece => piece.Collected);

    [JsonIgnore] public bool IsAllCollected => CollectedPiecesCount >= TotalPieces;

    public void PieceCollected(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Collected = true;

    public void PieceRevealed(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Revealed = true;

    public bool IsPieceCollected(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Collected == true;

    public bool IsRevealed(int pieceIndex) => PiecesProgress.GetValueOrDefault(pieceIndex)?.Revealed == true;

    public bool IsCompleted() => RevealedPiecesCount >= TotalPieces;

    public List<int> GetCollectedPiecesList() => [.. PiecesProgress.Keys.Where(IsPieceCollected)];

    /// <summary>Draws more pieces for a window: from the border and from within by turns, and the core last.</summary>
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
