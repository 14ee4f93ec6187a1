/*
 * Draws the prize balloon from back to front: ropes, striped envelope, coins, basket. The order
 * matters, since the collar hides the upper rope ends and the basket hides the lower parts of the
 * coins. Coordinates are relative to Middle, and the class keeps no state between paintings.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.PrizeBalloon;

/// <summary>Paints a striped balloon with a basket of coins.</summary>
static class Balloon
{
    public const string Picture = "prize-balloon";

    /// <summary>
    /// Symmetrical about x = 0, so that scaling its width narrows it evenly from both sides.
    /// </summary>
    const string Envelope = "M0 -244 C104 -244 160 -170 160 -98 C160 -24 84 30 46 82 L-46 82 " +
        "C-84 30 -160 -24 -160 -98 C-160 -170 -104 -244 0 -244 Z";

    static readonly SKPoint Middle = new(256, 256);
    static readonly SKColor Red = Hex("#EE4F3C"), Cream = Hex("#FFF3D6"), Rope = Hex("#6B4220");

    public static void Paint(SKCanvas canvas)
    {
        using var ropes = Shapes.Drawn("M-40 84 L-62 176 M40 84 L62 176", Middle);
        canvas.Stroke(ropes, Rope, 7);
        PaintEnvelope(canvas);
        // The middle coin comes last and so lies in front of the other two.
        foreach (var (x, y) in ((float, float)[])[(-34, 166), (34, 166), (0, 148)])
            Coin.Paint(canvas, Middle.Moved(x, y), 33);
        PaintBasket(canvas);
    }

    /// <summary>Paints the balloon. Each stripe is the whole shape again, but narrower.</summary>
    static void PaintEnvelope(SKCanvas canvas)
    {
        // From a half width of 160, the layers reach 160, 128, 83 and 29. Each covers the middle
        // of the one before, which leaves red edges and a cream centre.
        foreach (var (i, width) in ((float[])[1, 0.8f, 0.52f, 0.18f]).Index())
        {
            // Drawn around the origin, not Middle, because the matrix scales first and moves
            // afterwards.
            using var stripe = Shapes.Drawn(Envelope);
            stripe.Transform(SKMatrix.CreateScaleTranslation(width, 1, Middle.X, Middle.Y));
            canvas.Fill(stripe, i % 2 == 0 ? Red : Cream);
        }

        using var whole = Shapes.Drawn(Envelope, Middle);
        canvas.Fill(whole, Gradient.Around(Middle.Moved(52, -160), 290,
            (0, White.Opacity(0.5f)), (0.4f, White.Opacity(0)), (0.55f, Rope.Opacity(0)), (1, Rope.Opacity(0.5f))));
        using var collar = Shapes.Rounded(BoxAround(Middle.Moved(0, 82), 104, 24), 10);
        canvas.Fill(collar, Gradient.Down(collar.Bounds, Hex("#4CB8B4"), Hex("#1D7A80")));
    }

    static void PaintBasket(SKCanvas canvas)
    {
        using var basket = Shapes.Drawn("M-68 180 L68 180 L58 232 Q55 246 40 246 L-40 246 Q-55 246 -58 232 Z", Middle);
        using var weave = Shapes.Drawn(
            "M-70 206 H70 M-70 226 H70 M-36 186 L-31 246 M0 186 V246 M36 186 L31 246", Middle);
        using var rim = Shapes.Pill(BoxAround(Middle.Moved(0, 182), 152, 20));
        canvas.Fill(basket, Gradient.Down(basket.Bounds, Hex("#DDA35A"), Hex("#A96A2C")));
        // The weave is clipped because its lines run past the slanting sides: at y = 206 they
        // reach 70, but the basket about 63.
        canvas.Within(basket, () => canvas.Stroke(weave, Rope.Opacity(0.45f), 4));
        // Painted last, to cover the basket's upper edge and the ends of the ropes.
        canvas.Fill(rim, Gradient.Down(rim.Bounds, Hex("#F0C27C"), Hex("#B87A36")));
    }
}
