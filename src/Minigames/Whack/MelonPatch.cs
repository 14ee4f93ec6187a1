/*
 * Holds the painters for the bed, the holes, the signs and the mallet. A hole takes two of them:
 * PaintHole draws the whole mound behind the melon, and PaintLip draws its near half again in
 * front. Both must get a box of the same size, because Slope and Opening derive the colours and
 * the gap from it, and only then do the halves meet without a seam.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.Whack;

/// <summary>Paints the melon patch, a raised bed with vines in its corners, and the things in it.</summary>
public static class MelonPatch
{
    static readonly SKColor Earth = Hex("#8A5A34"), Mound = Hex("#A87444"), Depth = Hex("#24130A");

    public static void PaintBed(SKCanvas canvas, Look look, SKRect box)
    {
        const float corner = 64, rim = 22;
        // The fixed seed gives the same grit, leaves and blossoms at each repaint. Another draw
        // from the dice, or a new order of draws, changes everything painted after it.
        var dice = new Random(7);
        using var outline = Shapes.Rounded(box, corner);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.45f), drop: 16, blur: 40);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 12, blur: 0);
        Surfaces.WoodFrame(canvas, look, box, corner, rim);

        // The bed is inset by the rim, so its corner radius shrinks from 64 to 42 to stay parallel
        // to the frame.
        using var bed = Shapes.Rounded(box.Shrunk(rim), corner - rim);
        canvas.Fill(bed, Gradient.Down(box, Earth, Earth.Darker(0.22f)));
        canvas.Within(bed, () =>
        {
            for (var y = box.Top + 70; y < box.Bottom; y += 74)
            {
                // Four waves of 260 make a furrow 1040 long, which is the width that
                // WhackUIController gives the patch. A wider bed would show where the furrows end.
                using var furrow = Shapes.Drawn("M0 0 q130 -14 260 0 t260 0 t260 0 t260 0", new(box.Left, y));
                canvas.Stroke(furrow, Depth.Opacity(0.13f), 16);
            }

            Foliage.Grit(canvas, box, Earth.Darker(0.1f), count: 170, dice);
        });
        canvas.EdgeInside(bed, Depth.Opacity(0.6f), y: 8, blur: 20);

        SKPoint[] roots = [box.At(0.1f, 0.14f), box.At(0.9f, 0.14f), box.At(0.1f, 0.87f), box.At(0.9f, 0.87f)];
        foreach (var root in roots)
        {
            for (var i = 0; i < 12; i++)
            {
                // The mix goes from 0.3 for the first leaf to 0.905 for the last, so the leaves on
                // top are the freshest.
                var green = Foliage.Deep.Towards(Foliage.Fresh, 0.3f + i * 0.055f);
                // Steps of 137 degrees spread the leaves around the root without lining them up.
                // The size falls from 122 to 78, so that later leaves don't cover the earlier
                // ones.
                Foliage.Leaf(canvas, root.Moved(0, dice.Next(-44, 44)), 122 - i * 4, i * 137 + dice.Next(30), green);
            }

            Foliage.Blossom(canvas, root.Moved(dice.Next(-30, 30), -30), 26, Glow);
            Foliage.Blossom(canvas, root.Moved(dice.Next(-40, 40), 44), 19, Glow);
        }
    }

    public static void PaintHole(SKCanvas canvas, Look look, SKRect box)
    {
        using var mound = Shapes.Oval(box);
        canvas.DropShadow(mound, Depth.Opacity(0.5f), drop: 8, blur: 14);
        canvas.Fill(mound, Slope(box));
        using var hole = Shapes.Oval(Opening(box));
        canvas.Fill(hole, Gradient.Down(hole.Bounds, Earth.Darker(0.5f), Depth));
        canvas.EdgeInside(hole, Depth, y: 5, blur: 10);
    }

    /// <summary>Paints the near half of the mound around a hole. A melon sinks behind it.</summary>
    public static void PaintLip(SKCanvas canvas, Look look, SKRect box)
    {
        using var mound = Shapes.Oval(box);
        using var hole = Shapes.Oval(Opening(box));
        using var ring = Shapes.Ring(mound, hole);
        // In canvas coordinates y grows downwards, so the part below the middle is the near one.
        using var near = Shapes.Rectangle(box with { Top = box.MidY });
        canvas.Within(near, () => canvas.Fill(ring, Slope(box)));
        // Nine clods follow the near rim, from 18 to 162 degrees, and the remainders vary their
        // size and height. Clod 5, for example, lies 47 below the middle and measures 52 by 29.
        // They are painted outside the clip, so they may reach over its edge.
        for (var i = 1; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 10);
            using var clod = Shapes.Oval(Geometry.BoxAround(
                box.Centre.Moved(cos * 132, sin * 42 + i % 2 * 5), 38 + i % 3 * 7, 24 + i % 2 * 5));
            canvas.DropShadow(clod, Depth.Opacity(0.35f), drop: 4, blur: 3);
            canvas.Fill(clod, Gradient.Down(clod.Bounds, Mound.Towards(White, 0.14f), Mound.Darker(0.12f)));
        }
    }

    /// <summary>Paints the sign of a melon, with the hands that hold it.</summary>
    public static void PaintSign(SKCanvas canvas, Look look, SKRect box)
    {
        using var sheet = Shapes.Rounded(box, 16);
        canvas.DropShadow(sheet, Depth.Opacity(0.5f), drop: 7, blur: 12);
        Surfaces.Paper(canvas, look, sheet);
        foreach (var x in (ReadOnlySpan<float>)[box.Left + 2, box.Right - 2])
        {
            for (var finger = -1; finger <= 1; finger++)
            {
                // The fingers are 15 high but only 14 apart, so they touch. Each reaches 13 beyond
                // the edge of the sheet, which the margin of the painting has to allow for.
                using var tip = Shapes.Pill(Geometry.BoxAround(new(x, box.MidY + finger * 14), 30, 15));
                canvas.Stroke(tip, Melon.Line, 5);
                canvas.Fill(tip, Melon.Rind);
            }
        }
    }

    /// <summary>Paints the mallet. Its head is on the left, and strikes downwards.</summary>
    public static void PaintMallet(SKCanvas canvas, Look look, SKRect box)
    {
        // The handle starts 40 from the left, behind the head, which is 116 wide and painted later
        // to hide the joint.
        using var handle = Shapes.Pill(Geometry.Box(box.Left + 40, box.MidY - 15, box.Width - 40, 30));
        using var head = Shapes.Rounded(Geometry.Box(box.Left, box.Top, 116, box.Height), 26);
        canvas.DropShadow(head, Depth.Opacity(0.4f), drop: 6, blur: 12);
        Surfaces.Timber(canvas, look, handle, shade: 0.25f);
        Surfaces.Timber(canvas, look, head, upright: true);
        // Each hoop is 18 high, so these offsets leave 24 free at both ends of the head.
        foreach (var y in (ReadOnlySpan<float>)[box.Top + 24, box.Bottom - 42])
        {
            using var hoop = Shapes.Rounded(Geometry.Box(box.Left - 3, y, 122, 18), 5);
            Surfaces.Enamel(canvas, look.Skin.Alert, hoop);
        }
    }

    static SKShader Slope(SKRect box) => Gradient.Down(box, Mound.Towards(White, 0.08f), Mound.Darker(0.2f));

    /// <summary>
    /// In a box of 310 by 130 this leaves 30 at the sides, 17 above and 33 below, which makes the
    /// near side look thicker.
    /// </summary>
    static SKRect Opening(SKRect box) => Geometry.BoxAround(box.Centre.Moved(0, -8), 250, 80);
}
