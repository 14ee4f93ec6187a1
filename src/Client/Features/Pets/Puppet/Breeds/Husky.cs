/*
 * Draws a slate pup with a white mask and poses him for a howl. Most pale markings take the
 * overridden Pale, so changing that one colour changes face, ears, tail and socks together, but
 * not the chest, which has a coat of its own. Within each painter the order matters, because later
 * markings cover earlier ones. Habit scales its changes by strength, so the howl can grow and
 * fade.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>A slate pup with a white mask, blue eyes and a curled tail, who tries a small howl.</summary>
sealed class Husky : Breed
{
    public override EnamelTone Enamel { get; } = new(Hex("#FF9470"), Hex("#D6452E"), Hex("#8F2414"), White);
    public override SKPoint EarRoot => new(116, -526);
    public override SKRect Portrait => new(-255, -700, 255, -240);

    protected override Coat Coat { get; } = new("#A2B5C9", "#6A7F99", "#3E4E68", "#2C384E");
    protected override SKColor Pale => Hex("#FDFDFF");
    protected override SKColor Iris => Hex("#2FA8F2");
    protected override SKColor NoseColor => Hex("#1F2433");

    public override void Habit(ref PetPose pose, float time, float strength)
    {
        // Howl is set outright, while Blink below only rises, so eyes that are already further
        // closed stay so.
        pose.Howl = strength;
        pose.Blink = Math.Max(pose.Blink, strength);
        pose.Gaze += new SKPoint(0, -26 * strength);
        pose.Nod -= 14 * strength;
        // He leans by a steady 9 and trembles a little round it: 10 when Swing gives 1, and 8 when
        // it gives -1.
        pose.Tilt += (9 + Swing(time, 5)) * strength;
        pose.Stretch += 0.04f * strength;
        pose.Ears += 16 * strength;
    }

    protected override void Head(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -584 C90 -584 166 -546 188 -464 C194 -438 206 -416 224 -400 L204 -392 Q210 -368 224 -352 L200 -346 " +
            "Q198 -326 204 -310 L176 -312 C140 -276 70 -260 0 -260"),
        Coat, () =>
        {
            // The lower end runs out to 240, beyond the cheeks at 224, and the head's outline
            // trims it, so the white reaches the very edge.
            canvas.Mask(
                "M0 -392 C16 -394 22 -420 30 -450 C44 -502 112 -506 140 -462 C158 -432 156 -392 200 -356 " +
                "L240 -340 V-240 H0", Pale);
            // The blaze ends at -446 and the mask begins at -392, which leaves 54 units of slate
            // between them on the axis.
            canvas.Mask("M0 -560 C12 -540 14 -500 6 -470 Q3 -456 0 -446", Pale, blur: 3);
            canvas.BothSides(() => canvas.Spot(76, -460, 34, 18, Coat.Light.Opacity(0.8f), blur: 3, tilt: 10));
            canvas.Spot(0, -372, 70, 40, Coat.Light.Opacity(0.35f), blur: 18);
            Blush(canvas);
        });

    protected override void Ear(SKCanvas canvas) => canvas.Plush(
        "M28 -480 Q32 -520 46 -560 C66 -614 106 -664 142 -684 Q156 -690 164 -676 C196 -618 202 -540 178 -460 Z",
        Coat with { Light = Coat.Own }, () =>
        {
            canvas.Patch("M84 -550 C98 -590 122 -626 146 -644 C168 -602 174 -552 164 -500 Z", Pale, blur: 3);
            // Pink lies inside the pale patch and must be painted after it, or it would be hidden.
            canvas.Patch("M112 -550 C120 -576 132 -598 144 -610 C156 -584 158 -552 152 -520 Z", Pink, blur: 7);
        });

    protected override void Tail(SKCanvas canvas) => canvas.Plush(
        "M100 -100 C140 -100 176 -110 196 -132 C160 -140 140 -176 152 -214 L138 -218 C160 -276 226 -296 274 -270 " +
        "L274 -284 C318 -256 336 -212 328 -168 L342 -170 C326 -80 230 -26 100 -34 Z", Coat, () =>
        {
            const string curl = "M196 -132 C236 -128 258 -160 248 -190 C240 -214 208 -216 200 -196";
            canvas.Line("M130 -40 C260 -44 340 -130 316 -216 C296 -286 190 -296 158 -220", Pale, 58, blur: 8);
            canvas.Spot(186, -180, 96, 110, Pale, blur: 14);
            // The tail is one outline, so its curl has no edge where it lies on itself. This line
            // starts at the outline's corner (196, -132) and draws that edge, last, because the
            // pale spot would cover it.
            canvas.Line(curl, Coat.Edge, 6);
        });

    protected override void Chest(SKCanvas canvas) => canvas.Plush(
        Whole(
            "M0 -310 L110 -304 C126 -280 128 -254 122 -232 L104 -244 Q102 -210 84 -190 L70 -208 Q60 -180 40 -164 " +
            "L30 -182 Q18 -160 0 -148"),
        new("#FFFFFF", "#F6F8FD", "#AEBCD2", "#5C6C88"),
        () => canvas.Spot(0, -268, 270, 84, Coat.Own.Opacity(0.5f), blur: 22));

    protected override void Sock(SKCanvas canvas, float x) => canvas.Spot(x, -10, 190, 200, Pale, blur: 14);
}
