/*
 * Answers what features ask about the product, with one class for matters outside a level and one
 * for those inside it. GameBehavior creates both as a pair in its default case, so a change here
 * also reaches products that have no case there. Callers get them through App.GetBehavior(). Fixed
 * switches stand beside answers worked out on each read, such as tutorial levels, tracking names
 * and whether the scene allows advertisements.
 */
using Glyphora.Client.Features.Leaderboard;
using Glyphora.Client.Features.Milestones;
using Glyphora.Client.Features.Offers;

namespace Glyphora.Client;

/// <summary>Glyphora, and every product that has no class of its own.</summary>
public class KLVMetaGameBehavior : MetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsEvents => true;
    public override bool SupportsTrifoldSaleOffers => true;
    public override bool SupportsProgressiveSaleEvent => true;
    public override bool SupportsFreeLetterReward => true;
    public override bool SupportsChallengeFLyout => true;

    // Daily features and prompts
    public override bool DailyChallengeSupported => true;
    public override bool SupportsDailyChallengeTutorial => true;
    public override bool SupportsDailyChallengeDisplayAndNavigationUpdate => true;
    public override bool StoryModeSupported => true;
    public override bool SupportsFriendInviter => true;
    public override bool SupportsRestoreProgression => true;
    public override bool SupportsNotificationLifecylce => true;

    // Game modes and collections
    public override bool SupportsCategoryLevelPacks => true;
    public override bool SupportsPets => true;
    public override bool SupportsAlphabet => true;
    public override bool SupportsTournaments => true;

    // Board, hints and tutorials
    public override bool SupportsExtraWordsList => true;
    public override bool SupportsDifficultySetting => true;
    public override bool SupportsNonAlphabeticalOrder => true;
    public override bool SupportsTokenizedHints => true;
    public override bool SupportsFreeHints => false;
    public override bool ShowV2HintTutorial => true;
    public override bool ShowV2PickerHintTutorial => true;
    public override bool SkipTutorialEligible => false;

    // Store, currencies and subscriptions
    public override bool StoreCoinCategoryAscendingOrder => true;

    // Ads
    public override bool SupportAdsControlV2 => true;
    public override float AdsDisplayValueMultiplier => 1.2f;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;
    public override bool SupportsLocalization => true;
    public override bool SupportsQuickPlayLogic => true;

    /// <summary>
    /// Equal to the default in MetaGameBehavior, so a change made only there would not reach this
    /// class.
    /// </summary>
    public override int FTUXLevel => 1;
    /// <summary>
    /// This and the two levels below come from the economy settings on each read, so no copy is
    /// kept here that could go stale.
    /// </summary>
    public override int HintTutorialLevel => App.GetGameEcon().HintTutorialLevelV2;
    public override int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevelV2;
    public override int PickerHintUnlockLevel => App.GetGameEcon().HintPickerUnlockLevelV2;

    /// <summary>
    /// The active scene is looked up on each read. Any scene other than these three, such as one of
    /// an event, gives false.
    /// </summary>
    public override bool AdsAllowedByScene =>
        GetActiveSceneType() is SceneType.Lobby or SceneType.Game or SceneType.Minigame;

    public override decimal PlayerInitialCoins => TZWelcomeGiftManager.INITIAL_COIN;

    public override string RemoteAssetsURL => "/files/Glyphora/";

    public override string LeaguesBenefitsDescription =>
        Localization.Localize("league_benefit_info1", "Free Coins each day when earning first Vududo Vireru.");

    public override IReadOnlyList<string> GetSupportedLanguageNames() => ["en", "es", "fr", "de"];

    public override string GetGoldenAppleNameForGame() => Localization.Localize("golden_apples", "Vududo Vireru");

    public override string GetGoldenAppleNameForGameUpper() =>
        Localization.Localize("golden_apples_upper", "VUDUDO VIRERU");

    public override string GetTitleFormat() => StuddedTitle;

    public override string GetUrlSharePrefix() => ShareLink("/word/invite?");

    /// <summary>
    /// A challenge stage goes before the player's level, which is sent as text: level 12 becomes
    /// "12". A minigame makes no difference here, although it does for the name below.
    /// </summary>
    public override string GetLevelForTracking() => ChallengeStage ?? $"{App.Player.Level}";

    /// <summary>
    /// Tries the minigame's name, the challenge word, the word of the pack in play and last
    /// LevelWord. The parentheses are needed because ?? binds more tightly than the conditional
    /// operator. A pack whose level isn't found gives an empty text and doesn't fall back to
    /// LevelWord.
    /// </summary>
    public override string GetLevelNameForTracking() => Minigame?.CurrentMinigameName ?? ChallengeWord ??
        (LevelContext.Current.PackInPlay is { CurrentPackId: { } pack }
            ? PlayingLevel.GetLevel(GameplayMode.CategoryPacks, pack)?.Word ?? ""
            : LevelWord);

    public override void WildWeekedOnContinue() => PlayGame();

    public override void InjectGameSpecificGlobals(Dictionary<string, object?> globals)
    {
        // The same expression stands in both level reports of MainController. The three values
        // agree only as long as they are changed together.
        globals["Level Generation"] = (int)LevelCurveHelper.GetLCS() - 1;
        TZLeaderboardManager.Instance?.AppendGlobals(globals);
        globals["Welcome Gift Awarded"] = TZWelcomeGiftManager.HasWelcomeGiftAwarded;
        NewUserMilestonesManager.Instance?.AppendGlobals(globals);
    }

    // Glyphora needs no levels from the server: all of them come with the game.
    public override void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) { }
    public override void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) { }
}

/// <summary>
/// Adds Glyphora's answers to the hint handling it inherits from TZGameplayBehavior, whose click
/// methods it leaves as they are.
/// </summary>
public class KLVGameplayBehavior : TZGameplayBehavior
{
    /// <summary>
    /// Makes EndDemo in the base class tell the board to end the demonstration after a hint or
    /// picker press. Where this stays false, that call is skipped.
    /// </summary>
    public override bool DemoPopupEnabled => true;
    public override bool UseNewLevelGen => WordApp.LevelGenVersionToUse == WordApp.Generator;
    /// <summary>
    /// Asks the other object of the pair through App, so the answer follows whichever
    /// MetaGameBehavior is set there.
    /// </summary>
    public override bool IsPlayingNormalGameplay => App.GetBehavior().MetaGameBehavior.InNormalGameMode;
    public override string GetExtraReqWordsInfo => WordRegion.Debug_GetExtraRequiredWordsInfo();

    /// <summary>
    /// Percent gives a whole number, so 0.65 becomes 65. The number stands in front of the
    /// translated word, whereas the base method lets the translation place it by {0}.
    /// </summary>
    public override string StoreBonusAmountText(decimal fraction) =>
        $"{Percent(fraction)}% {Localization.Localize("more_upper", "MORE")}";
}
