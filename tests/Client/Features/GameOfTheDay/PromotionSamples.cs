using Glyphora.Client.Features.GameOfTheDay;

namespace Glyphora.Client.Tests;

sealed class PromotionSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<GameOfTheDayWindowUGUI>(popup => popup.Show("Ushermoor",
            ImageLoadingController.GetTexture2D(Path.Combine(Assets.Folder, "content/network_games/ushermoor.webp")))),
    ];
}
