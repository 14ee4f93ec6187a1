using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows what is below an object only where a shape is.</summary>
public abstract class Clip : Component
{
    /// <summary>Called before the children are drawn, on the canvas as <see cref="Graphic.Draw"/> gets it.</summary>
    public abstract void Begin(SKCanvas canvas, SKRect box);

    /// <summary>Called after them. The canvas is restored to what it was before <see cref="Begin"/> by the caller.</summary>
    public virtual void End(SKCanvas canvas, SKRect box)
    {
    }
}
