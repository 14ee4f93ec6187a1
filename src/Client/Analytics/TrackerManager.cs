namespace Glyphora.Client;

/// <summary>
/// Reports what happens in the game: <c>TrackerManager.Instance.Track(Events.TZ_LEVEL_START, report)</c>. Every tracker
/// is told, and none of them can disturb the game or another tracker.
/// </summary>
public sealed class TrackerManager
{
    public const string StashKey = "Tracker";

    readonly List<Tracker> trackers = [];
    readonly HashSet<string> trackOnceEventsFired = [];
    bool areTrackersInitialized;

    public static TrackerManager Instance => Stage.One<TrackerManager>();

    /// <summary>Whether the trackers have started. Scenes wait for this before they are shown.</summary>
    public static bool AreTrackersInitialized => Instance.areTrackersInitialized;

    public IReadOnlyList<Tracker> Trackers => trackers;

    public void Track(string eventName, Extras? data = null)
    {
        if (ServerHandler.InstanceExists && !ServerHandler.Instance.AllowServerConnection)
            return;

        data ??= new Dictionary<string, object?>();
        if (CompanyDevices.WithholdsTracking)
        {
            TellAll(tracker => tracker.Stash(StashKey, eventName, data), eventName);
            return;
        }

        if (!TrackingComponent.WasInit)
        {
            Log.Note($"{eventName} Attempted to be Tracked before TrackingComponent Init!");
            TrackingComponent.FinishedInitializingCallback += () => Track(eventName, data);
        }

        TellAll(tracker => tracker.Track(eventName, data), eventName);
    }

    public void Track(string eventName, string propertyName, object? propertyValue) =>
        Track(eventName, new Dictionary<string, object?> { [propertyName] = propertyValue });

    /// <summary>Reports an event once in this run of the game.</summary>
    public void TrackOnce(string eventName)
    {
        if (trackOnceEventsFired.Add(eventName))
            Track(eventName);
    }

    /// <inheritdoc cref="TrackOnce(string)"/>
    public void TrackOnce(string eventName, string propertyName, object? propertyValue)
    {
        if (trackOnceEventsFired.Add(eventName))
            Track(eventName, propertyName, propertyValue);
    }

    /// <param name="quantity">The price in US dollars.</param>
    public void TrackCharge(string quantity, Extras data)
    {
        if (!CompanyDevices.WithholdsTracking)
            TellOrKeep(tracker => tracker.TrackCharge(quantity, data), "a charge");
    }

    public void Identify(string id) => TellAll(tracker => tracker.Identify(id), "the player's id");

    public void PeopleProperty(string propertyName, string propertyValue) =>
        TellOrKeep(tracker => tracker.PeopleProperty(propertyName, propertyValue), propertyName);

    public void SuperProperty(string propertyName, string propertyValue) =>
        TellOrKeep(tracker => tracker.SuperProperty(propertyName, propertyValue), propertyName);

    public void Increment(string eventName, string eventValue) =>
        TellOrKeep(tracker => tracker.Increment(eventName, eventValue), eventName);

    public void PeopleIncrement(string eventName, string eventValue) =>
        TellOrKeep(tracker => tracker.PeopleIncrement(eventName, eventValue), eventName);

    /// <summary>Whether an event of this name was sent. Only test devices know.</summary>
    public bool Find(string name) => trackers.Exists(tracker => tracker.EventCounter.GetValueOrDefault(name) > 0);

    public void AddTracker(Tracker tracker)
    {
        if (!trackers.Contains(tracker))
            trackers.Add(tracker);
    }

    public void RemoveTracker(Tracker tracker) => trackers.Remove(tracker);

    /// <summary>Starts the trackers' services. It is called after the tracking component has added them.</summary>
    public void InitializeTrackers()
    {
        TellAll(tracker => tracker.Initialize(), "its start");
        areTrackersInitialized |= trackers.Count > 0;
    }

    /// <summary>
    /// Tells all trackers, or waits until there are some: a payment may be finished while the game still starts.
    /// </summary>
    void TellOrKeep(Action<Tracker> tell, string what)
    {
        if (trackers.Count == 0 && !TrackingComponent.WasInit)
            TrackingComponent.FinishedInitializingCallback += () => TellAll(tell, what);
        else
            TellAll(tell, what);
    }

    void TellAll(Action<Tracker> tell, string what)
    {
        foreach (var tracker in trackers)
            Log.Try(() => tell(tracker), $"{tracker.GetType().Name} failed at {what}");
    }
}
