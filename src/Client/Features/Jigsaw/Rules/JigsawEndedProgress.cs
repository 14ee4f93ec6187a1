using System.Globalization;
using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>How the last jigsaw event ended for the player.</summary>
public sealed class JigsawEndedProgress : JigsawRecord
{
    const string DateForm = "yyyy-MM-dd HH:mm:ss";

    public JigsawEndedProgress(JigsawProgress progress, JigsawEventData run)
    {
        EventId = progress.EventId;
        PuzzleGroup = progress.PuzzleGroup;
        TotalPieces = progress.TotalPieces;
        CollectedPieces = progress.GetCollectedPiecesList();
        Completed = progress.Completed;
        Theme = run.Theme;
        ImageLink = run.ImageLink;
        EndAt = run.EndDateTime.ToString(DateForm, CultureInfo.InvariantCulture);
        LoadImageFromServer();
    }

    public JigsawEndedProgress(JsonDictionary stored)
    {
        EventId = stored.GetInt("id", -1);
        PuzzleGroup = stored.GetInt("puzzle_group");
        Theme = Text(stored, "theme");
        ImageLink = Text(stored, "img");
        EndAt = Text(stored, "end_at");
        TotalPieces = stored.GetInt("total_pieces");
        Completed = stored.GetBool("completed");
        CollectedPieces = Numbers(stored, "collected") ?? [];
        LoadImageFromServer();
    }

    [JsonPropertyName("end_at")] public string? EndAt { get; }

    [JsonPropertyName("puzzle_group")] public int PuzzleGroup { get; }

    [JsonPropertyName("total_pieces")] public int TotalPieces { get; }

    [JsonPropertyName("collected")] public List<int> CollectedPieces { get; }

    [JsonPropertyName("completed")] public bool Completed { get; }

    /// <summary>The time of the end. If it can't be read, it counts as long ago.</summary>
    [JsonPropertyName("endDateTime")]
    public DateTime EndDateTime => DateTime.TryParseExact(EndAt, DateForm, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var end) ? end : default;

    public bool IsEventEndedMoreThan(double mins) =>
        (GenericEventsManager.CurrentTime - EndDateTime).TotalMinutes > mins;
}
