using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>A plain rectangle: dims, flashes, bars. Its colours may change every frame.</summary>
public sealed class Sheet : Graphic
{
    readonly SKPaint paint = new() { IsAntialias = true };
    SKColor color = SKColors.Black;
    float radius;

    public Sheet()
    {
    }

    public Sheet(SKColor color) => this.color = color;

    public SKColor Color
    {
        get => color;
        set => Change(ref color, value);
    }

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        paint.Color = color.WithAlpha((byte)Math.Clamp(MathF.Round(color.Alpha * opacity), 0, 255));
        if (radius > 0)
            canvas.DrawRoundRect(box, radius, radius, paint);
        else
            canvas.DrawRect(box, paint);
    }

    protected internal override void OnDestroy() => paint.Dispose();

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Redraw();
    }
}
