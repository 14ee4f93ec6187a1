using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.DailyBonus.DailyBonusUIState;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>What the older gift offers now.</summary>
public enum DailyBonusUIState
{
    /// <summary>The day's pick.</summary>
    DEFAULT,

    /// <summary>A video for another pick.</summary>
    PICK_ANOTHER,

    /// <summary>The pick that a video has earned.</summary>
    EXTRA_REWARD,

    /// <summary>Nothing until tomorrow.</summary>
    FORCE_CONTINUE,

    // The very first gift: before the pick, and after it.
    FTUX_SHOW,
    FTUX_REWARD,
}

// The older gift: one of three boxes every 24 hours, in a popup or in the store, and another for each video.
public sealed partial class TZDailyBonusManager
{
    /// <summary>Posted on the bus when a video has earned a pick.</summary>
    public const string UpdateDailyBonusUI = nameof(UpdateDailyBonusUI);

    const int DB_Version = 2;
    const string LastCollect = "tz_last_daily_bonus", Version = "db_ver", EarnedPick = "tz_daily_bonus_earned_pick";
    const string DAILY_BONUS_FTUX_SHOWN = "tz_daily_bonus_shown";
    const string DAILY_BONUS_CLAIMED_IN_STORE = "tz_daily_bonus_claimed_in_store";

    bool hasSeenThisSession, justCollectedReward;

    sealed class Listeners
    {
        public readonly Happening<bool> Taken = new("the day's reward is taken");
        public readonly Happening<TZDailyBonusManager> Left = new("the day's gift is left");
    }

    /// <summary>
    /// Raised when the player has taken the day's reward: with true from the calendar, with false as the older gift.
    /// </summary>
    public static Happening<bool> OnRewardTaken => Stage.One<Listeners>().Taken;

    /// <summary>
    /// Raised when the player leaves the older gift after they took it, and after the offer that may follow.
    /// </summary>
    public static Happening<TZDailyBonusManager> OnGiftLeft => Stage.One<Listeners>().Left;

    public static bool Is_Daily_Reward_In_Store => Econ.IsDailyRewardInStore;

    public static bool IsReadyToShowRewardedVideo => IsReadyToShowDBCRewardedVideo;

    /// <summary>Whether the player knows the gift. From then on, the store has a row for it.</summary>
    public static bool FTUX_Completed
    {
        get => CPlayerPrefs.GetBool(DAILY_BONUS_FTUX_SHOWN);
        set => CPlayerPrefs.SetBool(DAILY_BONUS_FTUX_SHOWN, value);
    }

    /// <summary>Whether a gift was taken in the store. The next purchase reports it and resets this.</summary>
    public static bool ClaimedInStore
    {
        get => CPlayerPrefs.GetBool(DAILY_BONUS_CLAIMED_IN_STORE);
        set => CPlayerPrefs.SetBool(DAILY_BONUS_CLAIMED_IN_STORE, value);
    }

    public DailyBonusUIState BonusUIState { get; private set; }

    /// <summary>The box that was picked, from the left; null while there is none.</summary>
    public int? RevealedReward { get; set; }

    /// <summary>Whether the player is told that a gift waits in the store.</summary>
    public bool ShowSaleBanner { get; set; }

    /// <summary>When the last gift was taken. If that isn't known, it counts as two days ago.</summary>
    public DateTime LastCollectTime
    {
        get
        {
            if (!CPlayerPrefs.HasKey(LastCollect))
                CPlayerPrefs.SetString(LastCollect, VLMDateTime.SerializeInvariant(GetLocalServerTime.AddDays(-2)));
            else if (Stage.Settings.GetInt(Version, 1) >= DB_Version)
                return VLMDateTime.Parse(CPlayerPrefs.GetString(LastCollect), DateTimeCheat.UtcNow.AddDays(-2));

            Stage.Settings.SetInt(Version, DB_Version);
            return GetLocalServerTime.AddDays(-2);
        }

        private set
        {
            CPlayerPrefs.SetString(LastCollect, VLMDateTime.SerializeInvariant(value));
            Stage.Settings.SetInt(Version, DB_Version);
            Me.LastDailyCredits = value;
        }
    }

    public TimeSpan TimeUntilNextBonus => LastCollectTime.AddHours(Econ.DailyBonusHours) - GetLocalServerTime;

    public bool IsReadyToCollect => TimeUntilNextBonus <= TimeSpan.Zero;

    /// <summary>Whether the player has used all picks for now.</summary>
    public bool IsTaken => BonusUIState is PICK_ANOTHER or FORCE_CONTINUE or FTUX_REWARD;

    /// <summary>Whether the player may open a box.</summary>
    public bool CanPick => !IsTaken && RevealedReward == null;

    /// <summary>Where the gift of the next pick comes from.</summary>
    public GiftRewardSource Source => BonusUIState switch
    {
        FTUX_SHOW => GiftRewardSource.DailyBonusFTUX,
        EXTRA_REWARD => GiftRewardSource.DailyBonusPickAnother,
        _ => GiftRewardSource.DailyBonusRegular,
    };

    /// <summary>
    /// Whether a video has earned a pick. This is stored, so that the pick survives a closed popup and a killed game.
    /// </summary>
    static bool HasEarnedPick
    {
        get => CPlayerPrefs.GetBool(EarnedPick);
        set => CPlayerPrefs.SetBool(EarnedPick, value);
    }

    /// <summary>Whether the player is picking a box, or looking at the gift from it.</summary>
    static bool IsBeingPicked => Stage.Current.Scenes.FindAll<Popup>(evenInactive: true)
        .Any(popup => popup is TZDailyBonusPopup or TZGiftRewardPopup && popup.Get<VLMWindow>()?.IsClosing == false);

