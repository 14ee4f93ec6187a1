using Glyphora.Client.Features.Links;

namespace Glyphora.Client.Tests;

sealed class LinkSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<LinkMessagePopup>(popup => SetUp(popup, "link_unchecked", TZMessagePopup.Gift)),
        Sample.Of<LinkMessagePopup>(popup => SetUp(popup, "link_gone", TZMessagePopup.OpenedGift)),
    ];

    static void SetUp(LinkMessagePopup popup, string message, string picture)
    {
        popup.SetupMessage(
            Localization.Localize("link_gift_upper", ""), Localization.Localize(message, ""), [true, false],
            [Localization.Localize("ok_upper", ""), ""]);
        popup.Picture = picture;
    }
}
