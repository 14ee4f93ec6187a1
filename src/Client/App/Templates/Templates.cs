namespace Glyphora.Client;

/// <summary>
/// The templates that are found by a folder, a theme and a name. A popup needs none: it is made from its type, unless
/// a theme builds it in another way.
/// </summary>
public sealed class Templates
{
    /// <summary>What a theme doesn't have of its own looks as in this one.</summary>
    public const string DefaultTheme = "Skeuomorphic";

    const string Variants = "Windows";

    readonly Dictionary<string, Template> known = [];

    public Templates() => UGUIDynamicPlacementManager.Register(this);

    /// <summary>In this theme, the popup is furnished otherwise than its own <c>Build</c> says.</summary>
    public void AddVariant<T>(Themes theme, Action<T, Ui> build) where T : Popup, new() =>
        Add(Variants, Popup.Template(build), $"{theme}");

    /// <summary>Whoever asks for the one popup gets the other.</summary>
    public void AddVariant<T, TVariant>() where T : Popup where TVariant : T, new() =>
        Add(Variants, Popup.Template<TVariant>((popup, ui) => popup.Build(ui)) with { Name = typeof(T).Name });

    /// <summary>How a popup of this type is made in the current theme.</summary>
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