    public bool CheckAvailable() =>
        isTuned && !IsDBCAvailable && Meta.IsDailyBonusAvailable && (IsReadyToCollect || HasEarnedPick);

    /// <returns>False if there is nothing to pick now.</returns>
    public bool TryShowDailyBonus()
    {
        if (IsDBCAvailable || LastDailyRewardCollect.Date >= Today && !HasEarnedPick || IsBeingPicked)
            return false;

        if (Is_Daily_Reward_In_Store)
            DailyRewardInStoreStateCheck(showPopup: true);
        else if (Offer())
            ShowDailyBonusPopup();
        return true;
    }

    /// <summary>Shows the popup without deciding anew what it offers.</summary>
    public void ShowDailyBonusPopup()
    {
        if (Is_Daily_Reward_In_Store)
            Meta.ShowUGUIMonolith<TZDailyBonusPopupV3>(showNext: true);
        else
            Meta.ShowUGUIMonolith<TZDailyBonusPopup>(showNext: true);
    }

    /// <param name="showPopup">
    /// Whether to tell the player: the first time by a popup, later by a badge on the way to the store.
    /// </param>
    public void DailyRewardInStoreStateCheck(bool showPopup)
    {
        if (!Offer() || !showPopup)
            return;

        if (BonusUIState is DEFAULT or EXTRA_REWARD)
            FTUX_Completed = ShowSaleBanner = true;
        else if (BonusUIState is FTUX_SHOW or FTUX_REWARD && SceneDictator.IsInGameScene)
            ShowDailyBonusPopup();
    }

    public void UpdateUIState()
    {
        BonusUIState = (IsReadyToCollect, Meta.IsDailyBonusFtuxAvailable) switch
        {
            (true, true) => FTUX_SHOW,
            (true, false) => DEFAULT,
            _ when HasEarnedPick => EXTRA_REWARD,
            (false, true) => FTUX_REWARD,
            _ => IsReadyToShowRewardedVideo ? PICK_ANOTHER : FORCE_CONTINUE,
        };
        if (!IsTaken)
            RevealedReward = null;
    }

    /// <summary>
    /// Plays a video for another pick. If there is none, a message that can try again replaces the popup.
    /// </summary>
    public bool ShowVideo()
    {
        if (PlayForPick())
            return true;

        var popup = Stage.Scenes.Find<TZDailyBonusPopup>();
        if (popup != null)
            VLMWindow.CloseWindow(popup.Object);
        TellNoVideo(Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true), tryAgain: PlayForPick);
        UpdateUIState();
        return false;

        bool PlayForPick() => Play(this, pay: () => HasEarnedPick = true, OnVideoResponse);
    }

    /// <summary>Notes that a gift has just been credited. Both are saved together.</summary>
    public void HandleCollected(GiftRewardSource source)
    {
        if (source == GiftRewardSource.DailyBonusPickAnother)
            HasEarnedPick = false;
        else if (IsReadyToCollect)
        {
            RememberRow();
            LastCollectTime = GetLocalServerTime;
            LastDailyRewardCollect = Today;
            TZFreeHintPopup.DailyCollected = justCollectedReward = true;
            if (App.Game == GameNames.Ostrelle)
                UpdateUIState();
            TrackerManager.Instance.Track(Events.DAILY_BONUS);
            OnRewardTaken.Raise(false);
        }
    }

    /// <summary>Called when the player leaves the popup. After the day's gift, an offer may follow.</summary>
    public void ShowPostPopups()
    {
        if (justCollectedReward && !Meta.IsDailyBonusFtuxAvailable)
        {
            FollowUp.Show(
                wantsVideo: !IsPurchaser && GameEcon.IsEnabledAndLevelMet(Me.Level, Econ.FreeHintPostDailyBonus));
            OnGiftLeft.Raise(this);
        }

        justCollectedReward = false;
    }

    /// <summary>
    /// How many coins a box holds. The day's gift depends on the player's balance, and a pick after a video is drawn by
    /// chance.
    /// </summary>
    public int GetReward()
    {
        if (Meta.IsDailyBonusFtuxAvailable || Econ.DailyBonusTiers.Count == 0)
            return Econ.DbFtuxCr;
        if (IsReadyToCollect)
            return KLVGiftRewardManager.GetRewardByAmountTier([.. Econ.DailyBonusTiers.Values], Me.Credits);

        var amounts = Econ.DailyBonusVideoRewards;
        return amounts.Length > 0 ? amounts[Stage.Dice.Next(amounts.Length)] : Econ.DbFtuxCr;
    }

    /// <summary>For testers: sets the time of the last reward.</summary>
    public void ForceUpdateLastCollectTime(DateTime time) => LastDailyRewardCollect = LastCollectTime = time;

    /// <returns>
    /// False if there is nothing to collect, and the player has already been told so since the game started.
    /// </returns>
    bool Offer()
    {
        if (hasSeenThisSession && !IsReadyToCollect && !HasEarnedPick)
            return false;

        RevealedReward = null;
        hasSeenThisSession = true;
        UpdateUIState();
        return true;
    }

    void OnVideoResponse(bool success)
    {
        if (!success)
            return;

        UpdateUIState();
        if (Is_Daily_Reward_In_Store && TZStoreController.StoreInstance == null)
            ShowSaleBanner = true;
        else if (!Is_Daily_Reward_In_Store && !IsBeingPicked)
            ShowDailyBonusPopup();
        Bus.Post(this, UpdateDailyBonusUI);
    }
}
