using System.Globalization;
using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>How the last jigsaw ended.</summary>
public sealed class JigsawEndedProgress : JigsawRecord
{
    const string DateForm = "yyyy-MM-dd HH:mm:ss";

    public JigsawEndedProgress(JigsawProgress progress, JigsawEventData run)
    {
        (EventId, PuzzleGroup, TotalPieces) = (progress.EventId, progress.PuzzleGroup, progress.TotalPieces);
        (CollectedPieces, Completed) = (progress.GetCollectedPiecesList(), progress.Completed);
        (Theme, ImageLink) = (run.Theme, run.ImageLink);
        EndAt = run.EndDateTime.ToString(DateForm, CultureInfo.InvariantCulture);
        LoadImageFromServer();
    }

    public JigsawEndedProgress(JsonDictionary stored)
    {
        (EventId, PuzzleGroup) = (stored.GetInt("id", -1), stored.GetInt("puzzle_group"));
        (Theme, ImageLink, EndAt) = (Text(stored, "theme"), Text(stored, "img"), Text(stored, "end_at"));
        (TotalPieces, Completed) = (stored.GetInt("total_pieces"), stored.GetBool("completed"));
        CollectedPieces = Numbers(stored, "collected") ?? [];
        LoadImageFromServer();
    }

    [JsonPropertyName("end_at")] public string? EndAt { get; }

    [JsonPropertyName("puzzle_group")] public int PuzzleGroup { get; }

    [JsonPropertyName("total_pieces")] public int TotalPieces { get; }

    [JsonPropertyName("collected")] public List<int> CollectedPieces { get; }

    [JsonPropertyName("completed")] public bool Completed { get; }

    /// <summary>An end that can't be read was long ago.</summary>
    [JsonPropertyName("endDateTime")]
    public DateTime EndDateTime => DateTime.TryParseExact(EndAt, DateForm, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var end) ? end : default;

    public bool IsEventEndedMoreThan(double mins) =>
        (GenericEventsManager.CurrentTime - EndDateTime).TotalMinutes > mins;
}
