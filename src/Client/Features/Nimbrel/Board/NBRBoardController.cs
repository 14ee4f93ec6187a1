using System.Numerics;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The board of one level. Two taps on equal pictures that a line can join take both away. The next pair can be tapped
/// at once; only while tiles slide or are shuffled does the board take no taps.
/// </summary>
public sealed partial class NBRBoardController : MonoSingleton<NBRBoardController>
{
    /// <summary>The name on the message bus for the explosion of a bomb. The sender is the tile.</summary>
    public const string ON_BOMB_EXPLODES = "OnBombExplodes";

    const int EMPTY_TILE = -1;

    static readonly GridPosition[] MovDirections = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)]; // from up, clockwise

    readonly NBRPathFinding pathFinding = new();
    readonly List<NBRGridTile> tiles = [];
    readonly OrderedDictionary<int, List<NBRGridTile>> tilesBySprite = [];
    readonly List<Action> onValidMatchSubmitted = [];
    int[,] tilesIndex = new int[0, 0];
    (GridPosition A, GridPosition B)? validPair;
    NBRGridTile? selected;
    bool needsMovementUpdate, shuffleUpdate;

    /// <summary>Raised when all tiles have appeared, so that the clock may start.</summary>
    public event Action? BoardWasLoaded;

    /// <summary>Raised when a pair is joined, with the middles of the line's cells on the canvas.</summary>
    public event Action<Vector2[]>? LineDrawn;

    /// <summary>
    /// Raised when the last pair has disappeared. <see cref="IsLevelCompleted"/> is true as soon as that pair is found.
    /// </summary>
    public event Action? LevelCompleted;

    /// <summary>Raised when a tile with a picture for the collection is taken in time.</summary>
    public event Action<NBRGridTile>? ItemCollected;

    /// <summary>Raised when a tile with a chest is taken in time. It adds a prize to the next star chest.</summary>
    public event Action<NBRGridTile>? RewardCollected;

    public NBRLevel CurrentLevel { get; private set; } = null!;

    /// <summary>The board's width in cells, with the empty ring around the tiles.</summary>
    public int Width => tilesIndex.GetLength(0);

    /// <summary>The board's height in cells, with the empty ring around the tiles.</summary>
    public int Height => tilesIndex.GetLength(1);

    /// <summary>All tiles in the order of the level's record, even those that are gone.</summary>
    public IReadOnlyList<NBRGridTile> Tiles => tiles;

    public bool IsLevelCompleted { get; private set; }

    /// <summary>
    /// Whether no tool can be bought now, because tiles move, or will be shuffled since no pair is left.
    /// </summary>
    public bool IsLocked => IsMoving || validPair == null;

    /// <summary>Whether a hint marks a pair.</summary>
    public bool IsHintShown => tiles.Exists(tile => tile.IsAHint);

    /// <summary>Two tiles that a line can join. They stay the same until the board changes.</summary>
    public (NBRGridTile A, NBRGridTile B)? ValidPair =>
        validPair is var (a, b) ? (TileAt(a)!, TileAt(b)!) : null;

    bool IsMoving => shuffleUpdate || needsMovementUpdate || IsLevelCompleted;

    /// <summary>Whether the level is lost, and the player has yet to choose whether to go on.</summary>
    static bool IsLost => NBRGameplayController.Instance is { CurrentState: > NBRGameplayController.State.Completed };

    public void LoadLevel(NBRLevel level)
    {
        CurrentLevel = level;
        tilesIndex = new int[level.LevelDefinition.Width + 2, level.LevelDefinition.Height + 2];
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
                tilesIndex[x, y] = EMPTY_TILE;
        }

        Measure();
        foreach (var data in level.LevelTiles)
            AddTile(data);

        IsLevelCompleted = tilesBySprite.Count == 0;
        if (!IsLevelCompleted)
        {
            LoadPathFindingAndValidateBoard();
            Begin(level);
        }

        level.Keep();
        BombTiles = [.. tiles.Where(tile => tile.TileData is { Type: NBRTileType.Bomb, IsRemoved: false })];
        Log.Note($"movementMechanic:{level.MovementMechanic} Bombs:{BombTiles.Count} Chests:{level.ChestReward}\n" +
            TilesToString());
        Run(LoadTiles());
    }

    /// <summary>Called when the player taps a tile.</summary>
    public void SelectTile(NBRGridTile tile)
    {
        if (IsMoving || IsLost || tile.TileData.IsRemoved)
            return;

        if (selected == null)
        {
            selected = tile;
            tile.HighLight();
            TZAudioController.Play(ButtonClip.Default);
            return;
        }

        var first = selected;
        selected = null;
        if (first == tile)
        {
            tile.Reset();
            return;
        }

        tile.HighLight();
        if (first.IsAMatch(tile))
            ValidatePairPath(first, tile);
        else
            Refuse(first, tile, volume: 0.25f);
    }

    /// <summary>Marks a pair that can be taken.</summary>
    /// <param name="isFtux">Whether a hand points at the pair, as a lesson does.</param>
    public void ShowHint(bool isFtux)
    {
        if (IsLevelCompleted)
            return;

        if (ValidPair is var (a, b))
        {
            a.HighLightHint(isFtux);
            b.HighLightHint(isFtux, isSecond: true);
            if (!isFtux)
                TZAudioController.Play(GeneralClip.UseHint);
        }
        else
            Log.Error("NBRBoardController :: No hint available on current level");
    }

    /// <summary>Adds an action that is called after every match, once the board lies still.</summary>
    public void AddOnValidMatchSubmittedAction(Action action)
    {
        if (!onValidMatchSubmitted.Contains(action))
            onValidMatchSubmitted.Add(action);
    }

    /// <summary>Shows the level's new set of pictures on the tiles.</summary>
    public void UpdateImageSet()
    {
        tilesBySprite.Clear();
        foreach (var tile in tiles.Where(tile => !tile.TileData.IsRemoved))
        {
            tile.UpdateImageSet();
            tilesBySprite.GetOrDefault(tile.TileData.SpriteIndex, []).Add(tile);
        }
    }

    /// <summary>For testers: takes a pair away as if the player had found it.</summary>
    public void Hack_GrantMatch()
    {
        if (!IsLocked && ValidPair is var (a, b))
            ValidatePairPath(a, b);
    }

    /// <summary>The board as text, with a line for each row.</summary>
    public string TilesToString() => string.Concat(Enumerable.Range(0, Height).Select(y =>
        string.Concat(Enumerable.Range(0, Width).Select(x => $"|{tilesIndex[x, y]}")) + "|\n"));

    NBRGridTile? TileAt(GridPosition cell) =>
        pathFinding.InBounds(cell.X, cell.Y) && tilesIndex[cell.X, cell.Y] is >= 0 and var index ? tiles[index] : null;

    void AddTile(NBRTileData data)
    {
        var tile = new SceneObject("Tile", root, active: false) { Size = new(CellSize) };
        tiles.Add(tile.Add(new NBRGridTile(tile, data, this)));
        if (data.IsRemoved)
            return;

        tilesIndex[data.Location.X, data.Location.Y] = tiles.Count - 1;
        tilesBySprite.GetOrDefault(data.SpriteIndex, []).Add(tiles[^1]);
    }

    /// <summary>Prepares a new level: its direction, bombs and prizes. A resumed level has them already.</summary>
    void Begin(NBRLevel level)
    {
        if (level.DirectionIndex < 0 || level.DirectionIndex >= MovDirections.Length)
            level.DirectionIndex = Stage.Dice.Next(MovDirections.Length);
        if (!NBRLevel.IsNew)
            return;

        SetTimedObject(NBRTileType.Bomb, (int)level.BombMechanic, outerEdge: false, startTime: 0);
        SetTimedObject(NBRTileType.ChestReward, level.ChestReward, outerEdge: true, startTime: 0);
        level.SaveStartToJSON();
        NBRDataController.Instance?.GameStatus.SaveToJSON();
        SetupCollections(level.CollectionItems);
    }

    /// <summary>Takes two equal pictures away, if a line can join them.</summary>
    void ValidatePairPath(NBRGridTile tile1, NBRGridTile tile2)
    {
        var path = pathFinding.ValidatePath(tile1.Location, tile2.Location);
        if (path.Count == 0)
            path = pathFinding.FindLine(tile1.Location, tile2.Location); // the quick search above misses some lines
        if (path.Count == 0)
        {
            Refuse(tile1, tile2, volume: 1);
            return;
        }

        CurrentLevel.Points += path.Count;
        RemoveTile(tile1);
        RemoveTile(tile2);
        validPair = null;

        IsLevelCompleted = tilesBySprite.Count == 0;
        var shuffles = false;
        if (CurrentLevel.MovementMechanic == NBRMovementMechanic.NO_MOVEMENT)
            shuffles = LoadPathFindingAndValidateBoard();
        else
            FindValidPair(); // this is checked again when the tiles have slid

        ResetTiles();
        Run(StartRemovingTiles(new(tile1, tile2, path, shuffles, IsLevelCompleted)));
    }

    void RemoveTile(NBRGridTile tile)
    {
        tilesIndex[tile.Location.X, tile.Location.Y] = EMPTY_TILE;
        var equal = tilesBySprite[tile.TileData.SpriteIndex];
        equal.Remove(tile);
        if (equal.Count == 0)
            tilesBySprite.Remove(tile.TileData.SpriteIndex);

        tile.TileData.IsRemoved = true;
        tile.ResetHint();
        TakeObject(tile);
    }

    static void Refuse(NBRGridTile one, NBRGridTile other, float volume)
    {
        one.ShakeAndReset();
        other.ShakeAndReset();
        TZAudioController.Instance?.Sound.PlayGeneralSound(GeneralClip.WordIncorrect, volume: volume);
    }

    /// <summary>Moves the tiles into the cells to which they slide. Returns false if none moves.</summary>
    bool PerformMovementMechanic()
    {
        var level = CurrentLevel;
        if (level.MovementMechanic == NBRMovementMechanic.FOUR_DIRECTIONS)
            level.DirectionIndex = (level.DirectionIndex + 1) % MovDirections.Length;
        if (NBRPathFinding.PerformMovement(tilesIndex, MovDirections[level.DirectionIndex]) == 0)
            return false;

        ForEachTile((tile, cell) =>
        {
            tile.Location = cell;
            tile.ResetHint();
        });
        return true;
    }

    /// <returns>Whether the tiles had to be shuffled because no pair was left.</returns>
    bool LoadPathFindingAndValidateBoard()
    {
        while (!FindValidPair() && tilesBySprite.Count > 0)
        {
            ShuffleBoard();
            shuffleUpdate = true;
        }

        return shuffleUpdate;
    }

    bool FindValidPair()
    {
        pathFinding.LoadBoard(tilesIndex);
        validPair = tilesBySprite.Values
            .Select(equal => pathFinding.FindPaths([.. equal.Select(tile => tile.Location)]))
            .FirstOrDefault(pair => pair != null);
        return validPair != null;
    }

    /// <summary>Lets the tiles that are left change places.</summary>
    void ShuffleBoard()
    {
        var left = new List<(int Index, GridPosition Cell)>();
        ForEachTile((tile, cell) => left.Add((tilesIndex[cell.X, cell.Y], cell)));
        var cells = left.ConvertAll(one => one.Cell);
        cells.Shuffle();
        foreach (var ((index, _), cell) in left.Zip(cells))
        {
            tilesIndex[cell.X, cell.Y] = index;
            tiles[index].Location = cell;
        }

        ResetTiles();
    }

    /// <summary>Removes every selection and hint.</summary>
    void ResetTiles()
    {
        selected = null;
        ForEachTile((tile, _) =>
        {
            tile.ResetHint();
            tile.Reset();
        });
    }

    /// <summary>Calls an action for each tile and its cell, row by row.</summary>
    void ForEachTile(Action<NBRGridTile, GridPosition> act)
    {
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                if (tilesIndex[x, y] is >= 0 and var index)
                    act(tiles[index], new(x, y));
            }
        }
    }

    /// <summary>A pair that was joined, and what follows from it.</summary>
    /// <param name="Path">The cells of its line.</param>
    /// <param name="Shuffles">Whether the tiles are shuffled, because no other pair is left.</param>
    sealed record Match(NBRGridTile A, NBRGridTile B, List<GridPosition> Path, bool Shuffles, bool IsLast);
}
