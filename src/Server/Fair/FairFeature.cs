using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Fair;

/// <summary>
/// The minigames' own tuning, and the picture quiz's pictures. They are the same for everybody, and nothing is
/// remembered.
/// </summary>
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

        var quiz = ReadPictures(Path.Combine(server.Arguments.Files, "mg/iq/pictures.json"));
        server.Routes.MapGet("/files/mg/iq/{*word}", (string word) =>
            server.Picture(quiz.GetValueOrDefault(Path.ChangeExtension(word, null))));
    }

    /// <summary>The file of each word's picture. Words of several languages share one.</summary>
    static Dictionary<string, string> ReadPictures(string file) =>
        File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))! : [];

    static JsonObject Knobs(Dictionary<string, JsonObject> games) => new(games
        .Where(game => game.Key != Shared)
        .Select(game => KeyValuePair.Create(game.Key, Over(games.GetValueOrDefault(Shared), game.Value))));

    static JsonNode? Over(JsonNode? below, JsonNode? above) => (below, above) is (JsonObject under, JsonObject over)
        ? new JsonObject(under.Concat(over).Select(member => member.Key).Distinct()
            .Select(key => KeyValuePair.Create(key, Over(under[key], over[key]))))
        : (above ?? below)?.DeepClone();
}
