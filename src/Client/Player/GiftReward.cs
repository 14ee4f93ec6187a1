/*
 * Gives each kind of reward an explicit number, so reordering the members changes no value.
 */
namespace Glyphora.Client;

/// <summary>What a gift can hold.</summary>
public enum GiftRewardType
{
    /// <summary>
    /// As 0, this is also what default(GiftRewardType) gives.
    /// </summary>
    COINS = 0,
    PET_FOOD = 1,
    PET_COINS = 2,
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
    TOKENIZED_HINTS = 14,
    LIMITTED_TIME_HINT_OFFER = 15,
}
