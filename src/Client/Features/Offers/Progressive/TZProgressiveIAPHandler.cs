using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;
using Data = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The progressive offer in the word games. A finished level starts it for a few days, and then it pauses. Its prices
/// depend on what the player has paid before.
/// </summary>
public sealed class TZProgressiveIAPHandler : OSLProgressiveIAPHandler
{
    const string HighestPurchase = "php", DaysKey = "days", SaleSurfaced = "tzpiap_pss";

    float playerHighestPurchase;
    DateTime? saleStartTime;

    public static bool IsFeatureUnlocked => IsLevelMet;

    public static int DaysUntilSaleResurface => App.GetGameEcon().ProgressiveIAPDelayDays;

    /// <summary>How long the sale lasts, as it was when it began.</summary>
    public int DaysToShowSale { get; private set; }

    /// <summary>When the sale began, in local time; the earliest possible date if there was none.</summary>
    public DateTime SaleStartTime
    {
        get => saleStartTime ??= VLMDateTime.ParseInvariant(Stage.Settings.GetString(SaleSurfaced), default);
        private set
        {
            saleStartTime = value;
            Stage.Settings.SetString(SaleSurfaced, VLMDateTime.SerializeInvariant(value));
        }
    }

    public DateTime SaleTimeEnd => SaleStartTime.AddDays(Math.Max(DaysToShowSale, 0));

    /// <summary>Whether the pause is over, so that the next finished level begins a new sale.</summary>
    public bool SaleReadyToReset =>
        SaleStartTime == default || DaysElapsed >= (Purchased ? 0 : DaysToShowSale) + DaysUntilSaleResurface;

    static int TunedDays => App.GetGameEcon().ProgressiveIAPTimerDays;

    double DaysElapsed => (DateTimeCheat.Now - SaleStartTime).TotalDays;

    bool IsResting => !SaleReadyToReset && (Purchased || DaysElapsed > DaysToShowSale);

    public static int GetOfferGroupIndex(float price) => price <= 5.99f ? 1 : price < 49.99f ? 2 : 3;

    /// <summary>Whether the offer is hidden. It always is where the piggy bank has tiers.</summary>
    public override bool IsEventHidden() => App.GetGameEcon().PiggyBankV4UnlockLevel >= 0 || !IsLevelMet || IsResting ||
        PlayerProgress < 1 && GetCurrentJsonDictionary(Tier) == null;

    public override bool EventCompleted() => IsEventHidden();

    public override TimeSpan GetTimeLeft() => new(Math.Max((SaleTimeEnd - DateTimeCheat.Now).Ticks, 0));

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        layout != LayoutType.EventProgress && !IsEventHidden();

    public override string GetEventDisplayName() => Texts.Say("play_more_get_more_upper", "PLAY MORE GET MORE");

    public override string GetGameButtonText() => Texts.Say("sale_upper", "SALE");

    public override string EventContentItemButtonText() => GetEventDisplayName();

    public override void OnMainMenuButtonPressed(bool connected)
    {
        if (TZWindowManager.Instance?.CurrentWindow != null)
            Meta.ShowUGUIFlyOut<OSLProgressiveIAPPopup>();
        else
            base.OnMainMenuButtonPressed(connected);
    }

    public override void ShowSalePopup() => Meta.ShowUGUIMonolith<OSLProgressiveIAPPopup>(showNext: true);

    public override void OnLevelComplete(int levelsProgressed)
    {
        if (SaleReadyToReset)
        {
            BeginAnew();
            DaysToShowSale = TunedDays;
            SaleStartTime = DateTimeCheat.Now;
        }

        PlayerProgress += levelsProgressed;
    }

    public override void OnBoardLeft()
    {
        if (IsClimbing)
            Meta.ShowUGUIMonolith<OSLProgressiveIAPProgressPopup>();
    }

    protected override (int Days, float Price) ExtraData => (DaysToShowSale, App.Player.LastPurchasePrice);

    protected override int GetCurrentTierIAPIndex(int tier) =>
        tier + TopTier * (GetOfferGroupIndex(playerHighestPurchase) - 1);

    protected override void GenerateExtraNewData(Data data) => data[HighestPurchase] = App.Player.LastPurchasePrice;

    protected override void LoadExtraPersistentData(Data data)
    {
        playerHighestPurchase = Json.As<float>(data.GetValueOrDefault(HighestPurchase)) ?? 0;
        DaysToShowSale = Json.As<int>(data.GetValueOrDefault(DaysKey)) ?? TunedDays;
    }

    /// <summary>
    /// Stores the price group of the player until the first tier is reached. After that, the prices stay.
    /// </summary>
    protected override void SaveExtraData(Data data)
    {
        data[DaysKey] = DaysToShowSale;
        if (Tier == 0)
            data[HighestPurchase] = playerHighestPurchase = App.Player.LastPurchasePrice;
    }
}

/// <summary>Keeps the progressive offer running where no server announces one, and reads its settings.</summary>
public sealed class ProgressiveIAPSpawner : OfferSpawner<ProgressiveIAPSpawner, TZProgressiveIAPHandler>
{
    /// <summary>The most levels that a tier can take. The levels of all three tiers can still be added up.</summary>
    const int MostLevels = 1_000_000;

    public override bool IsFeatureUnlocked => TZProgressiveIAPHandler.IsFeatureUnlocked;

    public static void OnPIAPFromServer(JsonDictionary settings)
    {
        var econ = App.GetGameEcon();
        if (settings.GetJsonDictionary("piap") is not { } offer)
        {
            econ.ProgressiveIAPUnlockLevel = -1; // an operator has taken it out
            return;
        }

        econ.ProgressiveIAPUnlockLevel = offer.Setting("ul", econ.ProgressiveIAPUnlockLevel);
        econ.ProgressiveIAPTimerDays = Days("t", econ.ProgressiveIAPTimerDays);
        econ.ProgressiveIAPDelayDays = Days("d", econ.ProgressiveIAPDelayDays);

        var levels = econ.ProgressiveIAPRequiredLevels;
        var sent = offer.GetList("req_lvls") ?? [];
        for (var i = 0; i < levels.Length; i++)
            levels[i] = Math.Clamp(Json.As<int>(sent.ElementAtOrDefault(i)) ?? levels[i], 0, MostLevels);

        int Days(string key, int known) => Math.Clamp(offer.Find<int>(key) ?? known, 0, Knob.MostDays);
    }

    protected override void InitSpwaner() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.progressive_iap_sale, OnPIAPFromServer);

    protected override string GetProxyEventTrackingName() => OSLProgressiveIAPHandler.EVENT_TRACKING_ID;

    protected override void PopulateProxyEvent(GameEventV2 record)
    {
        base.PopulateProxyEvent(record);
        record.Type = "Local_Progressive_IAP";
    }

    protected override bool ShouldRemoveProxyEvent(TZProgressiveIAPHandler handler) => false;

    protected override void Book(PurchaseModel purchase)
    {
        if (Handler == null)
            OSLProgressiveIAPHandler.BookStored(purchase);
    }
}
