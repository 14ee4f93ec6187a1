/*
 * Draws the board from back to front: shadows, wooden frame, cork bed with its grains, then the
 * shading and line at the bed's edge, which must come last to lie over the grains.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.EmojiMatch;

/// <summary>Paints a cork board for notes, in a wooden frame.</summary>
static class CorkBoard
{
    const float Rim = 24, Radius = 44;

    public static void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var outline = Shapes.Rounded(box, Radius);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.42f), drop: 14, blur: 44);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 10, blur: 0);
        Surfaces.WoodFrame(canvas, look, box, Radius, Rim);

        // The bed's corners have a radius of 44 - 24 = 20, so they run parallel to the frame's
        // outer corners.
        using var bed = Shapes.Rounded(box.Shrunk(Rim), Radius - Rim);
        canvas.Fill(bed, Gradient.Across(box.At(1, 0), box.At(0, 1), (0, Hex("#D9A066")), (1, Hex("#A8683A"))));
        // The grains are scattered over the whole box, so this clip keeps them off the frame.
        canvas.Within(bed, () => PaintGrains(canvas, box));
        canvas.EdgeInside(bed, Hex("#4A2410", 0.75f), y: 12, blur: 24);
        canvas.Stroke(bed, look.Skin.Wood.Line.Opacity(0.7f), 3);
    }

    static void PaintGrains(SKCanvas canvas, SKRect box)
    {
        // The fixed seed gives the same grains at each repaint. Adding or reordering calls to the
        // dice changes the pattern.
        var dice = new Random(3);
        foreach (var (colour, size, count) in ((SKColor, float, int)[])[
            (Hex("#8A4E28", 0.32f), 11, 900), (Hex("#F2C48A", 0.4f), 8, 900), (Hex("#5E3018", 0.5f), 4.5f, 700)])
        {
            using var grains = Shapes.Build(path =>
            {
                for (var i = 0; i < count; i++)
                {
                    var at = box.At(dice.NextSingle(), dice.NextSingle());
                    // A size of 11 gives widths from 5.5 to 16.5 and heights from 3.3 to 8.8.
                    var (width, height) = (size * (0.5f + dice.NextSingle()), size * (0.3f + 0.5f * dice.NextSingle()));
                    path.AddOval(Geometry.BoxAround(at, width, height));
                }
            });
            canvas.Fill(grains, colour);
        }
    }
}
