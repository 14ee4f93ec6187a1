using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>The straw target, its stand, the bow and its arrows.</summary>
public static class Archery
{
    public static readonly SKColor Ink = Hex("#3A2418");

    public static readonly Vector2 SectorSize = new(400, Cloth);

    /// <summary>The radii of the painted cloth, and of the bull's eye on it.</summary>
    const float Cloth = 334, Eye = 62;

    static readonly SKColor Straw = Hex("#E4B955"), Twine = Hex("#8A4A26"), Linen = Hex("#FFF6E2");

    /// <summary>None of them could be taken for gold.</summary>
    static readonly SKColor[] Paints = [Hex("#A5DCEB"), Hex("#F8C2CE"), Hex("#BFE5A6"), Hex("#D6C4F0"), Hex("#F4F1EA")];

    /// <summary>It turns, so no light falls on it from a side.</summary>
    public static void PaintTarget(SKCanvas canvas, Look look, SKRect box)
    {
        var (centre, radius) = (box.Centre, box.Width / 2);
        PaintStraw(canvas, centre, radius);
        foreach (var (region, paint) in Paints.Index())
        {
            using var sector = Sector(centre, region);
            canvas.Fill(sector, Gradient.Around(centre, Cloth, (0.2f, paint.Towards(White, 0.55f)), (1, paint)));
            canvas.Stroke(sector, Linen, 7);
        }

        using var hem = Shapes.Circle(centre, Cloth + 3);
        canvas.Stroke(hem, Twine, 5);
        foreach (var (ring, colour) in new[] { Twine, look.Skin.Alert.Deep, Linen, look.Skin.Alert.Deep }.Index())
        {
            using var disc = Shapes.Circle(centre, ring == 0 ? Eye : Eye + 14 - ring * 18);
            canvas.Fill(disc, colour);
        }
    }

    /// <summary>The lowest sector; the wheel's middle is that of the box's upper edge.</summary>
    public static void PaintHit(SKCanvas canvas, SKRect box, EnamelTone tone)
    {
        var centre = box.At(0.5f, 0);
        using var sector = Sector(centre, 0);
        canvas.Fill(sector, Gradient.Around(
            centre, Cloth, (0.2f, tone.Light.Towards(White, 0.5f)), (0.65f, tone.Light), (1, tone.Deep)));
        canvas.Stroke(sector, Linen, 7);
    }

    /// <summary>With the wheel's shadow. The wheel's middle is 380 below the upper edge.</summary>
    public static void PaintStand(SKCanvas canvas, Look look, SKRect box)
    {
        var hub = new SKPoint(box.MidX, box.Top + 380);
        using var ground = Shapes.Oval(Geometry.BoxAround(box.At(0.5f, 0.985f), box.Width, 50));
        canvas.Fill(ground, Foliage.Shade.Opacity(0.4f), blur: 20);
        using var rung = Shapes.Rounded(Geometry.BoxAround(hub.Moved(0, 440), 600, 36), 8);
        Surfaces.Timber(canvas, look, rung, shade: 0.45f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var leg = Shapes.Polygon(hub.Moved(side * 110, 0), hub.Moved(side * 166, 0),
                hub.Moved(side * 336, 570), hub.Moved(side * 286, 570));
            Surfaces.Timber(canvas, look, leg, shade: 0.2f, upright: true);
        }

        using var wheel = Shapes.Circle(hub, TwistyArrowLogic.WheelRadius);
        canvas.DropShadow(wheel, look.Skin.Shadow.Opacity(0.5f), drop: 22, blur: 30);
        canvas.DropShadow(wheel, Straw.Darker(0.45f), drop: 12, blur: 0);
    }

