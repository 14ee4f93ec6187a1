/*
 * Turns what ApplovinMaxPlugin hears from the ad platform into analytics events, and keeps the
 * player's counts of clicks and watched videos on the way. Displays, clicks and rewards are
 * reported at once through static methods. An instance is needed only for payments, because it
 * remembers when banner revenue was last sent; the sum itself lies in App.Player until then. The
 * source of a video comes from AdsManager.RewardedVideoTriggerSource, which is cleared as it is
 * read.
 */
using static Glyphora.Client.Features.Ads.HeyZapAdTag;

namespace Glyphora.Client.Features.Ads;

/// <summary>Reports to the analytics what happens with ads: displays, clicks, rewards and revenue.</summary>
sealed class AdReports
{
    const int LastLevelWithCreative = 29;

    /// <summary>
    /// Looked up with the exact count after it has gone up: the 10th click sends AD_CLICK_10, the
    /// 11th sends no milestone.
    /// </summary>
    static readonly Dictionary<int, string> ClickMilestones = new()
    {
        [5] = Events.AD_CLICK_05,
        [10] = Events.AD_CLICK_10,
        [15] = Events.AD_CLICK_15,
        [20] = Events.AD_CLICK_20,
        [30] = Events.AD_CLICK_30,
        [50] = Events.AD_CLICK_50,
        [100] = Events.AD_CLICK_100,
    };

    static readonly Dictionary<int, string> RewardMilestones = new()
    {
        [5] = Events.REW_VID_05,
        [10] = Events.REW_VID_10,
        [15] = Events.REW_VID_15,
        [20] = Events.REW_VID_20,
        [25] = Events.REW_VID_25,
        [50] = Events.REW_VID_50,
        [100] = Events.REW_VID_100,
        [250] = Events.REW_VID_250,
        [500] = Events.REW_VID_500,
    };

    /// <summary>
    /// When the banners' revenue was last reported. At first this is long ago, so that the first banner of a run is
    /// reported at once.
    /// </summary>
    DateTime lastBannerRevenueTrack;

    public static void VideoShown(HeyZapAdTag tag)
    {
        var isForNoAds =
            tag is rewarded_ads_control_auto or rewarded_ads_control_settings or rewarded_ads_control_button;
        Track(Events.AD_SEEN_ALL);
        Track(Events.TZ_AD_DISPLAY,
            new() { ["TYPE"] = "Video", ["Ads Control"] = $"{isForNoAds}", ["Entry_Point"] = $"{tag}" });
    }

    public static void InterstitialShown(AdInfo ad)
    {
        Track(Events.AD_SEEN_ALL);
        Track(Events.AD_SEEN_NON_REWARDED);
        Track(Events.AD_SEEN_INT);
        Track(Events.TZ_AD_DISPLAY, new() { ["TYPE"] = "Interstitial" });
        if (App.Player.Level <= LastLevelWithCreative)
            Track(Events.TZ_INTERSTITIAL_SHOWN, new() { ["Creative ID"] = ad.CreativeId });
    }

    /// <summary>
    /// Runs for every banner that loads, even while one is showing already, so a refreshed banner
    /// counts as another display.
    /// </summary>
    public static void BannerShown()
    {
        Track(Events.AD_SEEN_NON_REWARDED);
        Track(Events.AD_SEEN_ALL);
        Track(Events.AD_SEEN_BANNER);
        Track(Events.TZ_AD_DISPLAY, new() { ["TYPE"] = "Banner" });
    }

    /// <summary>
    /// Uses up the trigger source, so it has to be set before each call; a second call in a row
    /// would report an empty one.
    /// </summary>
    public static void VideoUnavailable(string cause) =>
        Track(Events.VIDEO_AD_UNAVAILABLE, new() { ["Cause"] = cause, ["Source"] = TakeSource() });

