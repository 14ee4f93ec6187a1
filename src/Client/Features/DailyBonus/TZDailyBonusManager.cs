using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// Rewards the player for coming back, by the calendar or by the older gift. This file has the calendar's rules. Both
/// share the date of the last reward, so that a day pays only once. Days are those of the device's clock.
/// </summary>
public sealed partial class TZDailyBonusManager : MonoSingleton<TZDailyBonusManager>
{
    /// <summary>Whether the tuning has come, which chooses between the calendar and the older gift.</summary>
    bool isTuned;

    public static bool IsDBCAvailable => Econ.DailyBonusCalenderEnabled;

    /// <summary>Whether the player is here for the second day or longer. The calendar begins then.</summary>
    public static bool MetDBCAge => Me.Age > 0;

    /// <summary>
    /// The player's time and not the server's: the device's clock counts, since the bonus is one of the player's days.
    /// </summary>
    public static DateTime GetLocalServerTime => DateTimeCheat.Now;

    public static bool IsReadyToShowDBCRewardedVideo =>
        AdsManager.Instance is { RewardVideoCapReached: false, VideoEnabledAndUnlocked: true };

    public DateTime FirstDBCCollectDT
    {
        get => Me.FirstDailyBonusCalendarLogin;
        set => Me.FirstDailyBonusCalendarLogin = value;
    }

    public DateTime LastDBCCollectDT
    {
        get => Me.LastDailyBonusCalendarLogin;
        set => Me.LastDailyBonusCalendarLogin = value;
    }

    public DateTime LastDailyRewardCollect
    {
        get => Me.LastDailyRewardCollect;
        set => Me.LastDailyRewardCollect = value;
    }

    /// <summary>How many videos the player has watched since the last chest.</summary>
    public int DBCWatchedVideoAds
    {
        get => Me.DailyBonusCalenderWatchedAds;
        set => Me.DailyBonusCalenderWatchedAds = value;
    }

    /// <summary>How many days in a row the player has taken a chest. It is 0 after a missed day.</summary>
    public int ConsecutiveLoginDays => Gap > 1 ? 0 : Math.Max((LastDBCCollectDT - FirstDBCCollectDT).Days + 1, 0);

    /// <summary>Today's place in the row, whether or not its chest is taken.</summary>
    public int TodaysDay => Math.Max(ConsecutiveLoginDays + (Gap > 0 ? 1 : 0), 1);

    /// <summary>Whether today's chest is taken. A clock that was set back brings no second chest.</summary>
    public bool IsDBCTodayRewardsCollected =>
        (GetLocalServerTime - LastDBCCollectDT).Days < 1 || LastDailyRewardCollect.Date >= Today;

    public bool IsChestDue => IsDBCAvailable && MetDBCAge && !IsDBCTodayRewardsCollected;

    public bool CanShowDBC => SceneDictator.GetActiveSceneType() == SceneType.Lobby && IsChestDue;

    static Player Me => App.Player;

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static DateTime Today => GetLocalServerTime.Date;

    static bool IsPurchaser => Me.TotalPurchased > 0;

    /// <summary>Days since the last chest.</summary>
    double Gap => (Today - LastDBCCollectDT).TotalDays;

    /// <summary>Reports how regularly the player comes, if the calendar is switched on.</summary>
    public static void ReportUserType(Dictionary<string, object?> report, int consecutiveDay = 0, int calendarDay = 0)
    {
        if (Instance is { } bonus && IsDBCAvailable)
            report["User Type"] = bonus.GetUserType(consecutiveDay, calendarDay);
    }

    /// <summary>What the next chest holds. Each call draws other pets, so grant the same list that you show.</summary>
    public List<DBCGiftReward> GetDBCGiftRewards() => GetDBCGiftRewards(ConsecutiveLoginDays + 1).ConvertAll(reward =>
        reward.RewardType switch
        {
            COLLECTABLE_CARD => reward with { PetCardId = (int)KLVPetsManager.GetRandomPet()!.Info.Name },
            COINS => reward with { Amount = reward.Amount + KLVPetsManager.BonusCoins },
            _ => reward,
        });

