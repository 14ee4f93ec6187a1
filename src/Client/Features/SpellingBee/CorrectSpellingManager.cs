using System.Globalization;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>The quiz that is being prepared or played.</summary>
public sealed class CorrectSpellingLevelData
{
    public List<CorrectSpellingQuestionData> Questions { get; set; } = [];
    public CorrectSpellingQuestionData? CurrentQuestion { get; set; }
    public string CurrentSellectedAnswer { get; set; } = "";
    public DateTime LevelStartTime { get; set; }
    public DateTime CurrentQuestionStartTime { get; set; }
}

/// <summary>Decides when a quiz is due, pays for it, and reports it to the analytics.</summary>
public sealed partial class CorrectSpellingManager : MonoSingleton<CorrectSpellingManager>
{
    /// <summary>The message on the bus that a quiz may have become available, or may be gone.</summary>
    public const string OnCorrectSpellLevelUpdate = nameof(OnCorrectSpellLevelUpdate);

    public const string NextLevelKey = "CorrectSpellingNextPlayGameLevel";

    const string QuizzesKey = "CorrectSpellingCurrentMiniGameLevel";
    const string QuestionKey = "CorrectSpellingCurrentQuestionIndex";

    /// <summary>Raised when the player leaves the scene of the quiz, with whether they had begun it.</summary>
    public event Action<bool>? LeavingMinigame;

    /// <summary>Whether a quiz is due, even if its questions haven't arrived.</summary>
    public static bool AvailableNoData => Instance?.IsDue() == true;

