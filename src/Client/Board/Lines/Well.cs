using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

enum WellLight
{
    None,

    /// <summary>The player may choose this cell.</summary>
    Inviting,
    Picked,
}

/// <summary>The empty place of a letter in the tray.</summary>
sealed class Well : Painting
{
    public WellLight Light
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether the cell has a frame of its own, because there is no groove around it.</summary>
    public bool IsAlone
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => (Light, IsAlone);

    protected override SKRect Extent(SKRect box)
    {
        var margin = Light == WellLight.Picked ? box.Width / 2 : 4;
        return SKRect.Inflate(box, margin, margin);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Light == WellLight.Picked)
            Tile.Picked(canvas, look, box);
        else if (Light == WellLight.Inviting)
            Tile.Empty(canvas, look, box, invite: 1);
        else if (IsAlone)
            Tile.Empty(canvas, look, box);
        else
            Tile.Seat(canvas, look, box);
    }
}
