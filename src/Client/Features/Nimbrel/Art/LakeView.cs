/*
 * Paints two moods of the same lake, one for a won level and one for a lost one. Morning and
 * Evening both start from the default landscape, lay gradients over it to change the light, and
 * then call PaintJetty for the foreground. The order of the layers matters: what is painted before
 * the jetty tints only the landscape, and what follows tints the jetty too.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The lake of the first landscape, seen from its jetty. The popups after a level show it.</summary>
static class LakeView
{
    const int Planks = 5;
    const float JettyTop = 0.7f;

    static readonly SKColor Warm = Hex("#FFF0B0"), Night = Hex("#2A1F5C"), Embers = Hex("#FF9A62");

    /// <summary>The lake after a won level, in the morning sun.</summary>
    public static void Morning(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.PaintWindow(canvas, look, box, () =>
        {
            var heart = box.At(0.5f, 0.52f);
            NBRLandscape.Paint(canvas, box, NBRCollectionsManager.DEFAULT_BG_INDEX);
            using var all = Shapes.Rectangle(box);
            canvas.Fill(all, Gradient.Around(heart, box.Width * 0.55f,
                (0, Warm.Opacity(0.95f)), (0.5f, Warm.Opacity(0.4f)), (1, Warm.Opacity(0.1f))));
            Rays.Paint(
                canvas, heart, box.Width * 0.7f, count: 16, White.Opacity(0.75f), White.Opacity(0.4f), time: 0);
            PaintJetty(canvas, look, box);
        });

    /// <summary>The lake after a lost level, in the evening.</summary>
    public static void Evening(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.PaintWindow(canvas, look, box, () =>
        {
            NBRLandscape.Paint(canvas, box, NBRCollectionsManager.DEFAULT_BG_INDEX);
            using var all = Shapes.Rectangle(box);
            // HardLight darkens where the tint is dark and brightens where it is light, so the
            // landscape keeps its shapes under the evening colours.
            canvas.Fill(all, Gradient.Down(box, (0, Night.Opacity(0.8f)), (0.42f, Hex("#A8568A", 0.75f)),
                (0.56f, Embers.Opacity(0.8f)), (1, Night.Opacity(0.8f))), blend: SKBlendMode.HardLight);
            var sun = box.At(0.5f, 0.48f);
            // Painted over the tint with normal blending, so the sun stays bright. It fades to
            // nothing at 0.36 of the width.
            canvas.Fill(all, Gradient.Around(sun, box.Width * 0.36f,
                (0, Warm), (0.34f, Warm.Opacity(0.85f)), (0.5f, Embers.Opacity(0.5f)), (1, Embers.Opacity(0))));
            PaintJetty(canvas, look, box);
            canvas.Fill(all, Gradient.Down(box, (0.4f, Night.Opacity(0)), (1, Night.Opacity(0.42f))));
        });

    /// <summary>Paints the jetty. Its planks lie across, and those further away are narrower.</summary>
    static void PaintJetty(SKCanvas canvas, Look look, SKRect box)
    {
        // Goes from the far end to the near one, so each plank covers the shadow of the plank
        // behind it.
        for (var plank = 0; plank < Planks; plank++)
        {
            // The 0.008 leaves a narrow gap before the next plank.
            var (back, front) = (Depth(plank), Depth(plank + 1) - 0.008f);
            using var board = Shapes.Polygon(
                box.At(0.5f - Half(back), back), box.At(0.5f + Half(back), back),
                box.At(0.5f + Half(front), front), box.At(0.5f - Half(front), front));
            canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.6f), drop: 7, blur: 6);
            Surfaces.Timber(canvas, look, board, shade: 0.1f);
        }

        // The power makes nearer planks deeper: the first runs from 0.7 to about 0.742, the last
        // from about 0.954 to 1.04, past the lower edge. Without the cast, the integer division
        // would give 0 for each plank before the end.
        static float Depth(int plank) => JettyTop + (1.04f - JettyTop) * MathF.Pow((float)plank / Planks, 1.3f);

        // Half the width at a depth: 0.3 at the far end, about 0.45 at the near one.
        static float Half(float depth) => 0.3f + (depth - JettyTop) * 0.45f;
    }
}
