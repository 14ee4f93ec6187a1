using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.WordBalloon;

/// <summary>
/// Paints the balloon seller's place: open sky over a low meadow, and the counter to which all strings are tied.
/// </summary>
static class BalloonStall
{
    /// <summary>The height of the counter's upper board, which lies over its edge.</summary>
    public const float BoardHeight = 44;

    const float Horizon = 0.83f, ValanceHeight = 74;

    public static void PaintSky(SKCanvas canvas, Look look, SKRect box)
    {
        Fairground.PaintLand(canvas, box, new(Season.Summer, Hour.Golden), Horizon, sunX: 850);
        var ground = box.Height * Horizon;
        Fairground.Stand(canvas, Tent.Honey, new(150, ground + 74), 120);
        Fairground.Stand(canvas, Tent.Plum, new(930, ground + 80), 130);
        Fairground.Stand(canvas, Tent.Teal, new(-180, ground + 150), 240);
        Fairground.Stand(canvas, Tent.Red, new(1270, ground + 150), 260);
    }

    public static void PaintCounter(SKCanvas canvas, Look look, SKRect box)
    {
        using var front = Shapes.Rectangle(new(box.Left + 24, box.Top + 20, box.Right - 24, box.Bottom + 40));
        canvas.DropShadow(front, look.Skin.Shadow.Opacity(0.4f), drop: 0, blur: 40);
        Surfaces.Felt(canvas, look, front);

        const float stripes = 10 * Stall.StripeWidth;
        var scale = (box.Width - 40) / stripes;
        canvas.Save();
        canvas.Translate(box.Left + 20, box.Top + 20);
        canvas.Scale(scale);
        Stall.Awning(canvas, look, Box(0, 0, stripes, ValanceHeight / scale));
        canvas.Restore();

        using var board = Shapes.Rounded(box with { Bottom = box.Top + BoardHeight }, 16);
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        using var rail = Shapes.Pill(BoxAround(new(box.MidX, box.Top + 2), BalloonStrings.RailWidth + 40, 18));
        canvas.DropShadow(rail, look.Skin.Shadow.Opacity(0.5f), drop: 5, blur: 6);
        Surfaces.Brass(canvas, look, rail);
    }
}

/// <summary>The strings that hold the balloons, from each knot to the rail on the counter.</summary>
/// <param name="balloons">The grid of the balloons, which has the same origin.</param>
/// <param name="height">The height of this origin above the rail.</param>
sealed class BalloonStrings(SceneObject balloons, Func<float> height) : Graphic
{
    public const float RailWidth = 300;

    const float Knot = 68, Widest = 490;

    readonly SKPaint pen = Brush.Pen(2.5f, Hex("#FFF6E0"));

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var scale = balloons.Scale.X;
        var foot = height();
        using var strings = Shapes.Build(path =>
        {
            foreach (var balloon in balloons.Children.Where(place => place.Get<WordBalloonLetterTile>()!.IsTied))
            {
                var (x, y) = (balloon.X * scale, (Knot - balloon.Y) * scale);
                path.MoveTo(x, y);
                path.QuadTo(x, float.Lerp(y, foot, 0.6f), x * RailWidth / 2 / Widest, foot);
            }
        });
        pen.Color = Hex("#FFF6E0", 0.75f * opacity);
        canvas.DrawPath(strings, pen);
    }

    protected override void OnDestroy() => pen.Dispose();
}
