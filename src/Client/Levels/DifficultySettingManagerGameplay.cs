using Glyphora.Client.Ui;

namespace Glyphora.Client.Levels;

/// <summary>
/// Stands in the game scene and pays the golden currency that a challenging level earns a second time. The scene tells
/// it when the board has loaded a level and when that level is solved.
/// </summary>
public sealed class DifficultySettingManagerGameplay : MonoSingleton<DifficultySettingManagerGameplay>
{
    public static bool IsPlayingDifficultLevel => Instance?.CurrentPlayingLevel is { IsChallengingLevel: true };

    /// <summary>What the level in play has earned for its difficulty so far.</summary>
    public static int ApplesFromDifficulty => Instance?.CurrentPlayingLevel?.GoldenApplesExtraDifficulty ?? 0;

    public GameLevel? CurrentPlayingLevel { get; private set; }

    /// <summary>The level-complete popup shows <see cref="GoldenApplesAward"/>.</summary>
    public bool ShouldShowGoldenApplesBonus { get; private set; }

    public int GoldenApplesAward { get; private set; }

    static DifficultySettingManager Manager => DifficultySettingManager.Instance;

    public void OnLevelLoaded(GameLevel level)
    {
        if (!DifficultySettingManager.FeatureEnabled)
            return;

        CurrentPlayingLevel = level;
        ShouldShowGoldenApplesBonus = false;
        if (level.IsChallengingLevel && !Manager.Setting.IsFtuxSeen)
        {
            Manager.Setting.IsFtuxSeen = true;
            Manager.Setting.Save();
            DifficultySettingUIController_Game.Instance?.ShowTooltip();
        }

        if (LevelContext.Current.PlayerLevel == LevelContext.Current.Econ.DifficultySettingPromptLevel)
            Manager.ShowOnPromptLevel();
    }

    /// <summary>A word of a streak earned golden currency: on a challenging level it counts again at the end.</summary>
    public void AwardExtraApples(int amount)
    {
        if (IsPlayingDifficultLevel)
            CurrentPlayingLevel!.GoldenApplesExtraDifficulty += amount;
    }

    public void OnLevelComplete(GameLevel level)
    {
        // Where the golden multiplier exists, it counts the difficulty instead.
        if (App.GetBehavior().MetaGameBehavior.SupportsGoldenMultiplierManager ||
            !DifficultySettingManager.FeatureEnabled || !IsPlayingDifficultLevel ||
            !Manager.Setting.IsFtuxSeen || ApplesFromDifficulty == 0)
            return;

        GoldenApplesAward = ApplesFromDifficulty;
        level.GoldenApplesExtraDifficulty = GoldenApplesAward;
        ShouldShowGoldenApplesBonus = true;
        GoldenApplesManager.CreditBalance(GoldenApplesAward, source: "", ignoreSubscriptionBonus: true,
            skipTracking: true);
    }
}

/// <summary>Stands on the title of the game scene and explains the first challenging level there.</summary>
public sealed class DifficultySettingUIController_Game : MonoSingleton<DifficultySettingUIController_Game>
{
    public void ShowTooltip() =>
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(Object,
            Localization.Localize("difficulty_tooltip", "A challenging level: rarer words, more #currency_l!"),
            topToolTip: false);
}

/// <summary>Shows the mode on the clubs' screen, once the player may choose it.</summary>
public sealed class DifficultySettingUIController_Leagues : MonoSingleton<DifficultySettingUIController_Leagues>
{
    /// <summary>Posted when the player has changed the mode.</summary>
    public const string UPDATE_DIFFICULTY_SETTING_ICON = "UpdateDifficultySettingIcon_Leagues";

    /// <summary>All that tells of the difficulty, and in it what shows for each mode.</summary>
    public required SceneObject DifficultySettingGroup { get; init; }
    public required SceneObject NormalDifficulty { get; init; }
    public required SceneObject ChallengingDifficulty { get; init; }

    protected override void InitMonoSingleton()
    {
        NotificationCenter.DefaultCenter.AddObserver(this, UPDATE_DIFFICULTY_SETTING_ICON);
        DifficultySettingGroup.IsOn =
            LevelContext.Current.PlayerLevel >= LevelContext.Current.Econ.DifficultySettingPromptLevel;
        UpdateDifficultySettingIcon_Leagues();
    }

    /// <summary>Called by the message bus.</summary>
    void UpdateDifficultySettingIcon_Leagues()
    {
        var isNormal = DifficultySettingManager.Instance.GetMode() == DifficultyMode.Normal;
        NormalDifficulty.IsOn = isNormal;
        ChallengingDifficulty.IsOn = !isNormal;
    }
}
