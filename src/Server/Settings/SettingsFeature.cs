/*
 * Answers which settings a player gets and, for tests, which experiments run. A request starts
 * from the common settings, lays over them those of each experiment whose buckets contain the
 * player's, and lets the server's shapers change the result. The tuning sections are held as
 * functions and called anew in each request.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Settings;

sealed class Sections : Dictionary<string, Dictionary<string, JsonElement>>;

sealed record Experiment(string Id, string Name, string[] Buckets, Sections Settings);

/// <summary>Which features are on for a player, and how they are set.</summary>
static class SettingsFeature
{
    public static void Plug(Backend server)
    {
        var common = server.Tuning.Section<Sections>("settings");
        var running = server.Tuning.Section<List<Experiment>>("experiments");

        // An experiment has other settings for a part of the players. Test devices, who send "d", are told of theirs.
        server.Routes.MapGet("/api/settings/{id:int:min(1)}", (int id, Caller caller, string? d) =>
        {
            // Without a bucket this is null, which matches no experiment unless its list holds a
            // null.
            var bucket = caller.OwnOrNew(id)?.About["bucket"]?.ToString();
            var experiments = running().Where(experiment => experiment.Buckets.Contains(bucket)).ToList();

            // Serializing builds a new tree, so the changes below touch this reply and not the
            // common settings.
            var settings = JsonSerializer.SerializeToNode(common())!.AsObject();
            experiments.ForEach(experiment => Lay(experiment.Settings, over: settings));
            // Shapers run after the experiments, so they see the laid values and have the last
            // word on them.
            server.SettingsShapers.ForEach(shape => shape(settings));
            if (d != null)
                settings["debug_experiments"] = new JsonArray([.. experiments.Select(Describe)]);
            return settings;
        });

        server.TestRoutes.MapGet("/api/hacks/experiments/{id:int:min(1)}", (int id, Caller caller) =>
        {
            caller.OwnOrNew(id);
            return Reply.Success(new() { ["experiments"] = new JsonArray([.. running().Select(Describe)]) });
        });

        // Whether the law where the player lives wants the terms accepted.
        var consent = server.Tuning.Section<bool>("consent");
        server.Routes.MapGet("/api/gdpr", () => Reply.Success(new() { ["show"] = consent() }));
    }

    /// <summary>
    /// Merges member by member: {"a":{"x":1,"y":2}} under {"a":{"x":5}} becomes
    /// {"a":{"x":5,"y":2}}. A member's value is replaced whole, and a later experiment wins over an
    /// earlier one.
    /// </summary>
    static void Lay(Sections sections, JsonObject over)
    {
        foreach (var (section, members) in sections)
        {
            foreach (var (name, value) in members)
                (over[section] ??= new JsonObject())[name] = JsonSerializer.SerializeToNode(value);
        }
    }

    static JsonObject Describe(Experiment experiment) => new()
    {
        ["id"] = experiment.Id,
        ["name"] = experiment.Name,
        ["requirements"] = string.Join(", ", experiment.Buckets),
    };
}
