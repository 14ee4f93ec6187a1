/*
 * Runs the quiz from the intro to the way out. Play and Retry lead to StartLevel, SetQuestion
 * opens a question, and SelectAnswer or the clock in OnUpdate closes it and starts GoOn, Win or
 * Fail. The flag answeringQuestions is the gate: the clock runs and answers count only while it is
 * set. The running show is kept in one field so that CloseScene, the single way out, can stop it.
 */
using System.Collections;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>
/// The scene of a quiz, above the lobby or a level. The player loses by one wrong answer, or when the time is up.
/// </summary>
public sealed partial class TZCorrectSpellingScene : Component
{
    public const string Name = "CorrectSpellingScene";

    /// <summary>The height of the screen that the honey leaves free at the beginning.</summary>
    const float AboveHoney = 280;

    enum ActionDone { none, skip, close, closeIntro, failed, quit, success }

    CorrectSpellingLevelData levelData = null!;
    IReadOnlyList<CorrectSpellingQuestionData> questions = [];
    Routine? show;
    int completedQuestions;
    /// <summary>
    /// One stretch of time serves all questions; SetQuestion doesn't refill it.
    /// </summary>
    float puzzleTime, remainTime;
    bool answeringQuestions, actuallyStartedMinigame, isLeft;

    static CorrectSpellingManager Manager => CorrectSpellingManager.Instance!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected override void OnStart()
    {
        if (Manager.SceneBelow is { IsLoaded: true } below)
            // A scene with this name would count as a minigame, below which there is no other scene.
            Stage.Scenes.Active = below;
        if (Manager.GetLevelData() is not { Questions.Count: > 0 } quiz)
        {
            // Without questions there is nothing to show, so the level is finished as not won and
            // the scene leaves without loading another one.
            Skip(ActionDone.none);
            return;
        }

        levelData = quiz;
        questions = quiz.Questions;
        ShowIntro();
        Object.Fade(1, 0.15f, from: 0);
    }

    protected override void OnUpdate()
    {
        if (!answeringQuestions)
            return;

        // The time stops at exactly 0 and is shown before the checks. StopAnswering must come
        // after ShowTime, which would otherwise start the alarm again.
        remainTime = Math.Max(remainTime - Stage.Clock.Delta, 0);
        ShowTime();
        if (remainTime > 0)
            return;

        StopAnswering();
        Manager.FireTrack("Time Fail");
        show = Run(Fail());
    }

    /// <summary>
    /// The manager may be gone by the time the scene is destroyed, hence the null check in place of
    /// Manager.
    /// </summary>
    protected override void OnDestroy() => CorrectSpellingManager.Instance?.IsPlaying = false;

    void Play()
    {
        // The flag stays set for the rest of the scene and tells the manager on leaving whether
        // the quiz was really played.
        actuallyStartedMinigame = true;
        StartLevel();
        Manager.FireTrack("Start");
    }

    void Retry()
    {
        Manager.FireTrack("Retry");
        Play();
    }

    void Quit()
    {
        Manager.FireTrack("Quit");
        CloseScene(ActionDone.quit);
    }

    void Skip(ActionDone action)
    {
        Manager.FireTrack("Skip");
        Manager.FinishLevel(success: false);
        CloseScene(action);
    }

    void StartLevel()
    {
        TZAudioController.Instance?.Music.Play(MusicType.SpellingBee, 0);
        // ShowGame comes first because it creates the path and the timer used below. SetQuestion
        // comes last because it starts the clock.
        ShowGame();
        completedQuestions = 0;
        puzzleTime = Manager.PuzzleTime;
        remainTime = Manager.PuzzleTime;
        levelData.LevelStartTime = DateTimeCheat.Now;
        path.Reset();
        ShowTime();
        SetQuestion();
    }

