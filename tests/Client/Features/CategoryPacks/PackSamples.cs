using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

sealed class PackSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples => new[]
    {
        Sample.Of<CategoryPacksScreenMain>(),
        Sample.Of<CategoryPackPurchasePopup>(popup => popup.Show(25)),
        Sample.Of<CategoryPackCompletionRewardPopup>(
            popup => popup.Initialize(CategoryPackData.RewardBundleEcon[0], 2)),
    }.Select(sample => sample with { IsEnglishOnly = true, Before = OwnTwo });

    static void OwnTwo()
    {
        if (CategoryPacksManager.Instance == null)
            new SceneObject("Packs").Add<CategoryPacksManager>();
        ReadyMade.OwnPack(0, progress: 64);
        ReadyMade.OwnPack(2, progress: 12);
    }
}
