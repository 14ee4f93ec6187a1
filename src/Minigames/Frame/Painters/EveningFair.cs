using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>
/// Paints the fairground at dusk: a big wheel against the sky, and meadows one below the other for the booths.
/// </summary>
static class EveningFair
{
    /// <summary>The part of the screen's height that lies above the far hills.</summary>
    const float Horizon = 0.4f;

    /// <summary>How far a meadow's crest rises and falls.</summary>
    const float Swell = 22;

    static readonly SKColor Night = Hex("#2C2060");

    static readonly SKColor[] Bulbs = [Hex("#FFE27A"), Hex("#FF8A6A"), Hex("#8AF0E0"), Hex("#FFB0DC")];

    public static void Land(SKCanvas canvas, SKRect box, Season season) =>
        Fairground.PaintLand(canvas, box, new(season, Hour.Dusk), Horizon, sunX: 250);

    /// <summary>
    /// Paints a meadow from its crest down, with a string of lamps for the booths that stand below it.
    /// </summary>
    /// <param name="number">Decides the shape, so that neighbouring meadows differ.</param>
    /// <param name="lampsY">How far the lamps hang below the upper edge.</param>
    /// <param name="isLast">Whether tents stand below the crest, because there are no more booths.</param>
    public static void Meadow(SKCanvas canvas, SKRect box, Season season, int number, float lampsY, bool isLast)
    {
        var scenery = new Scenery(season, Hour.Dusk);
        var (lit, shade) = Lamplit(season);
        using var crest = Crest(box, number);
        using var hill = Shapes.Build(path =>
        {
            path.AddPath(crest);
            path.LineTo(box.Right, box.Bottom);
            path.LineTo(box.Left, box.Bottom);
            path.Close();
        });
        canvas.Fill(hill, Gradient.Across(
            new(0, box.Top), new(0, box.Top + 480), (0, lit), (0.45f, lit.Towards(shade, 0.6f)), (1, shade)));
        canvas.Within(hill, () => canvas.Stroke(crest, scenery.Light.Glow.Opacity(0.5f), 12, blur: 8));

        var grass = SKRect.Create(box.Left, box.Top + 2 * Swell + 10, box.Width, 330);
        Client.Painters.Meadow.Sow(canvas, scenery, (shade, lit), grass, count: (int)box.Width / 14, new(number));
        Neighbours(canvas, box, number);
        Lamps(canvas, box, box.Top + lampsY);
        if (!isLast)
            return;

        Pitch(canvas, Tent.Honey, new(box.MidX + 70, box.Top + lampsY + 290), 230);
        Pitch(canvas, Tent.Red, new(box.MidX - 330, box.Top + lampsY + 450), 420);
        Pitch(canvas, Tent.Teal, new(box.MidX + 370, box.Top + lampsY + 410), 340);
    }

    /// <summary>Paints the big wheel without its cabins. It turns around its middle.</summary>
    public static void Wheel(SKCanvas canvas, SKRect box)
    {
        const int spokes = 16;
        var (heart, radius) = (box.Centre, box.Width / 2);
        var steel = Gradient.Down(box, Hex("#FFD9B0"), Hex("#8A5AA8"));
        using var frame = Shapes.Build(path =>
        {
            foreach (var ring in (float[])[radius, radius * 0.9f, radius * 0.34f])
                path.AddCircle(heart.X, heart.Y, ring);
            for (var spoke = 0; spoke < spokes; spoke++)
            {
                var (turn, next) = (spoke * MathF.Tau / spokes, (spoke + 1) * MathF.Tau / spokes);
                path.MoveTo(heart);
                path.LineTo(OnCircle(heart, radius, turn));
                path.MoveTo(OnCircle(heart, radius * 0.9f, turn));
                path.LineTo(OnCircle(heart, radius, (turn + next) / 2));
                path.LineTo(OnCircle(heart, radius * 0.9f, next));
            }
        });
        canvas.Stroke(frame, Hex("#2A1848", 0.45f), 10);
        canvas.Stroke(frame, steel, 5);

        for (var lamp = 0; lamp < 2 * spokes; lamp++)
            Bulb(canvas, OnCircle(heart, radius, lamp * MathF.Tau / (2 * spokes)), 6, Bulbs[lamp % Bulbs.Length]);
        for (var lamp = 0; lamp < spokes; lamp++)
            Bulb(canvas, OnCircle(heart, radius * 0.62f, lamp * MathF.Tau / spokes), 4.5f, Bulbs[0]);

        using var hub = Shapes.Circle(heart, radius * 0.15f);
        canvas.DropShadow(hub, Hex("#2A1848", 0.5f), drop: 5, blur: 10);
        canvas.Fill(hub, Gradient.Down(hub.Bounds, Hex("#FF7A58"), Hex("#C0322A")));
        canvas.Stroke(hub, Hex("#FFE9C0"), 5);
        using var star = Shapes.Star(heart, radius * 0.1f);
        canvas.Fill(star, Hex("#FFE27A"));
    }

