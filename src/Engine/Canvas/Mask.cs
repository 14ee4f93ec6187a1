using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows what is below an object only within its rectangle. Corners may be round, edges soft.</summary>
public sealed class Mask : Clip
{
    static readonly SKColor[] FromNothing = [SKColors.Transparent, SKColors.Black];

    readonly SKPaint paint = new() { BlendMode = SKBlendMode.DstIn };
    readonly SKRoundRect shape = new();
    readonly List<(SKRect Edge, SKShader Fade)> edges = [];
    SKRect edgesOf;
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
    /// The width of the strips in which things fade: X is for the left and right edges, Y for the upper and lower ones.
    /// Soft edges cost more than sharp ones, so leave them off where nothing crosses them.
    /// </summary>
    public Vector2 Softness
    {
        get => softness;
        set
        {
            softness = value;
            Forget();
            Redraw();
        }
    }

    bool IsSoft => softness.X > 0 || softness.Y > 0;

    public override void Begin(SKCanvas canvas, SKRect box)
    {
        if (radius > 0)
        {
            shape.SetRect(box, radius, radius);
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

        if (edges.Count == 0 || edgesOf != box)
            Soften(box);
        foreach (var (edge, fade) in edges)
        {
            paint.Shader = fade;
            canvas.DrawRect(edge, paint);
        }
    }

    protected internal override void OnEnable() => Stage.Screen.Redraw();

    protected internal override void OnDisable() => Stage.Screen.Redraw();

    protected internal override void OnDestroy()
    {
        Forget();
        shape.Dispose();
        paint.Dispose();
    }

    void Soften(SKRect box)
    {
        Forget();
        edgesOf = box;
        var (x, y) = (Math.Min(softness.X, box.Width / 2), Math.Min(softness.Y, box.Height / 2));
        if (x > 0)
        {
            Add(box with { Right = box.Left + x }, new(box.Left, 0), new(box.Left + x, 0));
            Add(box with { Left = box.Right - x }, new(box.Right, 0), new(box.Right - x, 0));
        }

        if (y > 0)
        {
            Add(box with { Bottom = box.Top + y }, new(0, box.Top), new(0, box.Top + y));
            Add(box with { Top = box.Bottom - y }, new(0, box.Bottom), new(0, box.Bottom - y));
        }

        void Add(SKRect edge, SKPoint from, SKPoint to)
        {
            edge.Inflate(1, 1); // the pixels that the edge runs through have to fade too
            edges.Add((edge, SKShader.CreateLinearGradient(from, to, FromNothing, SKShaderTileMode.Clamp)));
        }
    }

    void Forget()
    {
        foreach (var (_, fade) in edges)
            fade.Dispose();
        edges.Clear();
    }
}
