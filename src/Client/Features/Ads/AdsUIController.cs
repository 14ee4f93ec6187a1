using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// The entry to all ads: asks the rules, has the ad shown, and tells the game how it went. Features offer their videos
/// through <see cref="RewardedVideo"/>.
/// </summary>
public sealed partial class AdsUIController : MonoSingleton<AdsUIController>
{
    const int FramesBetweenRefreshes = 90;

    AdsUIController_BannerAds bannerController = null!;
    int bannerBlockers;

    /// <summary>
    /// Raised when the buttons for videos and for the no-ads offer should check whether they still have to show.
    /// </summary>
    public event Action? ButtonsToggled;

    public static bool AdsAllowed => AdsManager.AdsCanShow;

    public static bool VideoAdsAllowed => Rules.VideoEnabledAndUnlocked;

    public bool BannerAdsAllowed =>
        Rules.BannerEnabled() && AdsManager.AdsCanShow && AdsManager.AdsAllowedByScene && !BannerAdsBlockedByUI;

    public bool BannerAdsBlockedByUI => bannerBlockers > 0;

    /// <summary>
    /// Whether banners may show. A screen that wants no banner sets this to false when it opens, and to true when it
    /// closes.
    /// </summary>
    public bool BannerAdsUnblocked
    {
        set => bannerBlockers = Math.Max(0, bannerBlockers + (value ? -1 : 1));
    }

    static AdsManager Rules => AdsManager.Instance;

    static ApplovinMaxPlugin? Platform => ApplovinMaxPlugin.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>How much room panels must leave for the banner: none if the whole canvas makes room.</summary>
    public float GetBannerAdHeight() =>
        BannerAdsCameraController.Instance == null ? bannerController.GetBannerHeight() : 0;

    public float GetBannerAdCanvasHeight() =>
        BannerAdsCameraController.Instance == null ? bannerController.GetBannerCanvasHeight() : 0;

    /// <summary>Shows an interstitial if the basic rule allows it.</summary>
    /// <param name="ignoreOptsAndLevel">Whether to use the basic rule even if another one is switched on.</param>
    public bool ShowInterstitial(InterstitialContext context, bool ignoreOptsAndLevel = false) =>
        (ignoreOptsAndLevel || !Rules.IsInterstitialOptsAllowed && !Rules.IsInterstitialLevelBasedEnabled) &&
        InterstitialAdsAllowedByContext(context) && Platform?.ShowInterstitial() == true;

    /// <summary>
    /// Shows an interstitial if the rule that is switched on, by levels or by "opts", allows it. The message bus tells
    /// when it is over.
    /// </summary>
    public bool ShowInterstitialAdsOpts(InterstitialContext context) =>
        !AdsManager.IsInVideoCooldown &&
        (Rules.IsInterstitialLevelBasedEnabled
            ? Rules.InterstitialLevelBasedEnabled(context)
            : Rules.InterstitialOptsEnabled(context)) &&
        Platform?.ShowInterstitial() == true;

    public bool InterstitialAdsAllowedByContext(InterstitialContext context) =>
        Rules.InterstitialContextEnabled(context) && AdsManager.AdsCanShow && AdsManager.AdsAllowedByScene;

    public bool ShowIncentivizedVideo(HeyZapAdTag tag, bool adCapExempt = false) =>
        RewardedVideo.IsOffered && (adCapExempt || !Rules.RewardVideoCapReached) && Platform?.ShowVideo(tag) == true;

    public void ShowOrHideBanner() => bannerController.ShowOrHideBanner();

    public void ToggleIncentivizedButton() => ButtonsToggled?.Invoke();

    /// <summary>Called after a purchase, or when the player has got a time without ads.</summary>
    public void HandlePurchase()
    {
        AdControlVideoWatched();
        ToggleIncentivizedButton();
    }

    public static void AdControlVideoWatched()
    {
        if (!AdsAllowed)
            Platform?.HideBanner();
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneChange);
        SceneDictator.Instance.OnSceneUnloaded.Add(OnSceneChange);
        bannerController = Object.Add(new AdsUIController_BannerAds(this));
        Object.Add(new FrameSkipper { FramesToSkip = FramesBetweenRefreshes, Logic = ShowOrHideBanner });
    }

    protected override void OnStart()
    {
        Platform?.SetIncentivizedVideoCallback(OnVideoAdWatched);
        Platform?.SetInterstitialCallback(OnInterstitialDisplayed);
    }

    /// <summary>
    /// Shows an interstitial when the player comes back to the game, unless the game had sent them away, for example to
    /// an ad or a purchase.
    /// </summary>
    protected override void OnPause(bool paused)
    {
        ToggleIncentivizedButton();
        if (!paused && TrackingComponent.LastIntent == AppPauseIntent.None &&
            !InAppPurchasesManager.InPurchaseIntent && Meta.CanShowUnPauseInterstitial)
            ShowInterstitial(InterstitialContext.OnMinimize);
    }

    void OnSceneChange(SceneType scene) => Refresh();

    void OnDeferredReady() => Refresh();
    void OnServerSync() => Refresh();

    void Refresh()
    {
        ToggleIncentivizedButton();
        ShowOrHideBanner();
    }

    void OnVideoAdWatched(bool success)
    {
        ToggleIncentivizedButton();
        App.Player.Properties.LastVideoRewardWatched = DateTimeCheat.UtcNow;
        Post(Notifications.OnVideoResponse, "success", success);
    }

    void OnInterstitialDisplayed(bool displayed) => Post(Notifications.OnInterstitialResponse, "displayed", displayed);

    void Post(string name, string key, bool value) => Bus.Post(
        this, name, new Dictionary<string, object?> { [key] = value });
}
