/*
 * Paints the hills, seal, letter and postcard for the mail pages on a Skia canvas. Letter and
 * Postcard both begin with Airmail, which lays down the sheet and its striped edge, and then paint
 * their own details over it; Postcard also calls Stamp. No state is kept between calls, but the
 * order within each method matters, since later shapes cover earlier ones.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Restore;

/// <summary>Paints what comes by mail.</summary>
static class Post
{
    /// <summary>Paints the hills over which a letter flies.</summary>
    public static void Hills(SKCanvas canvas, Look look, SKRect box) => OrchardView.Paint(
        canvas, look, box, OrchardView.Of(Season.Winter, Hour.Sunset, sunX: 860), horizon: 0.72f);

    /// <summary>
    /// The radius comes from the width alone, so the box should be square. The check mark has a
    /// fixed size and doesn't grow with the box.
    /// </summary>
    public static void Seal(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = look.Skin.Primary;
        using var wax = Shapes.Circle(box.Centre, box.Width / 2);
        canvas.DropShadow(wax, tone.Lip, drop: 6, blur: 0);
        Surfaces.Enamel(canvas, tone, wax);
        using var check = Shapes.Drawn("M-24 2 L-7 19 L25 -18", box.Centre);
        canvas.Stroke(check, White, 13);
    }

    public static void Letter(SKCanvas canvas, Look look, SKRect box)
    {
        Airmail(canvas, look, box);
        look.Pictures.Show(canvas, "restore/envelope", box.At(0.15f, 0.5f), 140, tilt: -8);
    }

    public static void Postcard(SKCanvas canvas, Look look, SKRect box)
    {
        Airmail(canvas, look, box);
        var stamp = BoxAround(box.At(0.835f, 0.32f), 140, 170);
        Stamp(canvas, look, stamp);

        var ink = look.Skin.Ink.Opacity(0.35f);
        // The centre lies 0.12 of 170, about 20, below the stamp, so the rings with radius 52 and
        // 42 still overlap it.
        var mark = stamp.At(0.35f, 1.12f);
        foreach (var radius in new[] { 52, 42 })
        {
            using var ring = Shapes.Circle(mark, radius);
            canvas.Stroke(ring, ink, 3);
        }

        using var star = Shapes.Star(mark, 18);
        canvas.Fill(star, ink);
        for (var i = 0; i < 3; i++)
        {
            using var wave = Shapes.Drawn("M-64 0 q16 -12 32 0 t32 0 t32 0 t32 0 t32 0", mark.Moved(0, 74 + i * 16));
            canvas.Stroke(wave, ink, 3);
        }
    }

    /// <summary>Paints white paper with slanted red and blue stripes along its edge.</summary>
    static void Airmail(SKCanvas canvas, Look look, SKRect box)
    {
        const float pitch = 64;
        using var sheet = Shapes.Rounded(box, 14);
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.35f), drop: 10, blur: 20);
        canvas.Fill(sheet, Gradient.Down(box, White, Hex("#FFF9EC")));

        using var inside = Shapes.Rounded(box.Shrunk(14), 4);
        using var edge = Shapes.Ring(sheet, inside);
        canvas.Within(edge, () =>
        {
            // Each stripe leans left by the full height on its way down, so stripes must start up
            // to one height beyond the right edge to fill the lower right corner. A box of 740 by
            // 250 gets 16 of them, as 15 * 64 is still below 990.
            for (var i = 0; i * pitch < box.Width + box.Height; i++)
            {
                var (top, foot) = (new SKPoint(box.Left + i * pitch, box.Top), new SKPoint(-box.Height, box.Height));
                using var slant = Shapes.Polygon(top, top.Moved(36, 0), top.Moved(36, 0) + foot, top + foot);
                canvas.Fill(slant, (i % 2 == 0 ? look.Skin.Alert : look.Skin.Info).Deep);
            }
        });
        canvas.Stroke(sheet, look.Skin.Paper.Edge, 2);
    }

    static void Stamp(SKCanvas canvas, Look look, SKRect box)
    {
        using var whole = Shapes.Rectangle(box);
        // Eight centres per side, corners included, lie on the edge itself, so cutting them out
        // leaves half-round notches.
        using var holes = Shapes.Circles(
            from step in Enumerable.Range(0, 8)
            let along = step / 7f
            from centre in new[] { box.At(along, 0), box.At(along, 1), box.At(0, along), box.At(1, along) }
            select (centre, 6f));
        using var stamp = whole.Op(holes, SKPathOp.Difference);
        canvas.DropShadow(stamp, look.Skin.Shadow.Opacity(0.45f), drop: 2, blur: 5);
        canvas.Fill(stamp, White);

        var view = box.Shrunk(14);
        using var sky = Shapes.Rectangle(view);
        // The centre is below the view. The hill's top is at 1.5 - 0.78 = 0.72 of the height, and
        // the clip to the sky removes the rest.
        using var hill = Shapes.Circle(view.At(0.4f, 1.5f), view.Height * 0.78f);
        canvas.Fill(sky, Gradient.Down(view, Hex("#6FB7D8"), Hex("#FFE2A0")));
        canvas.Within(sky, () => canvas.Fill(hill, Hex("#5FA544")));
        look.Pictures.Show(canvas, "apple", view.At(0.5f, 0.5f), 96);
    }
}
