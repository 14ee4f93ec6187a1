/*
 * Lists what BundleOnSale.All holds, with goods, prices and a buy button for each bundle. Build
 * lays out the card and keeps its face in packContainer, which Setup then fills, so Build has to
 * run first. Setup also reports the showing to LimitedTimeBundlesManager, whose counters decide
 * when the popup is due again. When the goods arrive the popup closes itself, and Close goes on to
 * the letters if something was bought.
 */
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>Offers the bundles that are on sale, below a picture of a picnic hamper.</summary>
public sealed class LimitedTimeBundlesPopup : OfferPopup
{
    Flow packContainer = null!;

    protected override TimeSpan TimeLeft => BundleOnSale.TimeLeft;

    protected override float SecondsForEach => 2;

    protected override float Afterglow => 0.5f;

    protected override TrackerPurchasePoints PurchasePoint =>
        TrackerPurchasePoints.Limited_Time_Bundle_Interstitial_Popup;

    public override void Build(Ui ui) => ui.Card(card =>
        AddShowcase(Head(card, "", BundleOnSale.All.LastOrDefault()?.Title ?? ""), Sky.Lilac, OfferArt.Hamper)
            .Heading(out _, text: BundleOnSale.Header)
            .Face(out _, face => packContainer = face));

    public override void Close()
    {
        base.Close();
        if (MadePurchase)
            WonLetters.OfPurchase.Show();
    }

    protected override void Setup()
    {
        // Sets the levels since the last popup to 0 and counts this showing.
        // ShouldShowBundlesPopup reads both, so without this call the popup could stay due.
        LimitedTimeBundlesManager.Instance?.OnPopupShown();
        var bundles = BundleOnSale.All;
        foreach (var bundle in bundles)
        {
            // A single bundle's title already stands in the head, since Build takes it from the
            // last bundle.
            if (bundles.Count > 1)
                packContainer.Heading(out _, text: bundle.Title);
            AddBundle(bundle);
        }
    }

    protected override string TimerText(TimeSpan left) => Countdown.FormatTimeRemaining(left);

    protected override void OnGoodsArrived() => Close();

    void AddBundle(BundleOnSale bundle)
    {
        packContainer.Row(row => row.ShowGoods(bundle.Content), gap: 16);
        if (bundle.ValuePrice != "")
            packContainer.Put("Old price", 0, OldPrice.Height).Add(new OldPrice { Text = bundle.ValuePrice });

        var buy = AddBuy(packContainer);
        buy.Package = bundle.Purchase;
        if (bundle.Extra != "")
            buy.Object.Tag(bundle.Extra, x: 250);
        if (bundle.Limit != "")
            packContainer.Note(out _, text: bundle.Limit);
    }
}
