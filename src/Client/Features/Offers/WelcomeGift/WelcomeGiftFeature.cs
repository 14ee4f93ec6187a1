/*
 * Hooks the welcome gift into the game: its manager, its basket picture and its turn among the
 * popups that open by themselves.
 */
namespace Glyphora.Client.Features.Offers;

/// <summary>The welcome gift: coins for new players.</summary>
public sealed class WelcomeGiftFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        AddManager<TZWelcomeGiftManager>();
        Painters.Pictures.Add(OfferArt.GiftBasket, OfferArt.PaintGiftBasket);
        AutoPopups.Add(PopupStep.WelcomeGift, () => TZWelcomeGiftManager.Instance?.ShowWelcomeGiftPopup() == true);
    }
}
