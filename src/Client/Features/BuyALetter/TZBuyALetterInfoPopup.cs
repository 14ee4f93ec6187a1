using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.BuyALetter;

/// <summary>Explains the sale by a small board on which a T has been bought.</summary>
public sealed class TZBuyALetterInfoPopup : EventPopup
{
    const float Cell = 104, Step = 114;

    static readonly string[] Words = ["..T", "T..T", "T...T"];

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        card.Title(out _, "buy_letter_upper", "BUY A Letter")
            .Close(out _, Close)
            .Own("Board", new(660, 420), LayWords)
            .Text(out var description, "buy_letter_info", "Buy a letter, and it appears in every word that hides it!");
        AddTimer(card, out var timer);
        timer.Ended += () => description.Text = Over;
        AddPlay(card, out _);
    });

    /// <summary>Paints the event's picture: a letter tile with a coin.</summary>
    public static void PaintEmblem(SKCanvas canvas)
    {
        Tile.Letter(canvas, Theme.Look, Box(50, 40, 370, 370), "T");
        Coin.Paint(canvas, new(388, 388), 108);
    }

    /// <summary>Adds the words of the small board. The bought letters appear in them one after the other.</summary>
    static void LayWords(SceneObject board)
    {
        board.Add(new Painting(Tray.Paint, margin: 60, state: "tray"));
        var copies = 0;
        foreach (var (row, word) in Words.Index())
        {
            foreach (var (i, letter) in word.Index())
            {
                var well = new SceneObject("Well", board)
                {
                    Position = new((i - (word.Length - 1) / 2f) * Step, (1 - row) * Step), Size = new(Cell),
                };
                well.Add(new Painting((canvas, look, box) => Tile.Empty(canvas, look, box), margin: 4, state: "well"));
                if (letter != '.')
                    new SceneObject("Copy", well).Fill().Add(new Copy(delay: 0.35f + 0.14f * copies++));
            }
        }
    }

    sealed class Copy(float delay)
        : Painting((canvas, look, box) => Tile.Letter(canvas, look, box.Shrunk(4), "T", hint: 0.7f), 60, "sold copy")
    {
        protected override void OnStart()
        {
            Object.Scale = default;
            Object.Grow(1, 0.3f, Ease.OutBack).After(delay);
        }
    }
}
