/*
 * Adds a moving picture to a flow: letter tiles that grow and then fall towards a basket, in front
 * of an orchard. Harvest pins the tiles and the basket over the view that PaintView paints, and
 * Drop gives each tile its own looping sequence.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A picture for the extra words: letters grow on a tree and fall into the basket.</summary>
static class WordHarvest
{
    const float Size = 84;

    static readonly Vector2 Basket = new(190, -86);

    static Vista Evening => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 960);

    public static T Harvest<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "word harvest", PaintView);
        // Only the last word of the text is used: "STAR ART RAT" gives R, A and T.
        foreach (var (index, letter) in Texts.Say("how_to_play_words", "STAR ART RAT").Split()[^1].Index())
        {
            var tile = view.Pin("Letter", default, new(Size));
            tile.Add(new Painting(
                (canvas, look, box) => Tile.Letter(canvas, look, box, $"{letter}"), margin: 20, state: letter));
            // The second letter, for example, starts at (118, 110) after 0.34 s.
            Drop(tile, from: new(10 + 108 * index, 128 - 18 * (index % 2)), after: 0.34f * index);
        }

        view.Pin("Basket", Basket, new(250)).Draw("basket");
        return flow;
    }

    /// <summary>Lets a letter grow and fall, again and again.</summary>
    static void Drop(SceneObject tile, Vector2 from, float after)
    {
        const float round = 1.2f;
        tile.Scale = default;
        tile.IsCalm = true;
        // The second letter waits 0.34 s first and 0.86 s last. That makes 1.2 s, as for the first
        // letter, so their loops stay in step.
        tile.Sequence().Wait(after)
            .Call(() => (tile.Position, tile.Rotation) = (from, 0))
            .Append(tile.Grow(1, 0.35f, Ease.OutBack))
            .Wait(0.9f)
            .Append(tile.Move(Basket + new Vector2(0, 40), 0.5f, Ease.InQuad))
            .Join(tile.Turn(-60, 0.5f))
            .Append(tile.Grow(0, 0.1f))
            .Wait(round - after).Loop();
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.5f, meadow: 0.7f, things: () =>
            GreatTree.Paint(canvas, look, Evening.Scenery, box.At(0.36f, 0.95f), box.Height * 1.24f));
}
