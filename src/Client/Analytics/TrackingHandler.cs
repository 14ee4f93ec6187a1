/*
 * Turns a finished or failed store purchase into analytics events. A successful purchase comes in
 * through ProcessPurchase or TrackSubscriptionPurchase and meets in DoTrackPurchase, which updates
 * the player's revenue properties, sends the charge, then the detailed transaction event, and last
 * the conversion events. The amounts "before" the purchase are mostly worked out backwards from
 * App.Player, so these calls must come after the goods and the payment have been booked there.
 * Failed purchases take a separate, shorter path. On devices for which CompanyDevices withholds
 * tracking, both paths return before anything is sent.
 */
using Glyphora.Client.Features.Store;
using Properties = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client;

/// <summary>
/// Reports a purchase to the analytics, after the player has received it and the player's record contains it.
/// </summary>
public static class TrackingHandler
{
    /// <summary>The key of the store's record of the payment, in the table of a charge.</summary>
    public const string PurchaseInfo = "Purchase_Info";

    /// <summary>
    /// In whole dollars, while the totals compared with them are in cents. Each number also ends up
    /// in an event name, such as total_purchase_threshold_50.
    /// </summary>
    static readonly int[] SpendingThresholds = [50, 100, 500, 1000];

    static TrackerManager Trackers => TrackerManager.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// A pending payment is passed over without a report, so this has to be called again once the
    /// payment is no longer pending.
    /// </summary>
    public static void ProcessPurchase(PurchaseModel purchase, NativePurchase storePurchase)
    {
        if (!storePurchase.IsPending)
            DoTrackPurchase(purchase, storePurchase);
    }

    /// <summary>
    /// Unlike ProcessPurchase, this doesn't look at IsPending; the caller decides when the
    /// subscription counts as bought.
    /// </summary>
    public static void TrackSubscriptionPurchase(PurchaseModel purchase, NativePurchase storePurchase) =>
        DoTrackPurchase(purchase, storePurchase);

    public static void TrackPurchaseFailed(
        PurchaseModel? purchase, string errorCode, string? errorRaw, string errorString = "")
    {
        if (CompanyDevices.WithholdsTracking)
            return;

        var report = new Properties();
        // Without a purchase the event still goes out with the error details, but lacks these two
        // keys.
        if (purchase != null)
            (report["Package"], report["Price"]) = (purchase.Sku, purchase.SalePrice);
        report["Error Code"] = errorCode;
        report["Error String"] = errorString;
        report["Error"] = errorRaw;
        Trackers.Track(Events.TRANSACTION_FAILED, report);
    }

    static void DoTrackPurchase(PurchaseModel purchase, NativePurchase storePurchase)
    {
        if (CompanyDevices.WithholdsTracking)
            return;

        var price = $"{purchase.SalePrice}";
        Trackers.SuperProperty(Events.MOST_RECENT_PURCHASE, $"{DateTimeCheat.UtcNow:MM/dd/yyyy}");
        Trackers.Increment(Events.LIFETIME_REVENUE, price);
        Trackers.PeopleIncrement(Events.LIFETIME_REVENUE, price);
        Trackers.TrackCharge(price, new Properties
        {
            ["Item Purchased"] = purchase.Sku,
            ["Quantity"] = purchase.Credits,
            [PurchaseInfo] = storePurchase,
        });

        // Raised before the transaction is built, so code that adds to the report there already
        // sees the new total.
        App.Player.Properties.CreditsPurchased += purchase.Credits + purchase.VipAddedCredits;
        Trackers.Track(Events.TRANSACTION, Transaction(purchase));
        // Comes last and inside Log.Try, so that an error here can't hold back the charge and the
        // transaction, which have already been sent.
        Log.Try(() => TrackAdjustPurchaseEvents(purchase),
            "TrackingHandler.TrackAdjustPurchaseEvents() failing gracefully");
    }

    /// <summary>
    /// The order matters: the standard keys go in first, then the purchase's own info, which can't
    /// replace them. The product's behavior and the listeners of OnReportingPurchase come last and
    /// receive the filled table before it is sent.
    /// </summary>
    static Properties Transaction(PurchaseModel purchase)
    {
        var report = new Properties
        {
            ["1st_purchase"] = purchase.PrePurchaseUserInfo.TotalPurchase == 0,
            ["Entry Point"] = (int)purchase.TrackerPurchasePoint,
            ["Package"] = purchase.Sku,
            ["Price"] = purchase.SalePrice,
            ["Feature Offer"] = purchase.ContainsInstruction(PurchaseCommands.Featured_Offer),
        };
        AddLevel(report);
        AddGoods(report, purchase);
        AddTerms(report, purchase);
        foreach (var (key, value) in purchase.PurchaseTrackingInfo)
        {
            if (!report.TryAdd(key, value))
            {
                Log.Error(
                    $"Not adding current purchase tracking info for {key} : key already exists in transaction info!");
            }
        }

        Meta.AppendPurchaseTracking(report, purchase);
        Reports.Current.OnReportingPurchase.Raise(new(purchase, report));
        return report;
    }

