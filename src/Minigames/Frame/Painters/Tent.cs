/*
 * Paints a fair tent from vector shapes, in one of four ready colour sets or any other pair of
 * colours. Paint moves and scales the canvas, then calls the four part painters, which all draw in
 * the same 200-unit space with the foot at (0, 0) and negative y upwards. Their order matters,
 * because each covers the loose ends of those before it. Walls and roof share Edge for their
 * stripes and Round for their shading.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>A round tent of striped cloth, with a pennant on its pole and lamplight in its door.</summary>
public sealed record Tent(SKColor Cloth, SKColor Pennant)
{
    public const string Picture = "fair-tent";

    public static readonly Tent Red = new(Hex("#E2492F"), Hex("#FFC83A")),
        Teal = new(Hex("#1F9A96"), Hex("#E2492F")),
        Plum = new(Hex("#8E4FA8"), Hex("#FFC83A")),
        Honey = new(Hex("#F0A21E"), Hex("#1F9A96"));

    // The tent is painted 200 wide and 200 high, standing on (0, 0).
    const int Stripes = 7;
    const float Eaves = -86, Peak = -168, Reach = 100, Wall = 86;

    static readonly SKColor Linen = Hex("#FFF4DC"), Shade = Hex("#4A1C14");

    /// <summary>
    /// The scale is 464 / 200 = 2.32, so the pole's tip at -198 lands near y = 27.
    /// </summary>
    public static void PaintPicture(SKCanvas canvas) => Red.Paint(canvas, new(256, 486), width: 464);

    public void Paint(SKCanvas canvas, SKPoint foot, float width)
    {
        canvas.Save();
        // Moving comes before scaling, so that foot stays in the caller's units and isn't scaled
        // too.
        canvas.Translate(foot);
        canvas.Scale(width / (2 * Reach));
        PaintWalls(canvas);
        PaintDoor(canvas);
        PaintPennant(canvas);
        // The roof comes last: its hem hangs to about -69 and hides the walls' top at -90, the
        // door's tip at -74 and the foot of the pole.
        PaintRoof(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// Where a stripe begins, from -1 to 1. The tent is round, so the stripes get narrower towards its sides.
    /// </summary>
    static float Edge(int stripe) => -MathF.Cos(float.Lerp(0.35f, MathF.PI - 0.35f, (float)stripe / Stripes)) / 0.94f;

    /// <summary>Shades a part of the tent so that it looks round. The sun is on the right.</summary>
    static void Round(SKCanvas canvas, SKPath shape) => canvas.Fill(shape, Gradient.Across(
        new(-Reach, 0), new(Reach, 0), (0, Shade.Opacity(0.34f)), (0.55f, Shade.Opacity(0)), (1, Glow.Opacity(0.22f))));

    static void PaintDoor(SKCanvas canvas)
    {
        using var door = Shapes.Drawn("M0 -74 C-4 -40 -18 -16 -34 3 Q0 6 34 3 C18 -16 4 -40 0 -74 Z");
        canvas.Fill(door, Gradient.Around(new(0, 0), 70, (0, Hex("#FFCB5C")), (0.5f, Hex("#B5532A")), (1, Shade)));
        // The inner edges of the flaps repeat the door's two curves. Change both paths together,
        // or gaps appear between cloth and light.
        using var flaps = Shapes.Drawn(
            "M0 -74 C-4 -40 -18 -16 -34 3 L-42 -20 Q-14 -38 0 -74 M0 -74 C4 -40 18 -16 34 3 L42 -20 Q14 -38 0 -74");
        canvas.DropShadow(flaps, Shade.Opacity(0.35f), drop: 2, blur: 4);
        canvas.Fill(flaps, Hex("#FFD76A"));
    }

    SKColor Stripe(int index) => index % 2 == 0 ? Cloth : Linen;

    void PaintWalls(SKCanvas canvas)
    {
        using var walls = Shapes.Drawn("M-80 -90 H80 Q80 -40 88 -3 Q0 10 -88 -3 Q-80 -40 -80 -90 Z");
        canvas.Within(walls, () =>
        {
            for (var i = 0; i < Stripes; i++)
            {
                // Each stripe runs on to the right end and the next one paints over it, so no gaps
                // can open between them. The left edge leans from 80 at the top to 90 at the
                // bottom, like the walls.
                using var stripe = Shapes.Polygon(
                    new(Edge(i) * (Wall - 6), -92), new(Reach, -92), new(Reach, 10), new(Edge(i) * (Wall + 4), 10));
                // The index is shifted by one, so linen hangs below each coloured gore and cloth
                // below each linen one.
                canvas.Fill(stripe, Stripe(i + 1));
            }
        });
        Round(canvas, walls);
        canvas.EdgeInside(walls, Shade.Opacity(0.45f), y: 26, blur: 14);
    }

    void PaintPennant(SKCanvas canvas)
    {
        using var pole = Shapes.Drawn("M0 -160 V-198");
        canvas.Stroke(pole, Hex("#7A4A22"), 4);
        using var pennant = Shapes.Drawn("M2 -198 C14 -201 24 -190 40 -191 C28 -182 16 -183 2 -177 Z");
        canvas.Fill(pennant, Pennant);
    }

    void PaintRoof(SKCanvas canvas)
    {
        // The list keeps the built paths. A lazy query would build them anew for the loop, and
        // those given to Union would not be disposed of.
        var gores = Enumerable.Range(0, Stripes).Select(i => Shapes.Build(path =>
        {
            // The middle gore goes from about -18 to 18, while the first goes only from -100 to
            // -81.
            var (left, right) = (Edge(i) * Reach, Edge(i + 1) * Reach);
            path.MoveTo(0, Peak);
            path.QuadTo(left * 0.35f, Eaves - 26, left, Eaves);
            path.CubicTo(left, Eaves + 22, right, Eaves + 22, right, Eaves);
            path.QuadTo(right * 0.35f, Eaves - 26, 0, Peak);
        })).ToList();
        using var roof = Shapes.Union(gores);
        canvas.Fill(roof, Cloth);
        foreach (var (index, gore) in gores.Index())
        {
            canvas.Fill(gore, Stripe(index));
            gore.Dispose();
        }

        Round(canvas, roof);
        using var cord = Shapes.Drawn("M-99 -86 H99");
        canvas.Stroke(cord, Hex("#FFD76A"), 3.5f);
        using var knob = Shapes.Circle(new(0, Peak + 2), 6);
        canvas.Fill(knob, Hex("#FFC83A"));
    }
}
