namespace Glyphora.Client.Features.Library;

/// <summary>The word of every finished level, stored book by book.</summary>
public static class LevelWords
{
    /// <summary>How many books are remembered. They have some sixty levels each.</summary>
    const int Books = 30;

    /// <summary>
    /// The word of a finished level. If that is forgotten, this is the word that is prepared for the level; null for
    /// later levels.
    /// </summary>
    public static string? Of(int level) => Read(level).GetValueOrDefault(level) ??
        (KLVChapterManager.Instance.GetGameLevel(level - 1) is { } prepared ? WordText.Plain(prepared.Word) : null);

    public static void Remember(int level, string word)
    {
        var words = Read(level);
        words[level] = WordText.Plain(word);
        Stage.Settings.SetString(Key(level), Json.Write(words));
        for (var old = ChapterBookLogic.GetCurrentBook(level) - Books; old > 0; old--)
            Stage.Settings.DeleteKey(KeyOf(old));
    }

    static Dictionary<int, string> Read(int level) =>
        Json.Read<Dictionary<int, string>>(Stage.Settings.GetString(Key(level))) ?? [];

    static string Key(int level) => KeyOf(ChapterBookLogic.GetCurrentBook(level));

    static string KeyOf(int book) => $"lib_words_{book}";
}
