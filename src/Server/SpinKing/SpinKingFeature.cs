using System.Text.Json.Nodes;
using Glyphora.Server.LiveEvents;

namespace Glyphora.Server.SpinKing;

/// <summary>Remembers a player's spins: those in the bank, and as "span" those that were played.</summary>
sealed class SpinKingFeature : EventKind
{
    public static void Plug(Backend server) => server.Rota.Add("RiroRuzo", new SpinKingFeature());

    /// <summary>A newcomer's is empty: that tells the game to grant the starting spins.</summary>
    public override void Shape(JsonObject data, Attendance player) => data["progress"] = player.Stored.DeepClone();

    /// <summary>Writes may overtake each other. Spins are only played or gained, which tells the later one.</summary>
    public override void Store(Body body, Attendance player)
    {
        var (spins, span, stored) = (body.Number("spins"), body.Number("span"), player.Stored);
        if ((span, spins).CompareTo(((int?)stored["span"] ?? 0, (int?)stored["spins"] ?? 0)) >= 0)
            (stored["spins"], stored["span"]) = (spins, span);
    }

    /// <summary>The higher of each, so that no bought spin is lost, and the game takes them for the later ones.</summary>
    public override void Join(JsonObject other, Attendance player)
    {
        foreach (var count in new[] { "spins", "span" })
            player.Stored[count] = Math.Max((int?)player.Stored[count] ?? 0, (int?)other[count] ?? 0);
    }
}
