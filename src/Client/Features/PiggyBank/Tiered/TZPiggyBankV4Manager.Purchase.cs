using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.PiggyBank;

// The bank is sold as its tier's package, with the banked coins for goods.
public sealed partial class TZPiggyBankV4Manager
{
    const string Marker = "id_pbv4";

    bool purchasedPotFullTrack;
    int purchasedCoinsTrack;

    /// <summary>Paid for, and not yet broken before the player's eyes.</summary>
    (int Coins, string Tier)? unbroken;

    /// <summary>A purchase of the bank has begun, and the analytics haven't heard of it yet.</summary>
    public bool PackagePurchased { get; private set; }

    /// <summary>The window in which the bank is broken, while it is there.</summary>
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

    public void PrePurcahseTrack() =>
        (PackagePurchased, purchasedPotFullTrack, purchasedCoinsTrack) = (true, IsFull, Coins);

    public void AddTransactionTracking(Dictionary<string, object?> transactionInfo)
    {
        if (!PackagePurchased)
            return;

        (transactionInfo["Piggy Bank Full"], transactionInfo["Amount"]) = (purchasedPotFullTrack, purchasedCoinsTrack);
        PackagePurchased = false;
    }

    /// <summary>
    /// A bank pays all that it holds, even if its record was lost, or if it went on filling while the payment was on
    /// its way. It has a show of its own, and needs none by the store.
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
        if (TierOf(obj) == Tier) // a late payment for an earlier bank leaves this one its coins
        {
            SetTier(GetNextTier());
            ReachedMinCoins = false;
            Me.SaveState();
        }

        TryShowBreak();
    }

    /// <summary>A payment that ends while the game starts has to wait for the first scene.</summary>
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

    /// <summary>For testers: as if it had been bought, but without its coins.</summary>
    public void Purchase_Hack()
    {
        if (CurrentTierPackage is not { } package)
            return;

        var purchase = new PurchaseModel(package);
        purchase.OverwriteReward(CREDITS, Coins);
        OnPurchaseCompleted(purchase);
    }

    /// <summary>The tier that a package sells. To a player who has none of ours, every package sells theirs.</summary>
    string TierOf(PurchaseModel purchase) =>
        Tiers.Contains(Tier) ? Tiers.FirstOrDefault(purchase.Id.EndsWith, Tier) : Tier;
}
