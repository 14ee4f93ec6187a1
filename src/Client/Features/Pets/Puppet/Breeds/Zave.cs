/*
 * Draws a fox cub with a big brush and lets him balance a golden apple. Habit places the apple
 * through the pose, while Toy paints it round the origin, so movement and picture can change
 * separately. One slow swing moves the apple, and the body answers it with a delay. Jagged
 * markings run past the outlines on purpose and rely on Plush to clip them.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A fox cub with pointed cheeks and a huge brush, who balances a golden apple.</summary>
sealed class Zave : Breed
{
    static readonly SKColor Soot = Hex("#53291C");

    public override EnamelTone Enamel { get; } = new(Hex("#7FD36A"), Hex("#2C8E4C"), Hex("#175A30"), White);
    public override SKPoint EarRoot => new(116, -520);
    public override float EarDroop => 34;
    public override float NoseY => -342;
    public override float HabitSeconds => 3.6f;

    protected override Coat Coat { get; } = new("#FFB45C", "#F6812C", "#BE4A14", "#64240C");
    protected override SKColor Iris => Hex("#C9781A");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        pose.Toy = strength;
        // The apple comes down from above and slows as it lands: its height is -772 at strength 0,
        // -659.5 at 0.5 and -622 at 1. Its sideways sway doesn't depend on strength.
        pose.ToyPlace = new(14 * Swing(time, 0.9f), -622 - 150 * (1 - strength) * (1 - strength));
        pose.ToyTilt = 16 * Swing(time, 0.9f);
        // The head tilts 0.2 later than the apple moves, as if to catch it. The gaze below has no
        // delay, so the eyes lead.
        pose.Tilt += 6 * Swing(time - 0.2f, 0.9f) * strength;
        pose.Gaze += new SKPoint(8 * Swing(time, 0.9f) * strength, -16 * strength);
        pose.Ears += 12 * strength;
        // The tail has the head's delay but the opposite sign, and so acts as a counterweight.
        pose.Tail -= 10 * Swing(time - 0.2f, 0.9f) * strength;
    }

    protected override void Head(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -572 C80 -572 150 -542 178 -472 C190 -440 220 -406 268 -392 Q254 -370 230 -364 Q238 -348 252 -340 " +
            "C204 -314 154 -300 104 -282 C64 -266 34 -254 0 -254",
            "M-34 -562 Q-22 -590 6 -606 Q4 -592 10 -584 Q24 -596 42 -596 Q34 -580 38 -562 Z"),
        Coat, () =>
        {
            // The path goes out to 290, past the cheek tips at 268, so the pale fur fills them to
            // the edge once it is clipped.
            canvas.Mask("M0 -346 C22 -346 30 -360 50 -350 C100 -326 146 -350 166 -402 Q200 -420 290 -410 V-240 H0",
                Pale);
            canvas.BothSides(() => canvas.Spot(74, -460, 38, 22, Pale.Opacity(0.9f), blur: 3, tilt: 14));
            Blush(canvas, x: 146, y: -334);
        });

    protected override void Ear(SKCanvas canvas) => canvas.Plush(
        "M24 -470 Q28 -510 44 -548 C70 -620 128 -690 184 -716 Q200 -722 205 -706 C226 -630 214 -530 172 -450 Z",
        Coat, () =>
        {
            // The zigzag is the lower border of the dark tip. The rest of the path lies above the
            // ear's top and is cut off. It comes first, so that the inner ear covers it.
            canvas.Patch("M80 -660 L130 -640 L146 -660 L170 -628 L190 -646 L240 -600 V-740 H80 Z", Soot, blur: 5);
            canvas.Patch("M88 -540 C108 -590 144 -636 180 -660 C194 -606 186 -544 164 -490 Z", Pale, blur: 3);
            canvas.Patch("M124 -540 C136 -574 154 -604 172 -622 C178 -586 172 -548 160 -516 Z", Pink, blur: 8);
        });

    protected override void Tail(SKCanvas canvas) => canvas.Plush(
        "M100 -100 C160 -104 186 -136 184 -200 C180 -300 250 -372 346 -408 C338 -384 344 -366 358 -340 " +
        "C384 -292 392 -240 382 -196 L396 -200 C388 -156 370 -124 346 -100 L360 -96 C300 -30 200 -14 100 -30 Z", Coat,
        () => canvas.Patch(
            "M180 -310 L238 -276 L246 -304 L288 -250 L304 -284 L344 -232 L354 -266 L410 -226 V-430 H180 Z", Pale, 3));

    protected override void Chest(SKCanvas canvas) => canvas.Plush(
        Whole("M0 -310 L92 -300 C104 -270 100 -240 88 -216 L72 -230 Q68 -196 48 -174 L38 -192 Q26 -160 0 -140"),
        Snow with { Own = Pale, Edge = Hex("#B0683A") }, () => ChinShadow(canvas));

    protected override void Sock(SKCanvas canvas, float x) => canvas.Spot(x, -10, 190, 170, Hex("#74402A"), blur: 20);

    protected override void Toy(SKCanvas canvas)
    {
        using var edge = GoldenApple.Outline(default, 58);
        // The stroke is centred on the outline, so 5 of its 10 units lie outside. The apple has
        // the same centre and size and is painted afterwards, which leaves that outer half as its
        // edge.
        canvas.Stroke(edge, Hex("#8C5016"), 10);
        GoldenApple.Paint(canvas, default, 58);
    }
}
