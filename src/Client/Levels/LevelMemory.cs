namespace Glyphora.Client;

/// <summary>
/// Stores what the choice of levels depends on: the words already played, and the lengths of the level words in a
/// chapter after the prepared levels. A stored text that can't be read counts as missing.
/// </summary>
public sealed class LevelMemory
{
    const string LengthsKey = "klvpct_pl_vars";
    const string WordsKey = "klvpct_pw_vars";
    const string VersionKey = "klvpct_lg_version";
    const int Version = 3;

    /// <summary>How many words are stored. After some three thousand levels, a word may come again.</summary>
    const int MostWords = 4000;

    static readonly int[] FreshLengths = [.. Enumerable.Repeat(6, 10), .. Enumerable.Repeat(7, 10)];

    /// <summary>The played words. The later one was played, the larger is its number.</summary>
    readonly Dictionary<string, int> turns = new(StringComparer.OrdinalIgnoreCase);

    int latest;

    public LevelMemory()
    {
        ChapterWordLengths = Stage.Settings.GetInt(VersionKey, 1) == Version
            ? ReadLengths(CPlayerPrefs.GetString(LengthsKey))
            : [.. FreshLengths];
        Remember(Json.Read<string?[]>(CPlayerPrefs.GetString(WordsKey))?.OfType<string>() ?? []);
        Stage.Settings.SetInt(VersionKey, Version);
    }

    public int[] ChapterWordLengths { get; }

    /// <summary>The words already played, the latest last.</summary>
    public IEnumerable<string> PlayedWords => turns.OrderBy(word => word.Value).Select(word => word.Key);

    public bool HasPlayed(string word) => turns.ContainsKey(word);

    public void Remember(IEnumerable<string> words)
    {
        foreach (var word in words)
            turns[word] = ++latest;
    }

    public void Forget(IEnumerable<string> words)
    {
        foreach (var word in words)
            turns.Remove(word);
    }

    public void StoreChapterWordLengths() =>
        CPlayerPrefs.SetString(LengthsKey, string.Join(WordText.Separator, ChapterWordLengths));

    public void StorePlayedWords() => CPlayerPrefs.SetString(WordsKey, Json.Write(PlayedWords.TakeLast(MostWords)));

    static int[] ReadLengths(string text)
    {
        var lengths = new List<int>();
        foreach (var entry in WordText.Split(text).Take(FreshLengths.Length))
        {
            if (int.TryParse(entry, out var length) && length > 0)
                lengths.Add(length);
        }

        return lengths.Count == FreshLengths.Length ? [.. lengths] : [.. FreshLengths];
    }
}
