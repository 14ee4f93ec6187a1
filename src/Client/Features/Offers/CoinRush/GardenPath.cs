using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The lawn of the coin rush. Its path winds down through rows of two stones, one row from the left, the next from the
/// right.
/// </summary>
public sealed class GardenPath : Painting
{
    const float ColumnX = 222, RowPitch = 420, Rim = 44;

    /// <summary>How many stones are left.</summary>
    public int Stones
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => Stones;

    /// <summary>
    /// Where a stone lies, by its place in the chain. Positions count from the middle of the upper edge.
    /// </summary>
    public static Vector2 SlotOf(int place) => new(
        place % 2 == place / 2 % 2 ? -ColumnX : ColumnX, -Rim - TZSnakePromoSaleItem.Height / 2 - place / 2 * RowPitch);

    public static float HeightOf(int stones) => (stones + 1) / 2 * RowPitch + Rim / 2;

    public static void PaintLawn(SKCanvas canvas, Look look, SKRect box)
    {
        using var lawn = Shapes.Rounded(box, 40);
        canvas.Fill(lawn, Gradient.Down(box, Hex("#79B24C"), Hex("#3F8640")));
        canvas.EdgeInside(lawn, look.Skin.Shadow.Opacity(0.45f), y: 6, blur: 14);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var dice = new Random(5);
        for (var y = 12f; y < box.Height; y += 9)
        {
            using var daisy = Shapes.Circle(new(box.Left + dice.Next(12, (int)box.Width - 12), box.Top + y), 4.5f);
            canvas.Fill(daisy, (dice.Next(3) == 0 ? Glow : White).Opacity(0.7f));
        }

        var points = Enumerable.Range(0, Stones).Select(SlotOf)
            .Select(at => box.At(0.5f, 0).Moved(at.X, -at.Y)).ToArray();
        using var way = Shapes.Build(path => path.AddPoly(points, false));
        canvas.Stroke(way, Hex("#A98552"), 150);
        canvas.Stroke(way, Hex("#E3C892"), 134);
        foreach (var (from, to) in points.Zip(points.Skip(1)))
        {
            var arrow = from.Y < to.Y ? LineIcon.Down : from.X < to.X ? LineIcon.Next : LineIcon.Back;
            arrow.Paint(canvas, new((from.X + to.X) / 2, (from.Y + to.Y) / 2 + 4), 72, Hex("#8A5A28"));
        }
    }
}
