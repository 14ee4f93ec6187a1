/*
 * Checks that ThemesHandler wears the theme that the settings name, and that ThemedText restyles a
 * label.
 */
using Glyphora.Client.Painters;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class ThemeTests : GameFixture
{
    [Fact]
    public void The_chosen_theme_is_worn_and_remembered()
    {
        ExpectErrors("There is no scene"); // it would be built anew
        var themes = new SceneObject("App").Add<ThemesHandler>();
        Assert.Equal(("Skeuomorphic", Skins.Orchard), (themes.CurrentThemeName, Theme.Skin));

        // A theme that can't be worn is reported by its name, and the skin stays as it was.
        themes.SwapTheme(Themes.Neon);
        Assert.Contains("Neon", Assert.Single(Errors));
        Assert.Equal(Skins.Orchard, Theme.Skin);

        themes.SwapTheme(Themes.Nut);
        Assert.Equal(Skins.Nut, Theme.Skin);
        // The choice has to be saved before the restart, since the new handler knows it only from
        // the settings.
        Stage.Settings.Save();

        Restart();
        themes = new SceneObject("App").Add<ThemesHandler>();
        Assert.Equal(("Nut", Skins.Nut), (themes.CurrentThemeName, Theme.Skin));
    }

    [Fact]
    public void A_theme_that_is_gone_gives_way_to_the_first()
    {
        Stage.Settings.SetString("chosen_theme", "BestBlocks");
        Assert.Equal("Skeuomorphic", new SceneObject("App").Add<ThemesHandler>().CurrentThemeName);
    }

    [Fact]
    public void A_text_changes_its_style_and_keeps_its_size()
    {
        var place = new SceneObject("Tab");
        var label = place.Add(new Label("Club", Theme.Skin.Note));
        // The new style asks for 60, but the label stays at 34 and takes only the rest, such as
        // the colour.
        place.Add<ThemedText>().ApplyThemeTextSettings(Theme.Skin.OnDark(60));
        Assert.Equal((34, Theme.Skin.Chalk), (label.Style.Size, label.Style.Color));
    }
}
