using System.Globalization;
using System.Text;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Tickets;

/// <summary>
/// Manages the three kinds of ticket. It syncs them with the server, and stores their records for times without a
/// connection.
/// </summary>
public sealed partial class SubscriptionHandler : DefaultHandler<SubscriptionHandler>
{
    const string RecordKey = "current_subscriptions";
    const string KnobsColour = "#f200ff", PurchaseColour = "#f2ff00", ErrorColour = "#ff0000";
    const int SecondsUntilNextRequest = 30;

    readonly SubscriptionDataGoldenTicket golden = new();
    readonly StringBuilder log = new();
    DateTime lastUpdated = DateTimeCheat.ServerNow, lastServerCall;
    bool subscriptionUpdated, econUpdated;

    public SubscriptionHandler() =>
        AllSubscriptionData = [golden, new SubscriptionDataSilverTicket(), new SubscriptionDataGoldenAnnual()];

    /// <summary>
    /// Raised when a request to collect a reward is over, after the record from the reply was taken over. The reply is
    /// null if none came.
    /// </summary>
    public Happening<JsonDictionary?> OnSubscriptionCollectAttempt { get; } = new("collect answered");

    public IReadOnlyList<SubscriptionData> AllSubscriptionData { get; }

    /// <summary>If this isn't -1, a store's reviewer can switch between the prices of the golden ticket.</summary>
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

    /// <summary>The kind of ticket that a product sells, or has sold at another price.</summary>
    public SubscriptionData? GetSubscriptionDataBySKU(string? sku) =>
        AllSubscriptionData.FirstOrDefault(kind => kind.PointOf(sku) != null);

    public SubscriptionModel? GetCurrentModel(SubScriptionType type) => GetSubscriptionData(type)?.SubModel;

    public bool CanCollect(SubScriptionType type) => GetCurrentModel(type)?.CanCollect == true;

    public bool IsCurrentGoldenSubActive(string sku) =>
        golden.SubModel is { IsActive: true, Trial: false } record && record.PackageName == sku;

    public bool IsCurrentGoldenSubTrialActive(string sku) =>
        golden.SubModel is { IsActive: true, Trial: true } record && record.PackageName == sku;

    public void UpdateCurrentSubDataWithHack(StoreHackSubData entry) => (golden.Price, golden.Coins) = entry;

    /// <summary>The package that sells a kind of ticket. Its price must be exactly that of the kind.</summary>
    public JsonDictionary? GetCurrentPromoSubscriptionPack(SubScriptionType type) =>
        GetSubscriptionData(type) is { } kind ? FindPack(kind, kind.Price, "pack") : null;

    public JsonDictionary? GetSubscriptionByPrice(float price) => FindPack(golden, price, "price");

    /// <summary>For testers: what was logged about tickets.</summary>
    public string GetLog() => $"{log}";

    /// <summary>Asks the server for the tickets' records and settings, unless that was done just now.</summary>
    public void GetSubscription()
    {
        var since = DateTimeCheat.ServerNow - lastServerCall;
        if (since.TotalSeconds is >= 0 and < SecondsUntilNextRequest || !CanAsk)
            return;

        lastServerCall = DateTimeCheat.ServerNow;
        Fetch(OnFetched);
    }

    public void CollectSubscription(SubScriptionType type)
    {
        if (GetSubscriptionData(type) is not { SubModel.HasReward: true } kind)
            return;

        if (!CanAsk)
            Answered(Route, null);
        else if (kind.IsAwaitingReward)
            Fetch(SettleFirst);
        else
            Collect();

        // The answer to an earlier request was lost. If that has collected a reward, today's mustn't stand for both.
        void SettleFirst(JsonDictionary reply)
        {
            OnFetched(reply);
            if (reply.GetBool("success"))
                Collect();
            else
                Answered(Route, null);
        }

        void Collect()
        {
            kind.AwaitReward();
            App.NetworkManager.DoPut(Route, Collecting(kind.SubModel!), Answered);
        }

        void Answered(string url, Dictionary<string, object?>? response)
        {
            lastUpdated = DateTimeCheat.ServerNow;
            var reply = response == null ? null : new JsonDictionary(response);
            if (reply == null)
                subscriptionUpdated = false; // the server may have got the request, so the next sync asks it
            else if (reply.GetBool("success") && reply.GetDictionary("subscription") is { } collected)
                UpdateSubscriptionModel(new(collected));
            OnSubscriptionCollectAttempt.Raise(reply);
        }
    }

    /// <summary>Asks the server whether a ticket that has run out was renewed.</summary>
    public void UpdateOnSceneChanged()
    {
        if (EitherSubscription.All(record => record.IsActive) || AllNumSubscriptionsPurchased == 0)
            return;

        lastUpdated = DateTimeCheat.ServerNow;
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

    void AskAnew()
    {
        subscriptionUpdated = false;
        lastServerCall = default;
        GetSubscription();
    }

    void OnFetched(JsonDictionary reply)
    {
        lastUpdated = DateTimeCheat.ServerNow;
        if (!reply.GetBool("success"))
            return;

        foreach (var kind in AllSubscriptionData)
        {
            if (reply.GetDictionary(kind.ServerDataKey) is not { } section)
                continue;

            var path = $"tickets.{kind.ServerDataKey}";
            var tuning = new JsonDictionary(Unread.Watch(path, section));
            kind.ParseData(tuning);
            Unread.Tell(path, tuning.Data);
            DoLog($"{kind.ServerDataKey}: {tuning}", KnobsColour);
        }

        string[] names = [.. AllSubscriptionData.Select(kind => kind.ServerDataKey), "subscriptions", "success"];
        foreach (var name in reply.Keys.Except(names))
            Unread.Tell("tickets", name, names);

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
                    // Another server doesn't know that today's reward is collected.
                    App.NetworkManager.DoPut(Route, Collecting(own), null);
            }
            else if (kind.SubModel is { } known) // the ticket may have run out before its last reward was paid
                known.CollectedAt = Math.Max(known.CollectedAt, section.GetDecimal("collected_at", 0));
            kind.PayWhatIsOwed(); // no popup waits for this reward any more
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

    /// <summary>Asks the server once when a ticket has run out, since it may have been renewed.</summary>
    void UpdateNextSubscription()
    {
        if (!subscriptionUpdated ||
            EitherSubscription.FirstOrDefault(record => !record.IsActive && record.ExpireTime >= lastUpdated)
                is not { } ended)
            return;

        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"UpdateNextSubscription {lastUpdated} {ended.ExpireTime} {ended.IsActive}");
        subscriptionUpdated = false;
        lastUpdated = DateTimeCheat.ServerNow;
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
