namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Makes new levels from Nimbrel's data.</summary>
public sealed class NBRDataController : MonoSingleton<NBRDataController>
{
    public const int DEFAULT_TILES_PER_PAIR = 4;
    public const string LIFETIME_STOP_TIME_POWERUP_KEY = "nbr_lifetime_stop_timer_powerup";
    public const string LIFETIME_DEFUSE_BOMB_POWERUP_KEY = "nbr_lifetime_defuse_bomb_powerup";

    /// <summary>The set of pictures that a new player sees first.</summary>
    const int FirstSet = 1;

    public static NBREcon Econ => NBRData.Current.Econ;

    public static IReadOnlyList<NBRImageSet> ImageSets => NBRData.Current.ImageSets;

    public static int LifetimeStopTimerPowerup
    {
        get => Stage.Settings.GetInt(LIFETIME_STOP_TIME_POWERUP_KEY);
        set => Stage.Settings.SetInt(LIFETIME_STOP_TIME_POWERUP_KEY, value);
    }

    public static int LifetimeDefuseBombPowerup
    {
        get => Stage.Settings.GetInt(LIFETIME_DEFUSE_BOMB_POWERUP_KEY);
        set => Stage.Settings.SetInt(LIFETIME_DEFUSE_BOMB_POWERUP_KEY, value);
    }

    public NBRGameStatus GameStatus { get; } = new();

    /// <summary>For testers: whether every level that is drawn has a bomb.</summary>
    public bool HackForceBombs { get; set; }

    /// <summary>The name of a tile's picture.</summary>
    public static string GetSprite(int imageSetIndex, int spriteIndex) => ImageSets[imageSetIndex].Sprites[spriteIndex];

    /// <summary>How many different pictures a number of tiles shows.</summary>
    public static int CountPictures(int tiles) => tiles / DEFAULT_TILES_PER_PAIR + 1;

    /// <param name="levelIndex">The player's level, counted from 0.</param>
    public NBRLevel GetNewLevel(int levelIndex)
    {
        var level = levelIndex < Econ.DefinedLevels.Count
            ? Define(levelIndex, Econ.DefinedLevels[levelIndex])
            : Draw(levelIndex);
        level.ChestReward = Econ.ChestsOn(levelIndex);
        level.CollectionItems = Econ.CollectionItemsOn(levelIndex);
        level.TimeRemaining = level.TotalTime = level.LevelDefinition.Time;

        var set = GetNewImageSet();
        level.ImageSetIndex = set.Index;

        var area = level.LevelDefinition.Area;
        var pictures = GetRandomSprites(levelIndex, set, CountPictures(area));
        for (var i = 0; i < area; i += DEFAULT_TILES_PER_PAIR)
        {
            var tiles = Math.Min(DEFAULT_TILES_PER_PAIR, area - i);
            AddLevelTiles(level.LevelTiles, tiles, set, pictures[i / DEFAULT_TILES_PER_PAIR]);
        }

        level.LevelTiles.Shuffle();
        level.PlaceTiles();
        return level;
    }

    public NBRMovementMechanic GetMovementMechanic() =>
        Roll(Econ.MovementMechanicChances.Select(row => (row.MovementMechanic, row.Chance)));

    public NBRBombMechanic GetBombMechanic()
    {
        if (HackForceBombs && CompanyDevices.Instance.CompanyDevice)
            return Stage.Dice.Next(2) == 0 ? NBRBombMechanic.ONE_BOMB : NBRBombMechanic.TWO_BOMBS;
        return Roll(Econ.BombChances.Select(row => (row.BombMechanic, row.Chance)));
    }

    /// <summary>
    /// Draws a set that the player hasn't seen since all sets had their turn. The choice is stored with <see
    /// cref="GameStatus"/> when the level begins, so a resumed level uses up no set.
    /// </summary>
    public NBRImageSet GetNewImageSet()
    {
        GameStatus.LoadFromJSON();
        var seen = GameStatus.SeenImageSets;
        if (seen.Count >= ImageSets.Count)
            seen.Clear();

        var index = FirstSet;
        if (seen.Count > 0)
        {
            var unseen = ImageSets.Select(set => set.Index).Except(seen).ToList();
            index = unseen[Stage.Current.Dice.Next(unseen.Count)];
        }

        seen.Add(index);
        return ImageSets[index];
    }

    /// <summary>The pictures of a level, each once. Those that can be collected come first.</summary>
    public static List<int> GetRandomSprites(int levelIndex, NBRImageSet imageSet, int count)
    {
        var collected = Math.Min(Econ.CollectionItemsOn(levelIndex), count);
        var chosen = NBRCollectionsManager.Instance?.GetRandomItems(collected, imageSet.Index) ?? [];
        return [.. chosen, .. OthersOf(imageSet, chosen).Take(count - chosen.Count)];
    }

    /// <summary>Gives a level's tiles other pictures. Equal tiles stay equal, and keep what lies on them.</summary>
    public void ChangeImageSet(NBRLevel level)
    {
        var set = GetNewImageSet();
        GameStatus.SaveToJSON();
        level.ImageSetIndex = set.Index;

        var collected = level.LevelTiles.Where(tile => tile.Type == NBRTileType.Collection)
            .Select(tile => tile.SpriteIndex).Distinct().ToList();
        var items = NBRCollectionsManager.Instance?.GetRandomItems(collected.Count, set.Index) ?? [];
        var pictures = collected.Zip(items).ToDictionary(pair => pair.First, pair => pair.Second);

        var others = new Queue<int>(OthersOf(set, items));
        foreach (var tile in level.LevelTiles)
        {
            tile.ImageSetIndex = set.Index;
            if (!pictures.TryGetValue(tile.SpriteIndex, out var picture))
                pictures[tile.SpriteIndex] = picture = others.Dequeue();
            tile.SpriteIndex = picture;
        }
    }

    static List<int> OthersOf(NBRImageSet set, IEnumerable<int> chosen)
    {
        var others = Enumerable.Range(0, set.Sprites.Count).Except(chosen).ToList();
        others.Shuffle();
        return others;
    }

    static void AddLevelTiles(List<NBRTileData> levelTiles, int tilesPerPair, NBRImageSet imageSet, int spriteIndex) =>
        tilesPerPair.Times(() => levelTiles.Add(new() { ImageSetIndex = imageSet.Index, SpriteIndex = spriteIndex }));

    static NBRLevel Define(int levelIndex, NBRDefinedLevelInfo info) => new()
    {
        LevelIndex = levelIndex,
        LevelDefinition = new(info.Height, info.Width, SelectionWeight: 0, info.Time),
        MovementMechanic = info.MovementMechanic,
        BombMechanic = info.BombMechanic,
    };

    NBRLevel Draw(int levelIndex)
    {
        var definitions = NBRData.Current.LevelDefinitions;
        return new()
        {
            LevelIndex = levelIndex,
            LevelDefinition = Roll(definitions.Select(level => (level, level.SelectionWeight))),
            MovementMechanic = GetMovementMechanic(),
            BombMechanic = GetBombMechanic(),
        };
    }

    /// <summary>Draws one of these things. The chances are in percent; a part of a percent doesn't count.</summary>
    static T Roll<T>(IEnumerable<(T Thing, float Chance)> chances) =>
        Roll(chances.Select(row => (row.Thing, (int)(row.Chance * 100))));

    static T Roll<T>(IEnumerable<(T Thing, int Weight)> weights)
    {
        var rows = weights.ToList();
        var bag = new RandomSet();
        foreach (var (i, (_, weight)) in rows.Index())
            bag.Add(i, weight);
        return rows[bag.Roll()].Thing;
    }
}
