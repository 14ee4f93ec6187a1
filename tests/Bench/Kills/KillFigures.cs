using System.Diagnostics;

namespace Glyphora.Bench;

/// <summary>
/// Plays scripts, and looks at what a kill would have left whenever the game or its server stored something. A player
/// who comes back to that has what they had before that step or after it: never less, and nothing twice.
/// </summary>
static class KillFigures
{
    public const string Argument = "kills";

    const int Seed = 35;

    /// <param name="words">
    /// Scripts, such as "cup/cup", or else all; "4x" for so many games at once, "20%" for a sample of the steps, "5min"
    /// to end by then.
    /// </param>
    public static void Measure(Figures figures, string[] words)
    {
        var games = Number("x") ?? Environment.ProcessorCount;
        var minutes = Number("min");
        string[] scripts = [.. words.Where(word => !char.IsDigit(word[0]))];
        if (scripts is [])
            scripts = [.. Scenarios.All.Order(StringComparer.Ordinal)];
        if (minutes != null)
            new Random(Seed).Shuffle(scripts);

        var time = Stopwatch.StartNew();
        var kills = 0;
        var faults = 0;
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = games };
        ThreadPool.SetMinThreads(games * 8, games); // the games wait for their workers and servers
        Console.SetError(TextWriter.Null); // where each game tells its warnings
        foreach (var some in scripts.Chunk(games))
        {
            if (IsOver())
                break;

            var rehearsals = new Rehearsal[some.Length];
            Parallel.For(0, some.Length, atOnce, i => rehearsals[i] = new(some[i], (Number("%") ?? 100) / 100.0));
            Parallel.ForEach(rehearsals.SelectMany(rehearsal => rehearsal.Kills), atOnce, kill =>
            {
                if (IsOver())
                    return;

                kill.Judge();
                Interlocked.Increment(ref kills);
            });
            foreach (var rehearsal in rehearsals)
            {
                Console.WriteLine($"{time.Elapsed.TotalMinutes,5:0.0} min {rehearsal}");
                rehearsal.Dispose();
            }

            faults += rehearsals.Sum(rehearsal => rehearsal.Faults.Count);
        }

        figures.Add($"Of {kills} kills, those that cost something or paid twice", faults, 0);

        bool IsOver() => time.Elapsed.TotalMinutes >= minutes;

        int? Number(string unit) => words.Where(word => char.IsDigit(word[0]) && word.EndsWith(unit))
            .Select(word => (int?)int.Parse(word[..^unit.Length])).FirstOrDefault();
    }
}