    /// <summary>
    /// Whether a quiz is due and all its questions and pictures are here. Those that are missing are requested.
    /// </summary>
    public bool Available =>
        LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false } &&
        IsDue() && GetLevelData() != null;

    /// <summary>The level from which there are quizzes. Below 0, there are none.</summary>
    public int UnlockLevel { get; set; } = 4;

    public int LevelCooldown { get; private set; } = 5;

    /// <summary>The seconds that the player has for all questions of a quiz.</summary>
    public float PuzzleTime { get; set; } = 60;

    public int CoinReward { get; set; } = 10;

    public int QuestionPerLevel { get; set; } = 4;

    /// <summary>How many quizzes the player has won or skipped.</summary>
    public int CurrentMiniGameLevel { get; set; }

    /// <summary>The id of the next quiz's first question.</summary>
    public int CurrentQuestionIndex { get; set; }

    public int NextPlayGameLevel { get; set; }

    public bool IsPlaying { get; set; }

    /// <summary>Whether the quiz was started on the way from one level to the next.</summary>
    public bool FromLC { get; private set; }

    /// <summary>The scene that lies below the quiz.</summary>
    public Scene? SceneBelow { get; private set; }

    public CorrectSpellingLevelData CurrentLevelData { get; } = new();

    string MiniGameId => $"minigame_spellbee_{CurrentMiniGameLevel + 1}";

    public void StartMiniGame(bool fromLevelComplete)
    {
        if (IsPlaying)
            return;

        FromLC = fromLevelComplete;
        SceneBelow = Stage.Scenes.Active;
        IsPlaying = true;
        Stage.Scenes.Load(TZCorrectSpellingScene.Name);
        FireTrack("View");
    }

    /// <summary>Ends a quiz that was won or skipped. A quiz that was lost stays due.</summary>
    public void FinishLevel(bool success)
    {
        if (success)
        {
            CurrencyController.CreditBeforeShow(CoinReward, Events.MINI_GAME,
                extraParams: new Dictionary<string, object?> { ["MiniGame_ID"] = MiniGameId });
        }

        var quiz = CurrentLevelData;
        NextPlayGameLevel += LevelCooldown;
        CurrentMiniGameLevel++;
        CurrentQuestionIndex += quiz.Questions.Count;
        quiz.Questions.ForEach(Forget);

        quiz.Questions = [];
        quiz.CurrentQuestion = null;
        quiz.CurrentSellectedAnswer = "";
        TellUpdate();
        CheckDownLoadQuestionsData();
    }

    public void HandleLeavingPlayedMinigame(bool wasPlayed)
    {
        LeavingMinigame?.Invoke(wasPlayed);
        IsPlaying = false;
    }

    public void ShowInterstitial() =>
        AdsUIController.Instance?.ShowInterstitial(InterstitialContext.MiniGame, ignoreOptsAndLevel: true);

    public void FireTrack(string action)
    {
        var quiz = CurrentLevelData;
        var report = new Dictionary<string, object?>
        {
            ["Type"] = "Spell Bee", ["MiniGame_ID"] = MiniGameId, ["Action"] = action,
        };
        if (action is "Word Complete" or "Word Fail")
        {
            report["MiniGame_Puzzle"] = quiz.CurrentQuestion?.ID;
            report["Word"] = quiz.CurrentSellectedAnswer;
            report["Time Taken"] = Since(quiz.CurrentQuestionStartTime);
        }
        else if (action == "Complete")
            report["Time Taken"] = Since(quiz.LevelStartTime);
        TrackerManager.Instance.Track(Events.MINI_GAME, report);

        static string Since(DateTime start) =>
            (DateTimeCheat.Now - start).TotalSeconds.ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>For testers.</summary>
    public string GetNextLevelInfo()
    {
        if (!NextIds.All(questionsDataDic.ContainsKey))
            return "All Mini games have been finished!";

        var answers = NextIds.Select((id, i) => $"     {i + 1}.{questionsDataDic[id].CorrectAnswer}\n");
        return $"Next Mini Game available after {NextPlayGameLevel - App.Player.Level} Level\n\n" +
            $" Mini Game ID:{CurrentMiniGameLevel + 1}\n\nAnswer: \n{string.Concat(answers)}";
    }

    public void OnCorrectSpellMiniGameUpdateFromServer(JsonDictionary settings)
    {
        UnlockLevel = Read(settings, "mini_game_unlock_level", name: "ul") ?? UnlockLevel;
        LevelCooldown = Positive(Read(settings, "mini_game_level_cooldown", name: "levelCooldown")) ?? LevelCooldown;
        PuzzleTime = Positive(Read(settings, "mini_game_puzzle_time", name: "PuzzleTime")) ?? PuzzleTime;
        QuestionPerLevel = Positive(Read(settings, "puzzles_per_mini_game")) ?? QuestionPerLevel;
        if (settings.GetJsonDictionary("mini_game_reward") is { } reward)
            CoinReward = reward.Amount("c", CoinReward);
        else
            Log.Warning("Correct Spell Mini Game knob reward not found");
        TellUpdate();

        static int? Positive(int? number) => number is >= 1 and <= 1000 ? number : null;

        static int? Read(JsonDictionary section, string key, string? name = null)
        {
            if (section.Contains(key))
                return section.Find<int>(key) ?? 0;
            if (name != null)
                Log.Warning($"Correct Spell Mini Game knob {name} not found");
            return null;
        }
    }

    public void Save()
    {
        Stage.Settings.SetInt(QuizzesKey, CurrentMiniGameLevel);
        Stage.Settings.SetInt(NextLevelKey, NextPlayGameLevel);
        Stage.Settings.SetInt(QuestionKey, CurrentQuestionIndex);
        SaveQuestions();
    }

    protected override void InitMonoSingleton()
    {
        CurrentMiniGameLevel = Stage.Settings.GetInt(QuizzesKey);
        NextPlayGameLevel = Stage.Settings.GetInt(NextLevelKey, App.Player.Level);
        CurrentQuestionIndex = Math.Max(Stage.Settings.GetInt(QuestionKey), 1);
        LoadQuestions();
        // Levels are counted from now on, even if no question ever arrives.
        SavedRecords.Keep(
            NextLevelKey,
            () => ((CurrentMiniGameLevel, NextPlayGameLevel, CurrentQuestionIndex), questionsDataDic, language),
            _ => Save());

        SettingsHandler.Instance.SubscribeFeature(
            FeatureSettingsIds.correct_spelling, OnCorrectSpellMiniGameUpdateFromServer);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
    }

    protected override void OnStart() => CheckDownLoadQuestionsData();

    /// <summary>
    /// Whether the player is on a level with a quiz. One comes every few levels. Players who miss it have to wait for
    /// the next.
    /// </summary>
    bool IsDue()
    {
        var level = App.Player.Level;
        if (UnlockLevel < 0 || level < UnlockLevel)
            return false;

        while (NextPlayGameLevel < level)
            NextPlayGameLevel += LevelCooldown;
        return level == NextPlayGameLevel;
    }

    void TellUpdate() => Bus.Post(this, OnCorrectSpellLevelUpdate);
}
