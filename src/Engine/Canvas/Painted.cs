using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A painting that is made once, at the device's resolution, and then only copied, which costs next to nothing. Its
/// painter gets a box whose upper left corner is (0, 0). The painter's steps are only recorded at first; a worker then
/// follows them.
/// </summary>
public class Painted : Graphic
{
    /// <summary>After this many frames at another scale or angle, a painting is painted anew for it.</summary>
    const int SettledAfter = 10;

    const int LargestPicture = 4096;

    /// <summary>The scale of a rehearsal: small pictures are read and drawn sooner.</summary>
    const float Draft = 0.1f;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions Shrunk = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly Action<SKCanvas, SKRect>? painter;
    readonly object? key;
    Print? print, next;
    SKColor tint = SKColors.White;
    SKColorFilter? tinting;
    Matrix3x2 wanted, last;
    int settled, lastFrame = -1;
    bool isRehearsed;

    /// <param name="margin">How far shadows and glows reach beyond the object's rectangle.</param>
    /// <param name="key">
    /// Paintings with equal keys and equal sizes look the same, so that they need be painted only once. Use a record or
    /// a tuple of everything on which the painter's result depends.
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
    /// Whether the painting may stand between two pixels, so that it drifts smoothly, as clouds do. This makes it a
    /// little softer. All others stand on whole pixels.
    /// </summary>
    public bool Drifts { get; init; }

    /// <summary>
    /// Less than 1 for what is out of focus: at 0.25 it has a sixteenth of the pixels, and is painted in a sixteenth of
    /// the time.
    /// </summary>
    public float Sharpness { get; init; } = 1;

    /// <summary>Every colour is multiplied with this one; white changes nothing.</summary>
    public SKColor Tint
    {
        get => tint;
        set
        {
            if (tint == value)
                return;

            tint = value;
            tinting?.Dispose();
            tinting = value.WithAlpha(255) == SKColors.White
                ? null
                : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
            Redraw();
        }
    }

    Matrix3x2 Upright => Matrix3x2.CreateScale(Stage.Screen.Scale);

    /// <summary>
    /// Paintings with equal keys and equal sizes share one picture. A painting whose key is null has its own.
    /// </summary>
    protected virtual object? Key => key;

    /// <summary>
    /// Call this when the painting looks different now. If it has a key, the key must have changed too; it may lead to
    /// a picture that exists already.
    /// </summary>
    public void Repaint()
    {
        Forget();
        Redraw();
    }

    /// <summary>
    /// Starts the painting now, so that nobody has to wait for it later. The object may still be inactive.
    /// </summary>
    public void Bake()
    {
        if (print is not { IsGone: false } && Stage.Screen.IsPainted)
            print = Bake(Upright);
    }

    /// <summary>
    /// Lets the painter go through its steps without a picture, so that the log tells what it lacks. Once is enough
    /// until the painting changes. This takes far less time than painting.
    /// </summary>
    public void Rehearse()
    {
        if (isRehearsed || print != null || Object.Size is not { X: > 0, Y: > 0 } size)
            return;

        isRehearsed = true;
        if (Key == null || Stage.One<Prints>().Rehearsed.Add(Key))
            Record(SKRect.Create(size.X, size.Y), SKRectI.Create(1, 1), Matrix3x2.CreateScale(Draft)).Dispose();
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (!Stage.Screen.IsPainted)
            return;

        var alpha = (byte)Math.Clamp(MathF.Round(opacity * tint.Alpha), 0, 255);
        var place = canvas.TotalMatrix;
        var shape = place.ToMatrix() with { Translation = default };
        if (alpha == 0 || shape.GetDeterminant() == 0)
            return;

        TakeNext();
        Bake();
        if (print == null || !Stage.Screen.Awaits(print))
            return; // the object has no size, or the frame is drawn again

        if (HasSettled(shape))
            next = Bake(shape);
        if (next != null)
            Stage.Screen.Redraw(); // until the sharper picture is ready

        print.LastSeen = Stage.Screen.Drawn;
        var corner = place.MapPoint(box.Left, box.Top);
        if (!Drifts && AreSame(shape, print.Shape))
            DrawPixels(canvas, print, corner, PaintFor(alpha));
        else
            DrawReshaped(canvas, print, corner, shape, PaintFor(alpha));
        canvas.SetMatrix(place);
    }

