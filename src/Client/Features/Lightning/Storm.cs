/*
 * Draws the storm scene and the wax seal in code, layer upon layer from back to front. PaintView
 * lays down the orchard, the darkness and the glow; PaintClouds is a separate layer, so that the
 * popup can put its bolts between the two. Both cut their layer to a box with the same rounded
 * corners, which must stay alike for the layers to fit. No state is kept between calls.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Lightning;

/// <summary>Paints the pictures of the lightning levels.</summary>
public static class Storm
{
    public const string Bolt = "high-voltage", Words = "cloud-with-lightning", Seal = "lightning-seal";

    static readonly SKColor Night = Hex("#1A1240"), Cloud = Hex("#4B3B8F"), Lining = Hex("#FFB070");

    /// <summary>
    /// The clouds, from the farthest to the nearest. Their places and widths are fractions of the view.
    /// </summary>
    static readonly (float X, float Y, float Width)[] Heaps =
    [
        (0.5f, 0.13f, 0.42f), (0.04f, 0.3f, 0.3f), (0.97f, 0.33f, 0.3f), (0.22f, 0.2f, 0.4f), (0.79f, 0.19f, 0.42f),
        (0.03f, 0.07f, 0.36f), (0.39f, -0.01f, 0.34f), (0.66f, -0.02f, 0.3f), (0.98f, 0.05f, 0.34f),
    ];

    /// <summary>The circles of which each cloud consists, as fractions of its width.</summary>
    static readonly (float X, float Y, float Radius)[] Lobes =
    [
        (-0.38f, 0.02f, 0.11f), (-0.2f, 0.05f, 0.15f), (0.03f, 0.03f, 0.2f), (0.25f, 0.06f, 0.13f), (0.39f, 0, 0.1f),
        (-0.2f, -0.1f, 0.17f), (0.17f, -0.1f, 0.19f),
    ];

    static Vista Evening => OrchardView.Of(Season.Summer, Hour.Sunset, sunX: -400);

    /// <summary>Paints the orchard in the last light before a storm.</summary>
    public static void PaintView(SKCanvas canvas, Look look, SKRect box)
    {
        using var window = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.Within(window, () => OrchardView.PaintLand(canvas, box, Evening, horizon: 0.72f));
        // The dark is thinnest at 0.66 of the height, just above the horizon at 0.72, and thickens
        // again below it. The glow has to follow, or this layer would dim it.
        canvas.Fill(window, Gradient.Down(box, (0, Night), (0.3f, Night.Opacity(0.9f)), (0.66f, Night.Opacity(0.15f)),
            (0.8f, Night.Opacity(0.5f)), (1, Night.Opacity(0.75f))));
        canvas.Fill(window, Gradient.Around(box.At(0.5f, 0.55f), box.Height * 0.62f,
            (0, White), (0.25f, Glow.Opacity(0.8f)), (0.6f, Lining.Opacity(0.25f)), (1, Lining.Opacity(0))));
    }

    /// <summary>Paints the thunderclouds above the orchard, and the edge of the view.</summary>
    public static void PaintClouds(SKCanvas canvas, Look look, SKRect box)
    {
        using var window = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.Within(window, () =>
        {
            // Far clouds come first, so that nearer ones cover them. Each step goes 0.06 further
            // towards Night: the first of the nine keeps the plain colour, the last is at 0.06 * 8
            // = 0.48.
            foreach (var (depth, (x, y, width)) in Heaps.Index())
                PaintHeap(canvas, box.At(x, y), width * box.Width, box.Centre, Cloud.Towards(Night, 0.06f * depth));
        });
        // The edge and the frame follow the clouds, which would otherwise cover them at the rim.
        canvas.EdgeInside(window, look.Skin.Shadow.Opacity(0.5f), y: 5, blur: 10);
        canvas.Stroke(window, look.Skin.Paper.Edge, 4);
    }

    /// <summary>Paints a wax seal with a tick, on a canvas of 512 by 512.</summary>
    public static void PaintSeal(SKCanvas canvas)
    {
        const int drops = 12;
        var middle = new SKPoint(256, 250);
        var wax = Theme.Skin.Alert;
        // The drops reach 172 + 56 = 228 from the middle, 38 beyond the disc of 190. With the
        // shadow, the lowest point is at most 250 + 228 + 16 = 494, inside the canvas of 512.
        using var blot = Shapes.Union(Enumerable.Range(0, drops)
            .Select(drop => Shapes.Circle(Geometry.OnCircle(middle, 172, drop * MathF.Tau / drops), 56))
            .Append(Shapes.Circle(middle, 190)));
        canvas.DropShadow(blot, wax.Lip, drop: 16, blur: 0);
        canvas.Fill(blot, Gradient.Down(blot.Bounds, wax.Light, wax.Deep));
        canvas.EdgeInside(blot, White.Opacity(0.45f), y: 10, blur: 10);

        using var stamp = Shapes.Circle(middle, 158);
        canvas.Fill(stamp, wax.Deep);
        canvas.EdgeInside(stamp, wax.Lip, y: 14, blur: 18);
        canvas.Stroke(stamp, Glow, 12);
        LineIcon.Check.Paint(canvas, middle.Moved(0, 12), 290, wax.Lip);
        LineIcon.Check.Paint(canvas, middle, 290, Glow);
    }

    static void PaintHeap(SKCanvas canvas, SKPoint at, float width, SKPoint light, SKColor color)
    {
        // This is -1 when the light is to the left, 1 when it is to the right, and 0 when the
        // cloud is straight in line with it. Clouds on the right are mirrored: at 0.97 of the
        // width, the lobe at -0.38 moves to 0.38. For 0, the lobes stay as listed and the rim
        // isn't shifted sideways.
        var towards = Math.Sign(light.X - at.X);
        using var heap = Shapes.Union(Lobes.Select(lobe =>
            Shapes.Circle(at.Moved(lobe.X * width * (towards < 0 ? -1 : 1), lobe.Y * width), lobe.Radius * width)));
        canvas.DropShadow(heap, Night.Opacity(0.35f), drop: 6, blur: 20);
        canvas.Fill(heap, Gradient.Down(heap.Bounds, color.Towards(Night, 0.6f), color));
        // Centred on the light, not on the cloud, so that clouds closer to the middle of the view
        // catch more of it.
        canvas.Fill(heap, Gradient.Around(light, 380, (0, Lining.Opacity(0.9f)), (0.5f, Hex("#C0609A", 0.4f)),
            (1, Cloud.Opacity(0))));
        canvas.EdgeInside(heap, Lining.Opacity(0.22f), y: -12, blur: 26, x: -8 * towards);
    }
}
