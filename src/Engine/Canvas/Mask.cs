using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows what is below an object only within its rectangle. Corners may be round, edges soft.</summary>
public sealed class Mask : Clip
{
    static readonly SKColor[] FromNothing = [SKColors.Transparent, SKColors.Black];

    readonly SKPaint paint = new() { BlendMode = SKBlendMode.DstIn };
    float radius;
    Vector2 softness;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Redraw();
        }
    }

    /// <summary>
    /// How long things take to fade at the left and right edges, and at the upper and lower ones. Soft edges cost more
    /// than sharp ones, so leave them off where nothing crosses them.
    /// </summary>
    public Vector2 Softness
    {
        get => softness;
        set
        {
            softness = value;
            Redraw();
        }
    }

    bool IsSoft => softness.X > 0 || softness.Y > 0;

    public override void Begin(SKCanvas canvas, SKRect box)
    {
        if (radius > 0)
        {
            using var shape = new SKRoundRect(box, radius);
            canvas.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
        }
        else
        {
            canvas.ClipRect(box, SKClipOperation.Intersect, antialias: true);
        }

        if (IsSoft)
            canvas.SaveLayer(box, null);
    }

    public override void End(SKCanvas canvas, SKRect box)
    {
        if (!IsSoft)
            return;

        var (x, y) = (Math.Min(softness.X, box.Width / 2), Math.Min(softness.Y, box.Height / 2));
        Fade(canvas, SKRect.Create(box.Left, box.Top, x, box.Height), new(box.Left, 0), new(box.Left + x, 0));
        Fade(canvas, SKRect.Create(box.Right - x, box.Top, x, box.Height), new(box.Right, 0), new(box.Right - x, 0));
        Fade(canvas, SKRect.Create(box.Left, box.Top, box.Width, y), new(0, box.Top), new(0, box.Top + y));
        Fade(canvas, SKRect.Create(box.Left, box.Bottom - y, box.Width, y), new(0, box.Bottom), new(0, box.Bottom - y));
    }

    protected internal override void OnEnable() => Stage.Screen.Redraw();

    protected internal override void OnDisable() => Stage.Screen.Redraw();

    protected internal override void OnDestroy() => paint.Dispose();

    void Fade(SKCanvas canvas, SKRect edge, SKPoint from, SKPoint to)
    {
        if (edge.Width <= 0 || edge.Height <= 0)
            return;

        edge.Inflate(1, 1); // the pixels that the edge runs through have to fade too
        using var fade = SKShader.CreateLinearGradient(from, to, FromNothing, SKShaderTileMode.Clamp);
        paint.Shader = fade;
        canvas.DrawRect(edge, paint);
    }

    void Redraw()
    {
        if (IsWorking)
            Stage.Screen.Redraw();
    }
}
