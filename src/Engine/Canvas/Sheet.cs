using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>A plain rectangle: dims, flashes, bars. Its colours may change every frame.</summary>
public sealed class Sheet : Graphic
{
    readonly SKPaint paint = new() { IsAntialias = true };
    SKColor color = SKColors.Black;
    SKColor? foot;
    float radius;
    SKShader? gradient;
    SKRect gradientBox;

    public Sheet()
    {
    }

    public Sheet(SKColor color) => this.color = color;

    public SKColor Color
    {
        get => color;
        set => Change(ref color, value);
    }

    /// <summary>The colour at the lower edge, when it differs from the upper one.</summary>
    public SKColor? Foot
    {
        get => foot;
        set => Change(ref foot, value);
    }

    /// <summary>Of its corners.</summary>
    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (foot is { } lower && (gradient == null || gradientBox != box))
        {
            gradient?.Dispose();
            gradient = SKShader.CreateLinearGradient(
                new(0, box.Top), new(0, box.Bottom), [color, lower], SKShaderTileMode.Clamp);
            gradientBox = box;
            paint.IsDither = true; // long, quiet gradients show steps without it
        }

        var alpha = foot == null ? color.Alpha : 255;
        paint.Color = color.WithAlpha((byte)Math.Clamp(MathF.Round(alpha * opacity), 0, 255));
        paint.Shader = gradient;
        if (radius > 0)
            canvas.DrawRoundRect(box, radius, radius, paint);
        else
            canvas.DrawRect(box, paint);
    }

    protected internal override void OnDestroy()
    {
        gradient?.Dispose();
        paint.Dispose();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        gradient?.Dispose();
        gradient = null;
        Redraw();
    }
}
