using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>What people have built on the far hill. Somebody is always home.</summary>
public readonly struct Landmarks(SKCanvas canvas, Light light, SKPoint foot)
{
    const float Distance = 0.25f;

    static readonly (SKColor West, SKColor East) Plaster = (Hex("#C9B58C"), Hex("#FFF0CE"));
    static readonly (SKColor West, SKColor East) Tiles = (Hex("#A4563C"), Hex("#DE7F50"));
    static readonly (SKColor West, SKColor East) Slate = (Hex("#3E5A82"), Hex("#6E92BC"));

    public static void Paint(SKCanvas canvas, Vista vista, SKPoint foot)
    {
        var builder = new Landmarks(canvas, vista.Light, foot);
        switch (vista.Hour)
        {
            case Hour.Sunset or Hour.Noon when vista.Season != Season.Winter:
                builder.Windmill();
                break;
            case Hour.Mist or Hour.Dawn:
                builder.Castle();
                break;
            case Hour.Golden when vista.Season == Season.Summer:
                builder.House(x: 36, size: 1);
                builder.House(x: 0, size: 1.4f);
                break;
            default:
                builder.Village();
                break;
        }
    }

    void Windmill()
    {
        House(x: 58, size: 1.05f);
        Part("M-27 12 L-16 -84 L16 -84 L27 12 Z", Plaster);
        Part("M-21 -82 Q-18 -108 0 -114 Q18 -108 21 -82 Z", Tiles);
        Window(0, -18);
        Window(0, -50);

        var hub = foot.Moved(2, -90);
        for (var sail = 0; sail < 4; sail++)
        {
            canvas.Save();
            canvas.RotateDegrees(28 + sail * 90, hub.X, hub.Y);
            using var cloth = Shapes.Drawn("M0 -18 L17 -20 L21 -82 L0 -82 Z", hub);
            canvas.Fill(cloth, light.On(Hex("#FFF6E2"), Distance));
            using var frame = Shapes.Drawn("M0 0 L0 -84 M0 -39 L18 -40 M0 -60 L19 -61", hub);
            canvas.Stroke(frame, light.On(Hex("#6A4228"), Distance), 3);
            canvas.Restore();
        }
    }

    void Castle()
    {
        Tower(x: 14, width: 30, height: 112, Slate);
        Part("M-52 16 V-46 h9 v7 h9 v-7 h9 v7 h9 v-7 h9 v7 h9 v-7 h9 v7 h9 v-7 h9 v7 h9 v-7 h14 V16 Z", Plaster);
        Tower(x: -56, width: 26, height: 70, Slate);
        Tower(x: 58, width: 24, height: 58, Slate);
        Part("M-11 14 V-12 a11 11 0 0 1 22 0 V14 Z", (Hex("#5A3A26"), Hex("#7A5232")));
        Part("M13 -152 V-178 l24 7 l-22 7 V-152 Z", Tiles);
    }

    void Village()
    {
        Tower(x: 0, width: 24, height: 76, Tiles);
        House(x: 32, size: 1.25f);
        House(x: -48, size: 1.15f);
        House(x: 88, size: 0.95f);
    }

    void Tower(float x, float width, float height, (SKColor, SKColor) roof)
    {
        Part("M-0.5 0.2 V-1 H0.5 V0.2 Z", Plaster, x, new(width, height));
        Part("M-0.72 0 Q-0.2 -0.6 0 -1.5 Q0.2 -0.6 0.72 0 Z", roof, x, new(width, width), y: 2 - height);
        Window(x, 20 - height);
    }

    void House(float x, float size)
    {
        Part("M-17 12 V-22 H17 V12 Z", Plaster, x, new(size, size));
        Part("M-23 -20 L0 -40 L23 -20 Z", Tiles, x, new(size, size));
        Window(x, -8 * size);
    }

    void Window(float x, float y)
    {
        var lamp = Hex("#FFC64A");
        using var window = Shapes.Rounded(BoxAround(foot.Moved(x, y), 9, 12), 3);
        if (light.HasLamps)
            canvas.Stroke(window, lamp.Opacity(0.8f), 10, blur: 20);
        canvas.Fill(window, lamp);
    }

    /// <summary>A wall or a roof, lit from the east.</summary>
    void Part(string outline, (SKColor West, SKColor East) tone, float x = 0, SKSize? size = null, float y = 0)
    {
        using var part = Shapes.Drawn(outline);
        part.Transform(SKMatrix.CreateScaleTranslation(size?.Width ?? 1, size?.Height ?? 1, foot.X + x, foot.Y + y));
        canvas.Fill(part, Gradient.Across(part.Bounds.At(0, 0), part.Bounds.At(1, 0),
            (0, light.On(tone.West, Distance)), (1, light.On(tone.East, Distance))));
    }
}
