using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>
/// Dice that begin anew in each frame, so that a prize doesn't depend on how often they were thrown before it.
/// </summary>
sealed class FrameDice(Stage stage) : Random
{
    const int Seed = 1;

    Random throws = new(Seed);
    double frame;

    public override long NextInt64(long minValue, long maxValue) => Now().NextInt64(minValue, maxValue);

    protected override double Sample() => Now().NextDouble();

    Random Now()
    {
        if (frame != stage.Clock.RealNow)
            (frame, throws) = (stage.Clock.RealNow, new(Seed));
        return throws;
    }
}
