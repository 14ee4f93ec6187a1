using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.PiggyBank;

// How the pig breaks. Cracks run outwards from one point, and each piece between two cracks is a shard.
public sealed partial record Pig
{
    public const int Shards = 8;

    /// <summary>The area that the body covers.</summary>
    public static readonly SKRect Reach = new(-308, -284, 292, 246);

    /// <summary>A rough outline around every kind of pig. It keeps the pictures of the shards small.</summary>
    const string Silhouette =
        "M-308 -92 L-220 -110 L-130 -184 L10 -204 L40 -262 L190 -280 L244 -240 L240 -70 L288 -10 V70 L222 130 " +
        "V244 H-204 V130 L-258 50 V-6 H-308 Z";

    static readonly SKPoint Blow = new(24, -6);

    public static SKRect ShardBox(int shard)
    {
        using var outline = Outline(shard);
        using var pig = Shapes.Drawn(Silhouette);
        using var piece = outline.Op(pig, SKPathOp.Intersect);
        return piece.Bounds;
    }

    /// <summary>Paints the cracks, with the light of the gold inside shining through.</summary>
    public static void PaintCracks(SKCanvas canvas)
    {
        using var trunk = Shapes.Drawn(Trunk);
        using var cracks = Shapes.Build(path =>
        {
            for (var crack = 0; crack < Shards; crack++)
                path.AddPoly(Crack(crack), false);
        });
        canvas.Within(trunk, () =>
        {
            canvas.Stroke(cracks, Ink.Opacity(0.8f), 15);
            canvas.Stroke(cracks, Glow, 20, blur: 26);
            canvas.Stroke(cracks, Glow, 10);
            canvas.Stroke(cracks, White, 5);
        });
    }

    /// <summary>Paints a beam of light that comes from a crack.</summary>
    /// <param name="angle">Clockwise from the right, in radians.</param>
    public static void PaintBeam(SKCanvas canvas, float angle, float reach)
    {
        foreach (var (turn, width) in new[] { (-0.2f, 0.1f), (0.16f, 0.06f) })
        {
            using var beam = Shapes.Polygon(
                Blow, OnCircle(Blow, reach, angle + turn - width), OnCircle(Blow, reach, angle + turn + width));
            canvas.Fill(beam, Gradient.Around(Blow, reach * 0.98f,
                (0, White), (0.4f, Glow.Towards(White, 0.5f).Opacity(0.8f)), (1, Glow.Opacity(0))));
        }
    }

    public void PaintShard(SKCanvas canvas, Look look, int shard)
    {
        using var outline = Outline(shard);
        using var trunk = Shapes.Drawn(Trunk);
        canvas.Within(outline, () =>
        {
            PaintWhole(canvas, look, filled: 0);
            canvas.Within(trunk, () => canvas.Stroke(outline, Light, 14));
        });
    }

    static SKPath Outline(int shard) => Shapes.Polygon([.. Crack(shard), .. Crack((shard + 1) % Shards).Reverse()]);

    static SKPoint[] Crack(int crack) =>
    [
        .. new float[] { 0, 56, 108, 164, 226, 420 }.Select((radius, bend) => OnCircle(Blow, radius,
            (crack + 0.3f) * MathF.Tau / Shards + MathF.Sin(crack * 4 + bend * 2.7f) * 0.5f / (1 + bend * 0.6f))),
    ];
}
