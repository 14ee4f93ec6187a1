/*
 * Draws the bee as a stack of painted parts that all share one 200-unit grid, and animates them as
 * scene objects. Add builds the parts from back to front under an inactive object and switches it
 * on last. OnCreate then hides the lids and the sad face, and OnStart sets the body hovering and
 * the wings beating. PlayHappyBee and PlaySadBee may be called before or after that; both go
 * through ExpressionBee, which stops the blinking and swaps the parts of the face.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>The bee. It hovers and blinks, and weeps when it is sad. Its parts are drawn for a square of 200.</summary>
public sealed class CorrectSpellingBee : Component
{
    /// <summary>
    /// Side is the width of the drawing grid, and the rest are seconds. The eyes stay open for 2.8
    /// and shut for 0.15, so a blink comes every 2.95; the second tear starts 0.2 after the first.
    /// </summary>
    const float Side = 200, BlinkstartInterval = 2.8f, Blinkduration = 0.15f, TearsOffset = 0.2f;

    static readonly SKColor Dark = Hex("#43230F");
    /// <summary>
    /// Centres of the eyes on the grid. PaintEyes and the tears in Add follow them, but the lids
    /// and the brows are fixed paths that have to be moved by hand.
    /// </summary>
    static readonly SKPoint[] Eyes = [new(126, 104), new(161, 102)];

    SceneObject beeGroupFloating = null!, beeHappyEye = null!, beeBlink = null!, beeHappyMouth = null!, beeSad = null!;
    SceneObject[] wings = [], tears = [];
    /// <summary>
    /// Null until PlayHappyBee first runs, which OnStart relies on. ExpressionBee stops it but
    /// doesn't clear it.
    /// </summary>
    Sequence? blinking;

    public static CorrectSpellingBee Add(SceneObject parent, float size)
    {
        // Inactive while it is being built, because OnCreate uses beeBlink and beeSad, which are
        // filled in only after the component has been added.
        var place = new SceneObject("Bee", parent, active: false) { Size = new(size), IsCalm = true };
        var bee = place.Add(new CorrectSpellingBee());
        var body = bee.beeGroupFloating = new("Floating", place) { Size = place.Size };
        // The wings come before the body, so the body covers their roots.
        bee.wings = [Wing("Far wing", -14), Wing("Near wing", 34)];
        Part(body, "Body", PaintBody);
        bee.beeHappyEye = Part(body, "Eyes", canvas => PaintEyes(canvas, down: 0));
        bee.beeBlink = Part(body, "Blink", PaintLids);
        bee.beeHappyMouth = Part(body, "Mouth", PaintSmile);
        bee.beeSad = Part(body, "Sad", PaintSorrow);
        // Needs beeSad, since the tears hang below it and so vanish with the sad face.
        bee.tears = [.. Eyes.Select(Tear)];
        place.IsOn = true;
        return bee;

        SceneObject Wing(string name, float tilt)
        {
            var wing = Part(body, name, PaintWing);
            // The pivot is the root of the wing, so that it beats from there. PaintWing has the
            // root at (90, 66): 90 / 200 = 0.45 across, and 1 - 66 / 200 = 0.67 up from the
            // bottom.
            wing.Pivot = new(0.45f, 0.68f);
            wing.Position = new Vector2(-0.05f, 0.18f) * size;
            wing.Rotation = tilt;
            return wing;
        }

        SceneObject Tear(SKPoint eye)
        {
            // Turns a point 22 units below the eye from the grid, where y grows downwards, into an
            // offset from the bee's middle, where y grows upwards. The eye at (126, 104) gives
            // (0.13, -0.13), which is (26, -26) for a size of 200.
            var corner = new Vector2(eye.X / Side - 0.5f, 0.5f - (eye.Y + 22) / Side) * size;
            // The cheek holds the place, so PlaySadBee can move the tear from 0 whichever eye it
            // belongs to.
            return Part(new("Cheek", bee.beeSad) { Position = corner, Size = place.Size }, "Tear", PaintTear);
        }
    }

    public void PlayHappyBee()
    {
        ExpressionBee(isSad: false);
        // ExpressionBee has already stopped an earlier loop, so repeated calls don't leave two of
        // them blinking against each other.
        blinking = Object.Sequence().Wait(BlinkstartInterval).Call(() => Blink(true)).Wait(Blinkduration)
            .Call(() => Blink(false)).Loop();

        void Blink(bool isShut) => (beeBlink.IsOn, beeHappyEye.IsOn) = (isShut, !isShut);
    }

    public void PlaySadBee()
    {
        ExpressionBee(isSad: true);
        foreach (var (index, tear) in tears.Index())
        {
            var start = index * TearsOffset;
            tear.StopTweens();
            // Keeps a tear invisible until its start comes; the second would otherwise hang on the
            // cheek for 0.2 seconds.
            tear.Scale = default;
            // A tear grows and falls at once, and has faded 1.03 seconds after its start, just
            // before the fall ends at 1.13. The short fade to 1 makes it visible again after the
            // fade-out of the last round.
            tear.Sequence()
                .Insert(start, tear.Grow(1, 0.2f, from: 0))
                .Insert(start, tear.MoveY(-0.16f * Object.Height, 1.13f, Ease.InQuad, from: 0))
                .Insert(start, tear.Fade(1, 0.01f))
                .Insert(start + 0.83f, tear.Fade(0, 0.2f, from: 1))
                .Loop();
        }
    }

    protected override void OnStart()
    {
        beeGroupFloating.MoveY(0.09f * Object.Height, 0.88f, Ease.InOutSine, from: 0).Yoyo();
        foreach (var wing in wings)
            wing.Turn(10, 0.18f, Ease.InOutSine).Yoyo();
        // Smiles only if no mood was chosen before the start. A sad bee also has no blinking yet,
        // so the mouth has to be checked too.
        if (blinking == null && beeHappyMouth.IsOn)
            PlayHappyBee();
    }

    protected override void OnCreate() => beeBlink.IsOn = beeSad.IsOn = false;

    void ExpressionBee(bool isSad)
    {
        // The loop may be stopped in the middle of a blink, with the lids on and the eyes off.
        // That is why both are set below instead of being left as they are.
        blinking?.Stop();
        beeHappyEye.IsOn = !isSad;
        beeHappyMouth.IsOn = !isSad;
        beeSad.IsOn = isSad;
        beeBlink.IsOn = false;
    }

    /// <summary>
    /// A part is as large as its parent and is painted on the same grid, so the coordinates of the
    /// Paint methods line up with one another.
    /// </summary>
    static SceneObject Part(SceneObject parent, string name, Action<SKCanvas> paint)
    {
        var part = new SceneObject(name, parent) { Size = parent.Size };
        part.Add(new Painting((canvas, _, box) => Apiary.Within(canvas, box, Side, paint), state: ("bee", name)));
        return part;
    }

    static void PaintBody(SKCanvas canvas)
    {
        // The sting, feelers and legs reach into the oval of the body, which is painted later and
        // hides their inner ends.
        using var sting = Shapes.Drawn("M30 108 L5 126 L32 134 Z");
        canvas.Fill(sting, Dark);
        Line(canvas, "M128 60 Q124 34 138 24 M150 68 Q156 44 174 40 M74 170 Q72 184 80 188 M112 172 Q112 186 120 188");
        using var knobs = Shapes.Circles([(new(140, 23), 8), (new(176, 40), 8)]);
        canvas.Fill(knobs, Dark);

        using var body = Shapes.Oval(new(22, 52, 188, 178));
        // Stroked before the fill, which covers the inner half of the line and leaves 2.5 units as
        // an outline.
        canvas.Stroke(body, Hex("#9A520C"), 5);
        canvas.Fill(body, Gradient.Around(
            new(128, 84), 120, (0, Hex("#FFF08A")), (0.5f, Hex("#FFCE2E")), (1, Hex("#F29A12"))));
        using var stripes = Shapes.Drawn(
            "M92 48 Q66 114 96 182 H74 Q44 114 70 48 Z M54 60 Q30 116 56 176 H30 Q14 116 36 60 Z");
        // The stripes run from 48 to 182 while the body ends at 52 and 178, so they are cut off at
        // its edge.
        canvas.Within(body, () => canvas.Fill(stripes, Gradient.Down(body.Bounds, Hex("#6A3A1A"), Dark)));
        canvas.EdgeInside(body, Hex("#A84E06", 0.5f), y: -12, blur: 14);
        canvas.EdgeInside(body, White.Opacity(0.55f), y: 6, blur: 6);

        using var blush = Shapes.Circles([(new(113, 130), 11), (new(173, 126), 8)]);
        canvas.Fill(blush, Hex("#FF6E5A", 0.65f), blur: 6);
    }

    static void PaintWing(SKCanvas canvas)
    {
        using var wing = Shapes.Drawn("M90 66 C58 50 58 6 86 4 C116 4 116 48 90 66 Z");
        canvas.Fill(wing, Gradient.Down(wing.Bounds, White.Opacity(0.92f), Hex("#9FDDF5", 0.75f)));
        canvas.Stroke(wing, Hex("#5FA8CC"), 2.5f);
        using var vein = Shapes.Drawn("M90 60 Q84 40 87 20 M87 44 L98 30");
        canvas.Stroke(vein, Hex("#7CC0E0", 0.8f), 1.8f);
    }

    static void PaintEyes(SKCanvas canvas, float down)
    {
        foreach (var eye in Eyes)
        {
            using var white = Shapes.Oval(BoxAround(eye, 29, 36));
            canvas.Fill(white, White);
            canvas.Stroke(white, Dark.Opacity(0.55f), 1.6f);
            // Only the pupil and its glints move with down; the white stays, which makes the eye
            // look lower.
            using var pupil = Shapes.Oval(BoxAround(eye.Moved(2, 1 + down), 20, 26));
            canvas.Fill(pupil, Dark);
            using var glints = Shapes.Circles([(eye.Moved(5, down - 5), 4.6f), (eye.Moved(-2, down + 7), 2)]);
            canvas.Fill(glints, White);
        }
    }

    static void PaintLids(SKCanvas canvas) => Line(canvas, "M115 106 Q126 116 137 106 M151 104 Q161 113 171 104");

    static void PaintSmile(SKCanvas canvas)
    {
        using var mouth = Shapes.Drawn("M131 131 Q144 134 157 129 Q156 150 144 150 Q133 150 131 131 Z");
        canvas.Fill(mouth, Hex("#7A2410"));
        // The tongue reaches down to 162 but the mouth only to 150, so it is painted within the
        // mouth.
        using var tongue = Shapes.Circle(new(144, 152), 10);
        canvas.Within(mouth, () => canvas.Fill(tongue, Hex("#FF8A7A")));
    }

    static void PaintSorrow(SKCanvas canvas)
    {
        // Brings its own eyes, because ExpressionBee hides the happy ones. They look 3 units
        // lower.
        PaintEyes(canvas, down: 3);
        Line(canvas, "M133 146 Q144 133 155 144 M110 86 Q124 84 133 75 M153 74 Q162 82 174 85");
    }

    static void PaintTear(SKCanvas canvas)
    {
        // Drawn around (100, 100), the middle of the grid, so that the tear appears right at its
        // cheek.
        using var tear = Shapes.Drawn("M100 88 C112 102 108 112 100 112 C92 112 88 102 100 88 Z");
        canvas.Fill(tear, Gradient.Down(tear.Bounds, Hex("#D6F4FF"), Hex("#3FA6E8")));
    }

    static void Line(SKCanvas canvas, string way)
    {
        using var line = Shapes.Drawn(way);
        canvas.Stroke(line, Dark, 4.5f);
    }
}
