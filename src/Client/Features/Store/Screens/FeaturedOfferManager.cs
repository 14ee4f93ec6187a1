namespace Glyphora.Client.Features.Store;

/// <summary>
/// The featured offer of the classic store: players who have bought before find one coin package once more, at the top
/// and with more coins in it. After they have bought it, they don't see it for some days.
/// </summary>
public sealed class FeaturedOfferManager
{
    const string LastPurchase = "fo_l_p";

    FeaturedOfferStoreItem? storeItemInstance;
    DateTime lastOfferPurchaseTime;
    string debugLog = "<b>~Featured Offer Log Begin~</b>\n";

    public static FeaturedOfferManager Instance => Stage.One<FeaturedOfferManager>();

    public static decimal BonusCoinPercentage => Econ.FeaturedOfferBonusCoinsPercent / 100m;

    public DateTime LastOfferPurchaseTime
    {
        get
        {
            if (lastOfferPurchaseTime == default && Stage.Settings.HasKey(LastPurchase))
                lastOfferPurchaseTime = VLMDateTime.Parse(Stage.Settings.GetString(LastPurchase), DateTimeCheat.UtcNow);
            return lastOfferPurchaseTime;
        }
        set
        {
            lastOfferPurchaseTime = value;
            Stage.Settings.SetString(LastPurchase, VLMDateTime.SerializeInvariant(value));
        }
    }

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// The package whose price is nearest to this one. Of two that are equally near, the first counts. The list has to
    /// be sorted by price.
    /// </summary>
    public static PurchaseModel GetPackageNearestToPrice(float priceToCompare, List<PurchaseModel> availablePacks) =>
        availablePacks.MinBy(pack => Math.Abs(priceToCompare - pack.SalePrice))!;

    /// <summary>
    /// Chooses the package to offer. Players who spend about the same each time get the next dearer one. All others get
    /// the one nearest to their last or their average price, whichever is higher.
    /// </summary>
    public PurchaseModel? DetermineFeaturedOfferPack()
    {
        var (average, last) = (App.Player.TransactionsAverageAmount, App.Player.LastItemPrice);
        var sinceLast = (DateTimeCheat.UtcNow - LastOfferPurchaseTime).Duration(); // the clock may have been set back
        if (App.Player.NumPurchase < Econ.FeaturedOfferMinimumPurchases || last <= 0 ||
            sinceLast.TotalDays < Econ.FeaturedOfferPostPurchaseDelayDays)
            return null;

        var candidates = TZStoreController.Instance.RetrievePurchasePacks()
            .FindAll(pack => pack.Id.Contains("credits"));
        if (candidates.Count == 0)
            return null;

        var difference = Math.Abs(average - last) / last;
        LogDebug("Determining Featured Offer Pack...", "#A4DE51");
        LogDebug($"percentDifference {difference} = Abs(averagePrice {average} - lastPurchasePrice {last}) / " +
            $"lastPurchasePrice {last} ...", "#97CE71");
        var usual = Econ.FeaturedOfferPurchasePercent / 100f;
        var offer = difference < usual
            ? NextHigher(candidates, last, difference, usual)
            : CurrentHighest(candidates, average, last, difference, usual);
        offer.AddReward(PackagesManager.CREDITS, Math.Ceiling(offer.Credits * BonusCoinPercentage)); // no half coins
        offer.AddInstruction(PurchaseCommands.Featured_Offer);
        return offer;
    }

    public string GetDebugLog() => debugLog;

    internal void Attach()
    {
        GameStoreUI.OnRefreshDisplay.Add(OnRefreshDisplay);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        LogDebug("initialized.", "#FFFFFF");
    }

    PurchaseModel NextHigher(List<PurchaseModel> candidates, float last, float difference, float usual)
    {
        LogDebug($"percentDifference {difference} is less than PurchasePercentage {usual}...", "#50D697");
        LogDebug($"finding next pack higher than lastPurchasePrice {last}...", "#50D697");
        var offer = candidates.Find(pack => pack.SalePrice - last >= pack.SalePrice / 1e6f) ?? candidates[^1];
        offer.AddTrackingInfo("Feature Offer Determined", "Next Higher");
        LogDebug($"Determined to show {offer.SalePrice} pack!", "#52EBF7");
        return offer;
    }

    PurchaseModel CurrentHighest(
        List<PurchaseModel> candidates, float average, float last, float difference, float usual)
    {
        var higher = Math.Max(average, last);
        LogDebug(
            $"percentDifference {difference} is greater than or equal to PurchasePercentage {usual}...", "#7AEDD7");
        LogDebug($"Higher value between avg {average} and last {last} = {higher}. " +
            "Finding nearest pack to the high value...", "#7AEDD7");
        var offer = GetPackageNearestToPrice(higher, candidates);
        offer.AddTrackingInfo("Feature Offer Determined", "Current Highest");
        LogDebug($"Determined to show {offer.SalePrice}!", "#52EBF7");
        return offer;
    }

    /// <summary>
    /// Adds the offer's cell, or updates it. The cell stays until the store closes, even when the offer was bought.
    /// </summary>
    void OnRefreshDisplay(GameStoreUI screen)
    {
        if (DetermineFeaturedOfferPack() is not { } offer)
            return;

        if (storeItemInstance.Alive() == null)
            storeItemInstance = screen.Coins.Add(new FeaturedOfferStoreItem(), "FeaturedOffer", first: true);
        storeItemInstance!.UpdateUI(offer, screen.GetStoreItemIndex(offer.Id), screen.CoinPackItemsCount, screen);
    }

    void OnPurchaseCompleted(PurchaseModel purchased)
    {
        if (purchased.ContainsInstruction(PurchaseCommands.Featured_Offer))
            LastOfferPurchaseTime = DateTimeCheat.UtcNow;
    }

    void LogDebug(string text, string color) =>
        debugLog += $"{Stage.Current.Clock.RealNow:0000.00}s: <color={color}>{text}</color>\n";
}
