/*
 * Runs the daily calendar from the ladder's first showing to the popup's own closing. Build lays
 * out the scene, and the first OnEnable fills the ladder and starts Highlight, which either offers
 * the close button or goes on to RevealReward and Open. From there the player claims, or watches a
 * video that leads to a second chest, and TickOff ends the visit. Rewards are credited before
 * their chest is seen to open, so the buttons only move the show along. The coroutines share
 * today, chest and giftRewardsUI, and UpdateUI replaces the rows behind today and tomorrow.
 */
using System.Collections;
using static Glyphora.Client.Features.DailyBonus.TZDailyBonusManager;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// Shows the days in a row as a ladder, with the first day at its foot. A chest that is due opens by itself. The player
/// gets its rewards before it leaves its rung.
/// </summary>
public sealed class TZDailyBonusCalendarPopup : Popup
{
    /// <summary>
    /// The ladder has at least 7 rungs. Beyond 16 the oldest days are left out at its foot.
    /// </summary>
    const int MinRecordsCount = 7, MaxRecordsCount = 16;
    const float HeartY = -180, RowHeight = TZDailyBonusCalendarDayButton.Height;

    /// <summary>The ladder leaves room for tags at its right, and for grass below its first rung.</summary>
    const float LadderX = -70, Foot = 70, AboveRungs = 200, LargestScale = 1.04f;

    /// <summary>
    /// Cells of the chest that is on show. They are already credited, so clearing them takes
    /// nothing from the player.
    /// </summary>
    readonly List<TZChestRevealGiftRewardUI> giftRewardsUI = [];
    ScrollView scrollRect = null!;
    SceneObject closeButton = null!, grantRewardsOverlay = null!, chestIconContainer = null!, rewardContent = null!;
    SceneObject claimButtons = null!;
    PushButton claimButton = null!, rewardVideoButton = null!;
    VideoButton video = null!;
    /// <summary>
    /// Null until the first UpdateUI, which OnEnable relies on. Every rebuild destroys the old
    /// rows, so read these fields anew after it.
    /// </summary>
    TZDailyBonusCalendarDayButton today = null!, tomorrow = null!;
    PrizeChest? chest;
    Tween? pulse;

    static TZDailyBonusManager Bonus => TZDailyBonusManager.Instance!;

