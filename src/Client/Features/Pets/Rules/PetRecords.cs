/*
 * Keeps three small records about the pets in the settings, each as a JSON object under its own
 * key. Each class passes that key to EventProgression; LoadFromJSON reads the settings into the
 * properties, and SaveToJSON hands the current values to the inherited Write. The records share no
 * state with each other, and loading one leaves the others as they are.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Pets;

/// <summary>What the analytics hear about a meal.</summary>
public sealed record Tracking_FoodSpent(int AmountSpent, int PreviousFood, int CurrentFood);

/// <summary>Stores when the pets were fed last. It is the same time for all, since they eat together.</summary>
public sealed class KLVPetsStatus() : EventProgression(PREF_KLVPETS_STATUS)
{
    const string PREF_KLVPETS_STATUS = "klvpets_status", KEY_LAST_FED_TIME = "lastFed";

    public DateTime LastFedUtcTime { get; set; }

    public override void LoadFromJSON()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(PREF_KLVPETS_STATUS)));
        // Without a stored time the property stays as it is. On a new object that is
        // DateTime.MinValue, so the last meal then lies far in the past.
        if (stored.Contains(KEY_LAST_FED_TIME))
        {
            var yesterday = DateTimeCheat.UtcNow.AddDays(-1);
            LastFedUtcTime = VLMDateTime.Parse(stored.GetString(KEY_LAST_FED_TIME), yesterday);
        }
    }

    public override void SaveToJSON() => Write(PREF_KLVPETS_STATUS, new Dictionary<string, object?>
    {
        [KEY_LAST_FED_TIME] = VLMDateTime.SerializeInvariant(LastFedUtcTime),
    });
}

/// <summary>
/// Food starts at 10 and keeps that until a stored record replaces it, so a player without a record
/// has 10, not 0. A stored 35 gives 35, not 45.
/// </summary>
public sealed class LifetimeTracking() : EventProgression(PREF_LIFETIME_TRACKING)
{
    const string PREF_LIFETIME_TRACKING = "klvpet_lifetime_tracking", KEY_FOOD = "food";

    /// <summary>All the food that the player ever got.</summary>
    public int Food { get; set; } = 10;

    public override void LoadFromJSON()
    {
        if (Json.ReadObject(Stage.Settings.GetString(PREF_LIFETIME_TRACKING)) is { } stored)
            Food = new JsonDictionary(stored).GetInt(KEY_FOOD);
    }

    public override void SaveToJSON() =>
        Write(PREF_LIFETIME_TRACKING, new Dictionary<string, object?> { [KEY_FOOD] = Food });
}

/// <summary>
/// Remembers whether a pet has brought an alphabet tile to this level, and whether the player got it.
/// </summary>
public sealed class LevelTracking() : EventProgression(PREF_PET_LEVEL_TRACKING)
{
    const string PREF_PET_LEVEL_TRACKING = "klvpet_level";
    const string KEY_HAS_BONUS_ALPHABET_TILE = "has_bonus_alphabet_tile";
    const string KEY_GAINED_ALPHABET_TILE = "gained_alphabet_tile";
    const string KEY_HAS_ALPHABET_TILE_IN_LEVEL = "has_alphabet_tile_in_level";

    public bool HasBonusAlphabetTile { get; set; }
    public bool GainedBonusAlphabetTile { get; set; }
    public bool HasAlphabetTileInLevel { get; set; }

    public override void LoadFromJSON()
    {
        // Unlike the other two records, this one assigns its flags without first checking that
        // something is stored, so a load drops whatever they held before.
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(PREF_PET_LEVEL_TRACKING)));
        HasBonusAlphabetTile = stored.GetBool(KEY_HAS_BONUS_ALPHABET_TILE);
        GainedBonusAlphabetTile = stored.GetBool(KEY_GAINED_ALPHABET_TILE);
        HasAlphabetTileInLevel = stored.GetBool(KEY_HAS_ALPHABET_TILE_IN_LEVEL);
    }

    public override void SaveToJSON() => Write(PREF_PET_LEVEL_TRACKING, new Dictionary<string, object?>
    {
        [KEY_HAS_BONUS_ALPHABET_TILE] = HasBonusAlphabetTile,
        [KEY_GAINED_ALPHABET_TILE] = GainedBonusAlphabetTile,
        [KEY_HAS_ALPHABET_TILE_IN_LEVEL] = HasAlphabetTileInLevel,
    });
}
