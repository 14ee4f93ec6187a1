/*
 * Records what the tracker manager sends to a back-end, so that tests can compare it. Listen
 * registers a new instance with TrackerManager. Events gather in the order they come, while
 * properties and charges keep just their latest value.
 */
using System.Text.RegularExpressions;

namespace Glyphora.Client.Tests;

/// <summary>A back-end for tests: <c>var tracked = TrackedEvents.Listen()</c> hears every event from then on.</summary>
public sealed class TrackedEvents : Tracker
{
    public List<(string Name, IReadOnlyDictionary<string, object?> Data)> All { get; } = [];

    public IEnumerable<string> Names => All.Select(tracked => tracked.Name);

    /// <summary>The super properties, and the charges under "charge".</summary>
    public Dictionary<string, string> Properties { get; } = [];

    public static TrackedEvents Listen()
    {
        var tracked = new TrackedEvents();
        // The empty pattern matches any name. A tracker without a registration would hear nothing.
        tracked.AddEvent(new Regex(""));
        TrackerManager.Instance.AddTracker(tracked);
        return tracked;
    }

    /// <summary>
    /// Throws if no event of that name was heard, so a missing event fails the test here.
    /// </summary>
    public IReadOnlyDictionary<string, object?> Last(string name) => All.Last(tracked => tracked.Name == name).Data;

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, object?> data) =>
        All.Add((eventName, data));

    /// <summary>
    /// Goes through the other overload, so both forms end up in the same list.
    /// </summary>
    public override void TrackEvent(string eventName, string propertyName, string propertyValue) =>
        TrackEvent(eventName, new Dictionary<string, object?> { [propertyName] = propertyValue });

    public override void SuperProperty(string propertyName, string propertyValue) =>
        Properties[propertyName] = propertyValue;

    /// <summary>
    /// Keeps the quantity and drops the data. A later charge replaces an earlier one.
    /// </summary>
    public override void TrackCharge(string quantity, IReadOnlyDictionary<string, object?> data) =>
        Properties["charge"] = quantity;
}
