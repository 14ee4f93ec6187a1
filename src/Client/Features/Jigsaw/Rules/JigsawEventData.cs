using System.Globalization;
using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// One run of the jigsaw event. The list of events has its times, and a second request brings the puzzle.
/// </summary>
public sealed class JigsawEventData : JigsawRecord
{
    [JsonPropertyName("start_at")] public DateTime StartDateTime { get; set; }

    [JsonPropertyName("end_at")] public DateTime EndDateTime { get; set; }

    /// <summary>How many minutes before the end new players can't join any more.</summary>
    [JsonPropertyName("ec")] public int EntryCooldownMins { get; set; }

    [JsonPropertyName("status")] public string? Status { get; set; }

    [JsonPropertyName("ntbee")] public float NotifTimeBeforeEventEndHours { get; set; } = 6;

    [JsonPropertyName("lpns")] public Dictionary<string, NotificationInfo>? Notifications { get; set; }

    [JsonPropertyName("win_min")] public List<int>? MinLevelsPerWindow { get; set; }

    [JsonPropertyName("ppw")] public List<int>? PiecesPerWindow { get; set; }

    /// <summary>The group of players, which decides on the reward.</summary>
    [JsonPropertyName("lvl_grp")] public int LevelGroup { get; set; } = -1;

    [JsonPropertyName("title")] public string? Title { get; set; }

    /// <summary>The number of pieces in each line of the puzzle.</summary>
    [JsonPropertyName("row")] public int Row { get; set; }

    /// <summary>The number of lines of pieces.</summary>
    [JsonPropertyName("column")] public int Column { get; set; }

    [JsonPropertyName("core_pieces")] public List<int>? CorePieces { get; set; }

    [JsonPropertyName("fun_facts")] public string? FunFacts { get; set; }

    [JsonPropertyName("totalPieces")] public int TotalPieces => Row * Column;

    /// <summary>
    /// Whether the event can be played: it has a picture, a grid that the game can cut, and pieces for each window of
    /// levels.
    /// </summary>
    [JsonIgnore]
    public bool IsPlayable => ImageName != "" && TotalPieces is 30 or 42 &&
        MinLevelsPerWindow is { Count: > 0 } && PiecesPerWindow?.Count >= MinLevelsPerWindow.Count;

    static DateTime Now => GenericEventsManager.CurrentTime;

    public bool IsActive() => StartDateTime <= Now && Now < EndDateTime;

    public bool IsRunning() => Status is "RUNNING" or "NOT JOINABLE" && IsActive();

    public bool IsExpired() => (Now - EndDateTime).Days >= 1;

    /// <summary>
    /// Takes the times and reminders from the list of events. What is missing or can't be read stays as it was.
    /// </summary>
    public void ParseEventData(JsonDictionary data)
    {
        EventId = data.GetInt("id", EventId);
        StartDateTime = Date("start_at") ?? StartDateTime;
        EndDateTime = Date("end_at") ?? EndDateTime;
        EntryCooldownMins = data.GetInt("ec", EntryCooldownMins);
        Status = Text(data, "status") ?? Status;
        Theme = Text(data, "theme") ?? Theme;
        if (data.GetDictionary("lpn") is not { } members)
            return;

        var reminders = new JsonDictionary(members);
        if (float.TryParse(Text(reminders, "ntbee"), CultureInfo.InvariantCulture, out var hours) &&
            float.IsFinite(hours))
        {
            NotifTimeBeforeEventEndHours = hours;
        }

        Notifications = new[] { "jigsaw_event_1", "jigsaw_event_2" }.Where(kind => Text(reminders, kind) != null)
            .ToDictionary(kind => kind, kind => new NotificationInfo(kind, reminders.GetDictionary(kind)));

        DateTime? Date(string key) => Text(data, key) is { } text ? GenericEventsManager.DateTimeParse(text) : null;
    }

    /// <summary>Takes all data of the event. What is missing or can't be read stays as it was.</summary>
    public void ParseEventInfo(JsonDictionary data)
    {
        ParseEventData(data);
        MinLevelsPerWindow = Numbers(data, "win_min") ?? MinLevelsPerWindow;
        PiecesPerWindow = Numbers(data, "ppw") ?? PiecesPerWindow;
        var grid = Text(data, "grid")?.ToLowerInvariant().Split('x') ?? [];
        Row = int.TryParse(grid.ElementAtOrDefault(0), out var across) ? across : Row;
        Column = int.TryParse(grid.ElementAtOrDefault(1), out var lines) ? lines : Column;
        LevelGroup = data.GetInt("lvl_grp", LevelGroup);
        Title = Text(data, "title") ?? Title;
        ImageLink = Text(data, "img") ?? ImageLink;
        CorePieces = Numbers(data, "core_pieces") ?? CorePieces;
        FunFacts = Text(data, "fun_facts") ?? FunFacts;
        LoadImageFromServer();
    }
}
