namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// What the server was last known to have: the month's results, the animals and the gifts. Another server, or one that
/// has lost its records, is told of it again.
/// </summary>
public sealed class ChallengeMemory
{
    const string Key = "dc_known_updates";

    /// <summary>Since the start. A server may have its reasons not to take something.</summary>
    readonly HashSet<ChallengeUpdate> toldAgain = [];

    public List<ChallengeUpdate> TakeMissing(Func<ChallengeUpdate, bool> isKnown) =>
    [
        .. (Json.Read<ChallengeUpdate?[]>(Stage.Settings.GetString(Key)) ?? []).OfType<ChallengeUpdate>()
            .Where(update => !isKnown(update) && toldAgain.Add(update)),
    ];

    public void Keep(IEnumerable<ChallengeUpdate> known) => Stage.Settings.SetString(Key, Json.Write(known));

    public void Forget() => Stage.Settings.DeleteKey(Key);
}
