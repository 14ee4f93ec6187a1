using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Four sales, one after another, for players who are short of coins. Each runs for an hour from its first showing.
/// After the player has bought it, or refused it at the last chance, the next one comes some levels later.
/// </summary>
public sealed class TZSalesUpstreamManager : MonoSingleton<TZSalesUpstreamManager>
{
    public const int UPSTREAM_TIERS = 4;

    const string PREF_CUR_TIER = "PREF_SU_CUR_TIER", PREF_NEXT_ITVL_LVL = "PREF_SU_NEXT_ITVL_LVL";
    const string PREF_NEXT_POPUP_LVL = "PREF_SU_NEXT_POPUP_LVL", PREF_POPUP_SEEN = "PREF_SU_POPUP_SEEN";
    const string PREF_SALE_STARTS = "PREF_SU_SALE_STARTS", PREF_SALE_ENDS = "PREF_SU_SALE_ENDS";
    const string PREF_OFFER_ENDED = "PREF_SU_OFFER_ENDED", PREF_SALE_ACTIVE = "PREF_SU_SALE_ACTIVE";

    public static int SU_Unlock => Econ.SalesUpstreamUnlock;

    public static bool IsFeatureActive => SU_Unlock != -1 && !OfferEnded;

    public static int CurrentTier => Math.Clamp(CPlayerPrefs.GetInt(PREF_CUR_TIER), 0, UPSTREAM_TIERS - 1);

    public static bool OfferEnded => CPlayerPrefs.GetBool(PREF_OFFER_ENDED);

    public static bool IsASaleActive => CPlayerPrefs.GetBool(PREF_SALE_ACTIVE);

    public static DateTime SaleEndsTime => VLMDateTime.Parse(CPlayerPrefs.GetString(PREF_SALE_ENDS), Now);

    public static TimeSpan TimeRemaining => SaleEndsTime - Now;

    public static bool IsCurrentSaleExpired => IsASaleActive && TimeRemaining <= TimeSpan.Zero;

    public TrackerPurchasePoints PurchasePoint { get; private set; } =
        TrackerPurchasePoints.Sales_Upstream_Level_Complete;

    static GameEcon Econ => App.GetGameEcon();

    static DateTime Now => DateTimeCheat.UtcNow;

    static int Level => App.Player.Level;

    static string PackageId => $"id_sales_upstream_{CurrentTier}";

    /// <summary>Whether the popup has opened by itself. It doesn't again until a level is finished.</summary>
    static bool SeenPopup
    {
        get => CPlayerPrefs.GetBool(PREF_POPUP_SEEN);
        set => CPlayerPrefs.SetBool(PREF_POPUP_SEEN, value);
    }

    /// <summary>
    /// Whether this player gets a sale now. A sale that runs is still shown to players who have enough coins by now.
    /// </summary>
    static bool IsPlayersTurn =>
        IsFeatureActive && Level >= SU_Unlock &&
        (App.Player.Credits <= Econ.SalesUpstreamMaxCoins || Econ.SalesUpstreamMaxCoins == -1 || IsASaleActive) &&
        !(FOMOPackEventHandler.IsFeatureUnlocked && FOMOPackEventHandler.Instance?.EventCompleted() == false) &&
        (CurrentTier == 0 || Level >= CPlayerPrefs.GetInt(PREF_NEXT_ITVL_LVL)) &&
        GetCurrentPurchaseModel() != null;

    public static PurchaseModel? GetCurrentPurchaseModel() => Packages.Find(PackageId);

    public static PurchaseModel? GetCurrentValueModel() => Packages.ReferenceOf(PackageId);

    public static void GoToNextSaleTier()
    {
        if (CurrentTier == UPSTREAM_TIERS - 1)
            CPlayerPrefs.SetBool(PREF_OFFER_ENDED, true);
        else
        {
            CPlayerPrefs.SetInt(PREF_CUR_TIER, CurrentTier + 1);
            CPlayerPrefs.DeleteKey(PREF_SALE_STARTS);
            CPlayerPrefs.DeleteKey(PREF_SALE_ENDS);
            CPlayerPrefs.SetBool(PREF_SALE_ACTIVE, false);
            CPlayerPrefs.SetInt(PREF_NEXT_ITVL_LVL, LevelIn(Econ.SalesUpstreamMinLevelInterval));
            CPlayerPrefs.SetInt(PREF_NEXT_POPUP_LVL, LevelIn(Econ.SalesUpstreamMinLevelInterval));
        }
    }

    public static void SetNextPopupLevel()
    {
        if (!IsFeatureActive || Level < SU_Unlock || !SeenPopup)
            return;

        CPlayerPrefs.SetInt(PREF_NEXT_POPUP_LVL, LevelIn(Econ.SalesUpstreamPopupLevelInterval) - 1);
        SeenPopup = false;
    }

    /// <param name="ooc">Whether the player has left the store without the coins that they need.</param>
    /// <returns>Whether a running sale is shown; one that has run out doesn't count.</returns>
    public bool TryShowPopup(bool ooc, bool showLastChance = false, bool dontShowPopup = false)
    {
        if (!IsPlayersTurn || dontShowPopup || (ooc ? IsCurrentSaleExpired : SeenPopup))
            return false;

        PurchasePoint =
            ooc ? TrackerPurchasePoints.Sales_Upstream_OOC : TrackerPurchasePoints.Sales_Upstream_Level_Complete;
        if (IsCurrentSaleExpired)
        {
            Show(showLastChance);
            return false;
        }

        if (Level < CPlayerPrefs.GetInt(PREF_NEXT_POPUP_LVL, SU_Unlock))
            return false;

        if (CPlayerPrefs.GetString(PREF_SALE_STARTS) == "")
            StartTier();
        SeenPopup = true;
        Show(showLastChance: false);
        return true;
    }

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.OnBoardLeft.Add(_ => OnWordRegionBeforeLevelComplete());
        GameFlow.Current.OnAfterLevel.Add(_ => SetNextPopupLevel());
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
    }

    /// <summary>
    /// The level that is this many levels ahead. A huge number, which means "never", gives the highest level there is.
    /// </summary>
    static int LevelIn(int levels) => int.CreateSaturating((long)Level + levels);

    static void StartTier()
    {
        CPlayerPrefs.SetString(PREF_SALE_STARTS, VLMDateTime.SerializeInvariant(Now));
        CPlayerPrefs.SetString(PREF_SALE_ENDS, VLMDateTime.SerializeInvariant(Now.AddMinutes(Econ.SalesUpstreamTimer)));
        CPlayerPrefs.SetBool(PREF_SALE_ACTIVE, true);
    }

    static void Show(bool showLastChance) =>
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZSalesUpstreamPopup>()?.ShowLastChance = showLastChance;

    static void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (purchase.Id.Contains(PackageId))
            GoToNextSaleTier();
    }

    void OnWordRegionBeforeLevelComplete()
    {
        if (!IsCurrentSaleExpired)
            return;

        SeenPopup = false;
        TryShowPopup(ooc: false, showLastChance: true);
    }
}
