/*
 * Holds the default answers to what a product offers, as virtual properties that a derived class
 * overrides one by one. Most are constants, while those near the end are worked out from the
 * player's level, the economy settings, the current scene and the gameplay mode. Some answers feed
 * others, so an override can reach further than its own name: SupportsPets decides
 * CanAccessLimitedTimeBundles, and EventPlayerLevel decides IsEventsDisplayable. Other parts of
 * the class read them too, as when DailyChallengeSupported and SupportsCategoryLevelPacks add
 * properties to the report of spent coins.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client;

// What a product has. A feature asks before it shows, unlocks, sells or counts anything.
public partial class MetaGameBehavior
{
    // Live events, offers and goals
    public virtual bool SupportsEvents => false;
    public virtual bool CanShowGameSceneEventUpdates => true;
    public virtual bool SupportsSales => true;
    public virtual bool SupportsTrifoldSaleOffers => false;
    public virtual bool SupportsProgressiveSaleEvent => false;
    public virtual bool LTB_V2 => true;
    public virtual bool SupportsDiceRolls => false;
    public virtual bool SupportsSpins => false;
    public virtual bool SupportsBonusRewards => false;
    public virtual bool SupportsFreeLetterReward => false;
    public virtual bool SupportsNewUserMilestones => true;
    public virtual bool SupportsChallenges => true;
    public virtual bool SupportsChallengeFLyout => false;

    // Daily features and prompts
    public virtual bool DailyChallengeSupported => false;
    public virtual bool DailyChallengeRevamped => false;
    public virtual int DailyChallengeVersion => 6;
    public virtual bool SupportsDailyChallengeTutorial => false;
    public virtual bool SupportsDailyChallengeDisplayAndNavigationUpdate => false;
    public virtual bool SupportsDailyLoginRewardPopup => true;
    public virtual bool SupportsGOTDPopup => true;
    public virtual bool StoryModeSupported => false;
    public virtual bool SupportsEmailCollectPopup => true;
    public virtual bool SupportsRecommendPopup => true;
    public virtual bool SupportsFriendInviter => false;
    public virtual bool SupportsRestoreProgression => false;
    public virtual bool SupportsNotificationLifecylce => false;
    public virtual bool SupportsRecaptureNotifications => true;

    // Game modes and collections
    public virtual bool SupportsCategoryLevelPacks => false;
    /// <summary>
    /// Turning this on also opens the limited-time bundles, unless CanAccessLimitedTimeBundles is
    /// overridden as well.
    /// </summary>
    public virtual bool SupportsPets => false;
    public virtual bool SupportsAlphabet => false;
    public virtual bool SupportsLibrary => false;
    public virtual bool SupportsTournaments => false;
    public virtual bool SupportsPortraitCollection => false;
    public virtual bool SupportsWordIQ => false;
    public virtual bool SupportsGoldenMultiplierManager => false;
    /// <summary>
    /// The switch alone separates nothing: PlayerLevel, PlayerLevelHighest and PlayerStructureLevel
    /// all read App.Player.Level by default, so a product with distinct levels has to override
    /// those too.
    /// </summary>
    public virtual bool SupportsSeparatePlayerLevels => false;
    /// <summary>
    /// LoadSingleSceneGameplayScene does nothing by default, so a product that turns this on and
    /// begins levels through that method must override both.
    /// </summary>
    public virtual bool UsesSingleScene => false;
    public virtual bool LevelClearShown => false;

    // Clubs
    public virtual bool LeaguesRewardsCoins => true;
    public virtual bool PlayMusicInLeaugues => true;
    public virtual bool LeaguesContributeCostCoins => true;
    public virtual bool LeaguesMultiplierCostCoins => true;
    public virtual bool SupportsLeaguesUnlockingAnimation => false;
    public virtual bool SupportsLeaguesLowPointJoinLock => false;
    /// <summary>
    /// Hides the button on the player's own club by comparing server ids. Without club data or a
    /// club of their own, the right side is null, so a club that has an id still shows the button.
    /// The club passed in must not be null.
    /// </summary>
    public virtual bool CanShowLeaguesJoinLeagueButton(Guild club) =>
        club.ServerId != LeaguesManager.DAO?.MyGuild?.ServerId;

    // Board, hints and tutorials
    public virtual bool SupportsExtraWordsList => false;
    public virtual bool SupportExtraRequiredWords => true;
    public virtual bool SupportsWordDefinitions => true;
    public virtual bool SupportsDifficultySetting => false;
    public virtual bool ExtraWordGameplayUpdate => false;
    public virtual bool SupportsNonAlphabeticalOrder => false;
    public virtual bool SupportsTokenizedHints => false;
    public virtual bool SupportsFreeHints => true;
    public virtual bool ShowV2HintTutorial => false;
    public virtual bool ShowV2PickerHintTutorial => false;
    public virtual bool SkipTutorialEligible => true;
    public virtual bool ShowBouncingStrugglingHintTooltip => false;
    public virtual bool SupportChapterHotSwapper => false;

    // Store, currencies and subscriptions
    public virtual bool UsesModularStore => true;
    public virtual bool SupportsSubscriptions => true;
    public virtual bool SubscriptionGrantsGems => false;
    public virtual bool SupportsSilverTicketDisplay => true;
    public virtual bool CanShowGoldenTicketStoreItem => true;
    public virtual bool PurchasesAlwaysRemoveAds => true;
    public virtual bool GemsUnlocked => false;
    public virtual bool PiggyBankUsesGems => false;
    public virtual bool SuperBundleUsesGems => false;
    public virtual bool StoreCoinCategoryAscendingOrder => false;

    // Ads
    public virtual bool SupportAdsControl => true;
    public virtual bool SupportAdsControlV2 => false;
    public virtual bool SupportsAdaptiveRewardedVideoReward => true;
    public virtual bool BannerAdsSkipPlayerLevelCheck => false;
    public virtual bool CanShowUnPauseInterstitial => true;
    public virtual bool AlwaysShowAdsBanner => false;
    public virtual bool UseCustomBGForBannerAdsCam => false;
    public virtual float AdsDisplayValueMultiplier => 2;

    // Settings and sharing
    public virtual bool SupportsFeatureMenu => false;
    public virtual bool SupportsMiniSettingsPopupSoundButtons => true;
    /// <summary>
    /// While this is false, GetCurrentLanguage answers "en" without asking Localization for its
    /// current language.
    /// </summary>
    public virtual bool SupportsLocalization => false;
    public virtual bool SupportsFBConnect => false;
    public virtual bool SupportsFBShare => true;
    public virtual bool AlwaysForceReviewTracking => false;
    public virtual bool SupportsQuickPlayLogic => false;

    /// <summary>Whether the player has come far enough to see live events.</summary>
    public virtual bool IsEventsDisplayable =>
        GameEcon.IsEnabledAndLevelMet(EventPlayerLevel, App.GetGameEcon().EventsUnlockLevel);

    /// <summary>
    /// The level that IsEventsDisplayable measures against EventsUnlockLevel. Overriding it moves
    /// the gate for live events and leaves the daily bonus checks alone, since they read
    /// PlayerLevel directly.
    /// </summary>
    public virtual int EventPlayerLevel => PlayerLevel;

    /// <summary>
    /// The bound is inclusive, so the bonus is already available on the level that introduces it.
    /// With DbFtuxLevel at 5, level 4 gets neither answer, level 5 gets both this and
    /// IsDailyBonusFtuxAvailable, and level 6 gets only this one.
    /// </summary>
    public virtual bool IsDailyBonusAvailable => PlayerLevel >= App.GetGameEcon().DbFtuxLevel;

    /// <summary>Whether the player is on the level that introduces the daily bonus.</summary>
    public virtual bool IsDailyBonusFtuxAvailable => PlayerLevel == App.GetGameEcon().DbFtuxLevel;

    /// <summary>
    /// Follows SupportsPets rather than a constant, so it is false until a product turns pets on or
    /// overrides this property itself.
    /// </summary>
    public virtual bool CanAccessLimitedTimeBundles => SupportsPets;

    /// <summary>Whether an ordinary level is on the board, not one of a special mode.</summary>
    public virtual bool InNormalGameMode => SceneDictator.IsInGameScene &&
        PlayingLevel.CurrentGameplayMode == GameplayMode.NormalProgression &&
        TavroEventsController.Instance?.ActivelyPlayingEventGameMode() != true;

    /// <summary>
    /// The popup is due as soon as the count reaches the interval: with an interval of 3, a count
    /// of 2 says no and 3 says yes. An interval of 0 allows it at a count of 0 too.
    /// </summary>
    public virtual bool ShouldShowLTBPopup(int levelsSincePopup, int interval) => levelsSincePopup >= interval;

    /// <summary>
    /// The default ignores its argument and says yes whether or not the player ran out of coins; an
    /// override can tell the two cases apart.
    /// </summary>
    public virtual bool AlwaysShowOOCVideoPostStore(bool ooc) => true;
}
