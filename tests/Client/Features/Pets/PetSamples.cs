using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Pets.KLVPetName;
using static Glyphora.Client.Tests.PetFixture;

namespace Glyphora.Client.Tests;

sealed class PetSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<KLVPetUnlockedPopup>(popup => popup.Setup(Give(HUSKY, level: 0, cards: 2))),
        Sample.Of<KLVPetsFtuxPopup>(popup => popup.SetupFtux([Give(GOLDIE)])),
        Sample.Of<TZStore_KLVPets>() with { Before = () => InAppPurchasesManager.Instance.Init("key") },
        Sample.Of<KLVPetsFeedFoodPopup>() with
        {
            Before = () => _ = (Give(GOLDIE, 3, cards: 5), Give(PERSIA, 1, cards: 3), Give(ZAVE, 10), Give(SIMON, 2)),
        },
    ];
}
