/*
 * Draws a cream kitten with a ribbon and lets her lick a paw. Each part is a Plush shape with
 * markings that are clipped to its outline, and Apricot is blurred over head, ears and tail to
 * tint the cream fur. Head also paints the bow, for which it moves the canvas, so the order inside
 * it is fixed. Habit derives paw, head and tongue from one swing, which keeps the lick together.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A cream kitten with a flat face, a ruff and a plume of a tail, who licks a paw.</summary>
sealed class Persia : Breed
{
    static readonly SKColor Apricot = Hex("#EDB47C");
    static readonly Coat Ribbon = new("#FFB3D1", "#F478AA", "#BC3C78", "#8C2858");

    public override EnamelTone Enamel { get; } = new(Hex("#C79BF2"), Hex("#7E4BC4"), Hex("#4C2884"), White);
    public override SKPoint EarRoot => new(126, -510);
    public override float EarDroop => 30;
    public override float NoseY => -366;
    public override SKRect Portrait => new(-270, -660, 270, -240);
    public override float HabitSeconds => 3;

    protected override Coat Coat { get; } = new("#FFFDF4", "#FCEBCF", "#DDB288", "#9A6C48");
    protected override SKColor Pale => Hex("#FFFEF9");
    protected override SKColor Iris => Hex("#3FB67A");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        var lick = Swing(time, 2.2f);
        // Lift is set, not added to. At full strength it moves between 1.025 and 0.975 as lick
        // goes from 1 to -1.
        pose.Lift = strength * (1 + 0.025f * lick);
        pose.Tilt -= 8 * strength;
        pose.Nod += (10 + 7 * lick) * strength;
        pose.Blink = Math.Max(pose.Blink, strength);
        // At full strength the tongue is fully out when lick is 1 and half out when it is -1, so
        // it doesn't slip back between licks.
        pose.Tongue = strength * (0.75f + 0.25f * lick);
    }

    protected override void Head(SKCanvas canvas)
    {
        canvas.Plush(
            Whole(
                "M0 -566 C90 -566 160 -540 192 -480 C204 -456 214 -438 236 -422 Q226 -410 214 -408 " +
                "Q226 -384 250 -372 Q236 -356 216 -356 Q222 -334 236 -322 Q212 -308 188 -314 Q186 -296 190 -284 " +
                "Q162 -280 140 -290 C100 -272 50 -268 0 -268"),
            Coat, () =>
            {
                // The tint is centred above the head's top at -566, so only its lower part falls
                // on the fur, strongest at the crown.
                canvas.Spot(0, -580, 330, 170, Apricot.Opacity(0.55f), blur: 50);
                canvas.Mask("M0 -570 L15 -570 Q12 -516 0 -488", Apricot, blur: 4);
                canvas.BothSides(() => canvas.Patch("M36 -570 L66 -568 Q58 -526 42 -504 Q36 -536 36 -570", Apricot, 4));
                canvas.Spot(0, -330, 190, 110, Pale, blur: 22);
                Blush(canvas, x: 140, y: -340);
            });

        // From here on the origin is the bow's knot beside the ear, turned by 24 degrees. Nothing
        // in this method undoes that, so whatever belongs to the head must be painted before.
        canvas.Translate(112, -540);
        canvas.RotateDegrees(24);
        // BothSides mirrors about the moved axis, so it makes the two loops of one bow, not a bow
        // on each side of the head.
        canvas.BothSides(() => canvas.Plush("M0 0 C14 -24 44 -40 54 -28 C62 -14 62 14 54 26 C44 38 14 22 0 0 Z", Ribbon,
            () => canvas.Line("M12 -3 L30 -10 M12 4 L30 9", Ribbon.Shade, 4)));
        // The knot comes last and covers the point where both loops meet.
        canvas.Plush(Shapes.Circle(default, 12), Ribbon);
    }

    protected override void Ear(SKCanvas canvas) => canvas.Plush(
        "M34 -480 Q42 -510 60 -540 C90 -590 140 -628 178 -636 Q194 -638 198 -622 C210 -570 204 -510 180 -450 Z",
        Coat, () =>
        {
            canvas.Spot(170, -610, 170, 170, Apricot.Opacity(0.8f), blur: 30);
            canvas.Patch("M104 -540 C124 -574 152 -598 174 -606 C184 -570 182 -530 170 -490 Z", Pink, blur: 4);
            // The jagged tuft of fur lies over the pink, so it has to be painted after it.
            canvas.Patch("M120 -530 L158 -566 L150 -540 L176 -544 L160 -500 Z", Pale, blur: 2);
        });

    protected override void Tail(SKCanvas canvas) => canvas.Plush(
        "M100 -96 C170 -100 214 -130 212 -186 L196 -180 C204 -210 204 -236 200 -262 L188 -254 " +
        "C190 -320 232 -372 290 -366 Q316 -364 332 -346 Q314 -346 306 -336 C338 -310 350 -272 344 -236 L332 -246 " +
        "C344 -204 338 -168 320 -138 L312 -154 C306 -112 284 -80 254 -62 L254 -76 C214 -40 160 -30 100 -34 Z", Coat,
        () =>
        {
            canvas.Spot(280, -340, 220, 220, Apricot.Opacity(0.85f), blur: 60);
            canvas.Line("M262 -150 Q286 -200 276 -256 M240 -250 Q238 -290 262 -320", Pale.Opacity(0.7f), 5);
        });

    protected override void Chest(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -320 L130 -320 C160 -296 172 -268 172 -240 Q156 -240 146 -248 Q148 -216 134 -192 Q118 -198 108 -210 " +
            "Q100 -178 78 -158 Q64 -168 58 -182 Q38 -146 0 -128"),
        Snow with { Edge = Coat.Edge }, () =>
        {
            ChinShadow(canvas);
            Pair(canvas, "M58 -182 Q62 -198 60 -212 M108 -210 Q108 -224 102 -236", Coat.Shade, 4);
        });

    protected override void Nose(SKCanvas canvas) =>
        PinkNose(canvas, "M150 12 Q206 -6 268 -4 M152 28 Q208 22 264 34");

    protected override void Lashes(SKCanvas canvas) =>
        canvas.Patch("M8 -42 Q30 -36 50 -42 Q44 -30 36 -26 Q44 -22 52 -24 Q44 -12 33 -10 Z", Dark);
}