    /// <summary>Paints the legs of the big wheel. The axle is in the middle of the upper edge.</summary>
    public static void Legs(SKCanvas canvas, SKRect box)
    {
        using var legs = Shapes.Polygon(box.At(0.5f, 0), box.At(0, 1), box.At(0.5f, 0), box.At(1, 1));
        using var beam = Shapes.Polygon(box.At(0.22f, 0.56f), box.At(0.78f, 0.56f));
        canvas.Stroke(legs, Hex("#2A1848", 0.5f), 24);
        canvas.Stroke(beam, Hex("#6E4A92"), 10);
        canvas.Stroke(legs, Gradient.Down(box, Hex("#E0A8B8"), Hex("#5A3A80")), 16);
    }

    public static void Cabin(SKCanvas canvas, SKRect box, EnamelTone tone)
    {
        using var hanger = Shapes.Polygon(box.At(0.2f, 0.6f), box.At(0.5f, 0.02f), box.At(0.8f, 0.6f));
        canvas.Stroke(hanger, Hex("#FFE9C0"), 3);
        using var window = Shapes.Rounded(
            new(box.Left + box.Width * 0.16f, box.MidY - 8, box.Right - box.Width * 0.16f, box.Bottom - 10), 4);
        canvas.Fill(window, Hex("#FFE9A0"));
        using var roof = Shapes.Drawn(
            "M-0.5 0 Q-0.42 -0.34 0 -0.36 Q0.42 -0.34 0.5 0 Z", box.At(0.5f, 0.48f), box.Width);
        canvas.Fill(roof, Gradient.Down(roof.Bounds, tone.Light, tone.Deep));
        using var tub = Shapes.Drawn("M-0.46 0 H0.46 L0.36 0.28 Q0.34 0.34 0.26 0.34 H-0.26 Q-0.34 0.34 -0.36 0.28 Z",
            box.At(0.5f, 0.66f), box.Width);
        canvas.Fill(tub, Gradient.Down(tub.Bounds, tone.Light, tone.Deep));
        canvas.EdgeInside(tub, White.Opacity(0.6f), y: 3, blur: 2);
    }

    /// <summary>Where the fair's lamps shine, the grass keeps the colour that it has by day.</summary>
    static (SKColor Lit, SKColor Shade) Lamplit(Season season)
    {
        var dusk = Client.Painters.Meadow.GrassOf(new(season, Hour.Dusk));
        var day = Client.Painters.Meadow.GrassOf(new(season, Hour.Golden));
        return (dusk.Lit.Towards(day.Lit, 0.6f), day.Shade.Darker(0.3f).Towards(Night, 0.2f));
    }

    static SKPath Crest(SKRect box, int number) => Shapes.Build(path =>
    {
        for (var x = box.Left; x < box.Right + 12; x += 12)
        {
            var along = (x - box.MidX) * 0.0052f + number * 2.1f;
            var y = box.Top + Swell + Swell * (0.8f * MathF.Sin(along) + 0.2f * MathF.Sin(2.7f * along));
            if (x == box.Left)
                path.MoveTo(x, y);
            else
                path.LineTo(x, y);
        }
    });

    /// <summary>Paints tents to the left and right of the booths, where a wide window shows more of the fair.</summary>
    static void Neighbours(SKCanvas canvas, SKRect box, int number)
    {
        Tent[] tents = [Tent.Plum, Tent.Teal, Tent.Honey, Tent.Red];
        var x = Screen.CanvasWidth / 2 + 170;
        for (var i = 0; x < box.Width / 2 + 160; i++, x += 300)
        {
            foreach (var side in (int[])[-1, 1])
            {
                var foot = new SKPoint(box.MidX + side * x, box.Top + 270 + (i + number + side) % 2 * 60);
                Pitch(canvas, tents[(i + number + side + 1) % tents.Length], foot, 250);
            }
        }
    }

    /// <summary>Paints a tent, whose light falls on the grass.</summary>
    static void Pitch(SKCanvas canvas, Tent tent, SKPoint foot, float width)
    {
        using var light = Shapes.Oval(BoxAround(foot, width * 1.2f, width * 0.24f));
        canvas.Fill(light, Hex("#FFC45A", 0.4f), blur: width * 0.12f);
        tent.Paint(canvas, foot, width);
    }

    static void Lamps(SKCanvas canvas, SKRect box, float y)
    {
        const float between = 540;
        for (var x = box.MidX - between * MathF.Ceiling(box.Width / 2 / between); x < box.Right; x += between)
        {
            using var pole = Shapes.Polygon(new(x, y - 8), new(x, y + 100));
            canvas.Stroke(pole, Gradient.Down(pole.Bounds, Hex("#C08A5A"), Hex("#5A3450")), 9);
            using var line = Shapes.Build(path =>
            {
                path.MoveTo(x, y);
                path.QuadTo(x + between / 2, y + 70, x + between, y);
            });
            canvas.Stroke(line, Hex("#2A1848", 0.7f), 3);
            using var measure = new SKPathMeasure(line);
            for (var lamp = 0; lamp < 10; lamp++)
            {
                measure.GetPosition(measure.Length * (lamp + 0.5f) / 10, out var at);
                Bulb(canvas, at.Moved(0, 7), 7, Bulbs[lamp % Bulbs.Length]);
            }
        }
    }

    static void Bulb(SKCanvas canvas, SKPoint at, float radius, SKColor colour)
    {
        using var halo = Shapes.Circle(at, radius * 2.2f);
        canvas.Fill(halo, colour.Opacity(0.6f), blur: radius * 2.4f);
        using var bulb = Shapes.Circle(at, radius);
        canvas.Fill(bulb, colour.Towards(White, 0.55f));
    }
}
