namespace Glyphora.Client;

public enum DifficultyMode
{
    Normal = 0,
    Challenging = 1,
}

/// <summary>The difficulty that the player has chosen, and whether the choice was offered and explained.</summary>
public sealed class DifficultySetting
{
    public const string Key = "difficulty_setting";

    public DifficultyMode Mode { get; set; }

    /// <summary>The first player level to which the mode applies.</summary>
    public int StartingLevel { get; set; }

    /// <summary>Whether the choice was offered to the player.</summary>
    public bool Prompted { get; set; }

    /// <summary>Whether the player has seen the explanation on the first challenging level.</summary>
    public bool IsFtuxSeen { get; set; }

    /// <summary>Reads the stored choice. What is missing or can't be read gets its default.</summary>
    public static DifficultySetting Load()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key)));
        var status = stored.GetJsonDictionary("feature_status");
        return new DifficultySetting
        {
            Mode = Enum.TryParse<DifficultyMode>(stored.GetString("mode"), out var mode) && Enum.IsDefined(mode)
                ? mode
                : DifficultyMode.Normal,
            StartingLevel = stored.GetInt("starting_level"),
            Prompted = status?.GetBool("feature_prompted") ?? false,
            IsFtuxSeen = status?.GetBool("feature_isFtuxSeen") ?? false,
        };
    }

    public void Save()
    {
        Stage.Settings.SetString(Key, Json.Write(new Dictionary<string, object>
        {
            ["mode"] = Mode.ToString(),
            ["starting_level"] = StartingLevel,
            ["feature_status"] = new Dictionary<string, object>
            {
                ["feature_prompted"] = Prompted,
                ["feature_isFtuxSeen"] = IsFtuxSeen,
            },
        }));
    }
}
