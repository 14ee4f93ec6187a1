using System.Collections.Concurrent;

namespace Glyphora.Bench;

/// <summary>
/// Plays scripts, and lets the player come back to what was stored at many moments, by each <see cref="Way"/>. They
/// have then what they had: never less, and nothing twice.
/// </summary>
static class KillFigures
{
    public const string Argument = "kills";

    /// <param name="words">A <see cref="Selection"/>, and ways, such as "move", or else all.</param>
    public static void Measure(Figures figures, string[] words)
    {
        var selection = new Selection(words);
        var scripts = selection.Scripts;
        var ways = selection.Choose(Way.All, way => way.Name);

        List<Return> judged = [];
        var failures = 0;
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = selection.Games };
        using var turns = new SemaphoreSlim(selection.Games); // the scripts and their returns share them
        selection.MakeRoom();
        Parallel.ForEach(Partitioner.Create(scripts, EnumerablePartitionerOptions.NoBuffering), atOnce, script =>
        {
            Rehearsal? rehearsal = null;
            InTurn(() => rehearsal = new(script, ways, selection.Share));
            using (rehearsal)
            {
                Return[] returns = [.. rehearsal?.Returns ?? []];
                new Random(Selection.Seed).Shuffle(returns); // if time runs out, each way has had its part
                Parallel.ForEach(returns, atOnce, back => InTurn(back.Judge));
                lock (judged)
                {
                    Console.WriteLine($"{selection.Minutes,5:0.0} min {rehearsal}");
                    failures += rehearsal?.Failure == null ? 0 : 1;
                    judged.AddRange(rehearsal?.Returns.Where(back => back.Fault != null) ?? []);
                }
            }
        });

        figures.AddPlayed(judged.Count);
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
            if (!selection.IsTimeOver)
                play();
            turns.Release();
        }
    }
}
