using System.Text.Json;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A pack of coins at a discount, for players who use hints. It starts near the price that the player has paid before,
/// and gets cheaper after every interval in which the player doesn't buy it.
/// </summary>
public sealed class TZWaterfallSaleManager : MonoSingleton<TZWaterfallSaleManager>
{
    const string Started = "waterfall_started", LastSeen = "waterfall_last_seen";

    /// <summary>The numbers of the packages, in the order in which they are offered.</summary>
    static readonly int[] PackageMapping = [7, 6, 5, 0, 1, 2, 3, 4];

    bool waterfallEnabled, waterfallOOC, hintUsed, waterFallSeen;
    int priceReductionInterval = 5, levelLock = 10, minutesToDisplay = 10;

    public bool IsFeatureEnabled => waterfallEnabled && Meta.PlayerLevel >= levelLock;

    public int GetSecondsRemainingForOffer => minutesToDisplay * 60;

    /// <summary>The pack as it was last shown. Its coins are added when it is paid.</summary>
    public PurchaseModel? PurchaseModel { get; private set; }

    /// <summary>The regular package that holds the same coins.</summary>
    public PurchaseModel? ValueModel { get; private set; }

    // For testers.

    /// <summary>Whether intervals are counted in minutes instead of days.</summary>
    public bool QAHACK_UseMinutes { get; set; }

    public bool QAHACK_Enabled => waterfallEnabled;

    public int QAHACK_Interval => priceReductionInterval;

    public int QAHACK_LevelReq => levelLock;

    public bool QAHACK_OOC_Enabled => waterfallOOC;

    public bool QAHACK_SeenThisSession => waterFallSeen;

    public int QAHACK_CurrentInterval => GetSaleInterval();

    public string QAHACK_CurrentShowLogic =>
        !IsFeatureEnabled ? "Feature Disabled"
        : !NetworkConnectivityPinger.Connected ? "No Network Connection"
        : !hintUsed ? "Hint not used"
        : HasJustPaid ? $"Blocked by purchase until {App.Player.LastPurchase + Interval}"
        : WasJustSeen ? $"Already seen, next showing {(DateOf(LastSeen) ?? Now) + Interval}"
        : "Ready To Show";

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static DateTime Now => DateTimeCheat.ServerNow;

    TimeSpan Interval => QAHACK_UseMinutes
        ? TimeSpan.FromMinutes(priceReductionInterval)
        : TimeSpan.FromDays(priceReductionInterval);

    bool HasJustPaid => App.Player.TotalPurchased != 0 && App.Player.SinceLastPurchase < Interval;

    /// <summary>Whether the pack was shown a short time ago. After every start of the game it may show once.</summary>
    bool WasJustSeen => waterFallSeen && Now - (DateOf(LastSeen) ?? Now) < Interval;

    string PackageId => $"id_waterfall_{GetSaleInterval()}";

    /// <param name="oocFlow">Whether the player is out of coins and on the way to the store.</param>
    public bool CanDisplayWaterfallSale(bool oocFlow) =>
        IsFeatureEnabled && NetworkConnectivityPinger.Connected && hintUsed &&
        !TZStarterPackController.IsInStarterPackDelay && FOMOPackEventHandler.Instance?.AvailableShow != true &&
        !HasJustPaid && (oocFlow ? waterfallOOC : !WasJustSeen) && Packages.ReferenceOf(PackageId) != null;

    /// <summary>The number of the package that is on offer now.</summary>
    public int GetSaleInterval()
    {
        var since = Now - (DateOf(Started) ?? Now);
        var steps = Math.Max(QAHACK_UseMinutes ? since.Minutes : since.Days, 0) / Math.Max(priceReductionInterval, 1);
        var first = App.Player.LastPurchasePrice switch
        {
            >= 49.99f => 0,
            >= 19.99f => 1,
            >= 9.99f => 2,
            _ => App.Player.NumPurchase == 0 && TZStarterPackController.HasSeenExpiredStarterPack ? 4 : 3,
        };
        return PackageMapping[Math.Min(first + steps, PackageMapping.Length - 1)];
    }

