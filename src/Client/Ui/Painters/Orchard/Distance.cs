using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>Paints what lies behind the groves in some seasons: mountains in winter, a lake in spring.</summary>
public static class Distance
{
    /// <summary>Where the lake's far shore lies, under the horizon.</summary>
    const float Shore = -44;

    const float RangeWidth = 1320;

    // Back to front. They leave a pass where the sun stands.
    static readonly (float X, float Height)[] Peaks =
        [(-90, 330), (330, 380), (1180, 300), (110, 290), (540, 250), (700, 130), (1040, 140)];

    public static void Mountains(SKCanvas canvas, Vista vista)
    {
        var dice = new Random(vista.Scenery.Place);
        foreach (var (place, height) in Peaks)
        {
            var size = height * (0.9f + dice.NextSingle() * 0.2f);
            var first = (int)MathF.Floor((vista.Left - place) / RangeWidth);
            for (var range = first; place + range * RangeWidth < vista.Right + RangeWidth / 2; range++)
            {
                // Beside the canvas the range goes on with other peaks.
                var other = range == 0 ? 0 : MathF.Sin(range * 2.3f + place);
                var foot = new SKPoint(place + range * RangeWidth + 110 * other, vista.Horizon);
                Peak(canvas, vista.Light, foot, size * (1 - 0.24f * other));
            }
        }
    }

    /// <summary>Paints a lake, in which the sky is mirrored, with a path of light towards the sun.</summary>
    public static void Lake(SKCanvas canvas, Vista vista)
    {
        var light = vista.Light;
        var water = new SKRect(vista.Left, vista.Horizon + Shore, vista.Right, vista.Horizon + 220);
        using var lake = Shapes.Rectangle(water);
        canvas.Fill(lake, Gradient.Down(water, (0, light.Sky[^2].Color),
            (0.35f, light.Sky[2].Color.Towards(light.On(Hex("#6CC4DC")), 0.55f)), (1, light.On(Hex("#2E86B0")))));

        var dice = new Random(8);
        for (var i = 0; i < 44; i++)
        {
            var near = dice.NextSingle();
            var isUnderSun = i % 2 == 0;
            var x = isUnderSun
                ? vista.SunX + (dice.NextSingle() - 0.5f) * (50 + near * 130)
                : float.Lerp(vista.Left, vista.Right, dice.NextSingle());
            var length = 26 + near * 50 + dice.NextSingle() * 30;
            using var glint = Shapes.Pill(BoxAround(new(x, water.Top + 5 + near * 150), length, 2.5f + near * 2));
            canvas.Fill(glint, light.Sun.Opacity(isUnderSun ? 0.75f : 0.25f));
        }

        var boat = new SKPoint(880, water.Top + 62);
        using var sails = Shapes.Drawn("M2 -6 V-62 Q24 -34 28 -6 Z M-2 -6 V-50 L-22 -6 Z", boat);
        canvas.Fill(sails, light.On(Hex("#FFFAEE")));
        using var hull = Shapes.Drawn("M-28 -3 H32 Q26 8 18 8 H-18 Q-24 8 -28 -3 Z", boat);
        canvas.Fill(hull, light.On(Hex("#B5503A")));
    }

    static void Peak(SKCanvas canvas, Light light, SKPoint foot, float height)
    {
        const string Outline = "M-1.2 0 L-0.62 -0.5 L-0.5 -0.53 L-0.24 -0.82 L-0.14 -0.85 L0 -1 L0.2 -0.8 L0.3 -0.77 " +
            "L0.52 -0.5 L0.64 -0.46 L1.2 0 Z";
        const string Snow = "M-1 -1.1 H1 V-0.5 L0.5 -0.44 L0.36 -0.54 L0.27 -0.4 L0.13 -0.55 L0 -0.42 L-0.13 -0.58 " +
            "L-0.3 -0.44 L-0.38 -0.56 L-1 -0.4 Z";
        const string West = "M0 -1 L-0.05 -0.78 L0.07 -0.62 L-0.04 -0.44 L0.14 -0.22 L0.1 0 H-1.3 V-1 Z";

        using var peak = Shapes.Drawn(Outline, foot, height);
        using var snow = Shapes.Drawn(Snow, foot, height);
        using var west = Shapes.Drawn(West, foot, height);
        canvas.Fill(peak, light.On(Hex("#8EA6C4"), 0.5f));
        canvas.Within(peak, () =>
        {
            canvas.Fill(snow, light.On(White).Towards(light.Glow, 0.35f));
            canvas.Fill(west, light.On(Hex("#3E5E9A")).Opacity(0.36f));
            canvas.Fill(peak, Gradient.Down(peak.Bounds,
                (0.45f, light.Mist.Opacity(0)), (1, light.Mist.Opacity(0.8f))));
        });
    }
}
