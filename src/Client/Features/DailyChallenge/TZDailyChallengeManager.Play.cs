using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

// A challenge from its start to its result.
public sealed partial class TZDailyChallengeManager
{
    /// <summary>An earlier version of the game said here that the challenge is done.</summary>
    const string FinishedKey = "DailyChallengeFinished";

    const string LastPlayedKey = "last_dc_play_time";

    DailyChallengeGameLevel missedChallengeLevel = new() { Persistent = false };

    /// <summary>Its board stands, and it is neither finished nor left.</summary>
    bool isOnBoard;

    /// <summary>The marker walks off this word before it is found.</summary>
    public Happening<string> OnMissedPoint { get; } = new("a marked word is missed");

    /// <summary>A challenge's board is solved and counted.</summary>
    public Happening<DailyChallengeGameLevel> OnChallengeRecorded { get; } = new("a challenge is finished");

    public bool PlayingMorning { get; private set; }
    public bool PlayingEvening { get; private set; }
    public bool PlayingChallenge => IsRunning && SceneDictator.IsInGameScene;
    public SceneType SceneOfEntry { get; private set; } = SceneType.Lobby;

    /// <summary>What the last finish has added to the best result of its day and period.</summary>
    public int RecentStarGained { get; private set; }

    public DailyChallengeGameLevel CurrentLevel =>
        Status.PlayingPersistentLevel ? TodaysProgress.CurrentLevel : missedChallengeLevel;

    public bool CurrentChallengeComplete => CurrentLevel.GameLevel.Completed;

    /// <summary>When the player last entered a challenge.</summary>
    public static DateTime LastPlayedDailyChallenge
    {
        get => VLMDateTime.ParseInvariant(Stage.Settings.GetString(LastPlayedKey), default);
        set => Stage.Settings.SetString(LastPlayedKey, VLMDateTime.SerializeInvariant(value));
    }

    /// <summary>The share of the board's words that were found while they were marked.</summary>
    public float GetProgressPercentage =>
        CurrentLevel.GameLevel.ActualWordCount is > 0 and var words ? (float)CurrentLevel.Points / words : 0;

    /// <summary>In percent. Behind the last star lies 100, which nobody can pass.</summary>
    public int GetNextProgressTarget =>
        Econ!.ChallengeDefinition.StarThresholds.Skip(CurrentLevel.ProgressDefinitionsIndex).Append(100).First();

    public bool IsStarDue => CurrentLevel.Points * 100 > GetNextProgressTarget * CurrentLevel.GameLevel.ActualWordCount;

    /// <summary>From the moment when it is asked for, before its scene has come.</summary>
    bool IsRunning => PlayingMorning || PlayingEvening;

    public decimal GetRetryCost(DateTime day, bool isMorning) =>
        IsCurrent(day, isMorning) ? Econ!.RetryCosts.CurrentDay : Econ!.RetryCosts.MissedDays;

    /// <summary>Only the challenge of this time of day is: until its first finish, and a retry that was left.</summary>
    public bool IsFree(DateTime day, bool isMorning) => IsCurrent(day, isMorning) && (
        IsDayRollover || // under a running challenge, the records are still yesterday's
        CanResume(day, isMorning) || !TodaysProgress.Of(isMorning).Done && Stage.Settings.GetInt(FinishedKey) != 1);

    /// <summary>Starts a new board and takes its price. One that can't be built costs nothing.</summary>
    /// <returns>False when the player can't pay. Then nothing has happened.</returns>
    public bool Retry(DateTime day, bool isMorning, decimal price)
    {
        if (CurrencyController.GetBalance() < price)
            return false;

        Play(day, isMorning, isRetry: true);
        if (!CurrentLevel.GameLevel.IsSolvable)
            return true;

        ForgetReward();
        if (price > 0)
        {
            CurrencyController.DebitBalance(
                price, Status.PlayingPersistentLevel ? "Daily Challenge Retry" : "Daily Challenge Missed Days Retry");
        }

        return true;
    }

    /// <summary>Starts a challenge, or takes up the one that was left. It needs the economy.</summary>
    public void Play(DateTime day, bool isMorning, bool isRetry = false)
    {
        Leave();
        CheckAndHandleRollover();
        (Status.PlayingDate, Status.PlayingDayMorning) = (day, isMorning);
        Status.PlayingPersistentLevel = IsCurrent(day, isMorning);
        if (Status.PlayingPersistentLevel && CanResume(day, isMorning))
        {
            CurrentLevel.GameLevel = PlayingLevel.GetCurrentDailyChallengeLevel()!;
            CurrentLevel.ChallengeResumed = true;
        }
        else
            BeginLevel(isRetry);

        NoteLastPlayed(isDone: false);
        ResetSessionTracking();
        SceneOfEntry = Meta.GetActiveSceneType();
        (PlayingMorning, PlayingEvening, LastPlayedDailyChallenge) = (isMorning, !isMorning, DateTimeCheat.Now);
        LevelContext.Current.PackInPlay?.LeaveWithScene();
        Meta.PlayGame();
    }

    /// <summary>Ends the play, and says where the player came from.</summary>
    public SceneType Leave()
    {
        OnSceneChanged();
        PlayingMorning = PlayingEvening = false;
        return SceneOfEntry;
    }

    public void OnPointsGained(string word)
    {
        CurrentLevel.Points++;
        CurrentLevel.Found.Add(word);
        SaveCurrentLevel();
    }

