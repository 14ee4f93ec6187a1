namespace Glyphora.Client.Levels;

/// <summary>Words joined by "|": the form in which a level keeps its lists.</summary>
public static class WordText
{
    public const char Separator = '|';

    /// <summary>The words of a list. An empty text is an empty list, and a separator too many adds no word.</summary>
    public static string[] Split(string? text) =>
        text is null ? [] : text.Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    public static string Join(IEnumerable<string> words) => string.Join(Separator, words);

    /// <summary>The letters of a word, without the separators that a level puts between them.</summary>
    public static string Plain(string? word) => word?.Replace("|", "") ?? "";

    /// <summary>A word as a level keeps it for the wheel: one entry a letter.</summary>
    public static string Letters(string word) => string.Join(Separator, word.AsEnumerable());

    public static int Count(string? text) => Split(text).Length;
}
