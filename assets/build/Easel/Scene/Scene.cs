namespace Glyphora.Easel;

/// <summary>Three colours of one thing, from its shade to the sun, as they look by day.</summary>
readonly record struct Tone(string Dark, string Middle, string Light);

/// <summary>
/// A picture of 1080 by 1280, painted from far to near; a square one lacks the upper 200. The sun stands on the
/// right. Colours are named as they look by day and close up: <see cref="Tint"/> adds the hour and the air. With a
/// scale above 1 the same picture has more pixels.
/// </summary>
sealed partial class Scene(Figures figures, Scenery scenery, int seed, bool square, float scale) : IDisposable
{
    public const int Width = 1080, Bottom = 1280;
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKSurface surface = Easel(scale);
    readonly Random dice = new(seed);
    float distance;

    public SKCanvas Canvas => surface.Canvas;

    public int Top => square ? Bottom - Width : 0;

    public Season Season => scenery.Season;

    public Hour Hour => scenery.Hour;

    public Light Light => scenery.Light;

    /// <summary>What far things fade into.</summary>
    public SKColor Air { get; set; } = scenery.Hour == Hour.Golden
        ? Hex("#C4DCC0")
        : scenery.Light.Haze.Color.Towards(scenery.Light.Mist, 0.35f);

    /// <summary>The colour of shadows.</summary>
    SKColor Shade => Light.Cast.Amount > 0 ? Light.Cast.Shade : Hex("#0C2E3E");

    /// <summary>What is painted from now on is this far away: 0 is at hand, 1 is lost in the air.</summary>
    public Scene At(float distance)
    {
        this.distance = distance;
        return this;
    }

    public SKColor Tint(string color) => Light.On(Hex(color)).Towards(Air, distance);

    public float Between(float from, float to) => from + dice.NextSingle() * (to - from);

    public float Around(float reach) => Between(-reach, reach);

    public T Any<T>(params T[] all) => all[dice.Next(all.Length)];

    /// <summary>Places by chance, the far ones first. Nearness is 0 at the area's top and 1 at its bottom.</summary>
    public List<(SKPoint At, float Near)> Scatter(int count, SKRect area) =>
    [
        .. Enumerable.Range(0, count).Select(i => (i + Between(0, 1)) / count)
            .Select(near => (area.At(Between(0, 1), near), near)),
    ];

    /// <summary>The whole width of the picture between two heights.</summary>
    public static SKRect Band(float top, float bottom = Bottom + 20) => new(-20, top, Width + 20, bottom);

    /// <summary>One light and one paper over everything.</summary>
    public SKImage Finish()
    {
        var view = new SKRectI(0, Top, Width, Bottom);
        Canvas.Fill(Shapes.Rectangle(view), Gradient.Around(new(view.MidX, view.MidY), view.Height * 0.72f,
            (0.62f, Shade.Opacity(0)), (1, Shade.Opacity(0.3f))));

        using var noise = SKShader.CreatePerlinNoiseFractalNoise(0.45f * scale, 0.45f * scale, 1, seed);
        using var grey = SKColorFilter.CreateColorMatrix(
            [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0.17f]);
        using var paper = new SKPaint { Shader = noise, ColorFilter = grey, BlendMode = SKBlendMode.Overlay };
        Canvas.DrawPaint(paper);
        return surface.Snapshot(SKRectI.Truncate(SKRect.Create(0, Top * scale, Width * scale, (Bottom - Top) * scale)));
    }

    public void Dispose() => surface.Dispose();

    static SKSurface Easel(float scale)
    {
        var surface = SKSurface.Create(new SKImageInfo((int)(Width * scale), (int)(Bottom * scale)));
        surface.Canvas.Scale(scale);
        return surface;
    }

    /// <summary>A tone's colour between its shade (0) and the sun (1).</summary>
    SKColor Tint(Tone tone, float lit) => lit < 0.5f
        ? Tint(tone.Dark).Towards(Tint(tone.Middle), Math.Max(0, lit * 2))
        : Tint(tone.Middle).Towards(Tint(tone.Light), Math.Min(1, lit * 2 - 1));

    /// <summary>Fills a body that the sun lights from the right, and from above as far as it is steep.</summary>
    void Model(SKPath body, Tone tone, float steep = 0) => Canvas.Fill(body, Gradient.Across(
        body.Bounds.At(steep * 0.35f, 0.5f + steep / 2), body.Bounds.At(1 - steep * 0.35f, 0.5f - steep / 2),
        (0, Tint(tone.Dark)), (0.6f, Tint(tone.Middle)), (1, Tint(tone.Light))));

    void Shadow(SKPoint foot, float width, float strength = 0.4f) => Canvas.Fill(
        Shapes.Oval(BoxAround(foot.Moved(-width * 0.06f, -width * 0.02f), width, width * 0.15f)),
        Shade.Opacity(strength * (1 - distance)), blur: width * 0.06f);

    void Line(SKPoint from, SKPoint to, SKColor color, float width) =>
        Canvas.Stroke(Shapes.Build(path => path.AddPoly([from, to], close: false)), color, width);

    /// <summary>Paints around (0, 0) in units of a size.</summary>
    void Stamp(SKPoint at, float size, float turn, Action paint)
    {
        Canvas.Save();
        Canvas.Translate(at);
        Canvas.RotateRadians(turn);
        Canvas.Scale(size);
        paint();
        Canvas.Restore();
    }

    /// <summary>A bow from one point (0) to another (1). Its middle is pushed aside by the bend.</summary>
    static Func<float, SKPoint> Bow(SKPoint from, SKPoint to, SKPoint bend) => t => new(
        float.Lerp(from.X, to.X, t) + bend.X * 4 * t * (1 - t), float.Lerp(from.Y, to.Y, t) + bend.Y * 4 * t * (1 - t));

    static float Heading(Func<float, SKPoint> way, float t) =>
        MathF.Atan2(way(t + 0.01f).Y - way(t).Y, way(t + 0.01f).X - way(t).X);

    /// <summary>A band along a way, as wide as it is told at each point.</summary>
    static SKPath Sleeve(Func<float, SKPoint> way, Func<float, float> width)
    {
        IEnumerable<SKPoint> Side(int side) => Steps(24).Select(t =>
            OnCircle(way(t), width(t) / 2, Heading(way, t) + side * MathF.PI / 2));
        return Shapes.Polygon([.. Side(1), .. Side(-1).Reverse()]);
    }

    /// <summary>From 0 to 1, both included.</summary>
    public static IEnumerable<float> Steps(int count) => Enumerable.Range(0, count + 1).Select(i => (float)i / count);
}
