using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Ads;

/// <summary>The store's row of coins that cost only a video.</summary>
public sealed class TZStoreItem_RewardedVideo : TZStoreItem
{
    public override bool ItemCanShow =>
        AdsManager.Instance.W2eVideoConfig.ShowStoreButton && TZRewardedVideoManager.RewardVideoAvailable;

    public override void HandleConnectionClick(bool result)
    {
        if (!result)
        {
            StoreUI?.ShowConnectionRequired();
            return;
        }

        Meta.TrackStoreAction("rewarded_video_button");
        if (!TZRewardedVideoManager.RewardVideoAvailable)
            return;

        AdsManager.RewardedVideoTriggerSource = "Store";
        if (TZRewardedVideoManager.Instance?.PlayVideo(this, Events.AD_SEEN_REW_VID_BUTTON_STORE) != true)
            TellNoVideo();
    }

    protected override void OnCreate() =>
        Bus.Hear(TZRewardedVideoManager.OnVideoAdsResponse, OnVideoAdsResponse);

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        Row.ShowHero("video", (canvas, look, box) => AdArt.Television(canvas, look, box, "coin"));
        Row.Amount = Goods.Write(VideoReward.Regular.Total);
        Row.Bonus = Texts.Say("free_upper", "FREE");
        Row.Price.Text = Texts.Say("watch_upper", "WATCH");
        Row.Price.Tone = Tone.Price;
    }

    /// <summary>
    /// Tells the player in a popup that there is no video. The notice of the level would lie below the store.
    /// </summary>
    static void TellNoVideo()
    {
        AdsManager.RewardedVideoTriggerSource = "Watch to Earn Button Store";
        ApplovinMaxPlugin.TrackVideoUnavailable("No Video Loaded");
        Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true)?.SetupMessage(
            "", Texts.Say("w2e_flyout_unavailable", "Video not available! Please try again after some time."),
            [true, false], [Texts.Say("ok_upper", "OK"), ""]);
    }

    /// <summary>Updates the store's rows, because this video may have been the day's last.</summary>
    void OnVideoAdsResponse() => StoreUI?.RefreshPackItemDisplays();
}
