using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Offers;

/// <summary>A pack whose time runs once, from a moment that it names itself. It is no event to the player.</summary>
public abstract class TimedPackHandler : TZEventHandler
{
    /// <summary>A start that lies days ahead was that of a wrong clock, and doesn't count.</summary>
    public bool PackTimerStarted => Progress.LastShownAt != "" && PackShownAt < DateTimeCheat.UtcNow.AddDays(1);

    public DateTime PackShownAt => VLMDateTime.Parse(Progress.LastShownAt, DateTimeCheat.UtcNow);

    public DateTime PackEndedAt => PackTimerStarted ? PackShownAt + Duration : DateTimeCheat.UtcNow;

    public TimeSpan TimeRemaining => PackTimerStarted ? PackEndedAt - DateTimeCheat.UtcNow : Duration;

    /// <summary>Its time belongs to the run that stands in the list now.</summary>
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

    protected void StartTimer()
    {
        Progress.LastShownAt = VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow);
        Progress.SaveToJSON();
    }

    /// <summary>
    /// A run of the server's brings a pack that is over back once more. The device's own record, without an id, never
    /// does; it stays in the list beside the server's.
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
        Progress.SaveToJSON();
    }
}

public abstract class TimedPackProgress : EventProgression
{
    /// <summary>The last run of the server's that it has followed.</summary>
    [JsonPropertyName("eventId")] public int EventId { get; set; }

    /// <summary>When its time began to run, in UTC; empty until then.</summary>
    public string LastShownAt { get; set => field = value ?? ""; } = "";
}
