using System.Text.Json.Nodes;

namespace Glyphora.Server.Portraits;

/// <summary>Keeps the portraits that a player has uncovered. An upload only ever adds to them.</summary>
sealed class PortraitsFeature(Backend server)
{
    const string Table = """
        CREATE TABLE IF NOT EXISTS portraits (
            member INTEGER, collection INTEGER, portrait INTEGER, PRIMARY KEY (member, collection, portrait))
            WITHOUT ROWID
        """;

    const string Path = "/api/portrait_collections", Name = "portrait_collections";
    const int LargestIndex = 29;

    public static void Plug(Backend server)
    {
        server.Records.Execute(Table);
        var gallery = new PortraitsFeature(server);

        // The game writes its own query behind a second question mark.
        server.Routes.MapGet(Path, (string id, Caller caller) => int.TryParse(id.Split('?')[0], out var player)
            ? caller.For(player, own => gallery.Add(own, []))
            : throw Wrong.Request("The query needs a player's id"));
        server.Routes.MapPut(Path + "/{id:int:min(1)}", (int id, Caller caller, Body body) =>
        {
            var uncovered = Read(body.Object(Name).Json);
            return caller.For(id, own => gallery.Add(own, uncovered));
        });
    }

    static HashSet<(int Collection, int Portrait)> Read(JsonObject collections) =>
    [
        .. from collection in collections
           from portrait in collection.Value as JsonArray ?? throw Wrong.Request("A collection is a list")
           select (Index(collection.Key), Index($"{portrait}")),
    ];

    static int Index(string text) => int.TryParse(text, out var index) && index is >= 0 and <= LargestIndex
        ? index
        : throw Wrong.Request($"Collections and portraits are numbered from 0 to {LargestIndex}");

    JsonObject Add(Player player, HashSet<(int Collection, int Portrait)> uncovered)
    {
        var member = server.Roster.Of(player).Id;
        var kept = server.Records.Query(
            "SELECT collection, portrait FROM portraits WHERE member = $1",
            row => (Collection: row.GetInt32(0), Portrait: row.GetInt32(1)), member);
        foreach (var (collection, portrait) in uncovered.Except(kept))
            server.Records.Execute("INSERT INTO portraits VALUES ($1, $2, $3)", member, collection, portrait);

        return Reply.Success(new()
        {
            [Name] = new JsonObject(kept.Union(uncovered).Order().GroupBy(one => one.Collection)
                .Select(group => KeyValuePair.Create(
                    $"{group.Key}", (JsonNode?)new JsonArray([.. group.Select(one => (JsonNode)one.Portrait)])))),
        });
    }
}
