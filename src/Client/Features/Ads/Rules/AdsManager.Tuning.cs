/*
 * Writes server sections and knobs over the present values in the ad configs, the game's economy
 * and the player. OnSettingsHandlerReady subscribes one reader to each of five feature sections,
 * while the knobs are read on OnDeferredReady and again on OnServerSync. Most readers pass the
 * present value as the fallback, so a key that is absent changes nothing; the interstitial moments
 * are the exception. Readers that touch a cap's inputs recalculate it afterwards, because
 * RewardedVideoCap and RewardedVideoPopupCap are copies that don't follow their sources.
 */
using System.Globalization;
using static Glyphora.Client.Features.Ads.InterstitialContext;

namespace Glyphora.Client.Features.Ads;

// Reads the server's tuning of ads. Nothing of it is stored here: every start of the game begins with the defaults.
public sealed partial class AdsManager
{
    const int MostMinutes = 366 * 24 * 60;

    /// <summary>
    /// Set by whichever of the five sections arrives first; the knobs don't set it. AdsAllowed is
    /// false until then, which holds back banners and interstitials, but VideoAdsAllowed doesn't
    /// look at it.
    /// </summary>
    bool isTuned;

    /// <summary>After how many ads without a click a player counts as one who never clicks.</summary>
    public int NonClickerThreshold { get; private set; } = 6;

    /// <summary>From this level on, the game of the day may be promoted.</summary>
    public int PlayerLevelGotd { get; private set; } = 12;


    void OnSettingsHandlerReady()
    {
        Subscribe(FeatureSettingsIds.video_ads, ReadVideoAds);
        Subscribe(FeatureSettingsIds.interstitial_ads, ReadInterstitialAds);
        Subscribe(FeatureSettingsIds.banner_ads, section => ReadDisplay(section.Part("ad_display"), BannerConfig));
        Subscribe(FeatureSettingsIds.w2e, ReadWatchToEarn);
        Subscribe(FeatureSettingsIds.ad_removal_logic, ReadRemovalLogic);

        void Subscribe(FeatureSettingsIds id, Action<JsonDictionary> read) =>
            SettingsHandler.Instance.SubscribeFeature(id, section =>
            {
                isTuned = true;
                read(new(section.Data));
                AdsUIController.Instance?.ToggleIncentivizedButton();
            });
    }

    void OnDeferredReady() => ReadKnobs();

    /// <summary>
    /// InitVideoCap does its work only once, so a later sync refreshes the knobs without loading
    /// the stored video count over the running one.
    /// </summary>
    void OnServerSync()
    {
        ReadKnobs();
        InitVideoCap();
    }

    void ReadKnobs()
    {
        var knobs = App.StorageManager.GetKnobs().GetAdDisplay();
        // With no entry or just one, the knobs count as not delivered and the present values stay.
        if (knobs.Data.Count < 2)
            return;

        var player = App.Player;
        PlayerLevelGotd = knobs.Setting("android_playerLevel_gotw", PlayerLevelGotd);
        NonClickerThreshold = knobs.Setting("android_non_clicker_threshold", NonClickerThreshold);
        player.AdExcludedNetworkPurchaser = knobs.Setting("x_nw_p", player.AdExcludedNetworkPurchaser);
    }

    void ReadVideoAds(JsonDictionary section)
    {
        var rewards = section.Part("va_rew");
        Econ.NonPurchaserVidReward = rewards.Amount("np", Econ.NonPurchaserVidReward);
        Econ.OneTimePurchaserVidReward = rewards.Amount("otp", Econ.OneTimePurchaserVidReward);
        Econ.RepeatPurchaserVidReward = rewards.Amount("rp", Econ.RepeatPurchaserVidReward);

        ReadDisplay(section.Part("va_display"), VideoConfig);

        var caps = section.Part("ad_cap");
        Econ.NonPurchaserCap = caps.Setting("no_p", Econ.NonPurchaserCap);
        Econ.LowPurchaserCap = caps.Setting("low_p", Econ.LowPurchaserCap);
        Econ.HighPurchaserCap = caps.Setting("high_p", Econ.HighPurchaserCap);
        Econ.RepeatPurchaserCap = caps.Setting("rep", Econ.RepeatPurchaserCap);
        // Must follow the four caps, since it copies one of them. A player with one purchase at
        // 3.99 gets LowPurchaserCap (399 is below 499); at 4.99 it is HighPurchaserCap.
        CalculateCurrentVideoCap();
    }

