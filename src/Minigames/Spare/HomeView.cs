/*
 * Adds a moving picture to a flow. PaintView draws the still scene with the tray, and Home pins
 * three hopping tiles over it; both use the same offsets, so tiles and tray have to be moved
 * together.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.Spare;

/// <summary>Shows the orchard as it is seen from the fair: the great tree, and letters that wait in a tray.</summary>
static class HomeView
{
    const float Cell = 104;

    static Vista Evening => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 640);

    public static T Home<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "home", PaintView);
        foreach (var (index, letter) in "ABC".Index())
        {
            // The tiles' centres lie at 50, 164 and 278, around the tray's middle at 164. Here y
            // counts upwards, on the canvas downwards, hence -112 and 112.
            var tile = view.Pin("Tile", new(50 + index * (Cell + 10), -112), new(Cell));
            tile.Add(new Painting(
                (canvas, look, box) => Tile.Letter(canvas, look, box, $"{letter}"), margin: 20, state: letter));
            tile.IsCalm = true;
            // Both waits add up to 2.5 for each tile, so every loop lasts 2.84 seconds and the
            // hops stay 0.12 apart.
            tile.Sequence().Wait(0.5f + 0.12f * index)
                .Append(tile.Rise(30, 0.17f, Ease.OutQuad)).Append(tile.Rise(-30, 0.17f, Ease.InQuad))
                .Wait(2 - 0.12f * index).Loop();
        }

        return flow;
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.5f, meadow: 0.66f, things: () =>
        {
            GreatTree.Paint(canvas, look, Evening.Scenery, box.At(0.26f, 0.93f), box.Height * 0.98f);
            Tray.Paint(canvas, look, Geometry.BoxAround(
                box.Centre.Moved(50 + Cell + 10, 112), 3 * Cell + 20 + 2 * Tray.Margin, Cell + 2 * Tray.Margin));
        });
}
