/*
 * Paints the sky and whatever flies, hangs or falls in it straight onto the canvas, so a later
 * call covers an earlier one. Heaven comes first: it clears the canvas and sets the vista, from
 * which Clouds takes its places and the sun. The other methods here don't read the vista and can
 * be called at whatever depth suits the picture. Glows and beams are blended with Screen, which
 * brightens what lies below and can't darken it. Shine and Puff are shared pieces that buildings
 * and water use too.
 */
namespace Glyphora.Easel;

// The sky, and what is in the air.
sealed partial class Scene
{
    const string HeartShape = "M0 1 C-1.7 -0.2 -0.8 -1.5 0 -0.5 C0.8 -1.5 1.7 -0.2 0 1Z";

    Vista vista;

    public void Heaven(float horizon, float sunX, float sunY)
    {
        // The sky's rectangle goes on below the horizon, which falls at 0.526 of its height: with
        // Top at 0 and the horizon at 526 it ends at 1000.
        vista = new(new(0, Top, Width, Top + (horizon - Top) / 0.526f), scenery, sunX) { SunY = sunY };
        Canvas.Clear(Light.Sky[^1].Color);
        Sky.Clear(Canvas, vista);
        if (Hour == Hour.Moonlit && Season == Season.Winter)
        {
            Wonders.Curtain(Canvas, vista, foot: 0.5f, shift: seed, Hex("#46F0B0"));
            Wonders.Curtain(Canvas, vista, foot: 0.27f, shift: seed + 3, Hex("#4CC8E8"));
        }
    }

    /// <summary>Clouds to and fro down the sky, smaller towards the horizon. They leave the sun alone.</summary>
    public void Clouds(int count = 7)
    {
        for (var i = 0; i < count; i++)
        {
            var low = (i + 0.5f) / count;
            // Stepping by 0.382 and keeping the fraction sets neighbours far apart: from seed 0
            // the places across are 0, 0.382, 0.764 and then 0.146. With seven clouds the height
            // runs from about 0.22 to 0.78.
            var at = vista.Sky.At((i * 0.382f + seed * 0.13f) % 1, 0.17f + low * 0.66f);
            var width = Between(400, 520) * (1 - low * 0.5f);
            // A cloud too near the sun is dropped, not moved, so fewer than count may appear. At
            // width 500 that happens within 225 of it.
            if (SKPoint.Distance(at.Moved(0, -width * 0.1f), vista.Sun) > width * 0.45f)
                Cloud(at, width);
        }
    }

    public void Rainbow(float x, float y, float radius) => Wonders.Rainbow(Canvas, new(x, y), radius);

    public void Birds(float x, float y, string color = "#33304E") => Wonders.Birds(Canvas, new(x, y), Tint(color));

    public void Mist(float y, float height, float strength)
    {
        var (band, mist) = (Band(y - height, y + height), Light.Mist);
        Canvas.Fill(Shapes.Rectangle(band),
            Gradient.Down(band, (0, mist.Opacity(0)), (0.5f, mist.Opacity(strength)), (1, mist.Opacity(0))));
    }

    /// <summary>Beams that fall from above the picture.</summary>
    public void Shafts(float x, float strength)
    {
        var from = new SKPoint(x, Top - 200);
        foreach (var angle in Steps(7).Select(t => 1.35f + t * 0.8f + Around(0.04f)))
        {
            var beam = Shapes.Polygon(
                from, OnCircle(from, 1700, angle), OnCircle(from, 1700, angle + Between(0.025f, 0.07f)));
            // The light dies at 1450, before the beam's far edge at 1700, so that edge doesn't
            // show.
            var light = Gradient.Around(from, 1450, (0, Light.Glow.Opacity(strength)), (1, Light.Glow.Opacity(0)));
            Canvas.Fill(beam, light, blur: 12, SKBlendMode.Screen);
        }
    }

