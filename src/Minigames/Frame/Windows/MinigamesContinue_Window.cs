/*
 * Offers to continue a lost game for coins or videos. Build creates the parts, and Show fills them
 * from the host, once in OnEnable and again at each change. Paying or earning calls KeepContinue
 * on the host before the window is left. When a video fails or none is available, the window
 * leaves for a message whose answer opens it again. The count of watched videos lives in the host,
 * so it outlasts this window.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.TrackerPurchasePoints;

namespace Glyphora.Minigames;

/// <summary>The window after a loss. The player can go on for coins or for videos, or give up.</summary>
public sealed class MinigamesContinue_Window : MinigamesPopupWindow
{
    const int SnakeIndex = 4;

    AmountButton coinButton = null!, videoButton = null!;
    Label share = null!;
    RankGroove slider = null!;
    SceneObject life = null!;

    static int Index => Host.CurrentMinigame.DeeplinkIndex;

    /// <summary>Whether the game sells a continue. The other games sell lives.</summary>
    static bool IsContinueStyle => Index is not (1 or 4 or 5 or 6 or 8 or 10 or 12 or 14);

    /// <summary>
    /// What is written over the picture. This list is separate from IsContinueStyle: games 2, 3 and
    /// 7 show "+1" and still count as continue style, so a new game has to be considered in both.
    /// </summary>
    static string Lives => Index switch { 1 or 5 or 6 => "+3", 2 or 3 or 7 => "+1", _ => "" };

    /// <summary>
    /// Tells the store which game ran out of coins. The keys are the ids of the games, which can
    /// differ from the names of the purchase points, and an id that isn't listed gives Unknown.
    /// </summary>
    static TrackerPurchasePoints OutOfCoins => Host.CurrentMinigameId switch
    {
        "ImageQuiz" => MG_Imagequiz_Continue_OOC,
        "Whack" => MG_WhackAMelon_Continue_OOC,
        "TwistyArrow" => MG_WordArrows_Continue_OOC,
        "WordQuiz" => MG_Wordquiz_Continue_OOC,
        "SnakeBlock" => MG_WordSnake_Continue_OOC,
        "Just2Emojis" => MG_Just2emojis_Continue_OOC,
        _ => Unknown,
    };

    /// <summary>The percentage of players who are said to come this far.</summary>
    public static decimal ShareOfPlayers(MinigameManager host)
    {
        var rank = host.GetCurrentRank;
        var index = host.CurrentPlayerData.RankIndex;
        var from = index > 0 ? host.RankAt(index - 1).PercentPlayersComplete : 100;
        // The remainder turns a full rank into 0, so the result starts again from the share of the
        // rank before.
        var passed = host.CheckpointsInRank % rank.NumCheckpoints;
        // Goes in even steps from the previous rank's share to this one's. From 60 to 40 with 5
        // checkpoints, 2 passed give 60 - 20 * 2 / 4 = 50. Max keeps a rank with a single
        // checkpoint from dividing by 0.
        return from + (rank.PercentPlayersComplete - from) * passed / Math.Max(rank.NumCheckpoints - 1, 1);
    }

    public override void Build(Ui ui)
    {
        // Who was clicking in time with the game needs a moment to see that it is over.
        ui.Window.Add(new WindowTransitionTween { IsSurprise = true, UntilSeen = 0.8 });
        Alone(ui).Offer(card => card
            .Title(out _, "continue_q_upper", "CONTINUE?", Tone.Alert)
            .Kiosk(out life, KioskState.Closing)
            .RankTitle(Host.GetCurrentRank, Host.GetCurrentRank.Heading)
            .Row(row => row
                .Own("Way", new(640, 48), place => slider = place.Add(new RankGroove()))
                .Art(out _, Flag.Picture, height: 84), gap: 10)
            .Text(out share)
            .Column(ways =>
            {
                coinButton = new(ways, "Pay", Tone.Price, UseCoins);
                videoButton = new(ways, "Watch", Tone.Primary, WatchVideos);
            })
            .Quiet(out _, "give_up_upper", "GIVE UP", GiveUp));
        // Needs life, which the Kiosk callback above has set.
        AddLife();
        MinigamesCheckpointSlider.AddCoins(ui.Window, Minigames_Game_Over, outOfCredits: true);
    }

    public override void OnBackKey() => GiveUp();

    protected override void OnEnable()
    {
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);
        Host.Changed += Show;
        Show();
        life.Breathe(to: 1.07f, seconds: 0.5f);
    }

    /// <summary>
    /// The manager may be gone before the window is, and then there is nothing to unsubscribe from.
    /// </summary>
    protected override void OnDisable() => MinigameManager.Instance?.Changed -= Show;

    static void ComeBackAfter(string title, string message, string answer) => MinigamesUIController.ShowMessage(
        title, message, answer, () => MinigamesUIController.Show<MinigamesContinue_Window>(showNext: true));

    void AddLife()
    {
        life.Draw(Index == SnakeIndex ? Host.CurrentMinigame.Picture : MinigameLivesDisplay.Heart);
        life.Pin("Lives", new(0, 6), new(160, 100)).Add(new Label(Lives, Client.Painters.TextStyles.Prize(84)));
    }

    void Show()
    {
        var done = Host.GetPlayerLevelInCurrentRank - Host.CurrentPlayerData.CheckpointLevel;
        var way = Host.GetLevelsToNextCheckpoint;
        slider.Color = Host.GetCurrentRank.Color;
        // At level 7, with the last checkpoint at 5 and a way of 4, the groove is half full. The
        // cast keeps the fraction, and a way of 0 leaves the groove empty.
        slider.Fill = way > 0 ? (float)done / way : 0;
        share.Object.IsOn = ShareOfPlayers(Host) < 100; // "only 100%" would make no sense
        // A share below 1 is shown as 1, so the sentence never claims that 0% come this far.
        share.Text = string.Format(Texts.Say("only_#_reach_point", "Only {0}% of players reach this point"),
            MinigamesUtils.Amount(Math.Max(ShareOfPlayers(Host), 1)));
        coinButton.Show(Texts.Say("continue_coins_upper", "CONTINUE w/ COINS"),
            "coin", MinigamesUtils.Amount(Host.GetCurrentContinueCost));
        UpdateVideoButton();
    }

    void UpdateVideoButton()
    {
        // An earned continue keeps the button even when no video is on offer, or the player
        // couldn't redeem it.
        videoButton.Object.IsOn = Host.IsVideoContinueEarned || RewardedVideo.IsOffered;
        var (watched, required) = (Host.NumVideosWatched, Host.NumVideosRequired);
        // With 3 required and 1 watched, the caption asks for 2 videos and the amount reads 1/3.
        // When one is left, the singular is used.
        var caption = required - watched < 2
            ? Texts.Say("continue_video_upper", "CONTINUE w/ VIDEO")
            : string.Format(Texts.Say("continue_#_videos_upper", "CONTINUE w/ {0} VIDEOS"), required - watched);
        if (Host.IsVideoContinueEarned)
            videoButton.Show(Texts.Say("continue_upper", "CONTINUE"));
        else
            videoButton.Show(caption, "television", required > 1 ? $"{watched}/{required}" : "");
    }

    void UseCoins()
    {
        // Read once, so that the amount debited is also the one handed to Cointinue.
        var cost = Host.GetCurrentContinueCost;
        if (CurrencyController.DebitBalance(cost, $"MG {Host.CurrentMinigameName} CONTINUE"))
        {
            Host.KeepContinue();
            Leave(() => Host.Cointinue(cost));
        }
        else
            TZStoreProxy.Open(OutOfCoins, outOfCredits: true);
    }

    void WatchVideos()
    {
        var placement = IsContinueStyle ? HeyZapAdTag.rewarded_mg_continue : HeyZapAdTag.rewarded_mg_lives;
        // Checked first, so that a click after the last video continues the game instead of
        // starting another one.
        if (Host.IsVideoContinueEarned)
            Leave(Host.ContinueForVideos);
        else if (!MinigamesAdsController.ShowIncentivizedVideo(this, placement, CountVideo))
        {
            Leave(() => ComeBackAfter(Texts.Say("unavailable_upper", "UNAVAILABLE"),
                Texts.Say("no_videos_explanation", "Sorry, no videos available at this time."),
                Texts.Say("try_again_later_upper", "TRY AGAIN LATER")));
        }
    }

    void CountVideo()
    {
        // Equality lets the reward be kept and tracked only by the video that completes the
        // number, not by a later one.
        if (++Host.NumVideosWatched == Host.NumVideosRequired)
        {
            Host.KeepContinue();
            App.Player.TrackNonCoinReward(IsContinueStyle ? Events.TZ_MINIGAME_CONTINUE : Events.TZ_MINIGAME_LIVES);
        }

        UpdateVideoButton();
    }

    void GiveUp() => Leave(() =>
    {
        // The count is in the host, so without this the next loss would start with videos already
        // watched.
        Host.NumVideosWatched = 0;
        MinigamesUIController.ShowGameOver();
    });

    void OnVideoResponse(Notification notification)
    {
        // Anything but a true counts as a failure, also a notification without data. A success is
        // only logged here, as CountVideo does the counting.
        var isEarned = notification.Data?["success"] is true;
        Log.Note($"MinigamesContinue_Window OnVideoResponse {isEarned}");
        if (!isEarned)
        {
            Leave(() => ComeBackAfter(Texts.Say("fail_upper", "FAIL"),
                Texts.Say("video_failed", "Failed while watching video."), Texts.Say("try_again_upper", "TRY AGAIN")));
        }
    }
}
