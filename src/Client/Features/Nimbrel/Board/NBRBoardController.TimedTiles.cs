namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Bombs to be dug out, and prizes to be taken, before their time is over.</summary>
public sealed partial class NBRBoardController
{
    /// <summary>With fewer tiles left, a bomb that was dug out isn't followed by another.</summary>
    const int TILES_COUNT_TO_PLACE_BOMB = 16;

    static readonly GridPosition[] AdjacentPos = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];

    /// <summary>Those that carry a bomb now.</summary>
    public List<NBRGridTile> BombTiles { get; private set; } = [];

    /// <summary>Takes all bombs off the board.</summary>
    public void NoBombs()
    {
        CurrentLevel.BombMechanic = NBRBombMechanic.NO_BOMB;
        tiles.ForEach(tile => tile.DisableBomb());
        BombTiles.Clear();
        CurrentLevel.SaveToJSON();
    }

    /// <summary>A bomb's time is over.</summary>
    internal void Explode(NBRGridTile tile)
    {
        TZAudioController.Play("bomb");
        blast.Show(tile.Object.Position);
        Object.Shake(seconds: 0.6f, strength: 14);
        Bus.Post(tile, ON_BOMB_EXPLODES);
    }

    /// <summary>Lays something on free tiles, but none that touches its like: it could be taken at once.</summary>
    /// <param name="outerEdge">Leaves out the board's first and last row and column.</param>
    /// <returns>All tiles that were fit for it; the first of them carry it now.</returns>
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
            (tile.TileData.Type, tile.TileData.StartTime) = (type, startTime);
        return fit;
    }

    void SetupCollections(int items)
    {
        if (items == 0)
            return;

        var fit = SetTimedObject(NBRTileType.Collection, items, outerEdge: true, startTime: 0);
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

    /// <summary>They stand still while the level's clock does.</summary>
    void UpdateTilesTimer()
    {
        if (!IsLevelCompleted)
            tiles.ForEach(tile => tile.UpdateTimer(CurrentLevel.TimeElapsed));
    }

    /// <summary>What lay on a tile that is taken away is won, or has lost its sting.</summary>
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
