using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Three crates, each sold once in a window of a few days. The windows come back by the calendar. All that it knows is
/// in the tuning and in the player's record.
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

    /// <summary>From the end of a window to the start of the next; 0 where there is only one.</summary>
    public static int OfferRepeatIntervalDays => Math.Max(Econ.TrifoldSalesOfferRepeatIntervalDays, 0);

    /// <summary>The number of the window that began last; the first is 0.</summary>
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

    /// <summary>Not bought in this window.</summary>
    public static bool IsOnSale(string packageId) =>
        (CountOf(packageId) < 1 || Me.TrifoldOfferInstanceId != OfferInstanceId) && Packages.Entry(packageId) != null;

    public static List<PurchaseModel> GetPurchasePackages()
    {
        RefreshEventState();
        return [.. PackageIds.Where(IsOnSale).Select(id => Packages.Find(id)!)];
    }

    /// <summary>A new window begins with nothing bought. The reminder is there while something is on sale.</summary>
    public static void RefreshEventState()
    {
        if (Me.TrifoldOfferInstanceId != OfferInstanceId)
        {
            Me.TrifoldOffer1PurchaseQty = Me.TrifoldOffer2PurchaseQty = Me.TrifoldOffer3PurchaseQty = 0;
            Me.TrifoldOfferInstanceId = OfferInstanceId;
            Me.SaveState();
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
        Me.SaveState();
        ScheduleNotification();
    }

    public override void Init(GameEventV2 record)
    {
        (MyEvent, Latest<TrifoldSaleOffersHandler>.Handler) = (record, this);
        RefreshEventState();
    }

    public override bool IsEventValid() => IsOpen;

    public override bool IsEventLocal() => true;

    public override bool IsEventHidden() => true;

    public override DateTime GetTimeStart() => Start;

    public override DateTime GetTimeEnd() => End;

    public override TimeSpan GetTimeLeft() => new(Math.Max((End - DateTimeCheat.Now).Ticks, 0));

    /// <summary>A game that stays open from one window into the next keeps its handler.</summary>
    public override void OnGameSceneInit() => RefreshEventState();

    static int CountOf(string packageId) =>
        packageId == PackageIds[0] ? Me.TrifoldOffer1PurchaseQty
        : packageId == PackageIds[1] ? Me.TrifoldOffer2PurchaseQty
        : Me.TrifoldOffer3PurchaseQty;

    static void ScheduleNotification()
    {
        LocalNotificationsPlugin.KillNotification(NotificationType.TRIFOLD_SALE_OFFERS);
        if (!IsOpen || End - DateTimeCheat.Now <= Warning)
            return;

        LocalNotificationsPlugin.PostNotification(
            NotificationType.TRIFOLD_SALE_OFFERS, End - Warning,
            Texts.Say("trifold_reminder_upper", "TRIPLE SALE ENDING!"),
            Texts.Say("trifold_reminder", "Last chance to save on amazing deals!"), extraData: null);
    }
}

public sealed class TrifoldSaleOffersFeature : OfferSpawner<TrifoldSaleOffersFeature, TrifoldSaleOffersHandler>
{
    public override bool IsFeatureUnlocked => TrifoldSaleOffersHandler.IsUnlocked;

    protected override string GetProxyEventTrackingName() => "TrifoldSaleOffer";

    /// <summary>It is hidden among the events, and runs all the same.</summary>
    protected override void AddProxyEventTrackingData(Dictionary<string, object?> table) =>
        table[$"EA {GetProxyEventTrackingName()}"] = Handler?.IsEventValid() == true;

    protected override void Book(PurchaseModel purchase) => TrifoldSaleOffersHandler.Book(purchase);
}
