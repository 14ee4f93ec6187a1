
/*
 * Checks the windows that the server brings up, and the warning about a failed save.
 * ServerPopupTests passes version texts to UpdatePrompt through Offer and looks at whether a
 * prompt opens, stays or closes. UpdatePrompt compares a text with what came before, so the order
 * of the offers in a test matters. NoticeTests starts the whole application instead and lets
 * notices wait for their turn in the real lobby.
 */
namespace Glyphora.Client.Tests;

/// <summary>What the server makes the player read.</summary>
public class ServerPopupTests : WindowFixture
{
    static void Offer(string version, string store = "https://store.example/game") => UpdatePrompt.Init(new(new()
    {
        ["android_version_code"] = version, ["android_url"] = store,
    }));

    [Fact]
    public void A_new_version_is_offered_once()
    {
        Offer("2.0"); // the first text ever seen
        Offer("0.8"); // older than this one
        Offer("2.2 skip");
        // The version is newer, but a store address that is no web link keeps the prompt away.
        Offer("2.3", "file:///etc/passwd");
        Assert.False(Windows.HasQueuedWindows());

        // Lower than the 2.3 just before and still offered: the text is new and the version is
        // above the running one, which is enough.
        Offer("2.1");
        Seconds(Opening);
        Assert.Equal("TZUpdatePromptPopup", Shown);
        Windows.CloseCurrentWindow();
        Seconds(Closing);
        // The same text again opens nothing, since the player has already seen and closed it.
        Offer("2.1");
        Assert.False(Windows.HasQueuedWindows());
    }

    [Fact]
    public void A_version_that_is_withdrawn_is_offered_no_longer()
    {
        Offer("2.0");
        Offer("2.1");
        Seconds(Opening);
        // A version below the running one also closes the prompt that is already open for 2.1.
        Offer("0.8");
        Seconds(Closing);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void A_new_version_that_is_known_during_the_splash_is_offered_in_the_lobby()
    {
        Offer("2.0");
        Windows.Object.DestroyNow();
        // Nobody can show a window now, so this offer must not count as made. The same text has to
        // open the prompt as soon as the lobby has a window manager.
        Offer("2.1");
        var lobby = new SceneObject("Popups").Add<TZWindowManager>();
        Offer("2.1");
        Assert.True(lobby.HasQueuedWindows());
    }

    [Fact]
    public void A_version_that_is_needed_is_offered_every_time_and_cannot_be_refused()
    {
        Offer("2.0");
        for (var i = 0; i < 2; i++)
        {
            // The text is the same in both rounds, so without "force" the second would be passed
            // over.
            Offer("2.4 force");
            Seconds(Opening);
            Assert.Null(Windows.CurrentWindow!.Find<CloseButton>());
            // There is no close button, so the window has to be removed by force before the next
            // round.
            Windows.CloseAllWindows(forceKill: true);
        }
    }

    /// <summary>
    /// The open prompt has to close when the version is empty, when the text lacks "force" and when
    /// it says "skip". Going back to 2.0 doesn't open an ordinary offer in its place either.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("2.0")] // the text before
    [InlineData("2.5 skip")]
    public void A_version_that_is_needed_no_longer_holds_nobody_up(string version)
    {
        Offer("2.0");
        Offer("2.4 force");
        Seconds(Opening);
        Offer(version);
        Seconds(Closing);
        Assert.False(Windows.HasQueuedWindows());
    }
}

/// <summary>What the player has to know, in the game's own lobby.</summary>
public class NoticeTests : GameFixture
{
    static TZWindowManager Windows => TZWindowManager.Instance!;

    [Fact]
    public void Notices_wait_until_nobody_else_speaks_and_come_one_after_the_other()
    {
        Boot.Start(Stage);
        Until(() => WordApp.DeferredEventHasFired && TZWindowManager.Instance != null);
        // This window is the one that speaks: the notices arrive while it is open and have to wait
        // until it is closed.
        Windows.ShowUGUIMonolith<TZLanguageSelectPopup>();
        ServerHandler.Instance.ProcessMessages(Json.ReadObject("""
            {"notices": [
                {"msg": "<b>Hi", "ack": "OK", "loc": false}, {"msg": "update_upper", "ack": "OK", "loc": true}
            ]}
            """)!);
        NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnServerSync);
        Seconds(1);
        Windows.CloseCurrentWindow();

        foreach (var text in new[] { "<b>Hi", "UPDATE" })
        {
            // With loc false the text is shown as it was sent, tag included. With loc true it is a
            // key, so update_upper appears as UPDATE.
            Until(() => Stage.Scenes.FindAll<IText>().Any(label => label.Text == text));
            Seconds(1);
            Windows.CurrentWindow!.FindAll<Button>().First(button => button is PushButton).Click();
            Seconds(1);
        }

        // Pressing the button of a notice also takes it off the list, so it won't be shown again.
        Assert.Empty(ServerHandler.Instance.ParsedMessages);
        Assert.False(Windows.HasQueuedWindows());
    }

    [Fact]
    public void A_player_whose_progress_cannot_be_saved_is_told()
    {
        Boot.Start(Stage);
        Until(() => WordApp.DeferredEventHasFired && TZWindowManager.Instance != null);
        var obstacle = RefuseSaves();
        PrefsSerializationManager.SaveNow();
        Until(() => Stage.Scenes.FindAll<IText>().Any(label => label.Text.Contains("can't be saved")));
        // Cleared before the fixture ends, because Dispose waits for saves again and then deletes
        // the folder.
        obstacle.Delete();
    }
}
