namespace Glyphora.Client;

/// <summary>Manages the player's choice between normal and challenging levels.</summary>
public sealed class DifficultySettingManager
{
    const int NoStartingLevel = -1;

    public static DifficultySettingManager Instance => Stage.One<DifficultySettingManager>();

    public DifficultySetting Setting { get; } =
        SavedRecords.Keep(DifficultySetting.Key, DifficultySetting.Load(), setting => setting.Save());

    /// <summary>Whether the player has this choice. It exists only in English and on the first level curve.</summary>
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

    /// <summary>
    /// Changes the mode from the next level on. Between two levels, that is the player's current one.
    /// </summary>
    public void UpdateSetting(DifficultyMode mode)
    {
        var isBetweenLevels = PlayingLevel.GetLevel(GameplayMode.NormalProgression) is { Completed: true };
        Setting.Mode = mode;
        Setting.StartingLevel = Context.PlayerLevel + (isBetweenLevels ? 0 : 1);
    }

    /// <summary>2 while a challenging level is played, else 0. The golden multiplier adds it.</summary>
    public static float GetCurrentPointMultiplier() => DifficultySettingManagerGameplay.IsPlayingDifficultLevel ? 2 : 0;

    /// <summary>Offers the choice, if that was never done.</summary>
    public void ShowOnPromptLevel()
    {
        if (!Setting.Prompted)
            ShowDifficultySettingPopup()?.WhenSeen(() => Setting.Prompted = true);
    }

    public TZDifficultySettingPopup? ShowDifficultySettingPopup() =>
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>();

    public void ShowDifficultySettingPopup_Leagues() =>
        LeaguesWindowManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>();

    /// <summary>Returns to normal levels for players who no longer have the choice.</summary>
    public void ReturnToNormal()
    {
        if (Setting.Mode != DifficultyMode.Normal)
            UpdateSetting(DifficultyMode.Normal);
    }
}
