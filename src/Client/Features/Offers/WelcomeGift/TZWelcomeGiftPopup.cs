/*
 * Builds the popup that hands out the welcome gift, and pays it when the player taps the button.
 * Build puts the basket, the tree, the amount and the button on one card. Collect credits the
 * coins and records that the gift is taken before any animation plays, and the popup closes only
 * when the coins have finished flying.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Offers;

/// <summary>Gives the player the welcome gift: a basket of coins under an apple tree.</summary>
public sealed class TZWelcomeGiftPopup : Popup
{
    const string WELCOME_GIFT_SOURCE = "Welcome Gift";
    const float Height = 560;

    SceneObject basket = null!;
    PushButton collectButton = null!;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "welcome_gift_upper", "WELCOME GIFT", Tone.Alert);
        var showcase = Showcase.AddTo(card, Sky.Gold, OfferArt.GiftBasket, Height);
        basket = showcase.Hero;
        basket.Size = new(330);
        basket.Position = new(120, -108);
        new SceneObject("Tree", showcase.Object) { SiblingIndex = basket.SiblingIndex }.Fill()
            .Add(new Painting(PaintTree, margin: 30, state: "welcome tree"));

        // The 300 is part of the text, while the amount beside it comes from GiftReward, so the
        // two have to change together.
        card.Coins(out var coinAmtText)
            .Text(out _, "welcome_gift_subtitle", "Enjoy 300 FREE coins\non us!")
            .Primary(out collectButton, "collect_upper", "COLLECT", Collect);
        coinAmtText.Text = Goods.Write(TZWelcomeGiftManager.GiftReward);
    });

    protected override void OnEnable() => Sound.Play("OfferGift");

    static void PaintTree(SKCanvas canvas, Look look, SKRect box) =>
        GreatTree.Paint(canvas, look, default, box.At(0.4f, 0.9f), box.Height * 0.84f);

    void Collect()
    {
        // The popup stays open during the animation, so without this a second tap could credit the
        // gift again.
        collectButton.IsInteractable = false;
        CurrencyController.CreditBeforeShow(TZWelcomeGiftManager.GiftReward, WELCOME_GIFT_SOURCE);
        TZWelcomeGiftManager.GiftCollected();

        Showcase.Cheer(basket);
        CoinGrid.Play(Object, TZWelcomeGiftManager.GiftReward, from: basket, then: Close);
    }
}
