/*
 * Paints a club's emblem from a table row that names a figure, two enamels and how they divide the
 * field. The layers go from back to front: golden rim, first enamel, second enamel clipped to the
 * field, glaze, then the golden figure. Rim and field share one outline at two scales, so a change
 * to its shape keeps them matched.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.Heraldry;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A club's emblem: a golden shape on an enamel shield, in the square of a picture.</summary>
static class Shield
{
    const string Outline =
        "M256 16 C310 46 380 54 460 50 C470 250 440 400 256 490 C72 400 42 250 52 50 C132 54 202 46 256 16 Z";

    // The part of the shield that has the second enamel.
    const string Plain = "M0 0", Half = "M256 0 H512 V512 H256 Z", Foot = "M0 512 V380 L256 220 L512 380 V512 Z",
        Bend = "M0 0 L512 480 V0 Z", Quarters = "M0 0 H256 V240 H512 V512 H256 V240 H0 Z",
        Pale = "M176 0 H336 V512 H176 Z";

    /// <summary>
    /// An emblem's id is its position here, so a new order would change the picture behind existing
    /// ids. There must be at least as many rows as ClubArt.Emblems, as each id below that is
    /// painted. A plain division has no area, so its second enamel never shows.
    /// </summary>
    static readonly (string Charge, EnamelTone Field, string Division, EnamelTone Second)[] All =
    [
        ("shiny-apple", Green, Plain, Green), ("lion", Red, Plain, Red), ("anchor", Blue, Foot, Azure),
        ("crown", Violet, Plain, Violet), ("bee", Night, Pale, Orange), ("oak-leaf", Teal, Bend, Green),
        ("hearts", Pink, Plain, Pink), ("moon", Night, Plain, Night), ("castle", Red, Half, Blue),
        ("sun", Azure, Plain, Azure), ("fox-head", Orange, Foot, Wine), ("clover", Green, Quarters, Night),
        ("open-book", Wine, Plain, Wine), ("dolphin", Teal, Plain, Teal), ("fleur-de-lys", Blue, Plain, Blue),
        ("flame", Night, Bend, Red), ("butterfly", Violet, Half, Pink), ("pine-tree", Azure, Foot, Green),
        ("key", Wine, Quarters, Teal), ("stag-head", Green, Pale, Wine), ("sailboat", Orange, Foot, Blue),
        ("chess-knight", Night, Quarters, Violet), ("paw-print", Orange, Plain, Orange), ("dove", Pink, Bend, Blue),
    ];

    public static void Paint(SKCanvas canvas, int id)
    {
        var (charge, first, division, second) = All[id];
        using var rim = Shapes.Drawn(Outline);
        Cast(canvas, rim, Gold);

        // The offset keeps the smaller field centred in the rim: 256 * 0.88 + 30.7 is about 256.
        // At the top and the bottom it leaves about 28 of gold.
        using var field = Shapes.Drawn(Outline, new(30.7f, 30), 0.88f);
        using var part = Shapes.Drawn(division);
        canvas.Fill(field, Gradient.Down(field.Bounds, first.Light.Towards(first.Deep, 0.3f), first.Deep));
        // The divisions are drawn across the full square and would spill over the rim without this
        // clip.
        canvas.Within(field, () =>
            canvas.Fill(part, Gradient.Down(field.Bounds, second.Light.Towards(second.Deep, 0.3f), second.Deep)));
        Glaze(canvas, field);

        // The figure sits above the middle of the square because the shield narrows towards its
        // foot.
        using var shape = Charge(charge, new(256, 228), 262);
        // A soft dark halo, painted first so that it sets the gold off from any enamel without
        // dulling it.
        canvas.Stroke(shape, SKColors.Black.Opacity(0.4f), 14, blur: 8);
        Cast(canvas, shape, Gold, height: 6);
    }
}
