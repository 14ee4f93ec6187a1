namespace Glyphora.Client;

/// <summary>
/// A feature that puts something on the lines of the board or counts what the player does there. Everything else is
/// heard from the board's own events.
/// </summary>
public interface IBoardGuest
{
    /// <summary>Lines that hold something of this feature, so that others leave them alone.</summary>
    IEnumerable<int> OccupiedLines => [];

    /// <summary>May lead a hint to another line; null lets the board choose.</summary>
    LineWord? ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint) => line;

    /// <summary>A button beside the board makes room while the player spells.</summary>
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
