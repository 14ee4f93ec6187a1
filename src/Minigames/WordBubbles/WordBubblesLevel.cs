using System.Globalization;

namespace Glyphora.Minigames.Bubbles;

/// <param name="TimeLength">How many seconds the level lasts; the largest number where there is no limit.</param>
public sealed record WordBubblesLevelData(int LevelIndex, float TimeLength, int FragmentsCount)
{
    /// <param name="line">The three numbers, such as "7,33.5,6".</param>
    public static WordBubblesLevelData Parse(string line)
    {
        var fields = line.Split(',');
        var time = fields[1].Contains('&') ? float.MaxValue : float.Parse(fields[1], CultureInfo.InvariantCulture);
        return new(int.Parse(fields[0]), time, int.Parse(fields[2]));
    }
}

/// <param name="LetterWordsDic">The words, by their length.</param>
public sealed record WordBubblesCategory(string Category, Dictionary<int, string[]> LetterWordsDic);

/// <summary>A few words of one theme, cut into fragments and mixed.</summary>
public sealed class WordBubblesLevel
{
    /// <summary>How many bubbles fit into the air, and how many into the row of chosen ones.</summary>
    public const int Places = 16, Slots = 4;

    readonly List<string> requiredWords = [], elements = [];

    /// <param name="words">The words, each as its fragments. All fragments stay in this order.</param>
    public WordBubblesLevel(string category, IEnumerable<IReadOnlyList<string>> words)
    {
        Category = category;
        foreach (var fragments in words)
        {
            requiredWords.Add(string.Concat(fragments));
            elements.AddRange(fragments);
        }
    }

    public string Category { get; }

    /// <summary>The words that aren't formed yet.</summary>
    public IReadOnlyList<string> RequiredWords => requiredWords;

    public IReadOnlyList<string> Elements => elements;

    public bool IsComplete => requiredWords.Count == 0;

    /// <summary>
    /// Whether the player can't get stuck: whichever word is formed, from whichever fragments, the others can still be
    /// formed.
    /// </summary>
    public bool IsFair => IsSafe((1 << elements.Count) - 1, [.. requiredWords], []);

    public static WordBubblesLevel Generate(int fragments, WordBubblesCategory category)
    {
        while (true)
        {
            var level = new WordBubblesLevel(category.Category, Draw(fragments, category));
            level.elements.Shuffle();
            if (level.elements.Count <= Places && level.IsFair)
                return level;
        }
    }

    /// <summary>Whether this is one of the hidden words. If so, it is removed from the list.</summary>
    public bool IsQulify(string word) => requiredWords.Remove(word);

    /// <summary>All ways to join some of the fragments into the text, each as their indices.</summary>
    /// <param name="free">A bit for each fragment that may be used.</param>
    public IEnumerable<int[]> WaysToSpell(string text, int free, int slots = Slots) => text == "" ? [[]]
        : slots == 0 ? []
        : Enumerable.Range(0, elements.Count)
            .Where(first => (free >> first & 1) == 1 && text.StartsWith(elements[first], StringComparison.Ordinal))
            .SelectMany(first => WaysToSpell(text[elements[first].Length..], free & ~(1 << first), slots - 1)
                .Select(rest => (int[])[first, .. rest]));

    static List<List<string>> Draw(int count, WordBubblesCategory category)
    {
        var words = new List<string>();
        var cut = new List<List<string>>();
        while (count > 0)
        {
            var (shortest, longest) = count switch { 1 => (3, 3), 2 => (4, 5), _ => (3, 8) };
            var groups = Groups(shortest, longest) is [_, ..] some ? some : Groups(3, 8);
            var word = groups.Draw().Draw();
            words.Add(word);
            cut.Add(count == 1 && word.Length == 3 ? [word]
                : count <= 2 && word.Length is 4 or 5 ? [word[..(word.Length / 2)], word[(word.Length / 2)..]]
                : Cut(word));
            count -= cut[^1].Count;
        }

        return cut;

        List<List<string>> Groups(int shortest, int longest) =>
        [
            .. category.LetterWordsDic.Where(group => group.Key >= shortest && group.Key <= longest)
                .Select(group => group.Value.Except(words).ToList()).Where(group => group.Count > 0),
        ];
    }

    static List<string> Cut(string word)
    {
        var length = word.Length > 2 ? Stage.Current.Dice.Next(2, 4) : word.Length;
        return word == "" ? [] : [word[..length], .. Cut(word[length..])];
    }

    bool IsSafe(int free, List<string> words, HashSet<(int, string)> known)
    {
        if (words.Count == 0 || !known.Add((free, string.Join(' ', words))))
            return true; // an unsafe state would have ended the search

        var moves = words.SelectMany(word => WaysToSpell(word, free).Select(way => (word, way))).ToList();
        return moves.Count > 0 && moves.TrueForAll(move => IsSafe(
            move.way.Aggregate(free, (left, used) => left & ~(1 << used)), [.. words.Except([move.word])], known));
    }
}

/// <summary>Reads how hard each level of a visit is, and the words of each theme.</summary>
public sealed class WordBubblesData
{
    const string Folder = "WordBubbles";

    readonly ThemeHistory playedLevel = new([]);

    readonly List<WordBubblesLevelData> levelDatas =
        [.. Rows(MinigameFiles.ReadShared(Folder, "WordBubblesLevelData")).Select(WordBubblesLevelData.Parse)];

    readonly Dictionary<string, WordBubblesCategory> categoryWords =
        Rows(MinigameFiles.Read(Folder, "TavroCategoriesCategories")).Select(row => row.Split(','))
            .Select(row => new WordBubblesCategory(row[0].ToUpperInvariant(), MinigameFiles.ByLength(row[1..])))
            .ToDictionary(category => category.Category);

    /// <summary>The row for a level of the visit. After the last row, that one is repeated.</summary>
    public WordBubblesLevelData Row(int index) => levelDatas[Math.Min(index, levelDatas.Count - 1)];

    public WordBubblesLevel Generate(WordBubblesLevelData row) =>
        WordBubblesLevel.Generate(row.FragmentsCount, categoryWords[playedLevel.Draw(categoryWords.Keys)]);

    static IEnumerable<string> Rows(string text) => text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1);
}
