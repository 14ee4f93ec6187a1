using System.Diagnostics;

namespace Glyphora.Bench;

/// <summary>
/// Which scripts are played for a figure, and how long: scripts, such as "cup/cup", or else all; "4x" for so many games
/// at once, "20%" for a sample, "5min" to end by then.
/// </summary>
sealed class Selection
{
    public const int Seed = 35;

    readonly string[] words;
    readonly int? minutes;
    readonly Stopwatch time = Stopwatch.StartNew();

    public Selection(string[] words)
    {
        this.words = words;
        minutes = Number("min");
        Games = Number("x") ?? Environment.ProcessorCount;
        Share = (Number("%") ?? 100) / 100.0;
        Scripts = [.. words.Where(word => word.Contains('/'))];
        if (Scripts is [])
            Scripts = [.. Scenarios.All.Order(StringComparer.Ordinal)];
        new Random(Seed).Shuffle(Scripts);
    }

    public string[] Scripts { get; }

    /// <summary>How many games are played at once.</summary>
    public int Games { get; }

    /// <summary>How large the sample is, from 0 to 1.</summary>
    public double Share { get; }

    public double Minutes => time.Elapsed.TotalMinutes;

    public bool IsTimeOver => Minutes >= minutes;

    /// <summary>Those that the words name, or else all.</summary>
    public T[] Choose<T>(IEnumerable<T> all, Func<T, string> name)
    {
        T[] named = [.. all.Where(one => words.Contains(name(one)))];
        return named is [] ? [.. all] : named;
    }

    /// <summary>Lets the machine play the games side by side. Each tells its warnings itself.</summary>
    public void MakeRoom()
    {
        ThreadPool.SetMinThreads(Games * 8, Games); // the games wait for their workers and servers
        Console.SetError(TextWriter.Null);
    }

    int? Number(string unit) => words.Where(word => char.IsDigit(word[0]) && word.EndsWith(unit))
        .Select(word => (int?)int.Parse(word[..^unit.Length])).FirstOrDefault();
}
