using System.Globalization;
using System.Text;
using Glyphora.Client.Features.Restore;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Tickets;

/// <summary>
/// Keeps the three kinds of ticket in step with the server, and their records on the device for the days without it.
/// </summary>
public sealed partial class SubscriptionHandler : DefaultHandler<SubscriptionHandler>
{
    const string RecordKey = "current_subscriptions";
    const string KnobsColour = "#f200ff", PurchaseColour = "#f2ff00", ErrorColour = "#ff0000";
    const int SecondsUntilNextRequest = 30;

    readonly SubscriptionDataGoldenTicket golden = new();
    readonly StringBuilder log = new();
    DateTime lastUpdated = Stage.Current.Calendar.GetUtcNow().UtcDateTime, lastServerCall;
    bool subscriptionUpdated, econUpdated;

    public SubscriptionHandler() =>
        AllSubscriptionData = [golden, new SubscriptionDataSilverTicket(), new SubscriptionDataGoldenAnnual()];

    /// <summary>The reply to a collect, after its record was taken; null when there was none.</summary>
    public Happening<JsonDictionary?> OnSubscriptionCollectAttempt { get; } = new("collect answered");

    public IReadOnlyList<SubscriptionData> AllSubscriptionData { get; }

    /// <summary>Anything but -1 lets a store's reviewer switch between the golden ticket's prices.</summary>
    public float AppStoreHackVersion { get; set; } = -1;

    public IEnumerable<SubscriptionModel> EitherSubscription =>
        AllSubscriptionData.Select(kind => kind.SubModel).OfType<SubscriptionModel>();

    public int AllNumSubscriptionsPurchased => AllSubscriptionData.Sum(kind => kind.TotalSubscriptions);

    public int GetCurrentSubscriptionHackIndex => golden.Price switch { 4.99f => 0, 5.99f => 1, 9.99f => 3, _ => 2 };

    static string Route => $"/api/subscriptions/{App.Player.Id}";

    static bool CanAsk =>
        App.Player.Id != Player.NoId && ServerHandler.Instance.AllowServerConnection && App.NetworkManager.Reachable;

    /// <summary>False for a ticket's package, true for any other.</summary>
    public static bool DeterminePackageType(string packageId) =>
        !Instance.AllSubscriptionData.Any(kind => packageId.Contains(kind.SubID));

    public SubscriptionData? GetSubscriptionData(SubScriptionType type) =>
        AllSubscriptionData.FirstOrDefault(kind => kind.SubType == type);

    /// <summary>The kind that it sells, or once sold at another price.</summary>
    public SubscriptionData? GetSubscriptionDataBySKU(string? sku) =>
        AllSubscriptionData.FirstOrDefault(kind => kind.PointOf(sku) != null);

    public SubscriptionModel? GetCurrentModel(SubScriptionType type) => GetSubscriptionData(type)?.SubModel;

    public bool CanCollect(SubScriptionType type) => GetCurrentModel(type)?.CanCollect == true;

    public bool IsCurrentGoldenSubActive(string sku) =>
        golden.SubModel is { IsActive: true, Trial: false } record && record.PackageName == sku;

    public bool IsCurrentGoldenSubTrialActive(string sku) =>
        golden.SubModel is { IsActive: true, Trial: true } record && record.PackageName == sku;

    public void UpdateCurrentSubDataWithHack(StoreHackSubData entry) => (golden.Price, golden.Coins) = entry;

    /// <summary>The package that sells a kind. Its price must be the kind's exactly.</summary>
    public JsonDictionary? GetCurrentPromoSubscriptionPack(SubScriptionType type) =>
        GetSubscriptionData(type) is { } kind ? FindPack(kind, kind.Price, "pack") : null;

    public JsonDictionary? GetSubscriptionByPrice(float price) => FindPack(golden, price, "price");

    /// <summary>For testers.</summary>
    public string GetLog() => $"{log}";

    /// <summary>Asks for the records and the tuning, unless it has just done so.</summary>
    public void GetSubscription()
    {
        var since = DateTimeCheat.UtcNow - lastServerCall;
        if (since.TotalSeconds is >= 0 and < SecondsUntilNextRequest || !CanAsk)
            return;

        lastServerCall = DateTimeCheat.UtcNow;
        Fetch(OnFetched);
    }

    public void CollectSubscription(SubScriptionType type)
    {
        if (GetSubscriptionData(type) is not { SubModel: { CanCollect: true } record } kind)
            return;

        kind.AwaitReward();
        if (CanAsk)
            App.NetworkManager.DoPut(Route, Collecting(record), Answered);
        else
            Answered(Route, null);

        void Answered(string url, Dictionary<string, object?>? response)
        {
            lastUpdated = ServerHandler.ServerTime;
            var reply = response == null ? null : new JsonDictionary(response);
            if (reply == null)
                subscriptionUpdated = false; // the server may have heard it: the next sync asks
            else if (reply.GetBool("success") && reply.GetDictionary("subscription") is { } collected)
                UpdateSubscriptionModel(new(collected));
            OnSubscriptionCollectAttempt.Raise(reply);
        }
    }

    /// <summary>A ticket that has run out may have been renewed.</summary>
    public void UpdateOnSceneChanged()
    {
        if (EitherSubscription.All(record => record.IsActive) || AllNumSubscriptionsPurchased == 0)
            return;

        lastUpdated = ServerHandler.ServerTime;
        GetSubscription();
    }

