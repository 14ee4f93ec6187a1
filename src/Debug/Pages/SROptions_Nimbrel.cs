/*
 * Offers the shortcuts for the picture matching game: granting a match, exploding a bomb, cutting
 * the time, completing a level or collection, and filling the treasure chest. Each option goes to
 * the controller that owns the state, and the page stores nothing. The controllers are looked up
 * at each use, and where one is missing the change is skipped and the display falls back to false,
 * 0 or "Nan". As a root page it also leads on to the daily bonus page.
 */
using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Debug;

/// <summary>Where the menu begins in the game of matching pictures.</summary>
[Page("Nimbrel", IsRoot = true, With = [typeof(FirstPages)])]
public sealed class SROptions_Nimbrel : VelmoraSROptionsParent<SROptions_Nimbrel>
{
    static NBRTreasureChestController? Chest => NBRTreasureChestController.Instance;

    [Option("Game", "Grant A Match", 100)]
    public void GrantExtraWord() => NBRBoardController.Instance?.Hack_GrantMatch();

    /// <summary>Completes the collection whose pictures are on the board.</summary>
    [Option("Collections", "Complete Collection", 101)]
    public void CompleteCollection()
    {
        // The level being played supplies the index of the collection, so without a current level
        // nothing is completed.
        if (NBRGameplayController.Instance?.CurrentLevel is { } level)
            NBRCollectionsManager.Instance?.HACK_CompleteCollection(level.ImageSetIndex);
    }

    [Option("Game", "We Have Explosion", 102)]
    public void GrantExplosion() => NBRGameplayController.Instance?.QA_HACK_ExplodeBomb();

    [Option("Game", "Set 5 secs remaining", 103)]
    public void TimeRemaing5() => NBRGameplayController.Instance?.QA_HACK_SetTime(5);

    /// <summary>
    /// Goes through HackBehavior.Current, not through the gameplay controller that the neighbouring
    /// options use.
    /// </summary>
    [Option("Game", "Complete Level", 105)]
    public void CompleteLevel() => HackBehavior.Current.Hack_CompleteLevelBehavior();

    [Option("Game", "Force bombs (lvl>30)", 106)]
    public bool ForceBomb
    {
        get => NBRDataController.Instance?.HackForceBombs == true;
        set
        {
            if (NBRDataController.Instance is { } data)
                data.HackForceBombs = value;
        }
    }

    [Option("Game", "Daily Bonus", 113)]
    public void DailyBonus() => Open<SROptions_DailyBonus>();

    [Option("Game", "Current Level Info", 113)]
    public void DisplayLevelInfo() => View("Current Level Info", SRDebugger_Instantiator.GetGameLevelInfo);

    [Option("Chest Reward", "Rewards: ", 200)]
    public string ChestRewards => $"{Chest?.TotalRewards ?? 0}";

    [Option("Chest Reward", "+1 Chest Reward", 201)]
    public void AddChestReward() => Chest?.AddChestReward(1);

    /// <summary>
    /// Shows the stars collected against the number the economy data requires: 40 stars with a
    /// requirement of 100 read "40/100". The text "Nan" means that there is no chest controller.
    /// </summary>
    [Option("Chest Reward", "Progress: ", 202)]
    public string ChestProgress => Chest is { } chest
        ? $"{chest.CurrentStars}/{NBRDataController.Econ.ChestStarReq}"
        : "Nan";

    [Option("Chest Reward", "+100 stars", 203)]
    public void AddStars() => Chest?.AddStarProgress(100);

    /// <summary>
    /// The flag is static on DebugBanner, so this works without a controller.
    /// </summary>
    [Option("Debug", "Debug Banner", 302)]
    public bool Show
    {
        get => DebugBanner.IsShown;
        set => DebugBanner.IsShown = value;
    }
}
