using Glyphora.Client.Features.CategoryPacks;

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
        App.Player.Properties.CategoryPacksProgress[0] = 64;
        App.Player.Properties.CategoryPacksProgress[2] = 12;
    }
}
