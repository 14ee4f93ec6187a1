/*
 * Adds a picture to a flow: one wide painted view, with the boards of a signpost pinned over it.
 * Signpost creates the view and then goes through Boards, making each board an object of its own,
 * so that it can swing while the post behind it stands still. PaintView draws the orchard and the
 * post, and PaintBoard draws a single arrow. The side on which a board is pinned also decides its
 * direction, so moving a board across the middle turns it round.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.MoreGames;

/// <summary>The picture above the list of our games: a signpost in the orchard.</summary>
static class Signposts
{
    const float Width = 236, Height = 76;

    /// <summary>
    /// The boards of the signpost, measured from the middle of the view. A board on the left points to the left. The
    /// board without a picture shows a star.
    /// </summary>
    static readonly (float X, float Y, string Picture, SKColor Color)[] Boards =
    [
        (-112, 66, "words/chestnut", Hex("#F0A04A")), (120, 44, "crescent-moon", Hex("#3E62B4")),
        (-124, -24, "", Hex("#8A55C4")), (112, -46, "hunt/trees", Hex("#39A79A")),
    ];

    static Vista Evening => OrchardView.Of(Season.Autumn, Hour.Golden, sunX: 880);

    public static T Signpost<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "signpost", PaintView, height: 300);
        foreach (var (index, (x, y, picture, color)) in Boards.Index())
        {
            var board = view.Pin("Board", new(x, y), new(Width, Height));
            // Math.Sign turns the position into a direction: -112 gives -1 and 120 gives 1. The
            // outline and the shadows reach past the box, which is why the painting has a margin.
            board.Add(new Painting((canvas, look, box) => PaintBoard(canvas, look, box, Math.Sign(x), picture, color),
                margin: 30, state: (x, y)));
            board.IsCalm = true;
            // Each board takes 0.21 longer than the one before (1.3, 1.51, 1.72, 1.93), so they
            // don't swing in step.
            board.Turn(1.6f, 1.3f + 0.21f * index, Ease.InOutSine, from: -1.6f).Yoyo();
        }

        return flow;
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.4f, meadow: 0.6f, things: () =>
        {
            using var post = Shapes.Rounded(new(box.MidX - 15, box.Top + 20, box.MidX + 15, box.Bottom - 22), 12);
            canvas.DropShadow(post, look.Skin.Shadow.Opacity(0.4f), drop: 5, blur: 10);
            Surfaces.Timber(canvas, look, post, upright: true);
        });

    /// <param name="way">Where the board points: -1 for left, 1 for right.</param>
    static void PaintBoard(SKCanvas canvas, Look look, SKRect box, int way, string picture, SKColor color)
    {
        // In a box from 0 to 236, a board to the left has its tail at 236, its neck at 40 and its
        // tip at 0; one to the right has them at 0, 196 and 236.
        var (tail, neck, tip) = way < 0 ? (box.Right, box.Left + 40, box.Left) : (box.Left, box.Right - 40, box.Right);
        using var arrow = Shapes.Polygon(new(tail, box.Top), new(neck, box.Top), new(tip, box.MidY),
            new(neck, box.Bottom), new(tail, box.Bottom));
        using var board = arrow.Thickened(6);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.45f), drop: 9, blur: 10);
        // Without blur, this darker copy looks like the thickness of the wood. It has to lie over
        // the soft shadow and under the face.
        canvas.DropShadow(board, color.Darker(0.45f), drop: 6, blur: 0);
        canvas.Fill(board, Gradient.Down(box, color.Towards(White, 0.25f), color));
        canvas.EdgeInside(board, White.Opacity(0.6f), y: 4, blur: 3);
        var middle = box.Centre.Moved(way * 18, 0);
        if (picture == "")
            RadiantStar.Paint(canvas, middle, 34);
        else
            look.Pictures.Show(canvas, picture, middle, 74);

        // Adding the direction leads from the tail into the board, whichever way it points.
        var nail = tail + way * 18;
        using var nails = Shapes.Circles([(new(nail, box.Top + 16), 5), (new(nail, box.Bottom - 16), 5)]);
        canvas.Fill(nails, color.Darker(0.5f));
    }
}
