/*
 * Draws one square of the card from a highlight, a spot of ink and a number, which the constructor
 * makes in that order and the methods then switch, resize or animate. Show has to come first: it
 * sets the number and chooses the ink, which Daub and StartBingoAnima later bring into view or set
 * moving.
 */
using System.Numerics;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>A cell of the card, with its number and the ink that marks it.</summary>
public sealed class BingoCell : Component
{
    readonly SceneObject highlightBG, cellImage;
    readonly Label numberText;

    public BingoCell(SceneObject place)
    {
        highlightBG = new SceneObject("Highlight", place, active: false) { IsCalm = true }.Fill();
        highlightBG.Add(new Painting(BingoArt.Highlight, state: "bingo highlight"));
        cellImage = new SceneObject("Daub", place, active: false) { Size = place.Size };
        numberText = new SceneObject("Number", place).Fill().Add(new Label("", new(62, Theme.Skin.Ink)));
    }

    public int Number { get; private set; }

    public void Show(int number, bool isDaubed)
    {
        var isFree = number == BingoCard.Free;
        Number = number;
        numberText.Text = isFree ? "" : $"{number}";
        cellImage.Size = Object.Size * (isFree ? 0.82f : 1);
        cellImage.Add(isFree ? new Artwork { Name = "apple" } : BingoArt.Daub(number));
        // The free cell is on in either case, because its number 0 isn't among the called ones.
        // Other ink waits for Daub, unless the number was called earlier.
        cellImage.IsOn = isDaubed || isFree;
    }

    /// <summary>Marks the number with a spot of ink.</summary>
    public void Daub()
    {
        TZAudioController.Play("BingoDaub");
        cellImage.IsOn = true;
        cellImage.Grow(1, 0.3f, Ease.OutBack, from: 0.5f);
        numberText.Object.Punch(new Vector2(0.25f, -0.2f), 0.25f);
    }

    public void Highlight(bool isOn)
    {
        highlightBG.IsOn = isOn;
        if (isOn)
            highlightBG.Fade(1, 0.5f, Ease.InOutSine, from: 0);
    }

    public void StartBingoAnima()
    {
        Highlight(true);
        cellImage.IsCalm = true;
        cellImage.Grow(1.2f, 0.5f, Ease.InOutSine, from: 1).Yoyo();
    }
}
