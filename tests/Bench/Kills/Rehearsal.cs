using System.Collections.Concurrent;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>Something was stored: what a kill left then, and what the player had before that step and after it.</summary>
sealed record Kill(string When, Remains Left, Remains Before, Remains After)
{
    /// <summary>What the player had instead; empty when all is well.</summary>
    public string Fault { get; private set; } = "";

    public void Judge()
    {
        try
        {
            Fault = Left.Estate.Compare(Before.Estate, After.Estate);
        }
        catch (Failure failure)
        {
            Fault = failure.Message;
        }
    }
}

/// <summary>
/// Plays a script undisturbed, and keeps what a kill would have left at each moment. A step ends where the player does
/// something.
/// </summary>
sealed class Rehearsal : IDisposable
{
    const int Seed = 35;

    readonly string script;
    readonly Profile profile = new(null);
    readonly RealGame game = new();
    readonly Session session;
    readonly ConcurrentDictionary<string, Remains> known = [];
    readonly List<(string When, Remains Left)> step = [];
    readonly string? failure;
    readonly Random chance = new(Seed);
    readonly double share;
    Remains? now;
    string line = "";
    int stored;
    bool isWatched, isCurrent, isAside;

    /// <param name="script">Such as "cup/cup".</param>
    /// <param name="share">Which part of the steps is looked at, from 0 to 1.</param>
    public Rehearsal(string script, double share)
    {
        this.script = script;
        this.share = share;
        var file = Scenarios.File(script + ".txt");
        var lines = File.ReadAllLines(file);
        var options = new Options(file, null);
        if (Array.FindIndex(lines, line => line.StartsWith("options ")) is var head and >= 0)
        {
            options = Options.Read([.. lines[head].Split(' ', StringSplitOptions.RemoveEmptyEntries)[1..], file]);
            lines[head] = "";
        }

        session = new(game, options, profile.Folder);
        session.Acting += EndStep;
        session.Stored += (what, route) => Note($"{what} {route}".Trim());
        try
        {
            new Script(session, TextWriter.Null).Run(lines.Select(Begin), file);
        }
        catch (Failure wrong)
        {
            failure = wrong.Message;
        }

        EndStep();
    }

    public List<Kill> Kills { get; } = [];

    public List<string> Faults => [.. Kills.Where(kill => kill.Fault != "")
        .Select(kill => $"\n  {kill.When}\n    {kill.Fault}").Concat(failure == null ? [] : ["\n  " + failure])];

    public override string ToString() =>
        $"{script}: {Kills.Count} of {stored} kills{string.Concat(Faults)}";

    public void Dispose()
    {
        session.Dispose();
        profile.Dispose();
        foreach (var remains in known.Values)
            remains.Dispose();
    }

    /// <summary>
    /// Ends the last step before a line is played: the script asks for each line when the one before it is done.
    /// </summary>
    string Begin(string next)
    {
        EndStep();
        return line = next;
    }

    void EndStep()
    {
        if (step.Count > 0)
        {
            var before = now!;
            Look();
            Kills.AddRange(step.Select(kill => new Kill(kill.When, kill.Left, before, now!)));
            step.Clear();
        }

        isWatched = chance.NextDouble() < share;
        if (isWatched)
            Look();
    }

    /// <summary>Notes what the player has now, before their next step.</summary>
    void Look()
    {
        if (isCurrent)
            return;

        isAside = true;
        now = session.IsRunning ? TakeSaved() : Take();
        isAside = false;
        isCurrent = true;
    }

    void Note(string what)
    {
        if (isAside)
            return;

        lock (step)
        {
            stored++;
            isCurrent = false;
            if (isWatched && !line.StartsWith("given ")) // that is no game yet
                step.Add(($"{stored}, {what} in: {line}", Take()));
        }
    }

    /// <summary>
    /// What a kill would leave if all that the game knows had been saved. The files are put back afterwards, and the
    /// game goes on as if nothing had been saved.
    /// </summary>
    Remains TakeSaved()
    {
        var settings = Path.Combine(Stage.DataFolder, "settings.json");
        var files = new[] { settings, settings + ".previous" }.Where(File.Exists)
            .ToDictionary(file => file, File.ReadAllBytes);
        PrefsSerializationManager.SaveNow();
        var left = Take();
        foreach (var (file, text) in files)
            File.WriteAllBytes(file, text);
        return left;
    }

    Remains Take()
    {
        var left = new Remains(session, game, profile.Folder);
        if (known.TryAdd(left.Content, left))
            return left;

        left.Dispose();
        return known[left.Content];
    }
}
