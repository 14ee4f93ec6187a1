using System.Numerics;
using Glyphora.Engine.Spare;
using SkiaSharp;

namespace Glyphora.Client.Spare;

/// <summary>A shape made of coloured triangles, which follows its object's size.</summary>
public abstract class RayShape : Component
{
    readonly List<Vector2> corners = [];
    readonly List<SKColor> colors = [];
    readonly Mesh mesh = new();

    protected abstract void Build();

    protected void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, SKColor near, SKColor far)
    {
        corners.AddRange([a, b, c, c, d, a]);
        colors.AddRange([near, near, far, far, far, near]);
    }

    protected override void OnCreate()
    {
        Object.Add(mesh);
        Rebuild();
    }

    protected override void OnSizeChanged() => Rebuild();

    protected void Rebuild()
    {
        corners.Clear();
        colors.Clear();
        Build();
        mesh.Set([.. corners], [.. colors]);
    }
}

/// <summary>One beam that widens upwards and fades.</summary>
public sealed class BasicRay : RayShape
{
    public SKColor InnerColor { get; init; } = new(255, 235, 138);

    public SKColor OuterColor { get; init; } = new(255, 235, 138, 64);

    /// <summary>How much narrower the beam is at its source: 0 is not at all, 1 is a point.</summary>
    public float ShrinkSource { get; init; } = 0.5f;

    protected override void Build()
    {
        var box = Object.Box; // y points up, so its top is below
        var middle = box.MidX;
        var half = box.Width / 2 * (1 - ShrinkSource);
        Quad(new(middle - half, box.Top), new(middle + half, box.Top), new(box.Right, box.Bottom),
            new(box.Left, box.Bottom), InnerColor, OuterColor);
    }
}

/// <summary>
/// Beams in all directions around a bright middle. On the same object, <see cref="CRotate"/> turns them.
/// </summary>
public sealed class UIRadialRays : RayShape
{
    const float Heart = 5; // the rays begin just beside the middle

    public SKColor InnerColor { get; init; } = SKColors.White;

    public SKColor OuterColor { get; init; } = SKColors.White;

    public SKColor InnerGlowColor { get; init; } = SKColors.White.WithAlpha(191);

    public int RayCount { get; init; } = 16;

    /// <summary>The rotation in degrees.</summary>
    public float Rotation
    {
        get;
        set
        {
            field = value;
            if (Object != null)
                Rebuild();
        }
    }

    /// <summary>The radius of the inner glow, as a fraction of the rays' length.</summary>
    public float InnerGlowRadius { get; init; } = 0.75f;

    protected override void Build()
    {
        if (RayCount <= 0)
            return;

        var reach = Math.Min(Object.Width, Object.Height) / 2;
        var step = 360f / RayCount;
        var quarter = step / 4;
        for (var i = 0; i < RayCount; i++)
        {
            var (from, to) = (step * i - quarter + Rotation, step * i + quarter + Rotation);
            var glow = reach * InnerGlowRadius;
            Quad(default, default, At(from + step, glow), At(from, glow), InnerGlowColor, InnerGlowColor);
            Quad(At(from, Heart), At(to, Heart), At(to, reach), At(from, reach), InnerColor, OuterColor);
        }
    }

    static Vector2 At(float degrees, float radius)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos, sin) * -radius;
    }
}
