namespace Glyphora.Client.Features.Ads;

// There are three ways to be without ads: for good by a purchase, for a month after each purchase, and for a day after
// five videos.
public sealed partial class AdsManager
{
    public const int CooldownMonths = 1, CooldownHours = 24, RequiredVideos = 5;

    const string StoredCount = "tz_ads_watched_count", StoredEnd = "tz_ads_watched_cooldown";

    int? adsWatchedCount;
    DateTime? adsWatchedCooldownEnd;

    /// <summary>1: any purchase removes ads for good. 2: only a no-ads package does; others do for some days.</summary>
    public int AdsRemovalLogicVer { get; private set; } = 1;

    public int AdsRemovalDays { get; private set; }

    public bool RemovedAds => AdsRemovalLogicVer == 1
        ? App.Player.RemovedAds
        : App.Player.AdsRemovedPermanently ||
            (DateTimeCheat.ServerNow - App.Player.LastRegularIAP).TotalDays < AdsRemovalDays;

    public DateTime RemovedAdsUntil =>
        AdsRemovalLogicVer == 2 && AdsRemovalDays >= 1 ? App.Player.LastRegularIAP.AddDays(AdsRemovalDays) : default;

    public double RemovedAdsRemainDays => (RemovedAdsUntil - DateTimeCheat.ServerNow).TotalDays;

    public static DateTime LastPurchaseCooldownEnd => App.Player.Properties.NoAdsEndTime;

    public static bool IsInPurchaseCooldown => LastPurchaseCooldownEnd > DateTimeCheat.ServerNow;

    public static bool IsInVideoCooldown => Instance.AdsWatchedCooldownEnd > DateTimeCheat.ServerNow;

    public static DateTime AdsCooldownEnd => InstanceExists ? Instance.AdsWatchedCooldownEnd : default;

    public static int AdsWatched
    {
        get => Instance.AdsWatchedCount;
        set => Instance.AdsWatchedCount = value;
    }

    /// <summary>
    /// How many videos were watched towards the next day without ads. The last one starts that day, and the count anew.
    /// </summary>
    public int AdsWatchedCount
    {
        get => adsWatchedCount ??= CPlayerPrefs.GetInt(StoredCount);
        set
        {
            adsWatchedCount = value == RequiredVideos ? 0 : value;
            CPlayerPrefs.SetInt(StoredCount, adsWatchedCount.Value);
            if (value != RequiredVideos)
                return;

            AdsWatchedCooldownEnd = VideoCooldownBase.AddHours(CooldownHours);
            TrackerManager.Instance.Track(Events.ADS_DISABLED_REW);
        }
    }

    public DateTime AdsWatchedCooldownEnd
    {
        get => adsWatchedCooldownEnd ??= CPlayerPrefs.GetString(StoredEnd) is { Length: > 0 } stored
            ? VLMDateTime.Parse(stored)
            : AdsWatchedCooldownEnd = DateTimeCheat.ServerNow;
        set
        {
            adsWatchedCooldownEnd = value;
            CPlayerPrefs.SetString(StoredEnd, VLMDateTime.SerializeInvariant(value));
        }
    }

    static DateTime VideoCooldownBase => IsInVideoCooldown ? AdsCooldownEnd : DateTimeCheat.ServerNow;

    /// <summary>Gives the player another month without ads, after a purchase or as a reward.</summary>
    public static void HandlePurchase() => ExtendPurchaseCooldown(end => end.AddMonths(CooldownMonths));

    public static void AddNoAdsCooldown(double seconds) => ExtendPurchaseCooldown(end => end.AddSeconds(seconds));

    /// <param name="noAds">Whether it was a no-ads package.</param>
    public void OnIAPPurchased(bool noAds)
    {
        if (noAds)
            App.Player.AdsRemovedPermanently = true;
        else
            App.Player.LastRegularIAP = DateTimeCheat.ServerNow;
    }

    public void SwitchAdsRemovalLogic(int version)
    {
        if (version != 1 || App.Player.NumPurchase <= 0)
            return;

        App.Player.RemovedAds = true;
    }

    /// <summary>Gives the player some days without ads, as five videos do for one day.</summary>
    public void AddVideoCooldown(int days) => AdsWatchedCooldownEnd = VideoCooldownBase.AddDays(days);

    // Two updates of the game gave these times without ads to players who had paid.

    public static void AddAdsWatchedFromVersionUpdate() =>
        Instance.AdsWatchedCooldownEnd = VideoCooldownBase.AddMonths(CooldownMonths);

    public static void AddPurchaseCooldownFromVersionUpdate()
    {
        var end = App.Player.LastPurchase.AddMonths(CooldownMonths);
        if (end > DateTimeCheat.ServerNow)
            App.Player.Properties.NoAdsEndTime = end;
    }

    public void InjectAdsControlGlobals(Dictionary<string, object?> properties)
    {
        var days = Math.Max(0, (int)RemovedAdsRemainDays);
        var isPermanent = AdsRemovalLogicVer == 1 && App.Player.RemovedAds ||
            AdsRemovalLogicVer == 2 && App.Player.AdsRemovedPermanently;
        properties["Ads Control"] = isPermanent ? "Permanent" : days >= 1 ? "Temporary" : "None";
        properties["Ads Control Time"] = days;
    }

    public void Hack_SwitchAdsRemovalLogic(int version)
    {
        AdsRemovalLogicVer = version;
        AdsRemovalDays = version == 1 ? 0 : 10;
        SwitchAdsRemovalLogic(version);
    }

    public void HackResetAdsWatchedCoolDown()
    {
        if (IsInVideoCooldown)
            AdsWatchedCooldownEnd = DateTimeCheat.ServerNow.AddMinutes(5);
    }

    static void ExtendPurchaseCooldown(Func<DateTime, DateTime> later)
    {
        App.Player.Properties.NoAdsEndTime =
            later(IsInPurchaseCooldown ? LastPurchaseCooldownEnd : DateTimeCheat.ServerNow);
        Instance.CalculateCurrentVideoCap();
    }
}
