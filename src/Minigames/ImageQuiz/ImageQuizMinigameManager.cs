using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.ImageQuiz;

public enum GameState
{
    /// <summary>A new run waits for its first pictures.</summary>
    Preparation,
    Active,
    GameOver,
}

/// <summary>A game in which the player spells the name of a picture. One wrong answer ends the run.</summary>
public sealed class ImageQuizMinigameManager : Minigame
{
    ImageQuizUIController screen = null!;
    int continuesUsed;

    public ImageQuizDataManager Data { get; private set; } = null!;

    public GameState MinigameState { get; private set; }

    /// <summary>
    /// The quiz's own count of levels. Each run starts it at the last checkpoint of the rank, so at the start of a rank
    /// there is the lesson.
    /// </summary>
    public int CurrentPlayerLevel { get; private set; }

    public bool IsFTUX => CurrentPlayerLevel < 1;

    public override bool IsPauseIgnored => screen.IsAnswered;

    public override bool LacksLevel => MinigameState == GameState.Preparation || !HasLevelData;

    public bool HasLevelData => Data.QuizLevels.Count > 0;

    public ImageQuizLevelInfo GetCurrentQuizLevel => Data.QuizLevels.Peek();

    /// <summary>
    /// Whether another picture is there or being loaded. If not, the player isn't asked to pay for going on.
    /// </summary>
    bool CanGoOn => Data.QuizLevels.Count > 1 || Data.IsLoading;

    public override void Build(SceneObject field)
    {
        Data = new SceneObject("Levels", field).Add(new ImageQuizDataManager(this));
        Data.OnDataLoaded += OnMinigameDataLoadComplete;
        screen = new(field, SubmitWord);
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) => screen.NextTouch(toWin);

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report["Total Continues Used"] = continuesUsed;
        StartNewGame();
    }

    protected override void OnRestart() => StartNewGame();

    protected override void OnContinue()
    {
        Data.ConsumeCurrentLevel();
        StartLevel();
    }

    protected override void StartLevel() => Run(PlayMinigame());

    static void ShowLoadErrorMessage() => MinigamesUIController.ShowMessage(
        Localization.Localize("error_upper", "ERROR"),
        Localization.Localize("image_quiz_load_failed", "Failed to load new level."),
        Localization.Localize("home_upper", "HOME"), Host.HandleHomeClicked);

    void StartNewGame()
    {
        continuesUsed = 0;
        MinigameState = GameState.Preparation;
        CurrentPlayerLevel = Host.CurrentPlayerData.CheckpointLevel;
        screen.ShowLoading();
        Data.StopLoading();
        Data.QuizLevels.Clear();
        Data.LoadQuizLevels();
    }

    /// <summary>
    /// Begins the game after the first load. Later loads may fail unnoticed, as long as there is a level to play.
    /// </summary>
    void OnMinigameDataLoadComplete(bool isSuccess)
    {
        if (MinigameState != GameState.Preparation)
            return;

        if (isSuccess)
            BeginGame();
        else
            GiveUpLoading();
    }

    IEnumerator PlayMinigame()
    {
        if (!HasLevelData)
            yield return Fetch(until: () => HasLevelData);

        if (HasLevelData)
            BeginGame();
        else
            GiveUpLoading();
    }

    /// <summary>Loads levels until the condition is met or the load has failed.</summary>
    IEnumerator Fetch(Func<bool> until)
    {
        Log.Note("Quiz minigame data not ready yet.");
        screen.ShowLoading();
        Data.LoadQuizLevels();
        yield return Wait.Until(() => until() || !Data.IsLoading);
        screen.HideLoading();
    }

    void GiveUpLoading()
    {
        screen.HideLoading();
        ShowLoadErrorMessage();
    }

    void BeginGame()
    {
        MinigameState = GameState.Active;
        screen.DisplayLevel(GetCurrentQuizLevel, withLesson: IsFTUX);
        if (Data.QuizLevels.ElementAtOrDefault(1) is { } next)
            screen.Prepare(next);
    }

    void SubmitWord(string word) => Run(word == GetCurrentQuizLevel.Word ? OnLevelComplete() : OnMinigameEnd());

    IEnumerator OnLevelComplete()
    {
        Host.CountLevel();
        CurrentPlayerLevel++;
        Data.ConsumeCurrentLevel();
        screen.ShowVerdict(isRight: true);
        yield return Wait.Seconds(0.5);
        if (!Win())
            StartLevel();
    }

    IEnumerator OnMinigameEnd()
    {
        MinigameState = GameState.GameOver;
        continuesUsed++;
        screen.ShowVerdict(isRight: false);
        yield return Wait.Seconds(0.5);
        screen.ShowAnswer();
        yield return Wait.Seconds(1.5);
        if (!CanGoOn)
            yield return Fetch(until: () => Data.QuizLevels.Count > 1);

        if (CanGoOn)
        {
            Lose();
            yield break;
        }

        Losses++;
        MinigamesUIController.ShowGameOver();
    }
}
