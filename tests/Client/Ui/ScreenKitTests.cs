/*
 * Tries the small building blocks of screens one by one: cameras, snapshots of their state, lists,
 * timers, transitions and text fields. Each test puts a component on a fresh scene object, moves
 * time on by Frames or Seconds, and reads the component's state. Timing is part of what is
 * checked, so the frames and seconds between the steps cannot be changed freely. Names, at the
 * end, is a small list controller that makes its items traceable by name.
 */
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class ScreenKitTests : GameFixture
{
    [Theory]
    [InlineData(1080, 1920, 5.4f)]
    [InlineData(1080, 2400, 5.4f)]
    [InlineData(1440, 1440, 5.4f)] // squatter than the design: more than its width shows
    public void A_camera_shows_what_was_designed(int width, int height, float shown)
    {
        using var host = new HeadlessHost(width, height);
        var stage = new Stage(host);
        var resized = 0;
        var camera = new SceneObject("Camera").Add(new CCamera { OnScreenSizeChanged = () => resized++ });
        Assert.Equal(shown, camera.Width);
        Assert.True(camera.VirtualWidth >= 1080 - 0.5f, $"{camera.VirtualWidth}");

        host.Size = new(1080, 1620);
        stage.Frame(1 / 60.0);
        // The width stays at 5.4, so the new height is 5.4 × 1620 / 1080 = 8.1. The camera gets
        // one frame to notice the new size.
        Assert.Equal((2, 8.1f), (resized, camera.Height));
    }

    [Fact]
    public void Screens_come_back_as_they_were()
    {
        var cameras = CameraManagerUGUI.Instance;
        var (lobby, hidden) = (Canvas(), Canvas());
        hidden.IsCameraActive = false;

        // Snapshots are stacked. The second is taken while both cameras are off, so the first
        // restore leaves the lobby off and the next one turns it on. The hidden camera was off at
        // the start and must stay so.
        cameras.TakeCameraStateSnapshot();
        cameras.DisableSnapshottedCameras();
        cameras.TakeCameraStateSnapshot(); // another screen on top
        cameras.DisableSnapshottedCameras();
        Assert.False(lobby.IsCameraActive);

        cameras.RestoreCameraStateSnapshot();
        Assert.False(lobby.IsCameraActive);
        cameras.RestoreCameraStateSnapshot();
        // A restore without a snapshot must change nothing.
        cameras.RestoreCameraStateSnapshot(); // there is none left
        Assert.True(lobby.IsCameraActive && !hidden.IsCameraActive);

        static CameraOperatorUGUI Canvas() => new SceneObject("Canvas").Add<CameraOperatorUGUI>();
    }

    [Fact]
    public void A_list_fills_an_item_a_frame_and_hides_what_is_too_much()
    {
        var loading = new List<bool>();
        var list = new SceneObject("List").Add(new Names
        {
            GridRootTransform = new("Root"), OnToggleLoadingUI = loading.Add,
        });
        list.Show(5);
        Frames(2);
        // After two frames the list may not be full yet; five items at once would mean that the
        // work is no longer spread over frames.
        Assert.InRange(list.Items.Count, 1, 3);
        Frames(6);
        list.Show(3);
        Frames(6);
        // Items 3 and 4 remain in the list but are switched off, so they are left out here.
        Assert.Equal("0 0, 1 1, 2 2", string.Join(", ", list.Items.Where(item => item.IsOn).Select(item => item.Name)));

        list.Show(9);
        Frames(2);
        list.Object.IsOn = false; // it gives up, and says so
        // Each Show reports true and later false. The third is broken off by switching the list
        // off, and still has to report its false.
        Assert.Equal([true, false, true, false, true, false], loading);
        list.Object.IsOn = true;
        list.Show(9);
        Frames(12);
        Assert.Equal(9, list.Items.Count(item => item.IsOn));
    }

    /// <summary>
    /// 3725 seconds are 1 hour, 2 minutes and 5 seconds. With 125 seconds the hour is zero and left
    /// out, so minutes and seconds show even though seconds were not asked for. A negative time
    /// counts as zero.
    /// </summary>
    [Theory]
    [InlineData(3725, true, true, "01:02:05")]
    [InlineData(3725, true, false, "01:02")]
    [InlineData(125, true, false, "02:05")]
    [InlineData(-5, false, true, "00:00")]
    public void A_time_is_written_as_short_as_wanted(int seconds, bool hours, bool showSeconds, string text)
    {
        var place = new SceneObject("Timer");
        var label = place.Add(new Label());
        var timer = place.Add(new TimerText { ShowHour = hours, ShowSecond = showSeconds, ShowHourZeroes = false });
        timer.SetTime(seconds);
        Assert.Equal(text, label.Text);
    }

    [Fact]
    public void A_countdown_ends_a_second_after_zero_and_can_run_again()
    {
        var ends = 0;
        var place = new SceneObject("Timer");
        var label = place.Add(new Label());
        var timer = place.Add(new TimerText { CountUp = false, OnCountDownComplete = () => ends++ });
        timer.SetTime(2);
        timer.Run();
        Seconds(2.1);
        // At 2.1 seconds the label has reached zero, but the end is told only in the second after
        // it.
        Assert.Equal(("00:00", 0), (label.Text, ends));
        Seconds(1);
        Assert.Equal((1, false), (ends, timer.IsRunning));

        timer.SetTime(1);
        timer.Run();
        // Switching the object off and on and running again must give one more end, not two: the
        // total goes from 1 to 2.
        place.IsOn = false;
        place.IsOn = true;
        timer.Run();
        Seconds(2.1);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void Things_of_a_level_leave_before_it_ends()
    {
        var game = new SceneObject("Game").Add<MainController>();
        var thing = new SceneObject("Thing");
        thing.Add(new AnimatedTransitionUIElement { TransitionIn = true, OutDelay = 0.5f });
        Frames(2);
        Assert.InRange(thing.Get<Group>()!.Alpha, 0, 0.3f);
        Seconds(0.3);
        Assert.Equal(1, thing.Get<Group>()!.Alpha);

        game.OnBeforeComplete();
        // The delay of 0.5 seconds is still running after 0.4, so the thing is fully visible;
        // after 1.1 seconds in all it is gone.
        Seconds(0.4);
        Assert.Equal(1, thing.Get<Group>()!.Alpha);
        Seconds(0.7);
        Assert.Equal(0, thing.Get<Group>()!.Alpha);
    }

    [Fact]
    public void A_field_takes_only_what_it_shall()
    {
        var field = new SceneObject("Field") { Size = new(400, 100) }
            .Add(new TextField { Allows = letter => letter != 'x' });
        // Both rules must hold together: the field itself refuses x, and the added component
        // refuses spaces and punctuation except the hyphen. So "Mary-Ann x. 2!" becomes
        // "Mary-Ann2".
        field.Object.Add(new InputFieldPlus { WhiteSpace = false, Punctuation = false, Additional = "-" });
        Frames(1);
        field.Focus();
        Stage.Input.Add(new(InputKind.Typed, Text: "Mary-Ann x. 2!"));
        Frames(1);
        Assert.Equal("Mary-Ann2", field.Text);
    }

    sealed class Names : UIListViewController
    {
        public void Show(int count)
        {
            CurrTotal = count;
            UpdateMembersGrid();
        }

        /// <summary>
        /// Names a new item after the number of items so far, which shows later in which order they
        /// were made.
        /// </summary>
        protected override Template GetMemberItemPrefab() => new($"{Items.Count}", _ => { });

        /// <summary>
        /// Keeps the first character and puts the index after it, so an item set up twice stays "0
        /// 0" and does not grow. This works for numbers of one digit.
        /// </summary>
        protected override void SetupGridItem(int index) => Items[index].Name = $"{Items[index].Name[..1]} {index}";
    }
}
