/*
 * Paints the wooden furniture of the club screens: a sign hanging on two ropes, a cork board in a
 * frame, and the tack for its cards. Each takes its wood and shadows from the look's skin, so it
 * follows the theme, while hemp and cork keep their own colours. Shadows are painted before the
 * surfaces that throw them, and the ropes last, over the sign.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The sign over a club's door, and the board on which clubs look for members.</summary>
static class Woodwork
{
    static readonly SKColor Hemp = Hex("#E2BE7C"), Cork = Hex("#C48A4C");

    /// <param name="box">The sign and its ropes, which reach up to the screen's edge.</param>
    public static void Hanging(SKCanvas canvas, Look look, SKRect box, float height)
    {
        // The sign fills the lowest part of the box, and what is left above it is the ropes'
        // length, so the box has to be taller than the sign.
        var sign = box with { Top = box.Bottom - height };
        using var board = Shapes.Rounded(sign, 40);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.4f), drop: 14, blur: 30);
        // A hard shadow without blur reads as the board's thickness. It has to follow the soft
        // one, which would otherwise darken it.
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 9, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);

        // Whitewash, so that any wood can be written on.
        using var panel = Shapes.Rounded(sign.Shrunk(18), 26);
        canvas.Fill(panel, look.Skin.Paper.Top.Opacity(0.72f));
        canvas.EdgeInside(panel, look.Skin.Wood.Line.Opacity(0.5f), y: 4, blur: 6);

        var fromEdge = sign.Width * 0.31f; // where the ropes pass between the buttons of the top row
        Rope(canvas, box.Top, new(box.Left + fromEdge, sign.Top + 8));
        Rope(canvas, box.Top, new(box.Right - fromEdge, sign.Top + 8));
    }

    public static void NoticeBoard(SKCanvas canvas, Look look, SKRect box)
    {
        const float rim = 20, radius = 44;
        using var outline = Shapes.Rounded(box, radius);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.42f), drop: 14, blur: 44);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 8, blur: 0);
        Surfaces.WoodFrame(canvas, look, box, radius, rim);

        // The radius shrinks by the rim's width, from 44 to 24, so that the frame is equally wide
        // around the corners.
        using var cork = Shapes.Rounded(box.Shrunk(rim), radius - rim);
        canvas.Stroke(cork, look.Skin.Wood.Line.Opacity(0.7f), 3);
        canvas.Fill(cork, Gradient.Down(box, Cork.Darker(0.22f), Cork.Darker(0.08f)));
        // The fixed seed keeps the crumbs in place from one repaint to the next.
        var dice = new Random(7);
        foreach (var crumb in new[] { Cork.Darker(0.5f).Opacity(0.3f), Hemp.Opacity(0.35f) })
        {
            // One crumb of each colour per unit of height, with a radius from 1.5 to 4.5. The
            // number ignores the width, so a wider board looks sparser.
            using var crumbs = Shapes.Circles(Enumerable.Range(0, (int)box.Height)
                .Select(_ => (box.At(dice.NextSingle(), dice.NextSingle()), 1.5f + 3 * dice.NextSingle())));
            canvas.Within(cork, () => canvas.Fill(crumbs, crumb));
        }

        // Comes after the crumbs, so that the frame's shadow falls on them too.
        canvas.EdgeInside(cork, look.Skin.Wood.Lip.Opacity(0.7f), y: 9, blur: 18);
    }

    /// <summary>The tack that holds a card on the board.</summary>
    public static void Tack(SKCanvas canvas, Look look, SKRect box)
    {
        using var head = Shapes.Oval(box);
        canvas.DropShadow(head, look.Skin.Shadow.Opacity(0.45f), drop: 4, blur: 5);
        Surfaces.Enamel(canvas, look.Skin.Alert, head);
    }

    static void Rope(SKCanvas canvas, float top, SKPoint eye)
    {
        // The rope ends 24 above the eye, just where the ring's upper edge is painted over it,
        // which hides the cut end.
        using var rope = Shapes.Polygon(new(eye.X, top), eye.Moved(0, -24));
        canvas.Stroke(rope, Hemp.Darker(0.5f), 15);
        canvas.Stroke(rope, Hemp, 11);
        // Slanted strokes every 13 make the strands. They start above the ring and go up to the
        // top; a rope too short for one gets none.
        for (var y = eye.Y - 34; y > top; y -= 13)
        {
            using var twist = Shapes.Polygon(new(eye.X - 5, y), new(eye.X + 5, y - 8));
            canvas.Stroke(twist, Hemp.Darker(0.38f), 2.5f);
        }

        using var ring = Shapes.Oval(BoxAround(eye.Moved(0, -12), 30, 34));
        canvas.Stroke(ring, Heraldry.Gold.Lip, 11);
        canvas.Stroke(ring, Gradient.Down(ring.Bounds, Heraldry.Gold.Light, Heraldry.Gold.Deep), 7);
    }
}
