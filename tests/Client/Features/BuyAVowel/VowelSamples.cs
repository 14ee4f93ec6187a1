using Glyphora.Client.Features.BuyAVowel;

namespace Glyphora.Client.Tests;

sealed class VowelSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZBuyAVowelEventPopup>() with { IsEnglishOnly = true },
        Sample.Of<TZBuyAVowelFTUXPopup>() with { IsEnglishOnly = true, Before = ShowButton },
    ];

    static void ShowButton()
    {
        var button = Stage.Current.Scenes.FindAll<PushButton>(evenInactive: true)
            .Single(found => found.Object.Name == nameof(LevelEntry.VowelSale));
        (button.Object.IsOn, button.Picture, button.Text) = (true, "coin", "350");
    }
}
