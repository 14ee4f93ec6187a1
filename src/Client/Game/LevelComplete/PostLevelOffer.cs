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
    bool awaitsVideo;

    public PostLevelOffer(SceneObject place)
    {
        this.place = place;
        button = place.Add(new PushButton { Tone = Tone.Price, TextSize = 44 });
        button.Clicked += Take;
        place.IsOn = false;
    }

    static IPostLevelAds? Ads => GameNeighbours.Current.Ads;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <param name="roll">From 0 up to, but not including, the sum of both chances in tenths.</param>
    public static OfferButton GetOfferButtonToShow(int roll, float adsControl) =>
        roll > (int)(adsControl * 10) ? OfferButton.RewardedVideo : OfferButton.AdsControl;

    /// <param name="level">The one that was just finished.</param>
    public void Choose(int level)
    {
        if (Ads is not { CanShowPostLevelOffer: true } ads)
            return;

        var econ = App.GetGameEcon();
        var chances = (int)(econ.PostLevelAdsControlFreq * 10) + (int)(econ.PostLevelRewardedVideoFreq * 10);
        offer = GetOfferButtonToShow(Stage.Current.Dice.Next(Math.Max(chances, 1)), econ.PostLevelAdsControlFreq);
        var canShow = offer == OfferButton.AdsControl
            ? ads.CanShowPostLevelAdsControlOffer(level) && NetworkConnectivityPinger.Connected
            : ads.CanShowPostLevelRewardedVideo(level);
        if (!canShow)
            return;

        button.Text = offer == OfferButton.AdsControl
            ? string.Format(Texts.Say("x_levels_no_ads_upper", "{0} LEVELS NO ADS"), econ.PostLevelAdsControlDuration)
            : Texts.Say("free_coins_upper", "FREE COINS");
        place.IsOn = true;
        ads.SawPostLevelOffer();
    }

    protected override void OnCreate() =>
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnVideoResponse);

    void Take()
    {
        if (offer == OfferButton.RewardedVideo)
            Ads?.OfferFreeCoins(onCollected: () => place.IsOn = false);
        else if (!NetworkConnectivityPinger.Connected)
            Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupInternetRequired();
        else
        {
            place.IsOn = false;
            awaitsVideo = Ads?.ShowVideoForFewerAds() == true;
            if (!awaitsVideo)
                ShowVideoUnavailable();
        }
    }

    /// <summary>Called by the message bus: a video is over, and perhaps it was seen to its end.</summary>
    void OnVideoResponse(Notification notification)
    {
        if (!awaitsVideo)
            return;

        awaitsVideo = false;
        if (notification.Data?["success"] is not true)
            return;

        Ads?.StartLevelsWithoutAds();
        App.Player.TrackNonCoinReward("Ads Control Level Complete", "", "No Ads", "0");
    }

    static void ShowVideoUnavailable() => Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupMessage(
        Texts.Say("unavailable_upper", "UNAVAILABLE"),
        Texts.Say("no_videos_explanation", "Sorry, no videos available at this time."),
        [true, false], [Texts.Say("try_again_later_upper", "TRY AGAIN LATER"), ""]);
}
