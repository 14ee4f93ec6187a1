/*
 * Checks the bubbles that explain things, and the features that open at a player's level. Tooltips
 * are placed by the manager in places, then shown with ShowToolTip, and they leave by themselves
 * unless they wait for an answer. Locked features tie the two together, as a tap on one brings a
 * tooltip. The later tests cover what appears, opens or fades by level or by time. Each test
 * starts with its own manager, since xUnit builds the class anew for it.
 */
using System.Numerics;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class ToolTipTests : WindowFixture
{
    readonly UGUIDynamicPlacementManager places;

    public ToolTipTests() => places = new SceneObject("Places").Add<UGUIDynamicPlacementManager>();

    /// <summary>
    /// Searched for at each use, so null means that the bubble is gone from the scenes.
    /// </summary>
    DynamicToolTip? ToolTip => Stage.Scenes.Find<DynamicToolTip>();

    [Theory]
    [InlineData(0, true, 0)]
    [InlineData(400, true, 200)]
    [InlineData(-400, false, -200)]
    public void A_tooltip_leans_towards_the_middle_and_leaves_by_itself(float x, bool above, float middle)
    {
        var target = new SceneObject("Target") { X = x, Size = new(100) };
        places.PlaceGameObject<DynamicToolTip>()!.ShowToolTip(target, "Here!", above, width: 600);
        Seconds(0.15);
        var tip = ToolTip!;
        Assert.Equal(1, tip.Get<Group>()!.Alpha);
        // World positions are in other units than the places given above; the factor turns them
        // back.
        var place = tip.Object.WorldPosition * SceneObject.WorldUnit;
        // For a target at 400 the middle is at 200, so a bubble 600 wide reaches from -100 to 500
        // and is still over the target's middle.
        Assert.Equal(middle, place.X, 0.5f);
        Assert.Equal(above, place.Y > 0);

        // Still solid after 3.45 seconds in all, and gone after 3.75.
        Seconds(3.3);
        Assert.Equal(1, tip.Get<Group>()!.Alpha);
        Seconds(0.3);
        Assert.Null(ToolTip);
    }

    [Theory]
    [InlineData(-400, 5, 0)]
    [InlineData(400, -5, 0)]
    [InlineData(60, 30, -1)] // no room beside it
    public void A_tooltip_beside_its_target_covers_nothing_below(float x, float middle, int side)
    {
        var target = new SceneObject("Target") { X = x, Size = new(142) };
        var tip = places.PlaceGameObject<DynamicToolTip>()!;
        tip.StandsBeside = true;
        tip.ShowToolTip(target, "Here!", topToolTip: false, width: 600);
        var place = tip.Object.WorldPosition * SceneObject.WorldUnit;
        // Beside a target at -400, whose right edge is at -329, the bubble reaches from -295 to
        // 305, a gap of 34, and is level with it (0). At 60 neither side has room for 600, so it
        // goes below (-1).
        Assert.Equal((middle, side), (MathF.Round(place.X), MathF.Sign(place.Y)));
    }

    [Fact]
    public void A_tooltip_with_a_callback_waits_for_the_player()
    {
        var answers = 0;
        var target = new SceneObject("Target") { Size = new(100) };
        places.PlaceGameObject<DynamicToolTip>()!.ShowToolTip(
            target, "Here!", showGotItButton: true, gotItCallback: () => answers++);
        // Longer than a plain tooltip lives, so this one is really waiting.
        Seconds(5);
        Tap(Stage.Scenes.FindAll<PushButton>().Single());
        Assert.Equal(1, answers);

        var mask = Windows.ShowUGUIMonolith<UGUIClickableMask>()!;
        // The bubble is still there right after its button was pressed, and the mask keeps hold of
        // this very one. Dismissing it after its answer must cause no error.
        mask.OnClickAction = ToolTip!.Dismiss;
        Seconds(Opening);
        Tap(Windows);
        Seconds(0.5);
        Assert.Equal(("", null), (Shown, ToolTip));
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_second_point_of_the_same_place_takes_nothing_from_the_first()
    {
        ExpectErrors("No placement point");
        var (first, second) = (Point(), Point());
        Frames(1);
        // The second point is reported and not taken. When it goes, it must not sign off the
        // first, which still gets the tooltip.
        Assert.Contains("Duplicate", Assert.Single(Errors));
        second.Destroy();
        Frames(1);
        var tip = places.PlaceGameObject<DynamicToolTip>(DynamicPlacementLocation.bottomCenter)!;
        Assert.Same(first, tip.Object.Parent);

        first.Destroy();
        Frames(1);
        // With no point left there is nowhere to put it: null comes back, along with the error
        // expected above.
        Assert.Null(places.PlaceGameObject<DynamicToolTip>(DynamicPlacementLocation.bottomCenter));

        static SceneObject Point()
        {
            var place = new SceneObject("Point");
            place.Add(new DynamicPlacementPoint { MyLocation = DynamicPlacementLocation.bottomCenter });
            return place;
        }
    }

    [Theory]
    [InlineData(-500, 240)]
    [InlineData(0, 0)]
    [InlineData(500, -240)]
    public void A_tutorials_bubble_stays_inside_and_points_outside(float target, float tail)
    {
        var area = new SceneObject("Area") { Size = new(1000, 800) };
        var bubble = new SceneObject("Bubble", area) { Size = new(600, 200) }.Add<FtuxTooltip>();
        bubble.SetText("Here!");
        // Reposition takes world units, so the target is divided by the factor that leads back
        // from them.
        bubble.Reposition(new Vector2(target, 0) / SceneObject.WorldUnit);
        // The area leaves 500 - 300 = 200 to each side, of which 40 stay free as a margin: 160.
        Assert.Equal(Math.Clamp(target, -160, 160), bubble.Object.X);
        // The tail points on towards the target, but stops 60 before the bubble's end. For a
        // target at 500 the bubble is at 160, the tail would need 340, and it gets 300 - 60 = 240.
        Assert.Equal(-tail, bubble.Get<SpeechBubble>()!.Target.X);
    }

    [Fact]
    public void A_locked_feature_says_when_it_opens()
    {
        App.Player.Level = 4;
        var opened = new List<UiLockedState>();
        var place = new SceneObject("Feature") { Size = new(100) };
        var button = place.Add<Button>();
        var feature = place.Add(new Feature { ButtonToLock = button, States = opened });
        Frames(2);
        Assert.False(button.IsInteractable);
        // The button isn't interactable, yet a tap on it is answered with the tooltip instead of
        // the feature.
        Tap(button);
        Tap(button);
        Assert.Equal("Unlocks at level 5", ToolTip!.Box.Text);
        Assert.Equal(0, feature.Opened);

        App.Player.Level = 5;
        // Nothing tells the feature of the new level: it has to notice by itself within these
        // frames.
        Frames(61);
        Tap(button);
        Assert.Equal(1, feature.Opened);

        feature.IsHidden = true;
        feature.CheckHiddenOrLocked();
        Assert.Equal(0, place.Get<Group>()!.Alpha);
        // Each state is told once, when it changes, and not again for each tap or frame.
        Assert.Equal([UiLockedState.Locked, UiLockedState.Unlocked, UiLockedState.Hidden], opened);
    }

    [Fact]
    public void A_feature_that_appears_takes_its_place_in_the_row()
    {
        var row = new SceneObject("Row");
        // Switched off until the feature has all its settings, so that it first wakes with them.
        var place = new SceneObject("Feature", row, active: false);
        _ = new SceneObject("Other", row);
        var feature = place.Add(new Feature
        {
            ButtonToLock = place.Add<Button>(), States = [], IsHidden = true, SetSiblingIndexWhenHidden = true,
        });
        place.IsOn = true;
        Frames(1);
        // While hidden it stands last, behind Other; once shown it gets back its first place.
        Assert.Equal(1, place.SiblingIndex);

        feature.IsHidden = false;
        feature.CheckHiddenOrLocked();
        Assert.Equal(0, place.SiblingIndex);
    }

    [Theory]
    [InlineData(3, 0, false)] // hidden
    [InlineData(5, 1, false)] // locked
    [InlineData(9, 1, true)]
    public void A_feature_shows_itself_before_it_opens(int level, float alpha, bool isOpen)
    {
        App.Player.Level = level;
        var place = new SceneObject("Feature") { Size = new(100) };
        var button = place.Add<Button>();
        // Below 4 it can't be seen, from 4 it is seen but locked, and at 9 itself, not only above,
        // it opens.
        place.Add(new TZUnlockableUIElementByLevel { ButtonToLock = button, UnhideLevel = 4, LevelToUnlock = 9 });
        Frames(1);
        Assert.Equal((alpha, isOpen), (place.Get<Group>()!.Alpha, button.IsInteractable));
    }

    [Fact]
    public void A_button_explains_itself_one_bubble_at_a_time()
    {
        var place = new SceneObject("Help") { Size = new(100) };
        var button = place.Add<Button>();
        place.Add(new DynamicToolTipButton { ToolTipText = "This helps." });
        Frames(1);
        Tap(button);
        Tap(button);
        // The second tap adds no second bubble. Once the first has left, a tap brings a new one.
        Assert.Equal("This helps.", Assert.Single(Stage.Scenes.FindAll<DynamicToolTip>()).Box.Text);
        Seconds(4);
        Assert.Null(ToolTip);
        Tap(button);
        Assert.NotNull(ToolTip);
    }

    [Fact]
    public void A_thing_can_wait_for_the_players_level()
    {
        var place = new SceneObject("Thing");
        var toggle = new SceneObject("Watch").Add(
            new ToggleEnabledByPlayerLevel { Target = place, UnlockLevel = 5, HideInFTUX = false });
        Frames(1);
        Assert.False(place.IsOn);
        App.Player.Level = 5;
        // The notification makes the toggle look at the level again, and it does so before the
        // call returns.
        NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnRefreshNotification);
        Assert.True(place.IsOn);
        toggle.SetLevelRequirement(9);
        Assert.True(place.IsOn); // it stays until somebody looks again
    }

    [Fact]
    public void A_panel_that_runs_once_fades_once()
    {
        var panel = new SceneObject("Panel");
        panel.Add(new UGUIFadeCanvasGroup { RunOnce = true, Duration = 0.5f });
        // The fade is over after 0.5 seconds. Switching the panel off and on would start another
        // from the beginning, but with RunOnce it is solid at once, without a frame in between.
        Seconds(0.6);
        panel.IsOn = false;
        panel.IsOn = true;
        Assert.Equal(1, panel.Get<Group>()!.Alpha);
    }

    /// <summary>
    /// A feature that unlocks at level 5 and is hidden at the test's word. It counts the clicks
    /// that got through and writes each new state into the list that the test handed in.
    /// </summary>
    sealed class Feature : TZUnlockableUIElement
    {
        public bool IsHidden { get; set; }

        public int Opened { get; private set; }

        public required List<UiLockedState> States { get; init; }

        protected override bool FeatureHidden => IsHidden;

        protected override int UnlockLevel => 5;

        protected override void OnClickUnlocked() => Opened++;

        protected override void SetNewState(UiLockedState newState) => States.Add(newState);
    }
}
