using System.Text.RegularExpressions;

namespace Glyphora.Client.Features.Meanings;

/// <summary>Hides a word in the text that explains it.</summary>
public static partial class Riddle
{
    const string Gap = "___";

    /// <summary>
    /// The shortest stems and parts of words that are compared. Shorter ones are in too many other words by chance.
    /// </summary>
    const int ShortestStem = 3, ShortestPart = 4, ShortestRoot = 5;

    /// <summary>The endings that word forms have, and what the basic form has instead.</summary>
    static readonly (string Ending, string Replacement)[] Endings =
    [
        ("s", ""), ("es", ""), ("ies", "y"), ("ves", "f"), ("ves", "fe"), ("ed", ""), ("ed", "e"), ("ied", "y"),
        ("ing", ""), ("ing", "e"), ("ying", "ie"), ("er", ""), ("er", "e"), ("ier", "y"), ("ers", ""), ("ers", "e"),
        ("or", ""), ("est", ""), ("est", "e"), ("iest", "y"), ("en", ""), ("en", "e"), ("y", ""), ("y", "e"),
        ("ly", ""), ("ily", "y"), ("al", ""), ("al", "e"), ("ful", ""), ("less", ""), ("ness", ""), ("iness", "y"),
        ("ish", ""), ("ion", ""), ("ion", "e"), ("able", ""), ("able", "e"),
    ];

    /// <summary>Replaces the word, its other forms and related words by a gap.</summary>
    public static string Mask(string meaning, string word)
    {
        var stems = Stems(word.ToLowerInvariant());
        return Words().Replace(meaning, found => IsKin(found.Value.ToLowerInvariant(), stems) ? Gap : found.Value);
    }

    static bool IsKin(string other, HashSet<string> stems) => Stems(other).Overlaps(stems) ||
        stems.Any(stem => IsPartOf(stem, other) || IsPartOf(other, stem) ||
            stem.AsSpan().CommonPrefixLength(other) >= ShortestRoot);

    static bool IsPartOf(string part, string whole) => part.Length >= ShortestPart && whole.Contains(part);

    /// <summary>The word itself, and all words of which it may be a form.</summary>
    static HashSet<string> Stems(string word)
    {
        HashSet<string> stems = [word];
        foreach (var (ending, replacement) in Endings.Where(rule => word.EndsWith(rule.Ending)))
        {
            var stem = word[..^ending.Length] + replacement;
            if (stem.Length >= ShortestStem || stem is "go" or "do" or "be" or "ox" or "ax" or "up")
                stems.Add(stem);
            if (stem.Length > ShortestStem && stem[^1] == stem[^2]) // as in "running"
                stems.Add(stem[..^1]);
        }

        return stems;
    }

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Words();
}
