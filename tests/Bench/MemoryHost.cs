using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>Paints every frame into memory, as a window does that has no graphics card.</summary>
sealed class MemoryHost(int width, int height) : IHost
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));

    public SKSizeI Size => new(width, height);

    public bool IsVisible => true;

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>When set, frames go there instead.</summary>
    public SKCanvas? Recorder { get; set; }

    public string Clipboard { get; set; } = "";

    public SKImage Picture() => surface.Snapshot();

    public void Gather(Input input)
    {
    }

    public void Show(Action<SKCanvas> paint)
    {
        var canvas = Recorder ?? Canvas;
        canvas.ResetMatrix();
        paint(canvas);
    }

    public void Type(SKRect? place)
    {
    }

    public bool Open(Uri address) => false;
}
