/*
 * Forms the root of the options menu: most entries open another page, some show a text through
 * View, and a few act on the game at once. Being the root matters in OptionsTab, which gives such
 * a page no Back button. Where there are minigames, it also mixes their options in and sorts all
 * by order. WordGame is named in With, and it uses the group names Features and Game too, so
 * orders in both classes should be chosen together.
 */
namespace Glyphora.Debug;

/// <summary>Where the menu begins in most products.</summary>
[Page("Glyphora", IsRoot = true, With = [typeof(WordGame)])]
public sealed class VelmoraSROptionsMain : RootPage<VelmoraSROptionsMain>
{
    /// <summary>
    /// Read again at each use, so a press reaches the behavior that is current at that moment.
    /// </summary>
    static HackBehavior Hacks => HackBehavior.Current;

    [Option(order: 0)]
    public void General() => Open<SROptions_General>();

    [Option(order: 3)]
    public void Player() => Open<SROptions_Player>();

    [Option("", "Date & Time", 11)]
    public void DateTime() => Open<SROptions_DateTime>();

    /// <summary>
    /// During a minigame the press does nothing, and no message tells the tester so.
    /// </summary>
    [Option(order: 21)]
    public void Store()
    {
        if (SceneDictator.GetActiveSceneType() != SceneType.Minigame)
            Open<SROptions_Store>();
    }

    [Option(order: 22)]
    public void Ads() => Open<SROptions_Ads>();

    [Option("", "Game of the Day", 22)]
    public void GameOfTheDay() => OpenGameOfTheDay();

    [Option(order: 23)]
    public void UIs() => Open<SROptions_UIs>();

    [Option(order: 24)]
    public void Events() => Open<SROptions_GameEvents>();

    [Option(order: 25)]
    public void FInviter() => Open<SROptions_FriendInviter>();

    /// <summary>
    /// After OptionsTab has sorted a root page, a card stands where the lowest order of its group
    /// falls. Here Features begins at 26 and Game at 107, so Features comes first.
    /// </summary>
    [Option("Features", "Challenge Words", 26)]
    public void ShowChallengeWords() => Open<SROptions_ChallengeWords>();

    [Option("Features", "Tournaments v2", 28)]
    public void ShowTournaments2() => Open<SROptions_Tournaments2>();

    [Option("Features", "Daily Chest Rewards", 29)]
    public void ShowDailyChestRewards() => Open<SROptions_DailyChestRewards>();

    /// <summary>
    /// Needs no page of its own: the method is handed to View, which shows its text under the
    /// title.
    /// </summary>
    [Option("Features", "Top Up Quick By Info", 35)]
    public void TopUpQuickBuyHUD() => View("Top Up Info", SRDebugger_Instantiator.GetTopUpQuickBuyInfo);

    [Option("Features", "Correct Spell Info", 36)]
    public void CorrectSpellHUD() => View("Correct Spell Info", SRDebugger_Instantiator.GetCorrectSpellInfo);

    [Option("Features", "Jigsaw Puzzle", 37)]
    public void ShowJigsaw() => Open<SROptions_Jigsaw>();

    [Option("Game", "Restart Level", 107)]
    public void RestartLevel() => Hacks.Hack_RestartLevel();

    [Option("Game", "Daily Challenge", 112)]
    public void DailyChallenge() => OpenDailyChallenge();

    [Option("Game", "Daily Bonus", 113)]
    public void DailyBonus() => Open<SROptions_DailyBonus>();

    [Option("Game", "Levels Skipped", 114)]
    public void LevelsSkipped() => View("Levels Skipped", SRDebugger_Instantiator.GetLevelsSkippedInfo);

    [Option("Game", "Piggy Bank", 115)]
    public void PiggyBank() => Open<SROptions_PiggyBank>();

    [Option("Game", "Prize Balloon", 116)]
    public void PrizeBalloon() => Open<SROptions_PrizeBalloon>();

    [Option("Game", "Bonus Games", 202)]
    public void BonusGames() => Open<SROptions_BonusGames>();

    /// <summary>
    /// The group text serves as the heading of a card, and the label reads "Disabled: on" when the
    /// parser's flag is true. Order 114 is also that of Levels Skipped, but the differing group
    /// keeps the two on separate cards.
    /// </summary>
    [Option("Disable Extra -> Required", "Disabled", 114)]
    public bool ToggleExtraRequiredFeature
    {
        // The flag lives in the parser, so a change made elsewhere shows up at the next refresh.
        get => KLVDataParser.Instance.QAHACK_NoExtraRequired;
        set => KLVDataParser.Instance.QAHACK_NoExtraRequired = value;
    }
}
