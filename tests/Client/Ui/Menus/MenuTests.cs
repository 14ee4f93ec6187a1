/*
 * Walks through the pause menu, the settings behind it and the buttons that open windows or start
 * a level. The tests open popups through the fixture's window manager, wait for the Opening or
 * Closing time, and compare the tiles or the name of the window left standing. Where the game
 * would hear from a shop, a server or a sign-in, the tests raise the event or post the
 * notification themselves. StandIns is put in place first where a test needs windows or tasks that
 * are otherwise absent.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class MenuTests : WindowFixture
{
    /// <summary>What the player reads on the tiles, a row a line.</summary>
    string Tiles => string.Join(" / ", Stage.Scenes.FindAll<MenuTile>()
        .GroupBy(tile => tile.Object.Parent).Select(row => string.Join(" ", row.Select(tile => tile.Text))));

    [Fact]
    public void The_menu_shows_what_there_is()
    {
        // Nothing optional has been put in place yet, so two tiles are left.
        Windows.ShowUGUIMonolith<TZMenuPopup>();
        Seconds(Opening);
        Assert.Equal("SETTINGS QUIT", Tiles);
        Close<TZMenuPopup>();

        // This must come before the popup is opened again, as the longer list of tiles is read
        // from that new opening.
        StandIns.PutInPlace();
        App.Player.Level = 200;
        SettingsHandler.Instance.OnServerUpdate([]); // a tuning that says nothing of ads has them on
        Windows.ShowUGUIMonolith<TZMenuPopup>();
        Seconds(Opening);
        Assert.Equal("SETTINGS DIFFICULTY LIBRARY / MY BOOKS STORE AD CONTROL / HELP QUIT", Tiles);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Settings_lead_back_to_the_menu_whatever_way_the_player_takes()
    {
        Windows.ShowUGUIMonolith<TZMenuPopup>();
        Seconds(Opening);
        Tap(Tile("SETTINGS"));
        Seconds(Closing + Opening);
        Assert.Equal("TZSettingsMiniPopup", Shown);

        Tap(Stage.Scenes.FindAll<PushButton>().Single(button => button.Text == "LANGUAGE"));
        Seconds(Closing + Opening);
        Assert.Equal("TZLanguageSelectPopup", Shown);

        // Closing goes back one window at a time: from the languages to the settings, to the menu,
        // and then to nothing.
        foreach (var next in new[] { "TZSettingsMiniPopup", "TZMenuPopup", "" })
        {
            Tap(Stage.Scenes.FindAll<CloseButton>().Single());
            Seconds(Closing + Opening);
            Assert.Equal(next, Shown);
        }

        Assert.Empty(Errors);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void A_purchase_that_removes_ads_ends_the_settings()
    {
        Windows.ShowUGUIMonolith<TZSettingsMiniPopup>();
        Seconds(Opening);
        // An ordinary product must leave RemovedAds alone; the product that removes ads sets it
        // and closes the popup without a tap.
        PurchasesHandler.Current.OnPurchaseCompleted.Raise(new() { Id = "coins_1" });
        Assert.False(App.Player.RemovedAds);
        PurchasesHandler.Current.OnPurchaseCompleted.Raise(new() { Id = "remove_ads" });
        Seconds(Closing);
        Assert.True(App.Player is { RemovedAds: true, RestoredTransactions: true });
        Assert.Equal("", Shown);
    }

    [Fact]
    public void The_first_sign_in_earns_coins_once()
    {
        StandIns.PutInPlace();
        Windows.ShowUGUIMonolith<TZSettingsPopup>();
        Seconds(Opening);
        FacebookPlugin.IsLoggedIn = true;
        // The same update arrives twice while the player stays signed in. A reward paid for each
        // update would leave more than 700.
        for (var i = 0; i < 2; i++)
            NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnFacebookPluginUpdate);
        Assert.Equal(700, App.Player.Credits);
    }

    [Fact]
    public void A_button_can_put_another_popup_in_the_place_of_its_own()
    {
        var first = Windows.ShowUGUIMonolith<First>()!;
        Windows.ShowUGUIMonolith<Second>();
        Seconds(Opening);
        // The button and its toggle share one object, and a frame passes before the click so that
        // both can start. SelfWindow names First, although Second was opened after it.
        var place = new SceneObject("Button", first.Object) { Size = new(100) };
        var button = place.Add<Button>();
        place.Add(new ButtonWindowToggle
        {
            ToggleWindow = TZWindowPool.LANGUAGE_SELECT, SelfWindow = first.Object, CloseSelf = true,
        });
        Frames(1);
        button.Click();
        Seconds(Closing + Opening);
        // One name alone proves that neither First nor Second is still shown beside the new popup.
        Assert.Equal("TZLanguageSelectPopup", Shown);
    }

    /// <summary>
    /// Level 1 reads as a plain PLAY, while later levels carry their number.
    /// </summary>
    [Theory]
    [InlineData(1, "PLAY")]
    [InlineData(57, "LEVEL 57")]
    [InlineData(1234, "LEVEL 1234")]
    public void The_play_button_says_which_level_comes(int level, string text)
    {
        App.Player.Level = level;
        var place = new SceneObject("Play") { Size = new(600, 200) };
        var sign = place.Add(new PlaySign());
        var play = place.Add(new ButtonPlayGame { ButtonLabel = sign });
        Frames(1);
        Assert.Equal(text, sign.Text);

        // The sign is compared again after the sync notification, which makes it read the level
        // anew: 57 becomes 99.
        App.Player.Level = 99;
        NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnServerSync);
        Assert.Equal("LEVEL 99", sign.Text);

        // A text set by hand must outlast a change of language, which would otherwise write LEVEL
        // 99 again.
        play.OverridePlayText("GO");
        NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnLocalize);
        Assert.Equal("GO", sign.Text);
    }

    /// <summary>
    /// Throws if no tile or more than one has this text, so a doubled tile fails the test too.
    /// </summary>
    MenuTile Tile(string text) => Stage.Scenes.FindAll<MenuTile>().Single(tile => tile.Text == text);

    void Close<T>() where T : Popup
    {
        Stage.Scenes.Find<T>()!.Close();
        Seconds(Closing);
    }
}
