/*
 * Switches the quiz screen between waiting and playing, and lays out a level. ShowLoading closes
 * the input and hides the playing field; DisplayLevel brings it back, swaps the picture, deals the
 * shuffled letter pool and readies the input. Taps go from the easel's keyboard and tray to
 * wordInputDisplay, whose OnInputProcessed event moves the lesson on to its next step. After a
 * judged answer, ShowVerdict marks it, and ShowAnswer can then replace the mark with the solution.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>Shows the picture on the easel, the apples that hop until there is one, and the lesson.</summary>
public sealed class ImageQuizUIController
{
    readonly Group gameplayUIGroup;
    readonly SceneObject loadingIndicator;
    readonly Easel easel;
    readonly CluePicture clueImageDisplay;
    readonly ImageQuizDisplayWord wordInputDisplay;
    /// <summary>
    /// The level on display, kept so that its image can be disposed when another level takes its
    /// place.
    /// </summary>
    ImageQuizLevelInfo? shown;
    bool isTeaching;

    /// <param name="submit">Called with what the player has spelled.</param>
    public ImageQuizUIController(SceneObject field, Action<string> submit)
    {
        var playing = new SceneObject("Playing", field).Fill();
        gameplayUIGroup = playing.Add<Group>();
        easel = new(playing);
        easel.Keyboard.IdealSize = 150;
        easel.Tray.IdealSize = 160;
        CluePicture.Spotlight(easel.Clue);
        clueImageDisplay = new SceneObject("Picture", easel.Clue).Fill(10, 10, 10, 16).Add<CluePicture>();

        wordInputDisplay = playing.Add(new ImageQuizDisplayWord(easel, submit));
        wordInputDisplay.OnInputProcessed += ShowFTUXStep;
        easel.Keyboard.Tapped += wordInputDisplay.AddInput;
        easel.Tray.Tapped += wordInputDisplay.EraseLetter;

        easel.Hint.PurchasePoint = TrackerPurchasePoints.MG_Imagequiz_Hint_OOC;
        easel.Hint.CanGive = () => wordInputDisplay.AllowInput;
        easel.Hint.Paid += () =>
        {
            MinigameAudioController.PlayButtonSound();
            wordInputDisplay.GiveLetterHint();
        };

        loadingIndicator = new SceneObject("Loading", field, active: false);
        loadingIndicator.Add<ImageQuizLoadingIndicator>();
    }

    /// <summary>Whether the answer is full, and is being judged.</summary>
    public bool IsAnswered => easel.Tray.IsFull && !loadingIndicator.IsOn;

    public IEnumerable<Vector2> NextTouch(bool toWin) => wordInputDisplay.AllowInput ? easel.NextTouch(toWin) : [];

    public void ShowLoading()
    {
        // Routines still running for the old level are stopped first, so that they can't go on
        // working on the tray while new pictures load.
        wordInputDisplay.StopRoutines();
        wordInputDisplay.AllowInput = false;
        loadingIndicator.IsOn = true;
        gameplayUIGroup.Alpha = 0;
        gameplayUIGroup.ReceivesTouches = false;
    }

    public void HideLoading() => loadingIndicator.IsOn = false;

    /// <summary>Paints the picture of a level ahead, so that it can be shown at once.</summary>
    public void Prepare(ImageQuizLevelInfo level) => clueImageDisplay.Prepare(NameOf(level), () => level.ImageTexture);

    public void DisplayLevel(ImageQuizLevelInfo level, bool withLesson)
    {
        HideLoading();
        gameplayUIGroup.Alpha = 1;
        gameplayUIGroup.ReceivesTouches = true;
        // The display gets the new picture before the old image is disposed. Passing the level
        // that is already shown would therefore dispose the image just handed over.
        clueImageDisplay.Show(NameOf(level), () => level.ImageTexture);
        shown?.ImageTexture.Dispose();
        shown = level;

        List<char> letters = [.. level.LetterPool];
        letters.Shuffle();
        // A letter count that has a layout of its own needs no minimum. With another count, the
        // keyboard is asked for as many slots as the last layout has.
        easel.Keyboard.LeastSlots = Keyboard.Layouts.Contains(letters.Count) ? 0 : Keyboard.Layouts[^1];
        easel.Lay(letters, level.Word);
        wordInputDisplay.Initialize();

        // The lesson step comes last, because it reads the freshly laid tray and keyboard. During
        // the lesson hints and erasing are off, so the word can only grow letter by letter.
        isTeaching = withLesson;
        easel.Hint.Object.IsOn = !withLesson;
        wordInputDisplay.AllowErase = !withLesson;
        ShowFTUXStep();
    }

    public void ShowVerdict(bool isRight)
    {
        easel.ShowVerdict(isRight);
        MinigameAudioController.PlayGameSpecificSound(isRight ? "Correct" : "Wrong");
        if (isRight)
            clueImageDisplay.Cheer();
    }

    public void ShowAnswer()
    {
        easel.Mark.Hide();
        easel.Tray.ShowAnswer();
    }

    /// <summary>
    /// Prepare and DisplayLevel must use the same key for a word, or a picture painted ahead would
    /// not be matched with its level.
    /// </summary>
    static string NameOf(ImageQuizLevelInfo level) => MinigameFiles.Key(level.Word);

    /// <summary>
    /// Lets only the next letter be tapped. The hand points at the first letter at once, and at the others after a
    /// while.
    /// </summary>
    void ShowFTUXStep()
    {
        if (!isTeaching)
            return;

        // No empty cell means that the word is complete, so the guide ends.
        if (easel.Tray.FirstEmpty is not { } cell)
        {
            easel.Guide.End();
            return;
        }

        // A free key must exist here: the pool begins with all the word's letters, and the lesson
        // lets only the right ones be used up.
        var key = easel.Keyboard.Free(easel.Tray.Answer[cell.Index])!;
        easel.Keyboard.AllowOnly(key);
        easel.Guide.Say(Localization.Localize(
            "image_quiz_lesson", "What is in the picture? Tap its letters. A wrong answer ends the game!"));
        easel.Guide.Point(key.Object, after: cell.Index == 0 ? 0.1f : 3);
    }
}
