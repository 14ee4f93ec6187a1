using System.Text.Json.Nodes;
using Glyphora.Server.LiveEvents;

namespace Glyphora.Server.SpinKing;

/// <summary>Remembers a player's spins: those in the bank, and as "span" those that were played.</summary>
sealed class SpinKingFeature : EventKind
{
    public static void Plug(Backend server) => server.Rota.Add("RiroRuzo", new SpinKingFeature());

    /// <summary>A newcomer's progress is empty: that tells the game to grant the starting spins.</summary>
    public override void Shape(JsonObject data, Attendance player) => data["progress"] = player.Stored.DeepClone();

    /// <summary>
    /// Writes may arrive in another order than they were sent in. The later one has more played spins or, with as many,
    /// more spins in the bank.
    /// </summary>
    public override void Store(Body body, Attendance player)
    {
        var spins = body.Number("spins");
        var span = body.Number("span");
        var stored = player.Stored;
        if ((span, spins).CompareTo(((int?)stored["span"] ?? 0, (int?)stored["spins"] ?? 0)) >= 0)
            (stored["spins"], stored["span"]) = (spins, span);
    }
}
