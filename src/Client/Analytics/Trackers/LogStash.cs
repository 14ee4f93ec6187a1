namespace Glyphora.Client;

/// <param name="Index">The number of the event in its stash, from 1.</param>
public sealed record TrackedEvent(string EventName, Extras Properties, int Index)
{
    public override string ToString()
    {
        var entries = Properties.Select(entry => $"{Json.Write(entry.Key)}:{Json.Write(entry.Value)}");
        return $"{Index}) {EventName} with: {{{string.Join(", ", entries)}}}";
    }
}

/// <summary>The last events that a test device didn't send, the newest first, for the debug menu.</summary>
public static class LogStash
{
    public const int MaxPerStash = 20;

    sealed class Stashes : Dictionary<string, List<TrackedEvent>>;

    public static IReadOnlyList<TrackedEvent>? GetStash(string key) => GetEverything().GetValueOrDefault(key);

    public static IReadOnlyDictionary<string, List<TrackedEvent>> GetEverything() => Stage.One<Stashes>();

    public static void Stash(string key, string eventName, IReadOnlyDictionary<string, string> properties) =>
        Stash(key, eventName, properties.ToDictionary(entry => entry.Key, object? (entry) => entry.Value));

    public static void Stash(string key, string eventName, Extras properties)
    {
        var stash = Stage.One<Stashes>().GetOrDefault(key, []);
        stash.Insert(0, new(eventName, properties, (stash.FirstOrDefault()?.Index ?? 0) + 1));
        if (stash.Count > MaxPerStash)
            stash.RemoveAt(MaxPerStash);
    }
}
