using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Identity;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>A row of the club's ranking.</summary>
public sealed record LetterBankEventPlayer(int GuildMemberId, string Name, int Score, int AvatarId, bool IsMe = false)
{
    public string FacebookId { get; init; } = "";
    public bool UseFacebook { get; init; }
    public bool IsComputer { get; init; }

    public static LetterBankEventPlayer Read(JsonDictionary row) => new(
        row.GetInt("id", -1), row.GetSafeString("name", "Default Dodo"), row.GetInt("bank"),
        row.GetInt("avatar_id", -1), row.GetBool("is_me"))
    {
        FacebookId = row.GetSafeString("fb_id"),
        UseFacebook = row.GetBool("use_fb_pic"),
        IsComputer = row.GetBool("cpu"),
    };

    public Profile ToProfile() => IsMe && LeaguesManager.DAO is { } clubs ? clubs.MyProfile : new()
    {
        ServerId = GuildMemberId,
        Name = Name,
        AvatarId = AvatarId,
        FacebookId = FacebookId,
        UseFacebook = UseFacebook,
        IsComputer = IsComputer,
    };
}

/// <summary>What the device must know of a run whatever the server says, or fails to.</summary>
public sealed class LetterBankProgress : EventProgression
{
    const string Key = "lbe_progress";

    public int Run { get; init; }

    /// <summary>The deposit in the last ranking. Without it, a restart would take unsent letters for counted.</summary>
    public int ServerScore { get; set; }

    /// <summary>The tiers that are paid. None ever leaves.</summary>
    public SortedSet<int> Rewarded { get; init; } = [];

    /// <summary>Null if what is stored is of another run.</summary>
    public static LetterBankProgress? Of(int run) =>
        Read<LetterBankProgress>(Key) is { Rewarded: not null } stored && stored.Run == run ? stored : null;

    public override void SaveToJSON() => Write(Key, this);
}

/// <summary>What one tier's gift may hold.</summary>
public sealed class LetterBankTierRewardInfo(JsonDictionary chances)
{
    public LetterBankRewardChances CoinChances { get; } = new(chances, "c", amounts: 3);
    public LetterBankRewardChances CardChances { get; } = new(chances, "crd", amounts: 2);
    public LetterBankRewardChances FoodChances { get; } = new(chances, "fd", amounts: 2);

    /// <summary>Each kind is drawn by itself, so a gift can be empty.</summary>
    public List<GiftReward> RollRewards() =>
    [
        .. CoinChances.Roll(GiftRewardType.COINS),
        .. App.GetBehavior().MetaGameBehavior.SupportsPets ? CardChances.Roll(GiftRewardType.COLLECTABLE_CARD) : [],
        .. FoodChances.Roll(GiftRewardType.PET_FOOD),
    ];
}

/// <param name="kind">What its two keys begin with.</param>
/// <param name="amounts">So many of its amounts take part, from the first.</param>
public sealed class LetterBankRewardChances(JsonDictionary tier, string kind, int amounts)
{
    public int PercentChance { get; } = tier.GetInt($"{kind}_ch");

    public IReadOnlyList<(int Amount, int Weight)> RewardAmounts { get; } =
    [
        .. JsonDictionary.Each(tier.GetList($"{kind}_amt_ch"))
            .Select(entry => (Amount: entry.GetInt("amt", -1), Weight: entry.GetInt("ch", -1)))
            .Where(entry => entry is { Amount: >= 1, Weight: >= 1 }).Take(amounts),
    ];

    /// <summary>The whole amount, though its cards may be of several pets.</summary>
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
