using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Tickets.SubscriptionServerDataKey;

namespace Glyphora.Client.Features.Tickets;

/// <summary>The kinds of ticket; NOON means none. Their names are part of stored keys.</summary>
public enum SubScriptionType { GOLDEN_TICKET, SILVER_TICKET, GOLDEN_ANNUAL_TICKET, NOON }

/// <summary>
/// The server's names for the products of the billing. There is one for each price of each kind of ticket.
/// </summary>
public enum SubscriptionServerDataKey { silver, golden_annual, golden, golden_2, golden_3, golden_4 }

/// <summary>One of the prices at which a kind of ticket is sold.</summary>
public sealed record PricePoint(SubscriptionServerDataKey Key, string PackageId)
{
    public string Sku => StoreConfig.Current.GetSku(PackageId) ?? "";
}

/// <summary>A kind of ticket, with the server's settings for it and the player's latest period.</summary>
public abstract class SubscriptionData
{
    /// <summary>The player's latest period, running or not.</summary>
    public SubscriptionModel? SubModel { get; set; }

    public int UnlockLevel { get; set; } = 13;

    /// <summary>The price in US dollars, for a week or for a year.</summary>
    public float Price { get; set; }

    public float AnnualPrice { get; set; }
    public int Coins { get; set; } = 1000;
    public int Gems { get; set; } = 120;
    public float PointsMult { get; set; } = 2;
    public int DailyHint { get; set; } = 1;

    public abstract SubScriptionType SubType { get; }

    /// <summary>A text that is part of the ids of all packages of this kind.</summary>
    public abstract string SubID { get; }

    public abstract int FreeTrialDays { get; }
    public abstract string FirstSubTranckingKey { get; }

    /// <summary>All prices at which this kind is or was sold, the usual one first.</summary>
    public abstract IReadOnlyList<PricePoint> PricePoints { get; }

    /// <summary>The price at which this kind is sold now.</summary>
    public virtual PricePoint CurrentPoint => PricePoints[0];

    public string ServerDataKey => $"{PricePoints[0].Key}";
    public string Sku => CurrentPoint.Sku;
    public bool IsActive => SubModel?.IsActive == true;

    /// <summary>Whether the player had such a ticket when the game started, or has bought one since.</summary>
    public bool HasActiveSubscription
    {
        get => bool.TryParse(Stage.Settings.GetString($"has{SubType}Sub"), out var has) && has;
        set => Stage.Settings.SetString($"has{SubType}Sub", $"{value}");
    }

    public bool HasSubscribed
    {
        get => Stage.Settings.GetInt($"{SubType}_purchased") == 1;
        set => Stage.Settings.SetInt($"{SubType}_purchased", value ? 1 : 0);
    }

    public int NumSubscriptionsPurchased => NumPurchases(CurrentPoint.Key);
    public int NumTrialSubs => NumTrials(CurrentPoint.Key);
    public int TotalSubscriptions => PricePoints.Sum(point => NumPurchases(point.Key) + NumTrials(point.Key));

    protected virtual string PriceKnobKey => "price";

    /// <summary>The name of this kind's rewards in the analytics.</summary>
    protected virtual string Source => "Golden Ticket";

    /// <summary>
    /// Under this key the time of the last collected reward is stored, while another is requested and not yet paid.
    /// </summary>
    string AskedKey => $"subscription_collect_asked{SubType}";

    public PricePoint? PointOf(string? sku) => PricePoints.FirstOrDefault(point => point.Sku == sku);

    public int NumPurchases(SubscriptionServerDataKey key) =>
        Stage.Settings.GetInt(Counter("numSubscriptionPurchases", key));

    public int NumTrials(SubscriptionServerDataKey key) => Stage.Settings.GetInt(Counter("numTrialSubs", key));

    public void UpdateNumPurchasesByServerKey(SubscriptionServerDataKey key, int count) =>
        Stage.Settings.SetInt(Counter("numSubscriptionPurchases", key), count);

    public void UpdateNumTrialByServerKey(SubscriptionServerDataKey key, int count) =>
        Stage.Settings.SetInt(Counter("numTrialSubs", key), count);

    public virtual void ParseData(JsonDictionary section)
    {
        UnlockLevel = section.Setting(section.Contains("lvl") ? "lvl" : "unlock_level", UnlockLevel);
        Price = section.Amount(PriceKnobKey, Price);
        AnnualPrice = section.Amount("annual_price", AnnualPrice);
        Coins = section.Amount("coins", Coins);
        Gems = section.Amount("gems", Gems);
        DailyHint = section.Amount("daily_hint", DailyHint);
    }

    /// <summary>
    /// Takes over a period from the server. If the player has bought this kind at two prices, the period that ends
    /// later counts.
    /// </summary>
    public void Attach(JsonDictionary record)
    {
        var known = SubModel;
        var told = new SubscriptionModel { Trial = known?.Trial == true }.ParseJsonDic(record);
        if (known == null || known.PackageName == told.PackageName || known.ExpireAt <= told.ExpireAt)
            SubModel = told;

        // An older reply must not undo a reward that was collected since.
        SubModel!.CollectedAt = Math.Max(told.CollectedAt, known?.CollectedAt ?? 0);
    }

