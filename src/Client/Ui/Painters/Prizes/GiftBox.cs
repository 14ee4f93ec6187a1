using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <param name="Low">Where it lies in the shade.</param>
/// <param name="Edge">Its outline, and the inside of a loop.</param>
public sealed record SilkTone(SKColor Low, SKColor Light, SKColor High, SKColor Edge);

/// <summary>A present with a bow. It is drawn into the square of a picture, 512 wide.</summary>
/// <param name="shade">What the paper's colour turns to in the shade.</param>
/// <param name="print">What is printed on the paper, here for a box of it.</param>
public sealed class GiftBox(SKColor deep, SKColor bright, SKColor shade, SilkTone silk, Action<SKCanvas, SKRect> print)
{
    static readonly SilkTone Golden = new(Hex("#E09322"), Hex("#FFE596"), Hex("#F4B53A"), Hex("#9A5A10"));
    static readonly SilkTone Coral = new(Hex("#D8482C"), Hex("#FFA886"), Hex("#F06A4A"), Hex("#8A2412"));
    static readonly SilkTone Cream = new(Hex("#DCC8A0"), Hex("#FFFDF2"), Hex("#F0E2C0"), Hex("#8F7446"));

    public static readonly GiftBox Red = new(Hex("#B82E1E"), Hex("#FA7444"), Hex("#4A0E08"), Golden, Stars);
    public static readonly GiftBox Teal = new(Hex("#12666E"), Hex("#4FC0B4"), Hex("#06303A"), Coral, Dots);
    public static readonly GiftBox Green = new(Hex("#2E7A34"), Hex("#9AD05A"), Hex("#0E3A18"), Cream, Checks);
    public static readonly GiftBox Violet = new(Hex("#5A2C96"), Hex("#B884E0"), Hex("#260E4A"), Golden, Stripes);

    static readonly SKRect Box = new(84, 236, 428, 486), Top = new(58, 168, 454, 262);
    static readonly SKColor Ink = Hex("#FFE9C0", 0.45f);

    public void Closed(SKCanvas canvas)
    {
        Wrapped(canvas, Box, band: 76);
        using var under = Shapes.Rectangle(Box with { Top = Top.Bottom, Bottom = Top.Bottom + 46 });
        canvas.Fill(under, Gradient.Down(under.Bounds, shade.Opacity(0.55f), shade.Opacity(0)));
        Lid(canvas);
    }

    public void Open(SKCanvas canvas)
    {
        using var inside = Shapes.Polygon(
            Box.At(0, 0).Moved(2, 20), Box.At(0, 0).Moved(34, -40), Box.At(1, 0).Moved(-34, -40),
            Box.At(1, 0).Moved(-2, 20));
        canvas.Fill(inside, Gradient.Down(inside.Bounds, (0, Hex("#C9852A")), (0.7f, Hex("#FFF6C8"))));
        canvas.Stroke(inside, deep, 10);
        Wrapped(canvas, Box, band: 76);
    }

    public void Lid(SKCanvas canvas)
    {
        const string Loop = "M0 0 C20 -70 96 -150 146 -112 C190 -76 140 4 0 0 Z";
        const string Fold = "M14 -6 C50 -44 100 -76 122 -58 C136 -40 90 -6 14 -6 Z";
        var knot = new SKPoint(Top.MidX, Top.Top);
        foreach (var side in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.Scale(side, 1, knot.X, 0);
            using var loop = Shapes.Drawn(Loop, knot);
            Silk(canvas, loop);
            using var fold = Shapes.Drawn(Fold, knot);
            canvas.Fill(fold, Gradient.Down(fold.Bounds, silk.Edge.Darker(0.08f), silk.Low.Darker(0.08f)));
            canvas.Restore();
        }

        Wrapped(canvas, Top, band: 88);
        using var middle = Shapes.Rounded(BoxAround(knot.Moved(0, -14), 84, 66), 26);
        canvas.DropShadow(middle, Hex("#7A3F14", 0.6f), drop: 6, blur: 10);
        Silk(canvas, middle);
    }

    void Wrapped(SKCanvas canvas, SKRect box, float band)
    {
        using var paper = Shapes.Rounded(box, 22);
        canvas.Fill(paper, Gradient.Across(box.At(0, 1), box.At(1, 0), (0, deep), (1, bright)));
        canvas.Within(paper, () =>
        {
            print(canvas, box);
            using var ribbon = Shapes.Rectangle(BoxAround(box.Centre, band, box.Height + 20));
            canvas.Fill(ribbon, shade.Opacity(0.6f), blur: 14);
            Silk(canvas, ribbon);
        });
        canvas.EdgeInside(paper, White.Opacity(0.6f), y: 6, blur: 4);
        canvas.EdgeInside(paper, shade.Opacity(0.5f), y: -10, blur: 14);
    }

    void Silk(SKCanvas canvas, SKPath band)
    {
        canvas.Fill(band, Gradient.Across(band.Bounds.At(0, 0.6f), band.Bounds.At(1, 0.45f),
            (0, silk.Low), (0.55f, silk.Light), (1, silk.High)));
        canvas.Stroke(band, silk.Edge.Opacity(0.8f), 3.5f);
    }

    static void Stars(SKCanvas canvas, SKRect box) => Scatter(canvas, box, at => Shapes.Star(at, 11));

    static void Dots(SKCanvas canvas, SKRect box) => Scatter(canvas, box, at => Shapes.Circle(at, 12));

    static void Scatter(SKCanvas canvas, SKRect box, Func<SKPoint, SKPath> cut)
    {
        for (var i = 0; i < 36; i++)
        {
            using var piece = cut(box.At(0, 0).Moved(i % 9 * 46 - 6, 30 + i / 9 * 76 + i % 9 % 2 * 38));
            canvas.Fill(piece, Ink);
        }
    }

    static void Stripes(SKCanvas canvas, SKRect box)
    {
        for (var x = box.Left - box.Height; x < box.Right; x += 52)
        {
            using var stripe = Shapes.Polygon(
                new(x, box.Bottom), new(x + box.Height, box.Top), new(x + box.Height + 20, box.Top),
                new(x + 20, box.Bottom));
            canvas.Fill(stripe, Ink);
        }
    }

    static void Checks(SKCanvas canvas, SKRect box)
    {
        for (var x = box.Left + 12; x < box.Right; x += 60)
            Line(new(x, box.Top, x + 24, box.Bottom));
        for (var y = box.Top + 12; y < box.Bottom; y += 60)
            Line(new(box.Left, y, box.Right, y + 24));

        void Line(SKRect line)
        {
            using var across = Shapes.Rectangle(line);
            canvas.Fill(across, Ink.Opacity(0.3f));
        }
    }
}
