using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.KeyToRiches;

public partial class KeyToRichesEventHandler
{
    /// <summary>What is stored of one run of the event.</summary>
    public sealed class EventProgress
    {
        const string Key = "keyToRichesData";

        [JsonPropertyName("id")] public int Id { get; set; }
        [JsonPropertyName("keyCount")] public int KeyCount { get; set; }

        /// <summary>Levels since the last one with a key; 0 on such a level.</summary>
        [JsonPropertyName("levelsCounter")] public int LevelsCounter { get; set; }

        // This level's key: taken, pushed off its word, or lying at this place.
        [JsonPropertyName("collected")] public bool Collected { get; set; }
        [JsonPropertyName("skipped")] public bool Skipped { get; set; }
        [JsonPropertyName("keyWordIndex")] public int KeyWordIndex { get; set; } = -1;
        [JsonPropertyName("cellIndex")] public int CellIndex { get; set; } = -1;

        [JsonPropertyName("keyFtuxShown")] public bool KeyFtuxShown { get; set; }
        [JsonPropertyName("eventButtonFtuxShown")] public bool EventButtonFtuxShown { get; set; }

        /// <summary>The record of this run. That of another run ends with it.</summary>
        public static EventProgress Of(int id) =>
            Json.Read<EventProgress>(CPlayerPrefs.GetString(Key, "{}")) is { } stored && stored.Id == id
                ? stored
                : new() { Id = id };

        public void Save() => CPlayerPrefs.SetString(Key, Json.Write(this));
    }
}
