/*
 * Puts an owl in a painted night orchard into a flow. Owl adds the view, which PaintView paints as
 * backdrop, bough and leaves, and pins the bird to it as an object of its own, so the sway turns
 * the bird alone.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Support;

/// <summary>The picture of the help menu: an owl in a moonlit orchard.</summary>
static class OwlView
{
    static Vista Night => OrchardView.Of(Season.Summer, Hour.Moonlit, sunX: 860);

    public static T Owl<T>(this T flow, out SceneObject view) where T : Flow
    {
        flow.View(out view, "owl", PaintView, height: 400);
        var owl = view.Pin("Owl", new(-70, -118), new(250));
        // The pivot lies at the middle of the lower edge, so the sway between -4 and 4 degrees
        // rocks the owl about its feet.
        owl.Pivot = new(0.5f, 0);
        owl.Draw("owl");
        owl.IsCalm = true;
        owl.Turn(4, 1.4f, Ease.InOutSine, from: -4).Yoyo();
        return flow;
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Night, horizon: 0.74f, things: () =>
        {
            using var boughs = Shapes.Drawn(
                "M-10 330 C140 300 260 318 400 308 C520 300 600 270 700 236 C600 296 520 330 410 340 " +
                "C270 354 130 346 -10 392 Z M470 306 C520 340 560 350 610 350 C560 362 500 352 440 322 Z",
                box.At(0, 0));
            // Merges the overlapping contours into one outline; otherwise the light along the edge
            // could also follow the seam inside the bough.
            using var bough = boughs.Simplify();
            canvas.DropShadow(bough, look.Skin.Shadow.Opacity(0.4f), drop: 8, blur: 14);
            canvas.Fill(bough, Gradient.Down(bough.Bounds, Hex("#9A6A48"), Hex("#3E2430")));
            canvas.EdgeInside(bough, Hex("#D6ECDD", 0.5f), y: 4, blur: 4);
            foreach (var (x, y, turn, size) in ((float, float, float, float)[])[
                (60, 316, -40, 1), (120, 300, 12, 0.8f), (560, 282, -20, 1), (640, 250, 30, 1.1f),
                (700, 238, -10, 1.2f), (612, 350, 60, 0.9f), (30, 380, 150, 0.9f), (520, 336, 140, 0.8f)])
            {
                using var leaf = Shapes.Drawn("M0 0 C-22 -18 -20 -50 0 -72 C20 -50 22 -18 0 0 Z");
                // Turns about the stem at 0, 0 before moving; the other order would swing the leaf
                // around the canvas origin. The first leaf's tip, 72 above its stem, ends near 14,
                // 261 in the box.
                leaf.Transform(SKMatrix.CreateRotationDegrees(turn));
                leaf.Transform(SKMatrix.CreateScaleTranslation(size, size, box.Left + x, box.Top + y));
                canvas.Fill(leaf, Gradient.Down(leaf.Bounds, Hex("#6FB48C"), Hex("#1E5A5C")));
            }
        });
}
