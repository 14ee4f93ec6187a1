/*
 * Gathers the entries to the feature pages of the crossword games and holds no state or game logic
 * of its own. Most options open another page by its type, so a page must exist as a class before
 * it can be linked here. The infinity mode option shows a text view instead.
 */
namespace Glyphora.Debug;

/// <summary>Where the menu begins in the games with a crossword.</summary>
[Page("Pellicot", IsRoot = true, With = [typeof(WordGame), typeof(FirstPages), typeof(Reels)])]
public sealed class SROptions_Pellicot : RootPage<SROptions_Pellicot>
{
    /// <summary>
    /// Uses its own helper and not Open with a page type, as Daily Challenge does further down.
    /// </summary>
    [Option("", "Game of the Day", 4)]
    public void GameOfTheDayMenu() => OpenGameOfTheDay();

    [Option("Features", "Tournaments", 28)]
    public void ShowTournamentsHacks() => Open<SROptions_Tournaments>();

    [Option("Features", "Daily Chest Rewards", 28)]
    public void ShowDailyChestRewards() => Open<SROptions_DailyChestRewards>();

    [Option("UI", "Infinity Mode HUD", 202)]
    public void InfinityModeInfoHUD() => View("Infinity Mode HUD", SRDebugger_Instantiator.GetInfinityModeInfo);

    [Option("Game", "Prize Balloon", 203)]
    public void PrizeBalloon() => Open<SROptions_PrizeBalloon>();

    [Option("", "Daily Challenge", 303)]
    public void DailyChallenge() => OpenDailyChallenge();

    [Option("", "Events", 304)]
    public void ShowEventHacks() => Open<SROptions_GameEvents>();

    [Option("", "FInviter", 305)]
    public void ShowFriendInviter() => Open<SROptions_FriendInviter>();
}