    /// <summary>
    /// The order of the calls is the order of the layers: the ladder lies lowest, then the claim
    /// window, then the title and the close button.
    /// </summary>
    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        BuildLadder(ui.Window);
        BuildClaimWindow(ui.Window);
        new SceneObject("Title", ui.Window) { Anchor = new(0.5f, 1), Y = -104, Size = new(660, 124) }
            .Add(new Ribbon { Text = Texts.Say("daily_bonus_upper", "DAILY BONUS"), Tone = Tone.Alert });
        // Starts switched off, and Highlight shows it only when there is no chest to open. After a
        // claim the popup closes itself.
        closeButton = new("Close", ui.Window, active: false) { Anchor = new(1), Position = new(-72), Size = new(96) };
        closeButton.Add(new CloseButton { IsSilent = true }).Clicked += Close;
    }

    /// <summary>
    /// The button goes first, so that it cannot be pressed again while the popup is closing.
    /// </summary>
    public override void Close()
    {
        closeButton.IsOn = false;
        base.Close();
    }

    /// <summary>
    /// Enabling the popup again must neither rebuild the ladder nor start a second Highlight beside
    /// the first.
    /// </summary>
    protected override void OnEnable()
    {
        if (today != null)
            return;

        UpdateUI();
        Run(Highlight());
    }

    /// <summary>Shows the popups that have waited for the calendar to close.</summary>
    protected override void OnDestroy() =>
        Object.Parent.Alive()?.Get<TZWindowManager>()?.ShowAvailablePopups();

    void BuildLadder(SceneObject window)
    {
        var tree = new SceneObject("Tree", window).CoverScreen();
        tree.Add(new Painting(CalendarArt.Backdrop, state: "calendar") { Sharpness = 0.3f, IsTouchable = true });
        tree.Add(new Opaque());

        // The ladder goes on behind the title, and stands on the grass.
        var view = new SceneObject("Ladder", window) { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };
        view.Add(new Mask());
        scrollRect = view.Add(new ScrollView());
        view.Add(new Shaped(FitLadder));
    }

    /// <summary>
    /// Makes the ladder as high as the screen allows. Seven rungs fit below the title, and more on a tall screen.
    /// </summary>
    void FitLadder(Shape shape)
    {
        // Runs whenever the shape changes, and from UpdateUI once the number of rungs is known.
        // Before that it counts no rungs, and the content is simply as high as the view.
        var view = scrollRect.Object;
        var rungs = scrollRect.Content.FindAll<TZDailyBonusCalendarDayButton>(true).Count();
        // Seven rungs and the foot need 7 * 220 + 70 = 1610. A height of 1800 gives 1600 / 1610,
        // about 0.99, while 1920 would give 1.07 and is held at 1.04.
        var scale = Math.Min((shape.Height - AboveRungs) / (MinRecordsCount * RowHeight + Foot), LargestScale);
        view.Scale = new(scale);
        // Dividing by the scale makes the view fill the whole height of the screen once it is
        // scaled.
        view.Size = new(Screen.CanvasWidth, shape.Height / scale);
        // The room above the rungs is meant in screen units, hence the division. Seven rungs below
        // the largest scale come to exactly the view's height; the 1 taken off keeps rounding from
        // making such a ladder scroll.
        scrollRect.Content.Height = Math.Max(rungs * RowHeight + Foot + AboveRungs / scale - 1, view.Height);
    }

    void BuildClaimWindow(SceneObject window)
    {
        grantRewardsOverlay = new SceneObject("Claim window", window, active: false).Fill();
        grantRewardsOverlay.Add(new Sheet(default) { IsTouchable = true });
        new SceneObject("Celebration", grantRewardsOverlay).Add(new Celebration { HeartY = HeartY });
        chestIconContainer = new("Chest place", window);
        rewardContent = new("Rewards", window);
        window.Add(new Shaped(shape => TZChestRevealPopup.Arrange(shape, chestIconContainer, rewardContent)));

        // Stay hidden until Open has burst the chest.
        claimButtons = new("Buttons", window, active: false) { Anchor = new(0.5f, 0), Y = 200, Size = new(960, 138) };
        new Flow(claimButtons, isColumn: true).Answers(answers => answers
            .Primary(out claimButton, "claim_upper", "CLAIM", OnClick_ClaimRewards)
            .Push(out rewardVideoButton, Tone.Info, "watch_upper", "WATCH", OnClick_WatchVideoAds,
                picture: "television"));
        claimButton.Object.Add<EscapeKey>();
        video = VideoButton.On(rewardVideoButton);
        // Only coins are added up for the tag on the video button. Without any the sum is 0, and
        // there is no tag.
        var coins = Bonus.GetDBCW2eGiftRewards().Where(reward => reward.RewardType == GiftRewardType.COINS);
        if (coins.Sum(reward => reward.Amount) is > 0 and var more)
            rewardVideoButton.Object.Tag($"+{more:0}");
    }

    /// <summary>Builds the rungs, up to tomorrow's at least, and brings today into view.</summary>
    void UpdateUI()
    {
        var day = Bonus.TodaysDay;
        var ladder = scrollRect.Content;
        // Rungs that fit at the largest scale, rounded down. A canvas 2400 high gives (2200 / 1.04
        // - 70) / 220, about 9.3, so 9.
        var fitting = (int)(((Stage.Screen.Canvas.Y - AboveRungs) / LargestScale - Foot) / RowHeight);
        var last = Math.Max(day + 1, Math.Max(fitting, MinRecordsCount));
        // On day 20 of a long ladder last is 21, so first is 21 - 16 + 1 = 6. With last at 7 it
        // stays 1.
        var first = Math.Max(last - MaxRecordsCount, 0) + 1;
        // Iterates over a copy, since destroying a child changes the list. The old rows have to be
        // gone at once, or FitLadder would count them as well.
        foreach (var old in ladder.Children.ToList())
            old.DestroyNow();

        // A left inset of twice LadderX widens the box by 140 on that side, which moves its middle
        // by -70, to where the rungs are. The rails are added first and so lie behind them.
        new SceneObject("Rails", ladder).Fill(left: 2 * LadderX).Add(new Painting(CalendarArt.Rails, state: "rails"));
        for (var each = last; each >= first; each--)
        {
            // Earlier days count as collected without being looked up; today needs the manager's
            // word. Below the required age no day does.
            var isCollected = MetDBCAge && (each < day || each == day && Bonus.IsDBCTodayRewardsCollected);
            var row = TZDailyBonusCalendarDayButton.Add(ladder, each, isCollected, isToday: each == day);
            row.Object.Anchor = new(0.5f, 0);
            // The half step gives the middle of the row: 70 + 110 = 180 for the first, 400 for the
            // next.
            row.Object.Position = new(LadderX, Foot + (each - first + 0.5f) * RowHeight);
            today = each == day ? row : today;
            tomorrow = each == day + 1 ? row : tomorrow;
        }

        today.Object.SiblingIndex = 1; // so that its light falls behind the other rungs
        FitLadder(new(Stage.Screen.Canvas.Y));
        scrollRect.Offset = 0;
    }

    IEnumerator Highlight()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        var label = today.ShowTodayLabel();
        // With nothing to open, tomorrow's tag follows without waiting for today's, and the player
        // may leave.
        if (!MetDBCAge || Bonus.IsDBCTodayRewardsCollected)
        {
            yield return tomorrow.ShowTomorrowLabel();
            closeButton.IsOn = true;
            yield break;
        }

        yield return label;
        yield return Wait.Seconds(1);
        if (Bonus.IsDBCTodayRewardsCollected) // the server has said so meanwhile
            closeButton.IsOn = true;
        else
            yield return RevealReward();
    }

    /// <summary>
    /// Pays first and plays afterwards, so leaving during the animation cannot cost the player the
    /// rewards. The rung keeps its old state until TickOff rebuilds the ladder.
    /// </summary>
    IEnumerator RevealReward()
    {
        var rewards = Bonus.GetDBCGiftRewards();
        CollectRewards(rewards, fromVideo: false);
        Bonus.UpdateConsecutiveLogin();
        Bonus.DBCCollectedRewards(rewards);

        var small = today.ChestIconClosed;
        var day = today.LoginDay;
        // Both chests come from today's LoginDay, so the large one looks like the one that leaves
        // the rung.
        var big = NewChest();
        today.LetChestGo();
        Sound.Play("CalendarChestLeaps");
        var spectator = new Spectator();
        // The flight gets shorter up the ladder: 0.75 seconds to day 3, 0.65 on day 4 and 0.55
        // from day 5.
        yield return spectator.Watch(big.FlyFrom(small, seconds: day <= 3 ? 0.75f : day == 4 ? 0.65f : 0.55f));

        grantRewardsOverlay.IsOn = true;
        grantRewardsOverlay.Fade(1, 0.15f, from: 0);
        Sound.Play("CalendarChestLands");
        yield return spectator.Watch(big.BounceBack());
        yield return Open(big, spectator);
    }

    /// <summary>Pays rewards. Their chest shows them in place of those of the chest before.</summary>
    void CollectRewards(IEnumerable<DBCGiftReward> rewards, bool fromVideo)
    {
        ClearRewards();
        // AddRange runs through the query at once, and that is what credits the rewards. Left as
        // an unread query, it would pay nothing.
        giftRewardsUI.AddRange(rewards.Select(reward =>
            TZDailyBonusCalendarReward.CollectReward(rewardContent, reward, today.LoginDay, fromVideo)));
    }

    /// <summary>
    /// Expects CollectRewards to have filled giftRewardsUI, and serves the day's chest and the
    /// video's chest alike.
    /// </summary>
    IEnumerator Open(PrizeChest big, Spectator spectator)
    {
        big.Fill(giftRewardsUI.Select(cell => cell.Reward));
        yield return spectator.Watch(big.Shake());
        yield return spectator.Watch(big.Jump());
        Sound.Play("TournamentOnChestClicked");
        TZChestRevealGiftRewardUI.LetFly(giftRewardsUI, from: big.Mouth);
        yield return spectator.Watch(big.BurstOpen());

        claimButtons.IsOn = true;
        // Stays locked until the button has grown in. The watch button checks the same flag, so
        // neither can act too early.
        claimButton.IsInteractable = false;
        rewardVideoButton.Object.IsOn = IsReadyToShowDBCRewardedVideo;
        rewardVideoButton.Object.Grow(1, 0.3f, Ease.InOutBounce, from: 0);
        yield return claimButton.Object.Grow(1, 0.3f, Ease.InOutBounce, from: 0);
        claimButton.IsInteractable = true;
        // Draws the eye to the video if one is offered, and otherwise to the claim button.
        pulse = TZChestRevealPopup.Pulse((rewardVideoButton.Object.IsOn ? rewardVideoButton : claimButton).Object);
    }

    void OnClick_WatchVideoAds()
    {
        if (!claimButton.IsInteractable)
            return;

        pulse?.Stop();
        // The pulse may have stopped midway, so the size is put back.
        rewardVideoButton.Object.Scale = new(1);
        rewardVideoButton.IsInteractable = false;
        // The first callback pays the video's rewards and the second opens their chest. If no
        // video starts, the refresh undoes the lock set just before, provided one is ready.
        if (!Bonus.ShowVideo(this, () => CollectRewards(Bonus.GetDBCW2eGiftRewards(), fromVideo: true), OnVideoOver))
            video.Refresh();
    }

    void OnVideoOver(bool success)
    {
        video.Refresh();
        // The new chest shows the cells that the paying callback made, so that callback has to
        // come first. Without success the first chest and its buttons stay.
        if (success)
            Run(Open(NewChest(), new Spectator()));
    }

    /// <summary>
    /// Credits nothing, as this was done when the chest was revealed; it only clears the stage.
    /// </summary>
    void OnClick_ClaimRewards()
    {
        ClearRewards();
        chest?.Object.Destroy();
        grantRewardsOverlay.IsOn = false;
        Run(TickOff());
    }

    IEnumerator TickOff()
    {
        // Rebuilding turns today's row into a collected one with its rewards and tick. The lines
        // below therefore work on new rows.
        UpdateUI();
        today.ShowTodayLabel();
        tomorrow.ShowTomorrowLabel();
        Sound.Play("CalendarTick");
        yield return today.ShowTodayRewardGranted();
        yield return new Spectator().Rest(1.1);
        // The offer is requested before closing.
        FollowUp.Show(wantsVideo: true, isLarger: true);
        Close();
    }

    /// <summary>Makes a closed chest, which replaces the one that was opened last.</summary>
    PrizeChest NewChest()
    {
        chest?.Object.Destroy();
        var day = today.LoginDay;
        // Sizes here run from 1 to 4, one more than SizeOf gives.
        chest = PrizeChest.Add(chestIconContainer, CalendarArt.SizeOf(day) + 1, CalendarArt.ChestOf(day));
        chest.Object.Scale = new(1);
        return chest;
    }

    void HideButtons()
    {
        pulse?.Stop();
        // Locking the claim button also makes the watch handler ignore clicks.
        claimButtons.IsOn = claimButton.IsInteractable = false;
    }

    void ClearRewards()
    {
        HideButtons();
        // Both steps are needed: destroying removes the cells from the scene, and clearing keeps
        // them out of the next chest.
        giftRewardsUI.ForEach(cell => cell.Object.Destroy());
        giftRewardsUI.Clear();
    }
}
