using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>What the player can get for a video after a level.</summary>
public enum OfferButton
{
    None = 0,
    RewardedVideo = 1,
    CollectionTile = 2,
    AdsControl = 3,
}

/// <summary>
/// A button that appears after some levels. It offers a video for free coins, a letter tile, or some levels without
/// ads.
/// </summary>
public sealed class PostLevelOffer : Component
{
    const float HastySeconds = 0.4f;

    readonly SceneObject place;
    readonly PushButton button;
    OfferButton offer;

    public PostLevelOffer(SceneObject place)
    {
        this.place = place;
        button = place.Add(new PushButton { Tone = Tone.Price, TextSize = 44, Picture = "television" });
        button.Clicked += Take;
        place.IsOn = false;
    }

    /// <summary>Whether a letter tile can be among the offers. None of our products sets this.</summary>
    public bool OffersTiles { get; set; }

    /// <summary>Raised when the player has got what was offered.</summary>
    public event Action? Withdrawn;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <param name="roll">From 0 up to, but not including, the sum of the chances in tenths.</param>
    public static OfferButton GetOfferButtonToShow(int roll, float adsControl, float rewardedVideo = 1) =>
        roll <= Tenths(adsControl) ? OfferButton.AdsControl
        : roll > Tenths(adsControl) + Tenths(rewardedVideo) ? OfferButton.CollectionTile
        : OfferButton.RewardedVideo;

    /// <param name="level">The level that was just finished.</param>
    public void Choose(int level)
    {
        if (AdsUIController.Instance is not { } ads || !ads.CanShowPostLevelOffer() ||
            AdsManager.Instance.RewardVideoCapReached)
            return;

        var econ = App.GetGameEcon();
        var chances = Tenths(econ.PostLevelAdsControlFreq) + Tenths(econ.PostLevelRewardedVideoFreq) +
            (OffersTiles ? Tenths(econ.PostLevelCollectionTileFreq) : 0);
        var roll = Stage.Current.Dice.Next(Math.Max(chances, 1));
        offer = GetOfferButtonToShow(roll, econ.PostLevelAdsControlFreq, econ.PostLevelRewardedVideoFreq);
        var canShow = offer == OfferButton.AdsControl
            ? ads.CanShowPostLevelAdsControlOffer() && NetworkConnectivityPinger.Connected
            : ads.CanShowPostLevelRewardedVideo(level);
        if (offer == OfferButton.CollectionTile)
            canShow = canShow && Alphabet2Manager.Available?.ShouldShowPostLevelAd() == true;
        if (!canShow)
            return;

        button.Text = offer switch
        {
            OfferButton.AdsControl => string.Format(
                Texts.Say("x_levels_no_ads_upper", "{0} LEVELS NO ADS"), econ.PostLevelAdsControlDuration),
            OfferButton.CollectionTile => Texts.Say("alphabet_free_tile_upper", "FREE TILE"),
            _ => Texts.Say("free_coins_upper", "FREE COINS"),
        };
        place.IsOn = true;
        place.Scale = default;
        AdsUIController.SawPostLevelOffer();
    }

    /// <summary>
    /// Makes the button appear. That happens together with the button that leads on, because an earlier offer would be
    /// mistaken for it. For a moment it takes no clicks, since the player may be clicking to go on.
    /// </summary>
    public void Open()
    {
        var touches = place.GetOrAdd<Group>();
        touches.ReceivesTouches = false;
        place.Grow(1, 0.3f, Ease.OutBack, from: 0);
        Object.Sequence().Call(() => touches.ReceivesTouches = true, at: HastySeconds);
    }

    internal static void ShowVideoUnavailable() => Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupMessage(
        Texts.Say("unavailable_upper", "UNAVAILABLE"),
        Texts.Say("no_videos_explanation", "Sorry, no videos available at this time."),
        [true, false], [Texts.Say("try_again_later_upper", "TRY AGAIN LATER"), ""]);

    static int Tenths(float chance) => (int)(chance * 10);

    void Take()
    {
        if (offer == OfferButton.RewardedVideo)
            OfferFreeCoins();
        else if (!NetworkConnectivityPinger.Connected)
            TZMessagePopup.TellOffline();
        else if (offer == OfferButton.CollectionTile)
            Object.FindAbove<LevelCompletePopup>()?.OpenStackingMonolith<TZFreeTilePopup>()?.Earned += Withdraw;
        else
            ShowVideoForFewerAds();
    }

    void Withdraw()
    {
        place.IsOn = false;
        Withdrawn?.Invoke();
    }

    void OfferFreeCoins()
    {
        AdsManager.RewardedVideoTriggerSource = "Level Complete";
        PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Post_Level_Rewarded_Offer;
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.os_levelclear_free_button;
        var popup = Meta.ShowUGUIFlyOut<TZFreeHintPopup>();
        popup?.InitWithTag(HeyZapAdTag.rewarded_level_complete, Events.AD_SEEN_REW_VID_PL);
        popup?.SetupOnRewardCollect(Withdraw, close: true);
    }

    void ShowVideoForFewerAds()
    {
        place.IsOn = false;
        if (RewardedVideo.Show(this, HeyZapAdTag.rewarded_ads_control_level_complete, Pay, then: Thank))
            PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Game_Ads_Control_No_Ads;
        else
            ShowVideoUnavailable();

        static void Pay()
        {
            AdsManager.NoAdsStartLevel = App.Player.Level;
            App.Player.TrackNonCoinReward("Ads Control Level Complete", "", "No Ads", "0");
        }

        static void Thank(bool isEarned)
        {
            if (isEarned)
                Meta.ShowUGUIFlyOut<TZFreeAdsControlPopup>();
        }
    }
}
