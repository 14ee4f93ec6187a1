/*
 * Siesta adds the picture to any flow and returns that flow, so it can stand in a chain of card
 * calls. PaintView draws the orchard behind, and the hammock is a separate object on top, made of
 * the hedgehog and the cloth, so that it can move without the background.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Ads;

/// <summary>The picture for a time without ads: a hedgehog that sleeps in a hammock.</summary>
static class Siestas
{
    /// <summary>
    /// PaintCloth draws in these measures: its ropes end at x 470 and the cloth reaches down to y
    /// 150. Change them together.
    /// </summary>
    const float Width = 470, Sag = 150;

    static Vista Afternoon => OrchardView.Of(Season.Summer, Hour.Sunset, sunX: 620);

    public static T Siesta<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "siesta", PaintView, height: 400);
        var hammock = view.Pin("Hammock", new(84, 14), new(Width, Sag));
        // With the pivot at the top edge, the stretch below moves only the lower side: 150 becomes
        // 160.5, and the rope ends stay in place.
        hammock.Pivot = new(0.5f, 1); // the ropes are tied there
        hammock.Pin("Sleeper", new(0, 46), new(176)).Draw("hedgehog");
        // Added after the sleeper, so the cloth lies over its lower part. The margin of 20 leaves
        // room for the shadow's drop of 8 and blur of 12.
        new SceneObject("Cloth", hammock).Fill().Add(new Painting(PaintCloth, margin: 20, state: "hammock"));
        hammock.Grow(new System.Numerics.Vector2(1, 1.07f), 1.6f, Ease.InOutSine).Yoyo();
        hammock.IsCalm = true;
        return flow;
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Afternoon, horizon: 0.5f, meadow: 0.68f, things: () =>
        {
            GreatTree.Paint(canvas, look, Afternoon.Scenery, box.At(0.97f, 0.92f), box.Height * 1.05f);
            GreatTree.Paint(canvas, look, Afternoon.Scenery, box.At(0.2f, 0.95f), box.Height * 1.2f);
            look.Pictures.Show(canvas, "hot-beverage", box.At(0.33f, 0.88f), 92);
        });

    static void PaintCloth(SKCanvas canvas, Look look, SKRect box)
    {
        using var ropes = Shapes.Drawn("M0 0 L70 62 M0 0 L82 44 M470 0 L400 62 M470 0 L388 44", box.At(0, 0));
        canvas.Stroke(ropes, Hex("#F2D9A4"), 5);
        using var cloth = Shapes.Drawn("M64 44 Q235 118 406 44 Q400 150 235 150 Q70 150 64 44 Z", box.At(0, 0));
        canvas.DropShadow(cloth, look.Skin.Shadow.Opacity(0.35f), drop: 8, blur: 12);
        canvas.Fill(cloth, Hex("#FFF3DC"));
        canvas.Within(cloth, () =>
        {
            // Six stripes of 34, from x 70 to 410, with gaps as wide as themselves. They run the
            // full height of the box, and Within cuts them to the cloth.
            for (var x = 70; x < 420; x += 68)
            {
                using var stripe = Shapes.Rectangle(Geometry.Box(box.Left + x, box.Top, 34, box.Height));
                canvas.Fill(stripe, look.Skin.Info.Light);
            }
        });
        // The inner edge and the outline come after the stripes, which would otherwise cover them.
        canvas.EdgeInside(cloth, look.Skin.Info.Lip.Opacity(0.5f), y: -16, blur: 20);
        canvas.Stroke(cloth, look.Skin.Info.Lip, 4);
    }
}
