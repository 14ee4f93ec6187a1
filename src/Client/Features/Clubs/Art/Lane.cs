/*
 * Paints the race track of the clubs and the pieces that go on it. Paint makes the whole
 * background from back to front: distance, road, gate, then light and shade over them. Mire and
 * Meadow cover a given stretch of road for the clubs at risk and the clubs in line to rise, while
 * Barrow and Wheel draw the vehicle in two parts. Scattered details come from random numbers with
 * fixed seeds, so a repaint gives the same picture; adding or moving a draw changes all that
 * follow it from the same dice.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The orchard lane on which clubs race: from a muddy end on the left to a sunlit gate on the right.</summary>
static class Lane
{
    /// <summary>The part of the picture's height that lies above the road.</summary>
    public const float Verge = 0.3f;

    const float Corner = 28;

    static readonly Scenery Summer = new(Season.Summer, Hour.Golden);
    static readonly SKColor Mud = Hex("#5A3A22"), Sunlight = Hex("#FFF0A0");

    public static void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var picture = Shapes.Rounded(box, Corner);
        // Ends 16 above the bottom, so a strip of the grass from PaintDistance stays visible below
        // the road.
        var road = box with { Top = box.At(0, Verge).Y, Bottom = box.Bottom - 16 };
        canvas.Within(picture, () =>
        {
            PaintDistance(canvas, box, road.Top);
            PaintRoad(canvas, road);
            // The gate fits under the picture's top edge and is capped at 190. In a box 600 high
            // the road starts at 180, so the gate is 174 high, with its foot 8 into the road.
            PaintGate(canvas, look, new(box.Right - 118, road.Top + 8), Math.Min(road.Top - box.Top - 6, 190));

            // The sun stands behind the gate, and the other end lies under a cloud.
            var sun = new SKPoint(box.Right - 118, road.Top - 40);
            // Screen can only lighten, so the glow brightens gate and road without hiding their
            // details.
            canvas.Fill(picture, blend: SKBlendMode.Screen,
                gradient: Gradient.Around(sun, 380, (0, Sunlight.Opacity(0.55f)), (1, Sunlight.Opacity(0))));
            canvas.Fill(picture,
                Gradient.Across(box.At(0, 0), box.At(0.4f, 0), (0, Hex("#1C2C44", 0.38f)), (1, Hex("#1C2C44", 0))));
        });
        // Edge and border come after the clipping, which would cut off the outer half of the
        // border.
        canvas.EdgeInside(picture, look.Skin.Shadow.Opacity(0.45f), y: 5, blur: 10);
        canvas.Stroke(picture, look.Skin.Paper.Bottom, 5);
    }

    /// <summary>
    /// The end of the lane for clubs that are about to fall: wet earth with puddles, up to a ragged edge.
    /// </summary>
    public static void Mire(SKCanvas canvas, Look look, SKRect box)
    {
        var dice = new Random(3);
        using var blots = Shapes.Build(path =>
        {
            // The rectangle stops 24 short of the right edge, and the ovals over it end between 9
            // short of that edge and 8.5 past it. That makes the edge ragged, and the clip below
            // cuts what sticks out.
            path.AddRect(box with { Right = box.Right - 24 });
            // The ovals are 44 high at steps of 34, so they overlap and leave no gaps in the edge.
            for (var y = box.Top + 22; y < box.Bottom; y += 34)
                path.AddOval(BoxAround(new(box.Right - 34, y), 50 + dice.Next(36), 44));
        });
        using var road = Shapes.Rectangle(box);
        canvas.Within(road, () =>
        {
            canvas.Fill(blots, Mud.Opacity(0.85f), blur: 3);
            // One puddle every 52, its centre in the left three quarters, to keep most of the
            // water away from the ragged edge.
            for (var y = box.Top + 30; y < box.Bottom - 10; y += 52)
                Puddle(canvas, new(box.At(dice.NextSingle() * 0.75f, 0).X, y), 46 + dice.Next(44));
        });
    }

    /// <summary>
    /// The end of the lane for clubs that are about to rise: a meadow in the sun, behind a chalk line.
    /// </summary>
    public static void Meadow(SKCanvas canvas, Look look, SKRect box)
    {
        var dice = new Random(5);
        using var lawn = Shapes.Rectangle(box);
        canvas.Fill(lawn, Gradient.Across(box.At(0, 0), box.At(1, 0), (0, Hex("#9CD05A")), (1, Hex("#E6EE86"))));
        // One flower for each 2600 square units keeps the density the same at any size: a box of
        // 300 by 520 gets 60.
        for (var i = 0; i < box.Width * box.Height / 2600; i++)
        {
            var at = box.Shrunk(16).At(dice.NextSingle(), dice.NextSingle());
            // The step of 1.257 is a fifth of a full turn in radians, which spreads the five
            // petals evenly.
            using var petals = Shapes.Circles(
                Enumerable.Range(0, 5).Select(leaf => (OnCircle(at, 5, leaf * 1.257f), 3.6f)));
            using var heart = Shapes.Circle(at, 3);
            canvas.Fill(petals, White.Opacity(0.9f));
            canvas.Fill(heart, Heraldry.Gold.Deep);
        }

        // Dashes of 24 at steps of 36 leave gaps of 12. They straddle the left edge, from 4
        // outside it to 5 inside, so this part must not be clipped to the box.
        for (var y = box.Top + 4; y < box.Bottom - 20; y += 36)
        {
            using var dash = Shapes.Pill(Box(box.Left - 4, y, 9, 24));
            canvas.Fill(dash, White.Opacity(0.92f));
        }
    }

    /// <summary>A wheelbarrow seen from the side, without its wheel. It fills a box of 130 by 70.</summary>
    public static void Barrow(SKCanvas canvas, Look look, SKRect box, bool isOwn)
    {
        var wood = look.Skin.Wood;
        // Only the box's upper left corner is used, so a larger box moves the barrow but doesn't
        // enlarge it.
        var corner = box.At(0, 0);
        using var frame = Shapes.Drawn("M2 14 L42 42 L100 52 M44 42 L36 67", corner);
        canvas.Stroke(frame, wood.Lip.Darker(0.3f), 10);
        canvas.Stroke(frame, wood.Deep, 5);

        using var sharp = Shapes.Drawn("M30 8 H124 L102 40 H44 Z", corner);
        // Thickening rounds the tub's sharp corners, and simplifying then leaves a single outline
        // for the stroke and the surface.
        using var soft = sharp.Thickened(4);
        using var tub = soft.Simplify();
        canvas.Stroke(tub, isOwn ? look.Skin.Alert.Lip : wood.Lip, 5);
        if (isOwn)
            Surfaces.Enamel(canvas, look.Skin.Alert, tub);
        else
            Surfaces.WoodBoard(canvas, look, tub);
    }

    /// <summary>
    /// Expects a square box: the tyre follows both sides, but the spokes take their length from the
    /// width alone.
    /// </summary>
    public static void Wheel(SKCanvas canvas, Look look, SKRect box)
    {
        using var tyre = Shapes.Oval(box.Shrunk(3));
        using var spokes = Shapes.Build(path =>
        {
            for (var i = 0; i < 3; i++)
            {
                path.MoveTo(OnCircle(box.Centre, box.Width / 2 - 4, i * MathF.PI / 3));
                // The negative radius gives the opposite point of the rim, so three lines through
                // the hub make six spokes.
                path.LineTo(OnCircle(box.Centre, 4 - box.Width / 2, i * MathF.PI / 3));
            }
        });
        canvas.Fill(tyre, look.Skin.Wood.Light);
        canvas.Stroke(spokes, look.Skin.Wood.Lip, 3);
        canvas.Stroke(tyre, look.Skin.Wood.Lip.Darker(0.4f), 6);
    }

    static void PaintDistance(SKCanvas canvas, SKRect box, float roadTop)
    {
        var sky = box with { Bottom = roadTop };
        var dice = new Random(11);
        using var all = Shapes.Rectangle(box);
        canvas.Fill(all, Gradient.Down(sky, (0, Hex("#6CC0DC")), (0.6f, Hex("#FFEFC0"))));

        using var hills = Shapes.Build(path =>
        {
            // Both ovals have their centres below the horizon, so only their tops show as hills,
            // at about 40% and 50% of the sky's height.
            path.AddOval(BoxAround(sky.At(0.18f, 1.05f), box.Width * 0.9f, sky.Height * 1.3f));
            path.AddOval(BoxAround(sky.At(0.72f, 1.1f), box.Width * 0.95f, sky.Height * 1.2f));
        });
        canvas.Fill(hills, Gradient.Down(sky, Hex("#B8D89A"), Hex("#7CB46A")));
        using var grass = Shapes.Rectangle(box with { Top = sky.At(0, 0.8f).Y });
        canvas.Fill(grass, Gradient.Down(box, Hex("#8CC458"), Hex("#4E9440")));

        var height = Math.Min(sky.Height * 0.72f, 170);
        // Trees stop 250 before the right edge, where the gate's open wings reach up to about 228
        // from it. The step of 0.86 of the height lets neighbours stand close.
        for (var x = box.Left + 40; x < box.Right - 250; x += height * 0.86f)
        {
            var foot = new SKPoint(x + dice.Next(-12, 12), sky.At(0, 0.88f).Y + dice.Next(8));
            var size = height * (0.86f + 0.2f * dice.NextSingle());
            // Trees bear more apples towards the gate: none at x = 40, five at x = 700.
            OrchardTree.Paint(canvas, Summer, foot, size, Summer.Flora.Trees[^1], apples: (int)(x / 130), dice);
        }
    }

    static void PaintRoad(SKCanvas canvas, SKRect road)
    {
        var dice = new Random(13);
        using var earth = Shapes.Rectangle(road);
        canvas.Fill(earth, Gradient.Across(road.At(0, 0), road.At(1, 0),
            (0, Hex("#8A6238")), (0.16f, Hex("#D2A868")), (1, Hex("#F2D694"))));
        canvas.EdgeInside(earth, Mud.Opacity(0.3f), y: 6, blur: 10);

        for (var y = road.Top + 46; y < road.Bottom - 10; y += 58)
        {
            using var rut = Shapes.Drawn($"M0 0 C300 {dice.Next(-14, 14)} 600 {dice.Next(-14, 14)} 1000 0", new(0, y));
            canvas.Stroke(rut, Mud.Opacity(0.13f), 9, blur: 4);
            // The puddles stay within 70 of the left edge, at the road's muddy end.
            Puddle(canvas, new(road.Left + dice.Next(10, 70), y + dice.Next(-8, 8)), 50 + dice.Next(40));
        }

        // A road 180 high gets 20 pebbles, dark and light in turn, from 7 to 13 wide and 5 to 7
        // high.
        for (var i = 0; i < road.Height / 9; i++)
        {
            var at = road.At(dice.NextSingle(), dice.NextSingle());
            using var pebble = Shapes.Oval(BoxAround(at, 7 + i % 7, 5 + i % 3));
            canvas.Fill(pebble, i % 2 == 0 ? Mud.Opacity(0.22f) : White.Opacity(0.35f));
        }
    }

    static void Puddle(SKCanvas canvas, SKPoint centre, float width)
    {
        using var water = Shapes.Oval(BoxAround(centre, width, width * 0.3f));
        // The fill covers the inner half of this stroke, which leaves a thin muddy rim.
        canvas.Stroke(water, Mud.Darker(0.25f).Opacity(0.7f), 5);
        canvas.Fill(water, Gradient.Down(water.Bounds, Hex("#6E8C9C"), Hex("#B4CCD0")));
    }

    /// <summary>The finish: an arch with open gates and bunting.</summary>
    static void PaintGate(SKCanvas canvas, Look look, SKPoint foot, float height)
    {
        // The gate's figures are drawn for a height of 100, with the foot at zero and negative
        // values going up.
        var scale = height / 100;
        using var opening = Shapes.Drawn("M-34 0 V-58 A34 34 0 0 1 34 -58 V0 Z", foot, scale);
        canvas.Fill(opening, Gradient.Down(opening.Bounds, Hex("#FFFBE0"), Hex("#FFD86A")));
        canvas.Within(opening, () => Rays.Paint(
            canvas, foot.Moved(0, -30 * scale), height, count: 12, White, White.Opacity(0.5f), time: 0));

        using var wings = Shapes.Drawn(
            "M-36 -38 L-58 -34 M-36 -12 L-58 -6 M-47 -46 V-1 M-57 -42 V2 "
            + "M36 -38 L58 -34 M36 -12 L58 -6 M47 -46 V-1 M57 -42 V2", foot, scale);
        using var arch = Shapes.Drawn("M-34 0 V-58 A34 34 0 0 1 34 -58 V0", foot, scale);
        // The wings come first so that the arch covers their hinges. Each timber gets a wider dark
        // stroke below the wood, which shows as an outline of 2 on both sides.
        foreach (var (timber, width) in new[] { (wings, 4 * scale), (arch, 9 * scale) })
        {
            canvas.Stroke(timber, look.Skin.Wood.Lip, width + 4);
            canvas.Stroke(timber, Gradient.Down(arch.Bounds, look.Skin.Wood.Light, look.Skin.Wood.Deep), width);
        }

        EnamelTone[] cloths = [Heraldry.Red, Heraldry.Azure, Heraldry.Green, Heraldry.Pink];
        foreach (var (i, cloth) in cloths.Index())
        {
            // Four pennants, 14 wide at steps of 14.5, run from -29 to 28.5 across the arch. The
            // middle two hang 3 lower, as if their line sagged.
            var corner = foot.Moved((i - 2) * 14.5f * scale, (i is 1 or 2 ? -60 : -63) * scale);
            using var pennant = Shapes.Drawn("M0 0 H14 L7 15 Z", corner, scale);
            canvas.Fill(pennant, cloth.Light);
        }
    }
}
