/*
 * Checks what goes on and what stands still under a cover or a freeze, and how a strip kept free
 * shifts the canvas. Time moves only by the seconds given to stage.Frame, so the expected clocks
 * and positions can be worked out exactly.
 */
using System.Numerics;

namespace Glyphora.Engine.Tests;

public class CoverTests
{
    readonly HeadlessHost host = new(1080, 2000);
    readonly Stage stage;

    public CoverTests() => stage = new(host);

    [Fact]
    public void A_cover_is_one_pause_in_which_only_real_time_passes_and_no_key_gets_through()
    {
        var story = new List<string>();
        stage.Paused += paused => story.Add($"{paused}");
        stage.Input.Back.Add(() =>
        {
            story.Add("back");
            return true;
        });

        stage.Cover = new SceneObject("cover");
        // The cover has already paused the game, so these two calls must raise no further events.
        stage.Pause(true);
        stage.Pause(false);
        stage.Input.Add(new(InputKind.Key, Key: Key.Back));
        stage.Frame(1);
        stage.Cover = null;

        Assert.Equal(["True", "False"], story);
        // The whole second went to real time and none to the game's.
        Assert.Equal((0, 1), (stage.Clock.Now, stage.Clock.RealNow));
    }

    [Fact]
    public void What_is_frozen_goes_on_where_it_stood_and_the_rest_never_stops()
    {
        var (room, outside) = (new SceneObject("room"), new SceneObject("outside"));
        var inside = new SceneObject("inside", room);
        var hasWaited = false;
        inside.MoveX(100, seconds: 1, Ease.Linear);
        outside.MoveX(100, seconds: 1, Ease.Linear);
        stage.Routines.Run(WaitASecond(), inside);
        stage.Frame(0);
        stage.Frame(0.5);

        stage.Frozen = room;
        stage.Frame(5);
        stage.Frozen = null;
        stage.Frame(0.25);
        // The frozen room misses the 5 seconds: 0.5 and 0.25 make 75 of 100, and the routine has
        // waited 0.75 of its second. The outside has long arrived.
        Assert.Equal((75, 100, false), (inside.X, outside.X, hasWaited));
        stage.Frame(0.25);
        Assert.True(hasWaited);

        System.Collections.IEnumerator WaitASecond()
        {
            yield return Wait.Seconds(1);
            hasWaited = true;
        }
    }

    [Fact]
    public void The_canvas_stays_above_a_strip_when_the_window_changes()
    {
        stage.Screen.KeepFree(above: 0, below: 0.1f);
        // A tenth of 2000 is 200, which leaves 1800 for the canvas.
        Assert.Equal((1800, 200), (stage.Screen.Canvas.Y, stage.Screen.Strips.Below));

        host.Size = new(540, 1200);
        stage.Frame(0);
        // At a width of 540 a canvas unit is half a pixel. The strip takes 120 of 1200 pixels, so
        // the canvas ends at pixel 1080 and its middle is at 540.
        Assert.Equal(new Vector2(270, 1080), stage.Screen.ToPixels(new(0, -stage.Screen.Canvas.Y / 2)));
        Assert.Equal(default, stage.Screen.FromPixels(new(270, 540)));
    }
}
