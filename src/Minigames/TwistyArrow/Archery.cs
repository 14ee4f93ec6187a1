/*
 * Draws the target, its stand, the arrow and the bow as shapes in canvas units, where y runs
 * downwards. Each method takes an anchor from its box, such as the middle of the upper edge, and
 * adds fixed offsets, so a larger box does not enlarge the arrow or the bow. The order of the
 * calls is the order of the layers: what is painted later covers what came before.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>Paints the straw target, its stand, the bow and its arrows.</summary>
public static class Archery
{
    public static readonly SKColor Ink = Hex("#3A2418");

    /// <summary>
    /// Sectors and Bindings draw with these too, so a change also shows on the turning parts.
    /// </summary>
    public static readonly SKColor Twine = Hex("#8A4A26"), Linen = Hex("#FFF6E2");

    /// <summary>The radius of the painted cloth.</summary>
    public const float Cloth = 334;

    static readonly SKColor Straw = Hex("#E4B955");

    /// <summary>
    /// Paints the parts of the target that look the same at any angle: the straw, the light on the cloth, and the
    /// bull's eye.
    /// </summary>
    public static void PaintTarget(SKCanvas canvas, Look look, SKRect box)
    {
        var centre = box.Centre;
        using var hem = Shapes.Circle(centre, Cloth);
        PaintStraw(canvas, centre, box.Width / 2, hem);
        // Only a translucent glow goes over the cloth, because Sectors draws its colours.
        canvas.Fill(hem, Gradient.Around(centre, Cloth, (0.2f, White.Opacity(0.55f)), (1, White.Opacity(0))));
        canvas.EdgeInside(hem, Twine.Opacity(0.45f), y: 6, blur: 12);
        canvas.Stroke(hem, Twine, 5);

        var red = look.Skin.Alert.Deep;
        // From large to small, as each disc covers the middle of the one before. That leaves a rim
        // 4 wide, two rings 18 wide and a red middle.
        foreach (var (radius, colour) in new[] { (62, Twine), (58, red), (40, Linen), (22, red) })
        {
            using var disc = Shapes.Circle(centre, radius);
            canvas.Fill(disc, colour);
        }
    }

    /// <summary>
    /// Paints the stand, with the shadow of the wheel. The middle of the wheel is 380 below the upper edge.
    /// </summary>
    public static void PaintStand(SKCanvas canvas, Look look, SKRect box)
    {
        var hub = new SKPoint(box.MidX, box.Top + 380);
        using var ground = Shapes.Oval(Geometry.BoxAround(box.At(0.5f, 0.985f), box.Width, 50));
        canvas.Fill(ground, Foliage.Shade.Opacity(0.4f), blur: 20);
        // The rung comes before the legs, which cover its ends: at this height they span about 246
        // to 297 on either side, and it reaches 300.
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
        // Without blur, this becomes a sharp edge below the wheel, which makes it look thick.
        canvas.DropShadow(wheel, Straw.Darker(0.45f), drop: 12, blur: 0);
    }

    public static void PaintArrow(SKCanvas canvas, Look look, SKRect box)
    {
        // The paths start from the tip. The feathers end at 180, which has to agree with
        // FlyingArrow.Length.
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
        // Drawing the bow moves the limbs' ends 18 inwards and 18 down. The middle of the cord
        // goes from 108 to 178, where the shaft in PaintArrow ends.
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
            // The five wraps span 80 in width. They reach from 35 to 75, and so 5 beyond the wood
            // on both sides.
            using var grip = Shapes.Rounded(Geometry.BoxAround(top.Moved(wrap * 16, 55), 16, 40), 6);
            canvas.Stroke(grip, Ink, 3);
            Surfaces.Enamel(canvas, look.Skin.Info, grip);
        }
    }

    static void PaintStraw(SKCanvas canvas, SKPoint centre, float radius, SKPath hem)
    {
        using var outline = Shapes.Circle(centre, radius);
        using var bale = Shapes.Ring(outline, hem);
        canvas.Stroke(outline, Straw.Darker(0.5f), 5);
        canvas.Fill(bale, Gradient.Around(
            centre, radius, (0.89f, Straw.Darker(0.3f)), (0.945f, Straw), (1, Straw.Darker(0.22f))));

        // The fixed seed gives the same stalks at each painting. One more draw from the dice would
        // change those that follow.
        var dice = new Random(5);
        for (var i = 0; i < 420; i++)
        {
            var angle = dice.NextSingle() * MathF.Tau;
            var from = radius - 30 * dice.NextSingle();
            // The end lies from 5 nearer the middle to 6 farther out. With a radius of 370, stalks
            // stay beyond 335 and so off the cloth, which ends at 334.
            using var stalk = Shapes.Polygon(Geometry.OnCircle(centre, from, angle),
                Geometry.OnCircle(centre, from + dice.Next(-5, 7), angle + 0.09f));
            canvas.Stroke(stalk, i % 3 == 0 ? Straw.Darker(0.3f) : Straw.Towards(White, 0.45f), 2);
        }
    }
}
