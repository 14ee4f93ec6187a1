using System.Globalization;
using System.Text.Json;

namespace Glyphora.Client.Levels;

/// <summary>The words of one frequency class by their length, each with its popularity where that is known.</summary>
public sealed class WordClass
{
    public const double NoPopularity = -1;

    readonly WordList?[] lists;
    readonly double[]?[] popularity;

    public WordClass(IEnumerable<WordList> lists, IReadOnlyDictionary<int, double[]>? popularity = null)
    {
        var longest = 0;
        var byLength = new Dictionary<int, WordList>();
        foreach (var list in lists)
        {
            byLength.Add(list.Length, list);
            longest = Math.Max(longest, list.Length);
        }

        this.lists = new WordList?[longest + 1];
        this.popularity = new double[]?[longest + 1];
        foreach (var (length, list) in byLength)
        {
            this.lists[length] = list;
            this.popularity[length] = popularity?.GetValueOrDefault(length);
        }
    }

    public static WordClass Empty { get; } = new([]);

    public IEnumerable<WordList> Lists => lists.OfType<WordList>();

    /// <summary>The words of a length, or none when the class has no such list.</summary>
    public WordList? this[int length] => length >= 0 && length < lists.Length ? lists[length] : null;

    public IReadOnlyList<string> WithLength(int length) => this[length] as IReadOnlyList<string> ?? [];

    public bool Contains(ReadOnlySpan<char> word) => this[word.Length]?.Contains(word) ?? false;

    /// <summary>How familiar the word is; -1 when the word or its popularity is unknown.</summary>
    public double PopularityOf(string word)
    {
        var position = this[word.Length]?.IndexOf(word) ?? -1;
        var known = position < 0 ? null : popularity[word.Length];
        return known is not null && position < known.Length ? known[position] : NoPopularity;
    }

    /// <summary>Reads a folder with one file of words a length, and one with their popularity when given.</summary>
    public static WordClass Load(LevelFiles files, string folder, string? popularityFolder = null)
    {
        var lists = files.ReadFolder(folder).Select(file => WordList.Parse(Length(file.Name), file.Content));
        var popularity = popularityFolder is null ? null : files.ReadFolder(popularityFolder)
            .ToDictionary(file => Length(file.Name[..file.Name.IndexOf('_')]), file => Numbers(file.Content));
        return new WordClass(lists, popularity);
    }

    static int Length(string name) => int.Parse(name, CultureInfo.InvariantCulture);

    static double[] Numbers(byte[] json)
    {
        var numbers = new List<double>(json.Length / 3);
        var reader = new Utf8JsonReader(json);
        while (reader.Read())
            if (reader.TokenType == JsonTokenType.Number)
                numbers.Add(reader.GetDouble());
        return [.. numbers];
    }
}