    public void HandleStarProgress()
    {
        CurrentLevel.Stars++;
        CurrentLevel.ProgressDefinitionsIndex++;
        SaveCurrentLevel();
        Log.Note($"DAILY CHALLENGE INSTANCE {DailyChallengeFeedbackWord.Instance?.Object.Name}");
        DailyChallengeFeedbackWord.Instance?.OnStarEarned(CurrentLevel.Stars);
    }

    /// <summary>With the last word, before anything is shown: a kill from here on loses nothing.</summary>
    public void OnChallengeCompleted()
    {
        if (CurrentChallengeComplete)
            return;

        Log.Try(TrackChallengeComplete, "The daily challenge could not be reported");
        isOnBoard = false;
        Stage.Settings.DeleteKey(FinishedKey);
        NoteLastPlayed(isDone: true);
        UpdateMonthHistory();
        PromiseReward();
        HandleLevelCompletion();
        OnChallengeRecorded.Raise(CurrentLevel);
    }

    public static void ShowLevelComplete() =>
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeLevelComplete>();

    public string Hack_GetLevelInfo()
    {
        var (level, rules) = (CurrentLevel.GameLevel, Econ?.ChallengeDefinition);
        return $"Word: <color=#F2240D>{level.Word}</color>\nAnswers: <color=#D5CF01>{level.Answers}</color>\n" +
            $"Extra: <color=#77BB66>{level.ExtraWords}</color>\n\n" +
            (CurrentLevel.Tier is { } tier ? $"Star tier: <color=#F2240D>{tier.ToJSON()}</color>\n" : "") +
            $"Word length: <color=#D5CF01>{rules?.LettersLength}</color>\n" +
            $"Min words: <color=#77BB66>{rules?.MinRequiredWordsAmount}</color>\n" +
            $"Max words: <color=#77FF66>{rules?.MaxRequiredWordsAmount}</color>\n";
    }

    internal void OnBoardBegan() => isOnBoard = !CurrentChallengeComplete;

    static string OwnerOf(DateTime day, bool isMorning) =>
        $"{DateOnly.FromDateTime(day):O} {Code(isMorning)} {Meta.GetCurrentLanguage()}";

    bool CanResume(DateTime day, bool isMorning) => TodaysProgress.CurrentLevel.Owner == OwnerOf(day, isMorning) &&
        PlayingLevel.GetCurrentDailyChallengeLevel() is { Completed: false };

    void BeginLevel(bool isRetry)
    {
        var tier = Econ!.StarTiers.For(App.Player.DcStars);
        var level = new DailyChallengeGameLevel
        {
            Persistent = Status.PlayingPersistentLevel,
            Owner = OwnerOf(Status.PlayingDate, Status.PlayingDayMorning),
            GameLevel = ChallengeBoards.Generate(Econ.ChallengeDefinition, tier) ?? new(),
            Tier = tier,
            IsRetryLevel = isRetry,
        };
        if (level.Persistent)
        {
            PlayingLevel.CompleteLevel(GameplayMode.DailyChallenges);
            TodaysProgress.CurrentLevel = level;
        }
        else
            missedChallengeLevel = level;
        ResetProgress();
    }

    void ResetProgress()
    {
        TavroEventsController.Instance?.ResetDCProgress();
        CurrentLevel.ResetPointer();
        ExtraWord.ClearEventExtraWordProgress(
            Status.PlayingPersistentLevel ? ExtraWord.DailyChallenge : ExtraWord.MissedDailyChallenge);
    }

    /// <summary>The player leaves an unfinished board.</summary>
    void OnSceneChanged()
    {
        if (!isOnBoard)
            return;

        Log.Try(TrackChallengeProgress, "The daily challenge could not be reported");
        SaveCurrentLevel();
        isOnBoard = false;
        NoteLastPlayed(isDone: false);
    }

    /// <summary>The challenge begins again in the new language.</summary>
    void OnLocalize()
    {
        var (day, isMorning, entry) = (Status.PlayingDate, Status.PlayingDayMorning, SceneOfEntry);
        if (!PlayingChallenge || CurrentChallengeComplete || CurrentLevel.Owner == OwnerOf(day, isMorning))
            return;

        Play(day, isMorning, CurrentLevel.IsRetryLevel);
        SceneOfEntry = entry;
    }

    void NoteLastPlayed(bool isDone)
    {
        Status.LastPlayedLevel = new()
        {
            Day = Status.PlayingDay,
            IsMorning = Status.PlayingDayMorning,
            LevelId = CurrentLevel.GameLevel.Word,
            Stars = CurrentLevel.Stars,
            Progress = GetProgressPercentage,
            Done = isDone,
            IsPersistentLevel = Status.PlayingPersistentLevel,
        };
        Status.Save();
    }

    /// <summary>A first finish counts even without a star; a later one only when it is better.</summary>
    void UpdateMonthHistory()
    {
        var (day, isMorning, stars) = (Status.PlayingDate, Status.PlayingDayMorning, CurrentLevel.Stars);
        var best = MonthHistory[day.Day].Of(isMorning);
        RecentStarGained = Math.Max(0, stars - (best ?? 0));
        if (stars <= best)
            return;

        App.Player.DcStars += RecentStarGained;
        Enter(day, isMorning, stars);
        TodaysProgress.Save();
        Send(new(day, isMorning, stars, Tile: EarnMonthTile()?.Name));
    }

    void HandleLevelCompletion()
    {
        CurrentLevel.GameLevel.Completed = true;
        CurrentLevel.HasStartedPreviously = false;
        CurrentLevel.Delete();
        CurrentLevel.Persistent = false;
        PlayingLevel.Save();
    }
}
