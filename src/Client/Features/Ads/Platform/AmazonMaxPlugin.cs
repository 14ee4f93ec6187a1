/*
 * Puts a request for a bid before the load of an ad: the bidder's answer is stored with the ad
 * unit in the mediation, and only then is the banner created or the ad loaded. Each request
 * returns false, having started nothing, while the bidder isn't ready or no slot is configured, so
 * that the caller can go on without a bid. Initialize has to come first.
 */
namespace Glyphora.Client.Features.Ads;

/// <summary>Fetches a bid for the banner and for the first load of a format, and hands it to the mediation.</summary>
public sealed class AmazonMaxPlugin(IAdMediation mediation, IAdBidding bidding)
{
    const string AdNetwork = "mediation";

    /// <summary>
    /// Formats that have had their request for a bid. Nothing is removed, so later loads of a
    /// format skip the bidder.
    /// </summary>
    readonly HashSet<AdTypes> requested = [];
    IDisposable? bannerAdRequest;
    bool initialized;

    public bool IsInitialized => initialized && bidding.IsInitialized;

    static ApplicationConfig Config => App.Configuration.AppConfig;

    public void Initialize()
    {
        if (Config.Key("apsAppId") is not { } appId)
            return;

        bidding.Initialize(appId, AdNetwork, isTest: CompanyDevices.Instance.CompanyDevice);
        initialized = true;
    }

    /// <returns>False when the caller has to create the banner itself.</returns>
    public bool RequestBanner(BannerPosition position)
    {
        if (!IsInitialized || Config.Key("apsBannerSlotId") is not { } slot)
            return false;

        // Drops the earlier request, whose answer could otherwise create a second banner.
        bannerAdRequest?.Dispose();
        bannerAdRequest = Bid(AdTypes.Banner, slot, height: 50, then: () => CreateMaxBannerAd(position));
        return true;
    }

    /// <returns>False when the caller has to load the ad itself.</returns>
    public bool RequestInterstitialVideo() => RequestVideo(AdTypes.Interstitial, "apsInterstitialVideoSlotId");

    /// <inheritdoc cref="RequestInterstitialVideo"/>
    public bool RequestRewardedVideo() => RequestVideo(AdTypes.Video, "apsRewardedVideoSlotId");

    public void CreateMaxBannerAd(BannerPosition position) =>
        mediation.CreateBanner(ApplovinMaxPlugin.UnitOf(AdTypes.Banner), position);

    bool RequestVideo(AdTypes format, string slotKey)
    {
        if (!IsInitialized || Config.Key(slotKey) is not { } slot)
            return false;

        if (requested.Add(format))
            Bid(format, slot, height: 480, then: Load);
        else
            Load();
        return true;

        void Load() => mediation.Load(format, ApplovinMaxPlugin.UnitOf(format));
    }

    IDisposable Bid(AdTypes format, string slot, int height, Action then) =>
        bidding.RequestBid(slot, width: 320, height, answer =>
        {
            // Must come before the load that the answer is meant for. A failed bid is handed over
            // as an error, and the ad is requested all the same.
            mediation.SetLocalExtraParameter(
                ApplovinMaxPlugin.UnitOf(format), answer.IsBid ? "amazon_ad_response" : "amazon_ad_error", answer);
            then();
        });
}
