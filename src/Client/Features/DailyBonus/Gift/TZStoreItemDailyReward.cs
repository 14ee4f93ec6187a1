/*
 * Offers the older daily gift as a row in the store and shows a badge while one waits there. The
 * row draws itself from the state in TZDailyBonusManager, at the start, on the bus message after a
 * video, when a gift closes, and when Tick finds the next gift due. A tap opens TZGiftRewardPopup
 * or plays a video, depending on that state. The badge shares only the manager's ShowSaleBanner
 * flag, which taking the gift in the row clears.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.DailyBonus.DailyBonusUIState;
using static Glyphora.Client.Features.DailyBonus.TZDailyBonusManager;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>The store's row for the day's gift. Once that is taken, the row offers a video for another.</summary>
public sealed class TZStoreItemDailyReward : TZStoreItem
{
    VideoButton video = null!;

    public override bool ItemCanShow =>
        TZDailyBonusManager.Instance != null && Is_Daily_Reward_In_Store && !IsDBCAvailable &&
            Meta.IsDailyBonusAvailable && FTUX_Completed;

    public override bool OverrideModularStore => true;

    public override bool CallsAttention => Bonus.BonusUIState == DEFAULT;

    static TZDailyBonusManager Bonus => TZDailyBonusManager.Instance!;

    public override void HandleConnectionClick(bool result)
    {
        if (Bonus.CanPick)
            OnRewardButtonClicked();
        else if (Bonus.BonusUIState == PICK_ANOTHER && Row.Price.IsInteractable)
            Bonus.ShowVideo();
    }

    protected override void OnStart()
    {
        if (!ItemCanShow)
            return;

        Bus.Hear(TZDailyBonusManager.UpdateDailyBonusUI, UpdateDailyBonusUI);
        video = VideoButton.On(Row.Price);
        Row.ShowPicture("gift");
        Row.Amount = Texts.Say("daily_reward_upper", "DAILY REWARD");
        // Settles the state before the first drawing, which only reads it. With false, neither a
        // popup nor the badge is set off.
        Bonus.DailyRewardInStoreStateCheck(showPopup: false);
        UpdateDailyBonusUI();
        Object.Add(new FrameSkipper { FramesToSkip = 60, Logic = Tick });
    }

    void UpdateDailyBonusUI()
    {
        var state = Bonus.BonusUIState;
        Row.Price.Text = Bonus.IsTaken ? Texts.Say("watch_upper", "WATCH") : Texts.Say("free_upper", "FREE");
        video.Enabled = state == PICK_ANOTHER;
        // PICK_ANOTHER counts as taken, so this switches the button off in that state too.
        // HandleConnectionClick plays a video only if the button is interactable again when
        // tapped.
        Row.Price.IsInteractable = !Bonus.IsTaken;
        video.Refresh();
        WriteTime();
        // A video has already earned this pick, so the gift opens without another tap. Since the
        // earned pick is stored, this can also happen as soon as the row starts.
        if (state == EXTRA_REWARD)
            OnRewardButtonClicked();
    }

    void WriteTime()
    {
        // With 5 hours, 7 minutes and 30 seconds left, the row reads 05H 07M. At zero or below,
        // the text is emptied.
        var left = Bonus.TimeUntilNextBonus;
        Row.Bonus = left > TimeSpan.Zero
            ? $"{Texts.Say("next_daily_reward_upper", "NEXT DAILY REWARD")}: {left.Hours:00}H {left.Minutes:00}M"
            : "";
    }

    /// <summary>
    /// Updates the time, and looks whether the next gift is due. That may happen while the store is open.
    /// </summary>
    void Tick()
    {
        WriteTime();
        if (!Bonus.IsTaken || !Bonus.IsReadyToCollect)
            return;

        Bonus.UpdateUIState();
        UpdateDailyBonusUI();
    }

    void OnRewardButtonClicked()
    {
        // Nothing is marked as picked until the gift popup exists, so the player keeps the pick if
        // it can't be shown.
        if (!Bonus.CanPick || Meta.ShowUGUIMonolith<TZGiftRewardPopup>(showNext: true) is not { } gift)
            return;

        Sound.Play("SelectGift");
        Bonus.RevealedReward = 0;
        gift.Setup(Bonus.Source);
        ClaimedInStore = true;
        Bonus.ShowSaleBanner = false;
        gift.Get<VLMWindow>()!.ActionOnClose = () =>
        {
            Bonus.UpdateUIState();
            // The store may have closed under the gift. The manager's state is renewed all the
            // same, but the row is no longer touched.
            if (IsDestroyed)
                return;

            UpdateDailyBonusUI();
            Bus.Post(this, Notifications.CoinsStatViewUpdate);
        };
    }
}

/// <summary>A small gift beside the coins, shown while a gift waits in the store.</summary>
public sealed class TZDailyBonusStatViewPopup(SceneObject alertIcon) : Component
{
    public static void Add(SceneObject parent, Vector2 anchor, Vector2 position)
    {
        var place = new SceneObject("Gift waits", parent) { Anchor = anchor, Position = position }.KeepInCorner();
        var icon = new SceneObject("Alert", place, active: false) { Size = new(64), Rotation = -10 };
        icon.Add(new Artwork { Name = "gift" });
        // The component sits on the parent, not on the icon it hides, so that its updates go on
        // while the icon is off.
        place.Add(new TZDailyBonusStatViewPopup(icon));
    }

    protected override void OnUpdate() => alertIcon.IsOn = TZDailyBonusManager.Instance?.ShowSaleBanner == true;
}
