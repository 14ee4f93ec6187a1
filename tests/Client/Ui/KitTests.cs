/*
 * Tries the parts that windows are built from: countdowns, lists, tabs, prize bars, buttons and
 * texts. Open builds a window from a lambda, turns it on and lets it settle. Callbacks write into
 * the shared list `told`, which thus shows what happened, how often and in what order, and Seen
 * gives the texts on the stage. Pass moves the game's clock in one leap, while Seconds and Frames
 * let the stage run.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

public sealed class KitTests : WindowFixture
{
    /// <summary>
    /// xUnit makes a new instance for each test, so it starts empty.
    /// </summary>
    readonly List<string> told = [];

    public KitTests() => new SceneObject("Audio").Add<TZAudioController>();

    /// <summary>
    /// The number in a name is also its index: Find(500) gives the row of "Player 500".
    /// </summary>
    static string[] Names => [.. Enumerable.Range(0, 1000).Select(number => $"Player {number}")];

    string[] Seen => [.. Stage.Scenes.FindAll<IText>().Select(text => text.Text)];

    /// <summary>
    /// The two largest units are shown and the rest is dropped: 28 h 59 min 59 s is "1d 4h". Parts
    /// of a second round up, so 0.2 is "00:01", and what is below zero stays at "00:00".
    /// </summary>
    [Theory]
    [InlineData(28 * 3600 + 3599, "1d 4h", false)]
    [InlineData(24 * 3600 - 1, "23h 59m", false)]
    [InlineData(3599, "59:59", false)]
    [InlineData(0.2, "00:01", true)]
    [InlineData(-5, "00:00", true)]
    public void A_countdown_says_what_is_left(double seconds, string text, bool isLate)
    {
        var pill = Open(ui => ui.Card(card => card.Countdown(out _, () => TimeSpan.FromSeconds(seconds))))
            .Find<ClockPill>()!;
        Assert.Equal((text, isLate), (pill.Text, pill.IsLate));
    }

    [Fact]
    public void A_countdown_rests_without_allocating_and_tells_each_end_once()
    {
        Countdown countdown = null!;
        Open(ui => ui.Card(card => card.Countdown(out countdown, ended: () => told.Add("ended"))));
        // The 100 seconds that pass below take 30.5 hours to about 30 h 28 min, which is still "1d
        // 6h", so no new text is due. The lambda reads the variable, so a later change of `end`
        // reaches the countdown.
        var end = DateTimeCheat.ServerNow.AddHours(30.5);
        countdown.Left = () => end - DateTimeCheat.ServerNow;
        Seconds(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(["1d 6h"], Seen);
        Assert.Empty(told);

        Pass(TimeSpan.FromDays(2));
        Seconds(2);
        Assert.Equal(["ended"], told);

        // A new end in the future arms the countdown again, so it tells a second end.
        end = DateTimeCheat.ServerNow.AddSeconds(3);
        countdown.Wording = left => $"in {left.Seconds}";
        Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(["in 2"], Seen);
        Pass(TimeSpan.FromSeconds(2));
        Assert.Equal(["ended", "ended"], told);
    }

    [Fact]
    public void A_long_list_has_few_rows_and_keeps_the_pinned_one_in_view()
    {
        RowList<string> list = null!;
        var window = Open(ui => ui.List(card =>
        {
            card.List(out list, () => new NameRow(told), pinned: name => name == "Player 500");
            list.Show(Names);
        }));
        var (view, own) = (list.View.Object, list.View.Find(500)!);
        Assert.Contains("Player 0", Seen);
        // Row 500 is far below the first rows, so it is held at the lower edge of the view, whose
        // middle is y 0. After the wheel has gone past it, it is held at the upper edge.
        Assert.InRange(view.FromWorld(own.ToWorld.Translation).Y, -view.Height / 2 + 60, -view.Height / 2 + 100);

        Stage.Input.Add(new(InputKind.Wheel, Stage.Screen.ToPixels(new(0, 100)), Amount: -600));
        Seconds(2);
        Assert.DoesNotContain("Player 0", Seen);
        Assert.InRange(view.FromWorld(own.ToWorld.Translation).Y, view.Height / 2 - 100, view.Height / 2 - 60);
        // Rows are used again: a thousand names need at most 16 of them, those that are switched
        // off included.
        Assert.InRange(window.FindAll<NameRow>(evenInactive: true).Count(), 10, 16);

        // A row that is used again acts for its new item, and the pinned one lies above those that pass.
        Tap(list.View.Find(800)!.Find<PushButton>()!);
        Tap(own.Find<PushButton>()!);
        Assert.Equal(["Player 800", "Player 500"], told);

        // The height with a full list. One row makes the view shrink to its content, and a failure
        // brings this height back.
        var tall = view.Height;
        list.Show(["Alone"]);
        Frames(1);
        Assert.Equal(["Alone", "GO"], Seen);
        Assert.Equal(list.View.Content.Height, view.Height); // and the card is no higher than it need be

        list.ShowFailed(retry: null);
        Frames(1);
        Assert.Equal(tall, view.Height);
    }

    [Fact]
    public void A_list_can_be_sent_to_a_row_before_it_opens()
    {
        RowList<string> list = null!;
        Open(ui => ui.List(card =>
        {
            card.List(out list, () => new NameRow(told));
            list.Show(Names);
            // Called while the window is still off, since Open turns it on after building. Row 300
            // must nevertheless be in the middle at the end.
            list.View.ScrollTo(300, atOnce: true);
        }));
        Assert.Equal(0, list.View.Object.FromWorld(list.View.Find(300)!.ToWorld.Translation).Y, 1f);
    }

    [Fact]
    public void A_list_loads_fails_tries_again_and_drops_late_answers()
    {
        RowList<string> list = null!;
        var window = Open(ui => ui.List(card => card.List(out list, () => new NameRow(told), empty: "Nobody")));
        // Keeps the callback of each load, so that the test can answer late or out of order: 0 is
        // the first load, 1 the retry, 2 and 3 the later ones.
        var answers = new List<Action<IReadOnlyList<string>?>>();
        list.Load(answers.Add);
        // Null stands for a failure, an empty list for an answer without items.
        answers[0](null);
        Frames(1);
        Assert.Equal(ListState.Failed, list.State);

        // The button offered after a failure calls the same loader again, hence the second entry
        // in `answers`.
        Tap(window.Find<PushButton>()!);
        Assert.Equal((ListState.Loading, 2), (list.State, answers.Count));
        Assert.Empty(Seen);

        list.Load(answers.Add);
        // The newest load is answered first; the older answer comes after it and must not replace
        // "Nobody".
        answers[2]([]);
        answers[1](["Late"]);
        Frames(1);
        Assert.Equal(["Nobody"], Seen);

        list.Load(answers.Add);
        window.DestroyNow();
        answers[3](Names);
        Assert.Empty(list.Items);
    }

    [Fact]
    public void A_tab_is_told_once_when_it_opens()
    {
        var window = Open(ui => ui.Card(card => card.Tabs(out _, ["One", "Two"], tab => told.Add($"{tab}"))));
        Assert.Equal(["One", "Two"], Seen);

        // The last button is the tab with index 1. Neither the tab that is open from the start nor
        // a second tap on an open one is told.
        Tap(window.FindAll<Button>().Last());
        Tap(window.FindAll<Button>().Last());
        Assert.Equal(["1"], told);
    }

    [Fact]
    public void A_bar_fills_from_prize_to_prize_and_tells_of_those_it_passes()
    {
        PrizeBar bar = null!;
        var fill = Open(ui => ui.Card(card => card
            .PrizeBar(out bar, new(10, "coin", "25"), new(20, "gift"), new(500, "gift"), new(900, "chest/closed"))))
            .Find<ProgressBar>()!;
        bar.Reached += prize => told.Add($"{prize}");
        bar.Score = 15;
        // Prizes stand at equal distances whatever their scores: 15 is halfway from the first (10)
        // to the second (20), so 1.5 of 4 steps. Setting Score passes the first prize without
        // telling it.
        Assert.Equal(1.5f / 4, fill.Fill);

        bar.FillTo(500);
        Seconds(1);
        Assert.Equal(3f / 4, fill.Fill);
        Assert.Equal(["1", "2"], told);

        // Taking the prizes away during the filling empties the bar and tells nothing more.
        bar.FillTo(2000);
        bar.Prizes = [];
        Seconds(1);
        Assert.Equal((0, 2), (fill.Fill, told.Count));
        Assert.Empty(Seen);
    }

    [Fact]
    public void A_button_spends_coins_and_leads_to_the_store_when_they_are_short()
    {
        CurrencyController.CreditBalance(500, "Test");
        // Leaves exactly 100 coins after paying, so that the price of 101 below is one too many.
        var price = CurrencyController.GetBalance() - 100;
        SpendButton button = null!;
        Open(ui => ui.Card(card => card
            .Spend(out button, price, "Test", () => told.Add("paid"), TrackerPurchasePoints.Pause_Store)));
        Seconds(1);
        Tap(button);
        Tap(button); // a double click pays once
        Assert.Equal(TrackerPurchasePoints.Unknown, PurchaseProxy.CurrentPurchasePoint);

        button.Price = 101;
        // A tap 0.4 seconds after a change of price is ignored; after another 0.4 seconds it
        // counts and, as coins are short, opens the store.
        Seconds(0.4);
        Tap(button); // nobody can have read the new price
        Assert.Equal(TrackerPurchasePoints.Unknown, PurchaseProxy.CurrentPurchasePoint);

        Seconds(0.4);
        Tap(button);
        Seconds(1);
        Assert.Equal(TrackerPurchasePoints.Pause_Store, PurchaseProxy.CurrentPurchasePoint);
        TZStoreController.StoreInstance!.Close();
        Seconds(1);
        Assert.True(button.Object.IsActive);
        Assert.Equal(["paid"], told);
        Assert.Equal(100, CurrencyController.GetBalance());
    }

    [Fact]
    public void A_golden_button_that_costs_nothing_works_at_once()
    {
        PushButton button = null!;
        Open(ui => ui.Card(card => card
            .Push(out button, Tone.Price, "", "MORNING", () => told.Add("played"), width: 660, picture: "sun")));
        Seconds(1);
        // Unlike a new price, a new label doesn't hold back the next tap.
        button.Text = "MORNING CHALLENGE";
        Tap(button);
        Assert.Equal(["played"], told);
    }

    [Theory]
    [InlineData("<size=900>Big</size>")]
    [InlineData("</b><<b>lt> <lt> <")]
    public void A_text_from_outside_is_drawn_as_it_is(string name)
    {
        // Literal takes the name as it is. Text reads tags, so the name has to go through
        // Markup.Escape there, while the <b> around it works and isn't seen.
        Open(ui => ui.Card(card => card.Literal(out _, name).Text(out _, "", $"<b>{Markup.Escape(name)}</b> won")));
        Assert.Equal([name, $"{name} won"], Seen);
    }

    SceneObject Open(Action<Ui> build)
    {
        // Built while it is off, so that `build` can fill and scroll lists before anything shows.
        var window = new SceneObject("Window", active: false) { Size = new(1080, 1920) };
        build(new(window));
        window.IsOn = true;
        Frames(2);
        return window;
    }

    void Pass(TimeSpan time)
    {
        Today.Now += time;
        Frames(1);
    }

    sealed class NameRow(List<string> told) : ListRow<string>
    {
        Label name = null!;

        /// <summary>
        /// Item is read at the tap, not here, so a row that has been given another item tells the
        /// new one.
        /// </summary>
        protected override void Build(Flow row) =>
            row.Literal(out name).Quiet(out _, "", "GO", () => told.Add(Item));

        protected override void Show(string item) => name.Text = item;
    }
}
