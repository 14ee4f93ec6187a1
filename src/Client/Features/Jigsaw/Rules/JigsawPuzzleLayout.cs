using Glyphora.Client.Painters;
using static Glyphora.Client.Painters.Joint;

namespace Glyphora.Client.Features.Jigsaw;

public enum PuzzlePiecesLayoutType
{
    None,
    Corner_Top_Left, Corner_Top_Right, Corner_Bottom_Left, Corner_Bottom_Right,
    Edge_Male_Top, Edge_Male_Left, Edge_Male_Right, Edge_Male_Bottom,
    Edge_Female_Top, Edge_Female_Left, Edge_Female_Right, Edge_Female_Bottom,
    Edge_TwoEars_OneGap_Top, Edge_TwoEars_OneGap_Left, Edge_TwoEars_OneGap_Right, Edge_TwoEars_OneGap_Bottom,
    Edge_OneEar_TwoGaps_Top, Edge_OneEar_TwoGaps_Left, Edge_OneEar_TwoGaps_Right, Edge_OneEar_TwoGaps_Bottom,
    Inner_DoubleEars_Vertical, Inner_DoubleEars_Horizontal,
    Inner_TwoEars_TwoGaps_Up, Inner_TwoEars_TwoGaps_Down, Inner_TwoEars_TwoGaps_Left,
}

/// <summary>The shape of a piece: one of seven cuts, which may be mirrored and is then turned.</summary>
/// <param name="Priority">
/// The order in which pieces are revealed, the lowest first. Corners and edges come first, as when people lay a jigsaw.
/// </param>
/// <param name="Rotation">The angle by which the cut is turned, in degrees counterclockwise.</param>
public readonly record struct PieceShape(PuzzleSides Sprite, int Priority, int Rotation = 0, bool IsMirrored = false)
{
    public PuzzleSides Sides => (IsMirrored ? Sprite.Mirrored : Sprite).Turned(Rotation);
}

/// <summary>The two ways to cut a picture: into 30 or into 42 pieces.</summary>
public static class JigsawPuzzleLayout
{
    static readonly int[] Thirty =
    [
        1, 5, 9, 5, 2,
        10, 21, 22, 21, 11,
        6, 22, 21, 22, 7,
        10, 21, 22, 21, 11,
        6, 22, 21, 22, 7,
        3, 12, 8, 12, 4,
    ];

    static readonly int[] FortyTwo =
    [
        1, 5, 9, 5, 13, 2,
        14, 23, 24, 23, 24, 19,
        10, 21, 22, 21, 25, 11,
        6, 22, 21, 22, 24, 7,
        10, 21, 22, 21, 25, 11,
        6, 22, 21, 22, 24, 7,
        3, 12, 8, 12, 20, 4,
    ];

    static readonly PuzzleSides Corner = new(Gap, Ear, Flat, Flat), Male = new(Gap, Ear, Flat, Ear),
        Female = new(Ear, Gap, Flat, Gap), TwoEars = new(Flat, Ear, Ear, Gap), OneEar = new(Gap, Flat, Ear, Gap),
        DoubleEars = new(Gap, Ear, Gap, Ear), Inner = new(Ear, Ear, Gap, Gap);

    /// <summary>The shapes, by the number of their <see cref="PuzzlePiecesLayoutType"/>.</summary>
    static readonly PieceShape[] Shapes =
    [
        new(default, 1),
        new(Corner, 1, 270), new(Corner, 1, 90, true), new(Corner, 1), new(Corner, 1, 0, true),
        new(Male, 2, 180), new(Male, 2, 270), new(Male, 2, 90), new(Male, 2),
        new(Female, 2, 180), new(Female, 2, 270), new(Female, 2, 90), new(Female, 2),
        new(TwoEars, 2), new(TwoEars, 2, 90, true), new(TwoEars, 2, 270), new(TwoEars, 2),
        new(OneEar, 3), new(OneEar, 3, 90, true), new(OneEar, 3), new(OneEar, 3, 270),
        new(DoubleEars, 5, 90), new(DoubleEars, 5),
        new(Inner, 6), new(Inner, 6, 270), new(Inner, 6, 90, true),
    ];

    public static (int Across, int Lines) GridOf(int totalPieces) => totalPieces == 30 ? (5, 6) : (6, 7);

    /// <summary>The shapes of all pieces, from the first one on.</summary>
    public static IEnumerable<PuzzlePiecesLayoutType> GetPuzzleLayout(int totalPieces) =>
        (totalPieces == 30 ? Thirty : FortyTwo).Select(type => (PuzzlePiecesLayoutType)type);

    public static PuzzlePiecesLayoutType GetPuzzlePieceLayoutType(int pieceIndex, int totalPieces) =>
        GetPuzzleLayout(totalPieces).ElementAtOrDefault(pieceIndex - 1);

    public static PieceShape ShapeOf(PuzzlePiecesLayoutType type) => Shapes[(int)type];
}
