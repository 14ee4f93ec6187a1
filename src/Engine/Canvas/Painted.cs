using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A painting that is made once, at the device's resolution, and then only copied, which costs next to nothing.
/// Its painter gets a box whose upper left corner is (0, 0).
/// </summary>
public class Painted : Graphic
{
    /// <summary>After so many pictures at the same unusual scale, it is painted anew for that scale.</summary>
    const int SettledAfter = 8;

    const int LargestPicture = 4096;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions Shrunk = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly Action<SKCanvas, SKRect>? painter;
    readonly object? key;
    Print? print;
    SKColor tint = SKColors.White;
    SKColorFilter? tinting;
    float wantedScale, lastScale;
    int settled;

    /// <param name="margin">How far shadows and glows reach beyond the object's rectangle.</param>
    /// <param name="key">
    /// Paintings with equal keys and equal sizes look the same, so that they need be painted only once. Use a record
    /// or a tuple of everything that the painter makes a difference of.
    /// </param>
    public Painted(Action<SKCanvas, SKRect> painter, float margin = 0, object? key = null)
    {
        this.painter = painter;
        this.key = key;
        Margin = margin;
    }

    protected Painted()
    {
    }

    /// <summary>How far shadows and glows reach beyond the object's rectangle.</summary>
    public float Margin { get; init; }

    /// <summary>
    /// For what drifts slowly, like clouds: it may stand between two pixels, which makes it a little softer. Others
    /// keep to whole pixels.
    /// </summary>
    public bool Drifts { get; init; }

    /// <summary>Every colour is multiplied with this one; white changes nothing.</summary>
    public SKColor Tint
    {
        get => tint;
        set
        {
            if (tint == value)
                return;

            tint = value;
            tinting = value.WithAlpha(255) == SKColors.White
                ? null
                : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
            Redraw();
        }
    }

    /// <summary>See the constructor.</summary>
    protected virtual object? Key => key;

    /// <summary>It looks different now: paints it again when it is shown next.</summary>
    public void Repaint()
    {
        Forget();
        Redraw();
    }

    /// <summary>Paints it now, so that it needn't be painted while something moves. It may still be inactive.</summary>
    public void Bake()
    {
        if (print?.Image == null)
            Bake(Stage.Screen.Scale);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var matrix = canvas.TotalMatrix;
        var scale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        var alpha = (byte)Math.Clamp(MathF.Round(opacity * tint.Alpha), 0, 255);
        if (scale <= 0 || alpha == 0)
            return;

        if (print?.Image == null)
            Bake(Stage.Screen.Scale);
        else if (HasSettled(scale))
            Bake(scale);
        if (print?.Image is not { } image)
            return; // it has no size

        print.LastSeen = Stage.Screen.Drawn;
        SKPaint? paint = null;
        if (alpha < 255 || tinting != null)
        {
            paint = Stage.One<Prints>().Paint;
            paint.Color = SKColors.White.WithAlpha(alpha);
            paint.ColorFilter = tinting;
        }

        var corner = print.Corner;
        if (!Drifts && IsExact(matrix))
        {
            // Pixel for pixel.
            canvas.ResetMatrix();
            var x = MathF.Round(matrix.TransX + box.Left * matrix.ScaleX) - corner.X;
            var y = MathF.Round(matrix.TransY + box.Top * matrix.ScaleY) - corner.Y;
            canvas.DrawImage(image, x, y, SKSamplingOptions.Default, paint);
        }
        else
        {
            var shrinks = scale < print.Resolution * 0.6f;
            canvas.Translate(box.Left, box.Top);
            canvas.Scale(1 / print.Resolution);
            canvas.DrawImage(image, -corner.X, -corner.Y, shrinks ? Shrunk : Smooth, paint);
        }

        canvas.SetMatrix(matrix);
    }

    protected virtual void Paint(SKCanvas canvas, SKRect box) => painter?.Invoke(canvas, box);

    /// <summary>All that is painted, shadows included.</summary>
    protected virtual SKRect Extent(SKRect box) => SKRect.Inflate(box, Margin, Margin);

    protected internal override void OnSizeChanged() => Forget();

    protected internal override void OnDestroy() => Forget();

    void Forget()
    {
        if (print != null && Key == null)
            Stage.One<Prints>().Remove(print);
        print = null;
    }

    bool IsExact(in SKMatrix matrix) =>
        matrix.SkewX == 0 && matrix.SkewY == 0 &&
        Math.Abs(matrix.ScaleX - print!.Resolution) < 0.0005f && Math.Abs(matrix.ScaleY - print.Resolution) < 0.0005f;

    /// <summary>
    /// Whether it has come to rest at another scale than it was painted for, as after the window changed. While it
    /// grows or shrinks, the old picture does.
    /// </summary>
    bool HasSettled(float scale)
    {
        if (Math.Abs(scale / wantedScale - 1) < 0.005f)
            return false;

        settled = scale == lastScale ? settled + 1 : 0;
        lastScale = scale;
        if (settled < SettledAfter)
        {
            Stage.Screen.Redraw(); // even if nothing else moves, until it is sharp
            return false;
        }

        settled = 0;
        return true;
    }

    void Bake(float resolution)
    {
        var size = Object.Size;
        var box = SKRect.Create(size.X, size.Y);
        var extent = Extent(box);
        if (extent.Width <= 0 || extent.Height <= 0)
            return;

        wantedScale = resolution;
        resolution = Math.Min(resolution, LargestPicture / Math.Max(extent.Width, extent.Height));
        var prints = Stage.One<Prints>();
        PrintKey? equal = Key is { } painting ? new PrintKey(painting, size, resolution) : null;
        if (equal is { } known && prints.Find(known) is { } found)
        {
            print = found;
            return;
        }

        Forget();
        print = Make(box, extent, resolution);
        prints.Add(print, equal, Stage.Screen.Drawn);
    }

    Print Make(SKRect box, SKRect extent, float resolution)
    {
        // A clear edge of one pixel keeps the picture smooth when it is turned.
        var area = SKRectI.Ceiling(new(
            extent.Left * resolution, extent.Top * resolution,
            extent.Right * resolution, extent.Bottom * resolution), outwards: true);
        area.Inflate(1, 1);

        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height));
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.Scale(resolution);
        Log.Try(() => Paint(surface.Canvas, box), $"{GetType().Name} on {Object} could not be painted");
        return new(surface.Snapshot(), new(-area.Left, -area.Top), resolution);
    }
}
