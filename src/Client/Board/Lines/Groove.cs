using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The groove in the tray in which the letters of a word lie.</summary>
sealed class Groove : Painting
{
    public Groove() => Margin = 16;

    /// <summary>Whether all letters of the word have arrived.</summary>
    public bool IsFull
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => IsFull;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => Tile.Groove(canvas, look, box, IsFull);
}
