using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A sale of three packages. It lasts a few days, comes back by the calendar, and sells each package once. The handler
/// itself stores nothing: all is in the tuning and in the player's record.
/// </summary>
public sealed class TrifoldSaleOffersHandler : TZEventHandler
{
    public static readonly IReadOnlyList<string> PackageIds =
        ["word_game_trifold1", "word_game_trifold2", "word_game_trifold3"];

    static readonly TimeSpan Warning = TimeSpan.FromHours(5);

    public static TrifoldSaleOffersHandler? Instance => Latest<TrifoldSaleOffersHandler>.Handler;

    public static bool IsUnlocked =>
        Econ.TrifoldSalesOfferUnlockLevel >= 1 && Meta.PlayerLevel >= Econ.TrifoldSalesOfferUnlockLevel;

    public static DateTime OfferStartDate => Econ.TrifoldSalesOfferStartDate;

    public static int OfferDurationDays => Econ.TrifoldSalesOfferDurationDays;

    /// <summary>The days from the end of a sale to the start of the next; 0 if there is only one sale.</summary>
    public static int OfferRepeatIntervalDays => Math.Max(Econ.TrifoldSalesOfferRepeatIntervalDays, 0);

    /// <summary>The number of the sale that began last; the first one is 0.</summary>
    public static int CurrentCycleSinceOfferStartDate =>
        Period > 0 ? (int)((DateTimeCheat.Now - OfferStartDate).TotalDays / Period) : 0;

    public static string OfferInstanceId => $"{OfferStartDate:yyyyMMdd}_{CurrentCycleSinceOfferStartDate}";

    public override int UnlockLevel => Econ.TrifoldSalesOfferUnlockLevel;

    static GameEcon Econ => App.GetGameEcon();

    static Player Me => App.Player;

    static int Period => OfferDurationDays + OfferRepeatIntervalDays;

    static DateTime Start => OfferStartDate.AddDays((double)Math.Max(CurrentCycleSinceOfferStartDate, 0) * Period);

    static DateTime End => Start.AddDays(Math.Clamp(OfferDurationDays, 0, (DateTime.MaxValue - Start).Days));

    static bool IsOpen => IsUnlocked && (OfferRepeatIntervalDays >= 1 || CurrentCycleSinceOfferStartDate <= 0) &&
        DateTimeCheat.Now >= Start && DateTimeCheat.Now < End && PackageIds.Any(IsOnSale);

    /// <summary>
    /// Whether a package can be bought: the catalogue has it, and the player hasn't bought it in this sale.
    /// </summary>
    public static bool IsOnSale(string packageId) =>
        (CountOf(packageId) < 1 || Me.TrifoldOfferInstanceId != OfferInstanceId) && Packages.Entry(packageId) != null;

    public static List<PurchaseModel> GetPurchasePackages()
    {
        RefreshEventState();
        return [.. PackageIds.Where(IsOnSale).Select(id => Packages.Find(id)!)];
    }

    /// <summary>
    /// Forgets the purchases of the last sale when a new one has begun. Schedules the reminder while something is on
    /// sale.
    /// </summary>
    public static void RefreshEventState()
    {
        if (Me.TrifoldOfferInstanceId != OfferInstanceId)
        {
            Me.TrifoldOffer1PurchaseQty = Me.TrifoldOffer2PurchaseQty = Me.TrifoldOffer3PurchaseQty = 0;
            Me.TrifoldOfferInstanceId = OfferInstanceId;
        }

        ScheduleNotification();
    }

    public static void Book(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains("trifold"))
            return;

        RefreshEventState();
        Me.TrifoldOffer1PurchaseQty += purchase.Id == PackageIds[0] ? 1 : 0;
        Me.TrifoldOffer2PurchaseQty += purchase.Id == PackageIds[1] ? 1 : 0;
        Me.TrifoldOffer3PurchaseQty += purchase.Id == PackageIds[2] ? 1 : 0;
        ScheduleNotification();
    }

    public override void Init(GameEventV2 record)
    {
        MyEvent = record;
        Latest<TrifoldSaleOffersHandler>.Handler = this;
        RefreshEventState();
    }

    public override bool IsEventValid() => IsOpen;

    public override bool IsEventLocal() => true;

    public override bool IsEventHidden() => true;

    public override DateTime GetTimeStart() => Start;

    public override DateTime GetTimeEnd() => End;

    public override TimeSpan GetTimeLeft() => new(Math.Max((End - DateTimeCheat.Now).Ticks, 0));

    /// <summary>Checks whether a new sale has begun, because a game that stays open keeps its handler.</summary>
    public override void OnGameSceneInit() => RefreshEventState();

    static int CountOf(string packageId) =>
        packageId == PackageIds[0] ? Me.TrifoldOffer1PurchaseQty
        : packageId == PackageIds[1] ? Me.TrifoldOffer2PurchaseQty
        : Me.TrifoldOffer3PurchaseQty;

    public static void ScheduleNotification()
    {
        LocalNotificationsPlugin.KillNotification(NotificationType.TRIFOLD_SALE_OFFERS);
        if (!IsOpen || End - DateTimeCheat.Now <= Warning)
            return;

        LocalNotificationsPlugin.PostNotification(
            NotificationType.TRIFOLD_SALE_OFFERS, End - Warning, "trifold_reminder_upper", "trifold_reminder",
            extraData: null);
    }
}

public sealed class TrifoldSaleOffersFeature : OfferSpawner<TrifoldSaleOffersFeature, TrifoldSaleOffersHandler>
{
    public override bool IsFeatureUnlocked => TrifoldSaleOffersHandler.IsUnlocked;

    /// <summary>An operator may have taken the sale out of which the reminder tells, or have moved it.</summary>
    protected override void InitSpwaner() =>
        App.GetGameEcon().OnKnobsRead.Add(_ => TrifoldSaleOffersHandler.ScheduleNotification());

    protected override string GetProxyEventTrackingName() => "TrifoldSaleOffer";

    /// <summary>Reports whether the sale runs, which it does though it is hidden among the events.</summary>
    protected override void AddProxyEventTrackingData(Dictionary<string, object?> table) =>
        table[$"EA {GetProxyEventTrackingName()}"] = Handler?.IsEventValid() == true;

    protected override void Book(PurchaseModel purchase) => TrifoldSaleOffersHandler.Book(purchase);
}
