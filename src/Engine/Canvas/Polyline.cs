using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>A line through any number of points, with round joints and ends.</summary>
public sealed class Polyline : Graphic
{
    /// <summary>A colour that changes along the line is drawn as this many gradients at most.</summary>
    const int MostParts = 12;

    readonly List<SKPoint> points = [];
    readonly List<(SKPath Path, SKShader? Gradient)> parts = [];
    readonly SKPaint paint = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    SKColor start = SKColors.White, end = SKColors.White;
    float width = 10;

    public float Width
    {
        get => width;
        set
        {
            width = value;
            Redraw();
        }
    }

    /// <summary>The colour at the first point. Its opacity is that of the whole line.</summary>
    public SKColor Start
    {
        get => start;
        set
        {
            start = value;
            Forget();
        }
    }

    public SKColor End
    {
        get => end;
        set
        {
            end = value;
            Forget();
        }
    }

    /// <param name="through">Points around the object's pivot, in design units; y points up.</param>
    public void Set(ReadOnlySpan<Vector2> through)
    {
        points.Clear();
        foreach (var point in through)
            points.Add(new(point.X, -point.Y));
        Forget();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (points.Count < 2)
            return;
        if (parts.Count == 0)
            Build();

        // Where the parts of a translucent line overlap, it would be darker. So they are drawn opaque on one layer,
        // which is then faded.
        var alpha = Channel(opacity * start.Alpha);
        var isLayered = parts.Count > 1 && alpha < 255;
        paint.Color = (start == end ? start : SKColors.White).WithAlpha(alpha);
        if (isLayered)
        {
            canvas.SaveLayer(paint);
            paint.Color = SKColors.White;
        }

        paint.StrokeWidth = width;
        foreach (var (path, gradient) in parts)
        {
            paint.Shader = gradient;
            canvas.DrawPath(path, paint);
        }

        paint.Shader = null;
        if (isLayered)
            canvas.Restore();
    }

    protected internal override void OnDestroy()
    {
        Forget();
        paint.Dispose();
    }

    static byte Channel(float value) => (byte)Math.Clamp(MathF.Round(value), 0, 255);

    static SKColor Between(SKColor one, SKColor other, float at) => new(
        Channel(float.Lerp(one.Red, other.Red, at)),
        Channel(float.Lerp(one.Green, other.Green, at)),
        Channel(float.Lerp(one.Blue, other.Blue, at)));

    void Build()
    {
        var steps = points.Count - 1;
        var count = start == end ? 1 : Math.Min(steps, MostParts);
        using var path = new SKPathBuilder();

        for (var part = 0; part < count; part++)
        {
            var (first, last) = (steps * part / count, steps * (part + 1) / count);
            path.MoveTo(points[first]);
            for (var i = first + 1; i <= last; i++)
                path.LineTo(points[i]);

            var gradient = start == end ? null : SKShader.CreateLinearGradient(
                points[first], points[last],
                [Between(start, end, (float)first / steps), Between(start, end, (float)last / steps)],
                SKShaderTileMode.Clamp);
            parts.Add((path.Detach(), gradient));
        }
    }

    void Forget()
    {
        foreach (var (path, gradient) in parts)
        {
            path.Dispose();
            gradient?.Dispose();
        }

        parts.Clear();
        Redraw();
    }
}
