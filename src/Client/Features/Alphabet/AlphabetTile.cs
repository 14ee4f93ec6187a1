/*
 * Borrows the click action of a board cell: Enter saves the cell's action and puts its own in
 * place, and Leave gives the saved one back.
 */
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
        // Leaving first restores the former cell. Without it, entering the same cell twice would
        // save the tile's own action as the previous one.
        Leave();
        parentCell = cell;
        prevCellClickedAction = cell.CellClickedAction;
        cell.CellClickedAction = OnTileClickAction;
    }

    public void Leave()
    {
        // Does nothing if the tile lies on no cell, so Leave may be called repeatedly.
        parentCell?.CellClickedAction = prevCellClickedAction;
        parentCell = null;
    }
}
