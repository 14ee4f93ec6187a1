using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Glyphora.Server;

public sealed record Player(int Id, string Device, DateTimeOffset Created)
{
    /// <summary>The player's record as the game uploaded it.</summary>
    public JsonObject Record { get; set; } = [];

    /// <summary>What the game said beside it: the bucket, the device, where the player came from.</summary>
    public JsonObject About { get; init; } = [];
}

/// <summary>The players' records, and what was sent to them. A finished transaction is on the disk.</summary>
public sealed class Records : IDisposable
{
    const int Corrupt = 11, NotADatabase = 26;

    const string Schema = """
        PRAGMA synchronous = FULL;
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY, device TEXT NOT NULL, created INTEGER NOT NULL,
            record TEXT NOT NULL, about TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS players_by_device ON players (device);
        CREATE TABLE IF NOT EXISTS sent (player INTEGER, item TEXT, PRIMARY KEY (player, item)) WITHOUT ROWID;
        """;

    readonly SqliteConnection database;
    readonly Lock turn = new();

    Records(SqliteConnection database) => this.database = database;

    public static Records Open(string folder, ILogger logger)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, "players.db");
        try
        {
            return Open(file);
        }
        catch (SqliteException damage) when (damage.SqliteErrorCode is Corrupt or NotADatabase)
        {
            // The games upload their records again at their next sync, if only there is a server to take them.
            var aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            logger.LogError("{File} is damaged ({Problem}). It is kept as {Aside}", file, damage.Message, aside);
            File.Move(file, aside, overwrite: true);
            File.Delete(file + "-wal");
            File.Delete(file + "-shm");
            return Open(file);
        }
    }

    static Records Open(string file)
    {
        var place = new SqliteConnectionStringBuilder { DataSource = file, Pooling = false };
        var database = new SqliteConnection(place.ToString());
        try
        {
            database.Open();
            var records = new Records(database);
            records.Execute("PRAGMA journal_mode = WAL"); // alone: a failure after its answer would go unheard
            records.Execute(Schema);
            return records;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>All of it or nothing, and one at a time.</summary>
    public T Transact<T>(Func<T> work)
    {
        lock (turn)
        {
            using var transaction = database.BeginTransaction();
            var result = work();
            transaction.Commit();
            return result;
        }
    }

    public Player? Find(int id) => FindPlayer("WHERE id = $1", id);

    public Player? FindByDevice(string device) =>
        FindPlayer("WHERE device = $1 ORDER BY created DESC LIMIT 1", device);

    public void Save(Player player) => Execute(
        "INSERT OR REPLACE INTO players (id, device, created, record, about) VALUES ($1, $2, $3, $4, $5)",
        player.Id, player.Device, player.Created.ToUnixTimeSeconds(),
        player.Record.ToJsonString(), player.About.ToJsonString());

    /// <summary>False when this player had the item before.</summary>
    public bool MarkSent(Player player, string item) =>
        Execute("INSERT OR IGNORE INTO sent (player, item) VALUES ($1, $2)", player.Id, item) == 1;

    public void Dispose() => database.Dispose();

    Player? FindPlayer(string condition, object value)
    {
        using var command = Command($"SELECT id, device, created, record, about FROM players {condition}", value);
        using var row = command.ExecuteReader();
        return !row.Read() ? null : new Player(
            row.GetInt32(0), row.GetString(1), DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(2)))
        {
            Record = JsonNode.Parse(row.GetString(3))!.AsObject(),
            About = JsonNode.Parse(row.GetString(4))!.AsObject(),
        };
    }

    int Execute(string text, params object[] values)
    {
        using var command = Command(text, values);
        return command.ExecuteNonQuery();
    }

    SqliteCommand Command(string text, params object[] values)
    {
        var command = database.CreateCommand();
        command.CommandText = text;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i]);
        return command;
    }
}
