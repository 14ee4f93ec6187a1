using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server.DailyChallenge;

sealed record RetryCosts(int CurrentDay, int MissedDays);

/// <param name="GoldenRewards">The prizes for no, one, two and three stars.</param>
/// <param name="SThr">
/// For each star, the percentage: the star comes when more than that part of the words was found while marked.
/// </param>
/// <param name="LettersWordCount">By the number of letters: the least and the most words of a board.</param>
sealed record Definition(
    int MinReqLength, int CoinRew, int[] GoldenRewards, int[] SThr, Dictionary<int, int[]> LettersWordCount);

/// <param name="Max">The most stars that a player of this tier has ever won.</param>
/// <param name="Prob">How likely a board is, by its number of letters, as a fraction.</param>
sealed record StarTier(int Max, Dictionary<int, double> Prob);

/// <summary>The section "daily_challenge" of the tuning.</summary>
sealed class Economy : IJsonOnDeserialized
{
    public RetryCosts? RetryCosts { get; init; }
    public int RequiredWeeklyStars { get; init; }
    public int RequiredMonthlyStars { get; init; }
    public Definition? ChallengeDefinition { get; init; }
    public StarTier[] StarTiers { get; init; } = [];

    /// <summary>Whether testers may name the time, and fill or clear their days.</summary>
    public bool AllowHacks { get; init; }

    public void OnDeserialized()
    {
        if (ChallengeDefinition is not { } rules)
            return;
        if (RetryCosts is not { } costs || Math.Min(costs.CurrentDay, costs.MissedDays) <= rules.CoinRew)
            throw new JsonException("A retry must cost more than a finish pays.");
        if (rules is not { SThr.Length: 3, GoldenRewards.Length: 4 })
            throw new JsonException("There are three stars: three thresholds, and four golden rewards.");
        if (StarTiers.SelectMany(tier => tier.Prob).Any(chance => chance.Value is < 0 or > 1 ||
            rules.LettersWordCount.GetValueOrDefault(chance.Key) is not [_, _]))
            throw new JsonException("A tier's chances are fractions, for lengths that have a range of words.");
    }
}
