using Glyphora.Client.Features.MysteryGift;

namespace Glyphora.Client.Tests;

sealed class MysteryGiftSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZMysteryGiftPopup>() with { Seconds = 4 },
        Sample.Of<KLVMysteryGiftPopup>() with { Seconds = 4 },
        Sample.Of<MysteryGiftFlyoutMessage>(flyout => flyout.Say(
            string.Format(Texts.Say("mystery_gift_reach_level", "Reach Level {0} to receive a Mystery Gift!"), 90))),
    ];
}
