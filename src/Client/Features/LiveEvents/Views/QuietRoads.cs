/*
 * Builds a picture of an empty road for a popup's flow, in two layers. The view paints the
 * landscape, the road, the post and some stones, while the signpost's board is an object of its
 * own pinned over it. So the board can sway while the post stands still. Both painters work from
 * the box they are given, and later shapes cover earlier ones, so the order of their calls
 * matters.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>Shows an empty road with a signpost, for times without any event.</summary>
static class QuietRoads
{
    static Vista Morning => OrchardView.Of(Season.Spring, Hour.Golden, sunX: 240);

    /// <summary>
    /// Returns the flow as its own type, so that a chain of calls can go on with that type's
    /// methods.
    /// </summary>
    public static T QuietRoad<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "quiet road", PaintView, height: 400);
        var board = view.Pin("Board", new(118, 84), new(340, 128));
        board.Add(new Painting(PaintBoard, margin: 30, state: "next event"));
        board.IsCalm = true;
        // Swings between -1.5 and 1.5 degrees, 1.7 seconds each way, because the yoyo plays the
        // turn backwards too.
        board.Turn(1.5f, 1.7f, Ease.InOutSine, from: -1.5f).Yoyo();
        return flow;
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Morning, horizon: 0.44f, meadow: 0.58f, things: () =>
        {
            // The path starts and ends at y = 420, below the view's height of 400, so that the
            // road runs out of the picture without showing an end.
            using var road = Shapes.Drawn(
                "M40 420 C150 356 420 370 470 300 C490 270 440 252 402 238 L430 234 C492 246 566 266 548 312 " +
                "C520 378 330 376 300 420 Z", box.At(0, 0));
            canvas.DropShadow(road, look.Skin.Shadow.Opacity(0.25f), drop: 5, blur: 10);
            canvas.Fill(road, Gradient.Down(road.Bounds, Hex("#FFF0C4"), Hex("#D9A868")));
            canvas.EdgeInside(road, Hex("#9A6A34", 0.5f), y: 3, blur: 8);

            // The post's shadow, the post and the stones are all placed from this point, so moving
            // it keeps them together.
            var foot = box.At(0.5f, 0.86f);
            using var shade = Shapes.Oval(new(foot.X - 70, foot.Y - 10, foot.X + 60, foot.Y + 12));
            canvas.Fill(shade, look.Skin.Shadow.Opacity(0.4f), blur: 10);
            using var post = Shapes.Rounded(new(foot.X - 17, box.Top + 34, foot.X + 17, foot.Y), 12);
            Surfaces.Timber(canvas, look, post, upright: true);
            foreach (var (x, y, size) in ((float, float, float)[])[(-46, 4, 17), (38, 8, 20), (62, -2, 13)])
            {
                using var stone = Shapes.Oval(Geometry.BoxAround(foot.Moved(x, y), size * 2.4f, size * 1.5f));
                canvas.Fill(stone, Gradient.Down(stone.Bounds, Hex("#FBEFD8"), Hex("#A08C7C")));
            }
        });

    /// <summary>Paints the signpost's board: an arrow with a clock, since another event will come.</summary>
    static void PaintBoard(SKCanvas canvas, Look look, SKRect box)
    {
        using var arrow = Shapes.Polygon(
            new(box.Left, box.Top), new(box.Right - 56, box.Top), new(box.Right, box.MidY),
            new(box.Right - 56, box.Bottom), new(box.Left, box.Bottom));
        using var board = arrow.Thickened(7);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.4f), drop: 12, blur: 14);
        // Without blur this is a hard edge 7 lower, which makes the board look thick. It has to
        // lie over the soft shadow and under the wood.
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        look.Pictures.Show(canvas, "generic-events", box.At(0.25f, 0.5f), 104);
        using var face = Shapes.Circle(box.At(0.62f, 0.5f), 46);
        canvas.Fill(face, look.Skin.Paper.Top);
        canvas.EdgeInside(face, look.Skin.Paper.Shade, y: 4, blur: 6);
        canvas.Stroke(face, look.Skin.Wood.Lip, 5);
        LineIcon.Clock.Paint(canvas, box.At(0.62f, 0.5f), 78, look.Skin.Alert.Deep);
        var nail = box.Left + 14;
        using var nails = Shapes.Circles([(new(nail, box.Top + 20), 6), (new(nail, box.Bottom - 20), 6)]);
        canvas.Fill(nails, look.Skin.Wood.Line);
    }
}
