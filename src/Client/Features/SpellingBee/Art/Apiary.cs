/*
 * Draws the honey-themed scenery of a game: comb, honey, a hive, a branch and splashes. Each
 * painter takes a canvas and a box and keeps no state between calls. Drip and Hive are drawn in
 * fixed units and scaled by Within, while the others measure from the box or use fixed sizes.
 * Glaze gives the honey shapes their common shine, and WaxCell wraps Cell as a painting whose
 * picture can change.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>Paints the parts of the bee's scene, which are made of wax, honey and straw.</summary>
static class Apiary
{
    static readonly SKColor Pale = Hex("#FFE27A"), Gold = Hex("#FFB81E"), Amber = Hex("#F0900C");
    static readonly SKColor Burnt = Hex("#7A3A06");

    /// <summary>Paints what is drawn for a square of some side into a box of any size.</summary>
    public static void Within(SKCanvas canvas, SKRect box, float side, Action<SKCanvas> paint)
    {
        // Save and Restore keep the shift and scale from reaching later drawing. The width alone
        // sets the scale, for both axes: with side 150, a box 300 wide doubles everything,
        // whatever its height.
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / side);
        paint(canvas);
        canvas.Restore();
    }

    /// <summary>Paints a wall of empty honeycomb. It is dark, so that honey and paper stand out.</summary>
    public static void Wall(SKCanvas canvas, Look look, SKRect box)
    {
        // A hexagon standing on a corner is 1.732 times its radius wide, here about 166. Rows lie
        // 1.5 radii apart, here 144, so that they interlock.
        const float radius = 96, across = radius * 1.732f;
        using var wax = Shapes.Rectangle(box);
        canvas.Fill(wax, Gradient.Down(box, Hex("#9A5A18"), Hex("#7A4010")));
        // The extra row and column carry the cells to the far edges or past them, so the pattern
        // isn't confined to the box.
        for (var row = 0; row < box.Height / (radius * 1.5f) + 1; row++)
        {
            for (var column = 0; column < box.Width / across + 1; column++)
            {
                // Odd rows move right by half a cell. The remainder is taken first and then
                // divided as a float, giving 0 or 0.5.
                var centre = new SKPoint(box.Left + (column + row % 2 / 2f) * across, box.Top + row * radius * 1.5f);
                // The radius is 10 less than that of the grid, which leaves walls of wax between
                // the cells.
                using var cell = Hexagon(centre, radius - 10);
                // Varies the shade in five steps from 0 to 0.2 without randomness, so a repaint
                // looks the same. Row 1, column 2 gives 13 % 5 = 3, so 0.15.
                var depth = (row * 7 + column * 3) % 5 * 0.05f;
                var (top, bottom) = (Hex("#3E1C06").Darker(depth), Hex("#6E380C").Darker(depth));
                canvas.Fill(cell, Gradient.Down(cell.Bounds, top, bottom));
            }
        }
    }

    /// <summary>
    /// Paints honey that fills the box, with a wave at its upper edge. The honeycomb shows through it.
    /// </summary>
    public static void Honey(SKCanvas canvas, Look look, SKRect box)
    {
        // Steps 0 to 96 include both edges. Two sines of different length keep the wave from
        // looking regular, and since they add at most 19 to the 26, the surface stays 7 to 45
        // below the top.
        SKPoint[] wave =
        [
            .. Enumerable.Range(0, 97).Select(step => box.At(step / 96f, 0))
                .Select(point => point.Moved(0, 26 + 12 * MathF.Sin(point.X / 86) + 7 * MathF.Sin(point.X / 47 + 1))),
        ];
        // The wave runs left to right, so the right lower corner has to come first; the other
        // order would make the outline cross itself.
        using var honey = Shapes.Polygon([.. wave, box.At(1, 1), box.At(0, 1)]);
        canvas.Fill(honey, Gradient.Down(
            box, (0, Hex("#FFCB3A", 0.95f)), (0.08f, Gold.Opacity(0.8f)), (1, Amber.Opacity(0.74f))));
        // Left open, so that the stroke follows only the wave and not the sides or bottom.
        using var surface = Shapes.Build(path => path.AddPoly(wave, false));
        canvas.Stroke(surface, Pale, 8);
        using var gloss = surface.Moved(0, 22);
        canvas.Stroke(gloss, White.Opacity(0.4f), 10, blur: 8);

        for (var bubble = 1; bubble < 26; bubble++)
        {
            // Multiples of 0.618, less their whole part, spread the bubbles across without a
            // visible pattern. Bubble 2 lies at 0.236 across and 0.124 down, with radius 6 + 10 %
            // 13 = 16.
            using var ring = Shapes.Circle(box.At(bubble * 0.618f % 1, 0.05f + bubble * 0.037f), 6 + bubble * 5 % 13);
            canvas.Fill(ring, White.Opacity(0.14f));
            canvas.Stroke(ring, Pale.Opacity(0.7f), 2.5f);
        }
    }

    /// <summary>Paints a cell of wax with a picture in it.</summary>
    public static void Cell(SKCanvas canvas, Look look, SKRect box, SKImage? picture)
    {
        // The other measures are shares of this radius, so the cell scales with the height of the
        // box. Its width isn't read, and has to be at least about 0.87 of the height to hold the
        // hexagon.
        var radius = box.Height / 2;
        using var bare = Hexagon(box.Centre, radius * 0.92f);
        using var rim = bare.Thickened(radius * 0.08f);
        canvas.DropShadow(rim, Burnt.Darker(0.5f).Opacity(0.5f), drop: radius * 0.05f, blur: radius * 0.1f);
        canvas.Fill(rim, Gradient.Down(box, Pale, Amber));
        canvas.EdgeInside(rim, White.Opacity(0.7f), y: radius * 0.02f, blur: radius * 0.015f);
        canvas.EdgeInside(rim, Burnt.Opacity(0.6f), y: -radius * 0.03f, blur: radius * 0.03f);

        using var bed = Hexagon(box.Centre, radius * 0.86f);
        canvas.Fill(bed, Gradient.Around(box.Centre, radius, (0, Hex("#FFFDF2")), (1, Hex("#FBE3A6"))));
        canvas.EdgeInside(bed, Burnt.Opacity(0.5f), y: radius * 0.035f, blur: radius * 0.06f);
        // Without a picture, the cell stays empty but complete.
        if (picture == null)
            return;

        var soft = radius * 0.02f;
        using var shade = SKImageFilter.CreateDropShadow(0, soft, soft, soft, Burnt.Opacity(0.5f));
        using var paint = new SKPaint { ImageFilter = shade };
        canvas.DrawImage(picture, BoxAround(box.Centre, radius * 1.14f, radius * 1.14f),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    /// <summary>Paints honey that runs over an edge.</summary>
    public static void Drip(SKCanvas canvas, Look look, SKRect box) => Within(canvas, box, 150, _ =>
    {
        // The longer drip ends at 86 of the 150 units, so in a box 300 wide the honey hangs down
        // 172.
        using var drip = Shapes.Drawn("M6 12 Q4 0 24 0 H128 Q148 0 144 14 Q140 24 128 26 Q120 28 120 42 A10 10 0 0 1 " +
            "100 42 Q100 28 88 28 Q74 28 74 72 A14 14 0 0 1 46 72 Q48 30 30 28 Q8 26 6 12 Z");
        canvas.DropShadow(drip, Burnt.Opacity(0.35f), drop: 3, blur: 4);
        Glaze(canvas, drip, depth: 5);
        using var glint = Shapes.Drawn("M24 8 H70 M55 62 V73");
        canvas.Stroke(glint, White.Opacity(0.75f), 4);
    });

    /// <summary>Paints a hive of coiled straw.</summary>
    public static void Hive(SKCanvas canvas, Look look, SKRect box) => Within(canvas, box, 200, _ =>
    {
        // Painted first, so that the top coil covers the lower part of the loop.
        using var loop = Shapes.Circle(new(100, 20), 12);
        canvas.Stroke(loop, Hex("#9A6220"), 7);
        // The coils go from bottom to top. Each is 38 high but they lie only 22 to 28 apart, so
        // each one overlaps the coil below.
        foreach (var (y, width) in new[] { (172, 156), (146, 176), (118, 178), (90, 160), (64, 126), (42, 76) })
        {
            var bounds = BoxAround(new(100, y), width, 38);
            using var coil = Shapes.Pill(bounds);
            canvas.DropShadow(coil, Burnt.Opacity(0.5f), drop: 2, blur: 3);
            canvas.Fill(coil, Gradient.Down(bounds, (0, Hex("#FFE9A0")), (0.5f, Hex("#F2BC4E")), (1, Hex("#B8741E"))));
            // The start shifts by 0, 4 or 8 with the coil's height, which helps to keep the
            // bindings of neighbouring coils out of line.
            for (var x = bounds.Left + 18 + y % 3 * 4; x < bounds.Right - 14; x += 24)
            {
                using var binding = Shapes.Drawn("M0 -15 Q6 0 1 16", new(x, y));
                canvas.Stroke(binding, Hex("#9A5A14", 0.5f), 2);
            }

            canvas.Stroke(coil, Hex("#8A4E12"), 2);
        }

        using var door = Shapes.Drawn("M76 178 V156 A24 24 0 0 1 124 156 V178 Z");
        // The fill covers the inner half of this stroke, which leaves a frame around the door.
        canvas.Stroke(door, Hex("#8A4E12"), 7);
        canvas.Fill(door, Gradient.Down(door.Bounds, Hex("#2A1204"), Burnt));
        using var spill = Shapes.Drawn(
            "M74 172 H126 Q130 184 116 184 Q110 184 110 192 A7 7 0 0 1 96 192 Q96 184 86 184 Q70 184 74 172 Z");
        Glaze(canvas, spill, depth: 2);
    });

    /// <summary>
    /// Paints the branch on which the bee moves towards the hive. Blossoms divide it into one part for each question.
    /// </summary>
    public static void Branch(SKCanvas canvas, Look look, SKRect box, int questions)
    {
        for (var leaf = 0; leaf < 9; leaf++)
        {
            var root = box.At(0.04f + leaf * 0.11f, 0.5f);
            canvas.Save();
            // Turns the canvas about the leaf's root, so the root stays on the middle of the
            // branch while the leaves alternate sides. The bough is painted later and covers the
            // roots.
            canvas.RotateDegrees(leaf % 2 == 0 ? 48 : -38, root.X, root.Y);
            using var blade = Shapes.Drawn("M0 0 Q34 -28 72 0 Q34 24 0 0 Z", root);
            canvas.Fill(blade, Gradient.Down(blade.Bounds, Hex("#9BD85A"), Hex("#2E8A3A")));
            canvas.Stroke(blade, Hex("#1E5A26"), 2);
            canvas.Restore();
        }

        // The wood runs 60 past each end, while the blossoms are still measured along the box
        // itself.
        using var bough = Shapes.Pill(SKRect.Inflate(box, 60, 0));
        canvas.DropShadow(bough, Burnt.Darker(0.6f).Opacity(0.55f), drop: 6, blur: 10);
        Surfaces.WoodBoard(canvas, look, bough);
        // Five questions give four blossoms, at 0.2, 0.4, 0.6 and 0.8. With one question or none
        // the loop doesn't run, so there is no division by zero.
        for (var mark = 1; mark < questions; mark++)
        {
            var heart = box.At((float)mark / questions, 0.5f);
            // 1.257 is a fifth of a full turn, and the first petal points straight up.
            using var petals = Shapes.Circles(Enumerable.Range(0, 5)
                .Select(petal => (heart.Moved(17 * MathF.Sin(petal * 1.257f), -17 * MathF.Cos(petal * 1.257f)), 13f)));
            canvas.DropShadow(petals, Burnt.Opacity(0.5f), drop: 2, blur: 4);
            canvas.Fill(petals, Gradient.Around(heart, 30, (0.2f, Hex("#FFB4C4")), (1, White)));
            using var pollen = Shapes.Circle(heart, 8);
            canvas.Fill(pollen, Gold);
        }
    }

    /// <summary>Paints honey that has hit the screen.</summary>
    public static void Splash(SKCanvas canvas, Look look, SKRect box)
    {
        const int arms = 11;
        // Each arm gets 40 points. The cosine is 1 at an arm and 0.5 + 0.5 * cos is 0 halfway
        // between two, where the outline falls back to 0.29; the power makes the arms slimmer.
        // Rounding switches arms exactly there, so their different lengths cause no jump. The
        // remainder leads the last half step back to arm 0.
        using var pool = Shapes.Polygon(
        [
            .. from step in Enumerable.Range(0, 440)
               let along = step * arms / 440f
               let near = MathF.Pow(0.5f + 0.5f * MathF.Cos(along * MathF.Tau), 2.4f)
               select At(along, float.Lerp(0.29f, Reach(MathF.Round(along) % arms), near)),
        ]);
        // Longer arms get larger drops. Arm 1 reaches about 0.422, so its drop has a radius of
        // about 0.036 of the width.
        using var ends = Shapes.Circles(Enumerable.Range(0, arms)
            .Select(arm => (At(arm, Reach(arm) - 0.012f), box.Width * (Reach(arm) - 0.27f) * 0.24f)));
        // Joined into one shape, so that Glaze shades the outer edge and not the seams between
        // arms and drops.
        using var splash = Shapes.Union([pool, ends]);
        Glaze(canvas, splash, depth: box.Width * 0.016f);
        using var gloss = Shapes.Build(path => path.AddArc(box.Shrunk(box.Width * 0.26f), 205, 48));
        canvas.Stroke(gloss, White.Opacity(0.6f), box.Width * 0.022f, blur: 4);

        static float Reach(float arm) => 0.36f + 0.1f * (arm * 0.618f % 1);

        SKPoint At(float arm, float reach) => box.At(
            0.5f + reach * MathF.Cos(arm * MathF.Tau / arms), 0.5f + reach * MathF.Sin(arm * MathF.Tau / arms));
    }

    public static void Drop(SKCanvas canvas, Look look, SKRect box)
    {
        using var drop = Shapes.Oval(box);
        Glaze(canvas, drop, depth: box.Width * 0.08f);
    }

    public static void Light(SKCanvas canvas, Look look, SKRect box)
    {
        using var glow = Shapes.Oval(box);
        // Fades to the same pale colour at zero opacity, so the oval has no visible rim.
        canvas.Fill(glow, Gradient.Around(box.Centre, box.Width / 2, (0.2f, Hex("#FFF6C8")), (1, Pale.Opacity(0))));
    }

    /// <summary>
    /// The depth is in the units of the canvas at that moment: Drip's 5 is scaled by Within, while
    /// Splash and Drop derive theirs from the box. The opposite offsets put the dark and the light
    /// on opposite edges.
    /// </summary>
    static void Glaze(SKCanvas canvas, SKPath honey, float depth)
    {
        canvas.Fill(honey, Gradient.Down(honey.Bounds, Hex("#FFD444"), Hex("#F59E0E")));
        canvas.EdgeInside(honey, Hex("#B85A04", 0.7f), y: -depth, blur: depth);
        canvas.EdgeInside(honey, White.Opacity(0.7f), y: depth * 0.7f, blur: depth * 0.6f);
    }

    /// <summary>
    /// Corner 0 lies straight below the centre, so the hexagon stands on a corner, as the spacing
    /// in Wall requires. The caller has to dispose of the path.
    /// </summary>
    static SKPath Hexagon(SKPoint centre, float radius) => Shapes.Polygon([.. Enumerable.Range(0, 6).Select(corner =>
        centre.Moved(radius * MathF.Sin(corner * MathF.Tau / 6), radius * MathF.Cos(corner * MathF.Tau / 6)))]);
}

/// <summary>Shows the picture of a question in a cell of wax.</summary>
sealed class WaxCell : Painting
{
    public WaxCell() => Margin = 40;

    /// <summary>
    /// May be null, which shows the empty cell.
    /// </summary>
    public SKImage? Picture
    {
        get;
        set => Change(ref field, value);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => Apiary.Cell(canvas, look, box, Picture);
}
