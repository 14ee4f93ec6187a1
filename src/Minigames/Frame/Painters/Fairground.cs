using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>Paints the harvest fair in the orchard: tents on the meadow, and strings of pennants.</summary>
public static class Fairground
{
    static readonly SKColor[] Pennants = [Hex("#E2492F"), Hex("#FFC83A"), Hex("#1F9A96"), Hex("#FFF4DC")];

    /// <summary>Paints the fair into the landscape behind every minigame.</summary>
    public static void Paint(SKCanvas canvas, Vista vista)
    {
        var ground = vista.Horizon;
        var foot = vista.View.Bottom;
        Stand(canvas, Tent.Honey, new(690, ground + 170), 130);
        Stand(canvas, Tent.Plum, new(330, ground + 210), 160);
        Stand(canvas, Tent.Teal, new(960, foot - 150), 340);
        Stand(canvas, Tent.Red, new(100, foot - 50), 440);

        var top = vista.View.Top;
        for (var x = 540 - 540 * MathF.Ceiling((540 - vista.Left) / 540); x < vista.Right; x += 540)
            Bunting(canvas, new(x, top + 214), new(x + 540, top + 214), sag: 70, size: 50, opacity: 0.9f);
    }

    /// <summary>Paints the orchard with more or less sky than the usual half of the screen.</summary>
    /// <param name="horizon">The part of the box's height that lies above the horizon.</param>
    public static void PaintLand(SKCanvas canvas, SKRect box, Scenery scenery, float horizon, float sunX)
    {
        var beside = (box.Width - Screen.CanvasWidth) / 2;
        canvas.Translate(beside, 0);
        var height = box.Height * horizon / Vista.SkyShare;
        var vista = new Vista(new(-beside, 0, box.Width - beside, height), scenery, sunX);
        Orchard.Paint(canvas, vista);
        using var ground = Shapes.Rectangle(new(-beside, height - 2, box.Width - beside, box.Height));
        if (height < box.Height)
            canvas.Fill(ground, vista.Flora.Ground);
    }

    /// <summary>Paints pennants on a string that hangs between two points.</summary>
    public static void Bunting(SKCanvas canvas, SKPoint from, SKPoint to, float sag, float size, float opacity = 1)
    {
        using var line = Shapes.Build(path =>
        {
            path.MoveTo(from);
            path.QuadTo((from.X + to.X) / 2, (from.Y + to.Y) / 2 + 2 * sag, to.X, to.Y);
        });
        using var measure = new SKPathMeasure(line);
        var count = (int)(measure.Length / (size * 1.2f));
        for (var i = 0; i < count; i++)
        {
            measure.GetPositionAndTangent(measure.Length * (i + 0.5f) / count, out var at, out var along);
            var half = new SKPoint(along.X * size / 2, along.Y * size / 2);
            var down = size * 1.1f;
            using var pennant = Shapes.Polygon(at - half, at + half, at.Moved(-along.Y * down / 2, along.X * down));
            var colour = Pennants[i % Pennants.Length].Opacity(opacity);
            canvas.Fill(pennant, Gradient.Down(pennant.Bounds, colour, colour.Darker(0.14f)));
        }

        canvas.Stroke(line, Hex("#FFF0C8", opacity), size * 0.07f);
    }

    public static void Stand(SKCanvas canvas, Tent tent, SKPoint foot, float width)
    {
        using var shadow = Shapes.Oval(Geometry.BoxAround(foot.Moved(-width * 0.08f, 0), width * 1.15f, width * 0.14f));
        canvas.Fill(shadow, Hex("#1E2A10", 0.4f), blur: width * 0.05f);
        tent.Paint(canvas, foot, width);
    }
}