    static void AddLevel(Properties report)
    {
        var gameplay = App.GetBehavior().GameplayBehavior;
        report["Current Lvl"] = Meta.GetLevelForTracking();
        report["Current Lvl Name"] = Meta.GetLevelNameForTracking();
        report["Current Difficulty"] = gameplay.GetDifficultyForTracking;
        // The key itself comes from the gameplay, so its name can differ from one report to
        // another.
        report[gameplay.GetProgressTypeForTracking] = gameplay.GetProgressForTracking;
        if (Meta.DailyChallengeSupported)
            report["Daily Challenge"] = LevelContext.Current.IsPlayingDailyChallenge;
        if (WordLevelGen.CLFIsFeatureEnabled)
            report["Challenge Lvl"] = WordLevelGen.CLFIsFeatureActive && WordLevelGen.CLFIsLevelInterval;
    }

    static void AddGoods(Properties report, PurchaseModel purchase)
    {
        var player = App.Player;
        report["Amount"] = purchase.Credits;
        // The balance already contains the purchase: with 1500 coins now and 500 bought, this
        // gives 1000.
        report["Previous Balance"] = player.Credits - purchase.Credits;
        report["Cached Previous Balance"] = purchase.PrePurchaseUserInfo.TotalCredits;
        report["Current Coins"] = player.Credits;
        // Golden currency, gems, spins and bought food appear only if the purchase contains some,
        // whereas the hint amounts are sent even when they are zero.
        if (purchase.GoldenCurrency > 0)
            report["Golden Currency"] = purchase.GoldenCurrency;
        if (purchase.Gems > 0)
            (report["Gem Amount"], report["Previous Gems"]) = (purchase.Gems, player.Gems - purchase.Gems);
        if (purchase.Spins > 0)
            report["Spins Amount"] = purchase.Spins;
        report["Current Food"] = player.Food;
        if (purchase.PetsFood > 0)
            (report["Previous Food"], report["Food"]) = (player.Food - purchase.PetsFood, purchase.PetsFood);
        report["Hint Amount"] = purchase.Hints_A;
        report["Mega Hint Amount"] = purchase.Hints_B;
        report["Picker Hint Amount"] = purchase.Hints_C;
    }

    /// <summary>Adds the discount of a sale and the bonus for loyal players.</summary>
    static void AddTerms(Properties report, PurchaseModel purchase)
    {
        if (Meta.SupportsSales)
        {
            report["Sale Type"] = purchase.LtoModifier;
            if (purchase.TrackerPurchasePoint is TrackerPurchasePoints.Lobby_Sale or TrackerPurchasePoints.Game_Sale)
                report["Sale Target Price"] = purchase.TargetSalePrice;
        }

        if (Meta.SupportsBonusRewards && purchase.VipApplied)
        {
            report["Bonus Level"] = purchase.VipLevel;
            report["Coin Amount from Bonus Level"] = purchase.VipAddedCredits;
            report["Gem Amount from Bonus Level"] = purchase.VipAddedGems;
            report["Reward Points"] = purchase.VipContribution;
        }
    }

    static void TrackAdjustPurchaseEvents(PurchaseModel purchase)
    {
        var (price, total) = (Cents(purchase.SalePrice), Cents(App.Player.TotalPurchased));
        TrackIf(purchase.PrePurchaseUserInfo.TotalPurchase == 0, Events.FIRST_PURCHASE);
        // The count already includes this purchase, so 2 means that it is the second.
        TrackIf(App.Player.NumPurchase == 2, Events.REPEAT_PURCHASER);

        // At least three digits: 0.99 becomes purchase_099, and 19.99 becomes purchase_1999. Only
        // names known to the conversion routes are tracked; other prices just leave a note in the
        // log.
        var pricePoint = $"purchase_{price:000}";
        if (Routes.Conversions.Contains(pricePoint))
            Trackers.Track(pricePoint);
        else
            Log.Note($"No adjust purchase event found containing purchase price of {price:000}");

        // Compares the total after and before this purchase. A price of 4.99 that brings the total
        // to 52.00 gives 5200 and 4701, which crosses 5000. A single large purchase can cross
        // several thresholds and then sends an event for each.
        foreach (var dollars in SpendingThresholds)
            TrackIf(total > dollars * 100 && total - price < dollars * 100, $"total_purchase_threshold_{dollars}");
        // These checks don't exclude one another, so an id that contains two of the words sends
        // two events.
        TrackIf(purchase.Id.Contains("gems"), Events.PURCHASE_GEMS);
        TrackIf(purchase.Id.Contains("bundle"), Events.BUNDLE_PURCHASE);
        TrackIf(purchase.Id.Contains("food"), Events.PURCHASE_FOOD);
        TZSerialTracker.Instance?.PurchaseAndRetention();
    }

    /// <summary>
    /// Rounds because a float seldom holds a price exactly: 4.99 times 100 is slightly below 499,
    /// and a plain cast would make it 498.
    /// </summary>
    static long Cents(float dollars) => (long)Math.Round(dollars * 100.0);

    static void TrackIf(bool applies, string eventName)
    {
        if (applies)
            Trackers.Track(eventName);
    }
}
