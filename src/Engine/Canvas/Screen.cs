using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// How the game lies in its window, and the drawing of it. The canvas is always 1080 units wide; its height follows
/// the window's shape. A window wider than the squattest canvas shows more of the background on both sides.
/// </summary>
public sealed class Screen
{
    public const float CanvasWidth = 1080;

    /// <summary>The least height that a screen has to be laid out for.</summary>
    public const float SquattestHeight = 1440;

    /// <summary>
    /// The seconds between two pictures while only calm things move. Of 60 frames a second, every third is drawn then.
    /// </summary>
    const double CalmPause = 0.045;

    /// <summary>How long a frame may have taken when new paintings still hold it up. Beyond that, it is late.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMilliseconds(12);

    readonly Stage stage;
    readonly Func<SKCanvas, bool> paint;
    readonly Drawing drawing = new();
    readonly List<Camera> cameras = [];
    SKSizeI pixels;
    bool isStale = true, hasDrifted;
    double lastDrawn;
    long begun; // when the game began with this frame
    bool mayBeLate; // a shot waits for all its paintings
    Print? missing;
    Vector2 middle; // of the canvas, in pixels
    (float Above, float Below) free; // the strips, as parts of the window's height

    internal Screen(Stage stage)
    {
        this.stage = stage;
        paint = PaintFrame;
        Fit();
    }

    /// <summary>What the game is laid out on, in design units.</summary>
    public Vector2 Canvas { get; private set; }

    /// <summary>All that is visible, in design units: the canvas and, in a wide window, what lies beside it.</summary>
    public Vector2 View { get; private set; }

    /// <summary>The strips that are kept free above and below the canvas, in design units.</summary>
    public (float Above, float Below) Strips { get; private set; }

    /// <summary>How many pixels a design unit has.</summary>
    public float Scale { get; private set; }

    /// <summary>Whether anybody sees what is drawn: a host without a window doesn't even paint it.</summary>
    public bool IsPainted { get; private set; } = true;

    /// <summary>
    /// Whether the last frame can't be seen yet, because workers still paint something that is new in it. The game's
    /// time stands still then, but the window answers and sounds go on.
    /// </summary>
    public bool IsLate { get; private set; }

    /// <summary>How many frames have been drawn.</summary>
    public int Drawn { get; private set; }

    internal IReadOnlyList<Camera> Cameras => cameras;

    internal List<Opaque> Opaque { get; } = [];

    /// <summary>Raised when the window has another size or density.</summary>
    public event Action? Resized;

    /// <summary>Tells that something looks different now. Without this call, the next frame isn't drawn.</summary>
    public void Redraw() => isStale = true;

    /// <summary>
    /// Does the same for what moves slowly and for ever. While nothing else moves, twenty pictures a second are enough.
    /// </summary>
    public void RedrawCalmly() => hasDrifted = true;

    /// <summary>Lays the canvas out between two strips, given as parts of the window's height.</summary>
    public void KeepFree(float above, float below)
    {
        if (free == (above, below))
            return;

        free = (above, below);
        Fit();
    }

    /// <summary>A point of the window, in pixels from its upper left corner, in design units of the canvas.</summary>
    public Vector2 FromPixels(Vector2 point) =>
        new((point.X - middle.X) / Scale, (middle.Y - point.Y) / Scale);

    public Vector2 ToPixels(Vector2 point) => new(middle.X + point.X * Scale, middle.Y - point.Y * Scale);

    /// <summary>Where an object lies in the window, in pixels, as shown by the last camera that draws it.</summary>
    public SKRect PixelsOf(SceneObject thing)
    {
        var matrix = thing.ToWorld;
        for (var i = cameras.Count - 1; i >= 0; i--)
        {
            if ((cameras[i].Layers >> thing.Layer & 1) == 0)
                continue;

            matrix *= cameras[i].FromCanvas;
            break;
        }

        matrix *= Matrix3x2.CreateScale(Scale, -Scale) * Matrix3x2.CreateTranslation(middle);
        return matrix.ToSkia().MapRect(thing.Box);
    }