    public static void Clicked(AdTypes format, HeyZapAdTag tag)
    {
        if (App.Player.TotalPurchased <= 0)
            Stage.Settings.SetInt("altPayer", 1);
        if (ClickMilestones.TryGetValue(++App.Player.NumAdClicks, out var milestone))
            Track(milestone);

        // The tag belongs to the last video shown, so it says something only about a click on a
        // video.
        var click = new Dictionary<string, object?> { ["TYPE"] = $"{format}" };
        if (format == AdTypes.Video)
            click["Entry_Point"] = $"{tag}";
        Track(Events.TZ_AD_CLICK, click);
    }

    public static void CountReward()
    {
        if (RewardMilestones.TryGetValue(++App.Player.Properties.IncentivisedVideosWatched, out var milestone))
            Track(milestone);
    }

    /// <summary>
    /// Reports the revenue of an ad. Banners change so often that theirs is added up and reported now and then.
    /// </summary>
    public void Paid(AdTypes format, AdInfo ad)
    {
        if (format == AdTypes.Banner)
        {
            // The impression is sent for each banner. Revenue and quantity must include this
            // banner before the flush below, which may send and clear them.
            Impression(ad);
            App.Player.BannerAdRevenue += ad.Revenue;
            App.Player.BannerAdQuantity++;
            FlushBannerRevenueIfDue();
            return;
        }

        var isVideo = format == AdTypes.Video;
        // Taken for an interstitial too, which clears it, although the gameplay mode is reported
        // there. A video without a source falls back to that mode as well.
        var source = TakeSource();
        var revenue = Revenue(isVideo ? "Rewarded Video" : "Interstitial", ad.Revenue);
        revenue["Source"] = isVideo && source != "" ? source : PlayingLevel.CurrentGameplayModeType;
        Track(Events.AD_REVENUE, revenue);
        Impression(ad);
    }

    /// <summary>
    /// Called after each paid banner, and when the game resumes with revenue left over. The
    /// threshold is in minutes and must be exceeded: at 5, exactly 5 minutes send nothing.
    /// </summary>
    public void FlushBannerRevenueIfDue()
    {
        if ((DateTimeCheat.UtcNow - lastBannerRevenueTrack).TotalMinutes <= App.GetGameEcon().BannerFlushThreshold)
            return;

        var player = App.Player;
        Track(Events.AD_REVENUE, Revenue("Banner", player.BannerAdRevenue));
        Track(Events.AD_IMPRESSION_AMP,
            new() { ["Quantity Shown"] = player.BannerAdQuantity, ["Ad Type Shown"] = "Banner Ad" });
        // The sums are cleared only now, because both events above read them.
        lastBannerRevenueTrack = DateTimeCheat.UtcNow;
        player.BannerAdRevenue = 0;
        player.BannerAdQuantity = 0;
    }

    /// <summary>
    /// The quantity stays 1 even for the sum of many banners; their number goes out separately as
    /// "Quantity Shown".
    /// </summary>
    static Dictionary<string, object?> Revenue(string type, double dollars) => new()
    {
        ["Ad Type"] = type,
        ["Revenue"] = dollars,
        ["$revenue"] = dollars,
        ["price"] = dollars,
        ["$quantity"] = 1,
    };

    static void Impression(AdInfo ad) => Log.Try(() => Track(Events.AD_IMPRESSION, new()
    {
        ["ad_platform"] = "Applovin",
        ["ad_source"] = ad.Network,
        ["ad_unit_name"] = ad.AdUnitId,
        ["ad_format"] = ad.Format,
        ["value"] = ad.Revenue,
        ["currency"] = "USD",
    }), "An ad's impression could not be tracked");

    static string TakeSource()
    {
        var source = AdsManager.RewardedVideoTriggerSource;
        AdsManager.RewardedVideoTriggerSource = "";
        return source;
    }

    static void Track(string name, Dictionary<string, object?>? data = null) =>
        TrackerManager.Instance.Track(name, data);
}
