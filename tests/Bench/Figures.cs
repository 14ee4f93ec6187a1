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

    /// <returns>The program's exit code.</returns>
    public int End()
    {
        Console.WriteLine(over == 0 ? "All within their limits" : $"{over} over the limit");
        return over == 0 ? 0 : 1;
    }

    /// <summary>The usual time that something takes, in milliseconds: half of the runs were faster.</summary>
    public static double Time(Action action, int runs = 120)
    {
        for (var i = 0; i < runs / 4; i++)
            action();

        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return times[runs / 2];
    }
}
