using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A cheap pack for players who have never bought anything. Its time starts when it is first shown, and then it never
/// comes again.
/// </summary>
public sealed class FOMOPackEventHandler : TimedPackHandler
{
    public const string FOMO_PACK_EVENT_ID = "FOMO pack", EVENT_TRACKING_ID = FOMO_PACK_EVENT_ID;

    const string PackageId = "id_fomo_pack";

    /// <summary>The latest handler. It stays after the event has ended, because other offers still ask it.</summary>
    public static FOMOPackEventHandler? Instance => Latest<FOMOPackEventHandler>.Handler;

    public static bool IsFeatureUnlocked =>
        GameEcon.IsEnabledAndLevelMet(Meta.EventPlayerLevel, Econ.FOMOPackUnlockedLevel);

    public static bool IsEventActive => Instance?.ActivelyPlayingGameMode() == true;

    public override int UnlockLevel => Econ.FOMOPackUnlockedLevel;

    public bool CanLevelShow => App.Player.Level - ProgressData.ShowedLevel >= Econ.FOMOLevelInterval;

    public bool AvailableShow => IsEventValid() && !EventCompleted();

    /// <summary>The purchase, as of the last showing.</summary>
    public PurchaseModel? PurchaseModel { get; private set; }

    protected override TimeSpan Duration => Econ.FOMOPackTimeSpan;

    protected override TimedPackProgress Progress => ProgressData;

    static GameEcon Econ => App.GetGameEcon();

    static FOMOPackProgress ProgressData => FOMOPackProgress.Current;

    /// <summary>
    /// Opens the popup if it is due. Called when its turn has come among the popups that open by themselves.
    /// </summary>
    public static bool ShowIfDue()
    {
        if (Instance is not { CanLevelShow: true } pack || !pack.TryShowPopup())
            return false;

        pack.SetShowedLevel();
        return true;
    }

    public override void Init(GameEventV2 record)
    {
        Latest<FOMOPackEventHandler>.Handler = this;
        base.Init(record);
    }

    public override bool IsEventValid() => IsFeatureUnlocked && Meta.FOMOCurrency < Econ.FOMOMaxBalance;

    /// <summary>Whether the pack is over. Players who bought something before they ever saw it never get it.</summary>
    public override bool EventCompleted() =>
        (PackTimerStarted ? TimeRemaining < TimeSpan.Zero : App.Player.NumPurchase >= 1) || ProgressData.Purchased;

    public override string GetHackPanelEventData() => $"""
        unlock level {UnlockLevel}
        player currency {Meta.FOMOCurrency}
        max currency {Econ.FOMOMaxBalance}
        therefore valid? {IsEventValid()}

        timer started? {PackTimerStarted}
        remaining seconds {(long)TimeRemaining.TotalSeconds}
        player purhcases {App.Player.NumPurchase}
        therefore completed? {EventCompleted()}

        blocked by starterpack? {TZStarterPackController.StarterPackActive}

        """;

    public bool TryShowPopup()
    {
        if (!AvailableShow || TZStarterPackController.StarterPackActive)
            return false;

        GeneratePackages();
        return PurchaseModel != null && Meta.ShowUGUIMonolith<TZFOMOSalePopup>() != null;
    }

    public void GeneratePackages() => PurchaseModel = Packages.Filled(PackageId, Meta.FOMOCurrencyType);

    public void SetShowedLevel() => ProgressData.ShowedLevel = App.Player.Level;

    public void SetTimeShown()
    {
        if (!PackTimerStarted)
            StartTimer();
    }
}

/// <summary>Keeps a FOMO pack running where no server announces one, and books its purchase.</summary>
public sealed class FOMOPackEventFeature : OfferSpawner<FOMOPackEventFeature, FOMOPackEventHandler>
{
    public override bool IsFeatureUnlocked => FOMOPackEventHandler.IsFeatureUnlocked;

    protected override string GetProxyEventTrackingName() => FOMOPackEventHandler.EVENT_TRACKING_ID;

    protected override void AddProxyEventTrackingData(Dictionary<string, object?> table) { }

    protected override void Book(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains("fomo_pack"))
            return;

        FOMOPackProgress.Current.Purchased = true;
    }
}

public sealed class FOMOPackProgress() : TimedPackProgress(PREF_KEY_FOMO_PROG)
{
    const string PREF_KEY_FOMO_PROG = "evt_fomo_prg";

    /// <summary>The progress, which all handlers share.</summary>
    public static FOMOPackProgress Current => Stage.One<Kept>().Progress;

    /// <summary>The level at which the popup last opened by itself.</summary>
    public int ShowedLevel { get; set; } = -1;

    [JsonPropertyName("purchased")] public bool Purchased { get; set; }

    public override void SaveToJSON() => Write(PREF_KEY_FOMO_PROG, this);

    public override void Delete()
    {
        DeleteKey(PREF_KEY_FOMO_PROG);
        (Stage.One<Kept>().Progress = new()).Keep();
    }

    sealed class Kept
    {
        public FOMOPackProgress Progress = Read<FOMOPackProgress>(PREF_KEY_FOMO_PROG) ?? new();

        public Kept() => Progress.Keep();
    }
}
