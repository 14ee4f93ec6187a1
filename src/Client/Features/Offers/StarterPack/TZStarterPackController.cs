using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A pack of coins for players who have never bought anything. From a certain level on it is sold for a day. Players
/// who run out of coins then see it instead of the store.
/// </summary>
public sealed class TZStarterPackController : MonoSingleton<TZStarterPackController>
{
    const string PackageId = "id_starter_pack";
    const string LastShownKey = "starterPackLastShownAt", SawPromptedPopup = "starterPackPrompted";

    public static bool StarterPackTimerStarted => CPlayerPrefs.HasKey(LastShownKey);

    /// <summary>When the offer ends, in spite of its name.</summary>
    public static DateTime StarterPackShownAt => VLMDateTime.Parse(CPlayerPrefs.GetString(LastShownKey), Now);

    /// <summary>When the pause after the offer ends. It is as long as the offer was.</summary>
    public static DateTime StarterPackEndedAt =>
        StarterPackTimerStarted ? StarterPackShownAt + Econ.StarterPackTimeSpan : Now;

    public static TimeSpan TimeRemaining =>
        StarterPackTimerStarted ? StarterPackShownAt - Now : Econ.StarterPackTimeSpan;

    public static bool HasSeenExpiredStarterPack => StarterPackTimerStarted && TimeRemaining < TimeSpan.Zero;

    /// <summary>Whether the waterfall sale still has to wait because of this offer.</summary>
    public static bool IsInStarterPackDelay =>
        StarterPackTimerStarted && Now - StarterPackEndedAt < Econ.StarterPackWaterfalDelay;

    /// <summary>Whether the pause after the offer lasts. The FOMO pack waits for its end.</summary>
    public static bool StarterPackActive => HasSeenExpiredStarterPack && Now < StarterPackEndedAt;

    /// <summary>Whether the pack is on sale. Players who pass its level without having seen it never do.</summary>
    public static bool FeatureRelevant =>
        Econ.StarterPackEnabled && App.Player.NumPurchase == 0 && App.Player.Level >= Econ.StarterPackLevel &&
        (StarterPackTimerStarted ? TimeRemaining > TimeSpan.Zero : IsAtItsLevel) && GetStarterPack() != null;

    /// <summary>From where the popup was opened.</summary>
    public TrackerPurchasePoints AccessPoint { get; set; }

    static GameEcon Econ => App.GetGameEcon();

    static DateTime Now => DateTimeCheat.UtcNow;

    static bool IsAtItsLevel => App.Player.Level == Econ.StarterPackLevel;

    public static PurchaseModel? GetStarterPack() => Packages.Filled(PackageId);

    public static PurchaseModel? Store_DetermineStarterPack() => FeatureRelevant ? GetStarterPack() : null;

    /// <summary>
    /// Called when the player can't pay for something. Shows the pack while it is sold, otherwise the store.
    /// </summary>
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
    }

    public static void SetPrompted() => CPlayerPrefs.SetInt(SawPromptedPopup, 1);

    /// <summary>Opens the popup by itself, only once.</summary>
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
    }
}
