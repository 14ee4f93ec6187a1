/*
 * Decides when the top-up is offered and follows what becomes of it, while
 * TZTopUpQuickBuyTooltipUI shows the offer and starts the purchase. Requests to show it go through
 * ToggleOffer, which checks the conditions again each time. A tap sets OfferOpened, which blocks
 * the offer for the rest of the level; solving the level turns that into a pause of some levels.
 * Results of payments come in through PurchasesHandler, and those made here are passed on to the
 * tag.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The top-up: players without hints and with few coins can buy the store's first bundle without leaving the level.
/// </summary>
public sealed class TZTopUpQuickBuyManager : MonoSingleton<TZTopUpQuickBuyManager>
{
    const string PREF_TUQB_OFFER_OPENED = "pref_tuqb_offer_opened";
    const string PREF_TUQB_NEXT_OFFER_LEVEL = "pref_tuqb_nxt_offer_lvl";
    const string PREF_TUQB_PURCHASED = "pref_tuqb_purchased";
    const string PREF_TUQB_REMOVED_AD_BANNER = "pref_tuqb_removed_ad_banner";

    public static int UnlockLevel => App.GetGameEcon().TopUpUnlockLevel;

    public static int MaxCoins => App.GetGameEcon().TopUpMaxCoins;

    public static int IntervalLevels => App.GetGameEcon().TopUpIntervalLevels;

    /// <summary>
    /// False outside a level as well, because the pattern doesn't match when there is no context.
    /// </summary>
    public static bool IsFeatureActive => App.GetBehavior().MetaGameBehavior.SupportsTokenizedHints &&
        LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false };

    /// <summary>
    /// A negative unlock level turns the offer off. The coin limit is inclusive: with a limit of
    /// 100, a player with 100 coins gets the offer and one with 101 doesn't.
    /// </summary>
    public static bool CanShowOffer => UnlockLevel >= 0 && App.Player.Level >= UnlockLevel && App.Player.Hints < 1 &&
        App.Player.Credits <= MaxCoins && !OfferOpened && App.Player.Level >= NextLevelToShowOffer;

    /// <summary>Whether the player has tapped the offer in this level.</summary>
    public static bool OfferOpened
    {
        get => CPlayerPrefs.GetBool(PREF_TUQB_OFFER_OPENED);
        set => CPlayerPrefs.SetBool(PREF_TUQB_OFFER_OPENED, value);
    }

    /// <summary>
    /// Until a first pause has been stored, this is the unlock level, so it holds nothing back.
    /// </summary>
    public static int NextLevelToShowOffer
    {
        get => CPlayerPrefs.GetInt(PREF_TUQB_NEXT_OFFER_LEVEL, UnlockLevel);
        set => CPlayerPrefs.SetInt(PREF_TUQB_NEXT_OFFER_LEVEL, value);
    }

    public static bool PurchasedOffer
    {
        get => CPlayerPrefs.GetBool(PREF_TUQB_PURCHASED);
        set => CPlayerPrefs.SetBool(PREF_TUQB_PURCHASED, value);
    }

    /// <summary>Whether the player has once seen a purchase arrive until the end.</summary>
    public static bool AdBannerRemoved
    {
        get => CPlayerPrefs.GetBool(PREF_TUQB_REMOVED_AD_BANNER);
        set => CPlayerPrefs.SetBool(PREF_TUQB_REMOVED_AD_BANNER, value);
    }

    /// <summary>
    /// Each line is a reason to hold the offer back, and True means that it applies. The lines
    /// mirror CanShowOffer, so a change there needs one here; IsFeatureActive isn't covered.
    /// </summary>
    public static string QAHACK_TopUpLogicHUD =>
        $"negative unlock level disabled: unlock {UnlockLevel} = {UnlockLevel < 0}\n" +
        $"player hasn't reached unlock level at {UnlockLevel} = {App.Player.Level < UnlockLevel}\n" +
        $"player already has {App.Player.Hints} regular hints, don't show offer = {App.Player.Hints > 0}\n" +
        $"player has more than {MaxCoins} coins, don't show offer = {App.Player.Credits > MaxCoins}\n" +
        $"player has already opened or bought the offer at this level = {OfferOpened}\n" +
        $"player has not reach {NextLevelToShowOffer} to see offer again = {App.Player.Level < NextLevelToShowOffer}\n";

    static TZTopUpQuickBuyTooltipUI? TooltipUI => TZTopUpQuickBuyTooltipUI.Instance;

    /// <summary>Shows or hides the offer. It never shows unless all its conditions hold.</summary>
    public static void ToggleOffer(bool show) => TooltipUI?.Toggle(show && IsFeatureActive && CanShowOffer);

    protected override void InitMonoSingleton()
    {
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        PurchasesHandler.Current.OnPurchaseFailure.Add(OnPurchaseFailure);
        GameFlow.Current.OnLevelSolved.Add(_ => OnBeforeLevelComplete());
    }

    /// <summary>Whether a purchase was made here. The store sells the same bundle.</summary>
    static bool IsOurs(PurchaseModel purchase) =>
        purchase.Id.Contains("hints_bundle") && purchase.TrackerPurchasePoint == TrackerPurchasePoints.Top_Up &&
        !purchase.ContainsInstruction(PurchaseCommands.Store_Purchase);

    static void OnBeforeLevelComplete()
    {
        ToggleOffer(false);
        // An offer that was shown but not tapped costs no pause and can come back in the next
        // level.
        if (!IsFeatureActive || !OfferOpened)
            return;

        // At level 40 with an interval of 5, the next offer can come at level 45. The sum is made
        // as a long and then capped, so that a huge interval gives the highest int and doesn't
        // wrap round to a negative level.
        NextLevelToShowOffer = int.CreateSaturating((long)App.Player.Level + IntervalLevels);
        // The stored level now holds the offer back. If this stayed set, CanShowOffer would remain
        // false after the pause too.
        OfferOpened = false;
    }

    static void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (!IsOurs(purchase))
            return;

        // Recorded before the tag is told, and so also when there is no tag or it isn't waiting
        // for a payment.
        PurchasedOffer = true;
        TooltipUI?.OnPurchaseResponse(purchase, success: true);
    }

    static void OnPurchaseFailure(PurchaseModel purchase)
    {
        if (IsOurs(purchase))
            TooltipUI?.OnPurchaseResponse(purchase, success: false);
    }
}
