using System.Numerics;

namespace Glyphora.Minigames.WordJumble;

/// <summary>One word of a level: an empty tray, and below it the word's letters in another order.</summary>
public sealed class WordJumbleWordArea
{
    readonly SceneObject place;

    public WordJumbleWordArea(SceneObject parent, string word, string mixed)
    {
        place = new SceneObject("Word", parent);
        AnswerArea = AnswerTray.Add(place);
        InputArea = Keyboard.Add(place, onBoard: false);
        AnswerArea.Tapped += AnswerLetterClicked;
        InputArea.Tapped += LetterTileClicked;

        AnswerArea.Lay(word);
        InputArea.Lay([.. mixed], perRow: word.Length);
    }

    /// <summary>Raised after each letter that the player has placed.</summary>
    public event Action? OnLetterSubmitted;

    public event Action? OnWordComplete;

    public AnswerTray AnswerArea { get; }

    public Keyboard InputArea { get; }

    public bool IsCompleted { get; private set; }

    /// <summary>
    /// Whether the lesson leads through this word. Nothing can be taken back then, and hints go to other words.
    /// </summary>
    public bool IsGuided { get; set; }

    public bool IsOpen => !IsCompleted && !IsGuided;

    /// <param name="tile">The side of a letter.</param>
    public void Arrange(float y, float tile)
    {
        (AnswerArea.IdealSize, InputArea.IdealSize) = (tile, tile);
        AnswerArea.Room = InputArea.Room = new Vector2(Screen.CanvasWidth);
        place.Y = y;
        AnswerArea.Object.Y = tile / 2 + 6;
        InputArea.Object.Y = -tile / 2 - 39;
    }

    /// <summary>Takes back the player's letters, and gives one right letter for good.</summary>
    public void Hint()
    {
        AnswerArea.TakeBack(from: 0);
        var slot = AnswerArea.Cells.Where(cell => !cell.IsGiven).ToList().Draw();
        var letter = AnswerArea.Answer[slot.Index];
        InputArea.Free(letter)!.Hide();
        slot.Give(letter);
        SubmitWord();
    }

    void LetterTileClicked(LetterKey tile)
    {
        AnswerArea.FirstEmpty!.Put(tile);
        MinigameAudioController.PlayGameSpecificSound("PlaceLetter");
        OnLetterSubmitted?.Invoke();
        SubmitWord();
    }

    void AnswerLetterClicked(AnswerCell slot)
    {
        if (!IsOpen || slot.Letter == null)
            return;

        AnswerArea.TakeBack(slot.Index);
        MinigameAudioController.PlayButtonSound(2);
    }

    void SubmitWord()
    {
        if (!AnswerArea.IsFull)
            return;

        IsCompleted = AnswerArea.IsRight;
        Log.Note(IsCompleted ? "Correct Answer" : "Wrong Answer");
        MinigameAudioController.PlayGameSpecificSound(IsCompleted ? "Correct" : "Wrong");
        if (!IsCompleted)
        {
            AnswerArea.Refuse();
            return;
        }

        AnswerArea.Wave();
        OnWordComplete?.Invoke();
    }
}
