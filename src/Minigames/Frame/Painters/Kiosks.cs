using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>A booth at the fair: what it is about stands on its counter, in the light of its lamps.</summary>
static class Kiosks
{
    const float Width = 540, Height = 370, WareSize = 200;

    /// <param name="ware">An object of 200 by 200 on the counter, for a picture that moves.</param>
    /// <param name="isOpen">Else its lamps are out.</param>
    public static T Kiosk<T>(this T flow, out SceneObject ware, string picture = "", bool isOpen = true) where T : Flow
    {
        var place = flow.Put("Kiosk", Width, Height);
        place.Add(new Painting((canvas, look, box) => PaintRoom(canvas, look, box, isOpen), 30, ("kiosk", isOpen)));
        ware = place.Pin("Ware", new(0, -2), new(WareSize));
        if (picture != "")
            ware.Draw(picture);
        new SceneObject("Front", place).Fill()
            .Add(new Painting((canvas, look, box) => PaintFront(canvas, look, box, isOpen), 30, ("front", isOpen)));
        return flow;
    }

    static void PaintRoom(SKCanvas canvas, Look look, SKRect box, bool isOpen)
    {
        var room = new SKRect(box.Left + 62, box.Top + 50, box.Right - 62, box.Bottom - 40);
        using var wall = Shapes.Rounded(room, 10);
        canvas.DropShadow(wall, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 20);
        canvas.Fill(wall, isOpen
            ? Gradient.Around(room.Centre, 260, (0, Hex("#FFF4C4")), (0.5f, Hex("#F7B455")), (1, Hex("#A8452E")))
            : Gradient.Around(room.Centre, 260, (0, Hex("#7C83B4")), (0.5f, Hex("#4C4C86")), (1, Hex("#262450"))));
        foreach (var x in (float[])[room.Left - 16, room.Right - 12])
        {
            using var post = Shapes.Rounded(Box(x, room.Top, 28, room.Height + 20), 8);
            Surfaces.Timber(canvas, look, post, upright: true);
        }
    }

    static void PaintFront(SKCanvas canvas, Look look, SKRect box, bool isOpen)
    {
        const float stripes = 7 * Stall.StripeWidth, roof = 136;
        using var counter = Shapes.Rounded(new(box.Left + 24, box.Bottom - 80, box.Right - 24, box.Bottom - 8), 14);
        canvas.DropShadow(counter, look.Skin.Shadow.Opacity(0.45f), drop: 8, blur: 14);
        Surfaces.WoodBoard(canvas, look, counter);
        Fairground.Bunting(
            canvas, new(box.Left + 40, box.Bottom - 64), new(box.Right - 40, box.Bottom - 64), sag: 8, size: 30);

        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / stripes);
        Stall.Awning(canvas, look, Box(0, 0, stripes, roof));
        canvas.Restore();

        for (var lamp = 0; lamp < 6; lamp++)
        {
            var at = new SKPoint(box.Left + box.Width * (lamp + 1) / 7, box.Top + roof * box.Width / stripes - 26);
            using var bulb = Shapes.Circle(at, 9);
            if (isOpen)
                canvas.Fill(bulb, Glow, blur: 26);
            canvas.Fill(bulb, isOpen ? Hex("#FFFBE0") : Hex("#8A86A8"));
        }
    }
}
