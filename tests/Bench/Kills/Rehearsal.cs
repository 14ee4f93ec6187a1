using System.Collections.Concurrent;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A player comes back to what they had left.</summary>
/// <param name="Form">One of the way's <see cref="Way.FormsOf"/>.</param>
/// <param name="When">The moment, in the script's words.</param>
/// <param name="Back">What they have then.</param>
/// <param name="Before">What they had before that step.</param>
/// <param name="After">And what after it.</param>
/// <param name="AtEase">
/// What somebody has who went the same way with nothing amiss; null if the two above say enough.
/// </param>
/// <param name="Again">What has to be wrong as well, or else it was chance; null for nothing.</param>
sealed record Return(
    Way Way, string Form, string When, Func<Estate> Back, Lazy<Estate> Before, Lazy<Estate> After,
    Func<Estate>? AtEase = null, Return? Again = null)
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
            var back = Back();
            Fault = Way.Judge(Form, back, Before.Value, After.Value);
            if (Fault != "" && AtEase?.Invoke() is { } atEase)
                Fault = Way.Judge(Form, back, atEase, atEase);
            if (Fault != "" && Again != null)
            {
                Again.Judge();
                Fault = Again.Fault == "" ? "" : Fault;
            }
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
    readonly List<Halt> halts = [];
    readonly Random chance = new(Seed);
    Remains? now;
    int stored;
    bool isWatched, isCurrent, isAside;

    /// <summary>A moment between two steps.</summary>
    /// <param name="Steps">How many were before it.</param>
    sealed record Rest(string When, Remains Left, int Steps, bool IsInLevel);

    /// <summary>A moment between two steps at which the game runs.</summary>
    /// <param name="Line">The line of the script that has led there.</param>
    /// <param name="Front">What the player has before them, in few words.</param>
    sealed record Halt(string Line, int Steps, string Front);

    /// <param name="script">Such as "cup/cup".</param>
    /// <param name="share">Which part of the steps is looked at, from 0 to 1. There is always one.</param>
    public Rehearsal(string script, Way[] ways, double share)
    {
        this.script = script;
        this.ways = [.. ways.Where(way => way.Suits(script))];
        this.share = share;
        played = new(script);
        if (this.ways.All(way => way.Replays))
        {
            AddReplays();
            return;
        }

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

        AddReplays();
        foreach (var way in this.ways.Where(way => !way.Replays))
            Returns.AddRange(way.Stays ? Halts(way) : way.IsSudden ? Stays(way) : Turns(way));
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
    /// Plays the script in each form of the way; in a sample, the forms take turns with the scripts. A script needs the
    /// dice with which it was written. But one more click may throw them once more, and then a chest has something else
    /// in it.
    /// </summary>
    void AddReplays()
    {
        foreach (var way in ways.OfType<TwiceWay>())
        {
            var forms = way.FormsOf(script);
            var (once, steady) = (Play("", hasSteadyDice: false), Play("", hasSteadyDice: true));
            Returns.AddRange((share < 1 ? [forms[script.Sum(letter => letter) % forms.Count]] : forms).Select(form =>
                Replay(form, hasSteadyDice: false, once) with { Again = Replay(form, hasSteadyDice: true, steady) }));

            Lazy<Estate> Play(string form, bool hasSteadyDice) => new(() => way.Play(script, form, hasSteadyDice));

            Return Replay(string form, bool hasSteadyDice, Lazy<Estate> usual) => new(way, form, "the whole script",
                () => way.Play(script, form, hasSteadyDice), usual, usual);
        }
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
            var atEase = new Lazy<Estate>(() => left.Return(way, form, atEase: true));
            var usual = way.IsLong(form) ? atEase : left.Estate;
            return new Return(way, form, when, () => left.Return(way, form), usual, usual, () => atEase.Value);
        });
    }

    /// <summary>
    /// Who leaves and comes back has what they would have if they had stayed. Both have played on until all was paid.
    /// </summary>
    IEnumerable<Return> Stays(Way way) =>
        from rest in rests.Where(rest => rest.IsInLevel).Reverse().Where((_, number) => number % MomentsToAStay == 0)
        let stayed = new Lazy<Estate>(() => Performance.StayAfter(script, rest.Steps))
        select new Return(way, "instead of staying", rest.When, () => rest.Left.Estate.Value, stayed, stayed);

    /// <summary>
    /// Lets the moments in which the game runs take turns with the forms of a way. Of those in which the player has the
    /// same before them, it is the last one, since the script has led there.
    /// </summary>
    IEnumerable<Return> Halts(Way way)
    {
        var forms = way.FormsOf(script);
        var first = script.Sum(letter => letter); // another one in each script
        Halt[] moments = [.. halts.AsEnumerable().Reverse().DistinctBy(halt => halt.Front)];
        new Random(first).Shuffle(moments);
        return moments.Take((int)Math.Ceiling(moments.Length * share)).Select((halt, turn) =>
        {
            var form = forms[(first + turn) % forms.Count];
            var atEase = new Lazy<Estate>(() => GoOn(way.GoAtEase));
            return new Return(way, form, $"after: {halt.Line.Trim()}, with {halt.Front}", () => GoOn(way.Go),
                atEase, atEase, AtEase: () => GoOn(player =>
                {
                    player.FindHome(); // and takes what is offered there
                    way.GoAtEase(player);
                }));

            Estate GoOn(Action<Comer> go) => Performance.StayAfter(script, halt.Steps, form, go);
        });
    }

    void EndStep()
    {
        if (Front() is { } front)
            halts.Add(new(played.Line, played.Steps, front));
        if (isWatched && !isCurrent && !IsArranging())
            NoteChange();

        step.Clear();
        isWatched = chance.NextDouble() < share || played.IsHalfOver && rests.Count == 0;
        isWatched &= ways.Any(way => !way.Stays);
        if (isWatched)
            Look();
    }

    /// <summary>Notes what the step has changed.</summary>
    void NoteChange()
    {
        var before = now!.Estate;
        Look();
        rests.Add(new($"{stored}, after: {played.Line}", now!, played.Steps, IsInLevel()));
        foreach (var way in ways.Where(way => way.IsSudden))
        {
            Returns.AddRange(step.Select(kill =>
                new Return(way, "", kill.When, () => kill.Left.Estate.Value, before, now!.Estate)));
        }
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

    /// <summary>What the player has before them; null while the game doesn't run, or only begins to.</summary>
    string? Front()
    {
        if (!played.Session.IsRunning || Stage.Current.IsMinimised || CompanyDevices.Instance.CompanyDevice ||
            !WordApp.DeferredEventHasFired)
            return null;

        var scenes = Stage.Current.Scenes;
        var window = scenes.FindAll<VLMWindow>().LastOrDefault(window => window.IsWorking)?.Object.Name;
        return (window ?? scenes.Active.Name) + (GameMaskOverlay.Instance?.IsEnabled == true ? " and a lesson" : "");
    }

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
