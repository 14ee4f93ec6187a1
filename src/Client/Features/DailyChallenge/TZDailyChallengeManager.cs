using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Manages the daily challenge: which day it is, what was played, and what that has earned. This file handles the days.
/// The files beside it handle the playing, the server, the rewards and the analytics.
/// </summary>
public sealed partial class TZDailyChallengeManager : MonoSingleton<TZDailyChallengeManager>
{
    public const int REQUIRED_STARS = 3, DAILY_CHALLENGE_UNLOCK_LEVEL = 6;

    /// <summary>Posted on the bus when a new day or a new afternoon has begun.</summary>
    public const string RefreshDailyChallengeCalendar = nameof(RefreshDailyChallengeCalendar);

    bool wasMorning;

    public static bool FeatureAvailable => App.Player.Level >= DAILY_CHALLENGE_UNLOCK_LEVEL;
    public static bool CurrentLanguageSupported => Meta.GetCurrentLanguage() == "en";

    public DailyChallengeStatus Status { get; } = new();
    public DailyChallengeProgress TodaysProgress { get; private set; } = new();
    public DailyChallenge_MonthHistory MonthHistory { get; private set; } = new();

    /// <summary>Stays empty unless the product has the revamped layout.</summary>
    public DailyChallenge_WeekHistory WeekHistory { get; private set; } = new();

    /// <summary>Whether the level's screen has a button for the challenge too.</summary>
    public bool ShowButtonInGameScene { get; private set; }

    public bool IsPlayingTodaysLevel => Status.PlayingDate == Status.Today;

    /// <summary>Whether the month of the played challenge isn't over yet.</summary>
    public bool IsPlayingValid => IsSameMonth(Status.PlayingDate, DateTimeCheat.Today);

    public bool PlayingCurrentWeek => Status.PlayingDate >= Status.ThisWeek;
    public bool IsDayRollover => DateTimeCheat.Today != Status.Today;
    public bool IsChallengeDifferent => wasMorning != MorningChallengeAvailableNow;
    public bool IsMorningChallengePerfectCompletion => TodaysProgress.MorningChallenge.Stars == REQUIRED_STARS;
    public bool IsEveningChallengePerfectCompletion => TodaysProgress.EveningChallenge.Stars == REQUIRED_STARS;

    /// <summary>Whether to point at an earlier challenge, since the player has just finished one of today's.</summary>
    public bool IsTooltipReadyToShow => SceneDictator.IsInGameScene && Status.LastPlayedLevel is { Done: true } last &&
        last.Day == Status.TodayOnCalendar;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;
    static bool DcRevamp => Meta.DailyChallengeRevamped;

    public static bool IsSameMonth(DateTime one, DateTime other) => (one.Year, one.Month) == (other.Year, other.Month);

    /// <summary>The state of the current challenge.</summary>
    public DailyChallengeSimplifiedLevel ChallengeOfNow()
    {
        CheckAndHandleRollover();
        return TodaysProgress.Of(MorningChallengeAvailableNow);
    }

    /// <summary>
    /// Begins a new day or afternoon when its time has come. If a challenge is being played, this waits for its end,
    /// because the result counts for the day on which the player began.
    /// </summary>
    /// <returns>Whether a new day or afternoon has begun.</returns>
    public bool CheckAndHandleRollover()
    {
        if (IsRunning || !IsDayRollover && !IsChallengeDifferent)
            return false;

        if (IsDayRollover)
            HandleDayRollover();
        else
            HandleChallengeSwitch();
        wasMorning = MorningChallengeAvailableNow;
        Bus.Post(this, RefreshDailyChallengeCalendar);
        Bus.Post(this, DAILY_CHALLENGE_DATA_UPDATE);
        ResetLastRequestSuccessTime();
        RequestChallengeData();
        return true;
    }

