using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>What a video may bring after a level.</summary>
public enum OfferButton
{
    None = 0,
    RewardedVideo = 1,
    CollectionTile = 2,
    AdsControl = 3,
}

/// <summary>After some levels, a video brings free coins, or the next levels without advertisements.</summary>
public sealed class PostLevelOffer : Component
{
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

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <param name="roll">From 0 up to, but not including, the sum of both chances in tenths.</param>
    public static OfferButton GetOfferButtonToShow(int roll, float adsControl) =>
        roll > (int)(adsControl * 10) ? OfferButton.RewardedVideo : OfferButton.AdsControl;

    /// <param name="level">The one that was just finished.</param>
    public void Choose(int level)
    {
        if (AdsUIController.Instance is not { } ads || !ads.CanShowPostLevelOffer() ||
            AdsManager.Instance.RewardVideoCapReached)
            return;

        var econ = App.GetGameEcon();
        var chances = (int)(econ.PostLevelAdsControlFreq * 10) + (int)(econ.PostLevelRewardedVideoFreq * 10);
        offer = GetOfferButtonToShow(Stage.Current.Dice.Next(Math.Max(chances, 1)), econ.PostLevelAdsControlFreq);
        var canShow = offer == OfferButton.AdsControl
            ? ads.CanShowPostLevelAdsControlOffer() && NetworkConnectivityPinger.Connected
            : ads.CanShowPostLevelRewardedVideo(level);
        if (!canShow)
            return;

        button.Text = offer == OfferButton.AdsControl
            ? string.Format(Texts.Say("x_levels_no_ads_upper", "{0} LEVELS NO ADS"), econ.PostLevelAdsControlDuration)
            : Texts.Say("free_coins_upper", "FREE COINS");
        place.IsOn = true;
        AdsUIController.SawPostLevelOffer();
    }

    void Take()
    {
        if (offer == OfferButton.RewardedVideo)
            OfferFreeCoins();
        else if (NetworkConnectivityPinger.Connected)
            ShowVideoForFewerAds();
        else
            Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupInternetRequired();
    }

    void OfferFreeCoins()
    {
        AdsManager.RewardedVideoTriggerSource = "Level Complete";
        PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Post_Level_Rewarded_Offer;
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.os_levelclear_free_button;
        var popup = Meta.ShowUGUIFlyOut<TZFreeHintPopup>();
        popup?.InitWithTag(HeyZapAdTag.rewarded_level_complete, Events.AD_SEEN_REW_VID_PL);
        popup?.SetupOnRewardCollect(() => place.IsOn = false, close: true);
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

    static void ShowVideoUnavailable() => Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupMessage(
        Texts.Say("unavailable_upper", "UNAVAILABLE"),
        Texts.Say("no_videos_explanation", "Sorry, no videos available at this time."),
        [true, false], [Texts.Say("try_again_later_upper", "TRY AGAIN LATER"), ""]);
}
