using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Ads;

/// <summary>Offers coins for a video, and shows them after one. The player has them by then.</summary>
public sealed class TZRewardedVideoPopup : Popup
{
    // The popup's two states.
    public const string Ftux = "ftux", Reward = "reward";

    sealed class State
    {
        public bool DailyCollected;
    }

    Television television = null!;
    OfferAmount amount = null!;
    Label description = null!;
    PushButton watchButton = null!, collectButton = null!;
    SceneObject rays = null!;
    VideoReward reward;
    string coinEvent = "";
    bool dontCloseOnCollectRewards;

    /// <summary>
    /// Whether the next offer is the larger one, as long as it stays open. The daily bonus sets this.
    /// </summary>
    public static bool DailyCollected
    {
        get => Stage.One<State>().DailyCollected;
        set => Stage.One<State>().DailyCollected = value;
    }

    string CoinSource => coinEvent != "" ? coinEvent : LevelContext.Current.IsPlayingDailyChallenge
        ? Events.AD_SEEN_REW_VID_BUTTON_DC
        : Events.AD_SEEN_REW_VID_BUTTON_MAIN;

    public override void Build(Ui ui)
    {
        rays = ui.Rays();
        ui.Offer(card => card
            .Title(out _, "free_coins_upper", "FREE COINS", Tone.Alert)
            .Close(out _, Close, byTapBeside: false)
            .Television(out television, Hour.Dusk)
            .Text(out description)
            .Amount(out amount)
            .Face(out _, foot => foot
                .Primary(out watchButton, "watch_upper", "WATCH", (bool _) => PlayVideo())
                .Primary(out collectButton, "collect_upper", "COLLECT", OnCollectClicked)));
        reward = VideoReward.Regular;
        amount.Show(reward.Total);
        SetupState(Ftux);
    }

    /// <param name="eventName">The source of the coins, for the analytics; "" keeps the last one.</param>
    /// <param name="keepOpen">Whether to offer the next video after the coins are collected.</param>
    public void SetupState(string state, string eventName = "", bool keepOpen = false)
    {
        coinEvent = eventName == "" ? coinEvent : eventName;
        dontCloseOnCollectRewards = keepOpen;
        if (state is not (Ftux or Reward))
            return;

        rays.IsOn = collectButton.Object.IsOn = collectButton.IsInteractable = state == Reward;
        watchButton.Object.IsOn = state == Ftux;
        description.Text = state == Ftux
            ? Texts.Say("w2e_ftux", "Watch a video to get")
            : Texts.Say("thanks_for_watching", "Thank you for watching!");
    }

    public override void Close()
    {
        if (collectButton is { Object.IsOn: true, IsInteractable: true } && Get<VLMWindow>() is { IsClosing: false })
            CurrencyController.CountAtOnce(reward.Total); // they won't fly any more
        MarkSeen();
        base.Close();
    }

    protected override void OnEnable()
    {
        if (!DailyCollected || !watchButton.Object.IsOn || VideoReward.AfterDailyBonus is not { } larger)
            return;

        amount.Show(larger.Total, struck: reward.Total);
        reward = larger;
        DailyCollected = false;
    }

    void PlayVideo()
    {
        if (RewardedVideo.Show(this, HeyZapAdTag.rewarded_popup_auto, Pay, OnVideoOver, source: "Earn Free Popup"))
            return;

        TZRewardedVideoManager.TellNoVideo();
        if (!dontCloseOnCollectRewards)
            Close();
    }

    void Pay()
    {
        reward.Pay(CoinSource);
        MarkSeen();
    }

    void OnVideoOver(bool isEarned)
    {
        if (!isEarned)
            return;

        SetupState(Reward, keepOpen: dontCloseOnCollectRewards);
        television.Object.Punch(by: 0.12f, seconds: 0.5f);
        Bus.Post(this, TZRewardedVideoManager.OnVideoAdsResponse);
    }

    void OnCollectClicked()
    {
        collectButton.IsInteractable = false;
        OfferParts.ShowCoins(Object, reward.Total, from: television.Object,
            then: dontCloseOnCollectRewards ? () => SetupState(Ftux, keepOpen: true) : Close);
    }

    /// <summary>Notes that the player has seen the offer that opens by itself, because it opens only once.</summary>
    void MarkSeen()
    {
        if (coinEvent == Events.AD_SEEN_REW_VID_FTUX)
            AdsUIController.SawFreeHint();
    }
}
