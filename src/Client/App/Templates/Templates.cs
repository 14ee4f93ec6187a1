namespace Glyphora.Client;

/// <summary>
/// Every template of the game by its folder, its theme and its name. Two with the same name fail when the game starts.
/// </summary>
public sealed class Templates
{
    /// <summary>What a theme doesn't have of its own looks as in this one.</summary>
    public const string DefaultTheme = "Skeuomorphic";

    readonly Dictionary<string, Template> known = [];

    public Templates() => Popups.Register(this);

    /// <summary>All of them, with their paths.</summary>
    public IReadOnlyDictionary<string, Template> All => known;

    public void Add<T>(string folder) where T : Popup, new() => Add(folder, Popup.Template<T>());

    /// <param name="theme">
    /// For what is built differently in one theme. New colours need no template of their own.
    /// </param>
    public void Add(string folder, Template template, string theme = DefaultTheme)
    {
        if (!known.TryAdd($"{folder}/{theme}/{template.Name}", template))
            throw new InvalidOperationException($"There are two templates {template.Name} in {folder}/{theme}.");
    }

    /// <summary>The template of the current theme, or else the default one.</summary>
    public Template? Find(string folder, string name)
    {
        var theme = App.ThemesHandler?.CurrentThemeName ?? "";
        return known.GetValueOrDefault($"{folder}/{theme}/{name}") ??
            known.GetValueOrDefault($"{folder}/{DefaultTheme}/{name}");
    }
}
