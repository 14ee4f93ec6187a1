namespace Glyphora.Client;

/// <summary>Words joined by "|": the form in which a level keeps its lists.</summary>
public static class WordText
{
    public const char Separator = '|';

    const string Marked = "ÀÁÂÄÇÈÉÊËÌÍÎÏÑÒÓÔÖÙÚÛÜŸ", Unmarked = "AAAACEEEEIIIINOOOOUUUUY";

    /// <summary>The words of a list. An empty text is an empty list, and a separator too many adds no word.</summary>
    public static string[] Split(string? text) =>
        text is null ? [] : text.Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    public static string Join(IEnumerable<string> words) => string.Join(Separator, words);

    /// <summary>The letters of a word, without the separators that a level puts between them.</summary>
    public static string Plain(string? word) => word?.Replace("|", "") ?? "";

    /// <summary>Sorts words as a dictionary does: accents count only between words that are otherwise equal.</summary>
    public static IOrderedEnumerable<string> InAlphabet(IEnumerable<string> words) =>
        words.OrderBy(WithoutMarks, StringComparer.Ordinal).ThenBy(word => word, StringComparer.Ordinal);

    /// <summary>A word as a level stores it for the wheel: its letters with separators between them.</summary>
    public static string Letters(string word) => string.Join(Separator, word.AsEnumerable());

    public static int Count(string? text) => Split(text).Length;

    static string WithoutMarks(string word) => string.Concat(
        word.Select(letter => Marked.IndexOf(letter) is >= 0 and var place ? Unmarked[place] : letter));
}
