namespace Glyphora.Client;

/// <summary>
/// A feature that puts something on the lines of the board, or counts what the player does there. For everything else,
/// features listen to the events of <see cref="WordRegion"/>.
/// </summary>
public interface IBoardGuest
{
    /// <summary>Lines that hold something of this feature, so that others leave them alone.</summary>
    IEnumerable<int> OccupiedLines => [];

    /// <summary>Lets the feature send a hint to another line. Null lets the board choose.</summary>
    LineWord? ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint) => line;

    /// <summary>
    /// Called when the player begins or ends a word, so that a button beside the board can make room.
    /// </summary>
    void OnSpelling(bool isSpelling)
    {
    }

    void OnHintCompletedWord(string word)
    {
    }

    void OnHintRevealedLetter(string word, Cell cell)
    {
    }

    void OnAnyHintUsed(bool wasFree)
    {
    }

    void OnExtraWordFound()
    {
    }
}
