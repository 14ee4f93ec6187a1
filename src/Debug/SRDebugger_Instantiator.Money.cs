/*
 * Builds the texts about ads, the waterfall sale, subscriptions, offers and the piggy bank. Most
 * methods first check that their manager exists and return a short sentence if it doesn't, then
 * fill a template from its current values. The sale's times come from the stored settings through
 * StoredTime, and the colours from the class's small helpers such as Green and Yellow. Nothing is
 * kept between calls, so each call shows the state of that moment.
 */
using System.Globalization;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.PiggyBank;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Debug;

// Ads, sales and purchases.
public sealed partial class SRDebugger_Instantiator
{
    public static string GetAdsInfo()
    {
        // The checks run in this order, so when both the controller and the ad platform are
        // missing, only the controller is named.
        if (AdsUIController.Instance is not { } ads)
            return "No AdsUIController instance present in scene";
        if (ApplovinMaxPlugin.Instance is not { } platform)
            return "No ApplovinMax instance present in scene";

        var rules = AdsManager.Instance;
        // The conditions stand in parentheses because a bare colon inside an interpolation would
        // begin a format. For interstitials the first rule that holds wins: if both level and age
        // are enabled, the text says player level. The scene's line is negated because the
        // property tells what is allowed and the label asks what is blocked.
        return $"""
            <b>State:</b> {(AdsUIController.AdsAllowed ? "Ads will show " : "No Ads")}
            <b>AdsPurchaseCooldown:</b> {AdsManager.IsInPurchaseCooldown}
            <b>AdsVideoCooldown:</b> {AdsManager.IsInVideoCooldown}
            <b>AdsNetworkPurchaser:</b> {App.Player.NetworkPurchaserExcludedFromAds}
            <b>AdsRemovalLogicVersion:</b> {rules.AdsRemovalLogicVer}
            See <b>"Ads/Ads Removal Opt"</b> for more details if version == 2.

            <b>Banner</b>
            Banner Blocked by UI? {ads.BannerAdsBlockedByUI}
            Banner Blocked by Scene? {!AdsManager.AdsAllowedByScene}
            Ads UI height: {ads.GetBannerAdHeight()}
            Ads UI canvas height: {ads.GetBannerAdCanvasHeight()}
            Banner Dimensions: {platform.BannerDimensions}


            <b>Video Ads:</b>
            Is Video Available? {platform.IsVideoAvailable()}


            <b>Interstitial Ads:</b>
            {(rules.IsInterstitialLevelBasedEnabled ? "Based on Player Level"
                : rules.IsInterstitialOptsAllowed ? "Based on Player Age"
                : "Default")}

            """;
    }

    /// <summary>
    /// The first missing part decides the message, and the events are read only when both parts are
    /// there.
    /// </summary>
    public static string GetAdsEventsString() =>
        !AdsManager.InstanceExists ? "No AdsManager instance present in scene"
        : ApplovinMaxPlugin.Instance == null ? "No ApplovinMax instance present in scene"
        : Lines(AdsManager.Instance.AdsEventsFromAPI);

    public static string GetWaterfallSaleInfo()
    {
        if (TZWaterfallSaleManager.Instance is not { } sale)
            return "Waterfall Manager Not Present";

        // Read once, so that both spans below are measured from the same moment.
        var now = DateTimeCheat.ServerNow;
        // StoredTime expects a number as DateTime.ToBinary makes it. The two highest bits hold the
        // kind of time, so they are masked off before the ticks are compared with the largest
        // date. Text that isn't a number, or ticks beyond that date, give the first of January of
        // year 1, and then the span since that time covers some two thousand years.
        var (started, seen) = (StoredTime("waterfall_started"), StoredTime("waterfall_last_seen"));
        // The reset line compares the start with the last purchase: a sale started at noon with a
        // purchase at one o'clock prints True. A start that isn't stored counts as earlier than
        // any real purchase, so that prints True as well.
        return $"""
            Enabled: {Green(sale.QAHACK_Enabled)}
            OOC Enabled: {Green(sale.QAHACK_OOC_Enabled)}
            Level: {Green(sale.QAHACK_LevelReq)}
            Using Minutes Hack: {Green(sale.QAHACK_UseMinutes)}
            Interval: {Green(sale.QAHACK_Interval)}
            time now: {Yellow(now)}
            waterfall started: {Yellow(started)}
            since start: {In("#77BB66", now - started)}
            last purchase: {Yellow(App.Player.LastPurchase)}
            reset waterfall: {Green(started < App.Player.LastPurchase)}
            Current Package 7-6-5-0-1-2-3-4: {Red(sale.QAHACK_CurrentInterval)}
            last popup: {Yellow(seen)}
            since popup: {In("#77BB66", now - seen)}
            seen in session: {Red(sale.QAHACK_SeenThisSession)}
            current logic:
             {Yellow(sale.QAHACK_CurrentShowLogic)}

            """;
    }

