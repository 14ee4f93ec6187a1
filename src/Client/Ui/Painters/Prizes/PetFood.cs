using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>Biscuits in a bowl, a bag and a sack. Each fills a picture's square.</summary>
public static class PetFood
{
    static readonly (float X, float Y, float Turn)[] Heap =
    [
        (4, -118, -14), (-72, -78, 28), (76, -76, -32), (-4, -60, 8), (-128, -24, -18), (128, -22, 22),
        (-52, -12, -24), (50, -8, 16),
    ];

    public static void Bowl(SKCanvas canvas) => Bowl(canvas, Heap.Length);

    /// <param name="biscuits">How many biscuits are left. The upper ones go first.</param>
    public static void Bowl(SKCanvas canvas, int biscuits)
    {
        using var opening = Shapes.Oval(BoxAround(new(256, 252), 400, 104));
        canvas.Fill(opening, Hex("#FF8A62"));
        using var inside = Shapes.Oval(BoxAround(new(256, 254), 360, 76));
        canvas.Fill(inside, Hex("#7A1E14"));
        Biscuits(canvas, new(256, 262), scale: 1, biscuits);

        using var wall = Shapes.Drawn(
            "M56 252 C70 312 442 312 456 252 L492 388 C496 470 16 470 20 388 Z");
        Shade(canvas, wall, Hex("#FF8F66"), Hex("#E4472B"), Hex("#9E2416"));
        using var rim = Shapes.Drawn("M62 254 C80 310 432 310 450 254");
        canvas.Stroke(rim, Hex("#FFB08C"), 18);
        using var gleam = Shapes.Drawn("M420 324 L436 386");
        canvas.Stroke(gleam, White.Opacity(0.7f), 14, blur: 6);
        Paw(canvas, new(256, 384), 54, Hex("#FFF3D6"));
    }

    public static void Bag(SKCanvas canvas)
    {
        using var bag = Shapes.Drawn(
            "M130 96 H382 C392 200 424 330 410 452 Q408 480 380 480 H132 Q104 480 102 452 C88 330 120 200 130 96 Z");
        Shade(canvas, bag, Hex("#6FD0CA"), Hex("#2A9A9C"), Hex("#135C68"));
        using var fold = Shapes.Drawn(
            "M118 44 L146 30 L174 44 L201 30 L228 44 L256 30 L284 44 L311 30 L338 44 L366 30 L394 44 V112 H118 Z");
        canvas.DropShadow(fold, Hex("#0C4650", 0.5f), drop: 10, blur: 12);
        Shade(canvas, fold, Hex("#FFE58A"), Hex("#F9B931"), Hex("#C47C14"));
        Label(canvas, new(256, 290), 112);
        Biscuit(canvas, new(404, 448), -22, scale: 1.1f);
    }

    public static void Sack(SKCanvas canvas)
    {
        using var sack = Shapes.Drawn(
            "M100 190 C50 260 30 360 46 440 Q34 470 30 486 Q60 484 84 478 C180 498 332 498 428 478 Q452 484 482 486 " +
            "Q478 470 466 440 C482 360 462 260 412 190 Z");
        Shade(canvas, sack, Hex("#F2D6A2"), Hex("#D2A566"), Hex("#8E6030"));
        Biscuits(canvas, new(256, 176), scale: 0.94f, Heap.Length);
        using var hem = Shapes.Drawn(
            "M96 156 C170 196 342 196 416 156 C448 160 452 206 428 220 " +
            "C340 258 172 258 84 220 C60 206 64 160 96 156 Z");
        canvas.DropShadow(hem, Hex("#5A3410", 0.45f), drop: 10, blur: 12);
        Shade(canvas, hem, Hex("#FBE8BE"), Hex("#E2BC80"), Hex("#A87840"));
        Label(canvas, new(256, 368), 94);
    }

    /// <summary>The print of a paw.</summary>
    public static void Paw(SKCanvas canvas, SKPoint centre, float radius, SKColor color)
    {
        using var pad = Shapes.Drawn(
            "M0 -0.2 C0.34 -0.2 0.66 0.3 0.56 0.56 C0.46 0.8 0.2 0.66 0 0.66 C-0.2 0.66 -0.46 0.8 -0.56 0.56 " +
            "C-0.66 0.3 -0.34 -0.2 0 -0.2 Z", centre, radius);
        canvas.Fill(pad, color);
        foreach (var (x, y) in new[] { (-0.78f, -0.2f), (-0.3f, -0.62f), (0.3f, -0.62f), (0.78f, -0.2f) })
        {
            using var toe =
                Shapes.Oval(BoxAround(centre.Moved(x * radius, y * radius), radius * 0.44f, radius * 0.56f));
            canvas.Fill(toe, color);
        }
    }

    static void Label(SKCanvas canvas, SKPoint centre, float radius)
    {
        using var label = Shapes.Circle(centre, radius);
        canvas.Fill(label, Hex("#FFF6E0"));
        canvas.Stroke(label, Hex("#E4472B"), radius * 0.1f);
        Paw(canvas, centre, radius * 0.66f, Hex("#E4472B"));
    }

    static void Biscuits(SKCanvas canvas, SKPoint foot, float scale, int count)
    {
        foreach (var (x, y, turn) in Heap.TakeLast(count))
            Biscuit(canvas, foot.Moved(x * scale, y * scale), turn, scale);
    }

    static void Biscuit(SKCanvas canvas, SKPoint centre, float turn, float scale)
    {
        using var ends = Shapes.Circles(
            [(new(-42, -17), 24), (new(-42, 17), 24), (new(42, -17), 24), (new(42, 17), 24)]);
        using var middle = Shapes.Rectangle(new(-42, -21, 42, 21));
        using var biscuit = Shapes.Union([ends, middle]);
        canvas.Save();
        canvas.Translate(centre);
        canvas.RotateDegrees(turn);
        canvas.Scale(scale);
        canvas.Stroke(biscuit, Hex("#8A4A18"), 8);
        Shade(canvas, biscuit, Hex("#FFDD98"), Hex("#EDAE58"), Hex("#C07A2C"));
        using var holes = Shapes.Circles([(new(-20, 0), 4), (new(0, 0), 4), (new(20, 0), 4)]);
        canvas.Fill(holes, Hex("#A8601E"));
        canvas.Restore();
    }

    static void Shade(SKCanvas canvas, SKPath shape, SKColor light, SKColor own, SKColor deep)
    {
        var box = shape.TightBounds;
        canvas.Fill(shape, Gradient.Around(box.At(0.7f, 0.15f), box.Width, (0, light), (0.5f, own), (1, deep)));
        canvas.EdgeInside(shape, deep.Opacity(0.6f), y: -box.Height * 0.06f, blur: box.Height * 0.1f);
    }
}
