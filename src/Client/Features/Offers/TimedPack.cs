using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A pack that is sold for a limited time, once. Each pack decides when its time starts. It runs as an event that the
/// player doesn't see.
/// </summary>
public abstract class TimedPackHandler : TZEventHandler
{
    /// <summary>
    /// Whether the pack's time has started. A start more than a day ahead was set by a wrong clock, and doesn't count.
    /// </summary>
    public bool PackTimerStarted => Progress.LastShownAt != "" && PackShownAt < DateTimeCheat.UtcNow.AddDays(1);

    public DateTime PackShownAt => VLMDateTime.Parse(Progress.LastShownAt, DateTimeCheat.UtcNow);

    public DateTime PackEndedAt => PackTimerStarted ? PackShownAt + Duration : DateTimeCheat.UtcNow;

    public TimeSpan TimeRemaining => PackTimerStarted ? PackEndedAt - DateTimeCheat.UtcNow : Duration;

    /// <summary>Whether the pack's time belongs to the event that is in the list now.</summary>
    public bool IsCurrentEventInCycle => Progress.EventId == MyEvent.Id;

    protected abstract TimeSpan Duration { get; }

    protected abstract TimedPackProgress Progress { get; }

    public override void Init(GameEventV2 record)
    {
        MyEvent = record;
        Follow(record);
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (record.Type == EventType)
            Follow(record);
    }

    public override bool IsEventHidden() => true;

    protected void StartTimer() => Progress.LastShownAt = VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow);

    /// <summary>
    /// Follows a record of the event. A new one from the server brings back a pack that is over. The device's own
    /// record, which has no id, never does; it stays in the list beside the server's.
    /// </summary>
    void Follow(GameEventV2 run)
    {
        if (run.Id == 0 || run.Id == Progress.EventId)
            return;

        if (EventCompleted())
            Progress.Delete();
        else if (run != MyEvent)
            return;

        Progress.EventId = run.Id;
    }
}

public abstract class TimedPackProgress(string key) : EventProgression(key)
{
    /// <summary>The id of the last event from the server that the pack has followed.</summary>
    [JsonPropertyName("eventId")] public int EventId { get; set; }

    /// <summary>When the pack's time started, in UTC; empty until then.</summary>
    public string LastShownAt { get; set => field = value ?? ""; } = "";
}
