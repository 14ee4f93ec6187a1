using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server.Clubs;

/// <summary>The section "league" of the tuning.</summary>
sealed record LeagueTuning : IJsonOnDeserialized
{
    public double SeasonDays { get; init; } = 7;

    /// <summary>
    /// For each tier, from the lowest: the points a day with which one player makes their club rise every other season.
    /// </summary>
    public int[] Pace { get; init; } = [.. Enumerable.Repeat(500, Tiers.Lowest)];

    public Economy Economy { get; init; } = new();

    public void OnDeserialized()
    {
        if (SeasonDays is < 1.0 / 24 or > 60)
            throw new JsonException("A season lasts from an hour to sixty days.");
        if (Pace.Length != Tiers.Lowest || Pace.Any(points => points is < 0 or > 1_000_000))
            throw new JsonException($"The pace has {Tiers.Lowest} numbers, each from 0 to a million.");
    }
}

/// <summary>What a season keeps from its beginning, so that no change of the tuning rewrites what was won.</summary>
sealed record SeasonTerms(int[] Pace, Dictionary<string, Dictionary<string, int>> Rewards)
{
    /// <summary>The column that keeps them. A season that an earlier server has begun has none.</summary>
    public const string Form = "TEXT NOT NULL DEFAULT ''";

    public static string Write(LeagueTuning tuning) =>
        JsonSerializer.Serialize(new SeasonTerms(tuning.Pace, tuning.Economy.SeasonRewards));

    public static LeagueTuning Lay(string? kept, LeagueTuning over)
    {
        if (string.IsNullOrEmpty(kept))
            return over;

        var terms = JsonSerializer.Deserialize<SeasonTerms>(kept)!;
        return over with { Pace = terms.Pace, Economy = over.Economy with { SeasonRewards = terms.Rewards } };
    }
}

/// <summary>What clubs cost and pay. The game is sent all of this, in this form.</summary>
sealed record Economy : IJsonOnDeserialized
{
    static readonly string[] Places = ["1_2", "3_5", "6_11", "12"];

    public int CostOfClub { get; init; } = 120;
    public Choices<int> RequirementOpts { get; init; } = new([0, 500, 1000, 2500, 5000, 10000, 25000]);
    public Gifts ContributionOpts { get; init; } = new([50, 150, 250], CooldownMin: 24 * 60);

    public Choices<ClubLevel> ClubMembersCoins { get; init; } = new(
    [
        new(10, 0), new(15, 1000), new(20, 1250), new(25, 1500), new(30, 2000),
        new(35, 2500), new(40, 3000), new(45, 4000), new(50, 5000), new(55, 7500),
        new(60, 10000), new(65, 12500), new(70, 15000), new(75, 17500), new(80, 20000),
        new(85, 22500), new(90, 25000), new(95, 27500), new(97, 30000), new(100, 35000),
    ]);

    /// <summary>The prizes, by the tier's name and then by <see cref="Places"/>.</summary>
    public Dictionary<string, Dictionary<string, int>> SeasonRewards { get; init; } = [];

    [JsonIgnore] public int TopLevel => Levels.Length;

    ClubLevel[] Levels => ClubMembersCoins.Definition;

    public int PlacesAt(int level) => Levels[Math.Min(level, TopLevel) - 1].MaxMembers;

    /// <summary>All the coins that it takes to reach a level.</summary>
    public long FundAt(int level) => Levels.Take(level).Sum(each => (long)each.CoinSupport);

    public int LevelWith(long fund) => 1 + Enumerable.Range(2, TopLevel - 1).Count(level => FundAt(level) <= fund);

    public int Reward(int tier, int rank) => SeasonRewards.GetValueOrDefault(Tiers.Name(tier))
        ?.GetValueOrDefault(Places[rank switch { <= 2 => 0, <= 5 => 1, <= 11 => 2, _ => 3 }]) ?? 0;

    public void OnDeserialized()
    {
        if (Levels is [] or [{ MaxMembers: < 4 }, ..] || !Levels.SequenceEqual(Levels.OrderBy(at => at.MaxMembers)))
            throw new JsonException("Clubs need levels, from the smallest to the largest, with four places or more.");
        if (SeasonRewards.Keys.Except(Tiers.Names).FirstOrDefault() is { } name)
            throw new JsonException($"There is no tier \"{name}\".");
        if (SeasonRewards.Values.SelectMany(prizes => prizes.Keys).Except(Places).FirstOrDefault() is { } place)
            throw new JsonException($"There are no places \"{place}\". Known are: {string.Join(", ", Places)}.");
    }
}

sealed record Choices<T>(T[] Definition);

sealed record Gifts(int[] Definition, int CooldownMin);

sealed record ClubLevel(int MaxMembers, int CoinSupport);

static class Tiers
{
    public const int Highest = 1, Lowest = 15;

    /// <summary>How many clubs race in a group, how many of them rise, and how many fall.</summary>
    public const int Group = 15, Rising = 2, Falling = 4;

    public static readonly string[] Names =
    [
        "Master I", "Diamond I", "Platinum I", "Gold I", "Gold II", "Gold III", "Silver I", "Silver II", "Silver III",
        "Bronze I", "Bronze II", "Bronze III", "Bronze IV", "Bronze V", "Bronze VI",
    ];

    public static string Name(int tier) => Names[tier - 1];

    public static int After(int tier, int rank) =>
        Math.Clamp(rank <= Rising ? tier - 1 : rank > Group - Falling ? tier + 1 : tier, Highest, Lowest);
}

/// <summary>A season of the clubs. Times are in seconds since 1970, as everywhere in this folder.</summary>
/// <param name="Id">The hour of its start, so that it grows from season to season whatever their length.</param>
sealed record Season(int Id, long Start, long End)
{
    const long FirstMonday = 4 * Members.Pace.Day;

    public Season Previous => new(Id - (int)((End - Start) / Members.Pace.Hour), 2 * Start - End, Start);

    /// <param name="last">
    /// The season before. If the clock was ahead, it is still to come; the new id is greater even then.
    /// </param>
    public static Season At(long now, double days, Season? last)
    {
        var length = (long)(days * Members.Pace.Day);
        var start = now - (now - FirstMonday) % length;
        var end = start + length;
        if (last?.End <= now)
            start = Math.Max(start, last.End);
        return new(Math.Max((int)(start / Members.Pace.Hour), last?.Id + 1 ?? 0), start, end);
    }
}
