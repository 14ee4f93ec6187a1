namespace Glyphora.Client;

/// <summary>The words from which no level was made yet, sorted by length. They are kept when the game ends.</summary>
sealed class SeedPool
{
    const string StoredWords = "wlg_crd", StoredLists = "wlg_ula";

    const int Shortest = WordLevelGen.MinWordLength, Longest = WordLevelGen.MaxWordLength;

    readonly List<string>[] words = [.. Enumerable.Range(0, Longest + 1).Select(_ => new List<string>())];

    /// <summary>The numbers of the lists whose words were added.</summary>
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

    /// <summary>Adds the words of those lists that weren't added before. The keys are the lists' numbers.</summary>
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
    /// Adds all words of a length again when none is left. Returns the length to draw from, which is another if there
    /// are no words of this one.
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
