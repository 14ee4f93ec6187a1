namespace Glyphora.Client;

/// <summary>Whether the player wants challenging levels, and from when on.</summary>
public sealed class DifficultySettingManager
{
    const int NoStartingLevel = -1;

    public static DifficultySettingManager Instance => Stage.One<DifficultySettingManager>();

    public DifficultySetting Setting { get; } = DifficultySetting.Load();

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

    /// <summary>The mode applies from the next level on: after a solved one, that is the player's own.</summary>
    public void UpdateSetting(DifficultyMode mode)
    {
        var isBetweenLevels = PlayingLevel.GetLevel(GameplayMode.NormalProgression) is { Completed: true };
        Setting.Mode = mode;
        Setting.StartingLevel = Context.PlayerLevel + (isBetweenLevels ? 0 : 1);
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
