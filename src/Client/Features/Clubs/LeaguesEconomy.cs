/*
 * Supplies the costs, limits and prizes of clubs, starting from built-in values and replacing them
 * as server data arrives. The properties all read one shared Numbers object, so a caller sees new
 * values the next time it asks. Update takes the economy part of the server's first reply, while
 * UpdateMultiplier takes a section of the gameplay knobs. Both pass raw lists to the smaller
 * update methods, which swap a list whole or leave the present one standing.
 */
using System.Globalization;

namespace Glyphora.Client.Features.Clubs;

/// <summary>What clubs cost and pay. The server may change any of it; what can't be read stays as it was.</summary>
public static class LeaguesEconomy
{
    public const int LeaguesPerGroup = 15;

    /// <summary>
    /// The values below apply until one of the update methods replaces them.
    /// </summary>
    sealed class Numbers
    {
        public decimal CostToCreate = 120, MultiplierCostScale = 100;
        public decimal[] SupportOptions = [50, 150, 250], MultiplierOptions = [0.1m, 0.2m, 0.5m, 1.0m];
        public decimal[] RequirementOptions = [0, 500, 1000, 2500, 5000, 10000, 25000];
        public TimeSpan AllowedDonationInterval = TimeSpan.FromDays(1);
        public Dictionary<string, SeasonReward> SeasonRewards = [];

        /// <summary>
        /// A level's number is its position plus one, so the order matters: new(15, 1000) is level
        /// 2, with at most 15 members and 1000 of coin support required.
        /// </summary>
        public GuildLevel[] GuildLevels =
        [
            new(10, 0), new(15, 1000), new(20, 1250), new(25, 1500), new(30, 2000),
            new(35, 2500), new(40, 3000), new(45, 4000), new(50, 5000), new(55, 7500),
            new(60, 10000), new(65, 12500), new(70, 15000), new(75, 17500), new(80, 20000),
            new(85, 22500), new(90, 25000), new(95, 27500), new(97, 30000), new(100, 35000),
        ];
    }

    public static decimal CostToCreate => Our.CostToCreate;
    public static GuildLevel[] GuildLevels => Our.GuildLevels;
    public static decimal[] SupportOptions => Our.SupportOptions;
    public static TimeSpan AllowedDonationInterval => Our.AllowedDonationInterval;
    public static decimal[] RequirementOptions => Our.RequirementOptions;
    public static decimal MultiplierCostScale => Our.MultiplierCostScale;
    public static decimal[] MultiplierOptions => Our.MultiplierOptions;

    static Numbers Our => Stage.One<Numbers>();

    /// <param name="level">Counted from 1. A level outside the table counts as the nearest one in it.</param>
    public static GuildLevel GetCurrentLevel(int level) => GuildLevels[Math.Clamp(level, 1, GuildLevels.Length) - 1];

    /// <summary>
    /// Levels count from 1 but the array from 0, so the level itself is the index of its successor:
    /// level 1 gives new(15, 1000). The last level returns itself, and 0 or less gives the first.
    /// </summary>
    public static GuildLevel GetNextLevel(int level) => GuildLevels[Math.Clamp(level, 0, GuildLevels.Length - 1)];

    /// <summary>
    /// The index must lie within the present options; it isn't clamped as levels are, and a server
    /// list may change the length.
    /// </summary>
    public static decimal GetSupportOption(int index) => SupportOptions[index];

    public static decimal[] GetRequirementOptions() => RequirementOptions;

    /// <summary>
    /// An amount that isn't among the options gives -1, which becomes 0, the first option. By
    /// default 2500 gives 3, while 700 gives 0.
    /// </summary>
    public static int GetIndexOfRequirementOption(decimal req) =>
        Math.Max(0, Array.LastIndexOf(RequirementOptions, req));

    /// <summary>The prize for a tier. A tier that the server hasn't named pays nothing.</summary>
    public static SeasonReward GetSeasonRewardForTier(GuildTier tier) =>
        Our.SeasonRewards.GetValueOrDefault($"{tier}".Replace('_', ' ')) ?? new();

