/*
 * Checks the engine's tweens by what they leave on a scene object after a known time. xUnit makes
 * a new instance for each test case, so the stage and the box start afresh. A test starts tweens
 * on the box, lets Pass or stage.Frame move time on, and compares positions, scales or callbacks
 * with values worked out by hand. The speed of the machine thus has no part in the results.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Engine.Tests;

public class TweenTests
{
    readonly Stage stage = new();
    readonly SceneObject box;

    public TweenTests() => box = new SceneObject("box");

    /// <summary>
    /// Cuts the time into frames of at most 0.05 seconds: 0.12 gives 0.05, 0.05 and 0.02. A
    /// remainder below 1e-9 is only rounding and makes no extra frame.
    /// </summary>
    void Pass(double seconds)
    {
        for (; seconds > 1e-9; seconds -= 0.05)
            stage.Frame(Math.Min(seconds, 0.05));
    }

    [Fact]
    public void A_storyboard_waits_for_each_line()
    {
        IEnumerator Story()
        {
            yield return box.Shake(seconds: 0.4f);
            Assert.Equal(default, box.Position);
            yield return box.Rise(by: 120, seconds: 0.6f, Ease.OutBack);
            box.Name = "done";
        }

        // The shake lasts until 0.4 and the rise until 1.0, with no frame lost between them. The
        // frame that reaches 1.0 must both end the rise at exactly 120 and resume the story.
        stage.Routines.Run(Story());
        Pass(0.2);
        Assert.NotEqual(default, box.Position);
        Pass(0.75);
        Assert.Equal("box", box.Name);
        Pass(0.05);
        Assert.Equal(120, box.Y);
        Assert.Equal("done", box.Name);
    }

    [Fact]
    public void Every_curve_starts_at_0_and_ends_at_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0));
            Assert.Equal(1, ease.At(1));
            // A curve may be exact at 0 and 1 and still jump right beside them, so their
            // neighbours are checked too.
            Assert.Equal(0, ease.At(0.0001f), 0.02f);
            Assert.Equal(1, ease.At(0.9999f), 0.02f);
            for (var time = 0f; time < 1; time += 0.001f)
                Assert.True(Math.Abs(ease.At(time + 0.001f) - ease.At(time)) < 0.05f, $"{ease} jumps at {time}");
        }
    }

    [Theory]
    [InlineData(Ease.InQuad, 0.25f)]
    [InlineData(Ease.OutQuad, 0.75f)]
    [InlineData(Ease.InOutCubic, 0.5f)]
    [InlineData(Ease.OutBack, 1.0877f)]
    [InlineData(Ease.InBack, -0.0877f)]
    [InlineData(Ease.OutBounce, 0.765625f)]
    public void Curves_have_their_usual_shape(Ease ease, float half) => Assert.Equal(half, ease.At(0.5f), 0.001f);

    [Fact]
    public void Axes_move_side_by_side_and_the_newer_of_two_wins()
    {
        var calls = 0;
        box.MoveX(to: 100, seconds: 1, Ease.Linear);
        box.MoveY(to: 100, seconds: 1, Ease.Linear).Then(() => calls++);
        Pass(0.5);
        Assert.Equal(new Vector2(50, 50), box.Position);

        // The older move would reach 100 just when the check comes, so a Y of 0 shows that it has
        // lost its say.
        box.MoveY(to: 0, seconds: 0.2f);
        Pass(0.5);
        Assert.Equal(new Vector2(100, 0), box.Position);
        Assert.Equal(1, calls); // whoever waits for the older one is not left waiting
    }

    [Fact]
    public void A_thing_is_squashed_and_stretches_back()
    {
        box.Scale = new(1, 0.9f);
        // Both steps are made while Y is 0.9, but the second counts from where it begins: 0.9 -
        // 0.2 = 0.7, then 0.7 + 0.3 = 1, not 1.2.
        box.Sequence()
            .Append(box.Stretch(by: new(0, -0.2f), seconds: 0.1f))
            .Append(box.Stretch(by: new(0, 0.3f), seconds: 0.1f));
        Pass(0.1);
        Assert.Equal(0.7f, box.Scale.Y, 0.001f);
        Pass(0.1);
        Assert.Equal(1, box.Scale.Y, 0.001f);
    }

    [Fact]
    public void A_punch_lies_on_top_and_leaves_no_trace()
    {
        box.Grow(to: 2, seconds: 0.5f);
        box.Punch(by: 0.5f, seconds: 0.8f);
        Pass(0.6);
        Assert.True(box.Scale.X > 2);
        // The growth is over and the punch still runs. What is set now has to remain when the
        // punch ends.
        box.Scale = new(3);
        Pass(0.3);
        Assert.Equal(new Vector2(3), box.Scale);

        var punch = box.Punch(by: 0.5f, seconds: 0.8f);
        Pass(0.4);
        punch.Stop();
        Assert.Equal(new Vector2(3), box.Scale);
    }

    [Fact]
    public void It_ends_with_its_target()
    {
        var calls = 0;
        var tween = box.Fade(to: 0, seconds: 0.1f).Then(() => calls++);
        box.Destroy();
        Pass(0.3);
        Assert.True(tween.IsOver);
        Assert.Equal(0, calls);
    }

    [Fact]
    public void Turns_restart_come_back_or_go_on()
    {
        SceneObject[] boxes = [new("restart"), new("yoyo"), new("onward")];
        for (var i = 0; i < 3; i++)
            boxes[i].Slide(by: 100, seconds: 1, Ease.Linear).After(0.1f).Loop(2, (LoopKind)i);
        Pass(0.6);
        Assert.Equal([50, 50, 50], boxes.Select(one => MathF.Round(one.X, 3)));
        // At 1.35 the second turn is a quarter done: 25, 100 - 25 and 100 + 25. The delay of 0.1
        // counts once, not for each turn.
        Pass(0.75);
        Assert.Equal([25, 75, 125], boxes.Select(one => MathF.Round(one.X, 3)));
        Pass(1);
        Assert.Equal([100, 0, 200], boxes.Select(one => one.X));
    }

    [Fact]
    public void An_endless_pulse_goes_on_when_something_else_is_done()
    {
        box.Grow(to: 2, seconds: 1, Ease.Linear).Yoyo();
        Pass(0.5);
        box.Grow(to: 5, seconds: 0.1f);
        Pass(0.1);
        Assert.Equal(5, box.Scale.X);
        // The pulse has run on beneath the short growth: 0.75 of its first turn from 1 to 2 makes
        // 1.75.
        Pass(0.15);
        Assert.Equal(1.75f, box.Scale.X, 0.001f);
    }

    [Fact]
    public void Standing_time_stops_only_what_runs_in_game_time()
    {
        stage.Clock.Scale = 0;
        box.MoveX(to: 1, seconds: 0.1f);
        box.MoveY(to: 1, seconds: 0.1f).InRealTime();
        Pass(0.2);
        Assert.Equal(new Vector2(0, 1), box.Position);
    }

    [Fact]
    public void From_is_there_at_once_and_no_time_is_enough()
    {
        box.Grow(from: 0, to: 1, seconds: 1).After(0.5f);
        Assert.Equal(Vector2.Zero, box.Scale);

        var isOver = false;
        IEnumerator Story()
        {
            yield return null;
            // The fade begins within the frame that resumes the story, and has to end in that same
            // frame.
            box.Fade(to: 0, seconds: 0).Then(() => isOver = true);
        }

        stage.Routines.Run(Story());
        stage.Frame(0.01);
        Assert.True(isOver); // the picture of this very frame shows it
        Assert.Equal(0, box.Get<Group>()!.Alpha);
    }

    [Fact]
    public void A_path_leads_through_its_points_evenly()
    {
        // The way is 100 + 100 + 200 long, so half the time leads to (100, 100). Equal time for
        // each stretch would give (100, 50).
        box.Follow([new(100, 0), new(100, 100), new(300, 100)], seconds: 4, Ease.Linear, curved: false);
        Pass(2);
        Assert.Equal(100, box.X, 0.01f);
        Assert.Equal(100, box.Y, 0.01f);
        Pass(2);
        Assert.Equal(new Vector2(300, 100), box.Position);

        var (highest, last) = (0f, box.Position);
        box.Follow([new(200, 300), new(100, 100)], seconds: 1, Ease.Linear).EachStep(() =>
        {
            highest = Math.Max(highest, box.Y);
            // The straight stretches are about 447 long, or 22 for each of 20 frames. A limit of
            // 30 leaves room for the bend, but not for a leap.
            Assert.InRange(Vector2.Distance(last, box.Position), 0, 30);
            last = box.Position;
        });
        Pass(1);
        Assert.InRange(highest, 295, 305);

        box.Jump(to: new(0, 100), height: 80, seconds: 1);
        Pass(0.5);
        Assert.Equal(new Vector2(50, 180), box.Position);
    }

    [Fact]
    public void It_flies_to_where_the_other_went()
    {
        var house = new SceneObject("house") { Position = new(500, 0), Rotation = 90, Scale = new(2) };
        var balance = new SceneObject("balance", house) { Anchor = new(1, 1), Position = new(10, 20) };
        box.Fly(to: balance, seconds: 1, easeY: Ease.InCubic);
        Pass(0.5);
        // The goal moves in mid-flight, so a position read only at the start would miss it.
        house.X = 300;
        Pass(0.5);
        Assert.Equal(balance.WorldPosition, box.WorldPosition);
    }

    [Fact]
    public void Balances_are_counted_to_the_last_coin()
    {
        var shown = 0m;
        // Floats of this size are 8192 apart, so an amount that passed through one would lose its
        // last digits.
        box.Count(from: 0, to: 98_765_432_109, seconds: 0.5f, value => shown = value);
        Pass(0.25);
        Assert.InRange(shown, 49_000_000_000, 50_000_000_000);
        Pass(0.25);
        Assert.Equal(98_765_432_109, shown);
    }

    [Fact]
    public void Steady_motion_allocates_nothing()
    {
        box.Sequence().Append(box.Grow(to: 2, seconds: 0.2f)).Join(box.Turn(to: 90, seconds: 0.1f)).Loop();
        box.Shake(seconds: 1000);
        box.Add(new Particles { Rate = 100, Life = 0.2f }).Play();
        Pass(5);

        // The first five seconds cover what is allocated once. The next five hold 25 rounds of the
        // sequence, so starting a round anew mustn't allocate either.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Pass(5);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
