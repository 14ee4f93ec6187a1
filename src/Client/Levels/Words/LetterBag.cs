namespace Glyphora.Client;

/// <summary>Tells which words can be spelled from a set of letters.</summary>
public static class LetterBag
{
    const int MostLetters = 32;

    /// <summary>
    /// Whether the letters can spell the word. Each letter can be used once, and has to be the very same character.
    /// </summary>
    public static bool CanSpell(ReadOnlySpan<char> letters, ReadOnlySpan<char> word)
    {
        if (word.Length > letters.Length)
            return false;

        Span<char> left = letters.Length <= MostLetters ? stackalloc char[letters.Length] : new char[letters.Length];
        letters.CopyTo(left);
        foreach (var letter in word)
        {
            var position = left.IndexOf(letter);
            if (position < 0)
                return false;
            left[position] = '\0';
        }

        return true;
    }
}
