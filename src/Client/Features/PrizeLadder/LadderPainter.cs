/*
 * Paints the parts of the prize ladder: the scene with its rungs and rails, the price tags, and
 * the pointer, leaf, halo and check mark. LadderView passes most of these methods to Painting or
 * Particles objects, while PrizeLadderStep calls PriceTag itself. RungY is what joins picture and
 * objects: the ladder here and the tags and pointers in LadderView take their heights from it, so
 * a change moves them together. Nothing is kept between calls.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>Paints a wooden ladder that leans against a tree, and what hangs on it.</summary>
static class LadderPainter
{
    /// <summary>The distance between two rungs.</summary>
    public const float Pitch = 82;

    /// <summary>The height of a rung, measured upwards from the middle of the picture.</summary>
    public static float RungY(int step) => (step - 4.5f) * Pitch;

    public static void Scene(SKCanvas canvas, Look look, SKRect box)
    {
        var scenery = look.Skin.Scenery ?? default;
        using var window = Shapes.Rounded(box, look.Skin.Corners.Row);
        // Clips the scenery to the rounded window, since the hill is almost twice as wide as the
        // box.
        canvas.Within(window, () =>
        {
            canvas.Fill(window, Gradient.Down(box, scenery.Light.Sky));
            var (shade, lit) = scenery.Flora.Grass;
            // The centre lies below the box at 1.1 of its height and the hill is 0.5 high, so its
            // top is at 0.85, just above the tree's point at 0.9.
            var hill = BoxAround(box.At(0.5f, 1.1f), box.Width * 1.9f, box.Height * 0.5f);
            using var knoll = Shapes.Oval(hill);
            canvas.Fill(knoll, Gradient.Down(hill, (0, lit), (0.35f, shade)));
            GreatTree.Paint(canvas, look, scenery, box.At(0.5f, 0.9f), box.Height * 0.86f);
            Ladder(canvas, look, box);
        });
        // Stroked outside the clip, which would otherwise cut off the outer half of the frame.
        canvas.Stroke(window, look.Skin.Wood.Deep, 6);
    }

    /// <param name="state">
    /// Below 0 for a rung that the player has climbed, 0 for the next one, above 0 for those to come.
    /// </param>
    public static void PriceTag(SKCanvas canvas, Look look, SKRect box, int coins, int state)
    {
        var tone = state < 0 ? look.Skin.Primary : state == 0 ? look.Skin.Price : look.Skin.Quiet;
        // The tag tapers to a tip at the left edge; its straight edges begin 26 further right.
        var point = box.Left + 26;
        var hole = new SKPoint(box.Left + 22, box.MidY);
        using var label = Shapes.Polygon(
            new(box.Left, box.MidY), new(point, box.Top), new(box.Right, box.Top), new(box.Right, box.Bottom),
            new(point, box.Bottom));
        using var tag = label.Thickened(4);
        // Painted before the shadow and the tag, so that the glow shows just around the edge of
        // the next rung's tag.
        if (state == 0)
            canvas.Stroke(tag, Palette.Glow, 22, blur: 12);
        canvas.DropShadow(tag, look.Skin.Shadow.Opacity(0.45f), drop: 5, blur: 6);
        Surfaces.Enamel(canvas, tone, tag);
        using var eye = Shapes.Circle(hole, 5);
        canvas.Fill(eye, look.Skin.Wood.Deep);

        // In a tag 176 wide, the coin is at 22 + 36 = 58 and the number at 176 - 48 = 128. The 70
        // between them hold half the coin, 22, and half the number's room, 40.
        look.Pictures.Show(canvas, "coin", hole.Moved(36, 0), 44);
        var style = look.Skin.Heading with { Color = state < 0 ? tone.Letters : look.Skin.Ink };
        look.Letters.Write(canvas, $"{coins}", new(box.Right - 48, box.MidY + 1), style, room: 80);
    }

    /// <summary>Paints the pointer, which points to the right.</summary>
    public static void Pointer(SKCanvas canvas, Look look, SKRect box)
    {
        // One drawing serves both sides: LadderView mirrors the pointer on the right with a scale
        // of -1, so that both point at the ladder.
        using var corners = Shapes.Polygon(box.At(0.1f, 0.1f), box.At(0.95f, 0.5f), box.At(0.1f, 0.9f));
        using var arrow = corners.Thickened(6);
        canvas.DropShadow(arrow, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 8);
        // The enamel then covers the inner half of this line, which leaves an outline about 5
        // wide.
        canvas.Stroke(arrow, look.Skin.Chalk, 10);
        // A skin without scenery doesn't match the pattern and so gets the Alert colour.
        var isAmongRedLeaves = look.Skin.Scenery is { Season: Season.Autumn };
        Surfaces.Enamel(canvas, isAmongRedLeaves ? look.Skin.Primary : look.Skin.Alert, arrow);
    }

    public static void Leaf(SKCanvas canvas, SKRect box)
    {
        // White because LadderView gives the particles tints, which colour the leaves.
        using var leaf = Shapes.Drawn(GreatTree.Leaf, box.Centre, box.Width / 2);
        canvas.Fill(leaf, SKColors.White);
    }

    /// <summary>
    /// The time is fixed at 0, so the rays stand still.
    /// </summary>
    public static void Halo(SKCanvas canvas, Look look, SKRect box) =>
        Rays.Paint(canvas, box.Centre, box.Width / 2, 12, look.Skin.Price.Deep, look.Skin.Price.Light, time: 0);

    public static void Check(SKCanvas canvas, Look look, SKRect box)
    {
        using var disc = Shapes.Circle(box.Centre, box.Width / 2);
        Surfaces.Enamel(canvas, look.Skin.Primary, disc);
        LineIcon.Check.Paint(canvas, box.Centre, box.Width * 0.8f, look.Skin.Primary.Letters);
    }

    static void Ladder(SKCanvas canvas, Look look, SKRect box)
    {
        const float foot = 178, head = 136, rail = 15; // half widths: the ladder is narrower at its top
        var top = box.Top + 26;
        var bottom = box.Bottom - 14;
        // Rungs come before the rails, which then cover them where they cross.
        for (var step = 0; step < PrizeLadderEcon.GroupSize; step++)
        {
            // RungY counts upwards but the canvas downwards, hence the minus: step 0 is 369 below
            // the middle and step 9 is 369 above it.
            var y = box.MidY - RungY(step);
            // The extra 50 takes the rung 25 past the middle of each rail. A rail is 15 to each
            // side, so 10 of the rung stick out.
            Board(Shapes.Rounded(BoxAround(new(box.MidX, y), 2 * Half(y) + 50, 24), 10));
        }

        foreach (var side in (int[])[-1, 1])
        {
            var upper = box.MidX + side * head;
            var lower = box.MidX + side * foot;
            Board(Shapes.Polygon(
                new(upper - rail, top), new(upper + rail, top), new(lower + rail, bottom), new(lower - rail, bottom)));
        }

        // Gives 136 at the top and 178 at the bottom. In a box 900 high, the lowest rung is 793 /
        // 860 of the way down, which makes about 175.
        float Half(float y) => float.Lerp(head, foot, (y - top) / (bottom - top));

        void Board(SKPath shape)
        {
            // Takes over the path and disposes of it, so callers pass a new one and don't use it
            // afterwards.
            using var board = shape;
            canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.55f), drop: 10, blur: 10);
            Surfaces.WoodBoard(canvas, look, board);
        }
    }
}
