namespace Glyphora.Client;

/// <summary>The words that no level was made from yet, by length, remembered from start to start.</summary>
sealed class SeedPool
{
    const string StoredWords = "wlg_crd", StoredLists = "wlg_ula";

    const int Shortest = WordLevelGen.MinWordLength, Longest = WordLevelGen.MaxWordLength;

    readonly List<string>[] words = [.. Enumerable.Range(0, Longest + 1).Select(_ => new List<string>())];

    /// <summary>The lists whose words are in here, or were.</summary>
    readonly List<int> lists = [];

    public SeedPool()
    {
        var stored = Json.Read<string[][]>(CPlayerPrefs.GetString(StoredWords)) ?? [];
        for (var length = 0; length < Math.Min(stored.Length, words.Length); length++)
            words[length].AddRange(stored[length] ?? []);
        lists.AddRange(Json.Read<int[]>(CPlayerPrefs.GetString(StoredLists)) ?? []);
    }

    public List<string> this[int length]
    {
        get => words[length];
        set => words[length] = value;
    }

    /// <summary>Adds the words of the lists that are new, by the lists' numbers.</summary>
    public void Add(IReadOnlyDictionary<int, WordClass> unlocked)
    {
        foreach (var (list, content) in unlocked.Where(entry => !lists.Contains(entry.Key)))
        {
            for (var length = Shortest; length <= Longest; length++)
                words[length].AddRange(content.WithLength(length));
            lists.Add(list);
        }
    }

    /// <summary>
    /// Starts the words of a length over when all were drawn. Gives the length to draw from: the next one that has
    /// words.
    /// </summary>
    public int Fill(int length, IReadOnlyCollection<WordClass> unlocked)
    {
        for (var tries = Shortest; tries <= Longest; tries++)
        {
            if (words[length].Count == 0)
                words[length].AddRange(unlocked.SelectMany(list => list.WithLength(length)));
            if (words[length].Count > 0)
                return length;
            length = length < Longest ? length + 1 : Shortest;
        }

        throw new InvalidOperationException("There are no words to make a level from.");
    }

    public void Store()
    {
        CPlayerPrefs.SetString(StoredWords, Json.Write(words));
        CPlayerPrefs.SetString(StoredLists, Json.Write(lists));
    }
}
