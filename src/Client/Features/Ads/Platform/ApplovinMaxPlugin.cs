using System.Collections;
using SkiaSharp;

namespace Glyphora.Client.Features.Ads;

public enum BannerState
{
    Showing = 1,
    Hidden = 2,
}

/// <summary>
/// The only connection between the game and the platform that brings the ads. It keeps one ad of each format loaded,
/// and shows what it is asked for. Whether an ad may be shown is decided before.
/// </summary>
public sealed class ApplovinMaxPlugin : MonoSingleton<ApplovinMaxPlugin>
{
    /// <summary>Seconds from a failed load to the next.</summary>
    public const int RetryLoadAd = 10;

    /// <summary>
    /// How many seconds the trackers wait for the platform at most. The first scene waits for the trackers.
    /// </summary>
    const float Patience = 3;

    const float FirstVideoAfter = 1, FirstInterstitialAfter = 7;

    readonly List<Action<bool>> incentivizedVideoCallbacks = [], interstitialCallbacks = [];
    readonly HashSet<AdTypes> loading = [];
    readonly Dictionary<AdTypes, Routine> nextLoads = [];
    IAdMediation mediation = null!;
    AmazonMaxPlugin amazonMaxPlugin = null!;
    AdReports reports = null!;
    HeyZapAdTag currentVideoAdTag;
    bool isStarted, bannersFetched;

    /// <summary>Raised after each load, with whether it has brought a video.</summary>
    public event Action<bool>? RewardVideoLoaded;

    /// <summary>Raised with true when the banner appears, and with false whenever it is told to hide.</summary>
    public event Action<bool>? BannerAdsStateChanged;

    /// <summary>Raised when <see cref="CurrentBannerState"/> has changed.</summary>
    public event Action? BannerStateChangedCallback;

    public bool Initialized { get; private set; }

    public BannerState CurrentBannerState { get; private set; } = BannerState.Hidden;

    public static BannerPosition BannerPosition =>
        App.GetBehavior().MetaGameBehavior.BannerPlacement == "BOTTOM" ? BannerPosition.bottom : BannerPosition.top;

    /// <summary>The banner's size in pixels; empty while it is hidden.</summary>
    public SKRect BannerDimensions =>
        CurrentBannerState == BannerState.Showing ? SKRect.Create(Stage.Host.Size.Width, PhoneBannerHeight) : default;

    public float PhoneBannerHeight => App.GetGameEcon().BannerAdSpace / 1000f * Stage.Host.Size.Height;

    public float TabletBannerHeight => PhoneBannerHeight;

    /// <summary>Whether the device is a tablet. No desktop is.</summary>
    public static bool IsTablet => false;

    public bool Hack_NoVideoAdsAvailable { get; set; }

    public static string UnitOf(AdTypes format) => App.Configuration.AppConfig.Key(format switch
    {
        AdTypes.Banner => "bannerAdUnitId",
        AdTypes.Interstitial => "interstitialAdUnitId",
        _ => "rewardedVideAdUnitId",
    }) ?? "";

    /// <summary>
    /// Adds a handler that is called with true when a video's reward is earned. Only one handler is called: the newest
    /// whose owner still exists.
    /// </summary>
    public void SetIncentivizedVideoCallback(Action<bool> handler) => incentivizedVideoCallbacks.Add(handler);

    /// <summary>
    /// Adds a handler that is called with true when an ad covers the game, and with false when it has gone or couldn't
    /// be shown. Here, too, only one handler is called.
    /// </summary>
    public void SetInterstitialCallback(Action<bool> handler) => interstitialCallbacks.Add(handler);

    public void InitializeMediation()
    {
        if (!isStarted)
            Run(StartUp());
    }

    /// <summary>Whether a video is loaded. If there is none, this starts to load one.</summary>
    public bool IsVideoAvailable()
    {
        if (Hack_NoVideoAdsAvailable || !Initialized)
            return false;
        if (mediation.Ready(AdTypes.Video) != null)
            return true;

        LoadRewardedVideo();
        return false;
    }

    public void LoadRewardedVideo() => Load(AdTypes.Video);

    public void LoadInterstitial() => Load(AdTypes.Interstitial);

    public void CheckInterstitialAvailable()
    {
        if (mediation.Ready(AdTypes.Interstitial) == null)
            LoadInterstitial();
    }

    public bool ShowVideo(HeyZapAdTag tag)
    {
        if (Hack_NoVideoAdsAvailable || mediation.Ready(AdTypes.Video) == null)
            return false;

        currentVideoAdTag = tag;
        Show(AdTypes.Video);
        AdReports.VideoShown(tag);
        return true;
    }

    public bool ShowInterstitial()
    {
        if (mediation.Ready(AdTypes.Interstitial) is not { } ad)
            return false;

        AdReports.InterstitialShown(ad);
        Show(AdTypes.Interstitial);
        return true;
    }

    public void ShowBanner()
    {
        if (!Initialized)
            return;

        if (!bannersFetched && !amazonMaxPlugin.RequestBanner(BannerPosition))
            mediation.CreateBanner(UnitOf(AdTypes.Banner), BannerPosition);
        bannersFetched = true;
        mediation.ShowBanner();
    }

    public void HideBanner()
    {
        if (Initialized)
            mediation.HideBanner();
        SetBannerState(BannerState.Hidden);
        BannerAdsStateChanged?.Invoke(false);
    }