    public static void PaintArrow(SKCanvas canvas, Look look, SKRect box)
    {
        var tip = box.At(0.5f, 0);
        using var shaft = Shapes.Drawn("M0 20 V178", tip);
        canvas.Stroke(shaft, Ink, 12);
        canvas.Stroke(shaft, Hex("#F0CB8C"), 7);

        using var feathers = Shapes.Drawn("M-4 116 L-22 138 V180 L-4 164Z M4 116 L22 138 V180 L4 164Z", tip);
        using var bars = Shapes.Drawn("M-6 140 L-20 155 M6 140 L20 155", tip);
        canvas.Stroke(feathers, Ink, 4);
        canvas.Fill(feathers, Gradient.Down(feathers.Bounds, look.Skin.Alert.Light, look.Skin.Alert.Deep));
        canvas.Stroke(bars, Linen, 5);

        using var head = Shapes.Drawn("M0 0 L14 34 L0 27 L-14 34Z", tip);
        canvas.Stroke(head, Ink, 4);
        canvas.Fill(head, Gradient.Across(tip.Moved(-12, 0), tip.Moved(12, 0), (0, Hex("#8C9AA6")), (1, White)));
    }

    public static void PaintBow(SKCanvas canvas, Look look, SKRect box, bool isDrawn)
    {
        var top = box.At(0.5f, 0);
        var (x, y) = isDrawn ? (196, 126) : (214, 108);
        using var cord = Shapes.Drawn($"M{-x} {y} L0 {(isDrawn ? 178 : y)} L{x} {y}", top);
        canvas.Stroke(cord, Ink.Opacity(0.6f), 7);
        canvas.Stroke(cord, Linen, 4);

        using var limbs = Shapes.Drawn(
            $"M{-x - 16} {y - 12} C{-x + 40} {y} -130 40 0 40 C130 40 {x - 40} {y} {x + 16} {y - 12} " +
            $"L{x + 14} {y + 2} C{x - 50} {y + 22} 130 70 0 70 C-130 70 {-x + 50} {y + 22} {-x - 14} {y + 2}Z",
            top);
        canvas.DropShadow(limbs, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 12);
        Surfaces.Timber(canvas, look, limbs, shade: 0.1f);
        for (var wrap = -2; wrap <= 2; wrap++)
        {
            using var grip = Shapes.Rounded(Geometry.BoxAround(top.Moved(wrap * 16, 55), 16, 40), 6);
            canvas.Stroke(grip, Ink, 3);
            Surfaces.Enamel(canvas, look.Skin.Info, grip);
        }
    }

    static void PaintStraw(SKCanvas canvas, SKPoint centre, float radius)
    {
        using var bale = Shapes.Circle(centre, radius);
        canvas.Stroke(bale, Straw.Darker(0.5f), 5);
        canvas.Fill(bale, Gradient.Around(
            centre, radius, (0.89f, Straw.Darker(0.3f)), (0.945f, Straw), (1, Straw.Darker(0.22f))));

        var dice = new Random(5);
        for (var i = 0; i < 420; i++)
        {
            var (angle, from) = (dice.NextSingle() * MathF.Tau, radius - 30 * dice.NextSingle());
            using var stalk = Shapes.Polygon(Geometry.OnCircle(centre, from, angle),
                Geometry.OnCircle(centre, from + dice.Next(-5, 7), angle + 0.09f));
            canvas.Stroke(stalk, i % 3 == 0 ? Straw.Darker(0.3f) : Straw.Towards(White, 0.45f), 2);
        }

        for (var angle = 0f; angle < MathF.Tau - 0.1f; angle += MathF.Tau / 20)
        {
            using var band = Shapes.Polygon(
                Geometry.OnCircle(centre, Cloth, angle), Geometry.OnCircle(centre, radius, angle + 0.012f));
            canvas.Stroke(band, Twine, 7);
        }
    }

    static SKPath Sector(SKPoint centre, int region) => Shapes.Build(path =>
    {
        const float sweep = TwistyWheel.RegionDegrees;
        var start = 90 + (region - 0.5f) * sweep;
        path.ArcTo(Geometry.BoxAround(centre, 2 * Cloth, 2 * Cloth), start, sweep, true);
        path.ArcTo(Geometry.BoxAround(centre, 2 * Eye + 6, 2 * Eye + 6), start + sweep, -sweep, false);
        path.Close();
    });
}
