using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Ads;

/// <summary>Paints what the cards, the banner and the offers of videos are made of.</summary>
static class AdArt
{
    /// <summary>
    /// Paints a letter's tile on paper. There it needs an edge and a shadow that it doesn't need on felt.
    /// </summary>
    public static void Letter(SKCanvas canvas, Look look, SKRect cell, string letter)
    {
        using var bed = Shapes.Rounded(SKRect.Inflate(cell, 3, 3), cell.Width * 0.2f);
        canvas.DropShadow(bed, look.Skin.Shadow.Opacity(0.35f), drop: 6, blur: 10);
        canvas.Fill(bed, look.Skin.Wood.Lip);
        Tile.Letter(canvas, look, cell, letter);
    }

    /// <param name="left">The part of the time that is left, from 1 to 0. At 0 the ring turns into a tick.</param>
    public static void Ring(SKCanvas canvas, Look look, SKRect box, float left, string seconds)
    {
        const float width = 14;
        var skin = look.Skin;
        using var disc = Shapes.Oval(box);
        canvas.DropShadow(disc, skin.Shadow.Opacity(0.5f), drop: 6, blur: 14);
        if (left <= 0)
        {
            Surfaces.Enamel(canvas, skin.Primary, disc);
            LineIcon.Check.Paint(canvas, box.Centre, box.Width * 0.66f, skin.Primary.Letters);
            return;
        }

        var round = box.Shrunk(width / 2 + 7);
        using var groove = Shapes.Oval(round);
        using var arc = Shapes.Build(path => path.AddArc(round, -90, 360 * left));
        Surfaces.Paper(canvas, look, disc);
        canvas.Stroke(groove, skin.Paper.Edge.Opacity(0.5f), width);
        canvas.Stroke(arc, skin.Primary.Lip, width);
        canvas.Stroke(arc, Gradient.Down(box, skin.Primary.Light, skin.Primary.Deep), width - 4);
        look.Letters.Write(canvas, seconds, box.Centre, new(56, skin.Ink));
    }

    public static void Felt(SKCanvas canvas, Look look, SKRect box)
    {
        using var bed = Shapes.Rectangle(box);
        using var rail = Shapes.Rectangle(box with { Bottom = box.Top + 8 });
        Surfaces.Felt(canvas, look, bed);
        canvas.Fill(rail, Gradient.Down(rail.Bounds, look.Skin.Wood.Light, look.Skin.Wood.Deep));
    }

    public static void Banner(SKCanvas canvas, Look look, SKRect box, CardContent content)
    {
        Felt(canvas, look, box);
        var paper = Geometry.BoxAround(box.Centre.Moved(0, 3), 1020, Math.Min(box.Height - 40, 150));
        using var strip = Shapes.Rounded(paper, look.Skin.Corners.Row);
        canvas.DropShadow(strip, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 10);
        Surfaces.Paper(canvas, look, strip);

        var left = paper.Left + paper.Height + 24;
        var middle = paper.MidY;
        look.Pictures.Show(canvas, content.Picture, new((paper.Left + left) / 2, middle), paper.Height * 0.8f);
        var room = paper.Right - 76 - left;
        look.Letters.Write(canvas, content.Title, new(left, middle - 22),
            new(42, look.Skin.Ink) { Anchor = Side.Left }, room);
        look.Letters.Write(canvas, content.Heading, new(left, middle + 26),
            new(30, look.Skin.SoftInk) { Anchor = Side.Left }, room);
        LineIcon.Next.Paint(canvas, new(paper.Right - 48, middle), 52, look.Skin.SoftInk);
    }

    /// <summary>Paints a television, with coins or gems that fall from its screen onto a heap.</summary>
    public static void Television(SKCanvas canvas, Look look, SKRect box, string prize)
    {
        var size = box.Height;
        look.Pictures.Show(canvas, "television", At(-0.06f, -0.06f), size * 0.9f, tilt: -4);

        // The falling pieces, from the back of the screen over its lower edge down to the heap.
        (float X, float Y, float Size, float Tilt)[] spill =
        [
            (-0.24f, -0.01f, 0.13f, -20), (-0.1f, -0.05f, 0.15f, 10), (-0.17f, 0.08f, 0.17f, -8),
            (-0.02f, 0.06f, 0.18f, 24), (-0.06f, 0.19f, 0.2f, -14), (0.11f, 0.17f, 0.2f, 12),
            (-0.44f, 0.42f, 0.17f, -12), (0.6f, 0.42f, 0.17f, 18),
        ];
        foreach (var (x, y, part, tilt) in spill)
            look.Pictures.Show(canvas, prize, At(x, y), size * part, tilt);
        if (prize == "coin")
            CoinPile.Paint(canvas, look, At(0.17f, 0.52f), size * 0.56f, step: 2);
        else
            look.Pictures.Show(canvas, prize, At(0.2f, 0.36f), size * 0.34f);

        Sparkle.Paint(canvas, At(0.5f, 0.08f), size * 0.07f);
        Sparkle.Paint(canvas, At(-0.3f, 0.26f), size * 0.05f);

        SKPoint At(float x, float y) => box.Centre.Moved(x * size, y * size);
    }

    /// <param name="struck">The usual amount, which is crossed out; "" for none.</param>
    public static void Amount(SKCanvas canvas, Look look, SKRect box, string prize, string amount, string struck)
    {
        const float picture = 108, gap = 18;
        var (large, small) = (TextStyles.Prize(120), new TextStyle(68, look.Skin.SoftInk));
        var (width, before) = (look.Letters.Width(amount, large), look.Letters.Width(struck, small));
        var x = box.MidX - (width + picture + gap + (struck == "" ? 0 : before + 3 * gap)) / 2;
        if (struck != "")
        {
            look.Letters.Write(canvas, struck, new(x + before / 2, box.MidY), small);
            Pencil(canvas, look, new(x - 12, box.MidY + 18), new(x + before + 12, box.MidY - 18));
            x += before + 3 * gap;
        }

        look.Pictures.Show(canvas, prize, new(x + picture / 2, box.MidY), picture);
        look.Letters.Write(canvas, amount, new(x + picture + gap + width / 2, box.MidY), large);
    }

    /// <summary>Paints a wooden socket that holds an apple.</summary>
    public static void Socket(SKCanvas canvas, Look look, SKRect box)
    {
        const float rim = 12;
        using var bed = Shapes.Oval(box.Shrunk(rim / 2));
        Surfaces.Felt(canvas, look, bed);
        Surfaces.WoodRing(canvas, look, box.Centre, box.Width / 2, rim);
    }

    /// <summary>Crosses something out with a pencil, there and back, as a hand does it.</summary>
    public static void Pencil(SKCanvas canvas, Look look, SKPoint from, SKPoint to, float width = 6)
    {
        using var line = Shapes.Build(path =>
        {
            path.MoveTo(from);
            path.QuadTo(new((from.X + to.X) / 2, (from.Y + to.Y) / 2 - 8), to);
            path.LineTo(from.Moved(14, 6));
        });
        canvas.Stroke(line, look.Skin.Alert.Deep.Opacity(0.9f), width);
    }
}
