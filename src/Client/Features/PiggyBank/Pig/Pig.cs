/*
 * Draws a pig in layers from back to front, in the colours of the record, and lists the pigs of
 * the tiers. Paint fits the whole picture into a box: the ground, the body, the window, the eyes
 * and, in a full bank, the last coin. PigFigure calls these steps one by one instead and keeps
 * each as a picture it can move, so they must work alone and share the same drawing units, with y
 * pointing down. Shapes such as the trunk are stroked first and then filled, which leaves the
 * outer half of the stroke as an outline.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// Paints a plump pig that looks into the sun, with a slot in its back and a window in its belly. Its drawing has its
/// origin in the middle of the body, and fits a square of <see cref="Size"/>.
/// </summary>
public sealed partial record Pig(SKColor Light, SKColor Main, SKColor Shade, SKColor Edge, Pig.Stuff Kind)
{
    /// <summary>
    /// PigFigure divides its width by Size to get its scale, and squeezes and turns the body around
    /// FeetY, where the near hooves stand.
    /// </summary>
    public const float Size = 600, FeetY = 236;

    /// <summary>
    /// PaintSlot and PaintLastCoin turn around this point, and PigFigure hangs its Slot object
    /// here. PigFigure's box for the last coin has fixed numbers around it, so the two must move
    /// together.
    /// </summary>
    public static readonly SKPoint Slot = new(-66, -160);

    /// <summary>
    /// Must stay above All: static fields get their values in the order of the text, and the first
    /// pig of the list would otherwise be null.
    /// </summary>
    public static readonly Pig Clay =
        new(Hex("#FFD3BC"), Hex("#F59C84"), Hex("#D2624F"), Hex("#8A3528"), Stuff.Pottery);

    /// <summary>The pigs of all tiers, in their order.</summary>
    public static readonly IReadOnlyList<Pig> All =
    [
        Clay,
        new(Hex("#F5C08A"), Hex("#B96E32"), Hex("#6F3716"), Hex("#46200C"), Stuff.Metal),
        new(Hex("#FFFFFF"), Hex("#C3CCD6"), Hex("#727F94"), Hex("#3E485C"), Stuff.Metal),
        new(Hex("#FFF6B8"), Hex("#FFC629"), Hex("#D07C0A"), Hex("#7E4407"), Stuff.Metal) { Cloth = Hex("#C92F2B") },
        new(Hex("#A9FBC8"), Hex("#1FBF74"), Hex("#087348"), Hex("#05422C"), Stuff.Gem) { Cloth = Hex("#7B3FB0") },
        new(Hex("#FFFFFF"), Hex("#A4E6FF"), Hex("#5591EA"), Hex("#2A4C9E"), Stuff.Gem)
        {
            Cloth = Hex("#27398F"), IsCrowned = true,
        },
    ];

    const string Trunk =
        "M-245 12 C-245 -118 -135 -190 0 -190 C130 -190 238 -120 244 0 C250 125 140 192 0 192 " +
        "C-140 192 -245 137 -245 12 Z";

    const string FarEar = "M128 -152 C140 -204 184 -236 222 -232 C240 -192 232 -134 204 -96 Z";
    const string NearEar = "M34 -136 C16 -184 28 -232 54 -250 C98 -236 132 -196 136 -150 C106 -120 64 -116 34 -136 Z";
    const string Hollow = "M56 -148 C46 -178 50 -206 62 -222 C90 -208 110 -184 114 -156 C96 -142 74 -140 56 -148 Z";
    /// <summary>
    /// An open line that is only stroked. It starts just inside the trunk, which is painted later
    /// and hides the root.
    /// </summary>
    const string Tail =
        "M-236 -22 C-268 -14 -292 -40 -282 -64 C-274 -82 -252 -74 -256 -56 C-260 -38 -284 -40 -292 -24";

    static readonly SKColor Ink = Hex("#35180F");

    static readonly EnamelTone Brass = new(Hex("#FFF0A8"), Hex("#E29A1C"), Hex("#84490C"), White);

    /// <summary>
    /// PaintSurface and PaintFace choose by these. A new value would fall into their last cases:
    /// facets, and a pink blush at 0.3.
    /// </summary>
    public enum Stuff { Pottery, Metal, Gem }

    /// <summary>The colour of the velvet on the plinth; null for a pig that stands on the ground.</summary>
    public SKColor? Cloth { get; init; }

    /// <summary>
    /// Counts, like Cloth, when two records are compared. PigFigure relies on that comparison to
    /// repaint only when the pig differs.
    /// </summary>
    public bool IsCrowned { get; init; }

    /// <summary>Paints the whole pig as one picture, for places where it never moves.</summary>
    /// <param name="filled">How full the bank is, from 0 to 1.</param>
    public void Paint(SKCanvas canvas, Look look, SKRect box, float filled)
    {
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        // Only the width sets the scale: a box 300 wide gives 0.5, and the feet stand 118 below
        // its middle. The height has no effect on it, so the box should be square.
        canvas.Scale(box.Width / Size);
        PaintGround(canvas, look);
        PaintWhole(canvas, look, filled);
        canvas.Restore();
    }

    /// <summary>Paints the pig's shadow, and the plinth of a precious pig.</summary>
    public void PaintGround(SKCanvas canvas, Look look)
    {
        if (Cloth is { } cloth)
            PaintPlinth(canvas, look, cloth);
        using var shadow = Shapes.Oval(BoxAround(new(0, FeetY - 6), 430, 44));
        canvas.Fill(shadow, look.Skin.Shadow.Opacity(0.38f), blur: 20);
    }

    /// <summary>Paints everything except the eyes and what the window shows.</summary>
    public void PaintBody(SKCanvas canvas)
    {
        using var tail = Shapes.Drawn(Tail);
        canvas.Stroke(tail, Edge, 21);
        canvas.Stroke(tail, Gradient.Down(tail.Bounds, Light.Towards(Main, 0.4f), Shade.Towards(Main, 0.5f)), 13);
        // The far feet stand 14 and 18 higher and their legs are darker, which gives depth. The
        // legs reach 130 up from the foot, into the trunk, so they are painted before it to hide
        // their upper ends.
        PaintLeg(canvas, x: -62, foot: FeetY - 14, shade: 0.55f);
        PaintLeg(canvas, x: 158, foot: FeetY - 18, shade: 0.55f);
        using var farEar = Shapes.Drawn(FarEar);
        Mould(canvas, farEar, shade: 0.25f);
        PaintLeg(canvas, x: -142, foot: FeetY, shade: 0.1f);
        PaintLeg(canvas, x: 78, foot: FeetY, shade: 0.1f);

        using var trunk = Shapes.Drawn(Trunk);
        canvas.Stroke(trunk, Edge, 9);
        canvas.Fill(trunk, Gradient.Around(new(80, -95), 390,
            (0, Light), (0.42f, Main), (0.9f, Shade), (1, Shade)));
        canvas.Within(trunk, () => PaintSurface(canvas));
        // A negative y shades the lower edge and a positive one the upper. The broad dark edge
        // comes first, so that the two lights lie on top of it.
        canvas.EdgeInside(trunk, Edge.Opacity(0.35f), y: -20, blur: 36, x: 8);
        canvas.EdgeInside(trunk, Glow.Towards(Light, 0.5f).Opacity(0.6f), y: -7, blur: 6); // light from the ground
        canvas.EdgeInside(trunk, White.Opacity(0.7f), y: 8, blur: 8, x: -5);

        PaintSlot(canvas);
        PaintFace(canvas);
        if (IsCrowned)
            PaintCrown(canvas);
    }

    /// <param name="isHappy">Whether the pig closes its eyes with pleasure.</param>
    public static void PaintEyes(SKCanvas canvas, bool isHappy)
    {
        // No colour of the pig is used, so PigFigure can paint both faces once and keep them for
        // all tiers. Both eyes must fit its box, from (76, -86) to (220, -16).
        foreach (var (centre, size) in new[] { (new SKPoint(106, -50), 1f), (new SKPoint(192, -62), 0.86f) })
        {
            if (isHappy)
            {
                using var lid = Shapes.Drawn("M-19 8 C-12 -16 12 -16 19 8", centre, size);
                canvas.Stroke(lid, Ink, 10 * size);
                continue;
            }

            using var eye = Shapes.Oval(BoxAround(centre, 38 * size, 50 * size));
            using var glint = Shapes.Circles(
                [(centre.Moved(6 * size, -11 * size), 8 * size), (centre.Moved(-6 * size, 11 * size), 3.5f * size)]);
            canvas.Fill(eye, Gradient.Down(eye.Bounds, Ink, Hex("#6B3520")));
            canvas.Fill(glint, White);
        }
    }

    void PaintWhole(SKCanvas canvas, Look look, float filled)
    {
        PaintBody(canvas);
        PaintWindow(canvas, look, filled);
        // Here a level of 1 makes the pig happy and adds the coin. PigFigure takes this from
        // IsFull instead, which is set apart from Filled.
        PaintEyes(canvas, isHappy: filled >= 1);
        if (filled >= 1)
            PaintLastCoin(canvas, look);
    }

    /// <summary>Paints a rounded part of the body.</summary>
    /// <param name="shade">How far the part is from the light, from 0 to 1.</param>
    void Mould(SKCanvas canvas, SKPath part, float shade)
    {
        var box = part.Bounds;
        canvas.Stroke(part, Edge, 8);
        // The light comes from the upper right of the part's own bounds. A larger shade moves the
        // first two colours towards Shade and weakens the highlight below: at 0.6 its opacity is
        // 0.55 * 0.4 = 0.22.
        canvas.Fill(part, Gradient.Across(box.At(0.85f, 0.05f), box.At(0.15f, 0.95f),
            (0, Light.Towards(Shade, shade)), (0.5f, Main.Towards(Shade, shade)), (1, Main.Towards(Shade, 0.75f))));
        canvas.EdgeInside(part, White.Opacity(0.55f * (1 - shade)), y: 5, blur: 5, x: -4);
    }

    void PaintLeg(SKCanvas canvas, float x, float foot, float shade)
    {
        using var leg = Shapes.Drawn(
            "M-54 -130 H54 L43 -20 Q41 0 20 0 H-20 Q-41 0 -43 -20 Z", new(x, foot));
        Mould(canvas, leg, shade);
        using var hoof = Shapes.Drawn("M-50 -28 Q0 -14 50 -28 V4 H-50 Z", new(x, foot));
        // The hoof's shape is wider than the leg and ends 4 below it; the clip trims it to the
        // leg's outline.
        canvas.Within(leg, () => canvas.Fill(hoof, Shade.Towards(Edge, 0.3f + shade / 2)));
        using var cleft = Shapes.Drawn("M8 -14 V-2", new(x, foot));
        canvas.Stroke(cleft, Edge, 5);
    }

    void PaintSlot(SKCanvas canvas)
    {
        canvas.Save();
        canvas.RotateDegrees(-13, Slot.X, Slot.Y);
        using var rim = Shapes.Pill(BoxAround(Slot, 148, 34));
        using var gap = Shapes.Pill(BoxAround(Slot, 126, 15));
        canvas.DropShadow(rim, Edge.Opacity(0.45f), drop: 4, blur: 6);
        canvas.Stroke(rim, Brass.Lip, 5);
        canvas.Fill(rim, Gradient.Down(rim.Bounds, Brass.Light, Brass.Deep));
        canvas.Fill(gap, Ink);
        canvas.Restore();
    }

    void PaintFace(SKCanvas canvas)
    {
        using var ear = Shapes.Drawn(NearEar);
        using var hollow = Shapes.Drawn(Hollow);
        canvas.DropShadow(ear, Edge.Opacity(0.3f), drop: 8, blur: 14);
        Mould(canvas, ear, shade: 0);
        canvas.Fill(hollow, Gradient.Down(hollow.Bounds, Shade.Towards(Main, 0.3f), Shade.Towards(Edge, 0.35f)));

        using var cheek = Shapes.Oval(BoxAround(new(88, 22), 74, 52));
        var blush = Kind == Stuff.Gem ? Light.Opacity(0.6f) : Hex("#FF5F6D", Kind == Stuff.Pottery ? 0.5f : 0.3f);
        canvas.Fill(cheek, blush, blur: 20);
        using var smile = Shapes.Drawn("M104 76 C118 108 156 118 184 104 M96 82 Q102 72 113 71");
        canvas.Stroke(smile, Edge, 7);

        // The snout is painted over this darker oval, whose centre lies 20 further left; the strip
        // that stays in view gives the snout its thickness.
        using var side = Shapes.Oval(BoxAround(new(196, 28), 128, 112));
        using var snout = Shapes.Oval(BoxAround(new(216, 24), 124, 108));
        canvas.DropShadow(side, Edge.Opacity(0.35f), drop: 10, blur: 16);
        Mould(canvas, side, shade: 0.6f);
        Mould(canvas, snout, shade: 0);
        foreach (var (x, y) in new[] { (197, 26), (240, 22) })
        {
            using var nostril = Shapes.Oval(BoxAround(new(x, y), 21, 36));
            canvas.DropShadow(nostril, Light, drop: 3, blur: 2);
            canvas.Fill(nostril, Gradient.Down(nostril.Bounds, Edge.Darker(0.25f), Edge.Towards(Shade, 0.4f)));
        }
    }

    static void PaintCrown(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(150, -176);
        canvas.RotateDegrees(20);
        using var crown = Shapes.Drawn("M-46 6 L-60 -66 L-27 -36 L0 -84 L27 -36 L60 -66 L46 6 Q0 22 -46 6 Z");
        using var pearls = Shapes.Circles([(new(-60, -68), 10), (new(0, -88), 11), (new(60, -68), 10)]);
        using var ruby = Shapes.Circle(new(0, -14), 12);
        canvas.Stroke(crown, Brass.Lip, 8);
        canvas.Fill(crown, Gradient.Down(crown.Bounds, Brass.Light, Brass.Deep));
        canvas.Stroke(pearls, Brass.Lip, 6);
        canvas.Fill(pearls, Brass.Light);
        canvas.Fill(ruby, Gradient.Down(ruby.Bounds, Hex("#FF7A7A"), Hex("#B3142C")));
        canvas.Restore();
    }

    static void PaintPlinth(SKCanvas canvas, Look look, SKColor cloth)
    {
        using var drum = Shapes.Drawn("M-256 226 V258 A256 38 0 0 0 256 258 V226 Z");
        using var top = Shapes.Oval(BoxAround(new(0, 226), 512, 76));
        using var velvet = Shapes.Oval(BoxAround(new(0, 223), 476, 62));
        canvas.DropShadow(drum, look.Skin.Shadow.Opacity(0.4f), drop: 6, blur: 14);
        // Both outlines go before both fills: the drum's fill then hides the front of the top's
        // outline, and the top's fill hides the drum's upper edge. The drum's curve and the top
        // share the radii 256 and 38, so that their sides meet.
        canvas.Stroke(drum, Brass.Lip, 7);
        canvas.Stroke(top, Brass.Lip, 7);
        canvas.Fill(drum, Gradient.Across(new(-256, 0), new(256, 0),
            (0, Brass.Lip), (0.3f, Brass.Deep), (0.72f, Brass.Light), (1, Brass.Deep)));
        canvas.Fill(top, Brass.Light);
        canvas.Fill(velvet, Gradient.Down(velvet.Bounds, cloth.Darker(0.35f), cloth.Towards(White, 0.12f)));
    }
}