    /// <summary>
    /// What the chest of a day holds. After the table's end, its last two days take turns. Games without pets leave out
    /// what is for pets.
    /// </summary>
    public List<DBCGiftReward> GetDBCGiftRewards(int day)
    {
        var table = IsPurchaser ? Econ.PurchaserDBCRewards : Econ.NonPurchaserDBCRewards;
        if (!table.ContainsKey(day))
            day = table.Count - day % 2;
        day = table.Keys.Where(known => known <= day).DefaultIfEmpty(table.Keys.Min()).Max();
        var hasPets = KLVPetsManager.Instance != null;
        return [.. table[day].Where(reward => hasPets || reward.RewardType is not (PET_FOOD or COLLECTABLE_CARD))];
    }

    /// <summary>What a day of this row has brought.</summary>
    public IReadOnlyList<DBCGiftReward> GetColectedRewards(int day) =>
        Me.DailyBonusCalendarCollectedRewards.GetValueOrDefault(day) ?? GetDBCGiftRewards(day);

    /// <summary>What a video after the chest brings.</summary>
    public IReadOnlyList<DBCGiftReward> GetDBCW2eGiftRewards() =>
        IsPurchaser ? Econ.PurchaserDBCW2eRewards : Econ.NonPurchaserDBCW2eRewards;

    /// <summary>Notes that today's chest is taken. The row of days grows, or begins anew after a missed day.</summary>
    public void UpdateConsecutiveLogin()
    {
        RememberRow();
        if (Gap > 1)
            ResetConsecutiveLogin();
        LastDailyRewardCollect = LastDBCCollectDT = Today;
        Write(TakenAt, DateTimeCheat.UtcNow);
        DBCWatchedVideoAds = 0;
        OnRewardTaken.Raise(true);
    }

    /// <summary>Remembers what today's chest held, for as long as the ladder shows that.</summary>
    public void DBCCollectedRewards(List<DBCGiftReward> rewards)
    {
        const int rememberedDays = 30;
        var collected = Me.DailyBonusCalendarCollectedRewards.With(ConsecutiveLoginDays, rewards);
        Me.DailyBonusCalendarCollectedRewards =
            collected.Without(collected.Keys.Where(day => day <= ConsecutiveLoginDays - rememberedDays));
    }

    /// <summary>
    /// How regularly the player comes: "C3" for three days in a row, "L2" for two missed days. Testers can pass a
    /// number.
    /// </summary>
    public string GetUserType(int consecutiveDaysHack = 0, int lapsedDaysHack = 0) =>
        consecutiveDaysHack >= 1 ? $"C{consecutiveDaysHack - 1}"
        : lapsedDaysHack >= 1 ? $"L{lapsedDaysHack}"
        : Me.Age == 0 ? "C0"
        : ConsecutiveLoginDays == Me.Age ? $"C{ConsecutiveLoginDays + 1}"
        : ConsecutiveLoginDays >= 1 ? $"C{ConsecutiveLoginDays}"
        : Gap <= Me.Age ? $"L{(int)Gap - 1}"
        : "C0";

    /// <summary>Plays a video after the calendar's chest.</summary>
    /// <param name="pay">Credits the video's rewards as soon as they are earned.</param>
    /// <param name="then">Called with whether the rewards were earned, once the game is back.</param>
    /// <returns>False if there is no video. The player is told so.</returns>
    public bool ShowVideo(Component asker, Action pay, Action<bool> then)
    {
        if (Play(asker, Pay, Relay))
            return true;

        TellNoVideo(Meta.ShowUGUIFlyOut<TZMessagePopup>(showNext: true), tryAgain: null);
        return false;

        void Pay()
        {
            DBCWatchedVideoAds++;
            pay();
        }

        void Relay(bool success)
        {
            then(success);
            Bus.Post(
                this, TZRewardedVideoManager.OnVideoAdsResponse,
                new Dictionary<string, object?> { ["success"] = success });
        }
    }

