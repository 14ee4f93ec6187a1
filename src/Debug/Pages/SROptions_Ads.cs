/*
 * Lets a tester read and change what decides whether ads appear: cooldowns, purchases, watched
 * videos, segment and removal version. The state lives in the player, AdsManager and the ad
 * plugin; this page keeps none. Buttons that change a cooldown or the purchases write the new
 * values first and then have AdsUIController judge the banner again.
 */
using Glyphora.Client.Features.Ads;

namespace Glyphora.Debug;

[Page("Ads")]
public sealed class SROptions_Ads : VelmoraSROptionsParent<SROptions_Ads>
{
    const string Segmentation = "Ads Segmentation", Removal = "Ads Removal Opt", Videos = "Video Ads";

    static AdsManager Rules => AdsManager.Instance;

    /// <summary>
    /// Ends are both set and compared by this one clock. With another clock for either, the time
    /// left would be off by the difference between them.
    /// </summary>
    static DateTime Now => DateTimeCheat.ServerNow;

    /// <summary>How long there are no ads: the time that purchases have earned, and then that of the videos.</summary>
    [Option("Cooldown Info", "No Ads Cooldown:", -1)]
    public string NoAdsCooldown =>
        (Left(AdsManager.LastPurchaseCooldownEnd) + Left(AdsManager.AdsCooldownEnd)).ToString(formatted: true);

    [Option("Ads", "Hack a Rewarded Video Watched (Adjust tracking test)", -4)]
    public void AddVideoRewardAdSeen() => ApplovinMaxPlugin.Hack_TestVideoRewardSeen();

    /// <summary>
    /// Reads the count through the call that the next two buttons use to change it, with 0 as the
    /// amount. Three videos under a cap of ten show as "3/10".
    /// </summary>
    [Option(Videos, "Videos Watched Today", -2)]
    public string GetHackedVideos => $"{Rules.HackAdsWatchedToday(0)}/{Rules.RewardedVideoCap}";

    [Option(Videos, "Hack 5 Watched Today", -3)]
    public void AddFiveHackedVideos() => Rules.HackAdsWatchedToday(5);

    [Option(Videos, "Hack -4 Watched Today", -3)]
    public void AddMinusFourHackedVideos() => Rules.HackAdsWatchedToday(-4);

    [Option(Videos, "RV FTUX", -3)]
    public bool RVFtux
    {
        get => App.Player.RewardVideoFtux;
        set => App.Player.RewardVideoFtux = value;
    }

    /// <summary>
    /// Null while there is no video manager; the reset buttons below then do nothing.
    /// </summary>
    [Option(Videos, "RV Prompt Condition", -3)]
    public string? RVPromptCondition => TZRewardedVideoManager.Instance?.GetButtonPromptCondition();

    /// <summary>
    /// Resets the prompt with neither cooldown asked for. The two buttons after it make the same
    /// call with one flag set each.
    /// </summary>
    [Option(Videos, "Hack Reset RV Prompt", -3)]
    public void ResetRVPrompt() => ResetPrompt(buttonCooldown: false, promptCooldown: false);

    [Option(Videos, "Hack No Video Ads Watched via RV Button Cooldown (2 mins)", -3)]
    public void HackRVButtonCooldown() => ResetPrompt(buttonCooldown: true, promptCooldown: false);

    [Option(Videos, "Hack Reward Video Button Prompt Cooldown (2 mins)", -3)]
    public void HackRVPromptCooldown() => ResetPrompt(buttonCooldown: false, promptCooldown: true);

    /// <summary>
    /// Hands over the method and not its result, so that the text can be written anew while it is
    /// shown.
    /// </summary>
    [Option("Ads", "Ad API Events", 200)]
    public void AdsEvents() => View("Ads API Events", SRDebugger_Instantiator.GetAdsEventsString);

    [Option("Ads", "Ads Info HUD", 201)]
    public void AdsInfoHUD() => View("Ads Info HUD", SRDebugger_Instantiator.GetAdsInfo);

    /// <summary>
    /// Makes the player one who has bought nothing. An end of Now is no longer ahead when it is
    /// next compared, so no cooldown is left of it.
    /// </summary>
    [Option("Ads", "Player Total Purchase = 0, Cooldown End Now (Show Ads)", 1200)]
    public void ResetAds()
    {
        SetPurchased(0, Now);
        UploadAnew();
    }

    /// <summary>
    /// The 10 in the label are days, and the purchase total becomes 1 whatever it was before.
    /// </summary>
    [Option("Ads", "Player Total Purchase = 1, Cooldown +10 (Hide Ads)", 1201)]
    public void HideAds() => SetPurchased(1, Now.AddDays(10));

    [Option("Ads", "Finish No-Adds Cooldown (5 mins)", 1202)]
    public void ResetNoAdsCooldown()
    {
        // Only a running cooldown is cut to five minutes. Without this check the button would give
        // five minutes free of ads to a player who had none.
        if (!AdsManager.IsInPurchaseCooldown)
            return;

        App.Player.Properties.NoAdsEndTime = Now.AddMinutes(5);
        ShowOrHideBanner();
    }

