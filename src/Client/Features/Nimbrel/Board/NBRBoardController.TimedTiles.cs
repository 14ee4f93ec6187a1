namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The tiles with a time limit: bombs that must be removed, and prizes that can be won.</summary>
public sealed partial class NBRBoardController
{
    /// <summary>With fewer tiles left than this, no new bomb follows one that was removed.</summary>
    const int TILES_COUNT_TO_PLACE_BOMB = 16;

    static readonly GridPosition[] AdjacentPos = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];

    /// <summary>The tiles that carry a bomb now.</summary>
    public List<NBRGridTile> BombTiles { get; private set; } = [];

    /// <summary>Takes all bombs off the board.</summary>
    public void NoBombs()
    {
        CurrentLevel.BombMechanic = NBRBombMechanic.NO_BOMB;
        tiles.ForEach(tile => tile.DisableBomb());
        BombTiles.Clear();
    }

    /// <summary>Shows that a bomb explodes, and tells the message bus.</summary>
    internal void Explode(NBRGridTile tile)
    {
        TZAudioController.Play("bomb");
        blast.Show(tile.Object.Position);
        Object.Shake(seconds: 0.6f, strength: 14);
        Bus.Post(tile, ON_BOMB_EXPLODES);
    }

    /// <summary>
    /// Lays bombs or prizes on free tiles. A tile that touches an equal one gets none, because it could be taken at
    /// once.
    /// </summary>
    /// <param name="outerEdge">Whether to leave out the board's first and last row and column.</param>
    /// <returns>All tiles that were suitable. The first of them carry the object now.</returns>
    List<NBRGridTile> SetTimedObject(NBRTileType type, int count, bool outerEdge, int startTime)
    {
        if (count == 0)
            return [];

        var collection = type == NBRTileType.Collection
            ? NBRCollectionsManager.Instance?.GetCollection(CurrentLevel.ImageSetIndex)
            : null;
        var fit = (outerEdge ? GetOuterEdgeTiles() : tiles).Where(tile =>
            tile.TileData is { Type: NBRTileType.None, IsRemoved: false } && !HasSameAdjacentTiles(tile) &&
            collection?.PlaceOf(tile.TileData.SpriteIndex) is null or >= 0).ToList();
        if (fit.Count < count)
        {
            Log.Note("NBRBoardController::GetTimedObject Not enought available tiles to place " +
                $"{count} {type} timed objects \n tiles placed: {fit.Count}");
        }

        fit.Shuffle();
        foreach (var tile in fit.Take(count))
        {
            tile.TileData.Type = type;
            tile.TileData.StartTime = startTime;
        }

        return fit;
    }

    /// <summary>Marks pictures for the level's collection, until that has paid its prize.</summary>
    void SetupCollections(int items)
    {
        if (items == 0)
            return;

        var isPaid = NBRCollectionsManager.Instance?.GetCollection(CurrentLevel.ImageSetIndex)?.Collected == true;
        var fit = SetTimedObject(NBRTileType.Collection, isPaid ? 0 : items, outerEdge: true, startTime: 0);
        CurrentLevel.CollectionItems = fit.Count;
    }

    IEnumerable<NBRGridTile> GetOuterEdgeTiles() => tiles.Where(tile =>
        tile.Location.X >= 2 && tile.Location.X <= Width - 3 && tile.Location.Y >= 2 && tile.Location.Y <= Height - 3);

    bool HasSameAdjacentTiles(NBRGridTile tile) => AdjacentPos.Any(way =>
        TileAt(new(tile.Location.X + way.X, tile.Location.Y + way.Y))?.IsAMatch(tile) == true);

    void StartTilesTimer()
    {
        tiles.ForEach(tile => tile.InitTimeTiles(CurrentLevel.TimeElapsed));
        Object.Add(new FrameSkipper { Logic = UpdateTilesTimer });
    }

    /// <summary>Updates the time that is left on the tiles. It stands still while the level's clock does.</summary>
    void UpdateTilesTimer()
    {
        if (!IsLevelCompleted)
            tiles.ForEach(tile => tile.UpdateTimer(CurrentLevel.TimeElapsed));
    }

    /// <summary>Handles what lay on a tile that is removed: a prize is won, and a bomb does no harm any more.</summary>
    void TakeObject(NBRGridTile tile)
    {
        var data = tile.TileData;
        switch (data.Type)
        {
            case NBRTileType.Collection:
                ItemCollected?.Invoke(tile);
                break;
            case NBRTileType.ChestReward:
                CurrentLevel.CollectedChestRewards++;
                RewardCollected?.Invoke(tile);
                break;
            case NBRTileType.Bomb:
                tile.DisableBomb();
                ReplaceBomb(tile);
                break;
        }

        data.Type = NBRTileType.None;
    }

    void ReplaceBomb(NBRGridTile removedTile)
    {
        BombTiles.Remove(removedTile);
        if (tiles.Count(tile => !tile.TileData.IsRemoved) < TILES_COUNT_TO_PLACE_BOMB)
            return;

        var elapsed = CurrentLevel.TimeElapsed;
        if (SetTimedObject(NBRTileType.Bomb, 1, outerEdge: false, elapsed) is [var next, ..])
        {
            next.InitTimeTiles(elapsed);
            BombTiles.Add(next);
        }
    }
}