    /// <summary>Takes the calendar's settings from the server. Days that these don't name stay as they are.</summary>
    public void OnDBCUpdateFromServer(JsonDictionary section)
    {
        isTuned = true;
        Econ.DailyBonusCalenderEnabled = section.Setting("en", Econ.DailyBonusCalenderEnabled);
        PassOffDay();

        var tables = section.Part("rew");
        var videos = section.Part("w2e");
        ReadDays(tables.Part("np"), Econ.NonPurchaserDBCRewards);
        ReadDays(tables.Part("p"), Econ.PurchaserDBCRewards);
        Econ.NonPurchaserDBCW2eRewards = [new(COINS, videos.Amount("np", Econ.NonPurchaserDBCW2eRewards[0].Amount))];
        Econ.PurchaserDBCW2eRewards = [new(COINS, videos.Amount("p", Econ.PurchaserDBCW2eRewards[0].Amount))];
        UnlockableUIDailyBonusCalendar.DBCButton?.CheckHiddenOrLocked();
    }

    protected override void InitMonoSingleton()
    {
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.daily_bonus_cal, OnDBCUpdateFromServer);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        JudgeClock();
    }

    /// <summary>Checks the dates again at each sync, since a game may run for days.</summary>
    void OnServerSync() => JudgeClock();

    static void ReadDays(JsonDictionary days, Dictionary<int, DBCGiftReward[]> table)
    {
        foreach (var (key, rewards) in days.Data)
        {
            if (rewards is Dictionary<string, object?> day)
                table[int.TryParse(key, out var number) ? number : 0] = ReadDay(new(day));
        }
    }

    /// <summary>The rewards of one day, always in the same order. Numbers of 0 or less are left out.</summary>
    static DBCGiftReward[] ReadDay(JsonDictionary day)
    {
        var offer = day.Part("mhd");
        DBCGiftReward?[] rewards =
        [
            Thing("c", COINS), Thing("h", HINTS_A), Thing("ph", HINTS_C), Thing("mh", HINTS_B),
            (offer.Find<int>("d"), offer.Find<int>("t")) is ({ } discount, { } minutes)
                ? new(LIMITTED_TIME_HINT_OFFER, 0, TokenHintType.Hint_B, discount, minutes)
                : null,
            Thing("pf", PET_FOOD), Thing("pc", COLLECTABLE_CARD),
        ];
        return [.. rewards.OfType<DBCGiftReward>()];

        DBCGiftReward? Thing(string key, GiftRewardType type) =>
            day.Amount(key, 0) is > 0 and var n ? new(type, n) : null;
    }

    static bool Play(Component asker, Action pay, Action<bool> then) => RewardedVideo.IsReady &&
        RewardedVideo.Show(asker, HeyZapAdTag.rewarded_popup_auto, pay, then, "Post Daily Bonus Rewarded Video Ad");

    static void TellNoVideo(TZMessagePopup? message, Func<bool>? tryAgain) => message?.SetupMessage(
        Texts.Say("no_video_upper", "NO VIDEO AVAILABLE"),
        Texts.Say("video_unavailable_explanation", "No Rewarded Video Available."),
        [true, false], [Texts.Say("try_again_upper", "TRY AGAIN"), "NULL"], showClose: true, [tryAgain]);

    void ResetConsecutiveLogin()
    {
        var missed = (int)Gap - 1;
        Me.DailyBonusCalenderMisLoginDays = missed > Me.Age ? 0 : missed;
        FirstDBCCollectDT = Today;
        Me.DailyBonusCalendarCollectedRewards = new Dictionary<int, IReadOnlyList<DBCGiftReward>>();
    }
}
