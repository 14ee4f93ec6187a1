/*
 * Builds the night picture with five golden stars that the review sheet places in its card.
 * FiveStars paints the sky as a view, pins a star at each entry of the Stars table and animates
 * it, while PaintStar draws them all.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Rating;

/// <summary>The picture for players who have given five stars: the stars above the orchard at night.</summary>
static class StarrySky
{
    /// <summary>
    /// Positions mirror each other around x = 0, and sizes rise towards the middle star.
    /// </summary>
    static readonly (Vector2 At, float Size)[] Stars =
        [(new(-290, 30), 104), (new(-155, 82), 128), (new(0, 116), 156), (new(155, 82), 128), (new(290, 30), 104)];

    static Vista Night => OrchardView.Of(Season.Summer, Hour.Moonlit, sunX: -300);

    public static T FiveStars<T>(this T flow) where T : Flow
    {
        flow.View(out var sky, "five stars", (canvas, look, box) =>
            OrchardView.Paint(canvas, look, box, Night, horizon: 0.72f));
        foreach (var (index, (at, size)) in Stars.Index())
        {
            var star = sky.Pin("Star", at, new(size));
            star.Add(new Painting(PaintStar, margin: 60, state: "given star"));
            // Stars appear from first to last, starting after 0.3 to 0.78 seconds. Each then
            // breathes at a pace of its own, from 0.8 to 1.32 seconds, so they don't pulse
            // together.
            star.Grow(1, 0.45f, Ease.OutBack, from: 0).After(0.3f + 0.12f * index)
                .Then(() => star.Breathe(to: 1.08f, seconds: 0.8f + 0.13f * index));
        }

        return flow;
    }

    static void PaintStar(SKCanvas canvas, Look look, SKRect box)
    {
        using var star = Shapes.Star(box.Centre, box.Width * 0.44f);
        canvas.Fill(star, Palette.Glow.Opacity(0.8f), blur: box.Width * 0.45f);
        canvas.DropShadow(star, look.Skin.Price.Lip, drop: 6, blur: 0);
        Surfaces.Enamel(canvas, look.Skin.Price, star);
    }
}
