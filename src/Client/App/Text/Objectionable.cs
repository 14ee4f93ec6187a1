namespace Glyphora.Client;

/// <summary>
/// Finds and removes objectionable parts of names. Such a part isn't allowed within another word either, so the list
/// has only parts that no harmless word contains.
/// </summary>
public static class Objectionable
{
    sealed class Stems
    {
        public readonly string[] All = Read(Stage.Resources.Text("game/data/objectionables"));
    }

    /// <param name="words">In lower case.</param>
    public static bool Valid(string words) => FoundObjectionable(words) == "";

    /// <summary>The first part of the list that the words contain, or an empty text.</summary>
    /// <param name="words">In lower case.</param>
    public static string FoundObjectionable(string words) => Array.Find(Stage.One<Stems>().All, words.Contains) ?? "";

    /// <summary>
    /// A name without its objectionable parts, even those that are formed when another part is taken out.
    /// </summary>
    public static string Removed(string name)
    {
        while (FoundObjectionable(name.ToLowerInvariant()) is { Length: > 0 } stem)
            name = name.Remove(name.ToLowerInvariant().IndexOf(stem, StringComparison.Ordinal), stem.Length);
        return name;
    }

    internal static string[] Read(string list) =>
    [
        .. list.Split('\n')
            .Select(line => string.Concat(line.Where(char.IsLetterOrDigit)).ToLowerInvariant())
            .Where(stem => stem != ""),
    ];
}
