using System.Text.Json;

namespace Glyphora.Server;

/// <summary>
/// A table of objects by their ids, for the time of one transaction. Each object is read once and may be changed
/// freely. <see cref="Save"/> writes those that have changed.
/// </summary>
/// <param name="table">The table's name, a constant. <see cref="Documents.Table"/> makes the table.</param>
sealed class Documents<T>(Records records, string table) where T : class
{
    readonly Dictionary<int, (T Document, string Stored)> held = [];

    public T? Find(int id) =>
        held.TryGetValue(id, out var known) ? known.Document : Read("id = $1", id).FirstOrDefault();

    /// <param name="condition">A constant condition in SQL, which reads a member as <c>record->>'Tier'</c>.</param>
    public List<T> Where(string condition, params object?[] values)
    {
        Save();
        return Read(condition, values);
    }

    public T Add(int id, T document) => (held[id] = (document, "")).Item1;

    public void Remove(int id)
    {
        held.Remove(id);
        records.Execute($"DELETE FROM {table} WHERE id = $1", id);
    }

    public void Save()
    {
        foreach (var (id, (document, stored)) in held.ToList())
        {
            if (JsonSerializer.Serialize(document) is var text && text != stored)
                records.Execute($"INSERT OR REPLACE INTO {table} (id, record) VALUES ($1, $2)", id, text);
            held[id] = (document, text);
        }
    }

    List<T> Read(string condition, params object?[] values) => records.Query(
        $"SELECT id, record FROM {table} WHERE {condition}",
        row =>
        {
            var (id, text) = (row.GetInt32(0), row.GetString(1));
            if (!held.ContainsKey(id))
                held[id] = (JsonSerializer.Deserialize<T>(text)!, text);
            return held[id].Document;
        },
        values);
}

static class Documents
{
    /// <summary>The SQL that makes such a table.</summary>
    public static string Table(string name) =>
        $"CREATE TABLE IF NOT EXISTS {name} (id INTEGER PRIMARY KEY AUTOINCREMENT, record TEXT NOT NULL);";
}
