using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A painting that is made once, at the device's resolution, and then only copied, which costs next to nothing.
/// Its painter gets a box whose upper left corner is (0, 0).
/// </summary>
public class Painted : Graphic
{
    /// <summary>After so many frames at the same unusual scale or angle, it is painted anew for that.</summary>
    const int SettledAfter = 10;

    const int LargestPicture = 4096;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions Shrunk = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    Action<SKCanvas, SKRect>? painter;
    object? key;
    Print? print;
    SKColor tint = SKColors.White;
    SKColorFilter? tinting;
    Matrix3x2 wanted, last;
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

    Matrix3x2 Upright => Matrix3x2.CreateScale(Stage.Screen.Scale);

    /// <summary>See the constructor.</summary>
    protected virtual object? Key => key;

    /// <summary>Shows another painting from now on. The parameters are those of the constructor.</summary>
    public void Show(Action<SKCanvas, SKRect> other, object? withKey = null)
    {
        Changed();
        (painter, key) = (other, withKey);
    }

    /// <summary>The same painting looks different now, here and wherever else it is shown.</summary>
    public void Repaint()
    {
        if (print != null)
            Stage.One<Prints>().Remove(print);
        Changed();
    }

    /// <summary>Paints it now, so that it needn't be painted while something moves. It may still be inactive.</summary>
    public void Bake()
    {
        if (print?.Image == null)
            Bake(Upright);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (canvas is SKNoDrawCanvas)
            return; // nobody will see it, so it needn't be painted

        var alpha = (byte)Math.Clamp(MathF.Round(opacity * tint.Alpha), 0, 255);
        var place = canvas.TotalMatrix;
        var shape = place.ToMatrix() with { Translation = default };
        if (alpha == 0 || shape.GetDeterminant() == 0)
            return;

        if (print?.Image == null)
            Bake(Upright);
        else if (HasSettled(shape))
            Bake(shape);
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

        var corner = place.MapPoint(box.Left, box.Top);
        if (!Drifts && AreSame(shape, print.Shape))
        {
            // Pixel for pixel, which is many times faster than anything else.
            canvas.ResetMatrix();
            canvas.DrawImage(
                image, MathF.Round(corner.X) - print.Corner.X, MathF.Round(corner.Y) - print.Corner.Y,
                SKSamplingOptions.Default, paint);
        }
        else
        {
            Matrix3x2.Invert(print.Shape, out var flat);
            var change = flat * shape;
            var shrinks = Math.Abs(change.GetDeterminant()) < 0.4f;
            canvas.SetMatrix((change with { Translation = new(corner.X, corner.Y) }).ToSkia());
            canvas.DrawImage(image, -print.Corner.X, -print.Corner.Y, shrinks ? Shrunk : Smooth, paint);
        }

        canvas.SetMatrix(place);
    }

    protected virtual void Paint(SKCanvas canvas, SKRect box) => painter?.Invoke(canvas, box);

    /// <summary>All that is painted, shadows included.</summary>
    protected virtual SKRect Extent(SKRect box) => SKRect.Inflate(box, Margin, Margin);

    /// <summary>It shows something else now. Call this before the key changes.</summary>
    protected void Changed()
    {
        Forget();
        Redraw();
    }

    protected internal override void OnSizeChanged() => Forget();

    protected internal override void OnDestroy() => Forget();

    void Forget()
    {
        if (print != null && Key == null)
            Stage.One<Prints>().Remove(print);
        print = null;
    }

    /// <summary>Whether a picture made for one looks right in the other.</summary>
    static bool AreSame(in Matrix3x2 one, in Matrix3x2 other)
    {
        const float slight = 0.0005f;
        return Math.Abs(one.M11 - other.M11) < slight && Math.Abs(one.M12 - other.M12) < slight &&
            Math.Abs(one.M21 - other.M21) < slight && Math.Abs(one.M22 - other.M22) < slight;
    }

    /// <summary>
    /// Whether it has come to rest at another scale or angle than it was painted for: a tilted letter, or everything
    /// after the window changed. While it moves, the old picture does.
    /// </summary>
    bool HasSettled(in Matrix3x2 shape)
    {
        if (AreSame(shape, wanted))
            return false;

        settled = shape == last ? settled + 1 : 0;
        last = shape;
        if (settled >= SettledAfter && Stage.One<Prints>().MayRenew(Stage.Screen.Drawn))
        {
            settled = 0;
            return true;
        }

        Stage.Screen.Redraw(); // even if nothing else moves, until it is sharp
        return false;
    }

    void Bake(Matrix3x2 shape)
    {
        var size = Object.Size;
        var box = SKRect.Create(size.X, size.Y);
        var extent = Extent(box);
        if (extent.Width <= 0 || extent.Height <= 0)
            return;

        wanted = shape;
        var pixels = shape.ToSkia().MapRect(extent);
        shape *= Math.Min(1, LargestPicture / Math.Max(pixels.Width, pixels.Height));

        var prints = Stage.One<Prints>();
        PrintKey? equal = Key is { } painting ? new PrintKey(painting, size, shape) : null;
        if (equal is { } known && prints.Find(known) is { } found)
        {
            print = found;
            return;
        }

        Forget();
        print = Make(box, extent, shape);
        prints.Add(print, equal, Stage.Screen.Drawn);
    }

    Print Make(SKRect box, SKRect extent, Matrix3x2 shape)
    {
        // A clear edge of one pixel keeps the picture smooth when it is turned.
        var area = SKRectI.Ceiling(shape.ToSkia().MapRect(extent), outwards: true);
        area.Inflate(1, 1);

        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height));
        surface.Canvas.SetMatrix((shape with { Translation = new(-area.Left, -area.Top) }).ToSkia());
        Log.Try(() => Paint(surface.Canvas, box), $"{GetType().Name} on {Object} could not be painted");
        return new(surface.Snapshot(), new(-area.Left, -area.Top), shape);
    }
}
