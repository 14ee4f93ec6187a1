using static Glyphora.Client.Features.Store.NativePurchaseErrorCode;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// Connects the game with the billing plugin. It reports each payment to the game, and then finishes it with the
/// plugin, one at a time. Without a key the plugin never starts, and nothing can be bought.
/// </summary>
public sealed class GooglePurchasesBridge : PluginObserver
{
    /// <summary>
    /// The meaning of the plugin's error numbers. The first number that stands anywhere in the plugin's text counts.
    /// </summary>
    static readonly (string Number, NativePurchaseErrorCode Code)[] ErrorCodes =
    [
        ("100", Verification_Failed), ("-1", Service_disconnected), ("-2", Feature_not_supported),
        ("-3", Service_timeout), ("1", User_Cancelled), ("2", Service_unavailable), ("3", Billing_Unavailable),
        ("4", Item_unavailable), ("5", Developer_error), ("6", Fatal_error), ("7", Item_already_owned),
        ("8", Item_not_owned),
    ];

    readonly InAppPurchasesManager manager;
    readonly Queue<GooglePurchase> pendingPurchases = [];
    NativePurchase? cachedPurchase;
    BillingPlugin? plugin;

    public GooglePurchasesBridge(InAppPurchasesManager manager)
    {
        this.manager = manager;
        PluginObserverManager.Instance.AddObserver(this);
        var messages = GoogleIAPManager.Instance;
        messages.BillingSupportedEvent.Add(OnBillingSupported);
        messages.QueryInventoryFailedEvent.Add(error =>
            manager.Log($"GooglePurchasesBridge.queryInventoryFailedEvent(). Error: {error}"));
        messages.PurchaseSucceededEvent.Add(OnPurchaseSucceeded);
        messages.PurchaseFailedEvent.Add(OnPurchaseFailed);
        messages.PurchaseFinishedEvent.Add(OnPurchaseFinished);
    }

    public ObserverType Type => ObserverType.PurchaseBridge;

    public string PluginName => "Google Play Store";

    public bool IsInitialized => plugin != null;

    public bool IsWorking => manager.Initialized;

    public string ErrorMessage => !IsInitialized ? "Not initialized!"
        : IsWorking ? "Bridge working correctly."
        : "Failed to query the inventory, service not working.";

    public static NativePurchaseErrorCode ErrorCodeOf(string? text) =>
        ErrorCodes.Where(known => text?.Contains(known.Number) == true).Select(known => known.Code)
            .FirstOrDefault(Unknown);

    public void Init(string? key)
    {
        if (IsInitialized || key == null)
            return;

        Log.Try(() =>
        {
            BillingPlugin.Instance.Init(GoogleIAPManager.Instance.Receive);
            plugin = BillingPlugin.Instance;
        }, "7eoic66w GooglePurchasesBridge.Init(). Wasn't able to initialize purchases.");
    }

    public void QueryInventory(List<string> productSkus, List<string> subSkus) =>
        plugin?.QueryInventory(productSkus, subSkus);

    public void QueryHistory() => plugin?.QueryHistory();

    public void Purchase(string sku) => plugin?.PurchaseProduct(sku);

    public void Subscribe(string sku) => plugin?.Subscribe(sku);

    /// <summary>
    /// While the player is to make way for another progress, each payment counts as pending. It is reported again to
    /// who comes.
    /// </summary>
    static NativePurchase BuildPurchase(GooglePurchase purchase) => new(purchase.Sku)
    {
        PackageName = purchase.PackageName,
        Signature = purchase.Signature,
        Token = purchase.PurchaseToken,
        OriginalJson = purchase.OriginalJson,
        IsPending = purchase.State != GooglePurchaseState.Purchased ||
            ServerHandler.Instance.IsPlayerLeaving || App.Player.HasReinstallDataPending,
        IsAcknowledged = purchase.IsAcknowledged,
    };

    void OnBillingSupported(string ignored)
    {
        manager.Log("GooglePurchasesBridge BillingSupported ");
        QueryHistory();
        manager.Initialized = true;
    }

    void OnPurchaseSucceeded(GooglePurchase purchase)
    {
        if (purchase.State == GooglePurchaseState.Unspecified)
            return;

        pendingPurchases.Enqueue(purchase);
        ProcessNext();
    }

    void OnPurchaseFailed(string error)
    {
        manager.Notify(false, new(ErrorCodeOf(error), error));
        manager.NotifySubscription(false, new(ErrorCodeOf(error), error));
    }

    void OnPurchaseFinished(string response)
    {
        cachedPurchase = null;
        ProcessNext();
    }

    void ProcessNext()
    {
        while (cachedPurchase == null && pendingPurchases.TryDequeue(out var next))
        {
            var payment = BuildPurchase(next);
            cachedPurchase = payment;
            if (payment.IsSubscription)
                manager.NotifySubscription(true, payment);
            else
                manager.Notify(true, payment);

            // A finished payment is never reported again, so its goods have to be on the disk first.
            if (payment.IsAcknowledged || payment.IsPending || !PrefsSerializationManager.SaveNow())
                cachedPurchase = null;
            else if (payment.IsConsumable)
                plugin?.ConsumeProduct(payment.Token);
            else
                plugin?.AcknowledgeProduct(payment.Token);
        }
    }
}
