/*
 * Draws a booth from back to front in three passes over one box: the room and its light, then
 * posts, counter and awning, and last the lamps, which lie on the awning. The unlit look is a
 * second painting laid over the finished one, not a variant of it. Both passes find the opening
 * through Inside and the lamps through Bulbs, so they line up as long as they get the same box.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>Paints the booth of a game on the evening fairground, with lit lamps and room for a picture.</summary>
static class Booths
{
    public const float Width = 480, Height = 430, CounterHeight = 128;

    const float AwningHeight = 118, Side = 46;
    const int Stripes = 7, Lamps = 6;

    public static void Paint(SKCanvas canvas, Look look, SKRect box, EnamelTone cloth)
    {
        PaintRoom(canvas, box);
        PaintFront(canvas, look, box, cloth);
        foreach (var lamp in Bulbs(box))
        {
            using var halo = Shapes.Circle(lamp, 20);
            canvas.Fill(halo, Glow.Opacity(0.75f), blur: 24);
            using var bulb = Shapes.Circle(lamp, 8);
            canvas.Fill(bulb, Hex("#FFFDE8"));
        }
    }

    /// <summary>Paints the darkness that lies over the booth until its lamps are lit.</summary>
    public static void PaintDark(SKCanvas canvas, Look look, SKRect box)
    {
        // Covers only the opening, from 6 above the awning's lower edge down to the counter's
        // upper edge, because it lies over the front and would otherwise darken wood and cloth
        // too.
        var inside = Inside(box);
        using var room = Shapes.Rectangle(
            new(inside.Left, box.Top + AwningHeight - 6, inside.Right, inside.Bottom - 14));
        canvas.Fill(room, Gradient.Down(room.Bounds, Hex("#2E2258", 0.9f), Hex("#4A3470", 0.8f)));
        foreach (var lamp in Bulbs(box))
        {
            // A radius of 11 hides the lit bulb of radius 8 beneath it.
            using var bulb = Shapes.Circle(lamp, 11);
            canvas.Fill(bulb, Hex("#8A86A8"));
        }
    }

    /// <summary>
    /// Dividing by one more than the number of lamps leaves a gap at both ends: in a box 480 wide
    /// they hang at about 69, 137 and so on up to 411.
    /// </summary>
    static IEnumerable<SKPoint> Bulbs(SKRect box) => Enumerable.Range(1, Lamps)
        .Select(lamp => new SKPoint(box.Left + box.Width * lamp / (Lamps + 1), box.Top + AwningHeight - 20));

    /// <summary>Paints the inside of the booth. Its light also falls on the grass.</summary>
    static void PaintRoom(SKCanvas canvas, SKRect box)
    {
        using var shadow = Shapes.Oval(BoxAround(box.At(0.5f, 0.985f), box.Width * 1.04f, 44));
        canvas.Fill(shadow, Hex("#120830", 0.6f), blur: 20);
        using var pool = Shapes.Oval(BoxAround(box.At(0.5f, 1), box.Width * 1.1f, 70));
        canvas.Fill(pool, Hex("#FFC45A", 0.42f), blur: 36);
        var room = Inside(box);
        using var wall = Shapes.Rectangle(room);
        canvas.Fill(wall, Gradient.Around(room.Centre.Moved(0, 10), room.Width * 0.62f,
            (0, Hex("#FFF6CC")), (0.45f, Hex("#FFC763")), (1, Hex("#B34A30"))));
        canvas.EdgeInside(wall, Hex("#4A1C14", 0.55f), y: 60, blur: 34); // the awning's shadow
    }

    /// <summary>Paints the posts, the counter with its sign, and the awning.</summary>
    static void PaintFront(SKCanvas canvas, Look look, SKRect box, EnamelTone cloth)
    {
        foreach (var x in (float[])[box.Left + Side - 22, box.Right - Side - 4])
        {
            using var post = Shapes.Rounded(Box(x, box.Top + 60, 26, box.Height - 70), 8);
            Surfaces.Timber(canvas, look, post, upright: true);
        }

        var counter = new SKRect(box.Left + 4, box.Bottom - CounterHeight, box.Right - 4, box.Bottom - 8);
        using var board = Shapes.Rounded(counter, 20);
        // The board ends 8 above the box's bottom, and this unblurred shadow fills the gap as a
        // solid edge.
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 8, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        using var sign = Shapes.Rounded(counter.Shrunk(11), 12);
        Surfaces.Felt(canvas, look, sign);

        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        // The awning is drawn in stripe units and scaled to the box's width. Its height is divided
        // by the same scale, so it stays 118 deep at any width.
        canvas.Scale(box.Width / (Stripes * Stall.StripeWidth));
        Stall.Awning(canvas, look,
            Box(0, 0, Stripes * Stall.StripeWidth, AwningHeight * Stripes * Stall.StripeWidth / box.Width), cloth);
        canvas.Restore();

        using var ridge = Shapes.Pill(Box(box.Left - 8, box.Top - 12, box.Width + 16, 24));
        canvas.DropShadow(ridge, look.Skin.Shadow.Opacity(0.4f), drop: 5, blur: 8);
        Surfaces.WoodBoard(canvas, look, ridge);
    }

    /// <summary>
    /// The room runs on behind the awning and 14 behind the counter, so that no gap shows at their
    /// edges.
    /// </summary>
    static SKRect Inside(SKRect box) =>
        new(box.Left + Side, box.Top + 50, box.Right - Side, box.Bottom - CounterHeight + 14);
}
