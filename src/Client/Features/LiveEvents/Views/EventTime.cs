namespace Glyphora.Client.Features.LiveEvents;

/// <summary>Writes the time that an event has left, down to the second.</summary>
public static class EventTime
{
    /// <summary>What a clock says when there is no time left.</summary>
    public static string TimesUp => Texts.Say("event_times_up", "Time’s Up!");

    static string Day => Texts.Say("time_day", "d");

    /// <summary>Writes it as in an event's popup: "2d 05h 09m 03s".</summary>
    public static string InPopup(TimeSpan left) =>
        left > TimeSpan.Zero ? $@"{left.Days}{Day} {left:hh\h\ mm\m\ ss\s}" : TimesUp;

    /// <summary>Writes it as in the list of events: "2d 5h 9m 3s".</summary>
    public static string InList(TimeSpan left) =>
        left > TimeSpan.Zero ? $"{left.Days}{Day} {left.Hours}h {left.Minutes}m {left.Seconds}s" : TimesUp;

    /// <summary>Writes it as above the chests that the keys open: "2d:05:09:03".</summary>
    public static string AboveChests(TimeSpan left) => $@"{left.Days}{Day}:{left:hh\:mm\:ss}";
}
