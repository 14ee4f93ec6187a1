/*
 * Plays sequences of tweens on one box and checks the order of their callbacks as well as the
 * values they leave behind. Write makes callbacks that note an entry in the diary, and Expect
 * compares and empties it. Building a sequence plays nothing yet; the frames do, or Finish at one
 * stroke. Several tests use frames longer than a step, so that one frame has to carry out several
 * steps in order.
 */
namespace Glyphora.Engine.Tests;

public class SequenceTests
{
    readonly Stage stage = new();
    readonly SceneObject box;
    readonly List<string> diary = [];

    /// <summary>
    /// Runs after the field initializers, so the stage exists before the box is made.
    /// </summary>
    public SequenceTests() => box = new SceneObject("box");

    Action Write(string entry) => () => diary.Add(entry);

    void Expect(params string[] entries)
    {
        Assert.Equal(entries, diary);
        diary.Clear();
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.25)] // a slow machine sees the same story
    public void Everything_happens_in_its_order(double frame)
    {
        box.Sequence()
            .Append(box.MoveX(to: 100, seconds: 0.5f).Then(Write("there")))
            .Join(box.MoveY(to: 50, seconds: 0.25f).Then(Write("up")))
            .Call(Write("rests"))
            .Wait(0.25f)
            .Call(Write("leaves"))
            .Append(box.Slide(by: -30, seconds: 0.25f).AtStart(() => diary.Add($"from {box.X}")))
            .Insert(0.125f, box.Sequence().Call(Write("inserted")))
            .Then(Write("over"));

        // The parts add up to 0.5 + 0.25 + 0.25 = 1 second. The small margin keeps rounding from
        // adding a frame.
        for (var time = 0d; time < 1 - 1e-9; time += frame)
            stage.Frame(frame);

        // The slide by -30 starts from the 100 that the first move reached, not from the place the
        // box had when the sequence was built.
        Assert.Equal(70, box.X);
        // These run beside the main chain, so they are taken out before its order is compared.
        // Remove returns false if an entry is missing, so they are still required.
        Assert.True(diary.Remove("up") && diary.Remove("inserted"));
        Expect("there", "rests", "leaves", "from 100", "over");
    }

    [Fact]
    public void What_takes_no_time_after_a_delay_is_done_before_the_next_begins()
    {
        // The turn has a delay but no duration, so it and the call fall due at the same moment;
        // the call must already see 90.
        box.Sequence()
            .Append(box.Turn(to: 90, seconds: 0).After(0.3f))
            .Call(() => diary.Add($"at {box.Rotation}"))
            .Wait(0.2f);
        for (var i = 0; i < 3; i++)
            stage.Frame(0.1);
        Expect("at 90");
    }

    [Fact]
    public void Each_turn_plays_the_whole_story()
    {
        box.Sequence()
            .Call(Write("begins"))
            .Append(box.MoveX(to: 100, seconds: 0.1f, Ease.Linear))
            .Append(box.MoveX(to: 40, seconds: 0.1f, Ease.Linear))
            .Call(Write("ends"))
            .Loop(3)
            .Then(Write("over"));
        stage.Frame(0.05);
        Assert.Equal(50, box.X, 0.01f);
        Expect("begins");

        // At 0.25 seconds the second turn of 0.2 is 0.05 old. The box is at 50 because the turn
        // starts from 0 again; from 40 it would be at 70.
        stage.Frame(0.2);
        Assert.Equal(50, box.X, 0.01f);
        Expect("ends", "begins");

        stage.Frame(0.25);
        // The three turns end at 0.6, so this frame, reaching 0.75, brings the last "ends" and a
        // single "over".
        stage.Frame(0.25);
        Assert.Equal(40, box.X);
        Expect("ends", "begins", "ends", "over");
    }

    [Fact]
    public void It_can_run_backwards()
    {
        box.Sequence()
            .Append(box.MoveX(to: 100, seconds: 0.1f, Ease.Linear))
            .Append(box.MoveX(to: 40, seconds: 0.1f, Ease.Linear))
            .Yoyo(2);
        stage.Frame(0.15);
        Assert.Equal(70, box.X, 0.01f);
        // The way back begins at 0.2, so 0.25 mirrors 0.15 and gives 70 again, as 0.35 mirrors
        // 0.05 and gives 50.
        stage.Frame(0.1);
        Assert.Equal(70, box.X, 0.01f);
        stage.Frame(0.1);
        Assert.Equal(50, box.X, 0.01f);
        stage.Frame(0.1);
        Assert.Equal(0, box.X);
    }

    [Fact]
    public void Stopping_it_leaves_others_alone()
    {
        var sequence = box.Sequence()
            .Call(() => box.Fade(to: 0, seconds: 0.2f))
            .Append(box.MoveX(to: 100, seconds: 0.2f, Ease.Linear))
            .Call(Write("late"));
        stage.Frame(0.1);
        // The fade was begun by a call and isn't a part of the sequence, so it runs on to 0 while
        // the move stays at 50.
        sequence.Stop();
        stage.Frame(0.2);
        stage.Frame(0.1);
        Assert.Equal(50, box.X, 0.01f);
        Assert.Equal(0, box.Get<Group>()!.Alpha);
        Expect();

        // Finish jumps to the end without a frame, still running the callbacks in their order.
        box.Sequence().Append(box.MoveX(to: 100, seconds: 5).Then(Write("there"))).Call(Write("late")).Finish();
        Assert.Equal(100, box.X);
        Expect("there", "late");
    }

    [Fact]
    public void It_outlives_an_actor_but_not_its_owner()
    {
        var actor = new SceneObject("actor");
        box.Sequence().Append(actor.MoveX(to: 100, seconds: 0.2f)).Call(Write("goes on")).Wait(1).Call(Write("never"));
        stage.Frame(0.1);
        // The actor is lost halfway through its move, but the sequence belongs to the box and goes
        // on at 0.2 seconds as planned.
        actor.Destroy();
        stage.Frame(0.1);
        Expect("goes on");
        box.Destroy();
        stage.Frame(0.25);
        Expect();
    }

    [Fact]
    public void Nothing_is_called_after_its_end()
    {
        // The box is destroyed by the first call, and neither the next call, due at the same
        // moment, nor the Then callback may follow.
        box.Sequence().Call(box.Destroy).Call(Write("haunts")).Then(Write("haunts"));
        stage.Frame(0.1);
        Expect();

        var other = new SceneObject("other");
        Sequence? sequence = null;
        // The callback reads the variable when it runs, in the first frame, by which time it has
        // been assigned.
        sequence = other.Sequence().Call(() => sequence!.Stop()).Call(Write("late")).Then(Write("late"));
        stage.Frame(0.1);
        Expect();
    }

    [Fact]
    public void A_failure_ends_one_tween_and_no_other()
    {
        var failures = new List<string>();
        Log.Written += (_, text, _) => failures.Add(text);
        box.Sequence()
            .Append(box.Animate(0, 1, seconds: 0.1f, _ => throw new InvalidOperationException("ouch")))
            .Call(() => throw new InvalidOperationException("ouch"))
            .Call(Write("goes on"));
        box.MoveX(to: 5, seconds: 0.1f);
        stage.Frame(0.1);
        stage.Frame(0.1);
        Expect("goes on");
        Assert.Equal(5, box.X);
        // One failure from the animation and one from the call: the animation isn't tried again in
        // the second frame, and the separate move still reaches 5.
        Assert.Equal(2, failures.Count);
        Assert.All(failures, text => Assert.Contains("box", text));
    }
}
