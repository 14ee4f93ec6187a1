namespace Glyphora.Client.Features.Store;

/// <summary>
/// Connects the store's screens with the billing: tells what there is to buy, and how each purchase has ended.
/// </summary>
public sealed class TZStoreController
{
    public const string OnInAppPurchaseStarted = nameof(OnInAppPurchaseStarted);

    public TZStoreController()
    {
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        PurchasesHandler.Current.OnPurchaseFailure.Add(OnPurchaseFailure);
    }

    /// <summary>
    /// Raised with the title and the text of each failure. As long as somebody listens, the screen doesn't show
    /// failures itself.
    /// </summary>
    public event Action<string, string>? OnStorePurchaseFailed;

    public static TZStoreController Instance => Stage.One<TZStoreController>();

    /// <summary>The store's screen while it is open.</summary>
    public static IStoreUI? StoreInstance => GameStoreManager.Instance.Screen;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The coin packages that this product sells. Every call makes a new list with new records.</summary>
    public List<PurchaseModel> RetrievePurchasePacks()
    {
        var packs = Meta.FilterStoreCreditPacksPerGame(Records(PackagesManager.CREDITS));
        PackagesManager.GetBestValuePackPrice(packs);
        return packs;
    }

    public List<PurchaseModel> RetrieveGemPurchasePacks() => Records(PackagesManager.GEMS);

    public List<PurchaseModel> RetrievePetsFoodPurchasePacks() =>
        Records(PackagesManager.GetPackagesForBucket(PackagesManager.PETS_FOOD, App.Player.PlayerBucket));

    public List<PurchaseModel>? RetrieveSpinPurchasePacks() =>
        Meta.SupportsSpins ? Records(PackagesManager.SPINS) : null;

    public List<PurchaseModel>? RetrieveHintPurchasePacks() =>
        Meta.SupportsTokenizedHints ? Records(PackagesManager.HINTS) : null;

    public List<PurchaseModel> RetrieveDiceRollsPurchasePacks() => Records(PackagesManager.DICE_ROLLS);

    /// <summary>Starts a purchase whose end is shown by the store's screen.</summary>
    public void Purchase(PurchaseModel purchase)
    {
        purchase.AddInstruction(PurchaseCommands.Store_Purchase);
        if (PurchaseProxy.Purchase(purchase))
            Bus.Post(this, OnInAppPurchaseStarted);
        else
            HandlePurchaseFailed(PurchaseMessage.InternetRequired);
    }

    public void HandlePurchaseSuccess(PurchaseModel purchase) => StoreInstance?.DisplayPurchaseSuccess(purchase);

    public void HandlePurchaseFailed(PurchaseMessage message)
    {
        if (OnStorePurchaseFailed != null)
            OnStorePurchaseFailed(message.Title, message.Text);
        else
            StoreInstance?.DisplayPurchaseFail(message.Title, message.Text);
    }

    static List<PurchaseModel> Records(string packageType) => Records(PackagesManager.GetPackages(packageType));

    static List<PurchaseModel> Records(List<JsonDictionary>? packages)
    {
        if (packages != null)
            return packages.ConvertAll(package => new PurchaseModel(package));

        Log.Error("No packages found in PackagesManager.GetPackages()... PROBABLY NOT THE RIGHT GAME OR SOMETHING.");
        return [];
    }

    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (!purchase.ContainsInstruction(PurchaseCommands.Store_Purchase))
            return;

        VLMDebug.Log(
            $"TZStoreController.PurchasesHandler_OnPurchaseCompleted :: {purchase.ToShortString()}", "#43F799");
        HandlePurchaseSuccess(purchase);
    }

    void OnPurchaseFailure(PurchaseModel purchase)
    {
        if (!purchase.ContainsInstruction(PurchaseCommands.Store_Purchase))
            return;

        VLMDebug.Log($"TZStoreController.PurchasesHandler_OnPurchaseFailure :: {purchase.ToShortString()}", "#F220EB");
        HandlePurchaseFailed(PurchaseMessage.For(purchase));
    }
}
