/*
 * Paints a tier's crest from its design: ribbon tails at the back, laurels for the upper three
 * tiers, a metal plate, an enamel field and a figure. One formula draws each plate, from nearly
 * round to a star, by its number of corners and how far it draws in between them. The field's size
 * follows from the plate, and the figure's from the field, so changing a design keeps the parts in
 * proportion.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.Heraldry;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A tier's crest, in the square of a picture. The higher its metal, the grander its outline.</summary>
static class TierCrest
{
    const string Tails = "M150 300 L104 478 L172 452 L214 500 L256 340 L298 500 L340 452 L408 478 L362 300 Z";

    static readonly SKPoint Middle = new(256, 226);

    /// <param name="Corners">How many corners the plate has.</param>
    /// <param name="Waist">The plate's radius between two corners, as a part of its radius at a corner.</param>
    sealed record Design(EnamelTone Metal, EnamelTone Field, string Charge, int Corners, float Waist, bool HasLaurels);

    /// <summary>
    /// Each metal needs an entry, because ClubArt paints them all and a missing one throws.
    /// </summary>
    static readonly Dictionary<Metal, Design> Designs = new()
    {
        [Metal.Bronze] = new(Tone("#FFC08A", "#C2662A"), Tone("#8A4420", "#54240E"), "acorn", 32, 1, false),
        [Metal.Silver] = new(Tone("#FFFFFF", "#9CAAC8"), Tone("#4C78B0", "#24406E"), "oak-leaf", 6, 0.866f, false),
        [Metal.Gold] = new(Gold, Green, "shiny-apple", 12, 0.84f, false),
        [Metal.Platinum] = new(Tone("#FAF4FF", "#A496DC"), Violet, "round-star", 5, 0.81f, true),
        [Metal.Diamond] = new(Tone("#EEFFFF", "#52C8F4"), Blue, "cut-diamond", 4, 0.8f, true),
        [Metal.Master] = new(Gold, Red, "crown", 8, 0.78f, true),
    };

    public static void Paint(SKCanvas canvas, Metal tier)
    {
        var (metal, enamel, charge, corners, waist, hasLaurels) = Designs[tier];
        using var tails = Shapes.Drawn(Tails);
        Surfaces.Enamel(canvas, enamel, tails);
        canvas.Stroke(tails, metal.Deep, 9);

        if (hasLaurels)
        {
            using var wreath = Charge("laurels", Middle.Moved(0, 24), 468);
            Cast(canvas, wreath, metal, height: 6);
        }

        // A smaller plate leaves the laurels visible around it.
        var radius = hasLaurels ? 180 : 196;
        // Points alternate between corner and waist, starting at the top: five corners give ten
        // points, 36 degrees apart. Silver's waist of 0.866 is the cosine of 30 degrees, which
        // makes the sides of its hexagon straight; Bronze's 32 corners with a waist of 1 look like
        // a disc.
        using var sharp = Shapes.Polygon([.. Enumerable.Range(0, 2 * corners).Select(i =>
            OnCircle(Middle, radius * (i % 2 == 0 ? 1 : waist), (i / (float)corners - 0.5f) * MathF.PI))]);
        // Rounds the corners; Simplify then merges the result into the one outline that Cast
        // needs.
        using var rounded = sharp.Thickened(12);
        using var plate = rounded.Simplify();
        canvas.Stroke(plate, metal.Lip, 8);
        Cast(canvas, plate, metal, height: 12);

        // Stays 14 inside the plate's narrowest radius, so that it can't cross the edge between
        // corners. Master gets 180 * 0.78 - 14, about 126; Bronze would get 182 and is held at
        // 160.
        using var field = Shapes.Circle(Middle, Math.Min(radius * waist - 14, 160));
        canvas.Stroke(field, metal.Lip.Opacity(0.7f), 8);
        canvas.Fill(field, Gradient.Down(field.Bounds, enamel.Light, enamel.Deep));
        Glaze(canvas, field);

        using var shape = Charge(charge, Middle, field.Bounds.Width * 0.68f);
        Cast(canvas, shape, metal, height: 6);
        if (hasLaurels)
            Sparkle.Paint(canvas, Middle.Moved(104, -112), 54);
    }
}
