using System.Globalization;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>The rules of the daily challenge, as the server sends them.</summary>
public sealed record DailyChallengeEconomy(
    DailyChallenge_RetryCosts RetryCosts, int RequiredWeeklyStars, int RequiredMonthlyStars,
    DailyChallengeDefinition ChallengeDefinition, StarTiers StarTiers)
{
    /// <summary>Reads the rules. Null if no challenge could be built or paid with them.</summary>
    public static DailyChallengeEconomy? Read(JsonDictionary told)
    {
        var costs = new DailyChallenge_RetryCosts();
        var rules = new DailyChallengeDefinition();
        costs.Decode(told.GetDictionary("retry_costs"));
        rules.Decode(told.GetDictionary("challenge_definition"));
        var tiers = new StarTiers([.. JsonDictionary.Each(told.GetList("star_tiers")).Select(StarTier.Read)]);

        const int stars = TZDailyChallengeManager.REQUIRED_STARS;
        rules.StarThresholds = [.. rules.StarThresholds.Take(stars)];
        var isWhole = costs is { CurrentDay: >= 0, MissedDays: >= 0 } &&
            rules is { StarThresholds.Count: stars, GoldenRewards.Count: > stars } && tiers.Tiers.Count > 0 &&
            tiers.Tiers.All(tier => tier.Probabilities.Count > 0 &&
                tier.Probabilities.All(chance => rules.WordCountFor(chance.Length) != null));
        return isWhole
            ? new(costs, told.GetInt("required_weekly_stars"), told.GetInt("required_monthly_stars"), rules, tiers)
            : null;
    }

    /// <summary>
    /// How many stars the month's animal takes: as many as the month's gift, if there is such a gift.
    /// </summary>
    public int StarsFor(ZooTile ofMonth) => RequiredMonthlyStars > 0 ? RequiredMonthlyStars : ofMonth.RequiredStars;
}

/// <summary>What another try costs, in coins.</summary>
public sealed class DailyChallenge_RetryCosts : EncodableModel
{
    [EncodeToSource("current_day")] public int CurrentDay = -1;
    [EncodeToSource("missed_days")] public int MissedDays = -1;
}

public sealed class DailyChallengeDefinition : EncodableModel
{
    [EncodeToSource("min_req_length")] public int MinRequiredLength;
    [EncodeToSource("coin_rew")] public int CoinReward;

    /// <summary>How much golden currency is paid for each number of stars.</summary>
    [EncodeToSource("golden_rewards")] public List<int> GoldenRewards = [];

    /// <summary>
    /// The thresholds of the stars. A star is earned when the percentage of words found while marked is above its
    /// threshold.
    /// </summary>
    [EncodeToSource("s_thr")] public List<int> StarThresholds = [];

    [EncodeToSource("letters_word_count")] public Dictionary<string, object?>? LettersWordCount;

    public decimal GetReward => CoinReward;

    // These are drawn anew for each level.
    public int LettersLength { get; set; }
    public int MinRequiredWordsAmount { get; set; }
    public int MaxRequiredWordsAmount { get; set; }

    /// <summary>How many words a board has, by its number of letters; null if the rules don't say that.</summary>
    public (int Least, int Most)? WordCountFor(int letters) =>
        LettersWordCount?.GetValueOrDefault($"{letters}") is List<object?> and [int least, int most] &&
        least > 0 && least <= most
            ? (least, most)
            : null;
}

public sealed record StarTiers(IReadOnlyList<StarTier> Tiers)
{
    public StarTier For(int lifetimeStars) =>
        Tiers.FirstOrDefault(tier => tier.MaximumIndex >= lifetimeStars) ?? Tiers[^1];
}

/// <summary>How likely each length of word is, for players with up to a certain number of stars.</summary>
public sealed record StarTier(int MaximumIndex, IReadOnlyList<(int Length, float Chance)> Probabilities)
{
    public static StarTier Read(JsonDictionary tier)
    {
        var chances = tier.Part("prob");
        return new(tier.GetInt("max"),
        [
            .. chances.Keys.Select(key =>
                (int.TryParse(key, out var length) ? length : 0,
                    chances.GetFloat(key, 0, CultureInfo.InvariantCulture))),
        ]);
    }

    /// <param name="draw">A random number from 0 to 1. Above the sum of all chances, the last length is taken.</param>
    public int LengthFor(double draw)
    {
        var sum = 0f;
        foreach (var (length, chance) in Probabilities)
        {
            if ((sum += chance) > draw)
                return length;
        }

        return Probabilities[^1].Length;
    }

    public string ToJSON() => $"tier max words: {MaximumIndex}, probabilities: " +
        Json.Write(Probabilities.ToDictionary(each => each.Length, each => each.Chance));
}
