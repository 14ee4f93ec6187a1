namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Remembers what the server knew last: the month's results, the animals and the gifts. If the server has lost its
/// records, or is another one, it is told of them again.
/// </summary>
public sealed class ChallengeMemory
{
    const string Key = "dc_known_updates";

    /// <summary>
    /// What the server was told again since the game started. It is told only once, since it may have reasons to refuse
    /// something.
    /// </summary>
    readonly HashSet<ChallengeUpdate> toldAgain = [];

    public List<ChallengeUpdate> TakeMissing(Func<ChallengeUpdate, bool> isKnown) =>
    [
        .. (Json.Read<ChallengeUpdate?[]>(Stage.Settings.GetString(Key)) ?? []).OfType<ChallengeUpdate>()
            .Where(update => !isKnown(update) && toldAgain.Add(update)),
    ];

    public void Keep(IEnumerable<ChallengeUpdate> known) => Stage.Settings.SetString(Key, Json.Write(known));

    public void Forget() => Stage.Settings.DeleteKey(Key);
}