    /// <param name="cause">"No Video Loaded" or "Cooldown".</param>
    public static void TrackVideoUnavailable(string cause) => AdReports.VideoUnavailable(cause);

    public void ShowAdMediationSuite()
    {
        if (CompanyDevices.Instance.CompanyDevice)
            mediation.ShowMediationDebugger();
    }

    public static void Hack_TestVideoRewardSeen() => AdReports.CountReward();

    protected override void InitMonoSingleton()
    {
        mediation = Object.Add<HouseAds>();
        amazonMaxPlugin = new(mediation, Object.Add<HouseBids>());
        reports = new();
        mediation.Happened += Answer;
        InitializeMediation();
    }

    protected override void OnPause(bool paused)
    {
        if (!paused && App.Player.BannerAdRevenue > 0)
            reports.FlushBannerRevenueIfDue();
    }

    IEnumerator StartUp()
    {
        isStarted = true;
        yield return Wait.EndOfFrame;
        if (!DeviceIdPlugin.IsEmulator())
        {
            amazonMaxPlugin.Initialize();
            mediation.Initialize(App.Configuration.AppConfig.ApplovinSdkKey, OnSdkInitialized);
        }

        var patience = Wait.RealSeconds(Patience);
        yield return Wait.Until(() => (Initialized || patience.IsOver) && App.HasAppComponentsFinishedLoading);
        TrackerManager.Instance.InitializeTrackers();
    }

    void OnSdkInitialized()
    {
        Initialized = true;
        LoadLater(AdTypes.Video, FirstVideoAfter);
        LoadLater(AdTypes.Interstitial, FirstInterstitialAfter);
    }

    void Answer(AdTypes format, AdEvent happened, AdInfo ad)
    {
        switch (happened)
        {
            case AdEvent.Loaded when format == AdTypes.Banner:
                AdReports.BannerShown();
                if (SetBannerState(BannerState.Showing))
                    BannerAdsStateChanged?.Invoke(true);
                break;
            case AdEvent.LoadFailed when format == AdTypes.Banner:
                HideBanner();
                break;
            case AdEvent.Loaded or AdEvent.LoadFailed:
                EndLoad(format, isLoaded: happened == AdEvent.Loaded);
                break;
            case AdEvent.Displayed:
                Tell(interstitialCallbacks, true);
                break;
            case AdEvent.Clicked:
                TrackingComponent.CurrentIntent = AppPauseIntent.Ads;
                AdReports.Clicked(format, currentVideoAdTag);
                break;
            case AdEvent.RevenuePaid:
                reports.Paid(format, ad);
                break;
            case AdEvent.RewardReceived:
                Tell(incentivizedVideoCallbacks, true);
                TrackerManager.Instance.Track(Events.AD_SEEN_REW_VID);
                AdReports.CountReward();
                break;
            case AdEvent.Hidden or AdEvent.DisplayFailed:
                EndShow(format);
                break;
            case AdEvent.Collapsed:
                ForgetIntent();
                break;
        }
    }

    /// <summary>
    /// Starts to load an ad, however often it is asked for: each format has one load under way, or one that waits.
    /// </summary>
    void Load(AdTypes format)
    {
        if (!Initialized || !loading.Add(format))
            return;

        nextLoads.GetValueOrDefault(format)?.Stop();
        if (format == AdTypes.Video || !amazonMaxPlugin.RequestInterstitialVideo())
            mediation.Load(format, UnitOf(format));
    }

    void LoadLater(AdTypes format, float seconds)
    {
        nextLoads.GetValueOrDefault(format)?.Stop();
        nextLoads[format] = Run(Later());

        IEnumerator Later()
        {
            yield return Wait.RealSeconds(seconds);
            Load(format);
        }
    }

    void EndLoad(AdTypes format, bool isLoaded)
    {
        loading.Remove(format);
        if (!isLoaded)
            LoadLater(format, RetryLoadAd);
        if (format == AdTypes.Video)
            RewardVideoLoaded?.Invoke(isLoaded);
    }

    void Show(AdTypes format)
    {
        TrackingComponent.CurrentIntent = AppPauseIntent.Ads;
        Mute(true);
        mediation.Show(format);
    }

    void EndShow(AdTypes format)
    {
        if (format == AdTypes.Video)
            LoadRewardedVideo();
        else
            LoadLater(format, RetryLoadAd);
        Mute(false);
        ForgetIntent();
        Tell(interstitialCallbacks, false);
    }

    /// <returns>Whether the state has changed.</returns>
    bool SetBannerState(BannerState state)
    {
        if (CurrentBannerState == state)
            return false;

        CurrentBannerState = state;
        BannerStateChangedCallback?.Invoke();
        return true;
    }

    /// <summary>
    /// Forgets that the player leaves the game for an ad. A pause would do that, but none follows when an ad can't be
    /// shown, or when the player taps an ad that runs.
    /// </summary>
    static void ForgetIntent()
    {
        if (TrackingComponent.CurrentIntent == AppPauseIntent.Ads)
            TrackingComponent.ClearCurrentIntent();
    }

    static void Mute(bool mute) => TZAudioController.Instance?.ToggleMute(mute);

    /// <summary>Calls the newest handler whose owner still exists.</summary>
    static void Tell(List<Action<bool>> handlers, bool value)
    {
        handlers.RemoveAll(handler => handler.Target is IMortal { IsDestroyed: true });
        if (handlers is [.., var newest])
            Log.Try(() => newest(value), "A handler of ads failed");
    }
}
