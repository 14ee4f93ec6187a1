using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client;

/// <summary>Views of the hedgehog and the squirrel, who are neighbours in the orchard.</summary>
static class Neighbours
{
    const float Size = 216, FootY = -146;

    static readonly SKColor Tin = Hex("#C9D6DC"), Cord = Hex("#FFF0D0");

    static Vista Morning => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 540);

    static Vista Misty => OrchardView.Of(Season.Spring, Hour.Mist, sunX: 540);

    /// <summary>Adds the picture of a promise: they share an apple.</summary>
    public static T SharedApple<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "shared apple", (canvas, look, box) => PaintLand(canvas, look, box, Morning), 400);
        var apple = view.Pin("Apple", new(0, -72), new(124));
        apple.Draw("apple");
        apple.Breathe();
        Stand(view, aside: 192);
        return flow;
    }

    /// <summary>Adds the picture of a lost connection: the string between their tin cans is torn.</summary>
    public static T TornLine<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "torn line", (canvas, look, box) => PaintLand(canvas, look, box, Misty), 400);
        Stand(view, aside: 262);
        new SceneObject("Line", view).Fill().Add(new Painting(PaintLine, state: "torn line's cans"));
        return flow;
    }

    /// <summary>Lets them look at each other. Both pictures look to the left.</summary>
    static void Stand(SceneObject view, float aside)
    {
        (string Name, string Picture, int Side)[] all =
            [("Hedgehog", "hedgehog", -1), ("Squirrel", "orchard-squirrel", 1)];
        foreach (var (name, picture, side) in all)
        {
            var neighbour = view.Pin(name, new(side * aside, FootY), new(Size));
            neighbour.Pivot = new(0.5f, 0);
            neighbour.Scale = new(side, 1);
            neighbour.Draw(picture);
            neighbour.IsCalm = true;
            neighbour.Turn(3 * side, 1.3f + 0.2f * side, Ease.InOutSine, from: -3 * side).Yoyo();
        }
    }

    static void PaintLand(SKCanvas canvas, Look look, SKRect box, Vista vista) =>
        OrchardView.Paint(canvas, look, box, vista, horizon: 0.54f, meadow: 0.66f);

    static void PaintLine(SKCanvas canvas, Look look, SKRect box)
    {
        using var line = Shapes.Drawn(
            "M-112 84 C-70 84 -82 150 -40 146 C-18 144 -22 120 -34 124 " +
            "M128 -2 C84 -2 112 118 66 136 C42 144 38 118 52 120", box.Centre);
        using var shadow = line.Moved(0, 6);
        canvas.Stroke(shadow, look.Skin.Shadow.Opacity(0.4f), 7);
        canvas.Stroke(line, Cord, 6);
        PaintCan(canvas, look, box.Centre.Moved(-142, 84), way: -1);
        PaintCan(canvas, look, box.Centre.Moved(158, -2), way: 1);
    }

    /// <param name="way">The side to which the can is open: -1 is left, 1 is right.</param>
    static void PaintCan(SKCanvas canvas, Look look, SKPoint centre, int way)
    {
        using var can = Shapes.Rounded(Geometry.BoxAround(centre, 66, 58), 10);
        canvas.DropShadow(can, look.Skin.Shadow.Opacity(0.4f), drop: 6, blur: 8);
        canvas.Fill(can, Gradient.Down(can.Bounds, (0, White), (0.35f, Tin), (1, Tin.Darker(0.4f))));
        using var label = Shapes.Rectangle(Geometry.BoxAround(centre, 34, 58));
        canvas.Fill(label, Gradient.Down(label.Bounds, look.Skin.Alert.Light, look.Skin.Alert.Deep));
        using var mouth = Shapes.Oval(Geometry.BoxAround(centre.Moved(way * 32, 0), 22, 58));
        canvas.Fill(mouth, Tin.Darker(0.55f));
        canvas.Stroke(mouth, White, 4);
    }
}
