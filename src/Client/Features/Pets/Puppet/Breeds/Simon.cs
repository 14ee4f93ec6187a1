/*
 * Draws a grey rabbit with two different ears, and makes him sniff and then thump. LeftEar and Ear
 * are separate outlines that start from the same points, so the ears differ only above the root.
 * Tail and folded ear depend on overlapping shapes, where the order or a union decides which edges
 * show. Habit splits its time into two phases, whose constants have to stay in step.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A grey rabbit with one ear folded and a puff of a tail, who twitches his nose and thumps.</summary>
sealed class Simon : Breed
{
    public override EnamelTone Enamel { get; } = new(Hex("#FFDC6A"), Hex("#F0A022"), Hex("#A8600E"), White);
    public override SKPoint EarRoot => new(72, -550);
    public override SKPoint TailRoot => new(160, -110);
    public override float NoseY => -358;
    public override SKRect Portrait => new(-270, -810, 270, -240);

    protected override Coat Coat { get; } = new("#E6E0E2", "#BDB4BC", "#877C8C", "#574C5C");
    protected override SKColor Pale => Hex("#FFFAF6");
    protected override SKColor Iris => Hex("#80482E");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        // He sniffs until 1.25 and thumps from there to 2.25. Both tests share thumpsFrom, so the
        // phases can't overlap.
        const float thumpsFrom = 1.25f, thumpsFor = 1;
        // Time is counted from the start of the phase, and Abs turns swings to either side into
        // thumps. At 1.5 this is the size of Swing(0.25, 2), and at 2.3 it is 0.
        var thump = time is > thumpsFrom and < thumpsFrom + thumpsFor ? Math.Abs(Swing(time - thumpsFrom, 2)) : 0;
        pose.Sniff += time < thumpsFrom ? 5 * Swing(time, 6) * strength : 0;
        pose.Gaze += new SKPoint(0, -8 * strength);
        pose.Thump = thump;
        // Rump and ears use the same thump as the foot, so they jolt together with it. These three
        // follow time alone, not strength.
        pose.Rump -= 2 * thump;
        pose.EarBend += 12 * thump;
        pose.Ears -= 6 * strength;
    }

    protected override void Head(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -578 C84 -578 146 -530 166 -454 C174 -426 196 -404 200 -368 L212 -356 L198 -346 " +
            "C188 -286 106 -260 0 -260",
            "M-30 -570 Q-28 -594 -10 -606 Q-8 -594 0 -590 Q12 -602 28 -602 Q22 -586 28 -570 Z"),
        Coat, () =>
        {
            canvas.Mask("M0 -500 C14 -480 16 -400 46 -366 C84 -346 110 -330 104 -296 Q90 -250 0 -250", Pale, blur: 12);
            // The pale rings take their centre from EyeX and EyeY, so they stay round the eyes if
            // those move.
            canvas.BothSides(() => canvas.Spot(EyeX, EyeY, 100, 112, Pale.Opacity(0.7f), blur: 12));
            canvas.BothSides(() => canvas.Spot(130, -330, 110, 80, Pale.Opacity(0.75f), blur: 24));
            Blush(canvas);
        });

    protected override void LeftEar(SKCanvas canvas) => canvas.Plush(
        "M56 -490 L36 -540 C14 -620 30 -740 84 -792 Q102 -806 116 -788 C160 -720 150 -610 110 -520 Z", Coat,
        () => canvas.Patch("M64 -550 C48 -620 60 -710 96 -758 C126 -700 120 -620 94 -550 Z", Pink, blur: 6));

    protected override void Ear(SKCanvas canvas)
    {
        canvas.Plush(
            "M56 -490 L36 -540 C20 -610 36 -680 72 -712 C110 -730 146 -700 146 -660 C144 -610 130 -560 110 -520 Z",
            Coat, () =>
            {
                canvas.Patch("M64 -550 C52 -600 62 -660 88 -690 C122 -670 118 -610 94 -550 Z", Pink, blur: 6);
                // This is the shadow under the fold. It belongs to the upright part and must be
                // there before the flap is painted over it.
                canvas.Spot(126, -668, 90, 60, Coat.Shade.Opacity(0.7f), blur: 16, tilt: 40);
            });
        canvas.Plush(
            "M68 -708 C96 -744 156 -738 196 -700 C226 -672 246 -630 240 -600 Q236 -586 220 -590 " +
            "C160 -604 122 -672 68 -708 Z", Coat);
    }

    protected override void Tail(SKCanvas canvas)
    {
        var heart = new SKPoint(206, -138);
        // Nine tufts of radius 21 stand 38 from the centre, 40 degrees apart. Neighbours are about
        // 26 apart, so they overlap each other as well as the core of radius 42, and the puff
        // reaches out to 59.
        using var tufts = Shapes.Circles(Enumerable.Range(0, 9)
            .Select(i => (Geometry.OnCircle(heart, 38, i * MathF.Tau / 9), 21f)).Append((heart, 42)));
        // The union melts the circles into one outline, so edge and shading follow the outside of
        // the puff. Plush disposes the union, and the using above disposes tufts.
        canvas.Plush(Shapes.Union([tufts]), Snow with { Edge = Hex("#857888") });
    }

    protected override void Foot(SKCanvas canvas) => canvas.Plush(
        "M112 -30 C104 -70 136 -130 176 -140 C218 -148 238 -110 224 -70 C212 -32 182 2 148 2 C128 2 116 -10 112 -30 Z",
        Coat with { Light = Pale, Own = Hex("#F2ECEC") }, () =>
        {
            canvas.Spot(160, -44, 50, 60, Pink, blur: 2, tilt: 28);
            foreach (var (x, y) in new[] { (162, -102), (190, -112), (204, -84) })
                canvas.Spot(x, y, 20, 25, Pink, blur: 2, tilt: 28);
        });

    protected override void Nose(SKCanvas canvas) =>
        PinkNose(canvas, "M150 14 Q196 -2 246 0 M150 30 Q198 26 242 40");

    protected override void Peeping(SKCanvas canvas) => Teeth(canvas);
}
