/*
 * Builds an outlined band around a word's letters on the wheel. Add takes the letters' places once
 * and hands them to Paint, so the band doesn't follow letters that move later. It keeps no
 * reference to the frame, so removing it is up to the caller.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Frames the letters of a word on the wheel, in the order in which they are swept.</summary>
static class WheelFrame
{
    const float Radius = 98;

    public static SceneObject Add(Pan wheel, string word)
    {
        SKPoint[] way =
            [.. wheel.GetWayOf(word)!.Select(wheel.Letters.FromWorld).Select(at => new SKPoint(at.X, -at.Y))];
        // A farthest letter 200 from the centre gives 2 * (200 + 98) = 596, enough for the band in
        // any direction.
        var frame = new SceneObject("Wheel frame", wheel.Letters)
        {
            SiblingIndex = 0, Size = new(2 * (way.Max(point => point.Length) + Radius)),
        };
        frame.Add(new Painting((canvas, look, box) => Paint(canvas, look, box, way), margin: 40));
        return frame;
    }

    static void Paint(SKCanvas canvas, Look look, SKRect box, SKPoint[] way)
    {
        using var pen = new SKPaint
        {
            IsStroke = true, StrokeWidth = 2 * Radius,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        using var line = Shapes.Build(path => path.AddPoly([.. way.Select(point => point + box.Centre)], false));
        using var band = pen.GetFillPath(line);
        using var edge = band.Simplify();
        FTUXDemoWindow.Outline(canvas, edge, look.Skin.Price.Deep);
    }
}
