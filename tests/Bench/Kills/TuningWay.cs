using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// While the player is on the board, an operator tunes the script's features otherwise. The player ends the level,
/// leaves and comes back, and then all is as before. They never have less. What was only taken out for some minutes
/// goes on, too.
/// </summary>
sealed class TuningWay : Way
{
    const string Untouched = "{}";

    static readonly TimeSpan SomeMinutes = TimeSpan.FromMinutes(2);

    /// <summary>The changes that each script has to meet, so that all scripts together meet all of them.</summary>
    readonly Lazy<ILookup<string, string>> due = new(() => Scenarios.All.Order(StringComparer.Ordinal)
        .SelectMany(script => Retuning.FilesOf(script), (script, file) => (Script: script, File: file))
        .GroupBy(player => player.File, player => player.Script)
        .SelectMany(file => Retuning.KindsOf(file.Key).Select((kind, turn) =>
            (Script: file.ElementAt(turn % file.Count()), Change: $"{file.Key}, {kind}")))
        .ToLookup(turn => turn.Script, turn => turn.Change));

    public override string Name => "tuning";

    /// <summary>Another game, or another language, doesn't look for all of it.</summary>
    static bool ReadsAll => App.Game == GameNames.Glyphora && Localization.Instance.CurrentLanguage == "en";

    public override IReadOnlyList<string> FormsOf(string script) =>
        [.. Retuning.FilesOf(script).SelectMany(Retuning.KindsOf, (file, kind) => $"{file}, {kind}")];

    public override IEnumerable<string> Due(string script) => due.Value[script];

    public override bool IsLong(string form) => KindOf(form) is Retuning.Back or Retuning.Over;

    public override void Go(Comer player)
    {
        if (IsLong(player.Form))
        {
            TakeOutAndPutBack(player, OffFor(player));
            return;
        }

        var session = player.Session;
        var (lines, names) = Retuning.Of(FileOf(player.Form), player.Offered).Change(KindOf(player.Form));
        session.Start();
        player.Enter();

        var misspelt = names.ToList();
        Listen();
        var file = Path.Combine(session.DeviceFolder, "retuned.json");
        File.WriteAllText(file, lines);
        session.Offer(file);
        session.PassUntilAnswered();
        player.PlayOn();

        session.Kill();
        session.Start();
        Listen();
        player.Enter();
        if (misspelt.Count > 0) // some lines are looked for in the lobby, and told after the next level
        {
            player.PlayOn();
            player.PlayOn();
        }

        if (misspelt.Count > 0 && ReadsAll)
            throw new Failure($"Nobody names {string.Join(", ", misspelt)}.");

        session.Kill();
        File.WriteAllText(file, Untouched);
        session.Start();

        void Listen() => Log.Written += (_, text, _) => misspelt.RemoveAll(name => text.Contains($"\"{name}\""));
    }

    /// <summary>What is switched off ends at once, and pays what was reached.</summary>
    public override void GoAtEase(Comer player)
    {
        if (IsLong(player.Form))
        {
            TakeOutAndPutBack(player, Untouched);
            return;
        }

        base.GoAtEase(player);
        player.BeginsNoLevel = true;
        player.LeavesEvents = Retuning.SwitchesOff(KindOf(player.Form));
    }

    /// <summary>
    /// Other numbers may bring more, and what is taken out pays earlier. But once all is over, nothing has paid twice.
    /// </summary>
    public override string Judge(string form, Estate back, Estate before, Estate after) =>
        KindOf(form) == Retuning.Over ? back.HasTwice(after) : back.Misses(after);

    /// <summary>
    /// The player hears of the first edit while they play, and finds it undone at the next start; the second they find
    /// at a start, and hear while they play that it's undone. Each time they play a level more. In the end it may be
    /// taken out for good, so that all is paid that still waits.
    /// </summary>
    static void TakeOutAndPutBack(Comer player, string lines)
    {
        var session = player.Session;
        var file = Path.Combine(session.DeviceFolder, "retuned.json");
        session.Start();
        player.Enter();
        File.WriteAllText(file, lines);
        session.Offer(file);
        HearOfIt();

        session.Kill();
        File.WriteAllText(file, Untouched);
        session.Start();
        player.PlayOn();

        session.Kill();
        File.WriteAllText(file, lines);
        session.Start();
        player.Enter();
        File.WriteAllText(file, Untouched);
        HearOfIt();
        player.PlayOn();

        if (KindOf(player.Form) == Retuning.Over)
        {
            File.WriteAllText(file, OffFor(player));
            HearOfIt();
        }

        void HearOfIt()
        {
            player.GoHome();
            session.Leap(SomeMinutes);
            session.Minimise(true);
            session.Minimise(false);
            session.Pass(5);
            player.Enter();
            player.GoHome();
        }
    }

    static string OffFor(Comer player) =>
        Retuning.Of(FileOf(player.Form), player.Offered).Change(Retuning.Off).Lines;

    // The parts of a form such as "cup, halved".
    static string FileOf(string form) => form.Split(", ")[0];
    static string KindOf(string form) => form.Split(", ")[1];
}
