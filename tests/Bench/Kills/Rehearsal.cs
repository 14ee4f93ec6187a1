using System.Collections.Concurrent;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A player comes back to what they had left.</summary>
/// <param name="Form">One of the way's <see cref="Way.FormsOf"/>.</param>
/// <param name="When">The moment, in the script's words.</param>
/// <param name="Before">What they had before that step.</param>
/// <param name="After">And what after it.</param>
sealed record Return(Way Way, string Form, string When, Remains Left, Lazy<Estate> Before, Lazy<Estate> After)
{
    /// <summary>
    /// What is wrong with what the player has then; empty when all is well, null before it is judged.
    /// </summary>
    public string? Fault { get; private set; }

    /// <summary>What happens to the player, in few words.</summary>
    public string What => $"{Way.Name} {Form}".TrimEnd();

    public void Judge()
    {
        try
        {
            var back = Way.IsSudden ? Left.Estate.Value : Left.Return(Way, Form);
            Fault = Way.Judge(back, Before.Value, After.Value);
            if (Fault != "" && !Way.IsSudden && Left.Return(Way, Form, atEase: true) is var atEase)
                Fault = Way.Judge(back, atEase, atEase);
        }
        catch (Exception failure)
        {
            Fault = failure is Failure ? failure.Message : $"{failure}";
        }
    }
}

/// <summary>Plays a script undisturbed, and keeps what the player would have left at each moment.</summary>
sealed class Rehearsal : IDisposable
{
    const int Seed = 35;

    /// <summary>
    /// One of so many moments is compared with a player who stays. That takes the whole script again.
    /// </summary>
    const int MomentsToAStay = 10;

    readonly string script;
    readonly Way[] ways;
    readonly double share;
    readonly Performance played;
    readonly ConcurrentDictionary<string, Remains> known = [];
    readonly List<(string When, Remains Left)> step = [];
    readonly List<Rest> rests = [];
    readonly Random chance = new(Seed);
    Remains? now;
    int stored;
    bool isWatched, isCurrent, isAside;

    /// <summary>A moment between two steps.</summary>
    /// <param name="Steps">How many were before it.</param>
    sealed record Rest(string When, Remains Left, int Steps, bool IsInLevel);

    /// <param name="script">Such as "cup/cup".</param>
    /// <param name="share">Which part of the steps is looked at, from 0 to 1. There is always one.</param>
    public Rehearsal(string script, Way[] ways, double share)
    {
        this.script = script;
        this.ways = [.. ways.Where(way => way.Suits(script))];
        this.share = share;
        played = new(script);
        played.StepEnded += EndStep;
        played.Session.Stored += (what, route) => Note($"{what} {route}".Trim());
        try
        {
            played.Play();
        }
        catch (Failure wrong)
        {
            Failure = wrong.Message;
        }

        foreach (var way in this.ways)
            Returns.AddRange(way.IsSudden ? Stays(way) : Turns(way));
    }

    public List<Return> Returns { get; } = [];

    /// <summary>Why the script itself can't be played; null if it can.</summary>
    public string? Failure { get; }

    public override string ToString()
    {
        var faults = Returns.Where(back => back.Fault is not (null or ""))
            .Select(back => $"\n  {back.What}: {back.When}\n    {back.Fault}");
        return $"{script}: {Returns.Count} returns, {stored} times stored" +
            string.Concat(Failure == null ? faults : faults.Append($"\n  {Failure}"));
    }

    public void Dispose()
    {
        played.Dispose();
        foreach (var remains in known.Values)
            remains.Dispose();
    }

    /// <summary>
    /// Lets the moments between two steps take turns with the forms of a way. The midst of the script begins, with the
    /// forms that are due.
    /// </summary>
    IEnumerable<Return> Turns(Way way)
    {
        if (rests is [])
            return [];

        var forms = way.FormsOf(script);
        string[] due = [.. way.Due(script)];
        var first = script.Sum(letter => letter); // another one in each script
        return Enumerable.Range(0, Math.Max(rests.Count, due.Length)).Select(turn =>
        {
            var (when, left, _, _) = rests[(rests.Count / 2 + turn) % rests.Count];
            var form = due.ElementAtOrDefault(turn) ?? forms[(first + turn) % forms.Count];
            return new Return(way, form, when, left, left.Estate, left.Estate);
        });
    }

    /// <summary>
    /// Who leaves and comes back has what they would have if they had stayed. Both have played on until all was paid.
    /// </summary>
    IEnumerable<Return> Stays(Way way) =>
        from rest in rests.Where(rest => rest.IsInLevel).Reverse().Where((_, number) => number % MomentsToAStay == 0)
        let stayed = new Lazy<Estate>(() => Performance.StayAfter(script, rest.Steps))
        select new Return(way, "instead of staying", rest.When, rest.Left, stayed, stayed);

    void EndStep()
    {
        if (isWatched && !isCurrent && !IsArranging())
        {
            var before = now!.Estate;
            Look();
            rests.Add(new($"{stored}, after: {played.Line}", now!, played.Steps, IsInLevel()));
            foreach (var way in ways.Where(way => way.IsSudden))
                Returns.AddRange(step.Select(kill => new Return(way, "", kill.When, kill.Left, before, now!.Estate)));
        }

        step.Clear();
        isWatched = chance.NextDouble() < share || played.IsHalfOver && rests.Count == 0;
        if (isWatched)
            Look();
    }

    /// <summary>Whether the script sets something up before the game starts.</summary>
    bool IsArranging() => played.Line.StartsWith("given ");

    /// <summary>
    /// Whether the player is on the main road, where one level follows another. A window that they have opened may lead
    /// elsewhere, and what testers change may last until the game ends.
    /// </summary>
    bool IsInLevel() => played.Session.IsRunning && !Stage.Current.IsPaused && SceneDictator.IsInGameScene &&
        WordRegion.Instance != null && LevelContext.Current is { IsPlayingDailyChallenge: false, PackInPlay: null } &&
        (Sight.IsClear || MainController.Instance?.IsGameComplete == true) && !CompanyDevices.Instance.CompanyDevice;

    /// <summary>Notes what the player has now, before their next step.</summary>
    void Look()
    {
        if (isCurrent)
            return;

        isAside = true;
        now = played.Session.IsRunning ? TakeSaved() : Take();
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
            if (isWatched && !IsArranging() && ways.Any(way => way.IsSudden))
                step.Add(($"{stored}, {what} in: {played.Line}", Take()));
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
        var left = played.Leave(other: rests.ElementAtOrDefault(rests.Count / 2)?.Left);
        if (known.TryAdd(left.Content, left))
            return left;

        left.Dispose();
        return known[left.Content];
    }
}
