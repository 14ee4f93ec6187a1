namespace Glyphora.Minigames;

/// <summary>The games' data and what they remember, in the player's language.</summary>
public static class MinigameFiles
{
    public static string Language => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();

    /// <summary>Reads "minigames/GAME/FILE"; other languages than English have a folder in between.</summary>
    public static string Read(string game, string file) =>
        Stage.Resources.Text(Language == "en" ? $"minigames/{game}/{file}" : $"minigames/{game}/{Language}/{file}");

    /// <summary>What is the same in all languages.</summary>
    public static string ReadShared(string game, string file) => Stage.Resources.Text($"minigames/{game}/{file}");

    /// <summary>A game's first lesson, from the "lessons.json" of its feature.</summary>
    public static T Lesson<T>(string feature) where T : class =>
        Json.Read<Dictionary<string, T>>(Stage.Resources.Text($"game/features/{feature}/lessons"))![Language];

    /// <summary>Words by their length, from three letters on. Each field has those of one, joined by "-".</summary>
    public static Dictionary<int, string[]> ByLength(IEnumerable<string> fields) => fields.Index().ToDictionary(
        field => field.Index + 3,
        field => field.Item.ToUpperInvariant()
            .Split('-', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));

    /// <summary>Any of them.</summary>
    public static T Draw<T>(this IReadOnlyList<T> things) => things[Stage.Current.Dice.Next(things.Count)];

    /// <summary>A history means nothing in another language, so each has its own.</summary>
    public static string Key(string key) => Language == "en" ? key : $"{key}_{Language}";
}

/// <summary>The themes that were played last, so that none comes again soon.</summary>
/// <param name="used">The oldest first.</param>
public sealed class ThemeHistory(IEnumerable<string> used)
{
    const int Remembered = 50;

    readonly List<string> used = [.. used];

    public IReadOnlyList<string> Used => used;

    /// <summary>One that wasn't played lately; where there is none, the one that was played longest ago.</summary>
    public string Draw(IReadOnlyCollection<string> themes)
    {
        var fresh = themes.Except(used).ToList();
        var theme = fresh.Count > 0 ? fresh[Stage.Current.Dice.Next(fresh.Count)] : used.First(themes.Contains);
        Add(theme);
        return theme;
    }

    /// <summary>For a theme that was played without being drawn.</summary>
    public void Add(string theme)
    {
        used.Remove(theme);
        used.Add(theme);
        used.RemoveRange(0, Math.Max(0, used.Count - Remembered));
    }
}