    void SetQuestion()
    {
        var question = levelData.CurrentQuestion = questions[completedQuestions];
        levelData.CurrentQuestionStartTime = DateTimeCheat.Now;
        levelImg.Picture = question.GetImg();
        levelImg.Object.Grow(1, 0.35f, Ease.OutBack, from: 0.7f);

        string[] spellings = [question.CorrectAnswer, .. question.WrongAnswers];
        Stage.Dice.Shuffle(spellings);
        // Zip ends with the shorter list, so a question needs three wrong answers to fill the four
        // buttons exactly. The shuffle moves the right one about, which is why answers are
        // compared by text.
        foreach (var (button, spelling) in answerItemBtns.Zip(spellings))
            button.ResetAnswer(spelling);
        answeringQuestions = answers.ReceivesTouches = true;
    }

    /// <summary>
    /// Returns whether the answer was right. Answers that arrive while none is expected, such as a
    /// second tap, count as false and change nothing.
    /// </summary>
    bool SelectAnswer(string answer)
    {
        if (!answeringQuestions)
            return false;

        StopAnswering();
        levelData.CurrentSellectedAnswer = answer;
        if (answer != questions[completedQuestions].CorrectAnswer)
        {
            Manager.FireTrack("Word Fail");
            show = Run(Fail());
            return false;
        }

        // The count goes up before it is compared: with five questions, the fifth right answer
        // makes it 5, which is no longer below 5, and Win runs.
        path.Advance(++completedQuestions);
        show = Run(completedQuestions < questions.Count ? GoOn() : Win());
        return true;
    }

    void StopAnswering()
    {
        answeringQuestions = answers.ReceivesTouches = false;
        timer.Halt();
    }

    void ShowTime()
    {
        timer.Run(remainTime, puzzleTime);
        // Lowers the honey from -280 at full time to minus its own height at 0. With a height of
        // 1920 and half the time left, Y is -280 - 0.5 * 1640 = -1100.
        honeyBg.Y = MathF.Round(-AboveHoney - (1 - remainTime / puzzleTime) * (honeyBg.Height - AboveHoney));
    }

    IEnumerator GoOn()
    {
        Manager.FireTrack("Word Complete");
        // The clock stands still during this pause, as answeringQuestions is off until
        // SetQuestion.
        yield return Wait.Seconds(1.5);
        SetQuestion();
    }

    IEnumerator Fail()
    {
        timer.TimerWrongShake();
        yield return path.GiveUp();
        TZAudioController.Instance?.Music.PlayRandomMusicTrack(MusicType.Gameplay);
        // After a wrong answer some time is always left, so the remaining time alone tells the two
        // failures apart.
        ShowGameFailed(isOutOfTime: remainTime <= 0);
    }

    IEnumerator Win()
    {
        // Read before FinishLevel, so that the show names the reward as it stood when the player
        // won.
        var coins = Manager.CoinReward;
        Manager.FireTrack("Complete");
        Manager.FinishLevel(success: true); // before the show, so that players who leave early lose nothing
        yield return Wait.Seconds(0.1);
        Manager.ShowInterstitial();
        yield return path.GoHome();
        OnGameSuccess(coins);
    }

    void CloseScene(ActionDone actionDone)
    {
        // A second tap, or the end of a show, must not leave the scene twice.
        if (isLeft)
            return;

        isLeft = true;
        Object.GetOrAdd<Group>().ReceivesTouches = false;
        if (answeringQuestions)
            StopAnswering();
        show?.Stop();

        // Null means that no scene is loaded and the one below comes back into view. This holds
        // for skip, for none, and for closing the intro when FromLC is set.
        SceneType? target = actionDone switch
        {
            ActionDone.close or ActionDone.failed or ActionDone.quit => SceneType.Lobby,
            ActionDone.closeIntro when !Manager.FromLC => SceneType.Lobby,
            ActionDone.success => SceneType.Game,
            _ => null,
        };
        TZAudioController.Instance?.Music.PlayRandomMusicTrack(MusicType.Menu);
        if (target is { } next && next != Meta.GetActiveSceneType())
            Meta.LoadScene(next);
        Manager.HandleLeavingPlayedMinigame(actuallyStartedMinigame);
        Run(Leave());
    }

    IEnumerator Leave()
    {
        yield return Wait.While(() => Meta.IsLoadingScene); // if another scene is loaded, it removes this one
        yield return Object.Fade(0, 0.15f);
        Stage.Scenes.Unload(Object.Scene!);
    }
}
