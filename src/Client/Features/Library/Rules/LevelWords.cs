namespace Glyphora.Client.Features.Library;

/// <summary>The word of every finished level, stored book by book. Only having played a level tells its word.</summary>
public static class LevelWords
{
    /// <summary>Null for a level that wasn't finished on this device.</summary>
    public static string? Of(int level) => Read(level).GetValueOrDefault(level);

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
