using Glyphora.Client.Board;
using Glyphora.Client.Levels;

namespace Glyphora.Client;

/// <summary>Leads through a level: loads it, counts what happens in it, and goes on to the next.</summary>
public sealed class MainController : MonoSingleton<MainController>
{
    sealed class State
    {
        public bool IsQuickPlay;
    }

    /// <summary>The level is solved, and its end is about to be celebrated.</summary>
    public event Action? OnBeforeLevelComplete;

    /// <summary>The start of the game went straight into the level.</summary>
    public static bool IsQuickPlay
    {
        get => Stage.One<State>().IsQuickPlay;
        set => Stage.One<State>().IsQuickPlay = value;
    }

    public GameLevel? GameLevel { get; private set; }

    /// <summary>The level is solved, and its last words are being said.</summary>
    public bool IsGameComplete { get; private set; }

    /// <summary>The words found, each with a separator behind it.</summary>
    public string WordsCompleted { get; set; } = "|";

    public bool HasFoundWords => WordsCompleted != "|";

    // What the board counts for the level's report.
    public int ExtraRequiredWordsUsed { get; set; }
    public int ExtraWordsFound { get; set; }
    public int ShufflesUsed { get; set; }
    public int HintsUsed { get; set; }
    public int HintsUsedPicker { get; set; }
    public int HintTokensUsed { get; set; }
    public int PickerTokensUsed { get; set; }
    public int FreeHintsUsed { get; set; }

    /// <summary>The way back to the lobby. It closes when the level is solved.</summary>
    public Widget? CloseButton { get; init; }

    /// <summary>Board and wheel, which leave when the level is solved.</summary>
    public Group? MainLayoutCanvasGroup { get; init; }

    /// <summary>The board is done: what belongs to it says goodbye.</summary>
    public void OnBeforeComplete()
    {
        IsGameComplete = true;
        OnBeforeLevelComplete?.Invoke();
    }

    public void OnComplete()
    {
        PlayingLevel.CompleteLevel(GameplayMode.NormalProgression);
        App.Player.Level++;
        KLVChapterManager.Instance.LevelWasCompleted();
        App.GetBehavior().MetaGameBehavior.ReloadScene(fadeOut: true);
    }

    protected override void OnStart()
    {
        if (WordRegion.Instance is not { } board)
            return;

        KLVDataParser.Instance.ReInitialize();
        GameLevel = PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true);
        board.OnLevelLoadComplete.Add(level =>
        {
            Pan.Instance?.Load(level);
            Pan.Instance?.EnablePan();
        });
        board.Load(GameLevel);
    }
}
