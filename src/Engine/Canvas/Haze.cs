using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Something soft that never stands still, like rays of light that turn. It is painted anew each time, but on few
/// pixels, and drawn large. Its painter gets a box whose upper left corner is (0, 0).
/// </summary>
public sealed class Haze(Action<SKCanvas, SKRect> painter) : Graphic
{
    const float Sharpness = 0.25f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();
    SKSurface? small;
    SKSizeI size;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (!Stage.Screen.IsPainted)
            return;

        var place = canvas.TotalMatrix;
        var onto = Fit(canvas.DeviceClipBounds);
        onto.Clear();
        onto.ResetMatrix();
        onto.Scale(Sharpness);
        onto.Concat(place);
        onto.Translate(box.Left, box.Top);
        painter(onto, SKRect.Create(box.Width, box.Height));

        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255));
        canvas.ResetMatrix();
        canvas.Scale(1 / Sharpness);
        canvas.DrawSurface(small, 0, 0, Smooth, paint);
        canvas.SetMatrix(place);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        small?.Dispose();
        small = null;
    }

    protected internal override void OnDestroy() => paint.Dispose();

    SKCanvas Fit(SKRectI screen)
    {
        var wanted = new SKSizeI((int)(screen.Right * Sharpness) + 2, (int)(screen.Bottom * Sharpness) + 2);
        if (small == null || size != wanted)
        {
            small?.Dispose();
            small = SKSurface.Create(new SKImageInfo(wanted.Width, wanted.Height));
            size = wanted;
        }

        return small.Canvas;
    }
}
