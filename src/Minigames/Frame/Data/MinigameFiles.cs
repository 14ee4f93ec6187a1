namespace Glyphora.Minigames;

/// <summary>Reads the data of the games, and names what they store, in the player's language.</summary>
public static class MinigameFiles
{
    public static string Language => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();

    /// <summary>Reads "minigames/GAME/FILE"; other languages than English have a folder in between.</summary>
    public static string Read(string game, string file) =>
        Stage.Resources.Text(Language == "en" ? $"minigames/{game}/{file}" : $"minigames/{game}/{Language}/{file}");

    /// <summary>Reads a file that is the same in all languages.</summary>
    public static string ReadShared(string game, string file) => Stage.Resources.Text($"minigames/{game}/{file}");

    /// <summary>Reads the first lesson of a game from the "lessons.json" of its feature.</summary>
    public static T Lesson<T>(string feature) where T : class =>
        Json.Read<Dictionary<string, T>>(Stage.Resources.Text($"game/features/{feature}/lessons"))![Language];

    /// <summary>
    /// Sorts words by their length. The first field has those of three letters, the next those of four, and so on,
    /// joined by "-".
    /// </summary>
    public static Dictionary<int, string[]> ByLength(IEnumerable<string> fields) => fields.Index().ToDictionary(
        field => field.Index + 3,
        field => field.Item.ToUpperInvariant()
            .Split('-', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));

    /// <summary>Draws one of the things at random.</summary>
    public static T Draw<T>(this IReadOnlyList<T> things) => things[Stage.Current.Dice.Next(things.Count)];

    /// <summary>
    /// The key for what a game has shown so far. Each language has its own, because words mean nothing in another one.
    /// </summary>
    public static string Key(string key) => Language == "en" ? key : $"{key}_{Language}";
}

/// <summary>Remembers the themes that were played last, so that none comes again soon.</summary>
/// <param name="used">The themes that were played last, the oldest first.</param>
public sealed class ThemeHistory(IEnumerable<string> used)
{
    const int Remembered = 50;

    readonly List<string> used = [.. used];

    public IReadOnlyList<string> Used => used;

    /// <summary>
    /// Draws a theme that wasn't played lately. If there is none, takes the one that was played longest ago.
    /// </summary>
    public string Draw(IReadOnlyCollection<string> themes)
    {
        var fresh = themes.Except(used).ToList();
        var theme = fresh.Count > 0 ? fresh[Stage.Current.Dice.Next(fresh.Count)] : used.First(themes.Contains);
        Add(theme);
        return theme;
    }

    /// <summary>Notes a theme that was played without being drawn.</summary>
    public void Add(string theme)
    {
        used.Remove(theme);
        used.Add(theme);
        used.RemoveRange(0, Math.Max(0, used.Count - Remembered));
    }
}
