/*
 * Draws the parts of the ladder scene, each into the box it is given and without keeping any
 * state. The plain rungs at the foot and the rungs that carry words share PaintRung, so a change
 * there shows in both.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordLadder;

/// <summary>Paints an apple picker's ladder and the tree.</summary>
public static class Ladder
{
    public const float Width = 440;

    /// <summary>
    /// The tree stands on the middle of the box's lower edge and is sized to nine tenths of its
    /// height.
    /// </summary>
    public static void PaintTree(SKCanvas canvas, Look look, SKRect box) =>
        GreatTree.Paint(canvas, look, new(Season.Summer, Hour.Golden), box.At(0.5f, 1), box.Height * 0.9f);

    /// <summary>Paints the rails. They get closer towards the top, where they lean into the tree.</summary>
    public static void PaintRails(SKCanvas canvas, Look look, SKRect box)
    {
        Easel.PaintPole(canvas, look, box.At(0.17f, 0), box.At(0, 1));
        Easel.PaintPole(canvas, look, box.At(0.83f, 0), box.At(1, 1));
        // Gives two rungs, 90 and 200 above the lower edge; the next, at 310, is past the limit.
        // They come after the poles so as to lie over them.
        for (var y = box.Bottom - 90; y > box.Bottom - 250; y -= 110)
            PaintRung(canvas, look, Geometry.BoxAround(new(box.MidX, y), box.Width + 30, 40));
    }

    /// <summary>Paints a rung with a slip of paper for its word.</summary>
    public static void PaintWordRung(SKCanvas canvas, Look look, SKRect box)
    {
        PaintRung(canvas, look, box);
        // The slip starts 70 from either end, which leaves the nails at 42 uncovered.
        using var slip = Shapes.Rounded(SKRect.Inflate(box, -70, -box.Height * 0.1f), 8);
        Surfaces.Paper(canvas, look, slip);
    }

    public static void PaintArrow(SKCanvas canvas, Look look, SKRect box)
    {
        using var point = Shapes.Polygon(box.At(0.5f, 0), box.At(1, 1), box.At(0, 1));
        // Stroked before the fill, which then covers the inner half of the outline.
        canvas.Stroke(point, look.Skin.Price.Lip, 9);
        canvas.Fill(point, Gradient.Down(box, look.Skin.Price.Light, look.Skin.Price.Deep));
    }

    static void PaintRung(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, 14);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.45f), drop: 8, blur: 12);
        // Without blur this is a hard edge below the board, which makes it look thick. Both
        // shadows have to be painted before the wood.
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 5, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        using var nails = Shapes.Circles([(box.At(0, 0.5f).Moved(42, 0), 6), (box.At(1, 0.5f).Moved(-42, 0), 6)]);
        canvas.Fill(nails, look.Skin.Wood.Line);
    }
}
