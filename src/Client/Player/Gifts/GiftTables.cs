using static Glyphora.Client.GiftRewardSource;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <param name="Chance">In percent. Each row is tried on its own, so that one gift can hold several things.</param>
public readonly record struct GiftRewardTypeChance(GiftRewardType RewardType, int Chance);

/// <param name="Chance">Its weight among the table's amounts.</param>
public readonly record struct GiftRewardAmountChance(int Amount, float Chance);

/// <summary>Who owns much gets less: from this balance on, one of these amounts.</summary>
public sealed record GiftRewardTier(int Threshold, params int[] Rewards)
{
    /// <summary>A tier as the server describes it, or null when it names no amount.</summary>
    public static GiftRewardTier? Read(object? element)
    {
        var tier = new JsonDictionary(element as Dictionary<string, object?>);
        var rewards = (tier.GetList("cr") ?? []).Select(amount => Json.As<int>(amount) ?? -1);
        return tier.Contains("cb") && rewards.Where(amount => amount >= 0).ToArray() is { Length: > 0 } amounts
            ? new(tier.GetInt("cb"), amounts)
            : null;
    }
}

/// <summary>What each source of gifts may give, how likely and how much. Without a table it gives none.</summary>
public sealed class GiftTables
{
    public static readonly GiftRewardSource[] DailyBonusSources =
        [DailyBonusRegular, DailyBonusFTUX, DailyBonusPickAnother];

    static readonly GiftRewardTypeChance[] DailyBonus =
    [
        new(COINS, 100), new(PET_FOOD, 1), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 10), new(PET_COINS, 100),
        new(TOKENIZED_HINTS, 5),
    ];

    static readonly GiftRewardAmountChance[] OneOrTwo = [new(1, 60), new(2, 40)];

    static readonly GiftRewardTier[] DailyBonusCoins =
    [
        new(0, 100, 110, 120), new(30, 70, 80, 90), new(60, 40, 45, 50), new(120, 30, 35, 40), new(350, 20, 25, 30),
        new(500, 15, 20, 25), new(1000, 10, 15, 10),
    ];

    static readonly GiftRewardTier[] DailyChallengeCoins = [.. DailyBonusCoins[..^1], new(1000, 10, 15, 20)];

    public Dictionary<GiftRewardSource, GiftRewardTypeChance[]> TypeChances { get; } = new()
    {
        [DailyBonusRegular] = DailyBonus,
        [DailyBonusFTUX] = DailyBonus,
        [DailyChallenge] = DailyBonus,
        [DailyBonusPickAnother] = [new(COINS, 100), new(COLLECTABLE_CARD, 50), new(PET_FOOD, 5)],
        [ChapterReward] =
        [
            new(COINS, 100), new(PET_FOOD, 5), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 20),
            new(COLLECTABLE_CARD, 10), new(PET_COINS, 100),
        ],
        [DailyChallenge_WeeklyReward] =
            [new(COINS, 100), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 25)],
        [DailyChallenge_MonthlyReward] =
        [
            new(COINS, 100), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 100), new(COLLECTABLE_CARD, 100),
            new(COLLECTABLE_CARD, 25), new(COLLECTABLE_CARD, 15), new(PET_FOOD, 100),
        ],
    };

    /// <summary>How likely a daily bonus holds a token for hints. Testers change it.</summary>
    public int DailyBonusHintChance
    {
        get => TypeChances[DailyBonusRegular][^1].Chance;
        set
        {
            foreach (var source in new[] { DailyBonusRegular, DailyBonusFTUX, DailyChallenge })
                TypeChances[source] = [.. DailyBonus[..^1], new(TOKENIZED_HINTS, value)];
        }
    }

    public Dictionary<GiftRewardSource, GiftRewardTier[]> CoinTiers { get; } = new()
    {
        [DailyBonusRegular] = DailyBonusCoins,
        [DailyBonusFTUX] = DailyBonusCoins,
        [DailyBonusPickAnother] = DailyBonusCoins,
        [DailyChallenge] = DailyBonusCoins, // its gift is a daily bonus, and would else be empty
        [ChapterReward] =
        [
            new(0, 30, 35, 40), new(30, 20, 25, 30), new(60, 15, 20, 25), new(120, 10, 15, 20), new(350, 5, 10, 15),
            new(500, 3, 5, 7),
        ],
        [DailyChallenge_WeeklyReward] = DailyChallengeCoins,
        [DailyChallenge_MonthlyReward] = DailyChallengeCoins,
    };

    public Dictionary<GiftRewardSource, GiftRewardTier[]> GemTiers { get; } = [];

    public Dictionary<GiftRewardSource, GiftRewardAmountChance[]> CoinAmounts { get; } = [];

    public Dictionary<GiftRewardSource, GiftRewardAmountChance[]> FoodAmounts { get; } = new()
    {
        [DailyBonusRegular] = OneOrTwo,
        [DailyBonusFTUX] = OneOrTwo,
        [DailyBonusPickAnother] = OneOrTwo,
        [ChapterReward] = OneOrTwo,
        [DailyChallenge_WeeklyReward] = OneOrTwo,
        [DailyChallenge_MonthlyReward] = OneOrTwo,
    };

    public Dictionary<GiftRewardSource, GiftRewardAmountChance[]> GoldenCurrencyAmounts { get; } = [];

    /// <summary>Here the amounts are kinds of tokens.</summary>
    public Dictionary<GiftRewardSource, GiftRewardAmountChance[]> TokenizedHints { get; } = new()
    {
        [DailyBonusRegular] = [new((int)TokenHintType.Hint_A, 60), new((int)TokenHintType.Hint_C, 40)],
    };
}
