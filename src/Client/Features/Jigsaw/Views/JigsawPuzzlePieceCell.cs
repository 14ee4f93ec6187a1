using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// A small jigsaw piece in a cell of the board. It takes the place of a golden word's coin, and moves to the corner for
/// a letter or anything else that lies in the cell.
/// </summary>
public sealed class JigsawPuzzlePieceCell : Component
{
    /// <summary>The size at which the piece is painted, before it is scaled to its cell.</summary>
    public const float Size = 120;

    // Sizes and distances as parts of the cell's size. The piece moves to the upper left corner, since there it only
    // covers cells that are drawn earlier.
    const float Alone = 1.05f, Beside = 0.55f, Corner = 0.42f;

    const float SlideSeconds = 0.25f;

    public static readonly SKColor[] ColorCodes =
        [.. new[] { "#F0483E", "#FFB81E", "#2E9CF0", "#54C23A", "#A868F0", "#FF78B4" }.Select(code =>
            Palette.Hex(code))];

    /// <summary>The pieces' colours, so that a piece is the same when the player comes back to it.</summary>
    sealed class Colours : Dictionary<int, SKColor>;

    Cell? cell;
    float aside;

    public SKColor Color { get; private init; }

    /// <param name="piece">The piece's number.</param>
    /// <param name="colorsToExclude">Colours that are only taken if no other is left.</param>
    public static JigsawPuzzlePieceCell On(
        Cell cell, int piece, PuzzlePiecesLayoutType type, IEnumerable<SKColor> colorsToExclude)
    {
        var free = ColorCodes.Except(colorsToExclude).ToArray() is { Length: > 0 } left ? left : ColorCodes;
        var colours = Engine.Stage.One<Colours>();
        if (!colours.TryGetValue(piece, out var color) || !free.Contains(color))
            colours[piece] = color = free[Engine.Stage.Current.Dice.Next(free.Length)];
        var sides = JigsawPuzzleLayout.ShapeOf(type).Sides;
        var place = new SceneObject("Jigsaw piece", cell.Object) { Size = new(Size) };
        var icon = new SceneObject("Icon", place) { Size = new(Size) };
        icon.Add(new Painting((canvas, look, box) => Paint(canvas, look, box, sides, color), 16, (sides, color)));
        icon.Grow(1, 0.45f, Ease.OutBack, from: 0).After(0.3f);
        return place.Add(new JigsawPuzzlePieceCell { cell = cell, Color = color });
    }

    /// <summary>Paints the event's picture: three pieces that are joined, and a fourth on its way to them.</summary>
    public static void PaintIcon(SKCanvas canvas)
    {
        foreach (var piece in new[] { 0, 2, 3, 1 })
        {
            var cell = PuzzlePiece.Cell(Geometry.Box(40, 110, 360, 360), piece, 2, 2);
            using var outline = PuzzlePiece.Outline(cell, PuzzleSides.Of(piece, 2, 2));
            if (piece == 1)
                outline.Transform(SKMatrix.CreateRotationDegrees(16, cell.MidX, cell.MidY)
                    .PostConcat(SKMatrix.CreateTranslation(62, -58)));
            PuzzlePiece.Enamel(canvas, outline, ColorCodes[piece], halo: false);
        }
    }

    /// <summary>Takes the piece out of its cell, so that it can fly above everything.</summary>
    public void TakeOff()
    {
        Leave();
        Object.GetOrAdd<Group>().Alpha = 1;
        Object.MoveTo(ScreenOverlay.Instance?.Layer ?? Object.Parent!);
    }

    protected override void OnLateUpdate()
    {
        if (cell?.Object is not { } place)
            return;

        cell.HideStarred();
        var step = (float)Stage.Clock.Delta / SlideSeconds;
        aside = Math.Clamp(aside + (cell.IsFreeFor(Object) ? -step : step), 0, 1);
        Object.Position = new Vector2(-1, 1) * place.Width * Corner * aside;
        Object.Scale = new(float.Lerp(Alone, Beside, aside) * place.Width / Size);
        if (place.Children[^1] != Object)
            Object.SiblingIndex = place.Children.Count - 1;
    }

    protected override void OnDestroy() => Leave();

    void Leave()
    {
        if (cell.Alive() is { IsStarred: true } left)
            left.ShowStarred();
        cell = null;
    }

    static void Paint(SKCanvas canvas, Look look, SKRect box, PuzzleSides sides, SKColor color)
    {
        using var outline = PuzzlePiece.Outline(box.Shrunk(Size * 0.19f), sides);
        outline.Transform(SKMatrix.CreateRotationDegrees(-12, box.MidX, box.MidY));
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.6f), drop: 9, blur: 10);
        PuzzlePiece.Enamel(canvas, outline, color);
    }
}
