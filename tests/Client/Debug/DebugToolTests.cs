/*
 * Tries the small tools a tester uses in a running game: the list of recent errors, the notice on
 * the screen, the buttons that change the clock, and the screenshot. Each test acts on the tool
 * directly or by pointer input, lets frames or seconds pass, and reads the result.
 */
using Glyphora.Debug;

namespace Glyphora.Client.Tests;

public sealed class DebugToolTests : WindowFixture
{
    [Fact]
    public void The_last_ten_errors_are_kept_once_each_those_of_workers_too()
    {
        ExpectErrors("Number");
        ClientErrors.Capture();
        Log.Warning("Number 0 is no error");
        for (var number = 1; number <= 10; number++)
        {
            Log.Error($"Number {number}.");
            Log.Error($"Number {number}.");
        }

        // The eleventh different error pushes out number 1, so 2 to 11 remain, each once although
        // most were logged twice. The log call runs on another thread, hence the wait in real
        // time.
        _ = Task.Run(() => Log.Error("Number 11."));
        InRealTime(() => ClientErrors.Text.Contains("11"));
        var kept = Enumerable.Range(2, 10).Select(number => $"Number {number}.\n\n\n");
        Assert.Equal(string.Concat(kept), ClientErrors.Text);
    }

    [Fact]
    public void A_newer_notice_takes_the_place_of_the_last_and_stays_for_its_own_time()
    {
        DebugMessageDisplay.DisplayMessage("First", 1);
        Seconds(0.8);
        // This notice replaces the first at 0.8 seconds and lasts until 2.8. It must still stand
        // at 2.6, long after the first would have ended at 1, and be gone at 3.2.
        DebugMessageDisplay.DisplayMessage("Second", 2);
        Seconds(1.8);
        Assert.Equal("Second", DebugMessageDisplay.Instance.Text);
        Seconds(0.6);
        Assert.Null(DebugMessageDisplay.Instance.Text);
    }

    [Theory]
    [InlineData(TimeEffect.SpeedUp, 8, 1)]
    [InlineData(TimeEffect.SlowDown, 0.2f, 1)]
    [InlineData(TimeEffect.Pause, 0, 0)]
    public void A_time_button_works_while_it_is_held_and_a_pause_until_the_next_press(
        TimeEffect effect, float held, float after)
    {
        var button = new SceneObject("Button") { Size = new(100) };
        button.Add(new UIButtonEventSpeedUpTIme { TimeEffect = effect });
        Press(InputKind.Down);
        Assert.Equal(held, Stage.Clock.Scale);
        Press(InputKind.Up);
        Assert.Equal(after, Stage.Clock.Scale);

        // From a standing clock, a press and release of any of the three buttons has to end at
        // normal speed.
        Stage.Clock.Scale = 0;
        Press(InputKind.Down);
        Press(InputKind.Up);
        Assert.Equal(1, Stage.Clock.Scale);

        void Press(InputKind kind)
        {
            // The pointer aims at the world's origin, where the button lies; the frames let the
            // input arrive before the clock is read.
            Stage.Input.Add(new(kind, Stage.Screen.ToPixels(default), Pointer: 1));
            Frames(3);
        }
    }

    [Fact]
    public void A_picture_of_the_window_is_kept_in_the_data_folder()
    {
        SRDebugger_Instantiator.SaveScreenshot(1);
        var file = Assert.Single(Directory.GetFiles(Stage.DataFolder, "Screenshot--*.png"));
        // The exact ending can be expected because the game's clock starts at a fixed time in
        // tests.
        Assert.EndsWith("2024-03-05_12-00-00-PM.png", file);
    }
}
