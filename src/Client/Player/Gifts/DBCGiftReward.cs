namespace Glyphora.Client;

/// <summary>One reward of the daily bonus calendar.</summary>
/// <param name="Discount">A hint offer takes so many percent off, for so many minutes.</param>
/// <param name="PetCardId">The pet that pet cards are for.</param>
public sealed record DBCGiftReward(
    GiftRewardType RewardType = GiftRewardType.COINS,
    int Amount = 0,
    TokenHintType HintType = 0,
    int Discount = 0,
    int OfferDuration = 0,
    int PetCardId = 0);
