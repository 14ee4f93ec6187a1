using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>
/// Dice that fall the same way in every frame, so that a prize doesn't depend on how often they were thrown before it.
/// Code that throws them again and again in one frame, until they fall otherwise, gets there after a while.
/// </summary>
sealed class FrameDice(Stage stage) : Random
{
    const int Steady = 200, Seed = 1;

    Random fair = new(Seed);
    double frame;
    int throws;

    public override long NextInt64(long minValue, long maxValue) =>
        minValue + (long)(Sample() * (maxValue - minValue));

    protected override double Sample()
    {
        if (frame != stage.Clock.RealNow)
        {
            frame = stage.Clock.RealNow;
            throws = 0;
            fair = new(Seed);
        }
        return ++throws > Steady ? fair.NextDouble() : 0.5;
    }
}
