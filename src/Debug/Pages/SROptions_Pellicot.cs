namespace Glyphora.Debug;

/// <summary>Where the menu begins in the games with a crossword.</summary>
[Page("Pellicot", IsRoot = true, With = typeof(Reels))]
public sealed class SROptions_Pellicot : RootPage<SROptions_Pellicot>
{
    static HackBehavior Hacks => HackBehavior.Current;

    [Option("Logs", "Copy Client Errors")]
    public void CopyErrors() => CopyClientErrors();

    [Option("Logs", "Share Client Errors")]
    public void ShareErrors() => ShareClientErrors();

    [Option(order: 0)]
    public void General() => Open<SROptions_General>();

    [Option("", "Player", 1)]
    public void PlayerCheats() => Open<SROptions_Player>();

    [Option("", "Date & Time", 2)]
    public void DateTime() => Open<SROptions_DateTime>();

    [Option(order: 3)]
    public void Store() => Open<SROptions_Store>();

    [Option(order: 4)]
    public void Ads() => Open<SROptions_Ads>();

    [Option("", "Game of the Day", 4)]
    public void GameOfTheDayMenu() => OpenGameOfTheDay();

    [Option("", "UIs", 5)]
    public void GenericUIs() => Open<SROptions_UIs>();

    [Option("QA Hacks", "Leagues Hacks", 6)]
    public void LeaguesHacks() => Open<SROptions_Leagues>();

    [Option("QA Hacks", "Alphabetv2 Hacks", 8)]
    public void ToggleAlphabetHacks() => Open<SROptions_Alphabet>();

    [Option("Features", "The Library", 26)]
    public void ShowTheLibraryHacks() => Open<SROptions_TheLibrary>();

    [Option("Features", "Pets", 27)]
    public void ShowKLVPetsHacks() => Open<SROptions_KLVPets>();

    [Option("Features", "Tournaments", 28)]
    public void ShowTournamentsHacks() => Open<SROptions_Tournaments>();

    [Option("Features", "Daily Chest Rewards", 28)]
    public void ShowDailyChestRewards() => Open<SROptions_DailyChestRewards>();

    [Option("Features", "Gift Reward Test", 30)]
    public void ShowTZGiftRewardPopupTest() => TestGiftReward();

    [Option("Game", "Grant A Word", 100)]
    public void GrantExtraWord() => WordRegion.Instance?.Hack_GrantWord();

    [Option("Game", "Complete Level", 105)]
    public void CompleteLevel() => Hacks.Hack_CompleteLevelBehavior();

    [Option("Game", "Complete Chapter", 106)]
    public void CompleteChapter() => Hacks.Hack_CompleteChapterBehavior();

    [Option("Game", "Current Level Info", 110)]
    public void DisplayLevelInfo() => View("Current Level Info", SRDebugger_Instantiator.GetGameLevelInfo);

    [Option("Game", "Current Level Tracking", 111)]
    public void DisplayLevelTracking() =>
        View("Current Level Tracking", SRDebugger_Instantiator.GetGameLevelTrackingInfo);

    [Option("Tap to reveal spaces", "Enabled", 115)]
    public bool ToggleTapToRevealSpace
    {
        get => WordRegion.HackTapToReveal;
        set => WordRegion.HackTapToReveal = value;
    }

    [Option("Game", "Extra Required Words HUD", 201)]
    public void ExtraReqWordsHUD() => View("Extra Required Words HUD", SRDebugger_Instantiator.GetWordsInfo);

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

    [Option("Debug", "Dynamic Log Banner", 302)]
    public bool Show
    {
        get => DebugBanner.IsShown;
        set => DebugBanner.IsShown = value;
    }
}
