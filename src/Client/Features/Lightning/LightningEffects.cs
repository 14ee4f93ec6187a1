using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// One bolt. It flares up somewhere along its line, thins out from there, and takes another way every few frames while
/// it dies down.
/// </summary>
public sealed class LightningEffects : Graphic
{
    /// <summary>How far it strays from its line, and how wide it is where it flares.</summary>
    public const float PosRange = 20, Width = 10;

    const int FramesToSkip = 5;

    /// <summary>From one bend to the next, and from where it flares to where it is a hair.</summary>
    const float Stride = 30, Reach = 300;

    static readonly SKColor Ember = Palette.Hex("#FF8A1F"), Gold = Palette.Hex("#FFD23F");

    readonly SKPaint brush = new() { IsAntialias = true };
    readonly List<(Vector2 At, float Strength)> bends = [];
    readonly List<(SKPath Shape, SKColor Color)> layers = [];
    Vector2 start, end, aside;
    float chaoticTen, alpha, heart;

    /// <summary>It flares at its start, as from a cloud; else anywhere.</summary>
    public bool IsRooted { get; init; }

    /// <summary>Its way, from start to end.</summary>
    public IEnumerable<Vector2> Points => bends.Select(bend => bend.At);

    static Random Dice => Stage.One<Chance>().Dice;

    /// <summary>Both are seen from the object's pivot; y points up.</summary>
    public void Setup(Vector2 start, Vector2 end)
    {
        (this.start, this.end) = (start, end);
        Bend();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        foreach (var (shape, color) in layers)
        {
            brush.Color = color.WithAlpha((byte)(color.Alpha * opacity));
            canvas.DrawPath(shape, brush);
        }
    }

    protected override void OnCreate()
    {
        chaoticTen = 10 * (1 + Dice.NextSingle());
        Flare();
        alpha = Dice.NextSingle();
        Object.Add(new FrameSkipper { FramesToSkip = FramesToSkip, Logic = Flicker });
    }

    protected override void OnDestroy()
    {
        Wipe();
        brush.Dispose();
    }

    void Flare() => (alpha, heart) = (1, IsRooted ? 0 : Dice.NextSingle());

    void Flicker()
    {
        alpha -= chaoticTen * Stage.Clock.Delta;
        if (alpha <= 0)
            Flare();
        Bend();
    }

    void Bend()
    {
        var length = Vector2.Distance(start, end);
        if (length == 0)
            return;

        aside = new Vector2(start.Y - end.Y, end.X - start.X) / length;
        var (steps, side) = (Math.Max((int)(length / Stride), 2), 1);
        bends.Clear();
        for (var step = 0; step <= steps; step++)
        {
            // Mostly it crosses its line: that is what makes it jagged, and not wavy.
            side = Dice.Next(5) == 0 ? side : -side;
            var isInner = step > 0 && step < steps;
            var part = (step + (isInner ? 0.9f * Dice.NextSingle() - 0.45f : 0)) / steps;
            var stray = isInner ? side * PosRange * Dice.NextSingle() : 0;
            var strength = 1 - Math.Abs(part - heart) * length / (IsRooted ? 1.6f * length : Reach);
            bends.Add((Vector2.Lerp(start, end, part) + aside * stray, step == steps ? 0 : Math.Max(strength, 0)));
        }

        Wipe();
        if (IsRooted || alpha > 0.4f) // of five on one line, a few at a time are enough
        {
            AddLayer(Ember.Opacity(0.35f * alpha), 3 * Width);
            AddLayer(Gold.Opacity(MathF.Sqrt(alpha)), 1.5f * Width);
            AddLayer(SKColors.White.Opacity(alpha), 0.7f * Width);
        }

        Redraw();
    }

    void AddLayer(SKColor color, float width)
    {
        var first = Math.Max(bends.FindIndex(bend => bend.Strength > 0) - 1, 0);
        var last = Math.Min(bends.FindLastIndex(bend => bend.Strength > 0) + 1, bends.Count - 1);
        var lit = bends[first..(last + 1)];
        layers.Add((Shapes.Polygon([.. Edge(1), .. Edge(-1).Reverse()]), color));

        IEnumerable<SKPoint> Edge(int side) => lit
            .Select(bend => bend.At + aside * (side * width / 2 * bend.Strength * (0.4f + 0.6f * alpha)))
            .Select(at => new SKPoint(at.X, -at.Y));
    }

    void Wipe()
    {
        foreach (var (shape, _) in layers)
            shape.Dispose();
        layers.Clear();
    }

    /// <summary>What only flickers must not use up the game's own lots.</summary>
    internal sealed class Chance
    {
        public Random Dice { get; } = new(1);
    }
}

/// <summary>Plays its motion a moment after it appears, so that several don't flash as one.</summary>
public sealed class LightningWordEffects(Action<SceneObject> anim) : Component
{
    const float LongestWait = 0.2f;

    protected override void OnEnable() => Object.Sequence()
        .Wait(LongestWait * Stage.One<LightningEffects.Chance>().Dice.NextSingle())
        .Call(() => anim(Object));

    protected override void OnDisable() => Object.StopTweens();
}
