using Glyphora.Client.Storage;
using Glyphora.Client.Ui;

namespace Glyphora.Client.Levels;

public enum DifficultyMode
{
    Normal = 0,
    Challenging = 1,
}

/// <summary>What the player chose, and what was shown of it.</summary>
public sealed class DifficultySetting
{
    const string Key = "difficulty_setting";

    public DifficultyMode Mode { get; set; }

    /// <summary>The first player level to which the mode applies.</summary>
    public int StartingLevel { get; set; }

    /// <summary>The choice was offered once.</summary>
    public bool Prompted { get; set; }

    /// <summary>The first challenging level was explained.</summary>
    public bool IsFtuxSeen { get; set; }

    /// <summary>Reads what is stored. What is missing or can't be read keeps its first value.</summary>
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
        PrefsSerializationManager.SavePlayerPrefs();
    }
}

/// <summary>Whether the player wants challenging levels, and from when on.</summary>
public sealed class DifficultySettingManager
{
    const int NoStartingLevel = -1;

    public static DifficultySettingManager Instance => Stage.One<DifficultySettingManager>();

    public DifficultySetting Setting { get; } = DifficultySetting.Load();

    /// <summary>The mode was changed after the level was solved, so the next one has to be chosen anew.</summary>
    public bool DifficultyChangedOnLevelComplete { get; set; }

    /// <summary>The choice exists in English on the first level curve.</summary>
    public static bool FeatureEnabled =>
        App.GetBehavior().MetaGameBehavior.SupportsDifficultySetting && Context.Language == "en" &&
        LevelCurveHelper.IsDifficultySettingEnabled();

    public bool IsPlayingChallengingLevels
    {
        get
        {
            if (Context.Language != "en" || Setting.Mode != DifficultyMode.Challenging)
                return false;

            var level = Context.PlayerLevel;
            return PlayingLevel.CurrentGameplayMode switch
            {
                GameplayMode.CategoryPacks => true,
                GameplayMode.NormalProgression => Setting.StartingLevel != NoStartingLevel &&
                    level >= Setting.StartingLevel && level >= Context.Econ.DifficultySettingPromptLevel,
                _ => false,
            };
        }
    }

    static LevelContext Context => LevelContext.Current;

    public DifficultyMode GetMode() => Setting.Mode;

    /// <summary>The mode applies from the next level on.</summary>
    public void UpdateSetting(DifficultyMode mode)
    {
        Setting.Mode = mode;
        Setting.StartingLevel = Context.PlayerLevel + 1;
        Setting.Save();
    }

    /// <summary>2 while a challenging level is played, else 0. The golden multiplier counts it.</summary>
    public static float GetCurrentPointMultiplier() => DifficultySettingManagerGameplay.IsPlayingDifficultLevel ? 2 : 0;

    /// <summary>Offers the choice, once in the player's life.</summary>
    public void ShowOnPromptLevel()
    {
        if (Setting.Prompted)
            return;

        Setting.Prompted = true;
        Setting.Save();
        ShowDifficultySettingPopup();
    }

    public void ShowDifficultySettingPopup() => TZWindowManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>();

    public void ShowDifficultySettingPopup_Leagues() =>
        LeaguesWindowManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>();

    /// <summary>Takes the choice back where it doesn't exist any more.</summary>
    public void ReturnToNormal()
    {
        if (Setting.Mode != DifficultyMode.Normal)
            UpdateSetting(DifficultyMode.Normal);
    }
}
