/*
 * Paints a wooden tub and the suds that spill over its rim. Paint lays down the shadow and the
 * boards, then clips the stave joints, hoops and side shading to the tub's outline. Suds comes
 * last and unclipped, so the foam can hide the rim and rise above it.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.Bubbles;

/// <summary>Paints a wooden tub with two hoops, full of suds.</summary>
static class WashTub
{
    const int Staves = 9;
    const float Taper = 56, Brim = 60;

    public static void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var wood = look.Skin.Wood;
        var top = box.Top + Brim;
        using var body = Shapes.Build(path =>
        {
            path.MoveTo(box.Left, top);
            path.LineTo(box.Right, top);
            path.LineTo(box.Right - Taper, box.Bottom - 22);
            // Both ends lie 22 above the bottom and the control point 22 below it, so the curve's
            // lowest point just touches box.Bottom.
            path.QuadTo(box.MidX, box.Bottom + 22, box.Left + Taper, box.Bottom - 22);
            path.Close();
        });
        canvas.DropShadow(body, look.Skin.Shadow.Opacity(0.5f), drop: 12, blur: 30);
        Surfaces.WoodBoard(canvas, look, body);
        canvas.Within(body, () =>
        {
            for (var stave = 1; stave < Staves; stave++)
            {
                // The cosine crowds the joints towards the sides, as on a round tub: in a box 900
                // wide, the first lies 423 left of the middle and the fourth only 78.
                var across = -MathF.Cos(MathF.PI * stave / Staves) * box.Width / 2;
                using var joint = Shapes.Build(path =>
                    path.AddPoly([new(box.MidX + across, top), new(box.MidX + across * 0.87f, box.Bottom)], false));
                canvas.Stroke(joint, wood.Line.Opacity(0.6f), 4);
            }

            Hoop(canvas, box, top + 58);
            Hoop(canvas, box, box.Bottom - 66);
            canvas.Fill(body, Gradient.Across(box.At(0, 0), box.At(1, 0),
                (0, wood.Lip.Opacity(0.55f)), (0.4f, wood.Lip.Opacity(0)), (0.85f, wood.Lip.Opacity(0)),
                (1, wood.Lip.Opacity(0.35f))));
        });
        Suds(canvas, box, top);
    }

    static void Hoop(SKCanvas canvas, SKRect box, float y)
    {
        using var hoop = Shapes.Build(path =>
        {
            path.MoveTo(box.Left, y);
            path.QuadTo(box.MidX, y + 44, box.Right, y);
        });
        // The wider dark stroke stays visible as an edge of 3.5 on both sides of the lighter one.
        canvas.Stroke(hoop, Hex("#3F4D55"), 26);
        canvas.Stroke(hoop, Gradient.Across(box.At(0, 0), box.At(1, 0),
            (0, Hex("#6F8088")), (0.7f, Hex("#DCE6E4")), (1, Hex("#8A9BA0"))), 19);
    }

    /// <summary>
    /// Foam can reach 35 above the box (60 - 38 - 10 - 47) and 41 past its sides, so the painting
    /// needs a margin.
    /// </summary>
    static void Suds(SKCanvas canvas, SKRect box, float top)
    {
        // The fixed seed gives the same suds at every paint. Another dice call in between would
        // change all later ones.
        var dice = new Random(3);
        foreach (var (y, tint) in new[] { (top - 38, Hex("#CBE6F2")), (top - 4, Hex("#F4FBFF")) })
        {
            using var foam = Shapes.Circles([.. Enumerable.Range(0, 19).Select(i => (
                new SKPoint(float.Lerp(box.Left + 6, box.Right - 6, i / 18f), y + dice.Next(-10, 12)),
                (float)dice.Next(32, 48)))]);
            canvas.DropShadow(foam, Hex("#2A4A60", 0.3f), drop: 6, blur: 10);
            canvas.Fill(foam, Gradient.Down(foam.Bounds, tint, tint.Towards(Hex("#8FC3E0"), 0.45f)));
        }

        for (var i = 0; i < 12; i++)
        {
            var at = new SKPoint(box.Left + dice.Next((int)box.Width), top + dice.Next(-70, 16));
            var size = dice.Next(20, 46);
            WordBubblesBubble.Paint(canvas, Geometry.BoxAround(at, size, size), Hex("#5FB4E0"));
        }
    }
}
