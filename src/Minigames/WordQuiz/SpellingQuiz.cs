using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.WordQuiz;

public interface IQuizLevel
{
    /// <summary>The answer in capitals.</summary>
    string Answer { get; }

    /// <summary>How many keys the level had when it was last played.</summary>
    int KeyboardLetterNum { get; set; }
}

/// <summary>
/// A game that shows a clue, whose answer is spelled with keys. Some keys don't belong to the answer. One wrong answer
/// ends the run. No puzzle comes twice before all have been played.
/// </summary>
public abstract class SpellingQuiz<TLevel> : Minigame where TLevel : class, IQuizLevel
{
    const string Vocabulary = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>Seconds until the lesson's hand appears.</summary>
    const float WaitTime = 3;

    readonly RandomSet randomSet = new();
    List<int> hintOrder = [];

    public TLevel CurrentLevel { get; private set; } = null!;

    /// <summary>Whether taps do nothing, because a verdict is being shown.</summary>
    public bool IsPaused { get; private set; }

    public sealed override bool IsPauseIgnored => IsPaused;

    public Easel Easel { get; private set; } = null!;

    public bool ShouldShowFTUX => Host.CurrentPlayerLevel == 0;

    protected IReadOnlyList<TLevel> AllLevels { get; private set; } = [];

    protected abstract TrackerPurchasePoints PurchasePoint { get; }

    protected abstract string Lesson { get; }

    /// <summary>
    /// Whether the game does without sounds for taps, and without gold on hinted letters and on the lesson's key.
    /// </summary>
    protected virtual bool IsPlain => false;

    AnswerTray Tray => Easel.Tray;

    public sealed override void Build(SceneObject field)
    {
        Easel = new(field);
        Easel.Keyboard.Tapped += OnTileSelected;
        Tray.Tapped += OnTileDeselected;
        Easel.Hint.PurchasePoint = PurchasePoint;
        Easel.Hint.CanGive = () => !IsPaused;
        Easel.Hint.Paid += OnHintPaid;
        Furnish(Easel.Clue);
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) => IsPaused ? [] : Easel.NextTouch(toWin);

    public void InitializeLevel(TLevel level)
    {
        CurrentLevel = level;
        IsPaused = false;
        hintOrder = [.. Enumerable.Range(0, level.Answer.Length)];
        hintOrder.Shuffle();

        level.KeyboardLetterNum = Keyboard.KeysAt(Host.CurrentPlayerLevel);
        var letters = GetRandomizedLetters(level);
        letters.Shuffle();
        Easel.Keyboard.IdealSize = Keyboard.ColumnsFor(level.KeyboardLetterNum) >= 8 ? 115 : 133;
        Easel.Lay(letters, level.Answer);
        Show(level);

        Easel.Hint.Object.IsOn = !ShouldShowFTUX;
        Easel.Guide.Say(ShouldShowFTUX ? Lesson : null);
        ShowFTUX();
    }

    protected abstract IReadOnlyList<TLevel> ReadLevels();

    protected abstract void Furnish(SceneObject paper);

    protected abstract void Show(TLevel level);

    protected override void Begin()
    {
        AllLevels = ReadLevels();
        randomSet.AddIntRange(0, AllLevels.Count - 1);
        StartLevel();
    }

    protected sealed override void StartLevel() => InitializeLevel(GetNewLevel());

    /// <summary>Does nothing, because the next puzzle is ready behind the window.</summary>
    protected sealed override void OnCheckpointRankUpContinue()
    {
    }

    protected virtual TLevel GetNewLevel()
    {
        if (randomSet.Count == 0)
            randomSet.Reset();
        return AllLevels[randomSet.Roll()];
    }

    protected virtual void OnTileDeselected(AnswerCell cell)
    {
        if (IsPaused || cell.Key == null)
            return;

        Tray.TakeBack(cell.Index);
        ShowFTUX();
        Click(1);
    }

    /// <summary>Called when the answer is full and its mark is shown.</summary>
    protected virtual void OnVerdict(bool isRight)
    {
    }

    /// <summary>Shows the right answer in the tray after a wrong one.</summary>
    protected virtual void Reveal()
    {
        while (hintOrder.Count > 0)
            ShowHint();
    }

    List<char> GetRandomizedLetters(TLevel level) =>
    [
        .. level.Answer,
        .. Enumerable.Range(0, Math.Max(level.KeyboardLetterNum - level.Answer.Length, 0))
            .Select(_ => Vocabulary[Stage.Dice.Next(Vocabulary.Length)]),
    ];

    void OnTileSelected(LetterKey key)
    {
        if (IsPaused || Tray.FirstEmpty is not { } cell)
            return;

        cell.Put(key);
        Click(0);
        CheckAnswerCorrect();
        ShowFTUX();
    }

    void OnHintPaid()
    {
        ShowHint();
        Click(0);
        CheckAnswerCorrect();
    }

    /// <summary>
    /// Gives a letter. This hides the first key with that letter, even if it is hidden already and another one is left.
    /// </summary>
    void ShowHint()
    {
        Tray.TakeBack(from: 0);
        var cell = Tray.Cells[hintOrder[0]];
        hintOrder.RemoveAt(0);
        cell.Give(Tray.Answer[cell.Index], isGolden: !IsPlain);
        Easel.Keyboard.Keys.First(key => key.Letter == cell.Letter).Hide();
    }

    void ShowFTUX()
    {
        if (!ShouldShowFTUX || Tray.FirstEmpty is not { } cell)
            return;

        var currentLetter = Easel.Keyboard.Free(Tray.Answer[cell.Index])!;
        Easel.Keyboard.AllowOnly(currentLetter);
        currentLetter.IsLit = !IsPlain;
        Easel.Guide.Point(currentLetter.Object, after: WaitTime);
    }

    void CheckAnswerCorrect()
    {
        if (!Tray.IsFull)
            return;

        IsPaused = true;
        Easel.ShowVerdict(Tray.IsRight);
        OnVerdict(Tray.IsRight);
        Run(Tray.IsRight ? Solved() : Failed());
    }

    IEnumerator Solved()
    {
        Host.CountLevel();
        yield return Wait.Seconds(0.5);
        Win();
        StartLevel();
    }

    IEnumerator Failed()
    {
        yield return Wait.Seconds(0.5);
        Reveal();
        yield return Wait.Seconds(1);
        Lose();
    }

    void Click(int clip)
    {
        if (!IsPlain)
            MinigameAudioController.PlayButtonSound(clip);
    }
}
