using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Offers the FOMO pack, below an hourglass on a pile of coins. The offer's time starts when the player first sees it.
/// </summary>
public sealed class TZFOMOSalePopup : CoinOfferPopup
{
    protected override TimeSpan TimeLeft => Handler?.TimeRemaining ?? TimeSpan.Zero;

    protected override TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.FOMO;

    static FOMOPackEventHandler? Handler => FOMOPackEventHandler.Instance;

    public override void Build(Ui ui) => ui.Card(card => AddDeal(
        AddShowcase(Head(card, "fomo_pack_upper", "ONE-TIME OFFER"), Sky.Dusk, OfferArt.Hourglass),
        pitch => pitch.Text(out _, "fomo_pack_body", "Yours until the sand runs out!")));

    protected override void Setup()
    {
        Handler?.SetTimeShown();
        var pack = Handler?.PurchaseModel;
        Show(pack, coins: Goods.Write(pack?.GetReward(Meta.FOMOCurrencyType) ?? 0));
    }

    protected override string TimerText(TimeSpan left) => OfferWords.LimitedTime(left);
}
