/*
 * Shows one drawn letter as a tile that lies face down until it is turned. The constructor builds
 * both sides in one cell, with only the back switched on. Flip then swaps the sides, and FlyTo
 * carries the cell to its goal and destroys it, so it comes last.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>A letter tile in a compartment of the box, with the name of its rarity below.</summary>
sealed class AlphabetBoxItem
{
    const float Size = 126;

    readonly SceneObject back, front, rarityLabel;

    public AlphabetBoxItem(SceneObject compartment, string letter)
    {
        MyRarity = Alphabet2Manager.Instance!.GetRarity(letter);
        rarityLabel = new SceneObject("Rarity", compartment)
        {
            Anchor = new(0.5f, 0), Y = 26, Size = new(compartment.Width - 10, 40),
        };
        // The label takes the light tone of the chip, moved 30% towards white, so the name and the
        // tile match in colour.
        var style = new TextStyle(30, Chip.ToneOf(MyRarity).Light.Towards(Palette.White, 0.3f));
        rarityLabel.Add(new Label(NameOf(MyRarity), style) { Wraps = false, SmallestFit = 0.6f });

        Cell = new SceneObject("Tile", compartment) { Y = 22, Size = new(Size) };
        back = new SceneObject("Back", Cell).Fill();
        front = new SceneObject("Front", Cell, active: false);
        // The back shows only the rarity; the letter is painted on the front alone.
        back.Add(new Artwork { Name = AlphabetTile.PictureOf(MyRarity) });
        front.Size = new(Size * 0.86f);
        front.Add(new Painting((canvas, look, box) => Tile.Letter(canvas, look, box, letter), 14, ("drawn", letter)));
    }

    public Rarity MyRarity { get; }

    public SceneObject Cell { get; }

    public static string NameOf(Rarity rarity) => rarity switch
    {
        Rarity.UNCOMMON => Texts.Say("alphabet_uncommon_upper", "UNCOMMON"),
        Rarity.RARE => Texts.Say("alphabet_rare_upper", "RARE"),
        Rarity.SUPER => Texts.Say("alphabet_super_upper", "SUPER RARE"),
        _ => Texts.Say("alphabet_common_upper", "COMMON"),
    };

    /// <summary>Turns the tile over, so that it shows its letter.</summary>
    public Sequence Flip(float seconds) => Cell.Sequence()
        .Append(Cell.Grow(new Vector2(0, 1.2f), seconds * 0.4f, Ease.InQuad))
        .Call(() => (back.IsOn, front.IsOn) = (false, true))
        .Append(Cell.Grow(1.2f, seconds * 0.6f, Ease.OutBack));

    /// <param name="above">The parent of the tile while it flies, which is drawn above the box and the words.</param>
    public Tween FlyTo(SceneObject goal, SceneObject above, float seconds)
    {
        rarityLabel.Fade(0, seconds);
        Cell.MoveTo(above);
        // The scale is measured against the front, the side that shows after a flip: it is 126 *
        // 0.86 = 108.36 high, so a goal 65 high gives 0.6. The limit of 1.2 is the scale at which
        // Flip ends, so a flipped tile doesn't grow on its way.
        Cell.Grow(Math.Min(goal.Height / front.Height, 1.2f), seconds);
        return Cell.Fly(goal, seconds, Ease.InOutSine, Ease.InQuad).Then(Cell.Destroy);
    }
}
