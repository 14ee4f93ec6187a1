namespace Glyphora.Client;

/// <summary>
/// Finds templates by folder, theme and name. A popup needs no template: it is made from its type, unless a theme
/// builds it differently.
/// </summary>
public sealed class Templates
{
    /// <summary>The theme that is used for everything that the current theme doesn't define.</summary>
    public const string DefaultTheme = "Skeuomorphic";

    const string Variants = "Windows";

    readonly Dictionary<string, Template> known = [];

    public Templates() => UGUIDynamicPlacementManager.Register(this);

    /// <summary>Builds the popup differently in this theme than its own <c>Build</c> says.</summary>
    public void AddVariant<T>(Themes theme, Action<T, Ui> build) where T : Popup, new() =>
        Add(Variants, Popup.Template(build), $"{theme}");

    /// <summary>Replaces one popup by another everywhere.</summary>
    public void AddVariant<T, TVariant>() where T : Popup where TVariant : T, new() =>
        Add(Variants, Popup.Template<TVariant>((popup, ui) => popup.Build(ui)) with { Name = typeof(T).Name });

    /// <summary>The template for a popup of this type in the current theme.</summary>
    public Template ForPopup<T>() where T : Popup, new() =>
        Find(Variants, typeof(T).Name) ?? Popup.Template<T>((popup, ui) => popup.Build(ui));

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
