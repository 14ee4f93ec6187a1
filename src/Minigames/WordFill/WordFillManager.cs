/*
 * Runs the rounds of the tracing game: it takes a board from the lesson or from the data, follows
 * the player's touches and counts the time down. HandleInput builds up spelling, cell by cell;
 * when the trace ends, Judge empties it and makes it a found answer, a bonus or a refusal. The
 * last answer leads to BeatLevel and an expired clock to LostLife, and both come back to
 * StartLevel unless no life is left. The flag isRunning gates touches and time, and the routines
 * switch it off while they show something.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.WordFill;

/// <summary>
/// A game in which the words of a theme wind through a board and fill it. The player traces them against the clock.
/// </summary>
public sealed class WordFillManager : Minigame
{
    const int Lives = 3;
    const float BonusSeconds = 5;

    readonly WordFillData data = new();
    readonly WordFillFTUXManager lesson = new();
    /// <summary>
    /// The cells of the current trace in the order of touch. It is empty between traces, and
    /// HandleInput tells by that whether one has begun.
    /// </summary>
    readonly List<int> spelling = [];
    /// <summary>
    /// The sets of cells that have earned a bonus on this board, so that the same cells can't earn
    /// it again in another order.
    /// </summary>
    readonly List<HashSet<int>> usedPaths = [];
    readonly List<string> missing = [];
    WordFillUIController screen = null!;
    WordFillLevel currentLevel = null!;
    /// <summary>
    /// Carried over from level to level. Only ResetLevel refills it, so a win doesn't give a lost
    /// life back.
    /// </summary>
    int playerLives = Lives;
    float remainingTime, playerLevelTime;
    bool isRunning;

    string Word => string.Concat(spelling.Select(cell => currentLevel.Grid[cell]!.Letter));

    public override bool IsTimed => true;

    public override void Build(SceneObject field)
    {
        screen = new(field, new Tracing(HandleInput, Judge));
        Facts.Tell("fill seconds", () => (int)MathF.Ceiling(remainingTime));
        Facts.Tell("lives", () => playerLives);
        Facts.Show("trace", cells => screen.PlacesOf(cells.Split('-').Select(int.Parse)));
    }

    /// <summary>
    /// The last find ends play, so missing[0] exists while play runs. Without a lesson nothing
    /// needs to be touched in order to lose, because the clock does that.
    /// </summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin) => !isRunning ? []
        : lesson.RequiredFtuxAnswer is { } shown ? screen.PlacesOf(shown.Cells)
        : toWin ? screen.PlacesOf(currentLevel.PathOf(missing[0])) : [];

    public override void OnQuit() => Host.HandleHomeClicked();

    protected override void StartLevel()
    {
        (currentLevel, var category, playerLevelTime) =
            lesson.SetLevel(Host.CurrentPlayerLevel) ?? data.CreateLevel(Host.CurrentPlayerLevel);
        data.CategoryHist.Add(category); // a lesson's theme doesn't come again soon either
        spelling.Clear();
        usedPaths.Clear();
        missing.Clear();
        missing.AddRange(currentLevel.Answers);
        remainingTime = playerLevelTime;
        screen.StartLevel(currentLevel, category);
        screen.Head.Lives.UpdateLivesDisplay(playerLives);
        screen.Head.ShowTime(1);
        Run(ShowFTUXElements());
    }

    protected override void OnContinue() => ResetLevel();

    protected override void OnRestart() => ResetLevel();

    /// <summary>Does nothing, because the won level still runs to its end, and then starts the next.</summary>
    protected override void OnCheckpointRankUpContinue()
    {
    }

    protected override void OnUpdate()
    {
        if (!isRunning || lesson.RequiredFtuxAnswer != null)
            return;

        remainingTime -= Stage.Clock.Delta;
        // The last step can take the time below zero, so it is cut off there. The display gets a
        // share: 15 of 30 seconds make 0.5.
        screen.Head.ShowTime(Math.Max(remainingTime, 0) / playerLevelTime);
        if (remainingTime <= 0)
            Run(LostLife());
    }

    void ResetLevel()
    {
        playerLives = Lives;
        StartLevel();
    }

    /// <summary>Shows the next step of the lesson before play goes on. Without a lesson it goes on at once.</summary>
    IEnumerator ShowFTUXElements()
    {
        screen.EndLesson();
        if (lesson.RequiredFtuxAnswer is { } shown)
        {
            isRunning = false;
            yield return Wait.Seconds(0.5);
            screen.Say(lesson.Message);
            yield return Wait.Seconds(1);
            screen.ShowHand(shown.Cells);
        }

        isRunning = true;
    }

    void HandleInput(Vector2 point, bool isPress)
    {
        // A press may only begin a trace and a move may only continue one, so a press with cells
        // in the trace and a move without any are both ignored.
        if (!isRunning || screen.GetTouchedLetter(point) is not { } cell || spelling.Count == 0 != isPress)
            return;

        // Going back to the last cell but one takes the last letter away: after 0, 1, 4, touching
        // 1 leaves 0, 1. Resting on 4 changes nothing, since IsAvailable refuses cells of the
        // trace.
        if (spelling is [.., var before, _] && before == cell)
            spelling.RemoveAt(spelling.Count - 1);
        else if (IsAvailable(cell) && (isPress || currentLevel.AreAdjacent(spelling[^1], cell)))
        {
            spelling.Add(cell);
            MinigameAudioController.PlayStep("PlaceLetter", spelling.Count - 1);
        }
        else
            return;

        screen.ShowTrace(spelling, Word);
    }

    bool IsAvailable(int cell) => !spelling.Contains(cell) && missing.Contains(currentLevel.Grid[cell]!.Word);

    void Judge(bool counts)
    {
        // Read before the trace is cleared, because Word is put together from spelling at each
        // call. The path is copied for the same reason.
        var word = Word;
        var path = spelling.ToList();
        spelling.Clear();
        screen.ShowTrace(spelling, word);
        if (!counts || !isRunning || path.Count == 0)
            return;

        var isAllowed = lesson.RequiredFtuxAnswer is not { } shown || shown.Word == word;
        var isAnswer = currentLevel.Answers.Contains(word);
        // An answer is found only on its own cells, or it would use up letters that other answers
        // need. Sets are compared, so two equal letters may be traced in either order. An answer
        // spelled over other cells falls through to the bonus.
        if (isAllowed && isAnswer && missing.Contains(word) && path.ToHashSet().SetEquals(currentLevel.PathOf(word)))
            Find(word, path);
        else if (isAllowed && (isAnswer || data.IsValidWord(word)) && !usedPaths.Exists(used => used.SetEquals(path)))
            GainExtraWordBonus(path, leadsOn: !isAnswer);
        else
        {
            MinigameAudioController.PlayGameSpecificSound("Wrong");
            screen.Refuse(path);
        }
    }

    void Find(string word, List<int> path)
    {
        missing.Remove(word);
        MinigameAudioController.PlayGameSpecificSound("Correct");
        // The word has already left missing, so the first find gets colour 1 and the second 2.
        screen.Sink(path, colour: currentLevel.Answers.Count - missing.Count);
        // Must come before ShowFTUXElements, which reads the step that is now in front. Without a
        // lesson it does nothing.
        lesson.FtuxProceed();
        Run(missing.Count > 0 ? ShowFTUXElements() : BeatLevel());
    }

    /// <param name="leadsOn">
    /// Whether the lesson goes on. It doesn't after an answer that was traced over the wrong cells.
    /// </param>
    void GainExtraWordBonus(List<int> path, bool leadsOn)
    {
        usedPaths.Add([.. path]);
        // The time never rises above what the level began with: at 28 of 30 seconds the bonus
        // leads to 30, not 33.
        remainingTime = Math.Min(remainingTime + BonusSeconds, playerLevelTime);
        TZAudioController.Play(GeneralClip.ExtraWordFound);
        screen.ShowBonus(BonusSeconds);
        if (!leadsOn || lesson.RequiredFtuxAnswer == null)
            return;

        lesson.FtuxProceed();
        Run(ShowFTUXElements());
    }

    /// <summary>
    /// Ends a won level. It counts at the last word already, so that leaving now loses no checkpoint. If a window
    /// opens, the rest waits for it.
    /// </summary>
    IEnumerator BeatLevel()
    {
        isRunning = false;
        screen.EndLesson();
        Win();
        yield return Wait.Seconds(0.4);
        MinigameAudioController.PlayGameSpecificSound("Win");
        screen.Verdict.Show(right: true);
        yield return Wait.Seconds(1.1);
        StartLevel();
    }

    IEnumerator LostLife()
    {
        isRunning = false;
        spelling.Clear();
        screen.ShowTrace(spelling, "");
        screen.Head.Lives.UpdateLivesDisplay(--playerLives);
        screen.Verdict.Show(right: false);
        MinigameAudioController.PlayGameSpecificSound("Lose");
        if (playerLives == 0)
        {
            // Play stays switched off from here until OnContinue or OnRestart begins again with
            // all lives.
            Lose();
            yield break;
        }

        yield return Wait.Seconds(1.5);
        StartLevel();
    }
}
