using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// A lightning bolt along a line. It flares up somewhere on the line, and gets thinner from there. While it fades, its
/// shape changes every few frames.
/// </summary>
public sealed class LightningEffects : Graphic
{
    /// <summary>How far the bolt may stray from its line, and how wide it is at most.</summary>
    public const float PosRange = 20, Width = 10;

    const int FramesToSkip = 5;

    /// <summary>
    /// The distance between two bends, and the distance from the widest place to where the bolt ends.
    /// </summary>
    const float Stride = 30, Reach = 300;

    static readonly SKColor Ember = Palette.Hex("#FF8A1F"), Gold = Palette.Hex("#FFD23F");

    readonly SKPaint brush = new() { IsAntialias = true };
    readonly List<(Vector2 At, float Strength)> bends = [];
    readonly List<(SKPath Shape, SKColor Color)> layers = [];
    Vector2 start, end, aside;
    float chaoticTen, alpha;
    float widest; // where the bolt is widest, from 0 at its start to 1 at its end

    /// <summary>
    /// Whether the bolt is widest at its start, as if it came from a cloud. Otherwise, it is widest anywhere on its
    /// line.
    /// </summary>
    public bool IsRooted { get; init; }

    /// <summary>The bends of the bolt, from start to end.</summary>
    public IEnumerable<Vector2> Points => bends.Select(bend => bend.At);

    static Random Dice => Stage.One<Chance>().Dice;

    /// <summary>Sets both ends of the bolt, measured from the object's pivot. The y axis points up.</summary>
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

    void Flare()
    {
        alpha = 1;
        widest = IsRooted ? 0 : Dice.NextSingle();
    }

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
        var steps = Math.Max((int)(length / Stride), 2);
        var side = 1;
        bends.Clear();
        for (var step = 0; step <= steps; step++)
        {
            // At most bends, the bolt crosses its line. This makes it jagged instead of wavy.
            side = Dice.Next(5) == 0 ? side : -side;
            var isInner = step > 0 && step < steps;
            var part = (step + (isInner ? 0.9f * Dice.NextSingle() - 0.45f : 0)) / steps;
            var stray = isInner ? side * PosRange * Dice.NextSingle() : 0;
            var strength = 1 - Math.Abs(part - widest) * length / (IsRooted ? 1.6f * length : Reach);
            bends.Add((Vector2.Lerp(start, end, part) + aside * stray, step == steps ? 0 : Math.Max(strength, 0)));
        }

        Wipe();
        if (IsRooted || alpha > 0.4f) // several bolts share a line, so the faint ones needn't be drawn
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

    /// <summary>The dice for the bolts. Effects mustn't use the game's own dice, which decide about rewards.</summary>
    internal sealed class Chance
    {
        public Random Dice { get; } = new(1);
    }
}

/// <summary>
/// Plays a motion a random moment after the object appears, so that several objects don't move together.
/// </summary>
public sealed class LightningWordEffects(Action<SceneObject> anim) : Component
{
    const float LongestWait = 0.2f;

    protected override void OnEnable() => Object.Sequence()
        .Wait(LongestWait * Stage.One<LightningEffects.Chance>().Dice.NextSingle())
        .Call(() => anim(Object));

    protected override void OnDisable() => Object.StopTweens();
}
