using System.Text;

namespace Glyphora.Server.Words;

sealed record Meaning(string Category, string Definition);

/// <summary>
/// The words of one file, a line "word, category, definition" for each category of a word, the commonest first.
/// The lines are sorted, so a word is found by halving.
/// </summary>
sealed class WordBook(string path)
{
    static readonly string[] Noun = ["noun"], Verb = ["verb"], NounOrVerb = ["noun", "verb"], Adjective = ["adjective"];

    /// <summary>The endings of regular forms and of their plain forms. The file has the irregular ones.</summary>
    static readonly (string Ending, string Plain, string[] Categories)[] Forms =
    [
        ("ies", "y", NounOrVerb), ("s", "", NounOrVerb), ("es", "", NounOrVerb), ("men", "man", Noun),
        ("ied", "y", Verb), ("ed", "e", Verb), ("ed", "", Verb), ("ing", "e", Verb), ("ing", "", Verb),
        ("ier", "y", Adjective), ("er", "e", Adjective), ("er", "", Adjective),
        ("iest", "y", Adjective), ("est", "e", Adjective), ("est", "", Adjective),
    ];

    readonly Lazy<byte[]> text = new(() => File.Exists(path) ? File.ReadAllBytes(path) : []);

    public Meaning? Find(string word) => MeaningsOf(word).FirstOrDefault() ?? Forms
        .Where(form => word.EndsWith(form.Ending, StringComparison.Ordinal))
        .SelectMany(form => MeaningsOf(word[..^form.Ending.Length] + form.Plain)
            .Where(meaning => form.Categories.Contains(meaning.Category)))
        .FirstOrDefault();

    IEnumerable<Meaning> MeaningsOf(string word)
    {
        var key = Encoding.UTF8.GetBytes(word);
        var (low, high) = (0, text.Value.Length);
        while (low < high)
        {
            var middle = StartOfLine((low + high) / 2);
            if (WordAt(middle).SequenceCompareTo(key) < 0)
                low = EndOfLine(middle) + 1;
            else
                high = middle;
        }

        for (; low < text.Value.Length && WordAt(low).SequenceEqual(key); low = EndOfLine(low) + 1)
        {
            var fields = Encoding.UTF8.GetString(text.Value, low, EndOfLine(low) - low).Split('\t');
            yield return new Meaning(fields[1], fields[2]);
        }
    }

    int StartOfLine(int position) => text.Value.AsSpan(0, position).LastIndexOf((byte)'\n') + 1;

    int EndOfLine(int start) =>
        text.Value.AsSpan(start).IndexOf((byte)'\n') is >= 0 and var length ? start + length : text.Value.Length;

    ReadOnlySpan<byte> WordAt(int start)
    {
        var rest = text.Value.AsSpan(start);
        return rest[..rest.IndexOf((byte)'\t')];
    }
}
