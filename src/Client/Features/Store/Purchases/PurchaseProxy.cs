namespace Glyphora.Client.Features.Store;

/// <summary>Starts every purchase.</summary>
public static class PurchaseProxy
{
    sealed class State
    {
        public TrackerPurchasePoints Point;
    }

    /// <summary>
    /// What on the screen leads to a purchase. This is reported with the next visit to the store, and with what is
    /// bought there.
    /// </summary>
    public static TrackerPurchasePoints CurrentPurchasePoint
    {
        get => Stage.One<State>().Point;
        set => Stage.One<State>().Point = value;
    }

    /// <summary>Asks the player to pay. <see cref="PurchasesHandler"/> tells how it ends.</summary>
    /// <returns>False when it couldn't begin.</returns>
    public static bool Purchase(PurchaseModel purchase)
    {
        if (StoreConfig.Current.GetProductByInternalId(purchase.Id) is not { } product)
        {
            Log.Error($"NO SKU for {purchase.Id} found!");
            return false;
        }

        purchase.Sku = product.Sku;
        purchase.IsSubscription = product.Type == ProductDetails.ProductType.Subscription;
        if (purchase.TrackerPurchasePoint == TrackerPurchasePoints.Unknown)
            purchase.TrackerPurchasePoint = CurrentPurchasePoint;
        TrackingComponent.CurrentIntent = AppPauseIntent.Transaction;
        if (!InAppPurchasesManager.Instance.Purchase(purchase))
            return false;

        TrackerManager.Instance.Track(
            Events.PURCHASE_INTENT, new Dictionary<string, object?> { ["sku"] = purchase.Id });
        return true;
    }
}
