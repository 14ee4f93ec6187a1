/*
 * Lets testers force the offer after a level, win or place a tile, fill the box, or finish a whole
 * collection. The methods work through the manager's own methods, so what they change stays in the
 * player's record.
 */
namespace Glyphora.Client.Features.Alphabet;

// For testers.
public partial class Alphabet2Manager
{
    public bool QAHACK_AlwaysPostLevelTile { get; set; }

    public void QAHACK_GetTile() => Pickup?.OnValidWordSubmitted(Pickup.Line.Answer);

    public void QAHACK_AddTile()
    {
        if (WordRegion.Instance is { } board && Pickup == null)
            PlaceNewTile(board, Regular);
    }

    public void QAHACK_FillBoxAndCollect()
    {
        ClearAndFillCollectionBox(TilesPerCollectionBox);
        Meta.ShowUGUIFlyOut<TZAlphabetCollectionFlyout>();
    }

    /// <summary>
    /// Names every place of every word, so a place that is already collected adds its letter's
    /// reward to the bonus, as a duplicate does.
    /// </summary>
    public void QAHACK_CompleteCurrentCollection() => SaveCollection(
        GetCurrentCollection().SelectMany(word => word.Select((letter, i) => new WordIndex($"{letter}", word, i))),
        isOfBox: false);

    /// <summary>Fills the current collection box by box until it is complete.</summary>
    /// <returns>How many boxes it took.</returns>
    public int QAHACK_SampleTileCollection()
    {
        Record.AbCurrentCollectionProgress = [];
        Record.AbCurrentCollectionBonus = 0;
        var draws = 0;
        // Without words or letter frequencies the collection could never become complete, so
        // HasDataLoaded keeps the loop from running forever.
        for (; Data.HasDataLoaded && !IsCurrentCollectionComplete; draws++)
        {
            ClearAndFillCollectionBox(TilesPerCollectionBox);
            GetRandomSeededPositionsForCollection(GetCurrentCollectionBox).ForEach(CollectTileFromBox);
        }

        Record.AbCurrentCollectionBox = [];
        Log.Note($"Complete collection after {draws} draws");
        return draws;
    }
}
