using SkiaSharp;

namespace Glyphora.Client.Painters;

/// <summary>A game's emblem, which is also its golden currency. Both functions take a centre and a radius.</summary>
/// <param name="Outline">The emblem's outline without leaves, for signs that are cut out in its shape.</param>
public sealed record Emblem(Action<SKCanvas, SKPoint, float> Paint, Func<SKPoint, float, SKPath> Outline)
{
    public static readonly Emblem Apple = new(GoldenApple.Paint, GoldenApple.Outline);
    public static readonly Emblem Acorn = new(GoldenAcorn.Paint, GoldenAcorn.Outline);
    public static readonly Emblem Star = new(RadiantStar.Paint, RadiantStar.Outline);

    public static Emblem Current => Product.Current.Emblem;
}
