using System.Collections.Concurrent;
using System.Diagnostics;

namespace Glyphora.Bench;

/// <summary>
/// Plays scripts, and lets the player come back to what was stored at many moments, by each <see cref="Way"/>. They
/// have then what they had: never less, and nothing twice.
/// </summary>
static class KillFigures
{
    public const string Argument = "kills";

    const int Seed = 35;

    /// <param name="words">
    /// Scripts, such as "cup/cup", or else all; ways, such as "move", or else all; "4x" for so many games at once,
    /// "20%" for a sample of the steps, "5min" to end by then.
    /// </param>
    public static void Measure(Figures figures, string[] words)
    {
        var games = Number("x") ?? Environment.ProcessorCount;
        var minutes = Number("min");
        var share = (Number("%") ?? 100) / 100.0;
        Way[] ways = [.. Way.All.Where(way => words.Contains(way.Name))];
        if (ways is [])
            ways = Way.All;
        string[] scripts = [.. words.Where(word => word.Contains('/'))];
        if (scripts is [])
            scripts = [.. Scenarios.All.Order(StringComparer.Ordinal)];
        new Random(Seed).Shuffle(scripts);

        var time = Stopwatch.StartNew();
        List<Return> judged = [];
        var failures = 0;
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = games };
        using var turns = new SemaphoreSlim(games); // the scripts and their returns share them
        ThreadPool.SetMinThreads(games * 8, games); // the games wait for their workers and servers
        Console.SetError(TextWriter.Null); // where each game tells its warnings
        Parallel.ForEach(Partitioner.Create(scripts, EnumerablePartitionerOptions.NoBuffering), atOnce, script =>
        {
            Rehearsal? rehearsal = null;
            InTurn(() => rehearsal = new(script, ways, share));
            using (rehearsal)
            {
                Return[] returns = [.. rehearsal?.Returns ?? []];
                new Random(Seed).Shuffle(returns); // if time runs out, each way has had its part
                Parallel.ForEach(returns, atOnce, back => InTurn(back.Judge));
                lock (judged)
                {
                    Console.WriteLine($"{time.Elapsed.TotalMinutes,5:0.0} min {rehearsal}");
                    failures += rehearsal?.Failure == null ? 0 : 1;
                    judged.AddRange(rehearsal?.Returns.Where(back => back.Fault != null) ?? []);
                }
            }
        });

        figures.Add($"Of {scripts.Length} scripts, those that can't be played", failures, 0);
        foreach (var way in ways)
        {
            var all = judged.Where(back => back.Way == way).ToList();
            figures.Add($"{way.Name}: of {all.Count} returns, those that cost something or paid twice",
                all.Count(back => back.Fault != ""), 0);
            var unmet = scripts.SelectMany(way.Due).Except(all.Select(back => back.Form)).Order().ToList();
            if (unmet.Count > 0)
                Console.WriteLine($"  met by nobody: {string.Join("; ", unmet)}");
        }

        void InTurn(Action play)
        {
            turns.Wait();
            if (!(time.Elapsed.TotalMinutes >= minutes))
                play();
            turns.Release();
        }

        int? Number(string unit) => words.Where(word => char.IsDigit(word[0]) && word.EndsWith(unit))
            .Select(word => (int?)int.Parse(word[..^unit.Length])).FirstOrDefault();
    }
}
