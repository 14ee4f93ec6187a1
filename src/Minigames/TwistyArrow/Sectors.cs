using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.TwistyArrow;

// These parts of the target visibly turn. They are plain shapes, which are drawn anew in each frame. Without a graphics
// card, that takes a fraction of the time that it takes to turn such a large picture.

/// <summary>The five colours of the cloth.</summary>
public sealed class Sectors : Graphic
{
    const float Sweep = TwistyWheel.RegionDegrees;

    /// <summary>The colours of the sectors. None of them could be taken for gold.</summary>
    static readonly SKColor[] Paints = [Hex("#A5DCEB"), Hex("#F8C2CE"), Hex("#BFE5A6"), Hex("#D6C4F0"), Hex("#F4F1EA")];

    readonly SKPaint paint = new() { IsAntialias = true, StrokeWidth = 7 };
    readonly SKColor[] colours = [.. Paints];

    /// <summary>Mixes the colours. Otherwise the bad word could be recognised by its colour.</summary>
    public void Shuffle()
    {
        Object.StopTweens();
        Paints.CopyTo(colours, 0);
        colours.Shuffle();
        Redraw();
    }

    public void TurnTo(int region, SKColor colour)
    {
        var before = colours[region];
        Object.Animate(0, 1, seconds: 0.15f, part =>
        {
            colours[region] = before.Towards(colour, part);
            Redraw();
        });
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var cloth = Geometry.BoxAround(default, 2 * Archery.Cloth, 2 * Archery.Cloth);
        for (var region = 0; region < colours.Length; region++)
        {
            paint.Color = colours[region].Opacity(opacity);
            canvas.DrawArc(cloth, Start(region), Sweep, useCenter: true, paint);
        }

        paint.Color = Archery.Linen.Opacity(opacity);
        for (var region = 0; region < colours.Length; region++)
        {
            var angle = float.DegreesToRadians(Start(region));
            canvas.DrawLine(default, Geometry.OnCircle(default, Archery.Cloth, angle), paint);
        }
    }

    protected override void OnDestroy() => paint.Dispose();

    static float Start(int region) => 90 + (region - 0.5f) * Sweep;
}

/// <summary>The twine around the straw.</summary>
public sealed class Bindings : Graphic
{
    const int Count = 20;

    readonly SKPaint paint = new() { IsAntialias = true, StrokeWidth = 7, StrokeCap = SKStrokeCap.Round };

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        paint.Color = Archery.Twine.Opacity(opacity);
        for (var i = 0; i < Count; i++)
        {
            var angle = i * MathF.Tau / Count;
            canvas.DrawLine(Geometry.OnCircle(default, Archery.Cloth, angle),
                Geometry.OnCircle(default, box.Width / 2, angle + 0.012f), paint);
        }
    }

    protected override void OnDestroy() => paint.Dispose();
}