    /// <summary>
    /// Notes that a reward was requested. As soon as the record shows a later time of collecting, that reward has to be
    /// paid, whichever reply brings the record.
    /// </summary>
    public void AwaitReward() => Stage.Settings.SetString(AskedKey, Json.Write(SubModel!.CollectedAt));

    public bool IsAwaitingReward => Stage.Settings.HasKey(AskedKey);

    public void StopAwaitingReward() => Stage.Settings.DeleteKey(AskedKey);

    /// <returns>Whether a reward was paid.</returns>
    public bool PayWhatIsOwed()
    {
        if (!decimal.TryParse(Stage.Settings.GetString(AskedKey), out var before) || !(SubModel?.CollectedAt > before))
            return false;

        StopAwaitingReward();
        CollectSubReward();

        // The balances follow at once, because the popup from which the coins would fly may have been closed.
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits, animated: true);
        CurrencyController.HandleBalanceChanged(CurrencyType.Gems, animated: true);
        return true;
    }

    /// <summary>Credits one day's reward.</summary>
    public virtual void CollectSubReward()
    {
        Log.Note($"get {SubType} reward");
        if (App.GetBehavior().MetaGameBehavior.SubscriptionGrantsGems)
        {
            App.Player.AddGems(Gems, $"{Source} Daily Gems");
            App.Player.TrackNonCoinReward($"{Source} Subscription Daily Gems", "", "Gems", $"{Gems}");
        }
        else
            CurrencyController.CreditBeforeShow(Coins, $"{Source} Daily Coins");

        if (SubType != SubScriptionType.SILVER_TICKET)
            App.Player.CreditHints(DailyHint);
    }

    string Counter(string name, SubscriptionServerDataKey key) =>
        $"{name}{SubType}{key switch { golden_2 => "_2", golden_3 => "_3", golden_4 => "_4", _ => "" }}";
}

public sealed class SubscriptionDataGoldenTicket : SubscriptionData
{
    public SubscriptionDataGoldenTicket() => Price = 7.99f;

    public override SubScriptionType SubType => SubScriptionType.GOLDEN_TICKET;
    public override string SubID => "golden_ticket";
    public override int FreeTrialDays => 3;
    public override string FirstSubTranckingKey => "1st GT Subscription";

    public override IReadOnlyList<PricePoint> PricePoints { get; } =
    [
        new(golden, "id_golden_ticket_subscription"), new(golden_2, "id_golden_ticket_subscription2"),
        new(golden_3, "id_golden_ticket_subscription3"), new(golden_4, "id_golden_ticket_subscription4"),
    ];

    public override PricePoint CurrentPoint => PricePoints[Price switch { 9.99f => 1, 5.99f => 2, 4.99f => 3, _ => 0 }];

    public override void ParseData(JsonDictionary section)
    {
        const string review = "app_store_review_version";
        base.ParseData(section);
        PointsMult = section.Setting("golden_mult", PointsMult, 0, 1000);
        if (section.GetJsonDictionary("waterfall") is { } waterfall && waterfall.Contains(review))
            SubscriptionHandler.Instance.AppStoreHackVersion = waterfall.GetFloat(review);
    }
}

public sealed class SubscriptionDataSilverTicket : SubscriptionData
{
    public SubscriptionDataSilverTicket()
    {
        UnlockLevel = 375;
        Price = 2.99f;
        Coins = 325;
        PointsMult = 0;
        DailyHint = 0;
    }

    public override SubScriptionType SubType => SubScriptionType.SILVER_TICKET;
    public override string SubID => "silver_ticket";
    public override int FreeTrialDays => 3;
    public override string FirstSubTranckingKey => "1st ST Subscription";
    public override IReadOnlyList<PricePoint> PricePoints { get; } = [new(silver, "id_silver_ticket_subscription")];

    /// <summary>The analytics have always used this name.</summary>
    protected override string Source => "Golden Annual";
}

public sealed class SubscriptionDataGoldenAnnual : SubscriptionData
{
    public SubscriptionDataGoldenAnnual() => Price = 99.99f;

    public override SubScriptionType SubType => SubScriptionType.GOLDEN_ANNUAL_TICKET;
    public override string SubID => "golden_annual";
    public override int FreeTrialDays => 0;
    public override string FirstSubTranckingKey => "1st GA Subscription";

    public override IReadOnlyList<PricePoint> PricePoints { get; } =
        [new(golden_annual, "id_golden_annual_subscription")];

    protected override string PriceKnobKey => "annual_price";

    public override void ParseData(JsonDictionary section)
    {
        base.ParseData(section);
        PointsMult = section.Setting("golden_mult", PointsMult, 0, 1000);
    }
}

/// <summary>
/// A price of the golden ticket to which reviewers can switch, and the coins that it then pays each day.
/// </summary>
public readonly record struct StoreHackSubData(float Price, int Coins)
{
    public static readonly IReadOnlyList<StoreHackSubData> All =
        [new(4.99f, 500), new(5.99f, 600), new(7.99f, 1000), new(9.99f, 1000)];
}
