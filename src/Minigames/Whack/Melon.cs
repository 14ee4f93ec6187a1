/*
 * Draws the melon in layers, from back to front: raised arms for one of the winning states, then
 * the body, then the face. Shows selects the arms and the face, while the body looks the same in
 * every state. Paint moves the origin to the middle of the box first, so the fixed coordinates in
 * the other methods count from there, with y growing downwards.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.Whack;

/// <summary>A watermelon with a face. It is drawn around its middle, 236 wide.</summary>
public sealed class Melon : Painting
{
    public static readonly SKColor Rind = Hex("#8FD05A"), Line = Hex("#1C4A26");

    static readonly SKColor Stripe = Hex("#2F8A3E"), Ink = Hex("#22301A"), Flesh = Hex("#F2566A");

    public MelonState Shows
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// The picture depends on Shows and the box alone, so Shows is all there is to report here.
    /// </summary>
    protected override object State => Shows;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Centre);
        // The arms start at x = -100 and 100, inside the body, so they go first and the body hides
        // their ends.
        if (Shows == MelonState.HitVictory)
            PaintArms(canvas);
        PaintBody(canvas, Geometry.BoxAround(default, box.Width, box.Height));
        PaintFace(canvas);
        canvas.Restore();
    }

    static void PaintArms(SKCanvas canvas)
    {
        using var arms = Shapes.Drawn("M-100 0 Q-140 -20 -146 -78 M100 0 Q140 -20 146 -78");
        using var hands = Shapes.Circles([(new(-146, -86), 19), (new(146, -86), 19)]);
        // Both dark strokes come before both green layers. Otherwise the outline of the hands
        // would cut across the arms.
        canvas.Stroke(arms, Line, 20);
        canvas.Stroke(hands, Line, 7);
        canvas.Stroke(arms, Rind, 13);
        canvas.Fill(hands, Rind);
    }

    static void PaintBody(SKCanvas canvas, SKRect box)
    {
        using var tendril = Shapes.Drawn("M0 -106 C-2 -132 14 -142 28 -136 C40 -130 30 -116 22 -124");
        canvas.Stroke(tendril, Line, 9);
        Foliage.Leaf(canvas, new(0, -110), 50, -62, Foliage.Fresh);

        using var body = Shapes.Oval(box);
        // The fill covers the inner half of this stroke, which leaves a thin line outside the
        // body.
        canvas.Stroke(body, Line, 7);
        canvas.Fill(body, Gradient.Around(new(30, -44), 170, (0, Hex("#C9EE86")), (0.6f, Rind), (1, Hex("#4E9E3C"))));
        canvas.Within(body, () =>
        {
            foreach (var bulge in (ReadOnlySpan<float>)[-106, -70, -24, 24, 70, 106])
            {
                // Each stripe runs from y = -112 to 112 and is widest in the middle. Odd points
                // shift by 2.5 and even ones by -2.5, which makes the zigzag: for a bulge of 106,
                // point 10 lies at (103.5, 0).
                var zigzag = Enumerable.Range(0, 21).Select(i => new SKPoint(
                    bulge * MathF.Sin(i * MathF.PI / 20) + i % 2 * 5 - 2.5f, -112 * MathF.Cos(i * MathF.PI / 20)));
                using var stripe = Shapes.Build(path => path.AddPoly([.. zigzag], close: false));
                canvas.Stroke(stripe, Stripe.Opacity(0.8f), 15);
            }

            // The stripes make way for the face.
            using var face = Shapes.Oval(Geometry.BoxAround(new(0, -18), 164, 104));
            canvas.Fill(face, Hex("#BCE67C", 0.92f), blur: 22);
            using var gloss = Shapes.Oval(Geometry.BoxAround(new(54, -78), 50, 22));
            canvas.Fill(gloss, White.Opacity(0.5f), blur: 9);
        });
        canvas.EdgeInside(body, Line.Opacity(0.45f), y: -12, blur: 20);
    }

    void PaintFace(SKCanvas canvas)
    {
        using var cheeks = Shapes.Circles([(new(-66, -8), 15), (new(66, -8), 15)]);
        canvas.Fill(cheeks, Flesh.Opacity(0.55f), blur: 6);

        var cheers = Shows is MelonState.HitVictory or MelonState.HitVictorySelected;
        // The last arm is the worried face, shared by all the states that aren't named before it,
        // the lost ones among them.
        using var lines = Shapes.Drawn(Shows switch
        {
            MelonState.Waiting => "M-17 -6 Q0 12 17 -6",
            MelonState.Hit => "M-56 -52 L-28 -38 L-56 -24 M56 -52 L28 -38 L56 -24 M-24 4 l12 -8 l12 8 l12 -8 l12 8",
            _ when cheers => "M-56 -32 Q-40 -58 -24 -32 M56 -32 Q40 -58 24 -32",
            _ => "M-62 -60 L-26 -72 M62 -60 L26 -72 M-18 8 Q0 -10 18 8",
        });
        canvas.Stroke(lines, Ink, 7);

        if (cheers)
        {
            using var mouth = Shapes.Drawn("M-28 -14 H28 C26 28 -26 28 -28 -14Z");
            canvas.Fill(mouth, Flesh);
            canvas.Stroke(mouth, Ink, 6);
        }
        else if (Shows != MelonState.Hit)
        {
            // Lower pupils make the melon look down once it is no longer waiting. At -31 they
            // still fit inside the whites, which reach down to -17.
            var gaze = Shows == MelonState.Waiting ? -37 : -31;
            using var whites = Shapes.Circles([(new(-39, -38), 21), (new(39, -38), 21)]);
            using var pupils = Shapes.Circles([(new(-37, gaze), 13), (new(37, gaze), 13)]);
            // Both glints sit 5 to the right of their pupil and 5 above it, as if lit from one
            // side.
            using var glints = Shapes.Circles([(new(-32, gaze - 5), 4.5f), (new(42, gaze - 5), 4.5f)]);
            canvas.Stroke(whites, Ink, 4);
            canvas.Fill(whites, White);
            canvas.Fill(pupils, Ink);
            canvas.Fill(glints, White);
        }
    }
}
