using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A painting in the current theme, kept as a picture until something about it changes.</summary>
public class Painting : Painted
{
    readonly Action<SKCanvas, Look, SKRect>? painter;
    readonly object? state;

    /// <param name="state">Everything that the painter makes a difference of, besides theme and size.</param>
    public Painting(Action<SKCanvas, Look, SKRect> painter, float margin = 0, object? state = null)
    {
        (this.painter, this.state) = (painter, state);
        Margin = margin;
    }

    protected Painting()
    {
    }

    /// <summary>Paintings of one kind that agree in this, in theme and in size are painted once.</summary>
    protected virtual object? State => state;

    protected sealed override object? Key => State is { } known ? (GetType(), Theme.Skin.Name, known) : null;

    protected sealed override void Paint(SKCanvas canvas, SKRect box) => Paint(canvas, Theme.Look, box);

    protected virtual void Paint(SKCanvas canvas, Look look, SKRect box) => painter?.Invoke(canvas, look, box);
}
