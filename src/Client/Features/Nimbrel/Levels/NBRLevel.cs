using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The level that the player plays. It is resumed after a restart.</summary>
public sealed class NBRLevel() : EventProgression(LEVEL_PROGRESS_KEY)
{
    public const string LEVEL_PROGRESS_KEY = "nbr_level_progress_v3";
    public const string LEVEL_START_KEY = "nbr_level_start_v3";

    /// <summary>Whether no level is stored.</summary>
    public static bool IsNew => !Stage.Settings.HasKey(LEVEL_PROGRESS_KEY);

    /// <summary>The player's level, counted from 0.</summary>
    public int LevelIndex { get; init; }

    public required NBRLevelDefinition LevelDefinition { get; set; }

    public NBRMovementMechanic MovementMechanic { get; set; }

    public NBRBombMechanic BombMechanic { get; set; }

    /// <summary>How many chest tiles the level begins with.</summary>
    public int ChestReward { get; set; }

    /// <summary>All tiles, even those that are gone. A new level has them row by row.</summary>
    public List<NBRTileData> LevelTiles { get; set; } = [];

    /// <summary>The player's points: one for each cell of every line that was drawn.</summary>
    public int Points { get; set; }

    /// <summary>
    /// The seconds that are left. They are stored when the clock stops or something else changes, not every second.
    /// </summary>
    [JsonIgnore] public int TimeRemaining { get; set; } = -1;

    /// <summary>The seconds with which the level began, and all that were added.</summary>
    public int TotalTime { get; set; } = -1;

    public int TimeElapsed => TotalTime - TimeRemaining;

    /// <summary>The stars that the level has brought, once it is won.</summary>
    public int TotalStars { get; set; }

    public int CollectedChestRewards { get; set; }

    /// <summary>The direction in which the tiles slide, or slid last; -1 until it is drawn.</summary>
    public int DirectionIndex { get; set; } = -1;

    public int ImageSetIndex { get; set; }

    /// <summary>Whether the player has stopped the clock. The bombs' time runs on.</summary>
    public bool NoTimer { get; set; }

    public int HintsUsed { get; set; }

    public int FreeHintsUsed { get; set; }

    public int DefuseBombUsed { get; set; }

    /// <summary>How many collection tiles the level began with.</summary>
    public int CollectionItems { get; set; }

    public int CollectedCollectionItems { get; set; }

    /// <summary>Makes the next start resume the stored level as it was when it began.</summary>
    public static void Restart()
    {
        Stage.Settings.DeleteKey(LEVEL_PROGRESS_KEY); // the level that was played isn't saved any more
        if (Stage.Settings.HasKey(LEVEL_START_KEY))
            Stage.Settings.SetString(LEVEL_PROGRESS_KEY, Stage.Settings.GetString(LEVEL_START_KEY));
    }

    /// <summary>Gives all tiles their places, row by row.</summary>
    public void PlaceTiles()
    {
        for (var i = 0; i < LevelTiles.Count; i++)
            LevelTiles[i].Location = new(i % LevelDefinition.Width + 1, i / LevelDefinition.Width + 1);
    }

    /// <summary>Resumes the stored level if it is this one. Any other stored level is deleted.</summary>
    public override void LoadFromJSON()
    {
        if (IsNew)
            return;

        var text = Stage.Settings.GetString(LEVEL_PROGRESS_KEY);
        Log.Note($"NBRLevel LoadFromJSON: {text}");
        try
        {
            if (!Restore(new(Json.ReadObject(text) ?? throw new InvalidDataException("It is no JSON object."))))
                Delete();
        }
        catch (Exception exception)
        {
            Log.Error("The stored level can't be read, and begins anew.", exception);
            Delete();
        }
    }

    public override void SaveToJSON() => SaveToPrefs(saveStart: false);

    public void SaveStartToJSON() => SaveToPrefs(saveStart: true);

    /// <param name="saveStart">Whether to keep this state for <see cref="Restart"/>, too.</param>
    public void SaveToPrefs(bool saveStart)
    {
        var text = Json.Write(ToJson());
        Stage.Settings.SetString(LEVEL_PROGRESS_KEY, text);
        if (saveStart)
            Stage.Settings.SetString(LEVEL_START_KEY, text);
    }

