using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>The player's progress in one run of the event.</summary>
public sealed class WordHuntProgress
{
    const string Key = "wordHuntData", CACHE_COLLECTED_WORDS_KEY = "cache_col_words";

    [JsonPropertyName("id")] public int? Id { get; init; }

    [JsonPropertyName("collected")] public List<string> Collected { get; init => field = value ?? []; } = [];

    /// <summary>The level in which the last wanted word was found.</summary>
    [JsonPropertyName("lastColAt")] public int LastColAt { get; set; } = App.Player.Level - 1;

    [JsonPropertyName("ftuxShown")] public bool FtuxShown { get; set; }

    public bool EvtBtnFtuxShown { get; set; }

    [JsonPropertyName("rewCollected")] public bool RewCollected { get; set; }

    /// <summary>The words that the player has found in this level. They count when the level is finished.</summary>
    [JsonIgnore] public List<string> LevelCache { get; } = [];

    public static WordHuntProgress? Stored => Json.Read<WordHuntProgress>(CPlayerPrefs.GetString(Key));

    /// <summary>The stored progress of a run, or a new one. Nothing is taken over from another run.</summary>
    public static WordHuntProgress Of(int run)
    {
        var progress = Stored;
        if (progress?.Id == run)
            progress.LevelCache.AddRange(PlainLists.GetTexts(CACHE_COLLECTED_WORDS_KEY));
        else
            progress = new() { Id = run };
        SavedRecords.Keep(
            CACHE_COLLECTED_WORDS_KEY, progress.LevelCache,
            words => PlainLists.SetTexts(CACHE_COLLECTED_WORDS_KEY, words));
        return SavedRecords.Keep(Key, progress, _ => CPlayerPrefs.SetString(Key, Json.Write(progress)));
    }
}
