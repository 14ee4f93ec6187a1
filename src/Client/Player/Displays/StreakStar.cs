using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Draws rays that turn behind the board. They fill half the screen in every frame, so they are drawn as layers of a
/// single colour: a gradient or a rotated picture would take ten times as long. Each ray ends in a point, because a
/// flat end would be visible.
/// </summary>
sealed class StreakStar : Graphic
{
    const int Rays = 14, Layers = 7;
    const float Reach = 1100, Nearest = 420, Widest = 0.55f;
    const float LayerAlpha = 0.05f;

    readonly SKPaint paint = new() { IsAntialias = false };
    readonly SKPath[] layers = [.. Enumerable.Range(0, Layers).Select(layer =>
        Shape(float.Lerp(Nearest, Reach, layer / (Layers - 1f))))];

    public SKColor Tint { get; set; } = SKColors.White;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        paint.Color = Tint.Opacity(LayerAlpha * opacity);
        foreach (var layer in layers)
            canvas.DrawPath(layer, paint);
    }

    protected override void OnDestroy()
    {
        paint.Dispose();
        foreach (var layer in layers)
            layer.Dispose();
    }

    static SKPath Shape(float reach) => Shapes.Build(path =>
    {
        const float half = MathF.PI / Rays * 0.52f;
        for (var i = 0; i < Rays; i++)
        {
            var middle = i * MathF.Tau / Rays;
            path.MoveTo(0, 0);
            path.LineTo(Geometry.OnCircle(default, reach * Widest, middle - half));
            path.LineTo(Geometry.OnCircle(default, reach, middle));
            path.LineTo(Geometry.OnCircle(default, reach * Widest, middle + half));
            path.Close();
        }
    });
}
