/*
 * Draws the scenery of the snake's path on a SkiaSharp canvas, each method filling the box it is
 * given and keeping nothing between calls. What looks random comes from dice with a fixed seed,
 * made anew in each call, so that a repaint with the same box rolls the same numbers. Layers are
 * painted from back to front, and the order of the calls decides what covers what. PaintGround
 * lays gravel, then PaintFlagstones, then the lawns over their ends; PaintGate finishes with
 * PaintSign, which GateSigns also uses alone. The blocks and signs turn rows into canvas units
 * with Unit.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>Paints the path of flat stones between two lawns, and what stands on it.</summary>
public static class GardenPath
{
    /// <summary>The height of a row, in units of the canvas.</summary>
    public const float Unit = Screen.CanvasWidth / SnakeBlockController.WorldWidth;

    static readonly SKColor Gravel = Hex("#D9B57C"), Lawn = Hex("#5FA544"), Stone = Hex("#9AA3A8");
    static readonly SKColor[] Petals = [White, Hex("#F7A8C4"), Glow, Hex("#C9B0F2")];

    /// <summary>Paints a piece of the path. Its edges fit each other, so that the same piece can be repeated.</summary>
    public static void PaintGround(SKCanvas canvas, Look look, SKRect box)
    {
        // Everything along the lawns is spaced by this count, and its luck is looked up modulo it,
        // so that what sticks out at the top matches the bottom of the next piece.
        const int tufts = 14;
        // All that follows shares these dice, so one more or one fewer roll changes whatever is
        // painted later.
        var dice = new Random(3);
        var step = box.Height / tufts;
        using var whole = Shapes.Rectangle(box.Shrunk(-2));
        var edge = Gravel.Darker(0.14f);
        canvas.Fill(whole, Gradient.Across(
            box.At(0, 0), box.At(1, 0), (0, edge), (0.22f, Gravel), (0.78f, Gravel), (1, edge)));
        Foliage.Grit(canvas, box, Gravel, count: 150, dice);
        PaintFlagstones(canvas, box);

        foreach (var (x, inwards) in (ReadOnlySpan<(float, int)>)[(box.Left, 1), (box.Right, -1)])
        {
            // The array holds the rolls fast. A lazy query would roll again at each use, and the
            // leaves would no longer match the circles below them.
            var leaves = Enumerable.Range(0, tufts).Select(_ => dice.NextSingle()).ToArray();
            // The second argument is a count: 17 circles, from -1 to 15. Circle -1 takes leaf 13
            // and circle 14 takes leaf 0, as their twins in the neighbouring pieces do. The radius
            // runs from 44 to 70.
            using var lawn = Shapes.Circles(Enumerable.Range(-1, tufts + 3)
                .Select(i => (new SKPoint(x, i * step), 44 + 26 * leaves[(i + tufts) % tufts])));
            canvas.DropShadow(lawn, Foliage.Shade.Opacity(0.25f), drop: 7, blur: 0);
            canvas.Fill(lawn, Lawn.Darker(0.15f));
            for (var i = -2; i < tufts + 2; i++)
            {
                // Luck 0 gives a leaf of 60 at 130 degrees, luck near 1 one of almost 90 at 40
                // degrees and in a fresher green. The sign of inwards mirrors the angle on the
                // right side.
                var luck = leaves[(i + tufts) % tufts];
                Foliage.Leaf(canvas, new(x, i * step), 60 + 30 * luck, inwards * (130 - 90 * luck),
                    Lawn.Towards(Foliage.Fresh, luck));
            }

            // One blossom of each colour grows on either side, at the fixed heights 85, 255, 425
            // and 595.
            for (var i = 0; i < Petals.Length; i++)
                Foliage.Blossom(canvas, new(x + inwards * dice.Next(22, 50), i * 170 + 85), 19, Petals[i]);
        }
    }

    /// <summary>
    /// Paints rows of flat stones, pale enough for what stands on them, with moss in some of the gaps.
    /// </summary>
    static void PaintFlagstones(SKCanvas canvas, SKRect box)
    {
        const int rows = 4, inRow = 5;
        const float gap = 16;
        // Separate dice keep the stones as they are when the rolls for the grass change.
        var dice = new Random(8);
        var (height, width) = (box.Height / rows, box.Width / inRow);
        for (var row = 0; row < rows; row++)
        {
            // Each row starts 40 to 159 units outside the box, so that the joints of the rows do
            // not line up.
            var left = box.Left - dice.Next(40, 160);
            while (left < box.Right)
            {
                // A stone is 0.75 to 1.25 times a fifth of the box wide: 150 to 250 units in a box
                // of 1000. The last one may run past the right edge.
                var right = left + width * (0.75f + 0.5f * dice.NextSingle());
                var top = box.Top + row * height;
                // Each stone gives up half the gap on every side. This also leaves 8 units at the
                // top and bottom of the box, which make a full gap of 16 where two pieces meet.
                var face = new SKRect(left + gap / 2, top + gap / 2, right - gap / 2, top + height - gap / 2);
                using var stone = Shapes.Rounded(face, 34 + 16 * dice.NextSingle());
                var tone = Gravel.Towards(White, 0.12f + 0.16f * dice.NextSingle());
                canvas.DropShadow(stone, Gravel.Darker(0.3f).Opacity(0.5f), drop: 4, blur: 0);
                canvas.Fill(stone, Gradient.Down(face, tone, tone.Darker(0.06f)));
                canvas.EdgeInside(stone, White.Opacity(0.35f), y: 3, blur: 3);
                // About one joint in three gets moss. The next stone is painted later and can
                // cover part of it.
                if (dice.Next(3) == 0)
                    Foliage.Leaf(canvas, new(right, top + height - gap), 34, dice.Next(-60, 60), Lawn);
                left = right;
            }
        }
    }

    /// <summary>Paints the hedge behind the bar.</summary>
    public static void PaintHedge(SKCanvas canvas, Look look, SKRect box)
    {
        var dice = new Random(11);
        // The mass reaches 60 units beyond the box except at the bottom, the only edge meant to
        // show.
        using var mass = Shapes.Rectangle(box with { Left = -60, Right = box.Right + 60, Top = -60 });
        canvas.DropShadow(mass, Foliage.Shade.Opacity(0.5f), drop: 44, blur: 36);
        canvas.Fill(mass, Foliage.Deep.Darker(0.3f));
        // Rows of leaves go from the bottom up, so that each overlaps the one below it.
        for (var y = box.Bottom - 34; y > -80; y -= 44)
        {
            for (var x = dice.Next(-20, 20); x < box.Right + 30; x += 46)
            {
                // Lower leaves can be fresher: the share of fresh green is at most 0.12 at y = 0
                // and 0.62 at y = 210.
                var green = Foliage.Deep.Darker(0.15f).Towards(Foliage.Fresh, dice.NextSingle() * (0.12f + y / 420));
                Foliage.Leaf(canvas, new(x, y + dice.Next(-10, 10)), dice.Next(62, 84), dice.Next(135, 225), green);
            }
        }
    }

    public static void PaintGate(SKCanvas canvas, Look look, SKRect box)
    {
        // One shape casts the shadow for the whole gate, so the pickets throw none on each other.
        using var shadow = Shapes.Rounded(box.Shrunk(6), 14);
        canvas.DropShadow(shadow, Foliage.Shade.Opacity(0.35f), drop: 18, blur: 14);
        for (var i = 0; i < 5; i++)
        {
            // The pickets stand at 0.11, 0.305, 0.5, 0.695 and 0.89 of the width, evenly about the
            // middle. Their outline is in fixed units and does not grow with the box.
            using var picket = Shapes.Drawn("M-20 146 V6 L0 -20 L20 6 V146Z", box.At(0.11f + i * 0.195f, 0));
            Surfaces.Timber(canvas, look, picket, shade: 0.15f + i % 2 * 0.12f, upright: true);
        }

        PaintSign(canvas, look, box);
    }

    /// <summary>Paints the sign of a gate, in the middle of the box.</summary>
    public static void PaintSign(SKCanvas canvas, Look look, SKRect box)
    {
        // The height of 80 equals the Height in GateSigns, so change both together.
        using var sign = Shapes.Rounded(Geometry.BoxAround(box.Centre, box.Width - 16, 80), 12);
        canvas.DropShadow(sign, look.Skin.Shadow.Opacity(0.5f), drop: 5, blur: 6);
        Surfaces.Paper(canvas, look, sign);
    }

    public static void PaintCrates(SKCanvas canvas, Look look, SKRect box)
    {
        foreach (var x in (ReadOnlySpan<float>)[0.25f, 0.75f])
        {
            // In a box 200 wide the crates span 4 to 96 and 104 to 196.
            var crate = Geometry.BoxAround(box.At(x, 0.5f), box.Width / 2 - 8, box.Height - 4);
            using var outline = Shapes.Rounded(crate, 8);
            canvas.DropShadow(outline, Foliage.Shade.Opacity(0.45f), drop: 14, blur: 12);
            Surfaces.Timber(canvas, look, outline, shade: 0.7f, upright: true);
            using var brace = Shapes.Polygon(
                crate.At(0.05f, 0.8f), crate.At(0.8f, 0.05f), crate.At(0.95f, 0.2f), crate.At(0.2f, 0.95f));
            Surfaces.Timber(canvas, look, brace, shade: 0.4f);
            using var hole = Shapes.Rounded(crate.Shrunk(19), 2);
            // The frame comes last and covers the ends of the brace.
            using var frame = Shapes.Ring(outline, hole);
            Surfaces.Timber(canvas, look, frame, shade: 0.3f);
        }
    }

    public static void PaintStones(SKCanvas canvas, Look look, SKRect box)
    {
        // The outlines are in units from the box's top left corner and are not scaled. The small
        // third stone must stay last, as it lies over the joint of the other two.
        string[] stones =
        [
            "M140 60 C136 14 170 -6 208 -2 C246 2 262 40 258 84 C254 124 226 132 190 130 C150 128 144 104 140 60Z",
            "M4 78 C0 30 34 -8 86 -8 C140 -8 168 36 166 82 C164 124 130 134 84 134 C34 134 8 122 4 78Z",
            "M132 116 C132 94 150 86 168 88 C190 90 198 104 196 120 C194 136 180 140 162 140 C142 140 132 132 132 116Z",
        ];
        foreach (var outline in stones)
        {
            using var stone = Shapes.Drawn(outline, box.At(0, 0));
            var face = stone.Bounds;
            canvas.DropShadow(stone, Foliage.Shade.Opacity(0.45f), drop: 12, blur: 12);
            // The fill covers the inner half of this line, so 2.5 of its 5 units remain visible.
            canvas.Stroke(stone, Stone.Darker(0.6f), 5);
            canvas.Fill(stone, Gradient.Around(face.At(0.62f, 0.25f), face.Width * 0.85f,
                (0, Stone.Towards(White, 0.5f)), (0.5f, Stone), (1, Stone.Darker(0.35f))));
            canvas.EdgeInside(stone, Stone.Darker(0.5f).Opacity(0.6f), y: -10, blur: 10);
        }

        // The cracks follow the outlines above and have to move with them.
        using var cracks = Shapes.Drawn("M96 -4 L88 26 L104 44 M88 26 L70 36 M254 62 L228 68 L218 84", box.At(0, 0));
        canvas.Stroke(cracks, Stone.Darker(0.45f), 3);
        foreach (var angle in (ReadOnlySpan<float>)[-50, -5, 45])
            Foliage.Leaf(canvas, box.At(0.14f, 1.04f), 42, angle, Foliage.Fresh);
    }

    public static void PaintFinish(SKCanvas canvas, Look look, SKRect box)
    {
        var side = box.Width / 6;
        for (var i = 0; i < 18; i++)
        {
            using var square = Shapes.Rectangle(Geometry.Box(i % 6 * side, i / 6 * side, side, side));
            // Adding the row number shifts the colours by one in each row. Square 6 starts the
            // second row and gives 7, odd, while square 0 above it is even; with i alone, six
            // columns would make stripes.
            canvas.Fill(square, (i + i / 6) % 2 == 0 ? look.Skin.Paper.Top : look.Skin.Alert.Deep);
        }
    }
}
