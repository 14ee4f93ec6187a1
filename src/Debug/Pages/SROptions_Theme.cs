/*
 * Shows the current theme's name and swaps themes through App.ThemesHandler. Without a handler, a
 * notice replaces the name and the buttons do nothing.
 */
namespace Glyphora.Debug;

[Page("Themes Testing")]
public sealed class SROptions_Theme : VelmoraSROptionsParent<SROptions_Theme>
{
    [Option("Theme", "current:", -1)]
    public string CurrentTheme => App.ThemesHandler?.CurrentThemeName ?? "Themes not enabled for game.";

    [Option("Theme", "Skeumorphic", 1)]
    public void Theme_skeumorphic() => App.ThemesHandler?.SwapTheme(Themes.Skeuomorphic);

    /// <summary>Chooses the nut's theme, under the name that testers know.</summary>
    [Option("Theme", "Quillet", 1)]
    public void Theme_quillet() => App.ThemesHandler?.SwapTheme(Themes.Nut);
}
