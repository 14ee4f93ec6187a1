using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Tickets.SubScriptionType;

namespace Glyphora.Client.Features.Tickets;

public enum CollectResultStatus { success, no_response, no_success, local_not_ready, no_sub_data }

/// <summary>
/// Answers questions about tickets for the rest of the game, sells tickets, and collects their rewards.
/// </summary>
public sealed class TZSubscriptionManager : MonoSingleton<TZSubscriptionManager>
{
    /// <summary>The kinds of ticket that multiply the golden currency.</summary>
    public static readonly IReadOnlyList<SubScriptionType> GoldenKinds = [GOLDEN_TICKET, GOLDEN_ANNUAL_TICKET];

    /// <summary>All kinds of ticket, the most important one first.</summary>
    public static readonly IReadOnlyList<SubScriptionType> Kinds = [.. GoldenKinds, SILVER_TICKET];

    sealed class Entry
    {
        public TrackerPurchasePoints Point;
    }

    /// <summary>Raised when a purchase by <see cref="TryPurchase"/> is over, with whether its ticket runs.</summary>
    public Happening<bool> PurchaseResult { get; } = new("ticket bought");

    public Happening<CollectResultStatus> OnCollectAttemptResult { get; } = new("ticket collected");

    /// <summary>
    /// From where the player comes to buy a ticket, for the analytics. Set this before the popup opens.
    /// </summary>
    public static TrackerPurchasePoints SubEntryPoint
    {
        get => Stage.One<Entry>().Point;
        set => Stage.One<Entry>().Point = value;
    }

    /// <summary>
    /// Whether the player has any ticket. The banner asks this all the time, so it allocates nothing.
    /// </summary>
    public static bool HasAnySubscription
    {
        get
        {
            var kinds = Handler.AllSubscriptionData;
            for (var i = 0; i < kinds.Count; i++)
            {
                if (kinds[i].IsActive)
                    return true;
            }

            return false;
        }
    }

    /// <summary>
    /// The factor by which the player's golden ticket multiplies the golden currency; 0 without such a ticket.
    /// </summary>
    public static float ActiveMultiplier =>
        GoldenKinds.Where(IsSubscriptionActived).Select(GetPointMultiplier).FirstOrDefault();

    static SubscriptionHandler Handler => SubscriptionHandler.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static bool IsSubscriptionActived(SubScriptionType type) => Kind(type)?.IsActive == true;

    public static bool CanCollectSubscription(SubScriptionType type) => Handler.CanCollect(type);

    public static bool WillGetPackageFreeTrial(SubScriptionType type) =>
        Meta.SupportsSubscriptions && Kind(type) is { HasActiveSubscription: false, FreeTrialDays: > 0 } kind &&
        kind is { NumSubscriptionsPurchased: 0, NumTrialSubs: 0 };

    /// <summary>Whether an offer may promise free days.</summary>
    public static bool AdvertisedWillGetFreeTrial(SubScriptionType type)
    {
        if (!Meta.SupportsSubscriptions || Kind(type) is not { FreeTrialDays: > 0 } kind)
            return false;
        if (Pack(type).GetString(PackagesManager.ID) != kind.CurrentPoint.PackageId)
            return Handler.AllNumSubscriptionsPurchased == 0;

        Log.Note($"Can player get free trial, current total subscription purchased: {kind.TotalSubscriptions}");
        return kind.TotalSubscriptions == 0;
    }

    public static bool IsSubscriptionUsedActived(SubScriptionType type) => GetTotalPurchaseNum(type) > 0;

    public static bool HasSubscribed(SubScriptionType type) => Kind(type)?.HasSubscribed == true;

    public static int GetTotalPurchaseNum(SubScriptionType type) => Kind(type)?.TotalSubscriptions ?? 0;