    /// <summary>
    /// Opens the popup if it is due. Called when its turn has come among the popups that open by themselves.
    /// </summary>
    public bool ShowIfDue()
    {
        if (!CanDisplayWaterfallSale(oocFlow: false))
            return false;

        ShowPopup(oocFlow: false);
        return true;
    }

    /// <param name="oocFlow">Whether to show the popup at once, over whatever the player couldn't pay for.</param>
    /// <param name="storeCloseCallback">Called once, with whether the pack was bought.</param>
    public void ShowPopup(bool oocFlow, Action<bool>? storeCloseCallback = null)
    {
        waterFallSeen = true;
        StoreNow(LastSeen);
        if (DateOf(Started) is not { } start || start < App.Player.LastPurchase)
            StoreNow(Started);
        GeneratePackages();

        var point = oocFlow ? TrackerPurchasePoints.Sale_OOC
            : SceneDictator.IsInGameScene ? TrackerPurchasePoints.Game_Sale
            : TrackerPurchasePoints.Lobby_Sale;
        if (oocFlow)
            AboveAll.Show<TZWaterfallSalePopup>(popup => popup.Init(point, storeCloseCallback));
        else
            Meta.ShowUGUIMonolith<TZWaterfallSalePopup>()?.Init(point, storeCloseCallback);
    }

    public void GeneratePackages()
    {
        PurchaseModel = Packages.Find(PackageId);
        ValueModel = Packages.ReferenceOf(PackageId);
        PurchaseModel?.LtoModifier = $"sale_waterfall_{GetSaleInterval()}";
    }

    protected override void InitMonoSingleton()
    {
        var config = App.Configuration.EconConfig;
        waterfallEnabled = config.GetValueOrDefault("TZWaterfall").ValueKind == JsonValueKind.True;
        priceReductionInterval = Configured("TZWaterfallIntervalDays") ?? priceReductionInterval;
        minutesToDisplay = Configured("WaterfallDisplayMinutes") ?? minutesToDisplay;
        OnServerSync(); // what the server said last time

        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Notifications.OnHintUsed, OnHintUsed);
        PurchasesHandler.Current.OnProcessPurchase.Add(OnProcessPurchase);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);

        int? Configured(string name) => Json.As<int>(config.GetValueOrDefault(name));
    }

    static DateTime? DateOf(string key) =>
        Json.As<long>(Stage.Settings.GetString(key)) is { } packed &&
        (packed & (long.MaxValue >> 1)) <= DateTime.MaxValue.Ticks
            ? DateTime.FromBinary(packed)
            : null;

    static void StoreNow(string key) => Stage.Settings.SetString(key, $"{Now.ToBinary()}");

    /// <summary>Gives the pack the coins of its regular package, and reports it with that package's price.</summary>
    static void OnProcessPurchase(ref PurchaseModel purchase)
    {
        if (!purchase.Id.Contains("waterfall") || Packages.ReferenceOf(purchase.Id) is not { } regular)
            return;

        if (!purchase.ContainsInstruction(PurchaseCommands.Resumed)) // a resumed purchase has them already
            purchase.AddReward(CREDITS, regular.Credits);
        purchase.TargetSalePrice = regular.SalePrice;
        purchase.LocalPrice = Packages.Entry(regular.Id)!.GetSafeString(LOC_PRICE, $"{purchase.SalePrice}");
    }

    static void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (purchase.Id.Contains("waterfall"))
            Stage.Settings.DeleteKey(Started);
    }

    /// <summary>Reads the server's knobs. A value of the wrong kind changes nothing.</summary>
    void OnServerSync()
    {
        var knobs = App.StorageManager.GetKnobs().GetSalesLogic() ?? [];
        waterfallEnabled = Read("tzwaterfall", waterfallEnabled);
        waterfallOOC = Read("tzwaterfall_ooc", waterfallOOC);
        priceReductionInterval = Time("tzwaterfall_interval", priceReductionInterval);
        levelLock = Read("tzwaterfall_level", levelLock);
        minutesToDisplay = Time("tzwaterfall_display", minutesToDisplay);

        T Read<T>(string key, T known) where T : struct, IParsable<T> =>
            Json.As<T>(knobs.GetValueOrDefault(key)) ?? known;

        int Time(string key, int known) => Math.Clamp(Read(key, known), 0, Knob.MostDays);
    }

    void OnHintUsed() => hintUsed = true;
}
