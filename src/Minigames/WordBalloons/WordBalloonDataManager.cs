namespace Glyphora.Minigames.WordBalloon;

/// <summary>Draws levels. While the game runs, a word comes again only when its theme has none left.</summary>
public sealed class WordBalloonDataManager
{
    const string PREFKEY_USED_CATEGORY = "wordballoon_used_cat";

    /// <summary>The last level with three words, the last with four, and so on.</summary>
    static readonly int[] LastLevels = [5, 10, 25, 50, 100, 175, 250, 350, 425];

    /// <summary>
    /// The columns of the lesson's grid. Each balloon has the number of a word and of a letter in it. The words have
    /// five, three and six letters, and each frees the next.
    /// </summary>
    static readonly (int Word, int Letter)[][] LessonGrid =
    [
        [(2, 0)], [(1, 0), (2, 1)], [(0, 0), (0, 1), (0, 2), (0, 3), (0, 4)], [(1, 1), (2, 2)], [(1, 2), (2, 3)],
        [(2, 4)], [(2, 5)],
    ];

    sealed record Lesson(string Category, string[] Words);

    readonly Dictionary<string, Dictionary<string, string[][]>> themesByLanguage = [];
    readonly Dictionary<string, HashSet<string>> drawnByTheme = [];

    public static WordBalloonDataManager Instance => Stage.One<WordBalloonDataManager>();

    Dictionary<string, string[][]> WordDictionary => themesByLanguage.TryGetValue(MinigameFiles.Language, out var known)
        ? known
        : themesByLanguage[MinigameFiles.Language] =
            Json.Read<Dictionary<string, string[][]>>(MinigameFiles.Read("WordBalloons", "word_categories"))!;

    public static int GetAmountOfWords(int level) => 3 + LastLevels.Count(last => last < level);

    public static WordBalloonLevelData GetFTUXLevelData()
    {
        var (category, words) = MinigameFiles.Lesson<Lesson>("word-balloons");
        return new(category,
            [.. LessonGrid.Select(column =>
                column.Select(at => new BalloonLetter(words[at.Word], at.Letter)).ToList())],
            [.. Enumerable.Reverse(words)]);
    }

    /// <summary>Makes a level. Words that don't fit into the grid together are drawn anew.</summary>
    public WordBalloonLevelData CreateLevel(int amount)
    {
        var stored = MinigameFiles.Key(PREFKEY_USED_CATEGORY);
        var history = new ThemeHistory(PlainLists.GetTexts(stored));
        var category = history.Draw(WordDictionary.Keys);
        PlainLists.SetTexts(stored, history.Used);

        var drawn = drawnByTheme[category] = drawnByTheme.GetValueOrDefault(category, []);
        while (true)
        {
            if (GetWords(WordDictionary[category], amount, drawn) is { } words &&
                WordBalloonGridGenerator.Generate(category, words) is { } level)
            {
                drawn.UnionWith(words);
                return level;
            }

            drawn.Clear(); // what was left may be too few, or too long
        }
    }

    /// <summary>
    /// Draws the words of a level. None is part of another, because popping the short one would tear the long one.
    /// </summary>
    static List<string>? GetWords(string[][] groups, int amount, HashSet<string> drawn)
    {
        var words = new List<string>();
        while (words.Count < amount)
        {
            var left = groups.Select(group => group.Where(Suits).ToList()).Where(group => group.Count > 0).ToList();
            if (left.Count == 0)
                return null;
            words.Add(left.Draw().Draw());
        }

        return words;

        bool Suits(string word) =>
            !drawn.Contains(word) && !words.Exists(other => other.Contains(word) || word.Contains(other));
    }
}
