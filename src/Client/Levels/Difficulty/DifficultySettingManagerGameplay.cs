using Glyphora.Client.Features.GoldenMultiplier;

namespace Glyphora.Client;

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

    /// <summary>This is the first challenging level, which explains itself.</summary>
    public bool IsFtuxLevel { get; private set; }

    public int GoldenApplesAward { get; private set; }

    static DifficultySettingManager Manager => DifficultySettingManager.Instance;

    public void OnLevelLoaded(GameLevel level)
    {
        if (!DifficultySettingManager.FeatureEnabled)
            return;

        CurrentPlayingLevel = level;
        ShouldShowGoldenApplesBonus = false;
        IsFtuxLevel = level.IsChallengingLevel && !Manager.Setting.IsFtuxSeen;
        if (IsFtuxLevel)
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
        if (GoldenMultiplierManager.IsAvailable ||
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
