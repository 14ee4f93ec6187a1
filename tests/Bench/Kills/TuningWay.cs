using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// While the player is on the board, an operator tunes the script's features otherwise. The player ends the level,
/// leaves and comes back, and then all is as before. They never have less.
/// </summary>
sealed class TuningWay : Way
{
    /// <summary>The changes that each script has to meet, so that all scripts together meet all of them.</summary>
    readonly Lazy<ILookup<string, string>> due = new(() => Scenarios.All.Order(StringComparer.Ordinal)
        .SelectMany(script => Retuning.FilesOf(script), (script, file) => (Script: script, File: file))
        .GroupBy(player => player.File, player => player.Script)
        .SelectMany(file => Retuning.KindsOf(file.Key).Select((kind, turn) =>
            (Script: file.ElementAt(turn % file.Count()), Change: $"{file.Key}, {kind}")))
        .ToLookup(turn => turn.Script, turn => turn.Change));

    public override string Name => "tuning";

    /// <summary>Another game, or another language, doesn't look for all of it.</summary>
    static bool ReadsAll => Product.Current.IsGlyphora && Localization.Instance.CurrentLanguage == "en";

    public override IReadOnlyList<string> FormsOf(string script) =>
        [.. Retuning.FilesOf(script).SelectMany(Retuning.KindsOf, (file, kind) => $"{file}, {kind}")];

    public override IEnumerable<string> Due(string script) => due.Value[script];

    public override void Go(Comer player)
    {
        var session = player.Session;
        var (lines, names) = Retuning.Of(player.Form.Split(", ")[0], player.Offered).Change(KindOf(player));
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
        File.WriteAllText(file, "{}");
        session.Start();

        void Listen() => Log.Written += (_, text, _) => misspelt.RemoveAll(name => text.Contains($"\"{name}\""));
    }

    /// <summary>What is switched off ends at once, and pays what was reached.</summary>
    public override void GoAtEase(Comer player)
    {
        base.GoAtEase(player);
        player.BeginsNoLevel = true;
        player.LeavesEvents = Retuning.SwitchesOff(KindOf(player));
    }

    public override string Judge(Estate back, Estate before, Estate after) => back.Misses(after);

    /// <summary>The last part of a form such as "cup, halved".</summary>
    static string KindOf(Comer player) => player.Form.Split(", ")[1];
}
