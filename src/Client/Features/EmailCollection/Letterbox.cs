/*
 * Draws a red letterbox and the garden behind it as two separate layers, so that the box can move
 * while the garden stays still. PaintView fills a card's view with a spring dawn, a fence and the
 * timber post, and Paint draws just the box with its flag, door and slot around a centre.
 * TZEmailCollectPopup uses both as painters and shakes the second when the letter lands.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.EmailCollection;

/// <summary>The orchard's letterbox, on its post by the fence.</summary>
static class Letterbox
{
    /// <summary>
    /// The paths in Paint are written in fixed units around the centre, so changing this size
    /// doesn't scale them. The body is 224 wide and fits, but the flag reaches 176 to the right,
    /// past the half width of 115, and so needs the margin that the popup gives the painting.
    /// </summary>
    public const float Width = 230, Height = 220;

    static Vista Morning => OrchardView.Of(Season.Spring, Hour.Dawn, sunX: 880);

    public static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Morning, horizon: 0.5f, meadow: 0.72f, things: () =>
        {
            PaintFence(canvas, look, box);
            // The post starts 60 below the middle, so its top end is hidden by the box that the
            // popup pins there. It comes after the fence in order to stand in front of it.
            using var post = Shapes.Rounded(new(box.MidX - 24, box.MidY + 60, box.MidX + 24, box.Bottom - 16), 8);
            canvas.DropShadow(post, look.Skin.Shadow.Opacity(0.4f), drop: 6, blur: 10);
            Surfaces.Timber(canvas, look, post, upright: true);
        });

    public static void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var red = look.Skin.Alert;
        // The flag is painted before the body: its pole starts at x 108 and the body reaches 112,
        // so the body overlaps the pole's edge and the flag looks fastened to the side.
        using var flag = Shapes.Drawn("M108 40 V-108 H176 L158 -82 L176 -56 H122 V40 Z", box.Centre);
        canvas.DropShadow(flag, look.Skin.Shadow.Opacity(0.35f), drop: 5, blur: 6);
        Surfaces.Brass(canvas, look, flag);

        using var body = Shapes.Drawn("M-112 108 V-4 A112 106 0 0 1 112 -4 V108 Z", box.Centre);
        canvas.DropShadow(body, look.Skin.Shadow.Opacity(0.45f), drop: 10, blur: 16);
        // Without blur, this shadow is a hard darker rim 7 units below the body, which makes the
        // box look thick.
        canvas.DropShadow(body, red.Lip, drop: 7, blur: 0);
        Surfaces.Enamel(canvas, red, body);

        using var door = Shapes.Drawn("M-86 88 V-2 A86 82 0 0 1 86 -2 V88 Z", box.Centre);
        canvas.Stroke(door, red.Lip.Opacity(0.7f), 5);
        using var slot = Shapes.Pill(Geometry.BoxAround(box.Centre.Moved(0, -10), 128, 26));
        canvas.Fill(slot, red.Lip.Darker(0.5f));
        canvas.Stroke(slot, look.Skin.Price.Light, 5);
        look.Pictures.Show(canvas, "apple", box.Centre.Moved(0, 46), 62);
    }

    static void PaintFence(SKCanvas canvas, Look look, SKRect box)
    {
        foreach (var y in (float[])[0.66f, 0.8f])
        {
            using var rail = Shapes.Rectangle(Geometry.Box(box.Left, box.Top + box.Height * y, box.Width, 16));
            Paint(rail);
        }

        // Pales are 34 wide and stand 74 apart, which leaves gaps of 40. They are painted after
        // the rails, so they cover them.
        for (var x = box.Left + 26; x < box.Right; x += 74)
        {
            using var pale = Shapes.Drawn("M-17 0 V-128 L0 -150 L17 -128 V0 Z", new(x, box.Bottom - 22));
            Paint(pale);
        }

        // Inside PaintFence, this local function hides the Paint that draws the letterbox. The
        // gradient follows the bounds of each piece, so a thin rail shades from light to dark just
        // as a tall pale does.
        void Paint(SKPath piece)
        {
            canvas.DropShadow(piece, look.Skin.Shadow.Opacity(0.25f), drop: 4, blur: 6);
            canvas.Fill(piece, Gradient.Down(piece.Bounds, Hex("#FFF8EA"), Hex("#DCCFC4")));
        }
    }
}
