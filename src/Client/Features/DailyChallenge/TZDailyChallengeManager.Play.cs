using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

// Leads through a challenge, from its start to its result.
public sealed partial class TZDailyChallengeManager
{
    /// <summary>Under this key, an earlier version of the game stored that the challenge is done.</summary>
    const string FinishedKey = "DailyChallengeFinished";

    const string LastPlayedKey = "last_dc_play_time";

    DailyChallengeGameLevel missedChallengeLevel = new() { Persistent = false };

    /// <summary>Whether the board of a challenge is open, and neither finished nor left.</summary>
    bool isOnBoard;

    /// <summary>Raised with a marked word that the marker leaves before it is found.</summary>
    public Happening<string> OnMissedPoint { get; } = new("a marked word is missed");

    /// <summary>Raised when a challenge is finished and its result is recorded.</summary>
    public Happening<DailyChallengeGameLevel> OnChallengeRecorded { get; } = new("a challenge is finished");

    public bool PlayingMorning { get; private set; }
    public bool PlayingEvening { get; private set; }
    public bool PlayingChallenge => IsRunning && SceneDictator.IsInGameScene;
    public SceneType SceneOfEntry { get; private set; } = SceneType.Lobby;

    /// <summary>How many stars the last finish has added to the former best result of that challenge.</summary>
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

    /// <summary>
    /// The threshold of the next star, in percent. After the last star it is 100, which nobody can exceed.
    /// </summary>
    public int GetNextProgressTarget =>
        Econ!.ChallengeDefinition.StarThresholds.Skip(CurrentLevel.ProgressDefinitionsIndex).Append(100).First();

    public bool IsStarDue => CurrentLevel.Points * 100 > GetNextProgressTarget * CurrentLevel.GameLevel.ActualWordCount;

    /// <summary>Whether a challenge is played, or its scene is about to open.</summary>
    bool IsRunning => PlayingMorning || PlayingEvening;

    public decimal GetRetryCost(DateTime day, bool isMorning) =>
        IsCurrent(day, isMorning) ? Econ!.RetryCosts.CurrentDay : Econ!.RetryCosts.MissedDays;

    /// <summary>
    /// Whether a challenge costs nothing. Only the current one can be free: until it is finished once, and when a paid
    /// try is resumed.
    /// </summary>
    public bool IsFree(DateTime day, bool isMorning) => IsCurrent(day, isMorning) && (
        IsDayRollover || // while a challenge is played, the records are still yesterday's
        CanResume(day, isMorning) || !TodaysProgress.Of(isMorning).Done && Stage.Settings.GetInt(FinishedKey) != 1);

    /// <summary>Starts a new board, and charges the price. If no board can be built, nothing is charged.</summary>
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

    /// <summary>
    /// Starts a challenge, or resumes the one that was left. The server must have sent the rules before.
    /// </summary>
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
        PlayingMorning = isMorning;
        PlayingEvening = !isMorning;
        LastPlayedDailyChallenge = DateTimeCheat.Now;
        LevelContext.Current.PackInPlay?.LeaveWithScene();
        Meta.PlayGame();
    }

    /// <summary>Ends the challenge, and returns the scene from which the player came.</summary>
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
    }

    public void HandleStarProgress()
    {
        CurrentLevel.Stars++;
        CurrentLevel.ProgressDefinitionsIndex++;
        Log.Note($"DAILY CHALLENGE INSTANCE {DailyChallengeFeedbackWord.Instance?.Object.Name}");
        DailyChallengeFeedbackWord.Instance?.OnStarEarned(CurrentLevel.Stars);
    }

    /// <summary>
    /// Records the result right after the last word, before anything is shown. If the game is killed later, nothing is
    /// lost.
    /// </summary>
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
        var level = CurrentLevel.GameLevel;
        var rules = Econ?.ChallengeDefinition;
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
            if (level.GameLevel.IsSolvable)
                PlayingLevel.SetLevel(GameplayMode.DailyChallenges, level.GameLevel);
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

    /// <summary>Stores an unfinished board when the player leaves it.</summary>
    void OnSceneChanged()
    {
        if (!isOnBoard)
            return;

        Log.Try(TrackChallengeProgress, "The daily challenge could not be reported");
        isOnBoard = false;
        NoteLastPlayed(isDone: false);
    }

    /// <summary>Begins the challenge again when the player has chosen another language.</summary>
    void OnLocalize()
    {
        var day = Status.PlayingDate;
        var isMorning = Status.PlayingDayMorning;
        var entry = SceneOfEntry;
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
    }

    /// <summary>
    /// Records the result of a challenge. A first finish counts even without a star, a later one only if it is better.
    /// </summary>
    void UpdateMonthHistory()
    {
        var day = Status.PlayingDate;
        var isMorning = Status.PlayingDayMorning;
        var stars = CurrentLevel.Stars;
        var best = MonthHistory[day.Day].Of(isMorning);
        RecentStarGained = Math.Max(0, stars - (best ?? 0));
        if (stars <= best)
            return;

        App.Player.DcStars += RecentStarGained;
        Record(day, isMorning, stars);
        talk.Send(new(day, isMorning, stars, Tile: Zoo.EarnMonthTile()?.Name));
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
