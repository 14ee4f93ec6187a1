using System.Collections;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>The letter tile on the board. It takes the taps on the cell on which it lies.</summary>
public sealed class AlphabetTile : Component
{
    public const string PetPicture = "alph_pet";

    Cell? parentCell;
    Action? prevCellClickedAction;

    public required Action OnTileClickAction { get; init; }

    public static string PictureOf(Rarity rarity) => rarity switch
    {
        Rarity.UNCOMMON => "alph_uncommon",
        Rarity.RARE => "alph_rare",
        Rarity.SUPER => "alph_superRare",
        _ => "alph_common",
    };

    public void Enter(Cell cell)
    {
        Leave();
        parentCell = cell;
        prevCellClickedAction = cell.CellClickedAction;
        cell.CellClickedAction = OnTileClickAction;
    }

    public void Leave()
    {
        parentCell?.CellClickedAction = prevCellClickedAction;
        parentCell = null;
    }
}

/// <summary>Explains the player's first tile as soon as no popup is open. A tap closes the explanation.</summary>
sealed class AlphabetFtuxTooltip : Component
{
    const float Delay = 0.8f, Seconds = 3;

    protected override void OnStart() => Run(Show());

    IEnumerator Show()
    {
        yield return Wait.Seconds(Delay);
        yield return TZWindowManager.UntilAllAreClosed();
        if (Object.FindAbove<Cell>() is not { } cell ||
            UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
            yield break;

        var text = Texts.Say("alphabet_tile_tip", "A letter tile! Find its word before it hops away.");
        LevelScreen.Instance?.ShowTip(tip, cell, text, Seconds);
        tip.Box.IsTouchable = true;
        tip.Object.Add<Button>().Clicked += tip.Dismiss;
    }
}
