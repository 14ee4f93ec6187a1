using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.PiggyBank;

// How the bank is sold: as the package of its tier, which then holds the coins from the bank.
public sealed partial class TZPiggyBankV4Manager
{
    const string Marker = "id_pbv4";

    bool purchasedPotFullTrack;
    int purchasedCoinsTrack;

    /// <summary>The bank that is paid for, until the player has seen it break.</summary>
    (int Coins, string Tier)? unbroken;

    /// <summary>Whether a purchase of the bank has begun that the analytics haven't reported yet.</summary>
    public bool PackagePurchased { get; private set; }

    /// <summary>The window in which the bank is broken; null while it is closed.</summary>
    public TZPiggyBankV4PurchasePopup? PurchasePopup
    {
        get => field.Alive();
        set;
    }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsInLobby => Meta.GetActiveSceneType() == SceneType.Lobby;

    public static bool Sells(PurchaseModel purchase) => purchase.Id.Contains(Marker);

    public static JsonDictionary? PackageOf(string tier) => GetPackageById(PIGGYBANKV4, $"{Marker}_{tier}");

    public void Purchase()
    {
        if (CurrentTierPackage is not { } package)
            return;

        PrePurcahseTrack();
        var purchase = new PurchaseModel(package);
        purchase.OverwriteReward(CREDITS, Coins);
        PurchaseProxy.CurrentPurchasePoint =
            IsInLobby ? TrackerPurchasePoints.PiggyBank_Lobby : TrackerPurchasePoints.PiggyBank_LevelComplete;

        var store = TZStoreController.Instance;
        store.OnStorePurchaseFailed -= HandlePurchaseFailed;
        store.OnStorePurchaseFailed += HandlePurchaseFailed;
        store.Purchase(purchase);
    }

    public void PrePurcahseTrack()
    {
        PackagePurchased = true;
        purchasedPotFullTrack = IsFull;
        purchasedCoinsTrack = Coins;
    }

    public void AddTransactionTracking(Dictionary<string, object?> transactionInfo)
    {
        if (!PackagePurchased)
            return;

        transactionInfo["Piggy Bank Full"] = purchasedPotFullTrack;
        transactionInfo["Amount"] = purchasedCoinsTrack;
        PackagePurchased = false;
    }

    /// <summary>
    /// Credits everything that the bank holds, even if the purchase's record was lost or the bank went on filling
    /// during the payment. The store shows nothing, since the bank has a show of its own.
    /// </summary>
    public void OnProcessPurchase(PurchaseModel purchase)
    {
        if (!Sells(purchase))
            return;

        purchase.DisplayPurchaseSuccess = false;
        var coins = Math.Max(purchase.Credits, TierOf(purchase) == Tier ? Coins : 0);
        purchase.OverwriteReward(CREDITS, coins > 0 ? coins : GetPackageById(purchase.Id)?.GetInt(MIN_COINS) ?? 0);
    }

    public void OnPurchaseCompleted(PurchaseModel obj)
    {
        if (!Sells(obj))
            return;

        TZStoreController.Instance.OnStorePurchaseFailed -= HandlePurchaseFailed;
        unbroken = ((int)obj.Credits, TierOf(obj));
        if (TierOf(obj) == Tier) // a late payment for an earlier bank doesn't empty this one
        {
            SetTier(GetNextTier());
            ReachedMinCoins = false;
        }

        TryShowBreak();
    }

    /// <summary>
    /// Opens the window in which a paid bank is broken. A payment that ends while the game starts waits here for the
    /// first scene.
    /// </summary>
    public bool TryShowBreak()
    {
        if (unbroken is not var (coins, tier) || TZWindowManager.Instance == null)
            return false;

        unbroken = null;
        PurchasePopup = Meta.ShowUGUIMonolith<TZPiggyBankV4PurchasePopup>(); // over the store, if that is open
        PurchasePopup?.Init(coins, tier);
        return true;
    }

    public void OnPurchaseFailure(PurchaseModel purchase) => PackagePurchased &= !Sells(purchase);

    public void HandlePurchaseFailed(string title, string message)
    {
        TZStoreController.Instance.OnStorePurchaseFailed -= HandlePurchaseFailed;
        PackagePurchased = false;
        Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true)?.SetupMessage(
            title, message, [true, false], [Texts.Say("ok_upper", "OK"), "NO"], buttonCallbacks: [Reopen]);

        static bool Reopen()
        {
            TZPiggyBankV4Popup.Open();
            return true;
        }
    }

    /// <summary>For testers: acts as if the bank had been bought, but credits no coins.</summary>
    public void Purchase_Hack()
    {
        if (CurrentTierPackage is not { } package)
            return;

        var purchase = new PurchaseModel(package);
        purchase.OverwriteReward(CREDITS, Coins);
        OnPurchaseCompleted(purchase);
    }

    /// <summary>
    /// The tier that a package sells. If the player's tier isn't in our list, every package sells that tier.
    /// </summary>
    string TierOf(PurchaseModel purchase) =>
        Tiers.Contains(Tier) ? Tiers.FirstOrDefault(purchase.Id.EndsWith, Tier) : Tier;
}
