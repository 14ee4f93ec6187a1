using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Store;

/// <summary>May add to the record, or put another in its place.</summary>
public delegate void PostProcessPurchaseDelegate(ref PurchaseModel purchase);

/// <summary>
/// Gives the player what they paid for, once. Listen from <c>Register</c>: a payment that a kill came between is
/// finished while the game starts. What listeners store is saved together with the goods.
/// </summary>
public sealed class PurchasesHandler
{
    public static PurchasesHandler Current => Stage.One<PurchasesHandler>();

    /// <summary>The record is known, and its goods are about to be granted.</summary>
    public List<PostProcessPurchaseDelegate> OnProcessPurchase { get; } = [];

    /// <summary>The player has what they paid for.</summary>
    public Happening<PurchaseModel> OnPurchaseCompleted { get; } = new("purchase completed");

    /// <summary>The purchase is over without goods: cancelled, refused, or still awaiting its payment.</summary>
    public Happening<PurchaseModel> OnPurchaseFailure { get; } = new("purchase failed");

    static InAppPurchasesManager Billing => InAppPurchasesManager.Instance;

    public void Initialize() => Billing.AddPurchaseListener(OnPurchaseComplete, OnPurchaseFailed);

    /// <summary>Books a purchase in the player's statistics.</summary>
    public static void RegisterPurchase(PurchaseModel purchase)
    {
        var (player, price) = (App.Player, purchase.SalePrice);
        var previousMax = player.MaxItemPurchased;
        if (player.LastPurchasePrice < price)
            (player.MaxItemPurchased, player.LastPurchasePrice) = (purchase.Id, price);
        if (string.IsNullOrWhiteSpace(previousMax))
            player.SamePurchases = true;
        else if (previousMax != player.MaxItemPurchased)
            player.SamePurchases = false;

        (player.LastItemPurchased, player.LastItemPrice) = (purchase.Id, price);
        player.LastPurchase = DateTimeCheat.UtcNow;
        player.TotalPurchased += price;
        player.TotalRevenue += (int)(price * 100f); // 4.99 is 498 cents in all our books
        player.TransactionsAverageAmount = player.TransactionsAverageAmount == 0
            ? price
            : (player.TransactionsAverageAmount * player.NumPurchase + price) / (player.NumPurchase + 1);
        player.NumPurchase++;

        var meta = App.GetBehavior().MetaGameBehavior;
        if (GameEcon.IsEnabledAndLevelMet(meta.PlayerLevel, App.GetGameEcon().ExtraReqPostPurchaseLvl))
            player.Properties.LevelsPlayedPostPurchase = 0;
        if (meta.PurchasesAlwaysRemoveAds)
            player.RemovedAds = true;
    }

    void OnPurchaseComplete(NativePurchase payment)
    {
        VLMDebug.Log($"PurchasesHandler.OnPurchaseComplete :: {payment.Sku}, pending: {payment.IsPending}");
        if (payment.InternalId == null || payment.IsSubscription)
            return;

        if (payment.IsPending)
            AwaitPayment(payment);
        else if (payment.IsAcknowledged)
            RemoveAdsAgain(payment.InternalId);
        else if (GrantedPayments.Add(payment.Token))
            Grant(Billing.TakeRecord(payment) ?? Rebuild(payment.InternalId, payment.Sku), payment);
    }

    void OnPurchaseFailed(NativePurchase payment)
    {
        if (Billing.CurrentPurchase is not { } purchase)
            return;

        Log.Note($"Failed purchase: {payment.ErrorCode} Original Error Message: {payment.RawError}");
        TrackingHandler.TrackPurchaseFailed(purchase, $"{payment.ErrorCode}", payment.RawError);
        purchase.IsCancelled = payment.ErrorCode == NativePurchaseErrorCode.User_Cancelled;
        OnPurchaseFailure.Raise(purchase);
    }

    void Grant(PurchaseModel purchase, NativePurchase payment)
    {
        var player = App.Player;
        purchase.PrePurchaseUserInfo = new() { TotalPurchase = player.TotalPurchased, TotalCredits = player.Credits };
        OnProcessPurchase.RemoveAll(hook => hook.Target is IMortal { IsDestroyed: true });
        foreach (var hook in OnProcessPurchase.ToList())
            Log.Try(() => hook(ref purchase), $"A feature failed before {purchase.Id} was granted");

        Consumables.RewardPlayerPurchase(purchase);
        RegisterPurchase(purchase);
        Log.Try(() => TrackingHandler.ProcessPurchase(purchase, payment), $"{purchase.Id} could not be reported");
        player.SaveState();
        ServerHandler.Instance.RequestDataFlush();
        AdsManager.HandlePurchase();
        AdsManager.Instance.OnIAPPurchased(noAds: purchase.Id.Contains("remove"));
        AdsUIController.Instance?.HandlePurchase();
        OnPurchaseCompleted.Raise(purchase);
    }

    void AwaitPayment(NativePurchase payment)
    {
        if (Billing.KeepUntilPaid(payment) is not { } purchase)
            return;

        purchase.IsAwaitingPayment = true;
        OnPurchaseFailure.Raise(purchase);
    }

    /// <summary>What is owned for good comes with every start. Its coins came once.</summary>
    static void RemoveAdsAgain(string packageId)
    {
        if (App.Player is { RemovedAds: true, AdsRemovedPermanently: true } || !packageId.Contains("remove"))
            return;

        App.Player.RemovedAds = App.Player.AdsRemovedPermanently = true;
        App.Player.SaveState();
        AdsUIController.Instance?.HandlePurchase();
    }

    /// <summary>A payment without its record gets all that the catalogue knows of the package.</summary>
    static PurchaseModel Rebuild(string id, string? sku)
    {
        Log.Warning($"PurchasesHandler: currentPurchase of sku: {sku} : packagePuchased {id} was null and was not " +
            "recovered, attempting reconstruction");
        PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Malformed_Purchase;
        var package = PackagesManager.GetAllDefinedPackages().GetValueOrDefault(id);
        var purchase = package == null ? new() { Id = id } : new PurchaseModel(package);
        purchase.Sku = sku;
        purchase.AddInstruction(PurchaseCommands.Resumed);
        if (package == null)
        {
            Log.Error($"PurchasesHandler.PurchasedCredits could not GetPackage for {id}");
            return purchase;
        }

        purchase.AddReward(PackagesManager.PET_CARDS, package.GetDecimal(PackagesManager.PET_CARDS, 0));
        if (purchase.Credits == 0 && PurchaseModel.Of(package.GetString(PackagesManager.CREDIT_PACKAGE)) is { } like)
            purchase.AddReward(PackagesManager.CREDITS, like.Credits);
        return purchase;
    }
}
