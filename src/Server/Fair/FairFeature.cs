using System.Text.Json.Nodes;

namespace Glyphora.Server.Fair;

/// <summary>The minigames' own tuning. It is the same for everybody, and nothing is remembered.</summary>
static class FairFeature
{
    /// <summary>What stands under this name holds for every game that doesn't say otherwise.</summary>
    const string Shared = "all";

    public static void Plug(Backend server)
    {
        var games = server.Tuning.Section<Dictionary<string, JsonObject>>("minigames");

        server.Routes.MapGet("/api/mini/knobs", () => Reply.Success(new()
        {
            ["meta"] = new JsonObject { ["versions"] = new JsonObject { ["knobs"] = 1 } },
            ["data"] = new JsonObject { ["knobs"] = Knobs(games()) },
        }));
    }

    static JsonObject Knobs(Dictionary<string, JsonObject> games) => new(games
        .Where(game => game.Key != Shared)
        .Select(game => KeyValuePair.Create(game.Key, Over(games.GetValueOrDefault(Shared), game.Value))));

    static JsonNode? Over(JsonNode? below, JsonNode? above) => (below, above) is (JsonObject under, JsonObject over)
        ? new JsonObject(under.Concat(over).Select(member => member.Key).Distinct()
            .Select(key => KeyValuePair.Create(key, Over(under[key], over[key]))))
        : (above ?? below)?.DeepClone();
}
