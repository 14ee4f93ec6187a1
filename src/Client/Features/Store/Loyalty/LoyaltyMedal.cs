/*
 * Paints the medal from back to front: two ribbon tails, a golden disc with a scalloped edge, and
 * an enamel plate that carries the number. Lengths are shares of one radius taken from the box's
 * width, so the parts keep their proportions at any size. Setting the level is all that a user of
 * the medal has to do.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Store;

/// <summary>The number of the loyalty's tier, on a golden rosette.</summary>
public sealed class LoyaltyMedal : Painting, IText
{
    const int Petals = 14;

    public LoyaltyMedal() => Margin = 30;

    public int Level
    {
        get;
        set => Change(ref field, value);
    }

    public string Text => $"{Level}";

    protected override object State => Level;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        var radius = box.Width * 0.46f;
        var centre = box.At(0.5f, 0.46f);
        // The tail is described once, for the right side; -1 mirrors its x values for the left.
        foreach (var side in (int[])[-1, 1])
        {
            SKPoint At(float x, float y) => centre.Moved(side * x * radius, y * radius);
            using var tail = Shapes.Polygon(
                At(0.05f, 0.4f), At(0.6f, 0.2f), At(0.95f, 1.1f), At(0.58f, 1.05f), At(0.4f, 1.36f));
            Surfaces.Enamel(canvas, skin.Alert, tail);
        }

        // The petals' centres lie 0.36 of the radius apart and each petal is 0.42 wide, so
        // neighbours overlap. The disc of 0.84 fills the middle.
        using var petals = Shapes.Circles(Enumerable.Range(0, Petals)
            .Select(i => (OnCircle(centre, radius * 0.8f, i * MathF.Tau / Petals), radius * 0.21f))
            .Append((centre, radius * 0.84f)));
        using var rosette = Shapes.Union([petals]);
        canvas.DropShadow(rosette, skin.Shadow.Opacity(0.5f), drop: radius * 0.1f, blur: radius * 0.2f);
        canvas.Fill(rosette, Gradient.Down(rosette.Bounds, skin.Price.Light, skin.Price.Deep));

        using var plate = Shapes.Circle(centre, radius * 0.72f);
        canvas.Stroke(plate, skin.Price.Lip, radius * 0.08f);
        Surfaces.Enamel(canvas, skin.Info, plate);
        look.Letters.Write(canvas, Text, centre, TextStyles.Prize(radius), radius * 1.2f);
    }
}
