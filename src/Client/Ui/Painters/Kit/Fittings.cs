using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>Things from a farmhouse, made of oak and brass like the chests.</summary>
public static class Fittings
{
    const int Teeth = 8;

    static readonly SKPoint Middle = new(256, 250);
    static readonly SKColor Bronze = Hex("#8A5010");

    public static void Gear(SKCanvas canvas)
    {
        using var teeth = Shapes.Polygon([.. Enumerable.Range(0, Teeth).SelectMany(tooth =>
            new (float Turn, float Radius)[] { (-0.28f, 160), (-0.16f, 218), (0.16f, 218), (0.28f, 160) }
                .Select(corner => OnCircle(Middle, corner.Radius, (tooth + corner.Turn) * MathF.Tau / Teeth)))]);
        using var rounded = teeth.Thickened(10);
        using var hole = Shapes.Circle(Middle, 58);
        using var wheel = rounded.Op(hole, SKPathOp.Difference);
        canvas.DropShadow(wheel, Bronze, drop: 18, blur: 0);
        Brass(canvas, wheel);

        using var hub = Shapes.Circle(Middle, 112);
        canvas.Stroke(hub, Bronze.Opacity(0.55f), 16);
        using var gleam = Shapes.Build(path => path.AddArc(BoxAround(Middle, 276, 276), -80, 70));
        canvas.Stroke(gleam, White.Opacity(0.8f), 10, blur: 4);
    }

    public static void Door(SKCanvas canvas)
    {
        var oak = Skins.Orchard.Wood with { Light = Hex("#F0A857"), Deep = Hex("#B8652A") };
        using var frame = Shapes.Drawn("M76 484 V204 A180 180 0 0 1 436 204 V484 Z");
        canvas.Fill(frame, Gradient.Down(frame.Bounds, Hex("#8E5224"), Hex("#5E3012")));
        using var leaf = Shapes.Drawn("M108 484 V206 A148 148 0 0 1 404 206 V484 Z");
        canvas.Fill(leaf, Gradient.Across(new(108, 484), new(404, 60), (0, oak.Deep), (1, oak.Light)));
        Grain.Along(canvas, leaf, oak, upright: true);
        using var joints = Shapes.Drawn("M182 40 V484 M256 40 V484 M330 40 V484");
        canvas.Within(leaf, () => canvas.Stroke(joints, oak.Line.Opacity(0.7f), 7));
        canvas.EdgeInside(leaf, Hex("#2A1206", 0.6f), y: 12, blur: 16);

        using var pane = Shapes.Circle(new(256, 170), 50);
        canvas.Fill(pane, Gradient.Down(pane.Bounds, Hex("#FFF8D0"), Hex("#FFC64A")));
        using var bars = Shapes.Drawn("M256 120 V220 M206 170 H306");
        canvas.Stroke(bars, oak.Line, 8);
        canvas.Stroke(pane, oak.Line, 12);

        using var upper = Shapes.Pill(Box(92, 254, 130, 32));
        using var lower = Shapes.Pill(Box(92, 400, 130, 32));
        using var knob = Shapes.Circle(new(358, 338), 26);
        foreach (var fitting in new[] { upper, lower, knob })
        {
            canvas.DropShadow(fitting, Hex("#2A1206", 0.6f), drop: 6, blur: 6);
            Brass(canvas, fitting);
        }
    }

    static void Brass(SKCanvas canvas, SKPath shape)
    {
        canvas.Fill(shape, Gradient.Across(shape.Bounds.At(0.2f, 1), shape.Bounds.At(0.8f, 0),
            (0, Hex("#D98512")), (0.55f, Hex("#F9C246")), (1, Hex("#FFEFA6"))));
        canvas.EdgeInside(shape, Hex("#FFF6C8", 0.9f), y: 6, blur: 4);
        canvas.EdgeInside(shape, Bronze.Opacity(0.5f), y: -6, blur: 8);
    }
}
