namespace Glyphora.Client.Features.Library;

/// <summary>The word of every finished level, stored book by book.</summary>
public static class LevelWords
{
    /// <summary>
    /// The word of a finished level. If the level was finished on another device, this is the word that is prepared for
    /// it; null for later levels.
    /// </summary>
    public static string? Of(int level) => Read(level).GetValueOrDefault(level) ??
        (KLVChapterManager.Instance.GetGameLevel(level - 1) is { } prepared ? WordText.Plain(prepared.Word) : null);

    public static void Remember(int level, string word)
    {
        var words = Read(level);
        words[level] = WordText.Plain(word);
        Stage.Settings.SetString(Key(level), Json.Write(words));
    }

    static Dictionary<int, string> Read(int level) =>
        Json.Read<Dictionary<int, string>>(Stage.Settings.GetString(Key(level))) ?? [];

    static string Key(int level) => $"lib_words_{ChapterBookLogic.GetCurrentBook(level)}";
}
