namespace Glyphora.Client;

/// <summary>What a handful of letters can spell.</summary>
public static class LetterBag
{
    const int MostLetters = 32;

    /// <summary>Each letter serves once, and must be the very same character.</summary>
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
