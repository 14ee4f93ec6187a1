/*
 * Adds two timestamps and a shown flag to the base progress, with string keys beside them;
 * PREF_EVENT_PROG is null until a subclass overrides it.
 */
namespace Glyphora.Client.Features.LiveEvents.Spare;

/// <summary>What all events of a sibling product store.</summary>
public class OSLEventProgression : EventProgression
{
    public const string KEY_TIMESTAMP = "timestamp", KEY_LAST_PROG_TIMESTAMP = "last_prog_timestamp";
    public const string KEY_EVENT_SHOWN = "isEventShown", KEY_EVENT_ID = "eventID";

    public int Timestamp { get; set; }

    public int LastProgressTimestamp { get; set; }

    public bool IsEventShown { get; set; }

    protected virtual string? PREF_EVENT_PROG => null;
}
