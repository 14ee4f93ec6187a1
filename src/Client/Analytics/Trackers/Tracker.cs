using System.Text.RegularExpressions;

namespace Glyphora.Client;

/// <summary>
/// Sends events to one service. The <see cref="TrackerManager"/> offers it every event, and it takes those that it
/// listens to.
/// </summary>
public abstract class Tracker
{
    const string Tag = "Tracker [info]: ";

    // The events to which this tracker listens. If one has a property here, only that is sent instead of the whole
    // table.
    readonly OrderedDictionary<string, string?> events = [];
    readonly List<(Regex Pattern, string? Property)> regexEvents = [];
    readonly Dictionary<string, int> eventCounter = [];

    public IReadOnlyList<string> StaticEvents => events.Keys;

    public IEnumerable<Regex> DynamicEvents => regexEvents.Select(listened => listened.Pattern);

    /// <summary>How often each name and pattern was sent. Only test devices count.</summary>
    public IReadOnlyDictionary<string, int> EventCounter => eventCounter;

    /// <summary>Whether the service has accepted an event.</summary>
    public bool IsEventTrackingWorking { get; protected set; }

    public bool Logging { get; set; }

    public void AddEvent(string eventName, string? propertyName = null)
    {
        if (events.TryAdd(eventName, propertyName))
            eventCounter[eventName] = 0;
    }

    public void AddEvent(Regex pattern, string? propertyName = null)
    {
        if (regexEvents.Exists(listened => $"{listened.Pattern}" == $"{pattern}"))
            return;

        regexEvents.Add((pattern, propertyName));
        eventCounter[$"{pattern}"] = 0;
    }

    public bool Listens(string eventName) => events.ContainsKey(eventName) || GetRegex(eventName).Pattern != null;

    public void Track(string eventName, Extras data)
    {
        if (!Listens(eventName))
            return;

        var counter = eventName;
        var property = events.GetValueOrDefault(eventName);
        if (property == null && GetRegex(eventName) is ({ } pattern, var patternProperty))
            (counter, property) = ($"{pattern}", patternProperty);

        if (property == null)
            TrackEvent(eventName, data);
        else if (data.TryGetValue(property, out var value))
            TrackEvent(eventName, property, $"{value}");
        else
            return;

        if (CompanyDevices.Instance.CompanyDevice)
            eventCounter[counter]++;
    }

    /// <summary>Keeps an event for testers instead of sending it.</summary>
    public void Stash(string trackerName, string eventName, Extras data)
    {
        if (Listens(eventName))
            LogStash.Stash(trackerName, eventName, data);
    }

    public void ClearCounters()
    {
        foreach (var key in eventCounter.Keys)
            eventCounter[key] = 0;
    }

    /// <summary>Starts the service.</summary>
    public virtual void Initialize() => Log.Note("Override me.");

    public abstract void TrackEvent(string eventName, Extras data);

    public abstract void TrackEvent(string eventName, string propertyName, string propertyValue);

    // A tracker overrides those of these methods that its service can use.

    public virtual void Identify(string id)
    {
    }

    public virtual void Increment(string eventName, string eventValue)
    {
    }

    public virtual void PeopleIncrement(string eventName, string eventValue)
    {
    }

    public virtual void PeopleProperty(string propertyName, string propertyValue)
    {
    }

    public virtual void SuperProperty(string propertyName, string propertyValue)
    {
    }

    /// <param name="quantity">The price in US dollars.</param>
    public virtual void TrackCharge(string quantity, Extras data)
    {
    }

    /// <summary>An event's name as services spell it: "Level Up" becomes "level_up".</summary>
    protected static string KeyOf(string eventName) => eventName.Replace(' ', '_').ToLowerInvariant();

    protected void Tell(string message)
    {
        if (Logging)
            Log.Note(Tag + message);
    }

    (Regex? Pattern, string? Property) GetRegex(string eventName) =>
        regexEvents.Find(listened => listened.Pattern.IsMatch(eventName));
}
