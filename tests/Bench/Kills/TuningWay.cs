using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// An operator tunes the script's features otherwise, the player comes and plays a level, and then all is as before.
/// They never have less.
/// </summary>
sealed class TuningWay : Way
{
    public override string Name => "tuning";

    public override IReadOnlyList<string> Forms { get; } = [.. Retuning.Kinds];

    public override void Go(Comer player)
    {
        var session = player.Session;
        var (lines, names) = Retuning.Of(player.Script, player.Offered).Change(player.Form);
        var misspelt = names.ToList();
        var file = Path.Combine(session.DeviceFolder, "retuned.json");
        Directory.CreateDirectory(session.DeviceFolder); // a new player has none yet
        File.WriteAllText(file, lines);
        session.Offer(file);
        session.Start();
        Log.Written += (_, text, _) => misspelt.RemoveAll(text.Contains);
        player.PlayOn();
        if (misspelt.Count > 0 && Product.Current.HasWords) // another game doesn't read all of it
            throw new Failure($"Nobody names {string.Join(", ", misspelt)}.");

        session.Kill();
        File.WriteAllText(file, "{}");
        session.Start();
    }

    public override string Describe(string script, string form) => $"{Name} of {Retuning.FileOf(script)}, {form}";

    public override string Judge(Estate back, Estate before, Estate after) => back.Misses(after);
}
