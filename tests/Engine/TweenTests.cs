using System.Collections;
using System.Numerics;

namespace Glyphora.Engine.Tests;

public class TweenTests
{
    readonly Stage stage = new();
    readonly SceneObject box;

    public TweenTests() => box = new SceneObject("box");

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

        box.MoveY(to: 0, seconds: 0.2f);
        Pass(0.5);
        Assert.Equal(new Vector2(100, 0), box.Position);
        Assert.Equal(1, calls); // whoever waits for the older one is not left waiting
    }

    [Fact]
    public void A_punch_lies_on_top_and_leaves_no_trace()
    {
        box.Grow(to: 2, seconds: 0.5f);
        box.Punch(by: 0.5f, seconds: 0.8f);
        Pass(0.6);
        Assert.True(box.Scale.X > 2);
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
}