    protected override void InitMonoSingleton()
    {
        Status.Load();
        TodaysProgress.Load();
        SavedRecords.Keep(DailyChallengeStatus.DateKey, Status, _ => Status.Save());
        SavedRecords.Keep(DailyChallengeSimplifiedLevel.MorningStars, () => TodaysProgress, today =>
        {
            GetTimeSpent();
            today.Save();
        });
        wasMorning = MorningChallengeAvailableNow;

        GoldenApplesManager.OnAppleAwarded.Add(OnAppleAwarded);
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneLoaded);
        GameFlow.Current.OnLeavingScene.Add(OnLeavingScene);
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        Bus.Hear(Notifications.OnNetworkConnectivityResponse, OnNetworkConnectivityResponse);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.daily_challenge, TakeSettings);
        Object.Add(new FrameSkipper { Logic = () => CheckAndHandleRollover() });
    }

    protected override void OnStart()
    {
        if (!CheckAndHandleRollover())
            RequestChallengeData();
    }

    void TakeSettings(JsonDictionary section) =>
        ShowButtonInGameScene = section.Find<bool>("bs") ?? ShowButtonInGameScene;

    /// <summary>
    /// Called before the scene changes. An unfinished challenge stays the one that is played, a finished one is left
    /// for good.
    /// </summary>
    void OnLeavingScene(SceneType next)
    {
        if (CurrentChallengeComplete)
            Leave();
        else
            OnSceneChanged();
    }

    void OnSceneLoaded(SceneType scene)
    {
        if (scene is SceneType.Lobby or SceneType.Bootstrap)
            Leave();
        if (scene is (SceneType.Lobby or SceneType.Game) && CollectReward() != null) // of a result that nobody closed
            CurrencyController.HandleBalanceChanged(CurrencyType.Credits);
        RequestDataInLobby();
    }

    void HandleDayRollover()
    {
        var month = Status.ThisMonth;
        var week = Status.ThisWeek;
        PlayingLevel.CompleteLevel(GameplayMode.DailyChallenges);
        Status.OaDate = DateTimeCheat.Today.ToOADate();
        Status.PlayingDate = DateTimeCheat.Today;
        Status.LastPlayedLevel = new() { IsMorning = MorningChallengeAvailableNow };
        TodaysProgress = new();
        if (month != Status.ThisMonth)
            MonthHistory = new() { Tile = Econ == null ? "" : Zoo.GetMonthTileName() };
        if (week != Status.ThisWeek)
            WeekHistory = new();
        Reconcile();
    }

    void HandleChallengeSwitch()
    {
        VLMDebug.Log("TZDailyChallengeManager.HandleChallengeSwitch()");
        if (!CanResume(Status.Today, MorningChallengeAvailableNow))
            PlayingLevel.CompleteLevel(GameplayMode.DailyChallenges);
        Status.LastPlayedLevel = new() { IsMorning = MorningChallengeAvailableNow };
        Status.PlayingDate = Status.Today;
    }

    /// <summary>Writes a result into the month, the week and today, as far as it belongs to them.</summary>
    void Record(DateTime day, bool isMorning, int stars)
    {
        if (IsSameMonth(day, Status.Today))
            MonthHistory.Raise(day.Day, isMorning, stars);
        if (DcRevamp && day >= Status.ThisWeek && day < Status.ThisWeek.AddDays(7))
            WeekHistory.Raise((int)day.DayOfWeek, isMorning, stars);
        if (day == Status.Today && TodaysProgress.Of(isMorning) is var today)
        {
            today.Done = true;
            today.Stars = Math.Max(today.Stars, stars);
        }
    }

    /// <summary>
    /// Adds the results that the server hasn't heard of yet, and makes today's records and the month agree.
    /// </summary>
    void Reconcile()
    {
        foreach (var update in talk.Waiting)
            Apply(update);
        foreach (var today in new[] { TodaysProgress.MorningChallenge, TodaysProgress.EveningChallenge })
        {
            if (MonthHistory[Status.TodayOnCalendar].Of(today.IsMorning) is { } stars)
                Record(Status.Today, today.IsMorning, stars);
            if (today.Done)
                Record(Status.Today, today.IsMorning, today.Stars);
        }
    }
}
