/*
 * Sets the features, names, starting values and bonus arithmetic of one word game on top of the
 * shared behaviours. The first class answers for the game as a whole, the second for play on the
 * board and for the bonus shown on store packs. They meet in the language: the second asks the
 * running game's meta behaviour for it to choose the level generator.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>Orrinsby, whose English levels all come from the generator.</summary>
public class OBYMetaGameBehavior : MetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsNewUserMilestones => false;

    // Daily features and prompts
    public override bool SupportsGOTDPopup => false;
    public override bool SupportsEmailCollectPopup => false;

    // Game modes and collections
    public override bool SupportsGoldenMultiplierManager => true;

    // Board, hints and tutorials
    public override bool SupportsExtraWordsList => true;
    public override bool SupportExtraRequiredWords => false;
    public override bool SupportsWordDefinitions => false;
    public override bool SupportsTokenizedHints => true;
    public override bool ShowV2HintTutorial => true;
    public override bool ShowV2PickerHintTutorial => true;
    public override bool SkipTutorialEligible => false;

    // Store, currencies and subscriptions
    public override bool SupportsSubscriptions => false;
    public override bool PurchasesAlwaysRemoveAds => false;

    // Ads
    public override bool SupportAdsControlV2 => true;
    public override float AdsDisplayValueMultiplier => 1.2f;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;

    /// <summary>
    /// Ads are allowed only while a level is the active scene, so the lobby shows none.
    /// </summary>
    public override bool AdsAllowedByScene => GetActiveSceneType() == SceneType.Game;

    public override decimal PlayerInitialCoins => 300;
    public override int FTUXLevel => 1;
    public override int WordStreakStartCount => 1;
    public override string RemoteAssetsURL => "/files/Orrinsby/";

    /// <summary>
    /// This name and its capitals below are fixed English text that doesn't pass through
    /// Localization, so both must be changed together.
    /// </summary>
    public override string GetGoldenAppleNameForGame() => "Radiance";
    public override string GetGoldenAppleNameForGameUpper() => "RADIANCE";
    public override string GetSpecialCurrencyLocalizationKey() => "radiance_meta";
    public override string GetUrlSharePrefix() => ShareLink("/");
    public override string GetLevelForTracking() => $"{KLVChapterManager.GetCurrentLevelWithinChapter()}";
    public override string GetLevelNameForTracking() => LevelWord;

    public override void OnClickHome() => GoHome();
}

public class OBYGameplayBehavior : TZGameplayBehavior
{
    public override bool DemoPopupEnabled => true;
    public override bool SupportAdvancedPlayerPopup => false;
    public override bool ShowStreakBadge => false;
    /// <summary>
    /// The language is looked up at each read, so a switch takes effect without a restart. Only the
    /// exact code "en" matches.
    /// </summary>
    public override bool UseNewLevelGen => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage() == "en";

    /// <summary>
    /// Measures a pack against the coins of the 1.99 pack. The ratio is rounded before 1 is taken
    /// off: if CoinsPerPrice returns 1.256 and decimals is 2, the bonus is 0.26. A ratio of 1 gives
    /// 0, and a poorer pack gives a negative bonus.
    /// </summary>
    public override decimal CalculateStoreBonusPercent(PurchaseModel package, int decimals) => Math.Round(
        CoinsPerPrice(package, App.GetGameEcon().Base199CreditPackSize, 1.99m), decimals) - 1;
}
