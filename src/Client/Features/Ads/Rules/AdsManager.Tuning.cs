using System.Globalization;
using Glyphora.Client.Features.Rating;
using static Glyphora.Client.Features.Ads.InterstitialContext;

namespace Glyphora.Client.Features.Ads;

// What the server's tuning says of ads. Nothing of it is stored here: every start begins with the defaults.
public sealed partial class AdsManager
{
    bool isTuned;

    /// <summary>After so many ads that weren't clicked, the player counts as someone who doesn't.</summary>
    public int NonClickerThreshold { get; private set; } = 6;

    /// <summary>From this level on, the game of the day may be promoted.</summary>
    public int PlayerLevelGotd { get; private set; } = 12;

    // Called by the message bus.

    void OnSettingsHandlerReady()
    {
        Subscribe(FeatureSettingsIds.video_ads, ReadVideoAds);
        Subscribe(FeatureSettingsIds.interstitial_ads, ReadInterstitialAds);
        Subscribe(FeatureSettingsIds.banner_ads, section => ReadDisplay(section["ad_display"], BannerConfig));
        Subscribe(FeatureSettingsIds.w2e, ReadWatchToEarn);
        Subscribe(FeatureSettingsIds.ad_removal_logic, ReadRemovalLogic);

        void Subscribe(FeatureSettingsIds id, Action<Section> read) =>
            SettingsHandler.Instance.SubscribeFeature(id, section =>
            {
                isTuned = true;
                read(new(section.Data));
                AdsUIController.Instance?.ToggleIncentivizedButton();
            });
    }

    void OnDeferredReady() => ReadKnobs();

    void OnServerSync()
    {
        ReadKnobs();
        InitVideoCap();
    }

    void ReadKnobs()
    {
        if (Json.ReadObject(Stage.Settings.GetString("ad_display", "{}")) is not { Count: >= 2 } stored)
            return;

        var (knobs, player) = (new Section(stored), App.Player);
        PlayerLevelGotd = knobs.Lenient("android_playerLevel_gotw", PlayerLevelGotd);
        NonClickerThreshold = knobs.Lenient("android_non_clicker_threshold", NonClickerThreshold);
        TZReviewManager.ReviewPopupLevel = knobs.Lenient("android_app_rating_level", TZReviewManager.ReviewPopupLevel);
        player.AdExcludedNetworkPurchaser = knobs.Lenient("x_nw_p", player.AdExcludedNetworkPurchaser);
    }

    void ReadVideoAds(Section section)
    {
        var rewards = section["va_rew"];
        Econ.NonPurchaserVidReward = rewards.Lenient("np", Econ.NonPurchaserVidReward);
        Econ.OneTimePurchaserVidReward = rewards.Lenient("otp", Econ.OneTimePurchaserVidReward);
        Econ.RepeatPurchaserVidReward = rewards.Lenient("rp", Econ.RepeatPurchaserVidReward);

        ReadDisplay(section["va_display"], VideoConfig);

        var caps = section["ad_cap"];
        Econ.NonPurchaserCap = caps.Parsed<int>("no_p") ?? Econ.NonPurchaserCap;
        Econ.LowPurchaserCap = caps.Parsed<int>("low_p") ?? Econ.LowPurchaserCap;
        Econ.HighPurchaserCap = caps.Parsed<int>("high_p") ?? Econ.HighPurchaserCap;
        Econ.RepeatPurchaserCap = caps.Parsed<int>("rep") ?? Econ.RepeatPurchaserCap;
        CalculateCurrentVideoCap();
    }

    static void ReadDisplay(Section display, AdConfig format)
    {
        format.Enabled = display.Parsed<bool>("enabled") ?? format.Enabled;
        format.UnlockLevel = display.Parsed<int>("level") ?? format.UnlockLevel;
    }

