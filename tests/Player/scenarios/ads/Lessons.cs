using Glyphora.Client;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Player;

static class AdsLessons
{
    [Lesson(11)]
    static void VideoButton()
    {
        App.Player.RewardVideoFtux = true;
        App.Player.SaveState();
    }

    [Lesson(22)]
    static void FreeCoins() => AdsUIController.SawFreeHint();
}
