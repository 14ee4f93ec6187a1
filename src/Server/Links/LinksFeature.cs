using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Glyphora.Server.Links;

/// <summary>The payloads of links that bring a gift, just as they stand in the links.</summary>
sealed class ListedLinks : List<JsonObject>, IJsonOnDeserialized
{
    public void OnDeserialized()
    {
        if (!TrueForAll(link => KeyOf(link) != ""))
            throw new JsonException("Each link needs a text 'onetimekey', with which every player can use it once.");
    }

    public static string KeyOf(JsonObject link) =>
        link["onetimekey"] is JsonValue value && value.TryGetValue(out string? key) ? key : "";
}

/// <summary>
/// Anybody can write a link, so the game asks here before it pays what one promises. Each player gets it once.
/// </summary>
static class LinksFeature
{
    const string Schema = """
        CREATE TABLE IF NOT EXISTS spent_links (
            player INTEGER NOT NULL, key TEXT NOT NULL, question TEXT NOT NULL, PRIMARY KEY (player, key));
        """;

    const int LongestQuestion = 64;

    public static void Plug(Backend server)
    {
        server.Records.Execute(Schema);
        var links = server.Tuning.Section<ListedLinks>("links");
        server.Routes.MapPost("/api/links", (Caller caller, Body body) => server.Records.Transact(() =>
        {
            var player = caller.Own(body.Number("id", least: 1));
            var question = body.Text("question") is { Length: > 0 and <= LongestQuestion } text
                ? text
                : throw Wrong.Request($"A question has 1 to {LongestQuestion} characters");
            var link = Body.Parse(body.Text("link"));
            var isOurs = links().Exists(listed => JsonNode.DeepEquals(listed, link)) && !HasExpired(link!, server.Now);
            return isOurs && Spend(server.Records, player, ListedLinks.KeyOf(link!), question)
                ? Reply.Success()
                : Reply.Refusal();
        }));
    }

    /// <summary>
    /// Whether the player may use a link now. The answer may have got lost, so the question that used it gets the same
    /// one again.
    /// </summary>
    static bool Spend(Records records, Player player, string key, string question)
    {
        records.Execute("INSERT OR IGNORE INTO spent_links VALUES ($1, $2, $3)", player.Id, key, question);
        return records.Query(
            "SELECT question FROM spent_links WHERE player = $1 AND key = $2", row => row.GetString(0), player.Id, key)
            is [var first] && first == question;
    }

    static bool HasExpired(JsonObject link, DateTimeOffset now) =>
        long.TryParse($"{link["expires"]}", out var end) && end < now.ToUnixTimeSeconds();
}
