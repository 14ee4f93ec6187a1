using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// Progress that is stored as one JSON object. Members that are missing or can't be read keep their values.
/// </summary>
public abstract class LightningRecord(string key) : EventProgression(key)
{
    public override void LoadFromJSON()
    {
        if (Json.ReadObject(Stage.Settings.GetString(Setting)) is { } stored)
            Take(new(stored));
    }

    public override void SaveToJSON() => Write(Setting, Members());

    public override void Delete() => DeleteKey(Setting);

    protected abstract void Take(JsonDictionary stored);

    protected abstract Dictionary<string, object?> Members();
}

/// <summary>The player's progress in one run of the event.</summary>
public sealed class LightningLevelsEventPrgress() : LightningRecord("ll_evt_prg")
{
    /// <summary>
    /// Whether the clock still has to be explained. Only one product uses this; the others explain it in each level.
    /// </summary>
    public bool IsFTUX { get; set; } = true;

    public int CompletedCount { get; set; }

    public bool Rewarded { get; set; }

    public int LastProgressTimeStamp { get; set; }

    /// <summary>Identifies the run to which this progress belongs.</summary>
    public int Timestamp { get; set; }

    /// <summary>How many levels were finished since the last lightning level began; -1 before the first one.</summary>
    public int CurrentInterval { get; set; } = -1;

    /// <summary>After how many levels the next lightning level is due.</summary>
    public int DefinedInterval { get; set; }

    public bool HasSeenPopup { get; set; }

    protected override void Take(JsonDictionary stored)
    {
        IsFTUX = stored.Find<bool>("is_ftux") ?? IsFTUX;
        CompletedCount = stored.GetInt("completed_levels", CompletedCount);
        Rewarded = stored.Find<bool>("rewarded") ?? Rewarded;
        LastProgressTimeStamp = stored.GetInt("last_prg_timestamp", LastProgressTimeStamp);
        Timestamp = stored.GetInt("timestamp", Timestamp);
        CurrentInterval = stored.GetInt("current_interval", CurrentInterval);
        DefinedInterval = stored.GetInt("defined_interval", DefinedInterval);
        HasSeenPopup = stored.Find<bool>("defined_has_seen") ?? HasSeenPopup;
    }

    protected override Dictionary<string, object?> Members() => new()
    {
        ["is_ftux"] = IsFTUX,
        ["completed_levels"] = CompletedCount,
        ["rewarded"] = Rewarded,
        ["last_prg_timestamp"] = LastProgressTimeStamp,
        ["timestamp"] = Timestamp,
        ["current_interval"] = CurrentInterval,
        ["defined_interval"] = DefinedInterval,
        ["defined_has_seen"] = HasSeenPopup,
    };
}

/// <summary>The lightning level that is being played.</summary>
public sealed class LightningLevelsLevelProgress() : LightningRecord("ll_evt_lvl_prg")
{
    public GameplayMode GameplayMode { get; set; } = GameplayMode.NormalProgression;

    /// <summary>The category pack of the level. This isn't stored.</summary>
    public int CategoryPackId { get; set; }

    public int CategoryLevel { get; set; }

    /// <summary>
    /// The seconds that were left when the clock was last started or stopped. Below 1, the level can't be resumed.
    /// </summary>
    public int CountdownInSeconds { get; set; } = -1;

    /// <summary>When the time will be up, in UTC; null while the clock stands still. This isn't stored.</summary>
    public DateTime? LightningEndingTime { get; set; }

    /// <summary>
    /// Whether lightning has struck the level. After a lost level, this stays true until the next one is due.
    /// </summary>
    public bool IsLightningStriken { get; set; }

    public bool IsLevelTooltipShown { get; set; }

    protected override void Take(JsonDictionary stored)
    {
        if (Enum.TryParse<GameplayMode>(stored.GetString("game_mode"), out var mode))
            GameplayMode = mode;
        CountdownInSeconds = stored.GetInt("countdown_sec", CountdownInSeconds);
        IsLightningStriken = stored.Find<bool>("lightning_striken") ?? IsLightningStriken;
        IsLevelTooltipShown = stored.Find<bool>("lightning_tooltip") ?? IsLevelTooltipShown;
        CategoryLevel = stored.GetInt("category_level", CategoryLevel);
    }

    protected override Dictionary<string, object?> Members() => new()
    {
        ["game_mode"] = $"{GameplayMode}",
        ["countdown_sec"] = CountdownInSeconds,
        ["lightning_striken"] = IsLightningStriken,
        ["lightning_tooltip"] = IsLevelTooltipShown,
        ["category_level"] = CategoryLevel,
    };
}
