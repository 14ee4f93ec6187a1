/*
 * Checks the message popup and the notice that flies out: which taps close them, in which order
 * their callbacks run, and how a collected reward reaches its balance. Each test sets up a
 * message, waits for Opening, taps or presses a key, and waits for Closing before it looks at
 * Shown. Callbacks made by Tell write into the list told, so the order of events can be compared
 * afterwards. The bool that a callback returns decides whether the message closes.
 */
using System.Numerics;

namespace Glyphora.Client.Tests;

public class MessagePopupTests : WindowFixture
{
    readonly List<string> told = [];

    IEnumerable<PushButton> Answers => Stage.Scenes.FindAll<PushButton>();

    [Fact]
    public void An_answer_may_keep_the_message_open()
    {
        var popup = Windows.ShowUGUIMonolith<TZMessagePopup>()!;
        popup.SetupMessage(
            "", "Try again?", [true, true], ["YES", "NO"],
            buttonCallbacks: [Tell("again", closes: false), Tell("enough", closes: true)],
            onClose: () => told.Add("closed"));
        Seconds(Opening);
        Assert.Empty(Stage.Scenes.FindAll<Ribbon>());
        Assert.Empty(Stage.Scenes.FindAll<CloseButton>());

        // The first answer returns false, so it can be tapped twice and is told twice. The second
        // returns true, and onClose runs after it: again, again, enough, closed.
        Tap(Answers.First());
        Tap(Answers.First());
        Seconds(Closing);
        Assert.Equal("TZMessagePopup", Shown);
        Tap(Answers.Last());
        Seconds(Closing);
        Assert.Equal("again, again, enough, closed", string.Join(", ", told));
        Assert.Equal("", Shown);
        Assert.Empty(Warnings);
    }

    /// <summary>
    /// A tap beside closes the message only in the rows with neither a lone question nor a reward.
    /// The first row is a question too, but has a close button and so may be left.
    /// </summary>
    [Theory]
    [InlineData(true, true, -1, true)]
    [InlineData(false, false, -1, true)]
    [InlineData(false, true, -1, false)] // a question needs its answer
    [InlineData(true, false, 50, false)] // and a reward is collected
    public void A_tap_beside_closes_it_where_nothing_is_lost(bool hasClose, bool isQuestion, int reward, bool closes)
    {
        Windows.ShowUGUIMonolith<TZMessagePopup>()!.SetupMessage(
            "HELLO", "Good day.", [true, isQuestion], ["YES", "NO"], hasClose, collectAmount: reward);
        Seconds(0.2);
        // This early tap must not close the message, and it prolongs the time in which taps beside
        // are ignored; hence the extra 0.7 seconds below.
        Tap(new Vector2(0, -800)); // the rest of a double click
        Seconds(Opening + 0.7); // who clicked so early waits longer
        // Taps on the text and on the ribbon land on the message itself, so they must leave it
        // open in every row.
        Tap(Stage.Scenes.FindAll<Label>().Single(label => label.Text == "Good day."));
        Tap(Stage.Scenes.FindAll<Ribbon>().Single());
        Seconds(Closing);
        Assert.Equal("TZMessagePopup", Shown);

        Tap(new Vector2(0, -800));
        Seconds(Closing);
        Assert.Equal(closes, Shown == "");
    }

    [Fact]
    public void Escape_gives_the_only_answer()
    {
        var isTold = false;
        Windows.ShowUGUIMonolith<TZMessagePopup>()!.SetupInternetRequired([() => isTold = true]);
        Seconds(Opening);
        // The back key has to run the callback as a tap on the button would, and not merely close
        // the window.
        Stage.Input.Add(new(InputKind.Key, Key: Key.Back));
        Seconds(Closing);
        Assert.True(isTold);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void An_answer_may_lead_to_the_next_message()
    {
        // The callback opens the next message while the first is still up, then returns true to
        // close the first. The closing must not take the new message with it.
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

    /// <summary>
    /// The third value is how long the reward flies before its balance is read. Kinds without a
    /// balance show no view, so their text is empty and the answer follows almost at once.
    /// </summary>
    [Theory]
    [InlineData("credits", "250", 2.55)]
    [InlineData("hint_a", "50", 1.2)]
    [InlineData("gems", "", 0)] // this product shows none
    [InlineData("zoo_tiles", "", 0)]
    [InlineData("something new", "", 0)]
    public void A_reward_flies_to_its_balance_before_the_answer(string kind, string balance, double flight)
    {
        Windows.ShowUGUIMonolith<TZMessagePopup>()!.SetupMessage(
            "GIFT", "For you!", [true, false], ["COLLECT", "NULL"],
            buttonCallbacks: [Tell("collected", closes: true)], collectAmount: 50, collectType: kind);
        Seconds(Opening);
        Tap(Answers.Single());
        // The second tap must not collect again; Assert.Single on told would fail if it did.
        Tap(Answers.Single()); // in vain: the reward is on its way
        Seconds(flight);
        Assert.Equal(balance, Stage.Scenes.Find<CurrencyStatView>()?.Object.Find<Label>()?.Text ?? "");
        Seconds(0.3);
        Assert.Equal("collected", Assert.Single(told));
        Seconds(Closing);
        Assert.Equal("", Shown);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Untouched, the notice still stands after 0.15 + 4.1 = 4.25 seconds and then goes. The other
    /// rows act by 1.15 seconds at the latest, so it is the event that sends it away and not its
    /// own time.
    /// </summary>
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
        Seconds(0.15 + after);
        Assert.Equal("TZMessageFlyout", Shown);

        // The notice's own button is pressed directly through OnPress, while a plain touch goes to
        // the window manager's object.
        if (what == "touch")
            Tap(Windows);
        else if (what == "touch the notice")
            Stage.Scenes.FindAll<Label>().Single().Object.Parent!.Get<Button>()!.OnPress(Stage.Input.Pointer);
        else if (what == "popups")
            _ = (Windows.ShowUGUIMonolith<First>(), Windows.ShowUGUIMonolith<Second>());
        else if (what == "level")
            game.OnBeforeComplete();
        Seconds(Closing);
        // Looks for the word Flyout and not for an empty string, because the popups row leaves its
        // two windows standing.
        Assert.DoesNotContain("Flyout", Shown);
        Assert.Equal("begins", Assert.Single(told));
        Assert.Empty(Warnings);
    }

    /// <summary>
    /// Builds a callback that notes its name when run and returns whether the message should close.
    /// </summary>
    Func<bool> Tell(string what, bool closes) => () =>
    {
        told.Add(what);
        return closes;
    };
}
