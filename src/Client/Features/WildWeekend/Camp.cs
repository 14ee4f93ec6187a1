/*
 * Draws the camp scene in separate pieces: PaintView gives the still picture with tent and hearth,
 * while PaintGlow and PaintFlame are painted on their own, so that WildWeekendPopup can animate
 * them over it. The pieces share no state but the colours, and the place of the hearth here has to
 * agree with the one the popup uses. Within each piece, later shapes cover earlier ones, so the
 * order of the calls is part of the picture.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.WildWeekend;

/// <summary>Paints a tent and a fire in the orchard at night.</summary>
static class Camp
{
    static readonly SKColor Canvas = Hex("#F28A2E"), Shade = Hex("#8A2F1E"), Bark = Hex("#5A3020");

    static Vista Evening => OrchardView.Of(Season.Summer, Hour.Dusk, sunX: 905);

    public static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.46f, meadow: 0.66f, things: () =>
        {
            PaintTent(canvas, box.At(0.3f, 0.87f));
            PaintHearth(canvas, box.At(0.7f, 0.88f));
        });

    /// <summary>Paints the light that the fire throws around it.</summary>
    public static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        // Squeezes a circle as wide as the box into an oval as high as the box. For 470 by 216,
        // the radius of 235 shrinks to 108 vertically, and so does the centre's y.
        canvas.Scale(1, box.Height / box.Width);
        using var glow = Shapes.Circle(new(box.MidX, box.Width / 2), box.Width / 2);
        canvas.Fill(glow, Gradient.Around(new(box.MidX, box.Width / 2), box.Width / 2,
            (0, Hex("#FFB347", 0.75f)), (0.4f, Hex("#FF8A3A", 0.32f)), (1, Hex("#FF8A3A", 0))));
    }

    public static void PaintFlame(SKCanvas canvas, Look look, SKRect box)
    {
        // The outline stands on the origin and rises to -1.4, so it is scaled from the bottom
        // centre of the box. At size 0.7 the tip reaches 0.98 of the box's height; a size above
        // about 0.71 would leave the box.
        const string Tongue = "M0 0 C-0.62 0 -0.6 -0.5 -0.32 -0.78 C-0.3 -0.6 -0.2 -0.56 -0.14 -0.6 " +
            "C-0.2 -0.9 -0.02 -1.2 0.1 -1.4 C0.1 -1.1 0.5 -0.86 0.46 -0.42 C0.44 -0.14 0.26 0 0 0 Z";
        // Runs from the largest tongue to the smallest, since each one would hide a smaller one
        // painted before it.
        foreach (var (size, light, deep) in ((float, string, string)[])[
            (0.7f, "#FF9A3C", "#E2401E"), (0.48f, "#FFD65A", "#FF8A2A"), (0.26f, "#FFFBE0", "#FFDE6A")])
        {
            using var flame = Shapes.Drawn(Tongue, box.At(0.5f, 1), box.Height * size);
            canvas.Fill(flame, Gradient.Down(flame.Bounds, Hex(light), Hex(deep)));
        }
    }

    static void PaintTent(SKCanvas canvas, SKPoint foot)
    {
        canvas.Save();
        // From here to Restore, the coordinates count from the tent's foot, with negative y
        // upwards.
        canvas.Translate(foot);
        using var shadow = Shapes.Oval(new(-190, -14, 250, 26));
        canvas.Fill(shadow, Hex("#140A30", 0.5f), blur: 14);
        using var ropes = Shapes.Drawn("M-10 -224 L-206 10 M150 -196 L262 6");
        canvas.Stroke(ropes, Hex("#FFE9C0", 0.7f), 3);

        // Shares the edge from (-10, -224) to (128, 14) with the front below. Move both together,
        // or a gap opens between them.
        using var side = Shapes.Drawn("M-10 -224 Q70 -196 150 -196 L228 -4 Q170 10 128 14 Z");
        canvas.Fill(side, Gradient.Across(new(40, -100), new(220, -60), (0, Canvas.Towards(Shade, 0.5f)), (1, Shade)));
        using var seams = Shapes.Drawn("M62 -204 L168 8 M110 -198 L202 0");
        canvas.Stroke(seams, Shade.Darker(0.3f).Opacity(0.5f), 3);

        using var front = Shapes.Drawn("M-10 -224 L-158 6 Q-20 22 128 14 Z");
        canvas.Fill(front, Gradient.Down(front.Bounds, Hex("#FFC35A"), Canvas));
        canvas.EdgeInside(front, Hex("#FFF0B8", 0.8f), y: 4, blur: 4);
        using var door = Shapes.Drawn("M-10 -176 C-16 -100 -40 -40 -74 12 Q0 20 56 16 C22 -40 -4 -100 -10 -176 Z");
        canvas.Fill(door, Gradient.Around(new(-8, 0), 170, (0, Hex("#FFF6C8")), (0.45f, Hex("#FFB94A")), (1, Shade)));
        using var flap = Shapes.Drawn("M-10 -176 C-4 -100 22 -40 56 16 L88 15 C84 -30 40 -60 -10 -176 Z");
        canvas.DropShadow(flap, Shade.Opacity(0.5f), drop: 3, blur: 6);
        canvas.Fill(flap, Hex("#FFD98A"));
        // The outline comes last, so that the door and the flap don't cover it.
        canvas.Stroke(front, Shade.Opacity(0.7f), 3);
        canvas.Restore();
    }

    static void PaintHearth(SKCanvas canvas, SKPoint foot)
    {
        foreach (var (x, y, turn) in ((float, float, float)[])[(-8, -16, 16), (10, -16, -18), (0, -6, 2)])
        {
            // Each log is turned about its own middle. Without Save and Restore, the shifts and
            // turns would add up from log to log.
            canvas.Save();
            canvas.Translate(foot.Moved(x, y));
            canvas.RotateDegrees(turn);
            using var log = Shapes.Rounded(new(-74, -13, 74, 13), 13);
            canvas.Fill(log, Gradient.Down(log.Bounds, Hex("#B06A3A"), Bark));
            using var cut = Shapes.Oval(new(60, -12, 76, 12));
            canvas.Fill(cut, Hex("#F2C080"));
            canvas.Restore();
        }

        for (var stone = 0; stone < 7; stone++)
        {
            // Seven stones in steps of 30° span half a turn. The unit circle is stretched to 94
            // sideways and 24 vertically, which lays the arc flat on the ground.
            var at = Geometry.OnCircle(default, 1, MathF.PI * stone / 6);
            using var pebble = Shapes.Oval(Geometry.BoxAround(foot.Moved(-at.X * 94, at.Y * 24 + 2), 40, 28));
            canvas.Fill(pebble, Gradient.Down(pebble.Bounds, Hex("#D8C4B8"), Hex("#5E4A5E")));
        }
    }
}
