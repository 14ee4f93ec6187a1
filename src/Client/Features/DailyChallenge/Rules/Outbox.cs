namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Something that the server must be told: a result, perhaps with the month's animal, or a collected gift.
/// </summary>
/// <param name="Date">The day that was played, or the moment at which the gift was collected.</param>
/// <param name="Gift">Which gift was collected, as the name under which the server keeps its date.</param>
public sealed record ChallengeUpdate(
    DateTime Date, bool IsMorning, int? Stars = null, string? Tile = null, string? Gift = null)
{
    public const string WeeklyGift = "last_weekly_collected", MonthlyGift = "last_monthly_collected";

    public Dictionary<string, object?> Members()
    {
        var members = new Dictionary<string, object?>();
        if (Stars is { } stars)
        {
            members["stars"] = stars;
            members["day"] = Date.Day;
        }

        if (Tile != null)
            members["current_month_tile"] = Tile;
        if (Gift != null)
            members[Gift] = VLMDateTime.SerializeInvariant(Date);
        return members;
    }
}

/// <summary>Keeps updates, over any number of starts, until the server has answered them.</summary>
public sealed class Outbox
{
    const string Key = "dc_unsent_updates";

    readonly List<ChallengeUpdate> waiting =
        [.. (Json.Read<ChallengeUpdate?[]>(Stage.Settings.GetString(Key)) ?? []).OfType<ChallengeUpdate>()];

    public IReadOnlyList<ChallengeUpdate> Waiting => waiting;

    public Outbox() => SavedRecords.Keep(Key, waiting);

    public void Add(ChallengeUpdate update) => waiting.Add(update);

    public void Remove(ChallengeUpdate update) => waiting.Remove(update);
}
