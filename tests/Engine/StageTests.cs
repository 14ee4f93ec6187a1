/*
 * Checks what a new Stage resets and how a frame's time is cut into fixed steps.
 */
namespace Glyphora.Engine.Tests;

public class StageTests
{
    sealed class Counter
    {
        public int Count;
    }

    [Fact]
    public void A_new_game_starts_with_nothing_of_the_last()
    {
        _ = new Stage();
        // One makes the Counter when first asked and then returns the same one.
        Stage.One<Counter>().Count++;
        Assert.Equal(1, Stage.One<Counter>().Count);

        _ = new Stage();
        Assert.Equal(0, Stage.One<Counter>().Count);
    }

    sealed class Pendulum : Component
    {
        public int Swings;

        protected override void OnFixedStep() => Swings++;
    }

    [Fact]
    public void Fixed_steps_keep_their_length_whatever_a_frame_takes()
    {
        var stage = new Stage();
        var pendulum = new SceneObject("pendulum").Add<Pendulum>();
        stage.Clock.FixedStep = 0.03f;
        // Time left over is kept for the next frame, and Swings adds up: 0.01 gives no step, 0.04
        // in all gives 1, and 0.14 gives 4 with 0.02 left.
        foreach (var (seconds, swings) in new[] { (0.01, 0), (0.03, 1), (0.1, 4) })
        {
            stage.Frame(seconds);
            Assert.Equal(swings, pendulum.Swings);
        }

        Assert.Throws<ArgumentOutOfRangeException>(() => stage.Clock.FixedStep = 0); // the frame would never end
    }
}
