/*
 * Decides whether an unrequested offer may appear, from the player's level and purchases, the
 * limits in GameEcon, the ad rules and what was seen before. The CanShow methods change no
 * settings; the Saw methods record an offer in Stage.Settings, and without that call the next
 * check treats it as not seen. TryShowPromptVideo opens a popup itself, labelled through NamesOf
 * according to where the player came from.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;
using static Glyphora.Client.Features.Ads.HeyZapAdTag;
using static Glyphora.Client.Features.Store.TrackerPurchasePoints;

namespace Glyphora.Client.Features.Ads;

// Decides when players are offered a video, or a time without ads, that they haven't asked for.
public sealed partial class AdsUIController
{
    /// <summary>
    /// The first holds how often the offer was seen, the second the time of the last view as text.
    /// </summary>
    const string Pref_SeenAdsControl = "seen_adscontrol", Pref_SeenAdsControlDate = "seen_ads_date";
    /// <summary>
    /// For the first only the key's presence counts. The second holds the player's level at the
    /// last offer, not a number of views.
    /// </summary>
    const string Pref_SeenFreeHint = "seen_freehint", Pref_SeenPostLevelOffer = "seen_postlevel";

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// A missing player doesn't match the pattern and so isn't a non-payer.
    /// </summary>
    static bool IsNonPayer => App.Player is { TotalPurchased: <= 0, NetworkPurchaserExcludedFromAds: false };

    /// <param name="adWaterfallOn">Whether the offer may come again in products where it otherwise comes once.</param>
    public bool CanShowAdsControlPopup(bool adWaterfallOn = false)
    {
        // Each line is a reason to refuse: no version of the popup is supported, the level is too
        // low, or there are neither interstitials nor banners to be rid of, or ads can't show at
        // all.
        if (!Meta.SupportAdsControlV2 && !Meta.SupportAdsControl ||
            !GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, Econ.AdsControlPopupLevel) ||
            !Rules.InterstitialEnabled() && !Rules.BannerEnabled() || !AdsManager.AdsCanShow)
            return false;

        if (!Meta.SupportAdsControlV2)
        {
            // The waterfall lifts only the limit of one view; the game's own switch must be on in
            // either case. In the newer version below, the parameter has no effect.
            return (adWaterfallOn || !Stage.Settings.HasKey(Pref_SeenAdsControl)) &&
                App.GetBehavior().GameplayBehavior.ShowAdsControlPopupAutomatically;
        }

        // The offer comes once a day at most, and only a few times in all.
        var last = Stage.Settings.GetString(Pref_SeenAdsControlDate);
        // With a maximum of 3, counts 0 to 2 pass and 3 refuses. Days are calendar days in UTC, so
        // an offer seen at 23:50 may return at 00:10. An empty date means that none was recorded.
        return Stage.Settings.GetInt(Pref_SeenAdsControl) < Econ.AdsControlMaxViews &&
            (last == "" || VLMDateTime.ParseInvariant(last, default).Date != DateTimeCheat.UtcNow.Date);
    }

    public static void SawAdsControl()
    {
        // Writing the count also creates the key, which is what the older version of the popup
        // checks.
        Stage.Settings.SetInt(Pref_SeenAdsControl, Stage.Settings.GetInt(Pref_SeenAdsControl) + 1);
        // Clock and format must match those in CanShowAdsControlPopup, which parses this text and
        // compares the dates.
        Stage.Settings.SetString(Pref_SeenAdsControlDate, VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow));
    }

    /// <summary>
    /// Whether to offer free coins. They are offered once, during a level, to a player who has never paid.
    /// </summary>
    public bool CanShowFreeHintPopup()
    {
        // An array rather than a chain of "&&", so that every test is evaluated and the log can
        // show them all, in this order. The player must exist by now.
        bool[] tests =
        [
            SceneDictator.IsInGameScene,
            GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, Econ.FreeHintPopupLevel),
            App.Player.TotalPurchased <= 0,
            !Stage.Settings.HasKey(Pref_SeenFreeHint),
            !Rules.RewardVideoCapReached,
        ];
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"CanShowFreeHintPopup lvl:{Econ.FreeHintPopupLevel} v:{string.Join(' ', tests)}");
        return !tests.Contains(false);
    }

    public static void SawFreeHint() => Stage.Settings.SetInt(Pref_SeenFreeHint, 1);

    /// <summary>
    /// Whether enough levels have passed since the last offer. How many are needed is drawn anew each time.
    /// </summary>
    public bool CanShowPostLevelOffer()
    {
        var (least, most) = (Econ.PostLevelRewardedVideoMinLevels, Econ.PostLevelRewardedVideoMaxLevels);
        // Next leaves out its upper bound, hence the 1: limits 3 and 5 give 3, 4 or 5. Max keeps
        // the range valid if the limits are reversed: 5 and 3 give always 5.
        var gap = Stage.Dice.Next(least, Math.Max(least, most) + 1);
        // After an offer at level 20, a gap of 4 allows the next from level 24. Asking twice draws
        // twice and may give two answers, so ask once per decision.
        return Meta.PlayerLevel >= Stage.Settings.GetInt(Pref_SeenPostLevelOffer) + gap;
    }

    /// <summary>
    /// Judges the level that is passed in, not the player's current one, and needs a connection
    /// because a video must be loaded.
    /// </summary>
    public bool CanShowPostLevelRewardedVideo(int level) =>
        GameEcon.IsEnabledAndLevelMet(level, Econ.PostLevelRewardedVideoLevel) && IsNonPayer && VideoAdsAllowed &&
        NetworkConnectivityPinger.Connected;

    /// <summary>
    /// One active golden subscription is enough to rule the offer out. The least level is included:
    /// with 30, level 30 qualifies.
    /// </summary>
    public bool CanShowPostLevelAdsControlOffer() =>
        !App.Player.RemovedAds && AdsManager.NoAdsStartLevel < 0 && VideoAdsAllowed && IsNonPayer &&
        !TZSubscriptionManager.GoldenKinds.Any(TZSubscriptionManager.IsSubscriptionActived) &&
        Meta.PlayerLevel >= Econ.PostLevelAdsControlMinLvl;

    public static void SawPostLevelOffer() => Stage.Settings.SetInt(Pref_SeenPostLevelOffer, Meta.PlayerLevel);

    /// <summary>Offers free coins to a player who has left the store without buying.</summary>
    public void TryShowPromptVideo(
        TrackerPurchasePoints entryPoint, bool showAsFlyout = false, bool showingFreeHintNext = false)
    {
        if (!VideoAdsAllowed || Rules.RewardVideoCapReached)
            return;

        // Only the monolith is told whether a free hint comes next; the flyout ignores that
        // argument.
        var popup = showAsFlyout
            ? Meta.ShowUGUIFlyOut<TZFreeHintPopup>()
            : Meta.ShowUGUIMonolith<TZFreeHintPopup>(showingFreeHintNext);
        popup?.InitWithTag(
            GetTagForPurchasePoint(entryPoint), GetFreeCoinsEventForPurchasePoint(entryPoint),
            GetCurrencyRewardForPurchasePoint(PurchaseProxy.CurrentPurchasePoint));
    }

    /// <summary>
    /// Tag and event come from the same table row, so the two can't drift apart.
    /// </summary>
    public static HeyZapAdTag GetTagForPurchasePoint(TrackerPurchasePoints point) => NamesOf(point).Tag;

    public static string GetFreeCoinsEventForPurchasePoint(TrackerPurchasePoints point) => NamesOf(point).Event;

    public static CurrencyRewardType GetCurrencyRewardForPurchasePoint(TrackerPurchasePoints point) =>
        point == OOG_library_book_pack ? CurrencyRewardType.Gems : CurrencyRewardType.Coins;

    /// <summary>
    /// The range of "Continue" points compares the enum's numeric values. Moving or inserting
    /// members there changes which points it covers. A point without a row falls through to the
    /// general out-of-coins names.
    /// </summary>
    static (HeyZapAdTag Tag, string Event) NamesOf(TrackerPurchasePoints point) => point switch
    {
        Club_Contribute_OOC => (rewarded_ads_club_contribute_ooc, Events.AD_SEEN_REW_LEAGUES_CONTRIBUTE),
        Club_Create_OOC => (rewarded_ads_create_club_ooc, Events.AD_SEEN_REW_LEAGUES_CREATE),
        MG_Wordquiz_Hint_OOC or MG_Imagequiz_Hint_OOC or MG_Just2emojis_Hint_OOC or MG_WordChain_Hint_OOC or
            MG_WordJambalaya_Hint_OOC or MG_WordBalloons_Hint_OOC =>
            (rewarded_mg_hint_OOC, Events.AD_SEEN_REW_VID_MG_OOC),
        Game_DailyChallengeRetry_OOC => (rewarded_popup_ooc, "ad_seen_rewarded_dc_game_retry_ooc"),
        Menu_DailyChallengeRetry_OOC => (rewarded_popup_ooc, "ad_seen_rewarded_dc_menu_retry_ooc"),
        >= MG_Imagequiz_Continue_OOC and <= MG_Just2emojis_Continue_OOC =>
            (rewarded_mg_continue_OOC, Events.AD_SEEN_REW_VID_OOC),
        spin_button_oos => (ad_seen_rewarded_video_oos_button, Events.AD_SEEN_REW_VID_OOC),
        spin_end_oos => (ad_seen_rewarded_video_oos, Events.AD_SEEN_REW_VID_OOC),
        Love_Stories_OOC => (ad_seen_rewarded_love_stories_OOC, "ad_seen_rewarded_love_stories_ooc"),
        _ => (rewarded_popup_ooc, Events.AD_SEEN_REW_VID_OOC),
    };
}
