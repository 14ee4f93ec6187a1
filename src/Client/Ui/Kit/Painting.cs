using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Paints something in the current theme. The result is kept as a picture until something about it changes.
/// </summary>
public class Painting : Painted
{
    readonly Action<SKCanvas, Look, SKRect>? painter;
    readonly object? state;

    /// <param name="state">Everything on which the painting depends, besides theme and size.</param>
    public Painting(Action<SKCanvas, Look, SKRect> painter, float margin = 0, object? state = null)
    {
        this.painter = painter;
        this.state = state;
        Margin = margin;
    }

    protected Painting()
    {
    }

    /// <summary>
    /// Everything on which the painting depends. Paintings of the same class with the same state, theme and size share
    /// one picture.
    /// </summary>
    protected virtual object? State => state;

    protected sealed override object? Key => State is { } known ? (GetType(), Theme.Skin.Name, known) : null;

    protected sealed override void Paint(SKCanvas canvas, SKRect box) => Paint(canvas, Theme.Look, box);

    protected virtual void Paint(SKCanvas canvas, Look look, SKRect box) => painter?.Invoke(canvas, look, box);
}
