/*
 * Draws garden decoration straight onto the caller's canvas and keeps nothing between calls. The
 * three painters don't call each other, and each lays its shadow down before the shape above it.
 * Chance enters only through the Random handed in for the crumbs.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>Paints leaves, blossoms and soil for the melon patch and the garden path.</summary>
public static class Foliage
{
    public static readonly SKColor Deep = Hex("#1F5A35"), Fresh = Hex("#7DBE4A"), Shade = Hex("#10281A");

    /// <param name="angle">Where the leaf points, in degrees clockwise; 0 is up.</param>
    public static void Leaf(SKCanvas canvas, SKPoint stalk, float length, float angle, SKColor green)
    {
        canvas.Save();
        canvas.Translate(stalk);
        canvas.RotateDegrees(angle);
        // The outline is drawn 100 units tall with the stalk at the origin, so this makes the leaf
        // as long as asked; shadow offset and vein width scale along.
        canvas.Scale(length / 100);
        using var blade = Shapes.Drawn("M0 0 C-48 -8 -46 -66 0 -100 C46 -66 48 -8 0 0Z");
        using var below = blade.Moved(3, 6);
        using var veins = Shapes.Drawn("M0 -4 V-82 M0 -22 L-19 -42 M0 -22 L19 -42 M0 -46 L-13 -62 M0 -46 L13 -62");
        canvas.Fill(below, Shade.Opacity(0.3f));
        canvas.Fill(blade, Gradient.Down(blade.Bounds, green.Towards(Glow, 0.18f), green.Darker(0.22f)));
        canvas.Stroke(veins, green.Towards(White, 0.4f).Opacity(0.5f), 2.5f);
        canvas.Restore();
    }

    public static void Blossom(SKCanvas canvas, SKPoint centre, float radius, SKColor colour)
    {
        // Adding centre.X to the angle turns blossoms differently from place to place, yet the
        // same at each repaint. Petals reach 0.58 + 0.44 = 1.02 of the radius.
        using var petals = Shapes.Circles(Enumerable.Range(0, 5)
            .Select(i => (Geometry.OnCircle(centre, radius * 0.58f, i * MathF.Tau / 5 + centre.X), radius * 0.44f)));
        using var heart = Shapes.Circle(centre, radius * 0.3f);
        canvas.DropShadow(petals, Shade.Opacity(0.3f), drop: 3, blur: 0);
        canvas.Fill(petals, colour);
        canvas.Fill(heart, Hex("#F29A1E"));
    }

    /// <summary>Paints crumbs of earth or gravel, all of them inside the box.</summary>
    public static void Grit(SKCanvas canvas, SKRect box, SKColor ground, int count, Random dice)
    {
        for (var i = 0; i < count; i++)
        {
            // Multiplying two draws favours small crumbs, from 6 up to 22.
            var size = 6 + 16 * dice.NextSingle() * dice.NextSingle();
            // The widest crumb reaches 22 * 1.4 / 2 = 15.4 sideways, so a margin of 16 keeps it
            // inside.
            var at = box.Shrunk(16).At(dice.NextSingle(), dice.NextSingle());
            using var crumb = Shapes.Oval(Geometry.BoxAround(at, size * 1.4f, size));
            canvas.DropShadow(crumb, ground.Darker(0.16f), drop: 2, blur: 0);
            canvas.Fill(crumb, i % 3 == 0 ? ground.Darker(0.08f) : ground.Towards(White, 0.16f));
        }
    }
}
