namespace Glyphora.Client;

/// <summary>One reward of the daily bonus calendar.</summary>
/// <param name="Discount">
/// For a hint offer: the discount in percent. The next number is its duration in minutes.
/// </param>
/// <param name="PetCardId">The pet to which the cards belong.</param>
public sealed record DBCGiftReward(
    GiftRewardType RewardType = GiftRewardType.COINS,
    int Amount = 0,
    TokenHintType HintType = 0,
    int Discount = 0,
    int OfferDuration = 0,
    int PetCardId = 0);
