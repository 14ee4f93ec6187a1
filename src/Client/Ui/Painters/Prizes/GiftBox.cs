using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>A present in red paper with a golden bow. It is drawn into the square of a picture, 512 wide.</summary>
public static class GiftBox
{
    static readonly SKRect Box = new(84, 236, 428, 486), Top = new(58, 168, 454, 262);
    static readonly SKColor Deep = Hex("#B82E1E"), Bright = Hex("#FA7444"), Shade = Hex("#4A0E08");

    public static void Closed(SKCanvas canvas)
    {
        Body(canvas);
        using var under = Shapes.Rectangle(Box with { Top = Top.Bottom, Bottom = Top.Bottom + 46 });
        canvas.Fill(under, Gradient.Down(under.Bounds, Shade.Opacity(0.55f), Shade.Opacity(0)));
        Lid(canvas);
    }

    public static void Open(SKCanvas canvas)
    {
        using var inside = Shapes.Polygon(
            Box.At(0, 0).Moved(2, 20), Box.At(0, 0).Moved(34, -40), Box.At(1, 0).Moved(-34, -40),
            Box.At(1, 0).Moved(-2, 20));
        canvas.Fill(inside, Gradient.Down(inside.Bounds, (0, Hex("#C9852A")), (0.7f, Hex("#FFF6C8"))));
        canvas.Stroke(inside, Deep, 10);
        Body(canvas);
    }

    public static void Lid(SKCanvas canvas)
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
            canvas.Fill(fold, Gradient.Down(fold.Bounds, Hex("#8F4E0C"), Hex("#D08618")));
            canvas.Restore();
        }

        Wrapped(canvas, Top, band: 88);
        using var middle = Shapes.Rounded(BoxAround(knot.Moved(0, -14), 84, 66), 26);
        canvas.DropShadow(middle, Hex("#7A3F14", 0.6f), drop: 6, blur: 10);
        Silk(canvas, middle);
    }

    static void Body(SKCanvas canvas) => Wrapped(canvas, Box, band: 76);

    static void Wrapped(SKCanvas canvas, SKRect box, float band)
    {
        using var paper = Shapes.Rounded(box, 22);
        canvas.Fill(paper, Gradient.Across(box.At(0, 1), box.At(1, 0), (0, Deep), (1, Bright)));
        canvas.Within(paper, () =>
        {
            for (var i = 0; i < 36; i++)
            {
                using var star = Shapes.Star(box.At(0, 0).Moved(i % 9 * 46 - 6, 30 + i / 9 * 76 + i % 9 % 2 * 38), 11);
                canvas.Fill(star, Hex("#FFE9C0", 0.45f));
            }

            using var ribbon = Shapes.Rectangle(BoxAround(box.Centre, band, box.Height + 20));
            canvas.Fill(ribbon, Shade.Opacity(0.6f), blur: 14);
            Silk(canvas, ribbon);
        });
        canvas.EdgeInside(paper, White.Opacity(0.6f), y: 6, blur: 4);
        canvas.EdgeInside(paper, Shade.Opacity(0.5f), y: -10, blur: 14);
    }

    static void Silk(SKCanvas canvas, SKPath band)
    {
        canvas.Fill(band, Gradient.Across(band.Bounds.At(0, 0.6f), band.Bounds.At(1, 0.45f),
            (0, Hex("#E09322")), (0.55f, Hex("#FFE596")), (1, Hex("#F4B53A"))));
        canvas.Stroke(band, Hex("#9A5A10", 0.8f), 3.5f);
    }
}