    public void Snowfall()
    {
        foreach (var (at, _) in Scatter(240, Band(Top)))
            Canvas.Fill(Shapes.Circle(at, Between(1.5f, 5)), White.Opacity(Between(0.4f, 0.95f)), blur: 2);
    }

    public void Fireflies(int count, SKRect area)
    {
        foreach (var (at, near) in Scatter(count, area))
        {
            Shine(at, 14 + near * 16, "#F4F070");
            Canvas.Fill(Shapes.Circle(at, 1.8f + near * 2.2f), Hex("#FFFFD8"));
        }
    }

    /// <summary>The glow around a flame or a lamp.</summary>
    public void Shine(SKPoint at, float radius, string color = "#FFB84A") => Canvas.Fill(Shapes.Circle(at, radius),
        Gradient.Around(at, radius, (0, Hex(color, 0.75f)), (0.35f, Hex(color, 0.28f)), (1, Hex(color, 0))),
        blend: SKBlendMode.Screen);

    /// <summary>Puffs that grow as they drift away.</summary>
    public void Smoke(SKPoint from, SKPoint to, float size)
    {
        var way = Bow(from, to, new(0, -size));
        // From the far end back to the source, so that the small dense puffs lie over the large
        // faint ones. Opacity falls from 1 to 0.15 on the way out.
        foreach (var t in Steps(26).Reverse())
        {
            var radius = size * (0.2f + t) * Between(0.7f, 1);
            Puff(way(t).Moved(Around(radius * 0.4f), Around(radius * 0.5f)), radius, 1 - t * t * 0.85f);
        }
    }

    public void Firework(float x, float y, float radius, string color)
    {
        var centre = new SKPoint(x, y);
        Shine(centre, radius * 1.2f, color);
        for (var i = 0; i < 54; i++)
        {
            // The remainder of i gives three lengths, 1, 0.76 and 0.52 of the radius.
            var tip = OnCircle(centre, radius * (1 - i % 3 * 0.24f) * Between(0.9f, 1), i * MathF.Tau / 54);
            // The trail has no width for the first 0.35 of the way and then grows to 3.9 at the
            // tip, which leaves the centre open.
            var trail = Sleeve(Bow(centre, tip, new(0, -radius * 0.07f)), t => Math.Max(0, t - 0.35f) * 6);
            Canvas.Fill(trail, Hex(color, 0.9f));
            Sparkle.Paint(Canvas, tip, 7);
        }
    }

    /// <summary>They rise from between a couple.</summary>
    public void Hearts(float x, float y)
    {
        foreach (var (aside, up, size) in new[] { (-6f, 0f, 40f), (52, 78, 26), (-26, 128, 18) })
        {
            var at = new SKPoint(x + aside, y - up);
            Shine(at, size * 2.4f, "#FFB0C0");
            Stamp(at, size, aside * 0.007f, () =>
            {
                // The fill hides the inner half of this stroke, so it must come second; the outer
                // half stays as a pale edge.
                Canvas.Stroke(Shapes.Drawn(HeartShape), Hex("#FFF0EC"), 0.16f);
                Canvas.Fill(Shapes.Drawn(HeartShape),
                    Gradient.Around(new(0.5f, -0.5f), 1.6f, (0, Hex("#FF96A4")), (1, Hex("#D81E52"))));
            });
        }
    }

