using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.WordBalloon;

/// <summary>
/// A game in which the letters of words are balloons, which are popped by a straight stroke over a word. One board
/// follows the other without counting as a level. The host acts only when a board can't be finished any more.
/// </summary>
public sealed class WordBalloonManager : Minigame
{
    /// <summary>
    /// The key under which the level is stored. Only tests store another one than 1: 0 is the lesson, and higher ones
    /// have more words.
    /// </summary>
    const string StoredLevel = "wordballoon_level";

    const int MINIMUM_LENGTH_PER_WORD = 2;
    const float EndSeconds = 1.5f, VerdictSeconds = 2.6f;

    WordBalloonUIController screen = null!;
    WordBalloonLevelData currentLevelData = null!;
    WordBalloonGrid grid = null!;
    List<BalloonLetter> currentInputQueue = [];
    List<BalloonLetter>? taught;
    BalloonLetter? origin;
    Routine? lessonStep;
    int currentPlayerLevel = Stage.Settings.GetInt(StoredLevel, 1);
    bool isActive;

    bool IsFTUX => currentPlayerLevel < 1;

    public override void Build(SceneObject field)
    {
        screen = new(field, new Tracing(RegisterSlotForInput, ResolveInput), Hint, Reset, NewBoard);
        Facts.Tell("balloon words", () => grid.RemainingWords);
        Facts.Show("pop", word => grid.Between(new(word, 0), new(word, word.Length - 1)) is { } line
            ? screen.Stroke(line)
            : []);
    }

    /// <summary>
    /// Where the bot strokes next. To lose, it pops a word before its turn, in the hope of tearing another one apart.
    /// </summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        if (!isActive || screen.IsMoving || IsFTUX && taught == null)
            return [];

        var early = toWin || IsFTUX ? null : grid.RemainingWords
            .Select(word => grid.Between(new(word, 0), new(word, word.Length - 1)))
            .FirstOrDefault(line => line != null && grid.RemainingWords.Contains(WordBalloonGrid.Spell(line)));
        return screen.Stroke(early ?? grid.GetSolvableSlotSequence()!);
    }

    /// <summary>Begins with the second theme that is drawn. The first one of a visit is passed over.</summary>
    protected override void Begin()
    {
        _ = Draw();
        StartLevel();
    }

    protected override void StartLevel() => BeginGame(Draw());

    protected override void OnContinue() => BeginGame(currentLevelData);

    WordBalloonLevelData Draw() => IsFTUX
        ? WordBalloonDataManager.GetFTUXLevelData()
        : WordBalloonDataManager.Instance.CreateLevel(WordBalloonDataManager.GetAmountOfWords(currentPlayerLevel));

    void BeginGame(WordBalloonLevelData level)
    {
        StopRoutines();
        currentLevelData = level;
        grid = new(level);
        isActive = true;
        origin = null;
        taught = null;
        currentInputQueue = [];
        screen.CreateGrid(grid, level.Category, showsHint: !IsFTUX);
        if (IsFTUX)
            lessonStep = Run(ShowFTUXStep());
    }

    void Reset()
    {
        if (isActive)
            BeginGame(currentLevelData);
    }

    void NewBoard()
    {
        if (isActive)
            StartLevel();
    }

    void Hint()
    {
        if (!isActive)
            return;

        MinigameAudioController.PlayButtonSound(3);
        if (grid.GetSolvableSlotSequence() is { } word)
            screen.HighlightSlots(word);
        else
            screen.ShowFlyoutStatus(Texts.Say("balloons_no_hints", "No hints found!"));
    }

    void RegisterSlotForInput(Vector2 point, bool isPress)
    {
        if (!isActive || screen.LetterAt(point) is not { } letter || IsFTUX && taught?.Contains(letter) != true)
            return;

        origin ??= letter;
        if (grid.Between(origin, letter) is not { } line || line.SequenceEqual(currentInputQueue))
            return;

        currentInputQueue = line;
        screen.Select(line);
        MinigameAudioController.PlayStep("PlaceLetter", line.Count - 1);
    }

    void ResolveInput(bool counts)
    {
        var line = currentInputQueue;
        origin = null;
        currentInputQueue = [];
        screen.Select([]);
        if (!counts || !isActive || line.Count < MINIMUM_LENGTH_PER_WORD)
            return;

        if (!grid.Pop(line))
        {
            MinigameAudioController.PlayGameSpecificSound("Wrong");
            screen.ShowFlyoutStatus(string.Format(
                Texts.Say("balloons_wrong_word", "{0} is not used in this level"), WordBalloonGrid.Spell(line)));
            return;
        }

        lessonStep?.Stop();
        screen.EndLesson();
        screen.Pop(line);
        if (grid.RemainingWords.Count == 0)
            Run(CompleteLevel());
        else if (grid.GetSolvableSlotSequence() == null)
            Run(EndGame());
        else if (IsFTUX)
            lessonStep = Run(ShowFTUXStep());
    }

    /// <summary>
    /// Shows the next word of the lesson. The first two are shown at once. The third comes later, so that the player
    /// can find it alone.
    /// </summary>
    IEnumerator ShowFTUXStep()
    {
        var found = currentLevelData.RequiredWords.Count - grid.RemainingWords.Count;
        taught = found < 2 ? null : [.. grid.Columns.SelectMany(column => column)];
        screen.Say(found switch
        {
            0 => Texts.Say("balloons_lesson_find", "Find words to pop Balloons"),
            1 => Texts.Say("balloons_lesson_every", "Pop every Balloon to complete the level"),
            _ => null,
        });
        yield return Wait.Seconds(found < 2 ? 0.1 : 3);
        taught = grid.GetSolvableSlotSequence()!;
        screen.Show(taught);
    }

    IEnumerator CompleteLevel()
    {
        isActive = false;
        currentPlayerLevel = Math.Max(currentPlayerLevel, 1);
        MinigameAudioController.PlayGameSpecificSound("Win");
        screen.Verdict.Show(right: true);
        yield return new Spectator().Rest(VerdictSeconds);
        Wins++;
        StartLevel();
    }

    IEnumerator EndGame()
    {
        isActive = false;
        screen.ShowFlyoutStatus(Texts.Say(
            "balloons_no_moves", "<b><size=90>No Moves Left</size></b>\nPlan ahead to identify every word!"));
        MinigameAudioController.PlayGameSpecificSound("Lose");
        yield return Wait.Seconds(EndSeconds);
        Lose();
    }
}
