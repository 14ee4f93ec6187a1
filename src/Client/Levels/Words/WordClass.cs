using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Glyphora.Client;

/// <summary>All words that are about equally common, sorted by length, with their popularity if it is known.</summary>
public sealed class WordClass
{
    public const double NoPopularity = -1;

    // The keys of both are the lengths of the words.
    readonly Dictionary<int, WordList> lists = [];
    readonly Dictionary<int, double[]> popularity = [];

    public static WordClass Empty { get; } = new();

    public IEnumerable<WordList> Lists => lists.Values;

    /// <summary>The words of a length, or none when the class has no such list.</summary>
    public WordList? this[int length] => lists.GetValueOrDefault(length);

    public IReadOnlyList<string> WithLength(int length) => this[length] as IReadOnlyList<string> ?? [];

    public bool Contains(string word) => this[word.Length]?.Contains(word) ?? false;

    /// <summary>How familiar the word is; -1 when the word or its popularity is unknown.</summary>
    public double PopularityOf(string word)
    {
        var position = this[word.Length]?.IndexOf(word) ?? -1;
        return position >= 0 && popularity.TryGetValue(word.Length, out var known) && position < known.Length
            ? known[position]
            : NoPopularity;
    }

    /// <summary>Reads a folder with a file for each length, and perhaps one with the words' popularity.</summary>
    public static WordClass Load(LevelFiles files, string folder, string? popularityFolder = null)
    {
        var words = new WordClass();
        foreach (var file in files.ReadFolder(folder))
            words.lists.Add(Length(file.Name), WordList.Parse(Length(file.Name), file.Content));
        if (popularityFolder != null)
        {
            foreach (var file in files.ReadFolder(popularityFolder))
                words.popularity.Add(Length(file.Name.Replace("_pi", "")), Numbers(file.Content));
        }

        return words;
    }

    static int Length(string name) => int.Parse(name, CultureInfo.InvariantCulture);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // it runs at the start of the game, as in WordList
    static double[] Numbers(byte[] json)
    {
        var numbers = new double[json.Length / 2];
        var count = 0;
        var reader = new Utf8JsonReader(json);
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.Number)
                numbers[count++] = reader.GetDouble();
        }

        return numbers[..count];
    }
}
