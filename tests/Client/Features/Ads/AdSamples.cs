using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Tests;

sealed class AdSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZRewardedVideoPopup>() with { Before = () => TZRewardedVideoPopup.DailyCollected = true },
        Sample.Of<TZRewardedVideoPopup>(popup => popup.SetupState(TZRewardedVideoPopup.Reward)),
        Sample.Of<AgnosticRewardedVideoPopup>(popup => popup.InitForFeature(
            "FREE GIFT", "Watch a rewarded video to reveal this letter!", "WATCH")),
        Sample.Of<TZAdsControlPopup>() with { Before = () => AdsManager.AdsWatched = 2 },
    ];
}