    protected override void AwakeLogic()
    {
        InAppPurchasesManager.Instance.AddSubscriptionListener(ProcessPurchase, PurchaseFailed);
        foreach (var kind in AllSubscriptionData)
        {
            kind.SubModel = SubscriptionModel.Deserialize(Stage.Settings.GetString(RecordKey + kind.SubType));
            kind.HasActiveSubscription = kind.IsActive;
        }

        Object.GetOrAdd<FrameSkipper>().Logic = UpdateNextSubscription;
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        Bus.Hear(RestoreProgressManager.OnServerImportResponded, OnServerImportResponded);
    }

    static void Fetch(Action<JsonDictionary> then) => App.NetworkManager.DoGet(
        Route, (_, reply) => then(new(reply)),
        new Dictionary<string, object?> { ["platform"] = "android", ["economy_v2"] = true });

    static Dictionary<string, object?> Collecting(SubscriptionModel record) => new()
    {
        ["collect"] = true, ["package_name"] = record.PackageName, ["package"] = record.PackageName,
    };

    static void TakeCounts(SubscriptionData kind, SubscriptionServerDataKey key, JsonDictionary section)
    {
        kind.UpdateNumPurchasesByServerKey(key, section.GetInt("non_trial_count", kind.NumPurchases(key)));
        kind.UpdateNumTrialByServerKey(key, section.GetInt("trial_count", kind.NumTrials(key)));
    }

    JsonDictionary? FindPack(SubscriptionData kind, float price, string by)
    {
        var pack = PackagesManager.GetAllSubscriptionPackagesOfType(kind.SubID)
            .Find(package => package.GetFloat(PackagesManager.PRICE) == price);
        if (pack == null)
            LogError($"No Packs found by {by} {kind.SubID} {price.ToString(CultureInfo.InvariantCulture)}");
        return pack;
    }

    void OnServerResponded()
    {
        if (TrackingComponent.LastIntent == AppPauseIntent.Transaction && InAppPurchasesManager.InPurchaseIntent)
            return;

        if (PendingSubscription)
            Activate();
        if (!subscriptionUpdated || !econUpdated)
            GetSubscription();
    }

    /// <summary>A restored progress brings its tickets along.</summary>
    void OnServerImportResponded() => AskAnew();

    void AskAnew()
    {
        (subscriptionUpdated, lastServerCall) = (false, default);
        GetSubscription();
    }

    void OnFetched(JsonDictionary reply)
    {
        lastUpdated = ServerHandler.ServerTime;
        if (!reply.GetBool("success"))
            return;

        foreach (var kind in AllSubscriptionData)
        {
            if (reply.GetJsonDictionary(kind.ServerDataKey) is not { } tuning)
                continue;

            kind.ParseData(tuning);
            DoLog($"{kind.ServerDataKey}: {tuning}", KnobsColour);
        }

        econUpdated = true;
        if (reply.GetDictionary("subscriptions") == null)
            return;

        foreach (var (kind, key, section) in Sections(reply))
        {
            TakeCounts(kind, key, section);
            if (section.GetJsonDictionary("active") is { } record)
            {
                UpdateSubscriptionModel(record);
                if (kind.SubModel is { IsActive: true, CanCollect: false } own &&
                    own.CollectedAt > record.GetDecimal("collected_at", 0))
                    App.NetworkManager.DoPut(Route, Collecting(own), null); // another server doesn't know of today's
            }
            else if (kind.SubModel is { } known) // it may have run out with its last collect unpaid
                known.CollectedAt = Math.Max(known.CollectedAt, section.GetDecimal("collected_at", 0));
            if (!kind.PayWhatIsOwed())
                continue;

            // Nobody awaits this reward any more, so no coins fly.
            CurrencyController.HandleBalanceChanged(CurrencyType.Credits, animated: true);
            CurrencyController.HandleBalanceChanged(CurrencyType.Gems, animated: true);
        }

        subscriptionUpdated = true;
        if (AllNumSubscriptionsPurchased > 0 || BillingPlugin.Instance.RunningTickets.Any())
            BillingPlugin.Instance.RecallTickets(onToldAgain: AskAnew);
    }

    IEnumerable<(SubscriptionData Kind, SubscriptionServerDataKey Key, JsonDictionary Section)> Sections(
        JsonDictionary reply) =>
        from kind in AllSubscriptionData
        from point in kind.PricePoints
        let section = reply.GetJsonDictionary("subscriptions")?.GetJsonDictionary($"{point.Key}")
        where section != null
        select (kind, point.Key, section);

    void UpdateSubscriptionModel(JsonDictionary record)
    {
        subscriptionUpdated = true;
        if (GetSubscriptionDataBySKU(record.GetString("package_name")) is not { } kind)
            return;

        kind.Attach(record);
        Stage.Settings.SetString(RecordKey + kind.SubType, kind.SubModel!.Serialize(indented: false));
    }

    /// <summary>When a period ends, the server is asked once whether another follows.</summary>
    void UpdateNextSubscription()
    {
        if (!subscriptionUpdated ||
            EitherSubscription.FirstOrDefault(record => !record.IsActive && record.ExpireTime >= lastUpdated)
                is not { } ended)
            return;

        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"UpdateNextSubscription {lastUpdated} {ended.ExpireTime} {ended.IsActive}");
        (subscriptionUpdated, lastUpdated) = (false, ServerHandler.ServerTime);
        GetSubscription();
        InAppPurchasesManager.Instance.QueryHistory();
    }

    void DoLog(string text, string colour) => log.Append($"<color={colour}>{text}</color>\n");

    void LogError(string text)
    {
        DoLog(text, ErrorColour);
        Log.Error(text);
    }
}
