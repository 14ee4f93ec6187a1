/*
 * Draws a round hamster and makes him nibble a letter tile. Habit moves the pose, while the part
 * painters build their shapes with Plush, which clips markings to the outline and disposes the
 * path that it gets. Feet and hands share the Bare coat, and the rest of the fur takes Coat. The
 * toy is painted round the origin, so its place has to come from outside its painter.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A round hamster with full cheeks and no tail, who nibbles a letter tile.</summary>
sealed class Hammer : Breed
{
    static readonly Coat Bare = new("#FFDCD2", "#FBBDB2", "#DC8880", "#A05A48");

    public override EnamelTone Enamel { get; } = new(Hex("#5AD8CC"), Hex("#1A8E96"), Hex("#0C5460"), White);
    public override SKPoint EarRoot => new(110, -500);
    public override float EarDroop => 22;
    public override float NoseY => -362;
    public override SKRect Portrait => new(-265, -620, 265, -235);
    public override bool HoldsToy => true;

    protected override Coat Coat { get; } = new("#FBCB8C", "#E59E56", "#B0662C", "#7C431C");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        // One value drives reach, nod, cheeks and sniff, so that they all move in time with the
        // bite.
        var bite = Swing(time, 5.5f);
        // Reach is set, not added to, so an earlier value is lost. At full strength it is 1.03
        // when bite is 1, and 0.97 when it is -1.
        pose.Reach = strength * (1 + 0.03f * bite);
        pose.Nod += (8 + 3 * bite) * strength;
        // The 1 shifts the swing, so a bite of -1 adds nothing to the cheeks and a bite of 1 adds
        // 0.04.
        pose.Cheeks += 0.02f * (1 + bite) * strength;
        pose.Sniff += 2 * bite * strength;
        pose.Bliss = Math.Max(pose.Bliss, strength);
    }

    protected override void Head(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -556 C84 -556 142 -522 166 -458 C174 -436 186 -424 204 -408 C252 -364 242 -290 172 -268 " +
            "C122 -252 60 -256 0 -256",
            "M-30 -548 Q-28 -570 -14 -582 Q-8 -572 -2 -568 Q10 -584 28 -586 Q22 -568 30 -548 Z"),
        Coat, () =>
        {
            // The stripe starts at -600, above the tuft's top at -586, and is cut off by the
            // outline, so no gap shows there.
            canvas.Mask("M0 -600 L30 -600 C32 -530 16 -490 0 -462", Coat.Shade.Opacity(0.55f), blur: 12);
            canvas.Mask("M0 -440 C20 -430 22 -376 54 -354 C96 -330 140 -380 190 -376 L260 -360 V-240 H0", Pale,
                blur: 9);
            canvas.BothSides(() => canvas.Spot(158, -326, 96, 64, Hex("#FF6F6F", 0.42f), blur: 22));
        });

    /// <summary>
    /// Plush centres its gradient on Light at the upper right. With Light equal to Own that bright
    /// centre is gone, and the ear looks flatter than the head. The copy leaves Coat unchanged.
    /// </summary>
    protected override void Ear(SKCanvas canvas) => canvas.Plush(
        "M84 -500 C66 -552 98 -598 144 -594 C192 -588 206 -536 178 -502 Q160 -480 130 -466 Z",
        Coat with { Light = Coat.Own }, () => canvas.Spot(140, -536, 62, 72, Pink, blur: 6, tilt: 25));

    protected override void Body(SKCanvas canvas) => canvas.Plush(
        Whole("M0 -330 C100 -330 170 -290 196 -206 C224 -110 196 -10 90 -8 L0 -6"), Coat, () =>
        {
            canvas.Spot(0, -140, 270, 300, Pale, blur: 12);
            // This shadow below the head comes after the pale belly, which reaches up to -290 and
            // would otherwise cover part of it.
            canvas.Spot(0, -262, 380, 80, Coat.Shade.Opacity(0.5f), blur: 22);
        });

    protected override void Foot(SKCanvas canvas) => canvas.Plush(
        "M72 -16 C74 -42 110 -50 140 -42 C172 -34 178 2 152 3 L92 3 C78 2 71 -6 72 -16 Z", Bare,
        () => canvas.Line("M124 2 Q128 -8 123 -18 M148 1 Q152 -10 145 -20", Bare.Edge.Opacity(0.75f), 4));

    protected override void Paw(SKCanvas canvas)
    {
        // Only the arm fades in, from nothing at -232 to full at -196. The box must hold the arm
        // and its edge. The hand follows outside the fade, so it stays solid and covers the arm's
        // end.
        canvas.Emerging(new(40, -250, 190, -110), -232, -196, () => canvas.Plush(
            "M116 -240 L172 -240 C178 -170 130 -124 76 -128 L68 -180 C96 -184 114 -204 116 -240 Z", Coat));
        canvas.Plush("M80 -182 C60 -190 34 -180 34 -156 C34 -132 60 -122 82 -130 C94 -144 94 -168 80 -182 Z", Bare,
            () => canvas.Line("M34 -165 H52 M35 -146 H52", Bare.Edge.Opacity(0.75f), 4));
    }

    protected override void Toy(SKCanvas canvas)
    {
        using var tile = Shapes.Rounded(new(-54, -54, 54, 54), 20);
        // Two overlapping circles cut the upper right corner. The first reaches down to -41, which
        // is 13 into the tile, whose top is at -54. Plush disposes the cut shape, but tile and
        // bite need their own disposal.
        using var bite = Shapes.Circles([(new(28, -58), 17), (new(50, -44), 17)]);
        canvas.Plush(tile.Op(bite, SKPathOp.Difference), new("#FFFDF5", "#FBE9C2", "#C8934E", "#7C4519"));
        canvas.Line("M-19 -25 V25 M17 -25 V25 M-19 0 H17", Hex("#3B2A20"), 14);
    }

    protected override void Nose(SKCanvas canvas) =>
        PinkNose(canvas, "M196 14 Q232 2 270 4 M200 36 Q236 34 272 44");

    protected override void Peeping(SKCanvas canvas) => Teeth(canvas);
}