    public static string GetTopUpQuickBuyInfo() => TZTopUpQuickBuyManager.Instance == null
        ? "\nTop Up manager not instantiated\n"
        : TZTopUpQuickBuyManager.QAHACK_TopUpLogicHUD;

    public static string GetSubscriptionsInfo()
    {
        // Support is asked of the game before the manager is looked up, so a game without
        // subscriptions says so whether or not a manager exists.
        if (!App.GetBehavior().MetaGameBehavior.SupportsSubscriptions)
            return "Subscriptions not Supported meta";
        if (TZSubscriptionManager.Instance == null)
            return "TZ Subscriptions Manager Not Present";

        const SubScriptionType golden = SubScriptionType.GOLDEN_TICKET;
        var tickets = SubscriptionHandler.Instance;
        // Becomes one or two lines inside the text below. A missing record replaces only these
        // lines, and the others are still shown.
        var ticket = tickets.GetSubscriptionData(golden) is { } data
            ? $"Free Trial Days: {Green(data.FreeTrialDays)}\nTotal GT Subs: {Green(data.TotalSubscriptions)}"
            : Green("No SubData for Golden Ticket");
        return $"""
            Will Get Golden Free Trial: {Green(TZSubscriptionManager.AdvertisedWillGetFreeTrial(golden))}
            {ticket}
            All Subs Prev: {Green(tickets.AllNumSubscriptionsPurchased)}

            """;
    }

    /// <summary>
    /// Shows the number together with its name. A value that has no name in the enum prints its
    /// number on both sides.
    /// </summary>
    public static string GetCurrentEntryPoint() =>
        $"{(int)PurchaseProxy.CurrentPurchasePoint} - {PurchaseProxy.CurrentPurchasePoint}";

    public static string GetFeaturedOfferLog() => FeaturedOfferManager.Instance.GetDebugLog();

    public static string GetPiggyBankV3Info()
    {
        var player = App.Player;
        // Written before the bank is looked up, so the player's figures appear even when there is
        // no handler.
        var info = $"""

            ___Piggy Bank___
            Player last purchase: {player.LastPurchase}
            Player credit: {player.Credits}
            Player last coin spent: {player.Properties.LastCoinSpent}
            Player level: {player.Level}

            """;
        return info + (PiggyBankV3Handler.Instance is not { } bank
            ? "\nPiggy Bank handler not instantiated\n"
            : $"""
                Feature Unlock level: {bank.UNLOCK_LEVEL_KNOB}

                ___Progress Data___
                Initial Bank Amount: {PiggyBankV3Econ.INITIAL_COINS}
                Earned: {bank.GoldCurrencyGained}
                Current Bank Amount: {bank.BankAmountCurrent}
                Max Bank Amount: {bank.BankAmountMax}

                ___Package Data___
                Package internal ID: {bank.PackageID}
                Price: {bank.PricePurchaseString}
                Player created at: {player.CreatedAt}

                """);
    }

    /// <summary>
    /// A time of the sale, which is stored as a number. One that isn't stored counts as the earliest of all dates.
    /// </summary>
    static DateTime StoredTime(string key) =>
        long.TryParse(Stage.Settings.GetString(key), CultureInfo.InvariantCulture, out var packed) &&
        (packed & (long.MaxValue >> 1)) <= DateTime.MaxValue.Ticks
            ? DateTime.FromBinary(packed)
            : default;
}