    public static bool SubUnlocked(SubScriptionType type) =>
        IsSubscriptionActived(type) || GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, GetSubUnlocked(type));

    public static int GetSubUnlocked(SubScriptionType type) => Kind(type)?.UnlockLevel ?? -1;

    public static int FreeTrialDaysCount(SubScriptionType type) => Kind(type)?.FreeTrialDays ?? 0;

    public static int PromoDailyCoinsAmount(SubScriptionType type) => Kind(type)?.Coins ?? 0;

    public static int PromoDailyGemsAmount(SubScriptionType type) => Kind(type)?.Gems ?? 0;

    public static int GetHintAmount(SubScriptionType type) => Paying(type)?.DailyHint ?? 0;

    public static float GetPointMultiplier(SubScriptionType type) => Paying(type)?.PointsMult ?? 0;

    /// <summary>
    /// How many points a kind of ticket adds to a number of points. Halves are rounded to the even number. A multiplier
    /// below 1 adds nothing.
    /// </summary>
    public static int GetAdditionalPoints(int basePoints, SubScriptionType type) =>
        Paying(type) is { } kind ? Math.Max((int)MathF.Round(kind.PointsMult * basePoints) - basePoints, 0) : 0;

    /// <summary>When the next reward can be collected: at the server's midnight after the last one.</summary>
    public static DateTime GetNextCollectTime(SubScriptionType type) =>
        TimeOf(type, record => record.CollectedTime.Date.AddDays(1));

    public static DateTime GetSubscriptionStartTime(SubScriptionType type) => TimeOf(type, record => record.StartTime);

    /// <summary>The price as the player reads it.</summary>
    public static string GetPromoCostForPackage(SubScriptionType type) =>
        Pack(type).GetString(PackagesManager.LOC_PRICE, PurchaseModel.Dollars(GetPromoCostForPackagePrice(type)));

    public static float GetPromoCostForPackagePrice(SubScriptionType type) => Kind(type)?.Price ?? 0;

    /// <summary>
    /// The price that the player has to pay. A package may have a special price for the first purchase.
    /// </summary>
    public static float GetSalePrice(SubScriptionType type)
    {
        var pack = Pack(type);
        return pack.GetFloat(!HasSubscribed(type) && pack.Contains("initial") ? "initial" : PackagesManager.PRICE);
    }

    public static float GetInitialPriceForPackage(SubScriptionType type) => Pack(type).GetFloat("initial");

    public static string GetInitialCostForPackage(SubScriptionType type) =>
        PurchaseModel.Dollars(GetInitialPriceForPackage(type));

    /// <summary>
    /// Opens the page on which tickets are cancelled: the configured address, or else the page of our own billing.
    /// </summary>
    public static void OpenManageLink()
    {
        if (App.Configuration.AppConfig.GetManageSubscriptionLink() is { Length: > 0 } link)
            SharePlugin.OpenURL(link);
        else
            BillingPlugin.Instance.ShowTickets();
    }

    /// <param name="priceOverride">
    /// The price at which to buy a golden ticket; 0 for the package that the kind has now.
    /// </param>
    public void TryPurchase(SubScriptionType type, float priceOverride = 0)
    {
        Handler.OnSubscriptionPurchaseComplete.Add(OnSubscriptionPurchaseAttempt);
        PurchaseProxy.CurrentPurchasePoint = SubEntryPoint;
        var pack = priceOverride == 0
            ? Handler.GetCurrentPromoSubscriptionPack(type)
            : Handler.GetSubscriptionByPrice(priceOverride);
        if (pack == null || !PurchaseProxy.Purchase(Describe(pack, type)))
            Handler.PurchaseFailed(null);
    }

    /// <summary>Collects the reward that the player has before them.</summary>
    public void UITryCollect(SubScriptionType type)
    {
        if (Handler.GetCurrentModel(type)?.HasReward == true)
            Handler.CollectSubscription(type);
        else
            OnCollectAttemptResult.Raise(CollectResultStatus.local_not_ready);
    }

    protected override void InitMonoSingleton()
    {
        if (!Meta.SupportsSubscriptions)
            return;

        Handler.OnSubscriptionCollectAttempt.Add(OnCollectAnswered);
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneLoaded);
        foreach (var kind in Handler.AllSubscriptionData.Where(kind => kind.IsActive && !kind.HasSubscribed))
            kind.HasSubscribed = true;
    }

    static SubscriptionData? Kind(SubScriptionType type) => Handler.GetSubscriptionData(type);

    /// <summary>The data of a kind of ticket; null in games without tickets.</summary>
    static SubscriptionData? Paying(SubScriptionType type) =>
        Instance != null && Meta.SupportsSubscriptions ? Kind(type) : null;

    static JsonDictionary Pack(SubScriptionType type) => Handler.GetCurrentPromoSubscriptionPack(type) ?? new();

    static DateTime TimeOf(SubScriptionType type, Func<SubscriptionModel, DateTime> read)
    {
        if (Handler.GetCurrentModel(type) is { IsActive: true } record)
            return read(record);

        Log.Note("trying to get the time of a subscription when none is active..");
        return DateTimeCheat.ServerNow;
    }

    static PurchaseModel Describe(JsonDictionary pack, SubScriptionType type)
    {
        var purchase = new PurchaseModel(pack) { SalePrice = GetSalePrice(type) };
        foreach (var kind in Handler.AllSubscriptionData)
            purchase.AddTrackingInfo(kind.FirstSubTranckingKey, kind.SubType == type && !kind.HasSubscribed);
        return purchase;
    }

    static CollectResultStatus HandleCollectionResponse(JsonDictionary? reply)
    {
        if (reply == null)
            return CollectResultStatus.no_response;
        if (!reply.GetBool("success"))
            return CollectResultStatus.no_success;
        if (Handler.GetSubscriptionDataBySKU(reply.GetJsonDictionary("subscription")?.GetString("package_name"))
            is not { } kind)
            return CollectResultStatus.no_sub_data;

        kind.PayWhatIsOwed();
        kind.StopAwaitingReward();

        // A device whose clock runs ahead may ask before the server's day has begun.
        return kind.SubModel?.CanCollect == true ? CollectResultStatus.local_not_ready : CollectResultStatus.success;
    }

    void OnCollectAnswered(JsonDictionary? reply) => OnCollectAttemptResult.Raise(HandleCollectionResponse(reply));

    void OnSceneLoaded(SceneType scene) => Handler.UpdateOnSceneChanged();

    void OnSubscriptionPurchaseAttempt(bool result)
    {
        Handler.OnSubscriptionPurchaseComplete.Remove(OnSubscriptionPurchaseAttempt);
        PurchaseResult.Raise(result);
    }
}
