using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.WordQuiz;

public interface IQuizLevel
{
    /// <summary>In capitals.</summary>
    string Answer { get; }

    /// <summary>How many keys it was last played with.</summary>
    int KeyboardLetterNum { get; set; }
}

/// <summary>
/// A clue, and its answer to be spelled from keys among which are others. One wrong answer ends the run. No puzzle
/// comes twice before all have been played.
/// </summary>
public abstract class SpellingQuiz<TLevel> : Minigame where TLevel : class, IQuizLevel
{
    const string Vocabulary = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>Before the lesson's hand comes.</summary>
    const float WaitTime = 3;

    readonly RandomSet randomSet = new();
    List<int> hintOrder = [];

    public TLevel CurrentLevel { get; private set; } = null!;

    /// <summary>A verdict is being shown, and taps do nothing.</summary>
    public bool IsPaused { get; private set; }

    public sealed override bool IsPauseIgnored => IsPaused;

    public Easel Easel { get; private set; } = null!;

    public bool ShouldShowFTUX => Host.CurrentPlayerLevel == 0;

    protected IReadOnlyList<TLevel> AllLevels { get; private set; } = [];

    protected abstract TrackerPurchasePoints PurchasePoint { get; }

    protected abstract string Lesson { get; }

    /// <summary>Without sounds, and without gold on hinted letters or on the lesson's key.</summary>
    protected virtual bool IsPlain => false;

    AnswerTray Tray => Easel.Tray;

    public sealed override void Build(SceneObject field)
    {
        Easel = new(field);
        Easel.Keyboard.Tapped += OnTileSelected;
        Tray.Tapped += OnTileDeselected;
        (Easel.Hint.PurchasePoint, Easel.Hint.CanGive) = (PurchasePoint, () => !IsPaused);
        Easel.Hint.Paid += OnHintPaid;
        Furnish(Easel.Clue);
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) => IsPaused ? [] : Easel.NextTouch(toWin);

    public void InitializeLevel(TLevel level)
    {
        (CurrentLevel, IsPaused) = (level, false);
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

    /// <summary>The next puzzle lies ready behind the window.</summary>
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

    /// <summary>The row is full, and the mark is on.</summary>
    protected virtual void OnVerdict(bool isRight)
    {
    }

    /// <summary>After a wrong answer, the right one comes into the tray.</summary>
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

    /// <summary>It takes the first key of its letter even if that is gone: a twin stays on the board.</summary>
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
