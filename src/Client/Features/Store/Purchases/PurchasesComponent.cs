namespace Glyphora.Client.Features.Store;

/// <summary>Starts the billing, and asks it for its prices until it has answered.</summary>
public sealed class PurchasesComponent : AppComponent
{
    bool hasInited;

    public override bool RunInMainThread => true;

    static InAppPurchasesManager Billing => InAppPurchasesManager.Instance;

    static string? Key => App.Configuration.AppConfig.Key("googlePlayKey");

    public override void InitializeOnMainThread()
    {
        PurchasesHandler.Current.Initialize();
        Billing.Logging = true;
        Billing.Init(Key);
        AsyncExecution.Instance.Async(QueryInventory, 1);
        hasInited = true;
    }

    public override void OnApplicationPause(bool pauseStatus)
    {
        if (!hasInited)
            return;

        if (!pauseStatus)
            Billing.Init(Key);
        if (!InAppPurchasesManager.QueryInventorySucceeded)
            QueryInventory();
    }

    static void QueryInventory() => Billing.QueryInventory(
        StoreConfig.Current.GetSkusBy(ProductDetails.Category.INAPP),
        StoreConfig.Current.GetSkusBy(ProductDetails.Category.SUBS));
}
