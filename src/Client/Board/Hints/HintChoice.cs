namespace Glyphora.Client;

/// <summary>
/// Which word a hint helps with. Words are given in the order of the board, one character a cell: 1 for a letter that
/// is revealed.
/// </summary>
public static class HintChoice
{
    /// <returns>The word's place, or -1 when nothing is left to reveal.</returns>
    /// <param name="version">1 finishes the shortest word first; any other opens first letters first.</param>
    public static int Line(IReadOnlyList<string> words, int version)
    {
        if (version == 1)
            return Shortest(words, word => word.Contains('0'));

        for (var letter = 0; words.Any(word => word.Length > letter); letter++)
        {
            var place = letter;
            if (Shortest(words, word => word.ElementAtOrDefault(place) == '0') is >= 0 and var found)
                return found;
        }

        return -1;
    }

    /// <summary>For a letter that the player gets as a gift: the word that is nearest to its end.</summary>
    public static int NearestToEnd(IReadOnlyList<string> words) => Enumerable.Range(0, words.Count)
        .Where(index => words[index].Contains('0'))
        .OrderByDescending(index => words[index].Count(cell => cell == '1'))
        .ThenBy(index => words[index].Length)
        .FirstOrDefault(-1);

    static int Shortest(IReadOnlyList<string> words, Func<string, bool> isOpen) => Enumerable.Range(0, words.Count)
        .Where(index => isOpen(words[index]))
        .OrderBy(index => words[index].Length)
        .FirstOrDefault(-1);
}
