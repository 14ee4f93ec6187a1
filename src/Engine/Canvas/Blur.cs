using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Shows what lies behind its object, out of focus. The blurred picture is made once, so what moves behind the object
/// stands still in it until <see cref="Refresh"/> makes a new one.
/// </summary>
public sealed class Blur : Graphic
{
    /// <summary>Blurred things need few pixels: a picture this many times smaller is blurred in no time.</summary>
    const int Reduction = 4;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKPaint paint = new();
    SKImage? behind;

    /// <summary>How far a point is smeared, in design units.</summary>
    public float Strength { get; init; } = 36;

    public void Refresh()
    {
        behind?.Dispose();
        behind = null;
        Redraw();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (canvas.Surface is not { } surface)
            return; // the canvas only records steps here: nothing lies behind the object yet

        var isOnCard = canvas.Context != null; // which may fail, and a shot is never made there
        if (behind == null || behind.IsTextureBacked != isOnCard)
            Look(surface, canvas.Context, Stage.Screen.Scale);

        paint.Color = Veil(opacity);
        canvas.Save();
        canvas.ClipRect(box, SKClipOperation.Intersect, antialias: true);
        canvas.ResetMatrix();
        canvas.DrawImage(behind, 0, 0, SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Stage.Screen.Resized += Refresh;
    }

    protected internal override void OnSizeChanged() => Refresh();

    protected internal override void OnDisable()
    {
        Stage.Screen.Resized -= Refresh;
        Refresh();
        base.OnDisable();
    }

    protected internal override void OnDestroy() => paint.Dispose();

    void Look(SKSurface surface, GRRecordingContext? card, float scale)
    {
        using var sharp = surface.Snapshot();
        using var small = Make(card, sharp.Width / Reduction + 1, sharp.Height / Reduction + 1);
        var sigma = Strength * scale / Reduction / 2;
        using (var blur = SKImageFilter.CreateBlur(sigma, sigma, SKShaderTileMode.Clamp))
        using (var softness = new SKPaint { ImageFilter = blur })
        {
            small.Canvas.Scale(1f / Reduction);
            small.Canvas.SaveLayer(softness);
            small.Canvas.DrawImage(sharp, 0, 0, Smooth);
            small.Canvas.Restore();
        }

        // Enlarged once here, the picture is copied pixel for pixel in every later frame.
        using var blurred = small.Snapshot();
        using var large = Make(card, sharp.Width, sharp.Height);
        large.Canvas.Scale(Reduction);
        large.Canvas.DrawImage(blurred, 0, 0, new SKSamplingOptions(SKCubicResampler.Mitchell));
        behind?.Dispose();
        behind = large.Snapshot();
    }

    static SKSurface Make(GRRecordingContext? card, int width, int height)
    {
        var info = new SKImageInfo(width, height);
        return card == null ? SKSurface.Create(info) : SKSurface.Create(card, true, info);
    }
}
