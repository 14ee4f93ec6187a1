namespace Glyphora.Minigames.WordBalloon;

/// <summary>
/// The balloons that are left, in their columns. What hangs below a popped one rises, and an empty column closes.
/// </summary>
public sealed class WordBalloonGrid(WordBalloonLevelData level)
{
    readonly List<List<BalloonLetter>> columns = [.. level.Columns.Select(column => column.ToList())];
    readonly List<string> remainingWords = [.. level.RequiredWords];

    public IReadOnlyList<IReadOnlyList<BalloonLetter>> Columns => columns;

    public IReadOnlyList<string> RemainingWords => remainingWords;

    public static string Spell(IEnumerable<BalloonLetter> letters) => string.Concat(letters.Select(one => one.Letter));

    /// <returns>Column and row; a column of -1 for a letter that has been popped.</returns>
    public (int Column, int Row) PlaceOf(BalloonLetter letter)
    {
        var column = columns.FindIndex(letters => letters.Contains(letter));
        return (column, column < 0 ? 0 : columns[column].IndexOf(letter));
    }

    /// <summary>All letters from one to another in the order of reading: to the right, or downwards.</summary>
    /// <returns>Null when no unbroken line joins them.</returns>
    public List<BalloonLetter>? Between(BalloonLetter one, BalloonLetter other)
    {
        var (from, to) = (PlaceOf(one), PlaceOf(other));
        if (from.Column < 0 || to.Column < 0)
            return null;

        if (from.CompareTo(to) > 0)
            (from, to) = (to, from);
        return from.Column == to.Column ? Line(from, isUpright: true, to.Row - from.Row + 1)
            : from.Row == to.Row ? Line(from, isUpright: false, to.Column - from.Column + 1)
            : null;
    }

    /// <returns>Whether the line spelled a word that was still to be found.</returns>
    public bool Pop(IReadOnlyList<BalloonLetter> line)
    {
        if (!remainingWords.Remove(Spell(line)))
            return false;

        columns.ForEach(column => column.RemoveAll(line.Contains));
        columns.RemoveAll(column => column.Count == 0);
        return true;
    }

    /// <summary>
    /// Finds a word that can be popped now. It prefers words that stand in their own letters to those that other
    /// letters happen to spell.
    /// </summary>
    public List<BalloonLetter>? GetSolvableSlotSequence()
    {
        var lines = (
            from word in remainingWords
            from first in columns.SelectMany(column => column).Where(letter => letter.Letter == word[0])
            from isUpright in new[] { false, true }
            let line = Line(PlaceOf(first), isUpright, word.Length)
            where line != null && Spell(line) == word
            select line).ToList();
        return lines.FindLast(line => line.TrueForAll(letter => letter.Word == Spell(line))) ?? lines.FirstOrDefault();
    }

    List<BalloonLetter>? Line((int Column, int Row) from, bool isUpright, int length)
    {
        var line = Enumerable.Range(0, length)
            .Select(i => columns.ElementAtOrDefault(from.Column + (isUpright ? 0 : i))?
                .ElementAtOrDefault(from.Row + (isUpright ? i : 0)))
            .OfType<BalloonLetter>().ToList();
        return line.Count == length ? line : null;
    }
}
