using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.KeyToRiches;

public partial class KeyToRichesEventHandler
{
    /// <summary>What is stored about one run of the event.</summary>
    public sealed class EventProgress
    {
        const string Key = "keyToRichesData";

        [JsonPropertyName("id")] public int Id { get; set; }

        /// <summary>The keys that were won, without those that were bought.</summary>
        [JsonPropertyName("keyCount")] public int KeyCount { get; set; }

        /// <summary>Levels since the last one with a key; 0 on such a level.</summary>
        [JsonPropertyName("levelsCounter")] public int LevelsCounter { get; set; }

        // The key in the current level: whether the player has collected or lost it, or else where it lies.
        [JsonPropertyName("collected")] public bool Collected { get; set; }
        [JsonPropertyName("skipped")] public bool Skipped { get; set; }
        [JsonPropertyName("keyWordIndex")] public int KeyWordIndex { get; set; } = -1;
        [JsonPropertyName("cellIndex")] public int CellIndex { get; set; } = -1;

        [JsonPropertyName("lastProgress")] public int LastProgressTimestamp { get; set; }

        [JsonPropertyName("keyFtuxShown")] public bool KeyFtuxShown { get; set; }
        [JsonPropertyName("eventButtonFtuxShown")] public bool EventButtonFtuxShown { get; set; }

        /// <summary>
        /// The stored progress of this run, or a new one. The progress of another run isn't needed any more.
        /// </summary>
        public static EventProgress Of(int id)
        {
            var stored = Json.Read<EventProgress>(CPlayerPrefs.GetString(Key, "{}"));
            return SavedRecords.Keep(
                Key,
                stored?.Id == id ? stored : new() { Id = id },
                progress => CPlayerPrefs.SetString(Key, Json.Write(progress)));
        }
    }
}