    void ReadInterstitialAds(Section section)
    {
        var (config, onLevel) = (InterstitialConfig, section["on_level"]);
        config.UnlockLevel = onLevel.Parsed<int>("level") ?? config.UnlockLevel;
        config.InterstitialSeconds = onLevel.Parsed<int>("seconds") ?? config.InterstitialSeconds;
        config.OptsSwitch = onLevel.Lenient("int_opts", config.OptsSwitch);
        config.LevelCooldown = onLevel.Numbers("lvl_cd") ?? config.LevelCooldown;
        config.TimeCooldown = onLevel.Numbers("t_cd") ?? config.TimeCooldown;
        config.LevelBased = onLevel.Lenient("level_based", config.LevelBased);
        config.LevelSet = onLevel.Texts("lvl_set") ?? config.LevelSet;
        config.LevelInterval = onLevel.Numbers("lvl_int") ?? config.LevelInterval;

        (InterstitialContext Context, bool IsAllowed)[] moments =
        [
            (OnAppQuit, IsAskedFor("on_quit", OnAppQuit)),
            (OnMinimize, IsAskedFor("on_minimize", OnMinimize)),
            (OnLevelComplete, onLevel.Lenient("enabled", true)),
            (MiniGame, section.Parsed<bool>("mini_int") ?? true),
        ];
        config.AllowedContext = [.. moments.Where(moment => moment.IsAllowed).Select(moment => moment.Context)];

        bool IsAskedFor(string key, InterstitialContext context) =>
            section.Has(key) && (section.Parsed<bool>(key) ?? config.AllowedContext.Contains(context));
    }

    void ReadWatchToEarn(Section section)
    {
        var config = W2eVideoConfig;
        config.Enabled = section.Lenient("en", config.Enabled);
        config.VideoCapNonPayer = section.Numbers("np_cap") ?? config.VideoCapNonPayer;
        config.VideoCapPayer = section.Numbers("p_cap") ?? config.VideoCapPayer;
        config.VideoCooldownMins = section.Lenient("cd", config.VideoCooldownMins);
        if (config.Enabled)
        {
            Econ.NonPurchaserVidReward = section["rew"].Lenient("np", Econ.NonPurchaserVidReward);
            if (section["rew"].Parsed<decimal>("p") is { } forPayers)
                Econ.OneTimePurchaserVidReward = Econ.RepeatPurchaserVidReward = forPayers;
        }

        config.ShowStoreButton = section["store"].Parsed<bool>("btn") ?? config.ShowStoreButton;
        config.ShowW2EOnStoreClosed = section["store"].Parsed<bool>("cls") ?? config.ShowW2EOnStoreClosed;
        CalculateVideoPopupCap();
    }

    void ReadRemovalLogic(Section section)
    {
        AdsRemovalLogicVer = section.Lenient("l", AdsRemovalLogicVer);
        if (section.Parsed<int>("l") is { } version)
            SwitchAdsRemovalLogic(version);
        AdsRemovalDays = section.Lenient("d", AdsRemovalDays);
    }

    /// <summary>Values are read from their text, so "true" is as good as true. What is no object is empty.</summary>
    readonly struct Section(Dictionary<string, object?>? table)
    {
        public Section this[string key] => new(Find(key) as Dictionary<string, object?>);

        public bool Has(string key) => table?.ContainsKey(key) == true;

        /// <returns>Null when it is absent or unreadable.</returns>
        public T? Parsed<T>(string key) where T : struct, IParsable<T> => Parse<T>(Text(Find(key)));

        /// <summary>What is absent stays as it was; what is unreadable becomes 0 or false.</summary>
        public T Lenient<T>(string key, T before) where T : struct, IParsable<T> =>
            Has(key) ? Parsed<T>(key) ?? default : before;

        public string[]? Texts(string key) => (Find(key) as List<object?>)?.Select(Text).ToArray();

        public int[]? Numbers(string key) => Texts(key)?.Select(text => Parse<int>(text) ?? 0).ToArray();

        object? Find(string key) => table?.GetValueOrDefault(key);

        static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

        static T? Parse<T>(string text) where T : struct, IParsable<T> =>
            T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;
    }
}
