using Glyphora.Client.Features.Consent;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Tickets;
using static Glyphora.Client.Features.Ads.InterstitialContext;

namespace Glyphora.Client.Features.Ads;

/// <summary>Decides whether an ad may be shown now. It shows nothing itself.</summary>
public sealed partial class AdsManager : MonoSingletonSelfGenerating<AdsManager>, ILasting
{
    const string NoAdsStart = "no_ads_start_lvl", SeenInterstitial = "seen_interstitial_ads_level";

    readonly List<string> adsEventsList = [];

    public AdConfig VideoConfig { get; } = new(AdTypes.Video);

    public AdConfig BannerConfig { get; } = new(AdTypes.Banner);

    public AdConfig InterstitialConfig { get; } = new(AdTypes.Interstitial);

    public VideoAdConfig W2eVideoConfig { get; } = new(AdTypes.Video);

    /// <summary>
    /// Whether the player gets ads that they didn't ask for. Nobody does before the server's tuning has come.
    /// </summary>
    public bool AdsAllowed =>
        isTuned && !RemovedAds && !TZSubscriptionManager.HasAnySubscription && VideoAdsAllowed;

    /// <summary>Whether <see cref="AdsAllowed"/> holds, and the player has no time without ads just now.</summary>
    public static bool AdsCanShow =>
        Instance.AdsAllowed && !Instance.IsSparedByPurchase && !IsInVideoCooldown &&
        !App.Player.NetworkPurchaserExcludedFromAds && !GDPRHelper.ShouldShowGdprConsent;

    public static bool AdsAllowedByScene => Meta.AdsAllowedByScene;

    /// <summary>
    /// Whether videos may be offered. They stay when ads are removed, because nobody has to watch them.
    /// </summary>
    public bool VideoAdsAllowed =>
        !DeviceIdPlugin.IsEmulator() && (!ServerHandler.InstanceExists || ServerHandler.Instance.AllowServerConnection);

    public bool VideoAllowedAndUnlocked =>
        VideoAdsAllowed && (App.Game == GameNames.Fallowmere || Level >= VideoConfig.UnlockLevel ||
            KLVPetsManager.GetUnlockedPetByAbility(KLVPetAbility.INCREASE_VIDEO_REWARD_COINS));

    public bool VideoEnabledAndUnlocked => VideoConfig.Enabled && VideoAllowedAndUnlocked;

    public bool AnyAdsLevelReached => Level >= Math.Min(InterstitialConfig.UnlockLevel, BannerConfig.UnlockLevel);

    public bool AdsControlEnabled => Meta.SupportAdsControl && AdsAllowed && AnyAdsLevelReached;

    public static bool ShowAdsControlMenuItem => ShowAdsControlButtons(fromSettings: true);

    public bool IsInterstitialOptsAllowed => InterstitialConfig.OptsSwitch;

    public bool IsInterstitialLevelBasedEnabled => InterstitialConfig.LevelBased;

    public int InterstitialSeconds => InterstitialConfig.InterstitialSeconds;

    /// <summary>The level at which a video bought a few levels without ads; -1 when none did.</summary>
    public static int NoAdsStartLevel
    {
        get => Stage.Settings.GetInt(NoAdsStart, -1);
        set => Stage.Settings.SetInt(NoAdsStart, value);
    }

    /// <summary>How many levels ago the "opts" rule last allowed an interstitial.</summary>
    public int SeenInterstitialAdsLevel
    {
        get => Stage.Settings.GetInt(SeenInterstitial, InterstitialConfig.LevelCooldown.FirstOrDefault());
        set => Stage.Settings.SetInt(SeenInterstitial, value);
    }

    /// <summary>Lines for the testers' pages.</summary>
    public IReadOnlyList<string> AdsEventsFromAPI => adsEventsList;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>The player's level. The board that has just been solved still belongs to the one before.</summary>
    static int Level =>
        Meta.PlayerLevel - (MainController.Instance is { IsCounted: true, IsGameComplete: false } ? 1 : 0);

    static bool IsInLevelsWithoutAds =>
        NoAdsStartLevel >= 0 && Level < NoAdsStartLevel + Econ.PostLevelAdsControlDuration;

    bool IsSparedByPurchase => AdsRemovalLogicVer != 2 && IsInPurchaseCooldown;

    double SecondsSinceInterstitial => (DateTimeCheat.UtcNow - InterstitialConfig.LastInterstitial).TotalSeconds;