    public override void Delete()
    {
        Stage.Settings.DeleteKey(LEVEL_START_KEY);
        DeleteKey(LEVEL_PROGRESS_KEY);
    }

    Dictionary<string, object?> ToJson() => new()
    {
        ["Level"] = LevelIndex,
        ["LevelDefinition"] = Json.Write(LevelDefinition),
        ["MovementMechanic"] = (int)MovementMechanic,
        ["BombMechanic"] = (int)BombMechanic,
        ["Points"] = Points,
        ["timeRemaining"] = TimeRemaining,
        ["totalTime"] = TotalTime,
        ["collectedChestRewards"] = CollectedChestRewards,
        ["directionIndex"] = DirectionIndex,
        ["imageSetIndex"] = ImageSetIndex,
        ["noTimer"] = NoTimer,
        ["hintsUsed"] = HintsUsed,
        ["freeHintsUsed"] = FreeHintsUsed,
        ["defuseBombUsed"] = DefuseBombUsed,
        ["collectionItems"] = CollectionItems,
        ["collectedCollectionItems"] = CollectedCollectionItems,
        ["LevelTiles"] = LevelTiles.Select(tile => tile.ToJson()),
    };

    /// <returns>False when the stored level is another one, or lost already.</returns>
    bool Restore(JsonDictionary stored)
    {
        if (stored.GetInt("Level") != LevelIndex)
            return false;

        var definition = Json.Read<NBRLevelDefinition>(stored.GetString("LevelDefinition")) ?? LevelDefinition;
        var tiles = stored.GetList("LevelTiles")?.Select(NBRTileData.Read).ToList() ?? LevelTiles;
        CheckTiles(tiles, definition);
        if (stored.GetInt("timeRemaining") <= 0 && !stored.GetBool("noTimer") && tiles.Exists(tile => !tile.IsRemoved))
            return false;

        LevelDefinition = definition;
        LevelTiles = tiles;
        MovementMechanic = (NBRMovementMechanic)stored.GetInt("MovementMechanic", (int)MovementMechanic);
        BombMechanic = (NBRBombMechanic)stored.GetInt("BombMechanic", (int)BombMechanic);
        Points = stored.GetInt("Points", Points);
        TimeRemaining = stored.GetInt("timeRemaining", TimeRemaining);
        TotalTime = stored.GetInt("totalTime", TotalTime);
        CollectedChestRewards = stored.GetInt("collectedChestRewards", CollectedChestRewards);
        DirectionIndex = stored.GetInt("directionIndex", DirectionIndex);
        ImageSetIndex = stored.GetInt("imageSetIndex", ImageSetIndex);
        NoTimer = stored.GetBool("noTimer");
        HintsUsed = stored.GetInt("hintsUsed", HintsUsed);
        FreeHintsUsed = stored.GetInt("freeHintsUsed", FreeHintsUsed);
        DefuseBombUsed = stored.GetInt("defuseBombUsed", DefuseBombUsed);
        CollectionItems = stored.GetInt("collectionItems", CollectionItems);
        CollectedCollectionItems = stored.GetInt("collectedCollectionItems", CollectedCollectionItems);
        return true;
    }

    /// <summary>Refuses a stored board that can't be shown, or that could never be cleared.</summary>
    static void CheckTiles(List<NBRTileData> tiles, NBRLevelDefinition definition)
    {
        var sets = NBRData.Current.ImageSets;
        var left = tiles.Where(tile => !tile.IsRemoved).ToList();
        var isWhole =
            tiles.Count == definition.Area &&
            tiles.TrueForAll(tile =>
                tile.ImageSetIndex >= 0 && tile.ImageSetIndex < sets.Count &&
                tile.SpriteIndex >= 0 && tile.SpriteIndex < sets[tile.ImageSetIndex].Sprites.Count) &&
            left.TrueForAll(tile =>
                tile.Location.X >= 1 && tile.Location.X <= definition.Width &&
                tile.Location.Y >= 1 && tile.Location.Y <= definition.Height) &&
            left.DistinctBy(tile => tile.Location).Count() == left.Count &&
            left.CountBy(tile => tile.SpriteIndex).All(picture => picture.Value % 2 == 0);
        if (!isWhole)
            throw new InvalidDataException("Its tiles are no board.");
    }
}
