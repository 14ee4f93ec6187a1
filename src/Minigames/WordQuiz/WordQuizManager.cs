/*
 * Plays a spelling game whose levels come from the word_data file, building on SpellingQuiz, from
 * which it inherits the current level and the loss count. Furnish creates the controller that Show
 * fills, so it has to run before the first level is shown. GetNewLevel notes the level just played
 * before it asks the base for another, and OnRestart marks where the loss count of the new round
 * begins.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.WordQuiz;

/// <summary>A game in which the player reads a definition and spells its word.</summary>
public sealed class WordQuizManager : SpellingQuiz<WordQuizLevel>
{
    readonly List<WordQuizLevel> removedLevels = [];
    WordQuizUIController wordQuizUIController = null!;
    /// <summary>
    /// The value of Losses when the round began. It stays 0 until the first restart. If Losses was
    /// 2 at the restart and is 5 now, the tracking report says 3.
    /// </summary>
    int lossesAtStart;

    protected override TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.MG_Wordquiz_Hint_OOC;

    protected override string Lesson =>
        Texts.Say("word_quiz_lesson", "Read the clue, then tap the letters of its word. A wrong answer ends the game!");

    public string ReturnCurrentAnswer() => CurrentLevel.Word;

    /// <summary>Lists for testers the words that are still to come in this round, and those that were played.</summary>
    public string ReturnWordPool() => string.Concat(((string[])
    [
        "CURRENT LEVEL POOL",
        .. AllLevels.Except(removedLevels).Select(level => $"Word: <color=#F2240D>{level.Word}</color>"),
        "WORD GRAVEYARD",
        .. removedLevels.Select(level => $"Used Word: <color=#F2240D>{level.Word}</color>"),
    ]).Select(line => line + Environment.NewLine));

    protected override IReadOnlyList<WordQuizLevel> ReadLevels() =>
        WordQuizLevel.Parse(MinigameFiles.Read("WordQuiz", "word_data"));

    protected override void Furnish(SceneObject paper) => wordQuizUIController = new(paper);

    protected override void Show(WordQuizLevel level) => wordQuizUIController.Show(level);

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report["Total Continues Used"] = Losses - lossesAtStart;
        base.Begin();
    }

    protected override void OnRestart()
    {
        lossesAtStart = Losses;
        StartLevel();
    }

    protected override WordQuizLevel GetNewLevel()
    {
        if (CurrentLevel != null)
            removedLevels.Add(CurrentLevel);
        // Once as many levels are noted as exist, the list starts again empty, without even the
        // level just added. It only feeds ReturnWordPool; the draw itself is left to the base.
        if (removedLevels.Count >= AllLevels.Count)
            removedLevels.Clear();
        return base.GetNewLevel();
    }

    protected override void OnTileDeselected(AnswerCell cell)
    {
        if (!ShouldShowFTUX)
            base.OnTileDeselected(cell);
    }

    protected override void OnVerdict(bool isRight) =>
        MinigameAudioController.PlayGameSpecificSound(isRight ? "Win" : "Lose");

    protected override void Reveal()
    {
        Easel.Mark.Hide();
        base.Reveal();
    }
}
