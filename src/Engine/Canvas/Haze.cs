using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Something soft that never stands still, like rays of light that turn. It is painted anew in each frame, but small,
/// and then enlarged. Its painter gets a box whose upper left corner is (0, 0).
/// </summary>
public sealed class Haze(Action<SKCanvas, SKRect> painter) : Graphic
{
    const int Reduction = 4;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();
    SKSurface? small, middle;
    SKSizeI size;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (!Stage.Screen.IsPainted)
            return;

        var place = canvas.TotalMatrix;
        Fit(canvas.DeviceClipBounds);
        var onto = small!.Canvas;
        onto.Clear();
        onto.ResetMatrix();
        onto.Scale(1f / Reduction);
        onto.Concat(place);
        onto.Translate(box.Left, box.Top);
        painter(onto, SKRect.Create(box.Width, box.Height));

        // The painting is enlarged in two steps: smoothly to half its size, then by doubling each pixel, which is much
        // faster.
        middle!.Canvas.Clear();
        using (var few = small.Snapshot()) // a snapshot shares the pixels, which DrawSurface would copy
            middle.Canvas.DrawImage(few, 0, 0, Smooth);
        using var more = middle.Snapshot();
        paint.Color = Veil(opacity);
        canvas.ResetMatrix();
        canvas.Scale(2);
        canvas.DrawImage(more, 0, 0, SKSamplingOptions.Default, paint);
        canvas.SetMatrix(place);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Forget();
    }

    protected internal override void OnDestroy() => paint.Dispose();

    void Fit(SKRectI screen)
    {
        if (small != null && size == new SKSizeI(screen.Right, screen.Bottom))
            return;

        Forget();
        size = new(screen.Right, screen.Bottom);
        small = SKSurface.Create(new SKImageInfo(size.Width / Reduction + 2, size.Height / Reduction + 2));
        middle = SKSurface.Create(new SKImageInfo(size.Width / 2 + 1, size.Height / 2 + 1));
        middle.Canvas.Scale(Reduction / 2);
    }

    void Forget()
    {
        small?.Dispose();
        middle?.Dispose();
        small = middle = null;
    }
}
