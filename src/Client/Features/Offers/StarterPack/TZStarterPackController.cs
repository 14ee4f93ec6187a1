using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// One pack of coins for who has never bought anything. From one level on it runs for a day, and takes the store's
/// place when the player is out of coins.
/// </summary>
public sealed class TZStarterPackController : MonoSingleton<TZStarterPackController>
{
    const string PackageId = "id_starter_pack";
    const string LastShownKey = "starterPackLastShownAt", SawPromptedPopup = "starterPackPrompted";

    public static bool StarterPackTimerStarted => CPlayerPrefs.HasKey(LastShownKey);

    /// <summary>When the offer ends, whatever the name says.</summary>
    public static DateTime StarterPackShownAt => VLMDateTime.Parse(CPlayerPrefs.GetString(LastShownKey), Now);

    /// <summary>As long again after its end.</summary>
    public static DateTime StarterPackEndedAt =>
        StarterPackTimerStarted ? StarterPackShownAt + Econ.StarterPackTimeSpan : Now;

    public static TimeSpan TimeRemaining =>
        StarterPackTimerStarted ? StarterPackShownAt - Now : Econ.StarterPackTimeSpan;

    public static bool HasSeenExpiredStarterPack => StarterPackTimerStarted && TimeRemaining < TimeSpan.Zero;

    /// <summary>The waterfall sale waits for this to end.</summary>
    public static bool IsInStarterPackDelay =>
        StarterPackTimerStarted && Now - StarterPackEndedAt < Econ.StarterPackWaterfalDelay;

    /// <summary>The pause after the offer, for which the FOMO pack waits.</summary>
    public static bool StarterPackActive => HasSeenExpiredStarterPack && Now < StarterPackEndedAt;

    /// <summary>Who passes its level without having met it never does.</summary>
    public static bool FeatureRelevant =>
        Econ.StarterPackEnabled && App.Player.NumPurchase == 0 && App.Player.Level >= Econ.StarterPackLevel &&
        (StarterPackTimerStarted ? TimeRemaining > TimeSpan.Zero : IsAtItsLevel) && GetStarterPack() != null;

    /// <summary>What has opened the popup.</summary>
    public TrackerPurchasePoints AccessPoint { get; set; }

    static GameEcon Econ => App.GetGameEcon();

    static DateTime Now => DateTimeCheat.UtcNow;

    static bool IsAtItsLevel => App.Player.Level == Econ.StarterPackLevel;

    public static PurchaseModel? GetStarterPack() => Packages.Filled(PackageId);

    public static PurchaseModel? Store_DetermineStarterPack() => FeatureRelevant ? GetStarterPack() : null;

    /// <summary>The player can't pay for something: shows the pack while it runs, and else the store.</summary>
    /// <returns>The pack's popup, which leads on to the store; null when the store has opened.</returns>
    public static TZStarterPackPopup? OfferOrOpenStore(TrackerPurchasePoints point)
    {
        PurchaseProxy.CurrentPurchasePoint = point;
        if (Instance is { } controller && FeatureRelevant)
            return controller.Show(TrackerPurchasePoints.StarterPackOOCFlow);

        TZStoreProxy.Open(point, outOfCredits: true);
        return null;
    }

    public static void SetTimeShown()
    {
        if (StarterPackTimerStarted)
            return;

        CPlayerPrefs.SetString(LastShownKey, VLMDateTime.SerializeInvariant(Now + Econ.StarterPackTimeSpan));
        CPlayerPrefs.Save();
    }

    public static void SetPrompted() => CPlayerPrefs.SetInt(SawPromptedPopup, 1);

    /// <summary>It comes by itself once.</summary>
    public bool TryShowPopup()
    {
        Tell("Trying to show starter pack");
        if (CPlayerPrefs.GetInt(SawPromptedPopup) >= 1 || !FeatureRelevant || !IsAtItsLevel)
            return false;

        Tell("Starter pack should be showing");
        return Show(TrackerPurchasePoints.StarterPackLevelComplete) != null;
    }

    public TZStarterPackPopup? Show(TrackerPurchasePoints accessPoint)
    {
        AccessPoint = accessPoint;
        return TZWindowManager.Instance?.ShowUGUIMonolith<TZStarterPackPopup>();
    }

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.OnGameSceneBegan.Add(_ =>
        {
            if (Econ.StarterPackEnabled && IsAtItsLevel)
                SetTimeShown();
        });
        GameStoreUI.OnCreatePackItems.Add(Store_OnCreatePackItems);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
    }

    static void Tell(string step)
    {
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note(step);
    }

    static void Store_OnCreatePackItems(GameStoreUI store)
    {
        if (Store_DetermineStarterPack() is { } pack)
            store.Coins.Add(new TZStarterPackStoreItem(), pack.Id, first: true).UpdateUI(pack, 1, 1, store);
    }

    static void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains("starter_pack"))
            return;

        App.Player.RemovedAds = true;
        App.Player.SaveState();
    }
}
