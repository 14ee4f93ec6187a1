/*
 * Draws a golden puppy in SVG paths and sways her body while her habit runs. The origin lies on
 * the ground and y grows downwards, so heights are negative. The part painters give outlines and a
 * Coat to Plush, which strokes the edge, fills the shape, and then runs the markings within it, so
 * markings may overrun the outline. Habit is separate from the painting and only changes the pose
 * that it gets by reference.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A golden puppy with drop ears and a red collar, who wags with her whole rump.</summary>
sealed class Goldie : Breed
{
    static readonly Coat Caramel = new("#F0B158", "#DB8F34", "#9E5616", "#7C4312");

    public override EnamelTone Enamel { get; } = new(Hex("#6CC4F0"), Hex("#2B78C2"), Hex("#174A82"), White);
    public override SKPoint EarRoot => new(146, -548);
    public override float EarDroop => 9;
    public override bool HasDropEars => true;
    public override SKRect Portrait => new(-285, -640, 285, -240);

    protected override Coat Coat { get; } = new("#FFE6A0", "#F9C55E", "#CF8428", "#8C5016");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        // The swings share the rate 3, so their delays stay constant: the tail repeats the rump's
        // movement 0.05 later, and its bend 0.13 later, which makes the wag run outwards like a
        // whip.
        pose.Rump += 6 * Swing(time, 3) * strength;
        pose.Tail += 24 * Swing(time - 0.05f, 3) * strength;
        pose.TailBend += 26 * Swing(time - 0.13f, 3) * strength;
        pose.Tilt -= 3 * Swing(time - 0.05f, 3) * strength;
        // The 7 is a steady part and the 6 swings round it. At full strength this takes off 13
        // when Swing gives 1, and 1 when it gives -1.
        pose.Ears -= (7 + 6 * Swing(time - 0.1f, 3)) * strength;
        // Max keeps a stronger laugh that is already in the pose.
        pose.Laugh = Math.Max(pose.Laugh, strength);
    }

    /// <summary>
    /// Only the first outline is mirrored. The tuft is a complete, lopsided outline, joined to the
    /// head so that one edge runs round both.
    /// </summary>
    protected override void Head(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -584 C92 -584 168 -542 188 -452 C196 -416 210 -388 202 -350 C188 -288 100 -260 0 -260",
            "M-50 -570 C-50 -594 -36 -610 -16 -618 C-20 -606 -18 -598 -12 -592 C0 -614 26 -624 50 -618 " +
            "C36 -608 34 -594 44 -570 Z"),
        Coat, () =>
        {
            canvas.Mask("M0 -540 C22 -520 14 -440 44 -380 L0 -360", Pale.Opacity(0.6f), blur: 22);
            canvas.Mask("M0 -386 C36 -386 50 -366 68 -350 C104 -320 84 -266 0 -266", Pale, blur: 8);
            canvas.BothSides(() => canvas.Spot(78, -462, 40, 24, Pale.Opacity(0.85f), blur: 6, tilt: 12));
            canvas.BothSides(() => canvas.Spot(178, -430, 60, 220, Coat.Shade.Opacity(0.5f), blur: 24, tilt: -8));
            Blush(canvas, x: 126);
        });

    protected override void Ear(SKCanvas canvas) => canvas.Plush(
        "M116 -566 C164 -594 228 -556 254 -486 C274 -432 286 -378 266 -340 Q258 -326 246 -328 " +
        "Q236 -304 214 -310 C180 -320 170 -376 164 -426 C158 -476 146 -526 116 -566 Z", Caramel,
        () => canvas.Line(
            "M232 -420 Q250 -372 246 -330 M200 -410 Q204 -372 216 -346", Caramel.Shade.Opacity(0.55f), 4.5f));

    protected override void Tail(SKCanvas canvas) => canvas.Plush(
        "M100 -96 C170 -104 204 -150 206 -214 C207 -246 214 -270 232 -290 C270 -258 286 -222 284 -186 L296 -190 " +
        "C296 -156 286 -132 270 -114 L284 -110 C250 -54 180 -30 100 -34 Z", Coat,
        () => canvas.Spot(250, -268, 130, 130, Pale, blur: 30));

    protected override void Chest(SKCanvas canvas)
    {
        canvas.Plush(
            Whole("M0 -262 C40 -262 84 -270 112 -288 Q126 -272 120 -252 C86 -228 40 -220 0 -220"),
            new("#FF7A5E", "#E43D30", "#A01C1C", "#741414"));
        // The tag spans -225 to -175 and overlaps the collar, which ends at -220 in the middle, so
        // it must come after it.
        canvas.Plush(Shapes.Circle(new(0, -200), 25), new("#FFF3A4", "#FDC72F", "#D07C10", "#8C5016"));
        using var star = Shapes.Star(new(0, -200), 12);
        canvas.Fill(star, Hex("#D98612"));
    }

    protected override void Peeping(SKCanvas canvas) => Tongue(canvas);
}
