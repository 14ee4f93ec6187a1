using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>The player's progress in one run of the event.</summary>
public sealed class WordHuntProgress
{
    const string Key = "wordHuntData", CACHE_COLLECTED_WORDS_KEY = "cache_col_words";

    /// <summary>The first byte of a stored list of texts.</summary>
    const byte TextList = 3;

    [JsonPropertyName("id")] public int? Id { get; init; }

    [JsonPropertyName("collected")] public List<string> Collected { get; init => field = value ?? []; } = [];

    /// <summary>The level in which the last wanted word was found.</summary>
    [JsonPropertyName("lastColAt")] public int LastColAt { get; set; } = App.Player.Level - 1;

    [JsonPropertyName("ftuxShown")] public bool FtuxShown { get; set; }

    public bool EvtBtnFtuxShown { get; set; }

    [JsonPropertyName("rewCollected")] public bool RewCollected { get; set; }

    /// <summary>The words that the player has found in this level. They count when the level is finished.</summary>
    [JsonIgnore] public List<string> LevelCache { get; } = [];

    /// <summary>The stored progress of a run, or a new one. Nothing is taken over from another run.</summary>
    public static WordHuntProgress Of(int run)
    {
        if (Json.Read<WordHuntProgress>(CPlayerPrefs.GetString(Key)) is { } stored && stored.Id == run)
        {
            stored.LevelCache.AddRange(ReadCache(Stage.Settings.GetString(CACHE_COLLECTED_WORDS_KEY)));
            return stored;
        }

        var fresh = new WordHuntProgress { Id = run };
        fresh.SaveData();
        return fresh;
    }

    public void SaveData()
    {
        byte[] lengths = [TextList, .. LevelCache.Select(word => (byte)word.Length)];
        Stage.Settings.SetString(
            CACHE_COLLECTED_WORDS_KEY, $"{Convert.ToBase64String(lengths)}|{string.Concat(LevelCache)}");
        CPlayerPrefs.SetString(Key, Json.Write(this));
        CPlayerPrefs.Save();
    }

    static List<string> ReadCache(string text)
    {
        var words = new List<string>();
        var bytes = new byte[text.Length];
        if (text.Split('|', 2) is [var head, var letters] && Convert.TryFromBase64String(head, bytes, out var count) &&
            bytes[..count] is [TextList, .. var lengths] && lengths.Sum(length => length) == letters.Length)
        {
            foreach (var length in lengths)
            {
                words.Add(letters[..length]);
                letters = letters[length..];
            }
        }
        else if (text != "")
            Log.Error($"Corrupt preference file for {CACHE_COLLECTED_WORDS_KEY} is not a string array");

        return words;
    }
}