    static void ReadDisplay(JsonDictionary display, AdConfig format)
    {
        format.Enabled = display.Find<bool>("enabled") ?? format.Enabled;
        format.UnlockLevel = display.Find<int>("level") ?? format.UnlockLevel;
    }

    void ReadInterstitialAds(JsonDictionary section)
    {
        var config = InterstitialConfig;
        var onLevel = section.Part("on_level");
        config.UnlockLevel = onLevel.Find<int>("level") ?? config.UnlockLevel;
        config.InterstitialSeconds = onLevel.Find<int>("seconds") ?? config.InterstitialSeconds;
        config.OptsSwitch = onLevel.Setting("int_opts", config.OptsSwitch);
        config.LevelCooldown = Numbers(onLevel, "lvl_cd") ?? config.LevelCooldown;
        config.TimeCooldown = Numbers(onLevel, "t_cd") ?? config.TimeCooldown;
        config.LevelBased = onLevel.Setting("level_based", config.LevelBased);
        config.LevelSet = Texts(onLevel, "lvl_set") ?? config.LevelSet;
        config.LevelInterval = Numbers(onLevel, "lvl_int") ?? config.LevelInterval;

        (InterstitialContext Context, bool IsAllowed)[] moments =
        [
            (OnAppQuit, IsAskedFor("on_quit", OnAppQuit)),
            (OnMinimize, IsAskedFor("on_minimize", OnMinimize)),
            (OnLevelComplete, onLevel.Setting("enabled", true)),
            (MiniGame, section.Find<bool>("mini_int") ?? true),
        ];
        // The moments were worked out above from the old AllowedContext, which is replaced only
        // here. With "on_quit" true, no "on_minimize", "enabled" false and no "mini_int", the
        // result is OnAppQuit and MiniGame.
        config.AllowedContext = [.. moments.Where(moment => moment.IsAllowed).Select(moment => moment.Context)];

        // An absent key means no, even if the moment was allowed before. A key that is present but
        // gives no bool keeps the present answer.
        bool IsAskedFor(string key, InterstitialContext context) =>
            section.Contains(key) && (section.Find<bool>(key) ?? config.AllowedContext.Contains(context));
    }

    void ReadWatchToEarn(JsonDictionary section)
    {
        var config = W2eVideoConfig;
        config.Enabled = section.Setting("en", config.Enabled);
        config.VideoCapNonPayer = Numbers(section, "np_cap") ?? config.VideoCapNonPayer;
        config.VideoCapPayer = Numbers(section, "p_cap") ?? config.VideoCapPayer;
        config.VideoCooldownMins = section.Setting("cd", config.VideoCooldownMins, 0, MostMinutes);
        // These are the same economy fields that ReadVideoAds fills, so with both sections in use
        // the one read last wins. Here "p" serves one-time and repeat purchasers alike.
        if (config.Enabled)
        {
            var rewards = section.Part("rew");
            Econ.NonPurchaserVidReward = rewards.Amount("np", Econ.NonPurchaserVidReward);
            Econ.OneTimePurchaserVidReward = rewards.Amount("p", Econ.OneTimePurchaserVidReward);
            Econ.RepeatPurchaserVidReward = rewards.Amount("p", Econ.RepeatPurchaserVidReward);
        }

        config.ShowStoreButton = section.Part("store").Find<bool>("btn") ?? config.ShowStoreButton;
        config.ShowW2EOnStoreClosed = section.Part("store").Find<bool>("cls") ?? config.ShowW2EOnStoreClosed;
        CalculateVideoPopupCap();
    }

    void ReadRemovalLogic(JsonDictionary section)
    {
        AdsRemovalLogicVer = section.Setting("l", AdsRemovalLogicVer);
        // The switch runs only when the section itself names a version; the fallback above never
        // triggers it.
        if (section.Find<int>("l") is { } version)
            SwitchAdsRemovalLogic(version);
        AdsRemovalDays = section.Setting("d", AdsRemovalDays, 0, Knob.MostDays);
    }

    /// <summary>
    /// Null when there is no list, so that the caller's ?? keeps its value; an empty list does
    /// replace it. The invariant culture keeps numbers in one form on every device.
    /// </summary>
    static string[]? Texts(JsonDictionary section, string key) =>
        section.GetList(key)?.Select(entry => Convert.ToString(entry, CultureInfo.InvariantCulture) ?? "").ToArray();

    /// <summary>
    /// An entry that gives no int becomes 0 instead of being dropped, so the later entries keep
    /// their positions.
    /// </summary>
    static int[]? Numbers(JsonDictionary section, string key) =>
        section.GetList(key)?.Select(entry => Json.As<int>(entry) ?? 0).ToArray();
}