    /// <summary>
    /// Sets a field that changes how the painting looks, and paints it anew if the value is another one.
    /// </summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Repaint();
    }

    protected virtual void Paint(SKCanvas canvas, SKRect box) => painter?.Invoke(canvas, box);

    /// <summary>The rectangle that is painted, shadows included.</summary>
    protected virtual SKRect Extent(SKRect box) => SKRect.Inflate(box, Margin, Margin);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (print == null)
            Stage.One<Prints>().Expect(this);
    }

    protected internal override void OnSizeChanged() => Forget();

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Stage.One<Prints>().Expect(this, false);
    }

    protected internal override void OnDestroy() => Forget();

    void Forget()
    {
        LetGo(print);
        LetGo(next);
        print = next = null;
        isRehearsed = false;
        if (IsWorking)
            Stage.One<Prints>().Expect(this);
    }

    /// <summary>Null for a picture that is drawn as it is.</summary>
    SKPaint? PaintFor(byte alpha)
    {
        if (alpha == 255 && tinting == null)
            return null;

        var paint = Stage.One<Prints>().Paint;
        paint.Color = SKColors.White.WithAlpha(alpha);
        paint.ColorFilter = tinting;
        return paint;
    }

    /// <summary>Copies the picture pixel for pixel, which is many times faster than anything else.</summary>
    static void DrawPixels(SKCanvas canvas, Print print, SKPoint corner, SKPaint? paint)
    {
        var (x, y) = (MathF.Round(corner.X) - print.Corner.X, MathF.Round(corner.Y) - print.Corner.Y);
        canvas.ResetMatrix();
        canvas.DrawImage(print.Image, x, y, SKSamplingOptions.Default, paint);
    }

    static void DrawReshaped(SKCanvas canvas, Print print, SKPoint corner, in Matrix3x2 shape, SKPaint? paint)
    {
        Matrix3x2.Invert(print.Shape, out var flat);
        var change = flat * shape;
        var shrinks = Math.Abs(change.GetDeterminant()) < 0.4f;
        canvas.SetMatrix((change with { Translation = new(corner.X, corner.Y) }).ToSkia());
        canvas.DrawImage(print.Image, -print.Corner.X, -print.Corner.Y, shrinks ? Shrunk : Smooth, paint);
    }

    static void LetGo(Print? old)
    {
        if (old is { Key: null })
            Stage.One<Prints>().Remove(old);
    }

    /// <summary>Whether a picture made for one scale and angle looks right at the other.</summary>
    static bool AreSame(in Matrix3x2 one, in Matrix3x2 other)
    {
        const float slight = 0.0005f;
        return Math.Abs(one.M11 - other.M11) < slight && Math.Abs(one.M12 - other.M12) < slight &&
            Math.Abs(one.M21 - other.M21) < slight && Math.Abs(one.M22 - other.M22) < slight;
    }

    /// <summary>
    /// Whether the painting has come to rest at another scale or angle than its picture was made for: a tilted letter,
    /// or everything after the window's size has changed. Until it rests, the old picture is good enough.
    /// </summary>
    bool HasSettled(in Matrix3x2 shape)
    {
        // Where several cameras show the painting, only the first one counts.
        var frame = Stage.Screen.Drawn;
        if (AreSame(shape, wanted) || frame == lastFrame)
            return false;

        lastFrame = frame;
        settled = shape == last ? settled + 1 : 0;
        last = shape;
        if (settled >= SettledAfter)
        {
            settled = 0;
            return true;
        }

        // A resting painting needs further frames until it is sharp, even if nothing else moves. While it still moves,
        // whatever moves it asks for frames.
        if (settled > 0)
            Stage.Screen.Redraw();
        else
            Stage.Screen.RedrawCalmly();
        return false;
    }

    /// <summary>Takes the next picture when it is there. Until then, the old one is shown.</summary>
    void TakeNext()
    {
        if (next is not { IsReady: true })
            return;

        LetGo(print);
        print = next;
        next = null;
    }

    /// <returns>Null when there is nothing to paint.</returns>
    Print? Bake(Matrix3x2 shape)
    {
        var size = Object.Size;
        var box = SKRect.Create(size.X, size.Y);
        var extent = Extent(box);
        if (extent.Width <= 0 || extent.Height <= 0)
            return null;

        wanted = shape;
        var pixels = shape.ToSkia().MapRect(extent);
        shape *= Math.Min(1, LargestPicture / Math.Max(pixels.Width, pixels.Height));

        var prints = Stage.One<Prints>();
        PrintKey? equal = Key is { } painting ? new PrintKey(painting, size, shape) : null;
        if (equal is { } known && prints.Find(known) is { } found)
            return found;

        var area = SKRectI.Ceiling(shape.ToSkia().MapRect(extent), outwards: true);
        var steps = Record(box, area, shape);
        var made = new Print(steps, area, Sharpness, shape, equal);
        prints.Add(made, Stage.Screen.Drawn);
        return made;
    }

    /// <summary>
    /// Records the painter's steps. Painters may ask the game anything, so they run on its thread. A worker can then
    /// follow the recorded steps.
    /// </summary>
    SKPicture Record(SKRect box, SKRectI area, Matrix3x2 shape)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(area.Width, area.Height));
        canvas.Concat((shape with { Translation = new(-area.Left, -area.Top) }).ToSkia());
        Log.Try(() => Paint(canvas, box), $"{GetType().Name} on {Object} could not be painted");
        return recorder.EndRecording();
    }
}
