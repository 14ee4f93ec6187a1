/*
 * Outlines a band around the letters of the word being taught, behind them on the wheel.
 * OnTeaching builds it from the wheel's path for the answer and fades it in. OnWordFound fades it
 * out and destroys it, and OnDisable destroys one that is still alive.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The lesson of Glyphora's sibling products, which also frames the word's letters on the wheel.</summary>
public class SiblingFTUXDemoWindow : FTUXDemoWindow
{
    const float FrameRadius = 98;

    SceneObject? wheelFrame;

    protected override void OnDisable()
    {
        wheelFrame.Alive()?.Destroy();
        base.OnDisable();
    }

    protected override void OnTeaching(LineWord line)
    {
        var wheel = Pan.Instance!;
        // Y is negated because it points down on a Skia canvas.
        SKPoint[] way =
            [.. wheel.GetWayOf(line.Answer)!.Select(wheel.Letters.FromWorld).Select(at => new SKPoint(at.X, -at.Y))];
        wheelFrame = new SceneObject("Wheel frame", wheel.Letters)
        {
            SiblingIndex = 0, Size = new(2 * (way.Max(point => point.Length) + FrameRadius)),
        };
        wheelFrame.Add(new Painting((canvas, look, box) => PaintWheelFrame(canvas, look, box, way), margin: 40));
        wheelFrame.Fade(1, 0.5f, from: 0);
    }

    protected override void OnWordFound(string word)
    {
        // Destroy is bound to the present frame here, so one that OnTeaching assigns during the
        // fade is left alone.
        wheelFrame.Alive()?.Fade(0, 0.15f).Then(wheelFrame!.Destroy);
        base.OnWordFound(word);
    }

    static void PaintWheelFrame(SKCanvas canvas, Look look, SKRect box, SKPoint[] way)
    {
        using var pen = new SKPaint
        {
            IsStroke = true, StrokeWidth = 2 * FrameRadius,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        using var line = Shapes.Build(path => path.AddPoly([.. way.Select(point => point + box.Centre)], false));
        using var band = pen.GetFillPath(line);
        // Merges the overlaps where the path bends or crosses itself, so that no outline runs
        // through the band.
        using var edge = band.Simplify();
        Outline(canvas, edge, look.Skin.Price.Deep);
    }
}
