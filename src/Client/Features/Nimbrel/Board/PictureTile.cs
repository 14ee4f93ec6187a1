using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A cream tile with a picture on it.</summary>
public sealed class PictureTile : Painting
{
    /// <summary>The gap around the tile and the size of its picture, as parts of the cell.</summary>
    const float Gap = 0.03f, Share = 0.87f;

    public PictureTile() => Margin = 14;

    public required string Name
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => Name;

    /// <summary>Paints the rim of light around a tile that is selected, and its longer shadow.</summary>
    public static void PaintRim(SKCanvas canvas, Look look, SKRect cell)
    {
        var size = cell.Width;
        using var body = Shapes.Rounded(cell.Shrunk(Gap * size), size * look.Skin.Corners.Tile);
        canvas.DropShadow(body, look.Skin.Shadow.Opacity(0.5f), drop: size * 0.14f, blur: size * 0.2f);
        canvas.Fill(body, Glow.Opacity(0.75f), blur: size * 0.24f);
        using var rim = body.Thickened(size * 0.055f);
        canvas.Fill(rim, Gradient.Down(rim.Bounds, Glow, look.Skin.Price.Deep));
        canvas.EdgeInside(rim, White.Opacity(0.8f), y: size * 0.02f, blur: size * 0.02f);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var cell = box.Shrunk(Gap * box.Width);
        Tile.Letter(canvas, look, cell, "");
        var centre = cell.Centre.Moved(0, -cell.Height * 0.035f); // the middle of the face, which ends above the lip
        look.Pictures.Show(canvas, Name, centre, cell.Width * Share, shadow: 0.22f);
    }
}
