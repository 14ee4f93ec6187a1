namespace Glyphora.Client;

/// <summary>
/// Chooses the word that a hint helps with. A word is given as a text with one character for each cell: 1 for a
/// revealed letter, 0 for a hidden one.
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

    /// <summary>The word that gets a letter as a gift: the one with the most revealed letters.</summary>
    public static int NearestToEnd(IReadOnlyList<string> words) => Enumerable.Range(0, words.Count)
        .Where(index => words[index].Contains('0'))
        .OrderByDescending(index => words[index].Count(cell => cell == '1'))
        .ThenBy(index => words[index].Length)
        .FirstOrDefault(-1);

    /// <summary>The letters that a mega hint reveals, spread over as many words as possible.</summary>
    /// <param name="version">1 takes any letter of any word; any other opens first letters first.</param>
    /// <param name="only">The one word that takes all letters, where the board asks for one at a time.</param>
    public static List<(int Line, int Cell)> Mega(
        IReadOnlyList<string> words, int letters, int version, Random dice, int? only = null)
    {
        var hidden = words.Select(word => Enumerable.Range(0, word.Length).Where(at => word[at] == '0').ToList())
            .ToList();
        var open = Enumerable.Range(0, words.Count)
            .Where(line => hidden[line].Count > 0 && (version == 1 || line == (only ?? line))).ToList();
        var chosen = new List<(int, int)>();
        for (; letters > 0 && open.Count > 0; letters--)
        {
            var first = open.Min(line => hidden[line][0]);
            var line = Any(version == 1 ? open : open.FindAll(line => hidden[line][0] == first));
            var cell = version == 1 ? Any(hidden[line]) : first;
            chosen.Add((line, cell));
            hidden[line].Remove(cell);
            if (hidden[line].Count == 0 || open.Count >= letters)
                open.Remove(line);
        }

        return chosen;

        int Any(List<int> some) => some[dice.Next(some.Count)];
    }

    static int Shortest(IReadOnlyList<string> words, Func<string, bool> isOpen) => Enumerable.Range(0, words.Count)
        .Where(index => isOpen(words[index]))
        .OrderBy(index => words[index].Length)
        .FirstOrDefault(-1);
}
