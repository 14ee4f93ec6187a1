using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>Paints a square picture that is cut into nine pieces.</summary>
public static class PuzzleArt
{
    public const int Side = 3;

    /// <summary>
    /// Paints the event's own picture: a piece in a gilded frame, which tells it from the loose pieces of the jigsaw.
    /// </summary>
    public static void Token(SKCanvas canvas)
    {
        var middle = new SKPoint(256, 256);
        using var frame = Shapes.Rounded(BoxAround(middle, 470, 470), 84);
        using var view = Shapes.Rounded(BoxAround(middle, 356, 356), 40);
        canvas.Fill(frame, Gradient.Down(frame.Bounds, Hex("#FFE08A"), Hex("#D98A1C")));
        canvas.EdgeInside(frame, White.Opacity(0.8f), y: 10, blur: 6);
        canvas.Stroke(frame, Hex("#8A4E10"), 10);
        canvas.Fill(view, Gradient.Down(view.Bounds, Hex("#8A3FC4"), Hex("#F2688C")));
        canvas.Stroke(view, Hex("#8A4E10"), 8);

        canvas.RotateDegrees(-12, middle.X, middle.Y);
        var sides = new PuzzleSides(Joint.Ear, Joint.Ear, Joint.Gap, Joint.Gap);
        using var piece = PuzzlePiece.Outline(BoxAround(new(236, 278), 190, 190), sides);
        PuzzlePiece.Enamel(canvas, piece, Hex("#FFF3D6"), halo: false);
    }

    /// <summary>Paints the whole picture, or only felt if it is missing.</summary>
    public static void Whole(SKCanvas canvas, Look look, SKRect box, SKImage? picture, bool hasSeams)
    {
        using var bed = Shapes.Rectangle(box);
        Surfaces.Felt(canvas, look, bed);
        if (picture != null)
            Pictures.ShowPainting(canvas, picture, picture.Info.Rect, box);
        for (var i = 0; hasSeams && i < Side * Side; i++)
        {
            using var piece = Outline(box, i);
            PuzzlePiece.Seam(canvas, piece);
        }
    }

    /// <summary>Paints blank paper in the place of a missing piece.</summary>
    /// <param name="cell">The square of the piece, without the parts that reach into its neighbours.</param>
    public static void Cover(SKCanvas canvas, Look look, SKRect cell, int index)
    {
        var paper = look.Skin.Paper;
        using var piece = Outline(BoardAround(cell, index), index);
        canvas.Stroke(piece, paper.Edge, 3);
        canvas.Fill(piece, index % 2 == 0
            ? Gradient.Down(cell, paper.Top, paper.Bottom)
            : Gradient.Down(cell, paper.Bottom, paper.Inset));
        canvas.EdgeInside(piece, White.Opacity(0.8f), y: 4, blur: 3);
        canvas.EdgeInside(piece, paper.Shade.Opacity(0.45f), y: -5, blur: 7);
        canvas.Stroke(piece, paper.Shade.Opacity(0.7f), 2.5f);
        look.Letters.Write(canvas, "?", cell.Centre, new(cell.Width * 0.4f, paper.Edge) { Edge = White, Drop = 3 });
    }

    /// <summary>Paints a loose piece with its part of the picture.</summary>
    /// <inheritdoc cref="Cover"/>
    public static void Piece(SKCanvas canvas, Look look, SKRect cell, int index, SKImage? picture)
    {
        var board = BoardAround(cell, index);
        var thickness = cell.Width * 0.03f;
        using var piece = Outline(board, index);
        using var side = piece.Moved(0, thickness);
        canvas.DropShadow(side, look.Skin.Shadow.Opacity(0.55f), drop: thickness, blur: thickness * 3);
        canvas.Stroke(side, look.Skin.Paper.Edge, thickness);
        canvas.Fill(side, look.Skin.Paper.Edge);
        canvas.Fill(piece, look.Skin.Paper.Inset);
        if (picture != null)
            canvas.Within(piece, () => Pictures.ShowPainting(canvas, picture, picture.Info.Rect, board));
        canvas.Stroke(piece, look.Skin.Paper.Top, thickness * 0.8f);
    }

    static SKRect BoardAround(SKRect cell, int index) => Box(
        cell.Left - index % Side * cell.Width, cell.Top - index / Side * cell.Height,
        cell.Width * Side, cell.Height * Side);

    static SKPath Outline(SKRect board, int index) =>
        PuzzlePiece.Outline(PuzzlePiece.Cell(board, index, Side, Side), PuzzleSides.Of(index, Side, Side));
}
