using System.Text.Json.Nodes;

namespace Glyphora.Server.LiveEvents;

/// <summary>
/// What the server does for one type of event besides announcing it. A feature's <c>Plug</c> says
/// <c>server.Rota.Add("LightningLevels", new LightningFeature());</c> A type without one stores nothing.
/// </summary>
class EventKind
{
    /// <summary>Whether the second feed lists the next run of such an event, too.</summary>
    public virtual bool IsAnnounced => false;

    /// <summary>Changes the entry's data to what this player is told.</summary>
    public virtual void Shape(JsonObject data, Attendance player)
    {
    }

    /// <summary>Takes the type's own members from a write into <see cref="Attendance.Stored"/>.</summary>
    public virtual void Store(Body body, Attendance player)
    {
    }
}

/// <summary>One player's part in one run of an event.</summary>
/// <param name="Player">Null before their first sync; then nothing is stored.</param>
/// <param name="Stored">What their writes have left; empty for a newcomer.</param>
sealed record Attendance(EventRun Event, Player? Player, JsonObject Stored)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS event_progress (
            run INTEGER, player INTEGER, stored TEXT NOT NULL, PRIMARY KEY (run, player)) WITHOUT ROWID
        """;

    public static Attendance Of(Player? player, EventRun run, Records records) => new(run, player, records
        .Query("SELECT stored FROM event_progress WHERE run = $1 AND player = $2",
            row => Body.Parse(row.GetString(0)), run.Id, player?.Id)
        .SingleOrDefault() ?? []);

    public void Save(Records records) => records.Execute(
        "INSERT OR REPLACE INTO event_progress (run, player, stored) VALUES ($1, $2, $3)",
        Event.Id, Player!.Id, Stored.ToJsonString());
}
