using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

sealed class ChestSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZDailyChestRewardPopup>(popup => popup.Setup(
            new(App.GetGameEcon().DCRChestEcon[2], Before: 14, After: 15, GiftReveal.ShowCollected(Treasure)),
            skip: true, then: () => { })),
    ];

    static GiftReward[] Treasure =>
    [
        new(GiftRewardType.COINS, 250), new(GiftRewardType.COLLECTABLE_CARD, 2, KLVPetsManager.GetPet(0)),
        new(GiftRewardType.HINTS_A, 2),
    ];
}
