/*
 * Paints each picture by giving OrchardView a landscape and a callback that draws the path or
 * mountain. The shapes are SVG path texts in one small coordinate space, which Drawn turns into
 * paths fitted to the box. Both painters work only from their arguments and the constants here, so
 * they keep nothing between calls.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client;

/// <summary>Paints the pictures for the two difficulties: a path over a meadow, and a path up a mountain.</summary>
static class Trails
{
    // These outlines are 100 wide and 80 high.
    const string Stroll = "M26 82 C42 68 82 74 74 62 C68 54 48 56 56 47 L63 47 C60 54 86 52 90 64 C94 78 66 72 58 82 Z";
    const string Peak = "M6 82 L30 52 L38 56 L58 16 L70 40 L77 36 L102 82 Z";
    /// <summary>
    /// Shares the right ridge with Peak, from 58,16 to 102,82. Move those points in both.
    /// </summary>
    const string SunnySide = "M58 16 L70 40 L77 36 L102 82 L60 82 L68 62 L55 44 Z";
    /// <summary>
    /// The outer corners lie on Peak's edges: halfway from 58,16 to 38,56 is 48,36.
    /// </summary>
    const string Snow = "M58 16 L48 36 L54 33 L58 39 L63 32 L68 36 Z";
    static readonly SKColor Sand = Hex("#FBE7B6");

    public static void PaintStroll(SKCanvas canvas, Look look, SKRect box)
    {
        var vista = new Vista(SKRect.Create(420, 0, 620, 1440), new(Season.Summer, Hour.Golden));
        OrchardView.Paint(canvas, look, box, vista, horizon: 0.44f, meadow: 0.55f, things: () =>
        {
            using var way = Drawn(Stroll, box);
            canvas.Fill(way, Gradient.Down(way.Bounds, Sand, Hex("#E0B26C")));
        });
    }

    public static void PaintClimb(SKCanvas canvas, Look look, SKRect box)
    {
        var vista = new Vista(SKRect.Create(420, 0, 620, 1440), new(Season.Autumn, Hour.Sunset));
        OrchardView.Paint(canvas, look, box, vista, horizon: 0.6f, things: () =>
        {
            using var peak = Drawn(Peak, box);
            using var side = Drawn(SunnySide, box);
            using var snow = Drawn(Snow, box);
            // The order matters: the lit side covers part of the peak, and the snow covers both.
            canvas.Fill(peak, Gradient.Down(box, Hex("#7A5A8E"), Hex("#3A2A52")));
            canvas.Fill(side, Gradient.Down(box, Hex("#F2A07A"), Hex("#7E4660")));
            canvas.Fill(snow, Hex("#FFF3E6"));

            // Nearer turns of the path are wider.
            SKPoint[] turns =
                [new(34, 82), new(74, 73), new(44, 64), new(70, 55), new(52, 47), new(63, 39), new(58, 31)];
            // Seven points give six lines, with widths from 14 down to 4. Two more points would
            // bring the width to 0.
            foreach (var (turn, (from, to)) in turns.Zip(turns.Skip(1)).Index())
            {
                using var way = Drawn($"M{from.X} {from.Y} L{to.X} {to.Y}", box);
                canvas.Stroke(way, Sand, 14 - turn * 2);
            }
        });
    }

    /// <summary>
    /// Only the width sets the scale, so a box of other proportions crops the shape or leaves a
    /// gap.
    /// </summary>
    static SKPath Drawn(string outline, SKRect box) => Shapes.Drawn(outline, box.At(0, 0), box.Width / 100);
}
