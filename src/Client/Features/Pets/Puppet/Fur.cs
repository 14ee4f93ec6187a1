using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>The colours of a coat: in the sun, in normal light, in the shade, and along the edge.</summary>
public sealed record Coat(SKColor Light, SKColor Own, SKColor Shade, SKColor Edge)
{
    public Coat(string light, string own, string shade, string edge) : this(Hex(light), Hex(own), Hex(shade), Hex(edge))
    {
    }
}

/// <summary>
/// Draws the strokes and shapes of which pets are made. Outlines are SVG paths. A half outline is the right half, which
/// begins and ends on the vertical axis.
/// </summary>
static class Fur
{
    const float EdgeWidth = 6.5f;

    public static readonly SKColor Pink = Hex("#F7A3A6"), Dark = Hex("#33190F");

    /// <summary>Joins a half outline with its mirror image, and with another outline if there is one.</summary>
    public static SKPath Whole(string half, string more = "")
    {
        using var right = Shapes.Drawn(half + "Z", new(-0.25f, 0)); // the halves overlap, so that no seam remains
        using var left = new SKPath(right);
        left.Transform(SKMatrix.CreateScale(-1, 1));
        using var rest = more == "" ? new() : Shapes.Drawn(more);
        return Shapes.Union([right, left, rest]);
    }

    extension(SKCanvas canvas)
    {
        /// <summary>Paints something round and soft, with light from the upper right. Disposes the shape.</summary>
        /// <param name="markings">Paints markings on the coat, which get the same shade.</param>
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

        /// <summary>Paints a marking that is the same on both sides.</summary>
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

        /// <summary>Paints the right side, and the same mirrored on the left.</summary>
        public void BothSides(Action paint)
        {
            paint();
            canvas.Save();
            canvas.Scale(-1, 1);
            paint();
            canvas.Restore();
        }

        /// <summary>
        /// Paints a limb that grows out of the body: invisible at one height, and fully visible at the other.
        /// </summary>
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
