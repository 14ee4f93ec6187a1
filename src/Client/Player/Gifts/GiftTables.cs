using static Glyphora.Client.GiftRewardSource;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <param name="Chance">
/// The chance in percent. Each row is drawn separately, so a gift can contain several things.
/// </param>
public readonly record struct GiftRewardTypeChance(GiftRewardType RewardType, int Chance);

/// <param name="Chance">The weight of this amount among all amounts of the table.</param>
public readonly record struct GiftRewardAmountChance(int Amount, float Chance);

/// <summary>The amounts for players whose balance has reached a threshold. Richer players get less.</summary>
public sealed record GiftRewardTier(int Threshold, params int[] Rewards)
{
    /// <summary>Reads a tier from the server's description, or null when that names no amount.</summary>
    public static GiftRewardTier? Read(object? element)
    {
        var tier = new JsonDictionary(element as Dictionary<string, object?>);
        var rewards = (tier.GetList("cr") ?? []).Select(amount => Json.As<int>(amount) ?? -1);
        return tier.Contains("cb") && rewards.Where(amount => amount >= 0).ToArray() is { Length: > 0 } amounts
            ? new(tier.GetInt("cb"), amounts)
            : null;
    }
}

/// <summary>
/// What the gifts of each source may contain, how likely and how much. A source without a table gives nothing.
/// </summary>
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

    /// <summary>The chance that a daily bonus contains a hint token, in percent. Testers change it.</summary>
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
        [DailyChallenge] = DailyBonusCoins, // its gift is a daily bonus, and would be empty otherwise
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

    /// <summary>The kinds of hint tokens. Each kind is stored as an amount.</summary>
    public Dictionary<GiftRewardSource, GiftRewardAmountChance[]> TokenizedHints { get; } = new()
    {
        [DailyBonusRegular] = [new((int)TokenHintType.Hint_A, 60), new((int)TokenHintType.Hint_C, 40)],
    };
}
