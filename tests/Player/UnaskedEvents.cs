using System.Text.Json;

namespace Glyphora.Player;

/// <summary>
/// Takes away the shipped live events that a script hasn't asked for. Otherwise a new event would come between the
/// levels of every script that plays on one of its days. A script has asked for an event if a tuning that it offers
/// names it, or if its folder has the event's name.
/// </summary>
static class UnaskedEvents
{
    static readonly JsonDocumentOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <summary>Writes a tuning that is to be laid between the shipped ones and those that the script offers.</summary>
    public static void Write(string path, IEnumerable<string> shipped, IEnumerable<string> offered, string folder)
    {
        var unasked = shipped.SelectMany(EventsOf).Except(offered.SelectMany(EventsOf)).Where(name => name != folder);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(
            path, JsonSerializer.Serialize(new { events = unasked.ToDictionary(name => name, _ => (object?)null) }));
    }

    /// <param name="tuning">A file, or a folder of them.</param>
    static IEnumerable<string> EventsOf(string tuning) =>
        Directory.Exists(tuning) ? Directory.GetFiles(tuning, "*.json").SelectMany(EventsIn) : EventsIn(tuning);

    static List<string> EventsIn(string file)
    {
        try
        {
            using var tuning = JsonDocument.Parse(File.ReadAllText(file), Lenient);
            return tuning.RootElement.TryGetProperty("events", out var events) &&
                events.ValueKind == JsonValueKind.Object
                ? [.. events.EnumerateObject().Select(entry => entry.Name)]
                : [];
        }
        catch (JsonException)
        {
            return []; // the server names the wrong line
        }
    }
}
