/*
 * Checks what dims the screen for a tutorial: that only lit things answer a tap, and that nothing
 * stays dim or raised afterwards. Most tests light buttons through GameMaskOverlay, let its fade
 * pass and tap. The overlay's events and the clicks of the buttons made here all go into the list
 * told, so that one comparison shows both what happened and in which order. A Raised component on
 * a thing is the sign that it is lit.
 */
namespace Glyphora.Client.Tests;

public class OverlayTests : WindowFixture
{
    readonly GameMaskOverlay overlay;
    readonly List<string> told = [];

    public OverlayTests()
    {
        overlay = new SceneObject("Overlay").Add<GameMaskOverlay>();
        overlay.OnOverlayOpened += () => told.Add("opened");
        overlay.OnOverlayClosed += () => told.Add("closed");
    }

    [Fact]
    public void What_is_lit_can_be_used_and_nothing_else()
    {
        var (lit, other) = (Button("Lit", -200), Button("Other", 200));
        // Lighting must leave no trace: at the end the button has this index again and no Raised.
        var index = lit.Object.SiblingIndex;
        overlay.ShowOverlay(overlay, lit.Object, null);
        Seconds(0.2);
        Tap(lit);
        Tap(other);
        Assert.Equal("opened, Lit", string.Join(", ", told));

        // Two switches: without Interactable even the lit button is dead, and without
        // BlockRaycasts a tap goes through the dim to what lies under it.
        overlay.Interactable = false;
        Tap(lit);
        overlay.Interactable = true;
        overlay.BlockRaycasts = false;
        Tap(other);
        Assert.Equal("opened, Lit, Other", string.Join(", ", told));

        overlay.CloseOverlay(() => told.Add("done"));
        // Closing takes time, so the overlay is still enabled right after the call. When the fade
        // is over, the callback comes before the closed event.
        Assert.True(overlay.IsEnabled);
        Seconds(0.2);
        Assert.Equal("opened, Lit, Other, done, closed", string.Join(", ", told));
        Assert.False(overlay.IsEnabled);
        Assert.Equal((index, null), (lit.Object.SiblingIndex, lit.Get<Raised>()));
    }

    [Fact]
    public void A_tutorial_that_comes_during_a_farewell_starts_afresh()
    {
        var (first, second) = (Button("First", -200), Button("Second", 200));
        overlay.ShowOverlay(overlay, first.Object);
        Seconds(0.2);
        overlay.CloseOverlay();
        // Two frames are too few for the fade, so the next ShowOverlay meets an overlay that is
        // still closing. It ends that first: closed is told before the second opened, and the
        // first button is lowered.
        Frames(2);
        overlay.ShowOverlay(overlay, second.Object);
        Assert.Equal("opened, closed, opened", string.Join(", ", told));
        Assert.True(first.Get<Raised>() == null && second.Get<Raised>() != null);

        overlay.CloseOverlay(forceImmediate: true);
        Assert.False(overlay.IsEnabled);
        // Time for a fade that was left running to tell of a second closing; the count of four
        // shows that there is none.
        Seconds(0.5);
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void The_dim_goes_with_its_lesson()
    {
        var (lit, other) = (Button("Lit", -200), Button("Other", 200));
        var lesson = new SceneObject("Lesson").Add<Group>();
        overlay.ShowOnly(lesson, lit.Object);
        Seconds(0.2);
        // Nobody calls CloseOverlay here: the end of the lesson that was given to ShowOnly closes
        // it.
        lesson.Object.Destroy();
        Seconds(0.2);
        Tap(other);
        Assert.Equal("opened, closed, Other", string.Join(", ", told));
        Assert.Null(lit.Get<Raised>());
    }

    [Fact]
    public void The_dim_goes_with_the_last_thing_that_it_lit()
    {
        var (first, second, other) = (Button("First", -200), Button("Second", 200), Button("Other", y: 300));
        overlay.ShowOverlay(overlay, first.Object, second.Object);
        // One of two lit things is left, so the dim stays; it goes when the second is destroyed as
        // well.
        first.Object.Destroy();
        Seconds(0.2);
        Assert.True(overlay.IsEnabled);

        second.Object.Destroy();
        Frames(2);
        Tap(other);
        Assert.Equal("opened, closed, Other", string.Join(", ", told));
    }

    [Theory]
    [InlineData("feature")]
    [InlineData("window")]
    [InlineData("elsewhere")]
    public void A_feature_window_leaves_nothing_dim(string way)
    {
        // The feature stands outside the window and is lit by it, so a tap on it has to do two
        // things: close the window and do the button's own work. The other two ways only close.
        var feature = Button("Feature", y: -700);
        var window = Windows.ShowUGUIMonolith<FTUXFeatureWindow>()!;
        window.Setup("Try this!", "GOT IT", [feature.Object]);
        Seconds(Opening);
        Assert.True(overlay.IsEnabled && feature.Get<Raised>() != null);

        if (way == "feature")
            Tap(feature);
        else if (way == "window")
            Tap(Stage.Scenes.FindAll<PushButton>().Single());
        else
            Windows.CloseAllWindows(forceKill: true);
        // The dim gets another 0.2 seconds after the window's own closing.
        Seconds(Closing + 0.2);
        Assert.Equal(("", false, null), (Shown, overlay.IsEnabled, feature.Get<Raised>()));
        Assert.Empty(overlay.ObjectContainer.Children); // no hand points at the next tutorial
        Assert.Equal(way == "feature", told.Contains("Feature"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_darkener_blocks_only_while_it_is_on()
    {
        var screen = new SceneObject("Screen").Add<ScreenOverlay>();
        var button = Button("Button");
        // Without animation the darkener works at once, whatever the duration says. It swallows
        // the first tap, so the button is heard only once.
        screen.ToggleDarkener(true, animated: false, duration: 0.4f);
        Tap(button);
        screen.ToggleDarkener(false, animated: false, duration: 0.4f);
        Tap(button);
        Assert.Equal(["Button"], told);
    }

    [Fact]
    public void One_thing_is_lit_at_a_time()
    {
        var (first, second) = (Button("First"), Button("Second"));
        // The lit thing is put one above the stage that is handed in: 7 + 1 = 8.
        var stage = new SceneObject("Stage").Add(new Raised { Order = 7 });
        var lights = new SceneObject("Lights").Add(
            new UGUIMonolithTutorialHighlights { Highlights = [first.Object, second.Object] });
        lights.HighlightByIndex(0, stage);
        // Lighting the second takes the Raised from the first.
        Assert.Same(second.Object, lights.HighlightByIndex(1, stage));
        Assert.Equal((null, 8), (first.Get<Raised>(), second.Get<Raised>()?.Order));
        lights.UnhighlightCurrent();
        Assert.Null(second.Get<Raised>());
    }

    /// <summary>
    /// Makes a button of 100 by 100 around the given point, which writes its name into told when it
    /// is clicked. At -200 and 200 two of them don't overlap.
    /// </summary>
    Button Button(string name, float x = 0, float y = 0)
    {
        var button = new SceneObject(name) { Position = new(x, y), Size = new(100) }.Add<Button>();
        button.Clicked += () => told.Add(name);
        return button;
    }
}
