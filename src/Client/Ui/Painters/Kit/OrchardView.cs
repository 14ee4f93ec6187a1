using SkiaSharp;

namespace Glyphora.Client.Painters;

/// <summary>A view of the orchard on a card. Things can stand in it.</summary>
public static class OrchardView
{
    public static Vista Of(Season season, Hour hour, float sunX = 770) =>
        new(SKRect.Create(1080, 1440), new(season, hour), sunX);

    /// <param name="horizon">From the box's upper edge, as a part of its height.</param>
    /// <param name="meadow">The top of the nearest hill, likewise; 1 for none.</param>
    /// <param name="things">What stands there, in the box's own units. The window cuts it off.</param>
    public static void Paint(
        SKCanvas canvas, Look look, SKRect box, Vista vista, float horizon, float meadow = 1, Action? things = null) =>
        PaintWindow(canvas, look, box, () =>
        {
            PaintLand(canvas, box, vista, horizon);
            if (meadow < 1)
                PaintMeadow(canvas, box, vista, meadow);
            things?.Invoke();
        });

    /// <summary>The frame alone, with any other view in it.</summary>
    public static void PaintWindow(SKCanvas canvas, Look look, SKRect box, Action view)
    {
        using var window = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.Within(window, view);
        canvas.EdgeInside(window, look.Skin.Shadow.Opacity(0.45f), y: 5, blur: 12);
        canvas.Stroke(window, look.Skin.Wood.Line.Opacity(0.6f), 3);
    }

    public static void PaintLand(SKCanvas canvas, SKRect box, Vista vista, float horizon)
    {
        var scale = box.Width / vista.View.Width;
        canvas.Save();
        canvas.Translate(box.Left, box.Top + box.Height * horizon - vista.Horizon * scale);
        canvas.Scale(scale);
        canvas.Translate(-vista.View.Left, 0);
        Sky.Paint(canvas, vista);
        Land.Paint(canvas, vista);
        canvas.Restore();
    }

    static void PaintMeadow(SKCanvas canvas, SKRect box, Vista vista, float top)
    {
        var colors = Meadow.GrassOf(vista.Scenery);
        using var hill = Shapes.Oval(new(
            box.Left - box.Width * 0.3f, box.Top + box.Height * top, box.Right + box.Width * 0.3f, box.Bottom * 2));
        canvas.Fill(hill, Gradient.Down(box with { Top = box.Top + box.Height * top }, colors.Lit, colors.Shade));
        canvas.EdgeInside(hill, vista.Light.Glow.Opacity(0.5f), y: 5, blur: 8);

        var grass = new SKRect(box.Left, box.Top + box.Height * (top + 0.12f), box.Right, box.Bottom);
        Meadow.Sow(canvas, vista.Scenery, colors, grass, count: 40, new(5));
    }
}