    [Option("Ads", "Finish No-Adds Video Cooldown (5 mins)", 1203)]
    public void ResetNoAdsVideo()
    {
        // As above, a cooldown that isn't running is left alone.
        if (!AdsManager.IsInVideoCooldown)
            return;

        Rules.HackResetAdsWatchedCoolDown();
        ShowOrHideBanner();
    }

    /// <summary>
    /// Without the plugin this reads as false and setting it has no effect, so the switch stays
    /// off.
    /// </summary>
    [Option("Ads", "Toggle No Video Ads Available", 1206)]
    public bool NoAdsAvailable
    {
        get => ApplovinMaxPlugin.Instance?.Hack_NoVideoAdsAvailable == true;
        set => ApplovinMaxPlugin.Instance?.Hack_NoVideoAdsAvailable = value;
    }

    [Option("Ads", "Show Mediation Test Suite", 1207)]
    public void ShowMediationTestSuite() => ApplovinMaxPlugin.Instance?.ShowAdMediationSuite();

    [Option(Segmentation, order: 1300)]
    public string AdSegment => AdSegmentation.Segment;

    [Option(Segmentation, order: 1301)]
    public string NetworkPurchaser => App.Player.NetworkPurchaser;

    [Option(Segmentation, "Highval", 1310)]
    public void AdsHighval() => SetSegment(AdSegmentation.HIGHVAL);

    [Option(Segmentation, "Mediumval", 1311)]
    public void AdsMediumval() => SetSegment(AdSegmentation.MEDIUMVAL);

    [Option(Segmentation, "Lowval", 1312)]
    public void AdsLowval() => SetSegment(AdSegmentation.LOWVAL);

    [Option(Segmentation, "Default", 1312)]
    public void AdsDefault() => SetSegment(AdSegmentation.DEFAULT);

    [Option(Segmentation, "Organic", 1312)]
    public void AdsOrganic() => SetSegment(AdSegmentation.ORGANIC);

    [Option(Removal, "Ads Remove Logic Ver", 2000)]
    public int AdsRemovalLogicVer => Rules.AdsRemovalLogicVer;

    [Option(Removal, "Interstitial and Banner Ads", 2001)]
    public string AdsDisabledCondition
    {
        get
        {
            var version = Rules.AdsRemovalLogicVer;
            // The two versions keep permanent removal in different places: version 1 looks at the
            // player's RemovedAds, version 2 at AdsRemovedPermanently. "&&" binds before "||", so
            // each version is paired with its own flag only.
            if (version == 1 && App.Player.RemovedAds || version == 2 && App.Player.AdsRemovedPermanently)
                return "Disabled Permanently";
            // Reached only when removal isn't permanent. RemovedAds here is that of AdsManager,
            // not the player's, and only version 2 has an end date to show.
            return version == 2 && Rules.RemovedAds ? $"Disabled until : {Rules.RemovedAdsUntil}" : "Ads Show";
        }
    }

    [Option(Removal, "Last IAP Purchased (except No-Ads Pack)", 2002)]
    public DateTime LastIAPPurchased => App.Player.LastRegularIAP;

    [Option(Removal, "Ads Removal Days", 2002)]
    public int AdsRemovalDAys => Rules.AdsRemovalDays;

    [Option(Removal, "Switch to Ads Removal Ver 1", 2003)]
    public void SwitchToAdsRemovalVer1() => Rules.Hack_SwitchAdsRemovalLogic(1);

    [Option(Removal, "Switch to Ads Removal Ver 2", 2004)]
    public void SwitchToAdsRemovalVer2() => Rules.Hack_SwitchAdsRemovalLogic(2);

    /// <summary>
    /// An end in the past counts as zero, never as negative time. In NoAdsCooldown, two hours left
    /// of one and one hour past the other thus give two hours, not one.
    /// </summary>
    static TimeSpan Left(DateTime end) => end > Now ? end - Now : TimeSpan.Zero;

    static void ResetPrompt(bool buttonCooldown, bool promptCooldown) =>
        TZRewardedVideoManager.Instance?.Hack_ResetRVPrompt(buttonCooldown, promptCooldown);

    /// <summary>
    /// Gives the purchase and the video cooldown the same end, so that neither outlasts the other.
    /// The banner comes last, since it has to be judged by the new values.
    /// </summary>
    static void SetPurchased(float dollars, DateTime adsReturn)
    {
        App.Player.TotalPurchased = dollars;
        App.Player.Properties.NoAdsEndTime = adsReturn;
        Rules.AdsWatchedCooldownEnd = adsReturn;
        ShowOrHideBanner();
    }

    static void ShowOrHideBanner() => AdsUIController.Instance?.ShowOrHideBanner();

    /// <summary>Moves the player to another segment. The server's next reply brings what it has for that.</summary>
    static void SetSegment(string segment)
    {
        // Set before the flush is requested, so that the request finds the new segment.
        App.Player.Properties.AdsSegment = segment;
        ServerHandler.Instance.RequestDataFlush();
    }
}
