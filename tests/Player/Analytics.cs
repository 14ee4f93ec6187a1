using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>What scripts know of the analytics. It is read from their files, and so it outlives a kill.</summary>
public static class Analytics
{
    /// <summary>
    /// Tells scripts what was tracked. "analytics:Level Complete" is how often that event was, and "analytics:Level
    /// Complete:coins" is what the last one said of the coins; likewise "attribution:" and "impressions:". "user:Level"
    /// is a user property.
    /// </summary>
    public static void TellFacts()
    {
        foreach (var file in new[] { "analytics", "attribution", "impressions" })
        {
            Facts.Tell(file, asked => asked.Split(':', 2) is [var name, var key]
                ? Read(file, "event", name).LastOrDefault()?.GetValueOrDefault(key)
                : Read(file, "event", asked).Count());
        }

        Facts.Tell("user", key => Read("analytics", "user").LastOrDefault(told => told.ContainsKey(key))?[key]);
        Facts.Tell("stash", name =>
            LogStash.GetStash(TrackerManager.StashKey)?.Count(one => one.EventName == name) ?? 0);
    }

    /// <summary>Lets the attribution report that a campaign has brought the player.</summary>
    public static void Attribute(string campaign) => ((AttributionStandIn)AnalyticsServices.Current.Attribution)
        .Report(new("Network", Campaign: campaign, TrackerName: campaign, TrackerToken: campaign));

    public static void SendNative(string name, string text) => NativeCallbacks.Instance.Receive(name, text);

    /// <summary>
    /// The properties of all lines of this kind and name, the oldest first. Incomplete lines are passed over.
    /// </summary>
    public static IEnumerable<Dictionary<string, object?>> Read(string file, string kind, string name = "") =>
        new[] { new AnalyticsFile(file).Older, new AnalyticsFile(file).Newer }
            .Where(File.Exists)
            .SelectMany(File.ReadLines)
            .Select(line => new JsonDictionary(Json.ReadObject(line)))
            .Where(line => line.GetString("kind") == kind && line.GetString("name") == name)
            .Select(line => line.GetDictionary("properties")!);
}
