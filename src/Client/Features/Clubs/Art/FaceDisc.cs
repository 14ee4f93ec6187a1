/*
 * Paints a round portrait in layers from back to front: a metal rim, an enamel ground, then the
 * face with its shadow. The id picks the ground's colour from a table and decides whether the rim
 * is the plain ivory ring or the prize's beaded gold one. Cast and Glaze from Heraldry give rim
 * and ground the same finish as shields and crests.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.Heraldry;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Clubs;

/// <summary>An animal's face on an enamel disc, in the square of a picture.</summary>
static class FaceDisc
{
    /// <summary>
    /// Lies 6 above the middle of the 512 square, which leaves room below for the rim's raised
    /// edge.
    /// </summary>
    static readonly SKPoint Middle = new(256, 250);
    static readonly EnamelTone Ivory = new(Hex("#FFFDF4"), Hex("#EED8AC"), Hex("#A87C46"), White);

    /// <summary>
    /// The enamel behind each face. It stands out from the animal, and from the neighbours in the grid of faces.
    /// </summary>
    static readonly EnamelTone[] Grounds =
    [
        Teal, Lime, Pink, Azure, Yellow, Blue, Violet, Green, Red, Teal,
        Wine, Green, Orange, Azure, Lime, Yellow, Red, Blue, Violet, Orange,
        Pink, Lime, Blue, Teal, Yellow, Red, Night, Orange, Azure, Green, Wine,
    ];

    public static void Paint(SKCanvas canvas, SKImage face, int id)
    {
        var isPrize = id == ClubArt.GoldRimmedAvatar;
        // The 20 beads sit about 65 apart on their circle and are 68 wide, so they overlap into an
        // unbroken rim that reaches 208 + 34 = 242 from the middle.
        using var rim = isPrize
            ? Shapes.Circles(Enumerable.Range(0, 20).Select(bead => (OnCircle(Middle, 208, bead * MathF.Tau / 20), 34f))
                .Append((Middle, 216)))
            : Shapes.Circle(Middle, 236);
        // Merges beads and disc into one outline; otherwise Cast would light the edges of each
        // bead inside the rim too.
        using var outline = rim.Simplify();
        Cast(canvas, outline, isPrize ? Gold : Ivory);

        using var ground = Shapes.Circle(Middle, isPrize ? 188 : 214);
        canvas.Fill(ground, Gradient.Down(ground.Bounds, Grounds[id].Light, Grounds[id].Deep));
        Glaze(canvas, ground);

        using var shadow = SKImageFilter.CreateDropShadow(0, 10, 7, 7, Grounds[id].Lip.Opacity(0.75f));
        using var paint = new SKPaint { ImageFilter = shadow };
        // Follows the ground, so the face shrinks with the wider rim: 428 * 0.86 is about 368, but
        // only 323 for the prize.
        var size = ground.Bounds.Width * 0.86f;
        canvas.DrawImage(face, BoxAround(Middle, size, size), new SKSamplingOptions(SKFilterMode.Linear), paint);

        if (isPrize)
            Sparkle.Paint(canvas, OnCircle(Middle, 208, -0.85f), 64);
    }
}