    public void Balloon(float x, float y, float radius, string cloth, string stripe)
    {
        const string Hull = "M0 -1 C0.6 -1 1 -0.55 1 0 C1 0.55 0.45 0.95 0.2 1.3 L-0.2 1.3 " +
            "C-0.45 0.95 -1 0.55 -1 0 C-1 -0.55 -0.6 -1 0 -1Z";
        const string Ropes = "M-0.19 1.3 L-0.15 1.58 M0.19 1.3 L0.15 1.58 M-0.07 1.3 V1.58 M0.07 1.3 V1.58";
        Stamp(new(x, y), radius, 0, () =>
        {
            Canvas.Stroke(Shapes.Drawn(Ropes), Tint("#5A3A22"), 0.012f);
            Model(Shapes.Rounded(Box(-0.17f, 1.55f, 0.34f, 0.24f), 0.05f), Timber);
            Model(Shapes.Rounded(Box(-0.19f, 1.53f, 0.38f, 0.06f), 0.03f), Bark);
            // Each hull is laid over a wider one, so the widest must come first. The five leave
            // nine upright stripes, with cloth at both edges and in the middle.
            foreach (var (i, width) in new[] { 1, 0.92f, 0.74f, 0.48f, 0.17f }.Index())
            {
                var gore = Shapes.Drawn(Hull);
                gore.Transform(SKMatrix.CreateScale(width, 1));
                Canvas.Fill(gore, Tint(i % 2 == 0 ? cloth : stripe));
            }

            Canvas.Within(Shapes.Drawn(Hull), () =>
            {
                foreach (var t in Steps(12).Select(t => (t - 0.5f) * 2.8f))
                    Canvas.Fill(Shapes.Circle(new(MathF.Sin(t), 0.2f + MathF.Cos(t) * 0.16f), 0.05f), Tint("#FFE27A"));
            });
            Canvas.Fill(Shapes.Drawn(Hull), Gradient.Around(new(0.45f, -0.35f), 1.7f,
                (0, Light.Glow.Opacity(0.45f)), (0.4f, Light.Glow.Opacity(0)),
                    (1, Shade.Opacity(0.5f - distance / 2))));
        });
    }

    /// <summary>Rows of puffs, heaped on a base that melts away.</summary>
    void Cloud(SKPoint foot, float width)
    {
        var box =
            new SKRect(foot.X - width * 0.7f, foot.Y - width * 0.5f, foot.X + width * 0.7f, foot.Y + width * 0.05f);
        // The cloud needs a layer of its own because the DstIn fill below fades whatever its layer
        // holds; without it the sky would be erased too.
        Canvas.SaveLayer(box, null);
        var summit = Around(0.12f);
        for (var row = 2; row >= 0; row--)
        {
            // Outermost first, so that the middle puffs end on top. The rows hold 4, 8 and 12
            // puffs, from the highest down.
            foreach (var t in Steps(12 - row * 4).Select(t => t - 0.5f).OrderByDescending(Math.Abs))
            {
                var radius = width * (0.095f - Math.Abs(t) * 0.07f + row * 0.008f) * Between(0.8f, 1.2f);
                var lift = row * 0.075f * (1 - Math.Abs(t) * 0.9f) + Around(0.012f);
                Puff(foot.Moved((t * (0.86f - row * 0.25f) + summit * row / 2) * width, -lift * width), radius, 1);
            }
        }

        var density = Hour is Hour.Moonlit or Hour.Dusk ? 0.6f : 0.95f;
        // Multiplies the layer's alpha: by density down to 0.76 of the box, then by less and less
        // until nothing is left at 0.99. The foot lies at about 0.91, within the fade.
        Canvas.Fill(Shapes.Rectangle(box.Shrunk(-2)), blend: SKBlendMode.DstIn,
            gradient: Gradient.Down(box, (0.76f, White.Opacity(density)), (0.99f, White.Opacity(0))));
        Canvas.Restore();
    }

    void Puff(SKPoint at, float radius, float opacity) => Canvas.Fill(Shapes.Circle(at, radius), blur: 1.5f,
        gradient: Gradient.Across(at.Moved(radius * 0.4f, -radius), at.Moved(-radius * 0.4f, radius),
            (0, Light.CloudTop.Towards(Light.Glow, 0.25f).Opacity(opacity)), (0.35f, Light.CloudTop.Opacity(opacity)),
            (1, Light.CloudFoot.Towards(Light.Sky[2].Color, 0.35f).Opacity(opacity))));
}
