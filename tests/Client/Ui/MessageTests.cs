/*
 * Checks how a message popup answers to its buttons and how a notice goes away. The tests show the
 * window, let Opening pass, act, and let Closing pass before reading Shown. Tell makes the
 * callbacks; they note their names in told and return whether the message closes, so one list
 * proves both the order and the number of calls. The fixture's lists of warnings must stay empty
 * where they are asked for.
 */
using Glyphora.Client.Ui;

namespace Glyphora.Client.Tests.Ui;

public class MessageTests : WindowFixture
{
    readonly List<string> told = [];

    IEnumerable<PushButton> Answers => Stage.Scenes.FindAll<PushButton>();

    [Fact]
    public void An_answer_may_keep_the_message_open()
    {
        var popup = Windows.ShowUGUIMonolith<TZMessagePopup>()!;
        // With no title and no close button wanted, neither a ribbon nor a close button may
        // appear; the two answers are the way out.
        popup.SetupMessage(
            "", "Try again?", [true, true], ["YES", "NO"],
            buttonCallbacks: [Tell("again", closes: false), Tell("enough", closes: true)],
            onClose: () => told.Add("closed"));
        Seconds(Opening);
        Assert.Empty(Stage.Scenes.FindAll<Ribbon>());
        Assert.Empty(Stage.Scenes.FindAll<CloseButton>());

        Tap(Answers.First());
        Tap(Answers.First());
        // Waiting a full Closing proves that the message stays, and is not just slow to leave.
        Seconds(Closing);
        Assert.Equal("TZMessagePopup", Shown);
        Tap(Answers.Last());
        Seconds(Closing);
        Assert.Equal("again, again, enough, closed", string.Join(", ", told));
        Assert.Equal("", Shown);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void An_answer_may_lead_to_the_next_message()
    {
        // The second message is asked for from inside the first one's callback, so both are of the
        // same type at the same moment. The ribbon read below must belong to the new one.
        Windows.ShowUGUIMonolith<TZMessagePopup>()!.SetupInternetRequired([() =>
        {
            Windows.ShowUGUIMonolith<TZMessagePopup>()!.SetupPurchaseFail();
            return true;
        }]);
        Seconds(Opening);
        Tap(Answers.Single());
        Seconds(Closing + Opening);
        Assert.Equal("PURCHASE FAILED", Stage.Scenes.FindAll<Ribbon>().Single().Text);
        Tap(Answers.Single());
        Seconds(Closing);
        Assert.Equal("", Shown);
    }

    [Theory]
    [InlineData(4.1, "nothing")]
    [InlineData(1, "touch")]
    [InlineData(0.3, "touch the notice")]
    [InlineData(0.4, "popups")]
    [InlineData(0.4, "level")]
    public void A_notice_leaves_by_itself_or_when_something_else_happens(double after, string what)
    {
        var flyouts = new SceneObject("Flyouts").Add<TZFlyoutManager>();
        var game = new SceneObject("Game").Add<MainController>();
        flyouts.ShowUGUIMonolith<TZMessageFlyout>()!.SetupMessage("Hello", 3, () => told.Add("begins"));
        // Each row checks that the notice is still there just before the event; otherwise its
        // absence afterwards would prove nothing.
        Seconds(0.15 + after);
        Assert.Equal("TZMessageFlyout", Shown);

        if (what == "touch")
            Tap(Windows);
        else if (what == "touch the notice")
            Stage.Scenes.FindAll<Label>().Single().Object.Parent!.Get<Button>()!.OnPress(Stage.Input.Pointer);
        else if (what == "popups")
            _ = (Windows.ShowUGUIMonolith<First>(), Windows.ShowUGUIMonolith<Second>());
        else if (what == "level")
            game.OnBeforeComplete();
        Seconds(Closing);
        Assert.DoesNotContain("Flyout", Shown);
        // The callback given to SetupMessage runs once, however the notice comes to leave.
        Assert.Equal("begins", Assert.Single(told));
        Assert.Empty(Warnings);
    }

    Func<bool> Tell(string what, bool closes) => () =>
    {
        told.Add(what);
        return closes;
    };
}