    /// <summary>Whether the buttons that lead to the no-ads offer are there.</summary>
    public static bool ShowAdsControlButtons(bool fromSettings) =>
        Instance.AdsControlEnabled && !IsInPurchaseCooldown && !App.Player.NetworkPurchaserExcludedFromAds &&
        (fromSettings
            ? GameEcon.IsEnabledAndLevelMet(Level, Econ.AdsControlPopupLevel)
            : GameEcon.IsEnabledAndLevelMet(Level, Econ.AdsControlButtonLevelMin) &&
                GameEcon.IsEnabledAndLevelNotExeeded(Level, Econ.AdsControlButtonLevelMax));

    public void AddAdsEvent(string line) => adsEventsList.Add(line);

    public bool BannerEnabled() => IsOpen(BannerConfig, atAnyLevel: Meta.BannerAdsSkipPlayerLevelCheck);

    public bool InterstitialEnabled() => IsOpen(InterstitialConfig);

    /// <summary>
    /// Whether the basic rule allows an interstitial now: enough time must have passed. Like the other two rules, it
    /// counts every interstitial that it allows as shown.
    /// </summary>
    public bool InterstitialContextEnabled(InterstitialContext context) =>
        InterstitialEnabled() && InterstitialConfig.AllowedContext.Contains(context) &&
        (context != OnLevelComplete || SecondsSinceInterstitial >= InterstitialSeconds && Grant());

    /// <summary>
    /// Whether the "opts" rule allows an interstitial now: enough time and enough levels must have passed.
    /// </summary>
    public bool InterstitialOptsEnabled(InterstitialContext context)
    {
        if (!IsInterstitialOptsAllowed || !MayComeAt(context) || IsSparedByPurchase)
            return false;
        if (context != OnLevelComplete)
            return true;
        if (SecondsSinceInterstitial < InterstitialConfig.GetTimeCooldown())
            return false;

        var isDue = SeenInterstitialAdsLevel >= InterstitialConfig.GetLevelCooldown();
        SeenInterstitialAdsLevel = isDue ? 1 : SeenInterstitialAdsLevel + 1;
        return isDue && Grant();
    }

    /// <summary>
    /// Whether the level rule allows an interstitial now. It does so every few levels, and after the first level of
    /// every run of the game.
    /// </summary>
    public bool InterstitialLevelBasedEnabled(InterstitialContext context)
    {
        if (!IsInterstitialLevelBasedEnabled || !MayComeAt(context) || context != OnLevelComplete ||
            IsInPurchaseCooldown)
            return false;

        var config = InterstitialConfig;
        var levels = config.LastInterstitalLevel;
        var isDue = Level == config.UnlockLevel || levels == -1 || levels >= config.GetLevelInterval(Level);
        config.LastInterstitalLevel = isDue ? 1 : levels + 1;
        return isDue && Grant();
    }

    protected override void OnCreate()
    {
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);
        Bus.Hear(Notifications.OnSettingsHandlerReady, OnSettingsHandlerReady);
        InitializeAdsDefaultValues();
        InitVideoCap();
        if (SettingsHandler.InstanceExists)
            OnSettingsHandlerReady();
    }

    void InitializeAdsDefaultValues()
    {
        VideoConfig.UnlockLevel = 3;
        BannerConfig.UnlockLevel = 5;
        InterstitialConfig.UnlockLevel = 20;
        InterstitialConfig.LevelCooldown = [1, 1, 1, 1, 1];
        InterstitialConfig.TimeCooldown = [60, 60, 60, 60, 60];
    }

    /// <summary>
    /// Whether ads of a format may be shown. The first yes also forgets the levels without ads, which are over then.
    /// </summary>
    bool IsOpen(AdConfig format, bool atAnyLevel = false)
    {
        if (!AdsAllowed || !format.Enabled || !atAnyLevel && (Level < format.UnlockLevel || IsInLevelsWithoutAds))
            return false;

        if (NoAdsStartLevel != -1)
            NoAdsStartLevel = -1;
        return true;
    }

    bool MayComeAt(InterstitialContext context) =>
        AdsAllowed && GameEcon.IsEnabledAndLevelMet(Level, InterstitialConfig.UnlockLevel) &&
        InterstitialConfig.AllowedContext.Contains(context) && !IsInLevelsWithoutAds;

    bool Grant()
    {
        InterstitialConfig.LastInterstitial = DateTimeCheat.UtcNow;
        return true;
    }
}