    /// <summary>
    /// An average for each club: 2100 coins over 15 clubs are 2100 / (15 * 7) = 20. Zero clubs
    /// count as one, which avoids a division by zero.
    /// </summary>
    public static decimal GetRewardedCoinsPerDay(decimal totalRewardedCoins, int totalLeagues) =>
        totalRewardedCoins / (Math.Max(totalLeagues, 1) * 7);

    /// <summary>Reads the "economy" of the server's first reply.</summary>
    public static void Update(JsonDictionary economy)
    {
        var contributions = economy.Part("contribution_opts");
        Our.CostToCreate = economy.Amount("cost_of_club", CostToCreate);
        UpdateRequirementOptions(Definition("requirement_opts"));
        UpdateContributionOptions(Definition("contribution_opts"));
        // The present interval, in whole minutes, is the fallback; the built-in day is 1440.
        Our.AllowedDonationInterval =
            TimeSpan.FromMinutes(contributions.Amount("cooldown_min", (int)AllowedDonationInterval.TotalMinutes));
        UpdateSeasonRewardsEconomy(economy.GetDictionary("season_rewards"));
        UpdateGuildRanksEconomy(Definition("club_members_coins"));

        // A missing section gives null, which the update methods take as "keep what there is".
        List<object?>? Definition(string key) => economy.GetJsonDictionary(key)?.GetList("definition");
    }

    /// <summary>Reads the section "c_m" of the knobs.</summary>
    public static void UpdateMultiplier(JsonDictionary knobs)
    {
        // A scale below 1 is ignored, but the options in the same section are still read.
        if (knobs.GetInt("c_s") is >= 1 and var scale)
            Our.MultiplierCostScale = scale;
        UpdateMultiplierOptions(knobs.GetList("m_io"));
    }

    public static void UpdateRequirementOptions(List<object?>? list) =>
        Our.RequirementOptions = Decimals(list) ?? RequirementOptions;

    public static void UpdateContributionOptions(List<object?>? list) =>
        Our.SupportOptions = Decimals(list) ?? SupportOptions;

    public static void UpdateMultiplierOptions(List<object?>? list)
    {
        // One step of zero or less rejects the whole list: 0.1, 0, 0.5 changes nothing.
        if (Decimals(list) is { } steps && steps.All(step => step > 0))
            Our.MultiplierOptions = steps;
    }

    /// <summary>
    /// Keys are tier names with spaces, because the lookup turns underscores into spaces. Null
    /// keeps the present prizes, but an empty dictionary clears them.
    /// </summary>
    public static void UpdateSeasonRewardsEconomy(Dictionary<string, object?>? tiers) =>
        Our.SeasonRewards = tiers?.ToDictionary(
            tier => tier.Key, tier => EncodableModel.Decoded<SeasonReward>(tier.Value as Dictionary<string, object?>))
            ?? Our.SeasonRewards;

    public static void UpdateGuildRanksEconomy(List<object?>? list)
    {
        // A missing number reads as -1, so its row is dropped. Sorting by member limit matters
        // because a row's position decides its level.
        GuildLevel[] levels =
        [
            .. JsonDictionary.Each(list)
                .Select(row => new GuildLevel(row.GetInt("max_members", -1), row.GetInt("coin_support", -1)))
                .Where(level => level is { MaximumMembers: >= 0, RequiredCoinSupport: >= 0 })
                .OrderBy(level => level.MaximumMembers),
        ];
        // A dropped row would shift the levels after it, so the table is replaced only if all rows
        // survived: 19 usable rows out of 20 change nothing.
        if (levels.Length > 0 && levels.Length == list!.Count)
            Our.GuildLevels = levels;
    }

    /// <summary>The numbers in a list. Null if it is empty, or if one of them can't be read.</summary>
    static decimal[]? Decimals(List<object?>? list)
    {
        // Gives up at the first unreadable element, so callers never receive a shortened list
        // whose indexes have moved.
        var numbers = new List<decimal>();
        foreach (var element in list ?? [])
        {
            if (!decimal.TryParse($"{element}", CultureInfo.InvariantCulture, out var number))
                return null;
            numbers.Add(number);
        }

        return numbers.Count > 0 ? [.. numbers] : null;
    }
}
