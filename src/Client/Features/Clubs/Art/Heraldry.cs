using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The enamels, metals and outlines that faces, shields and crests share. No theme changes them.</summary>
static class Heraldry
{
    public static readonly EnamelTone
        Red = Tone("#EE5A48", "#B4231E"), Orange = Tone("#F98A3C", "#CC4E14"), Yellow = Tone("#FFDD6A", "#F0A81E"),
        Lime = Tone("#B4DC5A", "#6AA52A"), Green = Tone("#4FB45A", "#1C7038"), Teal = Tone("#34B8B0", "#12727A"),
        Azure = Tone("#6CC4F4", "#2A84CC"), Blue = Tone("#4670DC", "#223C98"), Violet = Tone("#9866DC", "#56309C"),
        Pink = Tone("#F67CB0", "#C43878"), Wine = Tone("#A83456", "#641430"), Night = Tone("#44506C", "#1C2238");

    public static readonly EnamelTone Gold = new(Hex("#FFF2A8"), Hex("#F2AC22"), Hex("#8A5010"), White);

    sealed class Charges() : Dictionary<string, string>(
        Stage.Resources.Text("game/features/club-screens/charges").Split('\n')
            .Select(line => line.Split('\t')).ToDictionary(line => line[0], line => line[^1]));

    public static EnamelTone Tone(string light, string deep) =>
        new(Hex(light), Hex(deep), Hex(deep).Darker(0.45f), White);

    /// <summary>The outline of a figure, such as a lion, scaled to fit into a square of this size.</summary>
    public static SKPath Charge(string name, SKPoint centre, float size)
    {
        var shape = Shapes.Drawn(Stage.One<Charges>()[name]);
        var box = shape.TightBounds;
        var scale = size / Math.Max(box.Width, box.Height);
        shape.Transform(
            SKMatrix.CreateScaleTranslation(scale, scale, centre.X - box.MidX * scale, centre.Y - box.MidY * scale));
        return shape;
    }

    /// <summary>Paints a shape in polished metal that stands out a little from its ground.</summary>
    public static void Cast(SKCanvas canvas, SKPath shape, EnamelTone metal, float height = 8)
    {
        var box = shape.TightBounds;
        canvas.DropShadow(shape, metal.Lip, height, blur: 0);
        canvas.Fill(shape, Gradient.Across(box.At(0.25f, 1), box.At(0.75f, 0),
            (0, metal.Deep), (0.55f, metal.Deep.Towards(metal.Light, 0.6f)), (1, metal.Light)));
        canvas.EdgeInside(shape, White.Opacity(0.7f), y: height / 2, blur: 3);
    }

    /// <summary>
    /// Paints the shadow that a rim throws on the field within it, and the sky that mirrors in the field's upper part.
    /// </summary>
    public static void Glaze(SKCanvas canvas, SKPath field)
    {
        var box = field.TightBounds;
        using var sky = Shapes.Oval(Geometry.BoxAround(box.At(0.6f, 0), box.Width * 1.5f, box.Height * 0.8f));
        canvas.Within(field, () => canvas.Fill(sky, Gradient.Down(box, White.Opacity(0.2f), White.Opacity(0))));
        canvas.EdgeInside(field, SKColors.Black.Opacity(0.4f), y: 9, blur: 14);
    }
}
