namespace Glyphora.Client.Features.Store;

/// <summary>
/// The entry to the billing. It stores the record of the purchase under way, so that a kill doesn't lose it, and tells
/// its listeners how each purchase ends.
/// </summary>
public sealed class InAppPurchasesManager
{
    const string Unresolved = "iap_unresolved", Unpaid = "iap_unpaid";

    readonly Happening<NativePurchase> successCallbacks = new("a package was paid");
    readonly Happening<NativePurchase> errorCallbacks = new("a package wasn't paid");
    readonly Happening<NativePurchase> subscriptionsSuccessCallbacks = new("a ticket was paid");
    readonly Happening<NativePurchase> subscriptionsErrorCallbacks = new("a ticket wasn't paid");
    bool inPurchaseIntent, queryInventorySucceeded;

    public InAppPurchasesManager() => Bridge = new(this);

    public static InAppPurchasesManager Instance => Stage.One<InAppPurchasesManager>();

    /// <summary>Whether the player is paying. If they leave the game now, it is for that.</summary>
    public static bool InPurchaseIntent => Instance.inPurchaseIntent;

    public static bool QueryInventorySucceeded => Instance.queryInventorySucceeded;

    public GooglePurchasesBridge Bridge { get; }

    /// <summary>Whether the billing is ready. Once it is, it stays so.</summary>
    public bool Initialized
    {
        get;
        set => field |= value;
    }

    public bool Logging { get; set; }

    /// <summary>The purchase that began last, until its goods are granted. One that failed stays here.</summary>
    public PurchaseModel? CurrentPurchase { get; private set; }

    public void Init(string? key)
    {
        if (Initialized)
            return;

        GoogleIAPManager.Instance.QueryInventorySucceededEvent.Add(HandleGooglequeryInventorySucceededEvent);
        Bridge.Init(key);
    }

    public void QueryInventory(List<string> productSkus, List<string> subscriptionSkus) =>
        Bridge.QueryInventory(productSkus, subscriptionSkus);

    /// <summary>Asks the billing to report again everything that the player owns, as if it were just bought.</summary>
    public void QueryHistory() => Bridge.QueryHistory();

    /// <summary>Does nothing, because every start asks for what the player owns.</summary>
    public void RestorePreviousPurchases() => Log("InAppUrchasesManager: RestorePreviousPurchases");

    public void AddPurchaseListener(Action<NativePurchase> onSuccess, Action<NativePurchase> onError)
    {
        successCallbacks.Add(onSuccess);
        errorCallbacks.Add(onError);
    }

    /// <summary>
    /// Adds listeners for tickets. A running ticket is reported at every start, and one that isn't paid yet is marked
    /// as pending.
    /// </summary>
    public void AddSubscriptionListener(Action<NativePurchase> onSuccess, Action<NativePurchase> onError)
    {
        subscriptionsSuccessCallbacks.Add(onSuccess);
        subscriptionsErrorCallbacks.Add(onError);
    }

    public void RemovePurchaseListeners(Action<NativePurchase> onSuccess, Action<NativePurchase> onError)
    {
        successCallbacks.Remove(onSuccess);
        subscriptionsSuccessCallbacks.Remove(onSuccess);
        errorCallbacks.Remove(onError);
        subscriptionsErrorCallbacks.Remove(onError);
    }

    public void Notify(bool success, NativePurchase purchase) =>
        Tell(success ? successCallbacks : errorCallbacks, purchase);

    public void NotifySubscription(bool success, NativePurchase purchase) =>
        Tell(success ? subscriptionsSuccessCallbacks : subscriptionsErrorCallbacks, purchase);

    /// <summary>Returns the record that belongs to a payment, and forgets it. Null if there is none.</summary>
    public PurchaseModel? TakeRecord(NativePurchase payment)
    {
        var unpaid = ReadUnpaid();
        if (!unpaid.Remove(payment.Token, out var kept))
            return TakeCurrent(payment);

        Stage.Settings.SetString(Unpaid, Json.Write(unpaid));
        kept.IsAwaitingPayment = true;
        return kept;
    }

