using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A coat in the sun, in itself, in the shade, and along its edge.</summary>
public sealed record Coat(SKColor Light, SKColor Own, SKColor Shade, SKColor Edge)
{
    public Coat(string light, string own, string shade, string edge) : this(Hex(light), Hex(own), Hex(shade), Hex(edge))
    {
    }
}

/// <summary>
/// The strokes that pets are made of. Outlines are SVG paths; a half is the right one, from axis to axis.
/// </summary>
static class Fur
{
    const float EdgeWidth = 6.5f;

    public static readonly SKColor Pink = Hex("#F7A3A6"), Dark = Hex("#33190F");

    /// <summary>A half with its mirror image, and whatever else grows out of them.</summary>
    public static SKPath Whole(string half, string more = "")
    {
        using var right = Shapes.Drawn(half + "Z", new(-0.25f, 0)); // they overlap, so that no seam remains
        using var left = new SKPath(right);
        left.Transform(SKMatrix.CreateScale(-1, 1));
        using var rest = more == "" ? new() : Shapes.Drawn(more);
        return Shapes.Union([right, left, rest]);
    }

    extension(SKCanvas canvas)
    {
        /// <summary>Something round and soft, lit from the upper right. The shape is used up.</summary>
        /// <param name="markings">Painted on the coat, and shaded with it.</param>
        public void Plush(SKPath shape, Coat coat, Action? markings = null)
        {
            using (shape)
            {
                var box = shape.TightBounds;
                var depth = Math.Min(box.Width, box.Height);
                canvas.Stroke(shape, coat.Edge, 2 * EdgeWidth);
                canvas.Fill(shape, Gradient.Around(box.At(0.68f, 0.2f), Math.Max(box.Width, box.Height) * 0.95f,
                    (0, coat.Light), (0.45f, coat.Own), (1, coat.Own.Towards(coat.Shade, 0.6f))));
                if (markings != null)
                    canvas.Within(shape, markings);
                canvas.EdgeInside(shape, coat.Shade.Opacity(0.5f), y: -depth * 0.06f, depth * 0.13f, x: depth * 0.04f);
                canvas.EdgeInside(shape, Hex("#FFF6D8", 0.6f), y: 6, blur: 7, x: -5);
            }
        }

        public void Plush(string outline, Coat coat, Action? markings = null) =>
            canvas.Plush(Shapes.Drawn(outline), coat, markings);

        public void Patch(string outline, SKColor color, float blur = 0)
        {
            using var patch = Shapes.Drawn(outline);
            canvas.Fill(patch, color, blur);
        }

        /// <summary>A marking that is the same on both sides.</summary>
        public void Mask(string half, SKColor color, float blur = 2)
        {
            using var mask = Whole(half);
            canvas.Fill(mask, color, blur);
        }

        public void Spot(float x, float y, float width, float height, SKColor color, float blur = 0, float tilt = 0)
        {
            using var spot = Shapes.Oval(BoxAround(new(x, y), width, height));
            spot.Transform(SKMatrix.CreateRotationDegrees(tilt, x, y));
            canvas.Fill(spot, color, blur);
        }

        public void Line(string way, SKColor color, float width = 5, float blur = 0)
        {
            using var line = Shapes.Drawn(way);
            canvas.Stroke(line, color, width, blur);
        }

        /// <summary>Paints the right side, and the same mirrored.</summary>
        public void BothSides(Action paint)
        {
            paint();
            canvas.Save();
            canvas.Scale(-1, 1);
            paint();
            canvas.Restore();
        }

        /// <summary>A limb that grows out of the body: it is nothing at one height, and whole at the other.</summary>
        public void Emerging(SKRect box, float from, float to, Action paint)
        {
            canvas.SaveLayer(box, null);
            paint();
            using var fade = Gradient.Across(new(0, from), new(0, to), (0, SKColors.Transparent), (1, SKColors.Black));
            using var eraser = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
            canvas.DrawRect(SKRect.Inflate(box, 2, 2), eraser);
            canvas.Restore();
        }
    }
}
