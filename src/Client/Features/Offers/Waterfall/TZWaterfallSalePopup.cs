using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Offers the pack of the waterfall sale, below a mill wheel with falling coins. The clock starts anew with every
/// showing.
/// </summary>
public sealed class TZWaterfallSalePopup : CoinOfferPopup
{
    TrackerPurchasePoints point;
    Label descriptionTxt = null!;
    DateTime end = DateTime.MaxValue;

    protected override TimeSpan TimeLeft => end - DateTimeCheat.UtcNow;

    protected override TrackerPurchasePoints PurchasePoint => point;

    static TZWaterfallSaleManager? Manager => TZWaterfallSaleManager.Instance;

    /// <summary>Whether the product also says the whole offer in a sentence.</summary>
    static bool HasSentence => App.Game is not (GameNames.Glyphora or GameNames.Pellicot or GameNames.Thistlewane or
        GameNames.Plimsett or GameNames.Orrinsby or GameNames.Ushermoor);

    /// <param name="then">Called with whether the pack was bought, when the popup has closed.</param>
    public void Init(TrackerPurchasePoints purchasePoint, Action<bool>? then)
    {
        PurchaseProxy.CurrentPurchasePoint = point = purchasePoint;
        Get<VLMWindow>()!.ActionOnClose += () =>
        {
            if (!IsDestroyed)
                then?.Invoke(MadePurchase);
        };
    }

    public override void Build(Ui ui) => ui.Card(card =>
    {
        AddShowcase(Head(card, "waterfall_upper", "SPECIAL OFFER"), Sky.Day);
        var wheel = new SceneObject("Wheel", Showcase.Hero) { Position = new(-6, -42), Size = new(316), IsCalm = true };
        wheel.Add(new Picture(OfferArt.MillWheel));
        wheel.Add(new CRotate { Speed = 24 });
        new SceneObject("Mill", Showcase.Hero).Fill().Add(new Artwork { Name = OfferArt.Mill });
        Showcase.Pour(from: new(10, 150), direction: 0, seconds: 1.15f);
        AddDeal(card, pitch => pitch.Text(out descriptionTxt));
    });

    protected override void Setup()
    {
        end = DateTimeCheat.UtcNow.AddSeconds(Manager?.GetSecondsRemainingForOffer ?? 0);
        var pack = Manager?.PurchaseModel;
        var coins = Goods.Write(Manager?.ValueModel?.Credits ?? 0);
        Show(pack, was: Manager?.ValueModel?.LocalPrice ?? "", coins);
        descriptionTxt.Object.IsOn = HasSentence;
        descriptionTxt.Text =
            string.Format(Texts.Say("#_coins_for_n_only_#", "{0} Coins for\nOnly {1}"), coins, pack?.LocalPrice);
    }
}
