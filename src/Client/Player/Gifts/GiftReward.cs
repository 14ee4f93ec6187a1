using Glyphora.Client.Features.Nimbrel;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>The things that a gift can contain.</summary>
public enum GiftRewardType
{
    COINS = 0,
    PET_FOOD = 1,

    /// <summary>Coins that a pet adds.</summary>
    PET_COINS = 2,

    /// <summary>A pet's card.</summary>
    COLLECTABLE_CARD = 3,
    DICE_ROLL = 4,
    GOLDEN_CURRENCY = 5,
    COLLECTION = 6,
    GEMS = 7,
    HINTS_A = 8,
    HINTS_B = 9,
    HINTS_C = 10,
    DailyChest_Wood = 11,
    DailyChest_Silver = 12,
    DailyChest_Gold = 13,

    /// <summary>A hint token of a random kind.</summary>
    TOKENIZED_HINTS = 14,

    /// <summary>A discount on hints that ends soon.</summary>
    LIMITTED_TIME_HINT_OFFER = 15,
}

/// <summary>Where gifts come from. Each source has its own tables.</summary>
public enum GiftRewardSource
{
    DailyBonusRegular = 0,
    DailyBonusPickAnother = 1,
    DailyBonusFTUX = 2,
    ChapterReward = 3,
    DailyChallenge = 4,
    SnakesAndLaddersBoardReward_1 = 5,
    SnakesAndLaddersBoardReward_2 = 6,
    SnakesAndLaddersBoardReward_3 = 7,
    SnakesAndLaddersBoardReward_4 = 8,
    SnakesAndLaddersBoardReward_5 = 9,
    DailyChallenge_WeeklyReward = 10,
    DailyChallenge_MonthlyReward = 11,
    Tournaments = 12,
    Tournaments2 = 13,
    ChapterReward_RewardedVideo = 14,
    LetterBank = 15,
    DailyChestReward_Wood = 16,
    DailyChestReward_Silver = 17,
    DailyChestReward_Gold = 18,
    QA_HACK = 19,
    PrizeLadder_Wood = 20,
    PrizeLadder_Silver = 21,
    PrizeLadder_Gold = 22,
    Jigsaw = 23,
}

/// <summary>One thing in a gift.</summary>
/// <param name="Pet">The pet that a card belongs to.</param>
/// <param name="Discount">The discount of a hint offer, in percent.</param>
/// <param name="OfferDuration">The duration of a hint offer, in minutes.</param>
/// <param name="CollectionItem">The picture, if the reward is one from a collection.</param>
public sealed record GiftReward(
    GiftRewardType Type,
    decimal Amount = 0,
    KLVPet? Pet = null,
    TokenHintType HintType = 0,
    int Discount = 0,
    int OfferDuration = 0,
    GiftCollection? CollectionItem = null)
{
    /// <summary>Reads a reward from the server's name and description. An unknown name gives an empty one.</summary>
    public static GiftReward Read(string name, Dictionary<string, object?>? members)
    {
        var reward = new JsonDictionary(members);
        var amount = reward.GetDecimal("amount", 0);
        return name switch
        {
            "coins" => new(GiftRewardType.COINS, amount),
            "petfood" => new(GiftRewardType.PET_FOOD, amount),
            "petcard" => new(GiftRewardType.COLLECTABLE_CARD, amount, KLVPetsManager.GetRandomPet()),
            "hint_a" => Hint(GiftRewardType.HINTS_A),
            "hint_b" => Hint(GiftRewardType.HINTS_B),
            "hint_c" => Hint(GiftRewardType.HINTS_C),
            _ => new(GiftRewardType.COINS),
        };

        GiftReward Hint(GiftRewardType type)
        {
            var duration = reward.GetInt("offerDuration");
            var hint = reward.GetString("tokentype") switch
            {
                "" => default,
                "hint_a" => TokenHintType.Hint_A,
                "hint_b" => TokenHintType.Hint_B,
                _ => TokenHintType.Hint_C,
            };
            return new(duration > 0 ? GiftRewardType.LIMITTED_TIME_HINT_OFFER : type, amount,
                HintType: hint, Discount: reward.GetInt("discount"), OfferDuration: duration);
        }
    }
}
