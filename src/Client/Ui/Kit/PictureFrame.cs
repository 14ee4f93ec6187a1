using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A square frame of wood with a mount of felt.</summary>
public static class PictureFrame
{
    /// <summary>The side of a frame that fills a card's width.</summary>
    public const float Size = 790;

    // These are fractions of the width.
    const float Rim = 0.03f, Mount = 0.025f;

    /// <param name="felt">Null for the theme's.</param>
    /// <returns>The place for the picture.</returns>
    public static SceneObject Around(SceneObject place, FeltTone? felt = null)
    {
        place.Add(
            new Painting((canvas, look, box) => Paint(canvas, look, box, felt), margin: 36, state: ("frame", felt)));
        return new("Picture", place) { Size = new(MathF.Round(place.Width * (1 - 2 * (Rim + Mount)) / 6) * 6) };
    }

    static void Paint(SKCanvas canvas, Look look, SKRect box, FeltTone? felt)
    {
        var rim = box.Width * Rim;
        using var outline = Shapes.Rounded(box, rim * 1.5f);
        using var bed = Shapes.Rounded(box.Shrunk(rim), rim / 2);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.45f), drop: 8, blur: 18);
        Surfaces.WoodFrame(canvas, look, box, rim * 1.5f, rim);
        Surfaces.Felt(canvas, felt == null ? look : new(look.Skin with { Felt = felt }), bed);
    }
}
