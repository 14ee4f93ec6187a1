/*
 * Plays a short level, opens the feature menu from it by touch and checks what stands there, what
 * answers and which window follows. Entries are put into the static FeatureMenu before Pause
 * starts the level and opens the menu, since the tests look for them in the menu as it opens.
 * Press then drives the menu by button name, and Shown and Items read the result back from the
 * stage.
 */
namespace Glyphora.Client.Tests;

public sealed class FeatureMenuTests : BoardFixture
{
    static TZFeatureMenu Menu => Stage.Current.Scenes.Find<TZFeatureMenu>()!;

    /// <summary>
    /// Joins the names of the windows found, so equality with one name also proves that no second
    /// window is there.
    /// </summary>
    string Shown => string.Join(' ', Stage.Scenes.FindAll<VLMWindow>().Select(window => window.Object.Name));

    List<FeatureMenuItem> Items => [.. Stage.Scenes.FindAll<FeatureMenuItem>()];

    [Fact]
    public void Items_stand_in_their_order_once_and_only_open_ones_answer()
    {
        var tapped = new List<string>();
        FeatureMenu.Replace(MenuEntry.Tournaments, _ => null);
        FeatureMenu.Replace(MenuEntry.AdControl, _ => throw new InvalidOperationException("on purpose"));
        FeatureMenu.Replace(MenuEntry.Pets, _ => new("fox", "Pets", () => tapped.Add("pets"))
        {
            FeatureActionable = true,
        });
        // League is put in after Pets yet expected before it, so the order comes from the menu and
        // not from these calls.
        FeatureMenu.Replace(MenuEntry.League, _ => new("castle", "The League", () => tapped.Add("league"))
        {
            Enabled = false, FeatureUnlockLevel = 31, FeatureActionable = true,
        });
        FeatureMenu.Add(MenuEntry.Pets, _ => null);
        ExpectErrors("AdControl could not be put", "Pets was added to the feature menu twice");
        Pause();
        // The window outlives its closing, so opening it again could fill it twice; the count of
        // distinct texts below would show that.
        Menu.Get<VLMWindow>()!.DontDestroyOnDisable = true;
        Menu.Close();
        Seconds(0.5);
        App.GetBehavior().MetaGameBehavior.OpenPauseMenu();
        Seconds(1);

        // League has FeatureActionable set but is not enabled, so it shows its level and no badge.
        Assert.Equal(
            [("THE LEAGUE", "LVL 31", false), ("PETS", "", true)],
            Items.Take(2).Select(item => (item.Text, item.LevelText, item.HasBadge)));
        Assert.Equal(Items.Count, Items.DistinctBy(item => item.Text).Count());
        Press("League");
        Press("Pets");
        Assert.Equal(["pets"], tapped);
    }

    [Fact]
    public void Without_a_network_a_message_takes_its_place_for_a_moment()
    {
        var closed = 0;
        FeatureMenu.Replace(MenuEntry.League, menu => new("castle", "The League", () => menu.HasNoInternet()));
        Pause();
        Menu.OnNonHomeCloseAction = () => closed++;
        Press("League");
        Assert.Equal("TZMessagePopup", Shown);
        Stage.Scenes.Find<TZMessagePopup>()!.OnDialogClick(0);
        Seconds(1);
        // Answering the message brings the menu back without running its close action; closing the
        // menu itself runs it once.
        Assert.Equal(("TZFeatureMenu", 0), (Shown, closed));
        Press("Close");
        Assert.Equal(("", 1), (Shown, closed));
    }

    [Fact]
    public void The_window_after_the_level_waits_until_the_menu_is_closed_and_goes_with_the_way_home()
    {
        Stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        Play("CATSR", "CAT");
        Sweep("CAT");
        Until(() => Stage.Scenes.Find<LevelCompletePopup>()?.Object.FindChild("Menu") != null);
        Seconds(0.5);
        // Each row starts from the window that the row before left, so the order matters.
        foreach (var (button, next) in new[]
        {
            ("Menu", "TZFeatureMenu"), ("settings_upper", "TZSettingsMiniPopup"), ("Close", "TZFeatureMenu"),
            ("Close", "LevelCompletePopup"), ("Menu", "TZFeatureMenu"), ("home_upper", ""),
        })
        {
            Press(button);
            Assert.Equal(next, Shown);
        }

        Assert.Equal(SceneType.Lobby, SceneDictator.GetActiveSceneType());
    }

    void Pause()
    {
        Play("CATSR", "CAT");
        App.GetBehavior().MetaGameBehavior.OpenPauseMenu();
        Seconds(1);
    }

    void Press(string name)
    {
        // Takes the first window found and the first button of that name, and throws if there is
        // none.
        var button = Stage.Scenes.Find<VLMWindow>()!.Object.FindAll<Button>().First(found => found.Object.Name == name);
        Touch(Stage.Screen.ToPixels(button.Object.ToWorld.Translation));
        Seconds(1.5);
    }
}
