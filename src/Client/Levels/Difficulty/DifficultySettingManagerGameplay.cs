using Glyphora.Client.Features.GoldenMultiplier;

namespace Glyphora.Client;

/// <summary>
/// Pays golden apples a second time on a challenging level. The game scene tells it when a level is loaded and when it
/// is solved.
/// </summary>
public sealed class DifficultySettingManagerGameplay : MonoSingleton<DifficultySettingManagerGameplay>
{
    public static bool IsPlayingDifficultLevel => Instance?.CurrentPlayingLevel is { IsChallengingLevel: true };

    /// <summary>The apples that the current level has earned for its difficulty so far.</summary>
    public static int ApplesFromDifficulty => Instance?.CurrentPlayingLevel?.GoldenApplesExtraDifficulty ?? 0;

    public GameLevel? CurrentPlayingLevel { get; private set; }

    /// <summary>Whether the window after the level shows <see cref="GoldenApplesAward"/>.</summary>
    public bool ShouldShowGoldenApplesBonus { get; private set; }

    /// <summary>Whether this is the player's first challenging level, on which a tip explains the difficulty.</summary>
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
            DifficultySettingUIController_Game.Instance?.ShowTooltip(seen: () => Manager.Setting.IsFtuxSeen = true);

        if (LevelContext.Current.PlayerLevel == LevelContext.Current.Econ.DifficultySettingPromptLevel)
            Manager.ShowOnPromptLevel();
    }

    /// <summary>
    /// Called when a word has earned golden apples. On a challenging level, they are paid again at the end.
    /// </summary>
    public void AwardExtraApples(int amount)
    {
        if (IsPlayingDifficultLevel)
            CurrentPlayingLevel!.GoldenApplesExtraDifficulty += amount;
    }

    public void OnLevelComplete(GameLevel level)
    {
        // If there is a golden multiplier, the difficulty counts there.
        if (GoldenMultiplierManager.IsAvailable ||
            !DifficultySettingManager.FeatureEnabled || !IsPlayingDifficultLevel || ApplesFromDifficulty == 0)
            return;

        GoldenApplesAward = ApplesFromDifficulty;
        level.GoldenApplesExtraDifficulty = GoldenApplesAward;
        ShouldShowGoldenApplesBonus = true;
        GoldenApplesManager.CreditBalance(GoldenApplesAward, source: "", ignoreSubscriptionBonus: true,
            skipTracking: true);
    }
}
