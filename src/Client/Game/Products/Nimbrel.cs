/*
 * Sets how a picture-matching product departs from the shared behaviours: which features are on,
 * where ads may run, what is reported about the player and what the store sells. Store packs
 * depend on two places: GetDefinitions names the class that lists them, and
 * FilterStoreCreditPacksPerGame keeps only those with a price in SoldPrices. A pack at a new price
 * therefore needs a change in both.
 */
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>Nimbrel, whose levels are pictures to be matched.</summary>
public class NBRMetaGameBehavior : MetaGameBehavior
{
    public override string FirstTip => "Two equal pictures vanish when a line with two corners at most joins them.";

    // The store shows only the packages with these prices.
    static readonly float[] SoldPrices = [0.99f, 2.99f, 4.99f, 9.99f, 19.99f, 49.99f, 99.99f];

    // Live events, offers and goals
    public override bool SupportsNewUserMilestones => false;
    public override bool SupportsChallenges => false;

    // Daily features and prompts
    public override bool SupportsGOTDPopup => false;
    public override bool SupportsEmailCollectPopup => false;

    // Board, hints and tutorials
    public override bool SupportsWordDefinitions => false;
    public override bool SupportExtraRequiredWords => false;

    // Store, currencies and subscriptions
    public override bool SupportsSubscriptions => false;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;
    public override bool AlwaysForceReviewTracking => true;

    public override bool AdsAllowedByScene => GetActiveSceneType() == SceneType.Game;

    public override int FTUXLevel => 1;

    public override string GetTitleFormat() => "•{0}•";
    public override string GetUrlSharePrefix() => ShareLink("/word/invite?");
    public override string GetLevelForTracking() => $"{PlayerLevel}";
    public override string GetLevelNameForTracking() => "";

    /// <summary>
    /// The type argument is ignored, so whatever T a caller asks for, it gets the same class.
    /// </summary>
    public override Type GetDefinitions<T>() => typeof(NBRPackageDefinitions);

    /// <summary>
    /// Prices are compared exactly, with no tolerance, and by the sale price. The 1.99 pack in the
    /// scheme below is dropped because SoldPrices lacks 1.99. The order of the packages stays, and
    /// the result is a new list.
    /// </summary>
    public override List<PurchaseModel> FilterStoreCreditPacksPerGame(IEnumerable<PurchaseModel> packages) =>
        [.. packages.Where(package => SoldPrices.Contains(package.SalePrice))];

    public override void OnClickHome() => GoHome();

    /// <summary>
    /// Writes into the caller's dictionary and replaces values already stored under the same names.
    /// </summary>
    public override void AppendUserProperties(Dictionary<string, object?> properties)
    {
        var hints = App.Player.Properties.LifetimeHints;
        var clocks = NBRDataController.LifetimeStopTimerPowerup;
        var bombs = NBRDataController.LifetimeDefuseBombPowerup;
        properties["Lifetime Hint Powerups"] = hints;
        // Adds up all three kinds: 5 hints, 2 bombs and 3 clocks give 10.
        properties["Lifetime Powerup Usage"] = hints + bombs + clocks;
        properties["Lifetime Stop Time Powerups"] = clocks;
        properties["Lifetime Defuse Bomb Powerups"] = bombs;
        // Without a collections manager the entry is left out rather than sent as zero.
        if (NBRCollectionsManager.Instance is { } collections)
            properties["Lifetime Collections Completed"] = collections.CompletedCollections;
    }
}

public class NBRGameplayBehavior : GameplayBehavior
{
    public override bool SupportAdvancedPlayerPopup => false;
}

/// <summary>The packages of Nimbrel, which sells only coins.</summary>
public sealed class NBRPackageDefinitions : PackageDefinitions
{
    /// <summary>
    /// The list is built once, when the object is created, so the economy must be available by then
    /// and later changes to it don't show here. The ad-removal pack brings a tenth of the starter
    /// amount, but at least 10 coins: 240 gives 24, while 50 would give 5 and is raised to 10.
    /// </summary>
    public override List<Dictionary<string, object?>> StandardCreditsScheme { get; } =
    [
        Row("id_removeAds1", 2.99f, ("credits", Math.Max(10m, App.GetGameEcon().NoAdsStarterPackCoinAmount / 10m))),
        Coins("id_credits1", 0.99f, 24),
        Coins("id_credits199", 1.99f, 48),
        Coins("id_credits2", 2.99f, 72),
        Coins("id_credits3", 4.99f, 134),
        Coins("id_credits4", 9.99f, 290),
        Coins("id_credits5", 19.99f, 630),
        Coins("id_credits6", 49.99f, 1700),
        Coins("id_credits9", 99.99f, 3600),
    ];
}
