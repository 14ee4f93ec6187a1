/*
 * Puts popups through a whole life in the queue of a TZWindowManager: asked for, shown, closed,
 * destroyed, asked for again. The tests call the fixture's Windows, let time pass with Seconds or
 * Frames, and then compare Shown, the names of the windows that can be seen, with what the queue
 * should have let through. A request takes effect only as frames run, so the waits of Opening and
 * Closing are part of what is checked. Errors and Warnings collect what was logged meanwhile, and
 * several tests end by demanding that they are empty. The later tests add a second area, a store
 * and theme variants beside the main manager.
 */
namespace Glyphora.Client.Tests;

public class WindowManagerTests : WindowFixture
{
    [Fact]
    public void Popups_come_one_after_the_other()
    {
        var told = new List<string>();
        // The name is read inside the handler, so CurrentWindow must already be the new window
        // when the event is raised.
        Windows.OnWindowOpened += exclusive => told.Add($"{Windows.CurrentWindow!.Name} {exclusive}");
        Windows.OnWindowClosed += () => told.Add("closed");

        var first = Windows.ShowUGUIMonolith<First>()!;
        var second = Windows.ShowUGUIMonolith<Second>()!;
        // First is already current, so asking again hands back the same instance, even with
        // showNext.
        Assert.Same(first, Windows.ShowUGUIMonolith<First>(showNext: true));
        // Third is new and goes ahead of Second, which makes the order First, Third, Second.
        var third = Windows.ShowUGUIMonolith<Third>(showNext: true)!;
        Assert.Same(second, Windows.ShowUGUIMonolith<Second>(showNext: true)); // a request moves nobody
        Assert.Equal(3, Windows.GetActiveAndQueuedWindowCount());
        Assert.True(Windows.ShowingWindow<First>() && !Windows.ShowingWindow<Second>());
        Assert.Same(second, Windows.IsWindowInQueue<Second>());

        // Runs through the popups in the order of the queue. A turn starts when the one before has
        // just gone, so the name must still be missing, and it must be there one Opening later.
        foreach (var (popup, name) in new (Popup, string)[] { (first, "First"), (third, "Third"), (second, "Second") })
        {
            Assert.DoesNotContain(name, Shown);
            Seconds(Opening);
            Assert.Equal(name, Shown);
            popup.Close();
            popup.Close(); // closing twice is closing once
            Seconds(Closing);
            Assert.True(popup.IsDestroyed);
        }

        // One "closed" per popup shows that the second Close raised no event of its own.
        Assert.Equal("First False, closed, Third False, closed, Second False, closed", string.Join(", ", told));
        Assert.False(Windows.HasQueuedWindows());
        Assert.NotSame(first, Windows.ShowUGUIMonolith<First>());
        Assert.Empty(Errors);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void A_popup_appears_while_the_game_stands_still()
    {
        // At scale 0 the game's clock stands still, so waiting and growing have to run on real
        // time.
        Stage.Clock.Scale = 0;
        var popup = Windows.ShowUGUIMonolith<First>()!;
        popup.Close(); // it isn't there yet, so nothing happens
        Seconds(0.1);
        Assert.Equal("", Shown);
        // 0.1 and 0.45 make up the 0.55 of Opening, so the early Close has neither removed nor
        // delayed the popup.
        Seconds(0.45);
        Assert.Equal("First", Shown);
        Assert.Equal((1, 1), (popup.Object.Scale.X, popup.Get<Group>()!.Alpha));
    }

    [Fact]
    public void A_popup_that_is_asked_for_while_it_closes_comes_again()
    {
        var first = Windows.ShowUGUIMonolith<First>()!;
        Seconds(Opening);
        first.Close();
        // Three frames are far less than Closing, so the first popup is still on its way out when
        // the next request comes. That request must not get the dying instance back.
        Frames(3);
        var again = Windows.ShowUGUIMonolith<First>()!;
        Assert.NotSame(first, again);
        Seconds(Closing + Opening);
        Assert.Equal((true, "First"), (first.IsDestroyed, Shown));

        again.Close();
        Seconds(Closing);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_popup_that_is_kept_is_always_the_same()
    {
        var kept = Windows.ShowUGUIMonolith<Kept>()!;
        Seconds(Opening);
        // Three moments to ask again: while the window leaves, after it has left, and from its own
        // closing callback. The callback is set after Close was called, so it has to be read when
        // the closing ends, not when it begins.
        foreach (var ask in new Action[]
        {
            () => AskAfter(0.05), // during its farewell
            () => AskAfter(Closing),
            () => kept.Get<VLMWindow>()!.ActionOnClose = () => Windows.ShowUGUIMonolith<Kept>(),
        })
        {
            kept.Close();
            ask();
            Seconds(Closing);
            // The popup is already current or queued by now, so this must not add a second entry,
            // which the count of 1 below confirms.
            Windows.ShowUGUIMonolith<Kept>(); // once more, before or after it appears
            Seconds(Opening);
            Assert.Equal("Kept", Shown);
            Assert.Equal(1, Windows.GetActiveAndQueuedWindowCount());
        }

        Assert.Empty(Errors);

        // Kept sets DontDestroyOnDisable, so the instance outlives its closing and has to be
        // handed out again.
        void AskAfter(double seconds)
        {
            Seconds(seconds);
            Assert.Same(kept, Windows.ShowUGUIMonolith<Kept>());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_all_were_closed_a_new_one_comes(bool forceKill)
    {
        // The first round closes a popup that stands still, the second one that was asked for 0.1
        // seconds ago and can't be seen yet.
        foreach (var isOpen in new[] { true, false })
        {
            var old = Windows.ShowUGUIMonolith<First>()!;
            Windows.ShowUGUIMonolith<Second>();
            Seconds(isOpen ? Opening : 0.1);
            Windows.CloseAllWindows(forceKill);
            // The manager forgets its current window and its queue within the call, even if a
            // window is still to be seen leaving.
            Assert.Equal((false, null), (Windows.HasQueuedWindows(), Windows.CurrentWindow));
            // Only a window that was open and isn't killed still plays its farewell. In the other
            // three cases nothing is visible right away.
            Assert.Equal(isOpen && !forceKill ? "First" : "", Shown);

            var next = Windows.ShowUGUIMonolith<Third>()!;
            // Long enough for the old window to leave and then for Third to open, in case the one
            // waits for the other.
            Seconds(Closing + Opening);
            Assert.Equal((true, "Third"), (old.IsDestroyed, Shown));
            next.Close();
            Seconds(Closing);
        }

        Assert.Empty(Errors);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void A_popup_that_was_destroyed_keeps_nobody_waiting()
    {
        var first = Windows.ShowUGUIMonolith<First>()!;
        // Destroyed while it waits in the queue, so the manager has to skip it when its turn
        // comes.
        Windows.ShowUGUIMonolith<Second>()!.Object.Destroy();
        Windows.ShowUGUIMonolith<Third>();
        first.Object.Destroy(); // before it appeared
        Seconds(Opening + 0.15);
        Assert.Equal("Third", Shown);

        // Destroyed without Close, so no farewell reports the end. The manager has to notice by
        // itself that its place is free.
        Windows.CurrentWindow!.Destroy();
        Windows.ShowUGUIMonolith<First>();
        Seconds(Opening);
        Assert.Equal("First", Shown);
    }

    [Fact]
    public void A_popup_belongs_to_the_area_that_shows_it()
    {
        var flyouts = new SceneObject("Flyouts").Add<TZFlyoutManager>();
        var here = Windows.ShowUGUIMonolith<Kept>()!;
        var there = flyouts.ShowUGUIMonolith<Kept>()!;
        // Kept builds a TZWindow. That suits the main manager, while the flyout manager replaces
        // it by its own kind and warns, hence exactly one warning for two popups.
        Assert.Equal("Kept had a TZWindow instead of a TZFlyoutWindow", Assert.Single(Warnings));
        Assert.IsType<TZFlyoutWindow>(there.Get<VLMWindow>());

        Seconds(Opening);
        there.Close();
        Seconds(Closing);
        // The areas count separately: closing the flyout leaves the main manager's popup of the
        // same type alone.
        Assert.Equal((0, 1), (flyouts.GetActiveAndQueuedWindowCount(), Windows.GetActiveAndQueuedWindowCount()));

        // TapToCloseOnAwake is what gives this popup a Button on its own object.
        here.Get<Button>()!.Click(); // a tap anywhere
        Seconds(Closing);
        Assert.False(Windows.HasQueuedWindows());
    }

    [Fact]
    public void Whoever_knows_no_area_reaches_the_one_that_is_there()
    {
        var meta = App.GetBehavior().MetaGameBehavior;
        // No flyout manager exists in the scene, so the answer is null and one error is logged
        // instead of an exception.
        Assert.Null(meta.ShowUGUIFlyOut<First>());
        Assert.Single(Errors);

        var store = new SceneObject("Store").Add<GameStoreWindowManager>();
        meta.ShowUGUIMonolith<First>();
        // Until this is set the store is passed over and First goes to the main manager. From then
        // on the store is preferred, so Second lands there.
        store.CanShowWindows = true;
        meta.ShowUGUIMonolith<Second>();
        Assert.Equal(("First", "Second"), (Windows.CurrentWindow!.Name, store.CurrentWindow!.Name));
    }

    [Fact]
    public void A_theme_can_build_a_popup_in_its_own_way_but_only_in_one()
    {
        var templates = Stage.One<Templates>();
        templates.AddVariant<First>(Themes.Skeuomorphic, (_, ui) => ui.Card(card => card.Text(out var _, "", "Ours")));
        templates.AddVariant<Second>(Themes.Nut, (_, ui) => ui.Card(card => card.Text(out var _, "", "Theirs")));
        // Only the variant of the theme in use replaces Build, so First says "Ours" while Second,
        // whose variant is for Nut, keeps the "Hello" of the fixture.
        Assert.Equal(("Ours", "Hello"), (TextOf(Windows.GetWindow<First>()), TextOf(Windows.GetWindow<Second>())));
        // A type can have one variant per theme. A second one for the same pair is refused, not
        // swapped in.
        Assert.Throws<InvalidOperationException>(() => templates.AddVariant<Second>(Themes.Nut, (_, _) => { }));

        // GetWindow doesn't show the popup, so its label has to be looked for among inactive
        // objects too.
        static string TextOf(Popup popup) => popup.Object.Find<Label>(evenInactive: true)!.Text;
    }
}
