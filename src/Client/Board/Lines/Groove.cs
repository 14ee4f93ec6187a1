using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Where a word will lie.</summary>
sealed class Groove : Painting
{
    public Groove() => Margin = 16;

    /// <summary>All its letters have come.</summary>
    public bool IsFull
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => IsFull;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => Tile.Groove(canvas, look, box, IsFull);
}
