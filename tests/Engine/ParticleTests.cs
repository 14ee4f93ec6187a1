/*
 * Lets particle systems run for a set time and checks how many particles live, where they are and
 * what they look like. Pass moves the stage on in small steps, and the tests then read Live, which
 * holds the particles in their own object's coordinates. Expected numbers follow from rate, life
 * and speed.
 */
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine.Tests;

public class ParticleTests
{
    readonly Stage stage = new();

    /// <summary>
    /// Steps are 0.05 seconds at most, the last one shorter if need be. The limit of 1e-9 keeps
    /// rounding errors from adding one more tiny step.
    /// </summary>
    void Pass(double seconds)
    {
        for (; seconds > 1e-9; seconds -= 0.05)
            stage.Frame(Math.Min(seconds, 0.05));
    }

    [Fact]
    public void Coins_arrive_where_the_balance_has_moved_to()
    {
        var balance = new SceneObject("balance") { Position = new(400, 800) };
        var chest = new SceneObject("chest") { Position = new(0, -300), Scale = new(2) };
        var coins = chest.Add(new Particles { Life = (0.5f, 0.8f), Speed = 500 });
        var (arrived, last) = (0, Vector2.Zero);
        coins.Ended += () => arrived++;

        coins.Fly(12, to: balance);
        // The shortest life is 0.5 seconds, so none has arrived yet.
        Pass(0.4);
        Assert.Equal(12, coins.Live.Length);
        Assert.Equal(0, arrived);
        Assert.False(coins.IsOver);

        balance.Position = new(-400, 800);
        // The others live 0.8 seconds at most, so after 0.4 + 0.55 = 0.95 this one is alone, and
        // at 1.0 it arrives too.
        coins.Live[0].Life = 1; // the last to arrive
        Pass(0.55);
        // The chest is moved and scaled, so the particle's own position has to be turned into a
        // world position first.
        last = chest.AtWorld(coins.Live[0].Position);
        Assert.True(Vector2.Distance(last, balance.Position) < 200, $"{last}");

        Pass(0.05);
        Assert.Equal(12, arrived);
        Assert.True(coins.IsOver);
    }

    [Fact]
    public void They_are_born_at_a_rate_for_a_while_and_never_too_many()
    {
        var thing = new SceneObject("fountain");
        var fountain = thing.Add(new Particles { Rate = 100, Duration = 0.5f, Life = 10, Most = 70 });
        fountain.Play();
        Pass(0.3);
        // 100 a second for 0.3 seconds make 30. Births stop after 0.5 seconds at 50, and Emit
        // fills up only to the limit of 70.
        Assert.Equal(30, fountain.Live.Length);
        Pass(0.7);
        Assert.Equal(50, fountain.Live.Length);
        fountain.Emit(100);
        Assert.Equal(70, fountain.Live.Length);
        thing.IsOn = false;
        Assert.True(fountain.IsOver);
    }

    [Fact]
    public void Each_leaves_a_trail_and_ends_in_a_burst()
    {
        var thing = new SceneObject("rocket");
        var sparks = new SceneObject("sparks") { Position = new(100, 0) }.Add(new Particles { Life = 10, Speed = 0 });
        var trail = thing.Add(new Particles { Rate = 20, Life = 10, Speed = 0 });
        var rockets = thing.Add(new Particles
        {
            Speed = 200, Direction = 90, Life = 0.5f, Trail = trail, Ending = sparks, EndingCount = 5,
        });
        rockets.Emit(2);
        Pass(0.5);
        // Two rockets leave 20 a second for 0.5 seconds, 2 × 10 = 20, and end in 2 × 5 = 10
        // sparks.
        Assert.Equal(20, trail.Live.Length);
        Assert.Equal(10, sparks.Live.Length);
        // The rocket ends 200 × 0.5 = 100 above the origin; seen from the sparks' object at x =
        // 100 that is (-100, 100).
        Assert.Equal(-100, sparks.Live[0].Position.X, 0.01f);
        Assert.Equal(100, sparks.Live[0].Position.Y, 0.01f);
    }

    [Fact]
    public void They_are_seen_where_they_are_in_their_colours()
    {
        var dots = new SceneObject("dots") { Position = new(100, 200) }.Add(new Particles
        {
            Life = 1, Speed = 0, Size = 60, Tints = [SKColors.Red], Colours = [SKColors.White],
        });
        dots.Emit(1, at: new(200, 100));
        using var image = stage.Screen.Shot(new(1080, 1920));
        using var pixels = SKBitmap.FromImage(image);
        // Both offsets add up to (300, 300) from the window's middle at (540, 960), with y turned
        // round. A size of 60 means a radius of 30, so 27 is inside and 33 outside.
        Assert.Equal(SKColors.Red, pixels.GetPixel(540 + 300, 960 - 300));
        Assert.Equal(SKColors.Red, pixels.GetPixel(540 + 300 + 27, 960 - 300));
        Assert.Equal(SKColors.Black, pixels.GetPixel(540 + 300 + 33, 960 - 300));
    }
}
