using System.Diagnostics;

namespace Glyphora.Bench;

/// <summary>Tells what was measured, a line a figure: name, value, limit.</summary>
sealed class Figures
{
    int over;

    /// <param name="most">The limit. Choose ratios where you can: they mean the same on every machine.</param>
    public void Add(string name, double value, double most, string unit = "")
    {
        var isOver = !(value <= most);
        over += isOver ? 1 : 0;
        Console.WriteLine($"{name,-58} {value,9:0.##} {unit,-6} limit {most:0.##}{(isOver ? "  OVER" : "")}");
    }

    /// <summary>Where nothing was played, since time ran out before, nothing was wrong and nothing was shown.</summary>
    public void AddPlayed(int plays) => Add("Whether there was no time to play anything", plays == 0 ? 1 : 0, 0);

    /// <returns>The program's exit code.</returns>
    public int End()
    {
        Console.WriteLine(over == 0 ? "All within their limits" : $"{over} over the limit");
        return over == 0 ? 0 : 1;
    }

    /// <summary>What something takes in milliseconds, when the machine isn't busy with other things.</summary>
    /// <param name="between">Comes before each run, and doesn't count.</param>
    public static double Time(Action action, int runs = 200, Action? between = null) =>
        Time([between ?? (() => { }), action], runs)[1];

    /// <summary>How much longer one takes than the other. They take turns, so that busy moments hit both.</summary>
    public static double Ratio(Action one, Action other, int runs = 300) =>
        Time([one, other], runs) is [var first, var second] ? first / second : 0;

    static double[] Time(Action[] actions, int runs)
    {
        var times = actions.Select(_ => new double[runs]).ToArray();
        for (var run = -runs / 4; run < runs; run++)
        {
            for (var i = 0; i < actions.Length; i++)
            {
                var start = Stopwatch.GetTimestamp();
                actions[i]();
                if (run >= 0) // the first ones only warm up
                    times[i][run] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
        }

        return [.. times.Select(all => all.Order().ElementAt(runs / 4))];
    }
}
