namespace Glyphora.Client.Features.Identity;

/// <summary>
/// What no name may hold, not even within a word. So the list has only stems that no harmless word contains.
/// </summary>
public static class Objectionable
{
    sealed class Stems
    {
        public readonly string[] All = Read(Stage.Resources.Text("game/data/objectionables"));
    }

    /// <param name="words">In lower case.</param>
    public static bool Valid(string words) => FoundObjectionable(words) == "";

    /// <summary>The first stem of the list that the words hold, or nothing.</summary>
    /// <param name="words">In lower case.</param>
    public static string FoundObjectionable(string words) => Array.Find(Stage.One<Stems>().All, words.Contains) ?? "";

    /// <summary>A typed name without any stem, even one that comes together as another is taken out.</summary>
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