    /// <summary>A picture of the whole window as it looks now, in the given size.</summary>
    public SKImage Shot(SKSizeI size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        surface.Canvas.Scale((float)size.Width / pixels.Width, (float)size.Height / pixels.Height);
        IsPainted = true;
        Stage.One<Prints>().Start();
        Draw(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>
    /// Tells of each graphic that can be seen now, from the lowest to the highest, and draws none. Whoever is told may
    /// draw it alone.
    /// </summary>
    public void Tell(Sighting tell)
    {
        using var canvas = new SKNoDrawCanvas(pixels.Width, pixels.Height);
        var wasPainted = IsPainted;
        IsPainted = true;
        Draw(canvas, tell);
        IsPainted = wasPainted;
    }

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        cameras.Sort(static (one, other) => one.Depth.CompareTo(other.Depth));
        Redraw();
    }

    internal void Remove(Camera camera)
    {
        cameras.Remove(camera);
        Redraw();
    }

    /// <summary>Whether there is still time to paint something for this frame.</summary>
    internal bool HasTime => !mayBeLate || Spent < Patience;

    TimeSpan Spent => Stopwatch.GetElapsedTime(begun);

    internal void Begin() => begun = Stopwatch.GetTimestamp();

    /// <summary>Lays the canvas out anew if the window has another size.</summary>
    internal void Follow()
    {
        if (stage.Host.Size != pixels)
            Fit();
    }

    internal void Show()
    {
        if (missing is { IsReady: false } && stage.Host.IsVisible)
            return;

        missing = null;
        IsLate = false;
        Follow(); // a late frame may be shown in another window than it was made for
        isStale |= hasDrifted && stage.Clock.RealNow - lastDrawn >= CalmPause;
        if (!isStale || !stage.Host.IsVisible)
            return;

        isStale = false;
        hasDrifted = false;
        lastDrawn = stage.Clock.RealNow;
        stage.Host.Show(paint);
        if (IsLate)
            isStale = true;
        else
            Drawn++;
    }

    /// <summary>Waits for a picture that is to be drawn now, but not for long.</summary>
    /// <returns>False when the frame is late. It will be drawn again, so nothing more needs to be drawn.</returns>
    internal bool Awaits(Print print)
    {
        var left = Patience - Spent;
        if (!mayBeLate || !IsLate && (print.IsReady || left > TimeSpan.Zero && print.Wait(left)))
            return true;

        missing ??= print;
        IsLate = true;
        return false;
    }

    void Fit()
    {
        pixels = stage.Host.Size;
        var (above, below) = (MathF.Round(pixels.Height * free.Above), MathF.Round(pixels.Height * free.Below));
        var height = pixels.Height - above - below;
        middle = new(pixels.Width / 2f, above + height / 2);
        Scale = Math.Min(pixels.Width / CanvasWidth, height / SquattestHeight);
        View = new(pixels.Width / Scale, height / Scale);
        Strips = (above / Scale, below / Scale);
        Canvas = new(CanvasWidth, View.Y);
        isStale = true;
        stage.Scenes?.Fit(Canvas);
        foreach (var listener in Delegate.EnumerateInvocationList(Resized))
            Log.Try(listener, "A listener to the window's size failed");
    }

    /// <returns>Whether the frame is complete, so that it can be shown.</returns>
    bool PaintFrame(SKCanvas canvas)
    {
        IsPainted = mayBeLate = canvas is not SKNoDrawCanvas;
        IsLate = !Stage.One<Prints>().Start();
        if (!IsLate)
            Draw(canvas);
        mayBeLate = false;
        return !IsLate;
    }

    void Draw(SKCanvas canvas, Sighting? tell = null)
    {
        canvas.Clear(SKColors.Black);
        var view = Matrix3x2.CreateScale(Scale, -Scale) * Matrix3x2.CreateTranslation(middle) *
            canvas.TotalMatrix.ToMatrix();

        if (cameras.Count == 0)
            drawing.Draw(canvas, stage.Scenes.All, Opaque, view, Camera.AllLayers, tell);
        foreach (var camera in cameras)
            drawing.Draw(canvas, stage.Scenes.All, Opaque, camera.FromCanvas * view, camera.Layers, tell);
    }
}
