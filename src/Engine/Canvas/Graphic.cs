using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>A component that can be seen. It is drawn below its object's children.</summary>
public abstract class Graphic : Component
{
    /// <summary>Whether the pointer hits this graphic, and so doesn't reach what lies below.</summary>
    public bool IsTouchable { get; set; }

    /// <summary>
    /// Draws the graphic. This runs in every frame, so prepare costly things when something changes, not here.
    /// </summary>
    /// <param name="canvas">In design units, with (0, 0) at the object's pivot; y points down.</param>
    /// <param name="box">The object's rectangle on this canvas.</param>
    /// <param name="opacity">1 unless a group above fades it.</param>
    public abstract void Draw(SKCanvas canvas, SKRect box, float opacity);

    /// <summary>The paint's colour for a picture that keeps its own colours and is only fainter.</summary>
    protected internal static SKColor Veil(float opacity) => SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255));

    protected internal override void OnEnable() => Stage.Screen.Redraw();

    protected internal override void OnDisable() => Stage.Screen.Redraw();
}

/// <summary>Hears of a graphic that can be seen: see <see cref="Screen.Tell"/>.</summary>
/// <param name="canvas">As <see cref="Graphic.Draw"/> would get it, with what the graphic is cut off by.</param>
/// <param name="box">The object's rectangle on this canvas.</param>
/// <param name="opacity">1 unless a group above fades it.</param>
public delegate void Sighting(Graphic graphic, SKCanvas canvas, SKRect box, float opacity);
