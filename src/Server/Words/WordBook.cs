using System.Text;

namespace Glyphora.Server.Words;

sealed record Meaning(string Category, string Definition);

/// <summary>
/// The words of one file, with a line "word, category, definition" for each, plurals and other forms included. The
/// lines are sorted, so a word is found by a binary search.
/// </summary>
sealed class WordBook(string path)
{
    readonly Lazy<byte[]> text = new(() => File.Exists(path) ? File.ReadAllBytes(path) : []);

    public Meaning? Find(string word)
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

        if (low >= text.Value.Length || !WordAt(low).SequenceEqual(key))
            return null;
        var fields = Encoding.UTF8.GetString(text.Value, low, EndOfLine(low) - low).Split('\t');
        return new Meaning(fields[1], fields[2]);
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
