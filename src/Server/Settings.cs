using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>Which features are on for a player, and how they are set.</summary>
static class Settings
{
    public static void MapSettings(this IEndpointRouteBuilder routes, Records records, ProductFile product)
    {
        // An experiment has other settings for a part of the players. Test devices, who send "d", are told of theirs.
        routes.MapGet("/api/settings/{id:int:min(1)}", (int id, string? d) =>
        {
            var offer = product.Current;
            var bucket = records.Transact(() => records.Find(id))?.About["bucket"]?.ToString();
            var experiments = offer.Experiments.Where(experiment => experiment.Buckets.Contains(bucket)).ToList();

            var settings = JsonSerializer.SerializeToNode(offer.Settings)!.AsObject();
            foreach (var (section, members) in experiments.SelectMany(experiment => experiment.Settings))
            {
                foreach (var (name, value) in members)
                    (settings[section] ??= new JsonObject())[name] = JsonSerializer.SerializeToNode(value);
            }

            if (d != null)
                settings["debug_experiments"] = new JsonArray([.. experiments.Select(Describe)]);
            return settings;
        });

        routes.MapGet("/api/hacks/experiments/{id:int:min(1)}", (int id) => new JsonObject
        {
            ["success"] = true,
            ["experiments"] = new JsonArray([.. product.Current.Experiments.Select(Describe)]),
        });

        // Whether the law where the player lives wants the terms accepted first. It doesn't for a server at home.
        routes.MapGet("/api/gdpr", () => new JsonObject { ["success"] = true, ["show"] = false });
    }

    static JsonObject Describe(Experiment experiment) => new()
    {
        ["id"] = experiment.Id,
        ["name"] = experiment.Name,
        ["requirements"] = string.Join(", ", experiment.Buckets),
    };
}
