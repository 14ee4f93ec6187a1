using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows what is below an object only where a shape is.</summary>
public abstract class Clip : Component
{
    /// <summary>Called before the children are drawn, on the canvas as <see cref="Graphic.Draw"/> gets it.</summary>
    public abstract void Begin(SKCanvas canvas, SKRect box);

    /// <summary>
    /// Called after the children are drawn. The caller then restores the canvas as it was before <see cref="Begin"/>.
    /// </summary>
    public virtual void End(SKCanvas canvas, SKRect box)
    {
    }
}
