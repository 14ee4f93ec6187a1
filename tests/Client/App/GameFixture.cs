namespace Glyphora.Client.Tests;

/// <summary>The whole game without a window. Time passes only when a test lets it.</summary>
public class GameFixture
{
    const double Frame = 1 / 60.0;

    readonly List<string> errors = [];

    public GameFixture()
    {
        Stage = new(seed: 1);
        Log.Written += (level, text, exception) =>
        {
            if (level == LogLevel.Error)
                errors.Add($"{text} {exception}");
        };
    }

    protected Stage Stage { get; }

    /// <summary>Everything that went wrong so far.</summary>
    protected IReadOnlyList<string> Errors => errors;

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Stage.Frame(Frame);
    }

    protected void Seconds(double seconds) => Frames((int)Math.Round(seconds / Frame));

    /// <summary>Lets time pass until something is true, and tells how long it took.</summary>
    protected double Until(Func<bool> condition, double atMost = 10)
    {
        var start = Stage.Clock.Now;
        while (!condition())
        {
            Assert.True(Stage.Clock.Now - start < atMost, $"It didn't happen within {atMost} seconds.");
            Frames(1);
        }

        return Stage.Clock.Now - start;
    }
}