    /// <summary>Keeps the record of a payment that will take a while, so that others can be made meanwhile.</summary>
    /// <returns>The record; null if the payment was reported before.</returns>
    public PurchaseModel? KeepUntilPaid(NativePurchase payment)
    {
        var unpaid = ReadUnpaid();
        if (unpaid.ContainsKey(payment.Token) || TakeCurrent(payment) is not { } record)
            return null;

        unpaid[payment.Token] = record;
        Stage.Settings.SetString(Unpaid, Json.Write(unpaid));
        return record;
    }

    public static PurchaseModel? DeserializeCurrentPurchaseFromPrefs()
    {
        var text = Stage.Settings.GetString(Unresolved);
        var stored = PurchaseModel.Deserialize(text);
        if (stored == null && text != "")
            Engine.Log.Warning($"InAppPurchasesManager: failed to deserialize '{text}'");
        return stored;
    }

    public void ClearPurchaseFromPrefs()
    {
        CurrentPurchase = null;
        Stage.Settings.SetString(Unresolved, "");
    }

    public void Log(string message)
    {
        if (Logging)
            Engine.Log.Note(message);
    }

    /// <summary>
    /// Starts a purchase. Only <see cref="PurchaseProxy"/> may call this, because it looks up the product first.
    /// </summary>
    internal bool Purchase(PurchaseModel purchase)
    {
        if (purchase.Sku == null)
        {
            D.LogClientError("NA", "default",
                "A purchase attempt was made via App.Purchases.Purchase() without going through " +
                "PurchaseProxy.Purchase(). Please use the PurchaseProxy purchase methods instead.");
            return false;
        }

        if (!Initialized)
        {
            Notify(false, new(NativePurchaseErrorCode.Not_Initialized, null));
            Engine.Log.Error("InAppPurchasesManager not initialized, purchase failed.");
            return false;
        }

        VLMDebug.Log($"InAppPurchasesManger.Purchase :: {purchase.ToShortString()}");
        inPurchaseIntent = true;
        CurrentPurchase = new(purchase);
        Stage.Settings.SetString(Unresolved, CurrentPurchase.Serialize());
        if (purchase.IsSubscription)
            Bridge.Subscribe(purchase.Sku);
        else
            Bridge.Purchase(purchase.Sku);
        return true;
    }

    static Dictionary<string, PurchaseModel> ReadUnpaid() =>
        Json.Read<Dictionary<string, PurchaseModel>>(Stage.Settings.GetString(Unpaid)) ?? [];

    /// <summary>
    /// Returns the record of the last purchase, and forgets it. Null if it belongs to another product than the payment.
    /// </summary>
    PurchaseModel? TakeCurrent(NativePurchase payment)
    {
        var record = CurrentPurchase ?? DeserializeCurrentPurchaseFromPrefs();
        if (record == null || record.Id != payment.InternalId)
            return null;

        ClearPurchaseFromPrefs();
        return record;
    }

    void Tell(Happening<NativePurchase> listeners, NativePurchase purchase)
    {
        // The billing's sheet doesn't pause the game, so no return to the game will clear this.
        if (TrackingComponent.CurrentIntent == AppPauseIntent.Transaction)
            TrackingComponent.ClearCurrentIntent();
        listeners.Raise(purchase);
        inPurchaseIntent = false;
    }

    void HandleGooglequeryInventorySucceededEvent(List<GoogleSkuInfo> skus)
    {
        var prices = new Dictionary<string, string>();
        foreach (var product in skus)
        {
            VLMDebug.Log($"sku: {product.Sku} - {product.Price}");
            if (StoreConfig.Current.GetId(product.Sku) is { } id && product.Price != null)
                prices[id] = product.Price;
        }

        PackagesManager.UpdateCreditsFromStore(prices);
        queryInventorySucceeded = true;
    }
}
