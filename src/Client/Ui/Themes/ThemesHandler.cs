using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The themes of all products. This product has two of them.</summary>
public enum Themes
{
    None,
    Skeuomorphic,
    Neon,
    Photoreal,
    Linear,
    Flat,
    Nut,
    BestBlocks,
}

/// <summary>A theme with its colours.</summary>
public sealed record UITheme(Themes ThemeType, Skin Skin)
{
    /// <summary>The product's themes. The first is used until the player chooses another.</summary>
    public static IReadOnlyList<UITheme> All =>
        [.. Shared.Prepend(Product.Current.Theme).DistinctBy(theme => theme.ThemeType)];

    static UITheme[] Shared => [new(Themes.Skeuomorphic, Skins.Orchard), new(Themes.Nut, Skins.Nut)];
}

/// <summary>Knows the current theme of the game, and stores it.</summary>
public sealed class ThemesHandler : Component
{
    const string pref_theme_key = "chosen_theme";

    public UITheme CurrentTheme { get; private set; } = UITheme.All[0];

    /// <summary>The last part of the names of scenes and templates that are made for this theme alone.</summary>
    public string CurrentThemeName => CurrentTheme.ThemeType == Themes.None ? "" : $"{CurrentTheme.ThemeType}";

    /// <summary>Changes the theme of the whole game.</summary>
    public void SwapTheme(Themes swapTo)
    {
        if (UITheme.All.FirstOrDefault(theme => theme.ThemeType == swapTo) is not { } next)
        {
            Log.Error($"ThemesHandler.SwapTheme(). Could not find theme: {swapTo}");
            return;
        }

        Wear(next);
        Stage.Settings.SetString(pref_theme_key, $"{swapTo}");
        App.GetBehavior().MetaGameBehavior.ReloadScene(fadeOut: true);
        Bus.Post(this, Notifications.Notification_OnThemeChanged);
    }

    /// <summary>Reads the stored theme. One that no longer exists is replaced by the first.</summary>
    protected override void OnCreate()
    {
        var chosen = Stage.Settings.GetString(pref_theme_key);
        Wear(UITheme.All.FirstOrDefault(theme => $"{theme.ThemeType}" == chosen) ?? UITheme.All[0]);
    }

    void Wear(UITheme theme)
    {
        CurrentTheme = theme;
        Theme.Wear(theme.Skin);
        Theme.WearStyle();
    }
}
