using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>Plays level after level, knowing all words, and watches that nothing sticks or piles up.</summary>
static class Marathon
{
    public const string Argument = "levels";

    public static void Play(Figures figures, int levels, string? product)
    {
        var errors = 0;
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, product), profile.Folder);
        session.Offer("shipped"); // with all live events
        session.Start();
        Log.Written += (level, _, _) => errors += level == LogLevel.Error ? 1 : 0;

        var memory = 0d;
        var workingSet = 0d;
        var time = Stopwatch.StartNew();
        var pictures = new PictureBot(session, secondsPerPair: 5);
        for (var level = 1; level <= levels; level++)
        {
            if (Product.Current.HasWords)
                new Solver(session).Play(levels: 1);
            else
                pictures.Play(levels: 1);
            Ask<List<string>>("heard")?.Clear(); // kept for tests, and none of the game's memory
            if (level == (levels + 1) / 2) // by then popups, pictures and word lists have been needed once
                (memory, workingSet) = Measure();
        }

        var seconds = time.Elapsed.TotalSeconds;
        var (memoryAfter, workingSetAfter) = Measure();
        figures.Add("Levels left unplayed", levels + 1 - Ask<int>("level"), 0);
        figures.Add("Errors in the log", errors, 0);
        if (!Product.Current.HasWords)
            AddPictureFigures(figures, pictures, levels);
        figures.Add("Objects after them, to those after half of them", memoryAfter / memory, 1.15);
        figures.Add("Memory after them, to that after half of them", workingSetAfter / workingSet, 1.25);
        figures.Add("A level, with all that follows it", seconds / levels, 1, "s");
    }

    /// <summary>Adds the figures of Nimbrel, which a steady player who never pays has to enjoy too.</summary>
    static void AddPictureFigures(Figures figures, PictureBot player, int levels)
    {
        figures.Add("Levels lost, of a hundred", 100.0 * player.Lost.Count / levels, 10);
        figures.Add("The first collection is complete after level", player.FirstCollection ?? double.NaN, 130);
    }

    static (double Objects, double All) Measure() =>
        (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);

    static T? Ask<T>(string fact) => Facts.Ask(fact, out var value) && value is T known ? known : default;
}
