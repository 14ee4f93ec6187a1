using Glyphora.Client.Features.Reminders;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// The front of advertising: it asks the rules, has the ad shown, and tells the game what came of it. Features offer
/// their videos through <see cref="RewardedVideo"/>.
/// </summary>
public sealed partial class AdsUIController : MonoSingleton<AdsUIController>
{
    const int FramesBetweenRefreshes = 90;

    AdsUIController_BannerAds bannerController = null!;
    int bannerAdsUnblocked;

    /// <summary>Buttons that lead to videos or to the no-ads offer should look whether they are still due.</summary>
    public event Action? ButtonsToggled;

    public static bool AdsAllowed => AdsManager.AdsCanShow;

    public static bool VideoAdsAllowed => Rules.VideoEnabledAndUnlocked;

    public bool BannerAdsAllowed =>
        Rules.BannerEnabled() && AdsManager.AdsCanShow && AdsManager.AdsAllowedByScene && !BannerAdsBlockedByUI;

    public bool BannerAdsBlockedByUI => bannerAdsUnblocked > 0;

    /// <summary>False adds a screen that wants no banner, true takes one away.</summary>
    public bool BannerAdsUnblocked
    {
        set => bannerAdsUnblocked = Math.Max(0, bannerAdsUnblocked + (value ? -1 : 1));
    }

    static AdsManager Rules => AdsManager.Instance;

    static ApplovinMaxPlugin? Platform => ApplovinMaxPlugin.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The room that panels have to make: none, where the whole canvas makes way.</summary>
    public float GetBannerAdHeight() =>
        BannerAdsCameraController.Instance == null ? bannerController.GetBannerHeight() : 0;

    public float GetBannerAdCanvasHeight() =>
        BannerAdsCameraController.Instance == null ? bannerController.GetBannerCanvasHeight() : 0;

    /// <summary>An interstitial by the plain rule.</summary>
    /// <param name="ignoreOptsAndLevel">Even where one of the other two rules is in force.</param>
    public bool ShowInterstitial(InterstitialContext context, bool ignoreOptsAndLevel = false) =>
        (ignoreOptsAndLevel || !Rules.IsInterstitialOptsAllowed && !Rules.IsInterstitialLevelBasedEnabled) &&
        InterstitialAdsAllowedByContext(context) && Platform?.ShowInterstitial() == true;

    /// <summary>An interstitial by the level rule or the opts rule. The bus tells when it is over.</summary>
    public bool ShowInterstitialAdsOpts(InterstitialContext context) =>
        !AdsManager.IsInVideoCooldown &&
        (Rules.IsInterstitialLevelBasedEnabled
            ? Rules.InterstitialLevelBasedEnabled(context)
            : Rules.InterstitialOptsEnabled(context)) &&
        Platform?.ShowInterstitial() == true;

    public bool InterstitialAdsAllowedByContext(InterstitialContext context) =>
        Rules.InterstitialContextEnabled(context) && AdsManager.AdsCanShow && AdsManager.AdsAllowedByScene;

    public bool ShowIncentivizedVideo(HeyZapAdTag tag, bool adCapExempt = false) =>
        (Rules.W2eVideoConfig.Enabled || VideoAdsAllowed) && (adCapExempt || !Rules.RewardVideoCapReached) &&
        Platform?.ShowVideo(tag) == true;

    public void ShowOrHideBanner() => bannerController.ShowOrHideBanner();

    public void ToggleIncentivizedButton() => ButtonsToggled?.Invoke();

    /// <summary>After a purchase, or an award of time without ads.</summary>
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

    /// <summary>Who comes back from an ad, a purchase or anything else that the game sent them to, gets none.</summary>
    protected override void OnPause(bool paused)
    {
        ToggleIncentivizedButton();
        if (TrackingComponent.LastIntent == AppPauseIntent.Ads)
        {
            if (paused)
                TZGenericNotificationsManager.Instance?.SendPostAdNotification();
            else
                TZGenericNotificationsManager.CancelPostAdNotification();
        }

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
        App.Player.Properties.Save(writePrefs: true);
        Post(Notifications.OnVideoResponse, "success", success);
    }

    void OnInterstitialDisplayed(bool displayed) => Post(Notifications.OnInterstitialResponse, "displayed", displayed);

    void Post(string name, string key, bool value) => Bus.Post(
        this, name, new Dictionary<string, object?> { [key] = value });
}
