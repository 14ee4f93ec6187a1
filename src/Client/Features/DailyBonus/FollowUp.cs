/*
 * Chooses and opens the popup that follows a daily reward, and keeps a video button in step with
 * whether a video is loaded. Show weighs the ticket against the video and opens one popup at most.
 * VideoButton stands apart from that: it listens for loaded videos while it is enabled, and its
 * owner calls Refresh after using the button.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;
using static Glyphora.Client.Features.Tickets.SubScriptionType;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// The offer that may follow the day's reward: a video or a ticket. If both are possible, chance decides.
/// </summary>
static class FollowUp
{
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Needs the manager, the feature, the level, and at least one ticket, golden or silver, that
    /// is not active yet.
    /// </summary>
    static bool WantsTicket => TZSubscriptionManager.Instance != null && Meta.SupportsSubscriptions &&
        !TZSubscriptionManager.GoldenKinds.Append(SILVER_TICKET).All(TZSubscriptionManager.IsSubscriptionActived) &&
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().SubscriptionPromoPostDailyBonusLevel);

    /// <param name="isLarger">Whether the video pays more than usual.</param>
    public static void Show(bool wantsVideo, bool isLarger = false)
    {
        // The caller's wish counts only if a video is ready now.
        wantsVideo &= TZDailyBonusManager.IsReadyToShowDBCRewardedVideo;
        // The dice are thrown only when both offers are possible, and 0 out of 0 and 1 means the
        // ticket. With neither possible, nothing opens.
        if (WantsTicket && (!wantsVideo || Stage.Current.Dice.Next(2) == 0))
            ShowSubPopup();
        else if (wantsVideo)
            ShowFreeHintPopup(isLarger);
    }

    static void ShowFreeHintPopup(bool isLarger)
    {
        if (AdsManager.Instance.W2eVideoConfig.Enabled)
        {
            // Or-ing keeps a flag that was set earlier, which a plain assignment would clear.
            TZRewardedVideoPopup.DailyCollected |= isLarger;
            TZWindowManager.Instance?.ShowUGUIMonolith<TZRewardedVideoPopup>(showNext: true)
                .SetupState(TZRewardedVideoPopup.Ftux, Events.AD_SEEN_REW_VID_DB, keepOpen: true);
            return;
        }

        TZFreeHintPopup.DailyCollected |= isLarger;
        Meta.ShowUGUIMonolith<TZFreeHintPopup>(showNext: true)?.InitWithTag(
            HeyZapAdTag.rewarded_popup_auto, Events.AD_SEEN_REW_VID_DB,
            App.Game == GameNames.Ostrelle ? CurrencyRewardType.Gems : CurrencyRewardType.Coins);
    }

    static void ShowSubPopup()
    {
        // One answer settles both the entry point for tracking and the package, so the two always
        // name the same ticket.
        var isSilver = TZSubscriptionManager.SubUnlocked(SILVER_TICKET);
        TZSubscriptionManager.SubEntryPoint = isSilver
            ? TrackerPurchasePoints.ST_Promo_Popup_Daily_Bonus
            : TrackerPurchasePoints.GT_Promo_Popup_Daily_Bonus;
        Meta.ShowUGUIMonolith<TZSubscriptionPopup>(showNext: true)?.SubPackage =
            isSilver ? SILVER_TICKET : GOLDEN_TICKET;
    }
}

/// <summary>
/// Makes a button that plays a video wait until one is loaded. Meanwhile, a wheel turns on the button.
/// </summary>
sealed class VideoButton : Component
{
    readonly PushButton button;
    readonly SceneObject wheel;

    VideoButton(PushButton button)
    {
        this.button = button;
        wheel = new("Loading", button.Object, active: false) { Size = new(56), IsCalm = true };
        wheel.Add(new WaitingWheel(button));
        wheel.Add(new CRotate { Speed = 360 });
    }

    public static VideoButton On(PushButton button) => button.Object.Add(new VideoButton(button));

    public void Refresh()
    {
        // Button and wheel are set as opposites in one step: a ready video frees the button and
        // hides the wheel. A component that is not working is left alone.
        if (IsWorking)
            wheel.IsOn = !(button.IsInteractable = RewardedVideo.IsReady);
    }

    protected override void OnEnable()
    {
        // A video may have loaded while nobody was listening, so the state is also read once here.
        ApplovinMaxPlugin.Instance?.RewardVideoLoaded += OnRewardedVideoLoaded;
        Refresh();
    }

    protected override void OnDisable()
    {
        ApplovinMaxPlugin.Instance?.RewardVideoLoaded -= OnRewardedVideoLoaded;
        // The wheel may already be destroyed when this runs, hence the check.
        wheel.Alive()?.IsOn = false;
    }

    /// <summary>
    /// Goes by the event's own result and does not ask again; a failed load locks the button and
    /// shows the wheel.
    /// </summary>
    void OnRewardedVideoLoaded(bool success) => wheel.IsOn = !(button.IsInteractable = success);
}
