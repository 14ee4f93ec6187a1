using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>A member in the ranking of the club.</summary>
public sealed class LetterBankEventPlayer(JsonDictionary row) : RankedPlayer(row, score: "bank")
{
    public int GuildMemberId { get; } = row.GetInt("id", -1);
}

/// <summary>
/// What the device stores about a run of the event, because the server may know less or may not answer.
/// </summary>
public sealed class LetterBankProgress() : EventProgression(Key)
{
    const string Key = "lbe_progress";

    public int Run { get; init; }

    /// <summary>
    /// The player's deposit in the last ranking from the server. With it, the game still knows after a restart how many
    /// letters the server hasn't counted.
    /// </summary>
    public int ServerScore { get; set; }

    /// <summary>The tiers whose gifts are paid.</summary>
    public HashSet<int> Rewarded { get; init; } = [];

    /// <summary>The stored progress; null if it belongs to another run.</summary>
    public static LetterBankProgress? Of(int run) =>
        Read<LetterBankProgress>(Key) is { Rewarded: not null } stored && stored.Run == run ? stored : null;

    public override void SaveToJSON() => Write(Key, this);
}

/// <summary>What the gift of one tier can contain.</summary>
public sealed class LetterBankTierRewardInfo(JsonDictionary chances)
{
    public LetterBankRewardChances CoinChances { get; } = new(chances, "c", amounts: 3);
    public LetterBankRewardChances CardChances { get; } = new(chances, "crd", amounts: 2);
    public LetterBankRewardChances FoodChances { get; } = new(chances, "fd", amounts: 2);

    /// <summary>
    /// Chooses the content of a gift by chance. Each kind of reward is decided by itself, so a gift can be empty.
    /// </summary>
    public List<GiftReward> RollRewards() =>
    [
        .. CoinChances.Roll(GiftRewardType.COINS),
        .. App.GetBehavior().MetaGameBehavior.SupportsPets ? CardChances.Roll(GiftRewardType.COLLECTABLE_CARD) : [],
        .. FoodChances.Roll(GiftRewardType.PET_FOOD),
    ];
}

/// <param name="kind">The beginning of the two keys that have the numbers.</param>
/// <param name="amounts">How many of the amounts are used, from the first one on.</param>
public sealed class LetterBankRewardChances(JsonDictionary tier, string kind, int amounts)
{
    public int PercentChance { get; } = tier.GetInt($"{kind}_ch");

    public IReadOnlyList<(int Amount, int Weight)> RewardAmounts { get; } =
    [
        .. JsonDictionary.Each(tier.GetList($"{kind}_amt_ch"))
            .Select(entry => (Amount: entry.GetInt("amt", -1), Weight: entry.GetInt("ch", -1)))
            .Where(entry => entry is { Amount: >= 1, Weight: >= 1 }).Take(amounts),
    ];

    /// <summary>
    /// Decides by chance whether the gift has this reward, and how much of it. Pet cards may be split between several
    /// pets.
    /// </summary>
    public List<GiftReward> Roll(GiftRewardType type)
    {
        if (RandomSet.SingleInRange(0, 99) >= PercentChance || RewardAmounts.Count == 0)
            return [];

        var choice = new RandomSet();
        foreach (var (index, (_, weight)) in RewardAmounts.Index())
            choice.Add(index, weight);
        return KLVGiftRewardManager.MakeRewards(type, RewardAmounts[choice.Roll()].Amount);
    }
}
