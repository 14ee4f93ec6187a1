using System.Collections.Concurrent;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A player comes back to what they had left.</summary>
/// <param name="Form">One of the way's <see cref="Way.Forms"/>.</param>
/// <param name="When">The moment, in the script's words.</param>
/// <param name="Before">What was left before that step.</param>
/// <param name="After">And what after it.</param>
sealed record Return(Way Way, string Form, string When, Remains Left, Remains Before, Remains After)
{
    /// <summary>What is wrong with what the player has then; empty when all is well, null before it is judged.</summary>
    public string? Fault { get; private set; }

    public void Judge()
    {
        try
        {
            var back = Way.IsSudden ? Left.Estate : Left.Return(Way, Form);
            Fault = Way.Judge(back, Before.Estate, After.Estate);
        }
        catch (Exception failure)
        {
            Fault = failure is Failure ? failure.Message : $"{failure}";
        }
    }
}

/// <summary>
/// Plays a script undisturbed, and keeps what the player would have left at each moment. A step ends where the player
/// does something.
/// </summary>
sealed class Rehearsal : IDisposable
{
    const int Seed = 35;

    readonly string script;
    readonly Way[] ways;
    readonly Profile profile = new(null);
    readonly RealGame game = new();
    readonly Session session;
    readonly ConcurrentDictionary<string, Remains> known = [];
    readonly List<(string When, Remains Left)> step = [], rests = [];
    readonly string? failure;
    readonly Random chance = new(Seed);
    readonly double share;
    Remains? now;
    string line = "";
    int stored;
    bool isWatched, isCurrent, isAside;

    /// <param name="script">Such as "cup/cup".</param>
    /// <param name="share">Which part of the steps is looked at, from 0 to 1.</param>
    public Rehearsal(string script, Way[] ways, double share)
    {
        this.script = script;
        this.ways = ways;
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
        foreach (var way in ways.Where(way => !way.IsSudden))
            Returns.AddRange(Share(way));
    }

    public List<Return> Returns { get; } = [];

    public override string ToString()
    {
        var faults = Returns.Where(back => back.Fault is not (null or ""))
            .Select(back => $"\n  {back.Way.Name} {back.Form} {back.When}\n    {back.Fault}");
        return $"{script}: {Returns.Count} returns, {stored} times stored" +
            string.Concat(failure == null ? faults : faults.Append($"\n  {failure}"));
    }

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
        isWatched &= !next.StartsWith("given "); // that is no game yet
        return line = next;
    }

    /// <summary>Lets the moments between two steps take turns with the forms of a way, until each has had its turn.</summary>
    IEnumerable<Return> Share(Way way) =>
        from turn in Enumerable.Range(0, rests.Count == 0 ? 0 : Math.Max(rests.Count, way.Forms.Count))
        let rest = rests[turn % rests.Count]
        select new Return(way, way.Forms[turn % way.Forms.Count], rest.When, rest.Left, rest.Left, rest.Left);

    void EndStep()
    {
        if (isWatched && !isCurrent)
        {
            var before = now!;
            Look();
            rests.Add(($"{stored}, after: {line}", now!));
            foreach (var way in ways.Where(way => way.IsSudden))
                Returns.AddRange(step.Select(moment => new Return(way, "", moment.When, moment.Left, before, now!)));
        }

        step.Clear();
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
            if (isWatched && ways.Any(way => way.IsSudden))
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
        var left = new Remains(
            session, game, profile.Folder, script, other: rests.ElementAtOrDefault(rests.Count / 2).Left);
        if (known.TryAdd(left.Content, left))
            return left;

        left.Dispose();
        return known[left.Content];
    }
}
