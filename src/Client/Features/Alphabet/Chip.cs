/*
 * Draws the pictures of the letter collection in code and registers them by name, so that other
 * classes need only the name. The tile backs, the pet's tile and the lobby's emblem share Plate,
 * which paints the body of a chip and returns its face. Callers then place letters, studs or the
 * paw relative to that face.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// Paints the back of a letter tile: an enamel chip. Its colour and the number of its studs show the rarity.
/// </summary>
static class Chip
{
    /// <summary>The name of the lobby's picture: a heap of three chips.</summary>
    public const string Emblem = "alphabet";

    /// <summary>
    /// Shared by the backs and the pet's tile, so they have the same outline.
    /// </summary>
    static readonly SKRect Whole = Box(46, 36, 420, 440);
    static readonly EnamelTone PetTone = Glaze("#FF9DB4", "#E8547E", "#962A4C");

    /// <summary>
    /// AlphabetBoxItem tints the rarity's name with these tones too, so a change here also shows in
    /// the box.
    /// </summary>
    public static EnamelTone ToneOf(Rarity rarity) => rarity switch
    {
        Rarity.UNCOMMON => Glaze("#62B6FF", "#1670E6", "#0E3F8F"),
        Rarity.RARE => Glaze("#CD8BFF", "#8B35E0", "#511A8C"),
        Rarity.SUPER => Glaze("#FFC24D", "#F57F0C", "#984504"),
        _ => Glaze("#86E062", "#2FA63A", "#17632A"),
    };

    public static void AddPictures()
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
            Pictures.Add(AlphabetTile.PictureOf(rarity), canvas => PaintBack(canvas, rarity));
        Pictures.Add(AlphabetTile.PetPicture, PaintPet);
        Pictures.Add(Emblem, PaintEmblem);
    }

    static EnamelTone Glaze(string light, string deep, string lip) => new(Hex(light), Hex(deep), Hex(lip), White);

    static void PaintBack(SKCanvas canvas, Rarity rarity)
    {
        var tone = ToneOf(rarity);
        // Counts on the order of the enum: COMMON is 0 and gets one stud, SUPER is 3 and gets
        // four.
        var studs = (int)rarity + 1;
        var face = Plate(canvas, Whole, tone);
        Theme.Look.Letters.Write(canvas, "?", face.At(0.5f, 0.37f), tone.Label(270));
        for (var i = 0; i < studs; i++)
        {
            // Centres the row of studs on the face: three lie at 0.31, 0.5 and 0.69 of its width.
            // Dividing by 2f keeps the half step that an even number needs, so four begin at 0.5 -
            // 1.5 * 0.19 = 0.215.
            using var stud = Shapes.Circle(face.At(0.5f + (i - (studs - 1) / 2f) * 0.19f, 0.84f), 29);
            canvas.DropShadow(stud, tone.Lip, drop: 8, blur: 2);
            canvas.Fill(stud, Gradient.Down(stud.Bounds, Hex("#FFF6C8"), Hex("#FFC93A")));
        }
    }

    static void PaintPet(SKCanvas canvas)
    {
        var face = Plate(canvas, Whole, PetTone);
        // Four toes and three overlapping circles for the pad, kept in one shape so that shadow
        // and fill are each drawn once for the whole paw.
        using var paw = Shapes.Circles(
        [
            (face.At(0.22f, 0.45f), 40), (face.At(0.39f, 0.27f), 43), (face.At(0.61f, 0.27f), 43),
            (face.At(0.78f, 0.45f), 40), (face.At(0.5f, 0.6f), 64), (face.At(0.39f, 0.71f), 52),
            (face.At(0.61f, 0.71f), 52),
        ]);
        canvas.DropShadow(paw, PetTone.Lip, drop: 12, blur: 2);
        canvas.Fill(paw, White);
    }

    static void PaintEmblem(SKCanvas canvas)
    {
        // The order sets the overlap: A is painted first, so the two lower chips cover its bottom
        // edge.
        Lettered("A", Rarity.SUPER, new(256, 140), tilt: 4);
        Lettered("B", Rarity.UNCOMMON, new(136, 362), tilt: -7);
        Lettered("C", Rarity.COMMON, new(378, 366), tilt: 6);

        void Lettered(string letter, Rarity rarity, SKPoint centre, float tilt)
        {
            // Save and Restore limit the rotation to one chip; otherwise the tilts would add up
            // from chip to chip.
            canvas.Save();
            canvas.RotateDegrees(tilt, centre.X, centre.Y);
            var face = Plate(canvas, BoxAround(centre, 226, 238), ToneOf(rarity));
            Theme.Look.Letters.Write(canvas, letter, face.Centre, ToneOf(rarity).Label(190));
            canvas.Restore();
        }
    }

    /// <returns>The face of the chip, without the lip below it.</returns>
    static SKRect Plate(SKCanvas canvas, SKRect box, EnamelTone tone)
    {
        var radius = box.Width * 0.22f;
        // The face takes the upper 91% of the box. For a chip 440 high that is 400.4, which leaves
        // a lip of 39.6.
        var face = Box(box.Left, box.Top, box.Width, box.Height * 0.91f);
        using var side = Shapes.Rounded(box, radius);
        using var plate = Shapes.Rounded(face, radius);
        // The side goes first because the plate covers all of it but the lip.
        canvas.Fill(side, tone.Lip);
        canvas.Fill(plate, Gradient.Down(face, tone.Light, tone.Deep));
        // Offset and blur follow the width, so the small chips of the emblem get the same edge in
        // proportion: 12.6 at a width of 420, 6.78 at 226.
        canvas.EdgeInside(plate, White.Opacity(0.7f), y: box.Width * 0.03f, blur: box.Width * 0.02f);
        return face;
    }
}
