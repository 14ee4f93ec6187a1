/*
 * Presents the three-package sale in a popup, on the lobby medal and in store cells, all reading
 * the state of one handler. The popup first builds an empty row below the showcase, then its setup
 * asks the handler for the packages still on sale and adds a crate and a column for each. Titles,
 * discounts and crate pictures come from the store cell's description, so popup and store agree.
 * The medal and the cells take their visibility and clocks from the handler.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using Handler = Glyphora.Client.Features.Offers.TrifoldSaleOffersHandler;

namespace Glyphora.Client.Features.Offers;

/// <summary>Three crates side by side, each fuller than the last. Below each is what it holds, and its price.</summary>
public sealed class TrifoldSaleOffersPopup : OfferPopup
{
    /// <summary>
    /// Three columns with two gaps take 3 * 280 + 2 * 20 = 880 of the card's width.
    /// </summary>
    const float Width = 1000, ColumnWidth = 280, Gap = 20;

    /// <summary>
    /// Assigned while the card is built, so that must have happened before any offer is added.
    /// </summary>
    Flow columns = null!;

    /// <summary>
    /// The handler can't be null in the second branch, since a missing handler already counts as
    /// over.
    /// </summary>
    protected override TimeSpan TimeLeft => IsOver ? TimeSpan.Zero : Handler.Instance!.GetTimeLeft();

    protected override bool IsOver => Handler.Instance?.IsEventValid() != true;

    public override void Build(Ui ui) => ui.Card(width: Width, content: card =>
        AddShowcase(Head(card, "trifold_upper", "TRIPLE SALE"), Sky.Sunset, height: 380)
            .Row(row => columns = row, Gap)
            .Note(out _, text: $"{Texts.Say("trifold_body_ln1", "Don't miss these incredible offers!")}\n" +
                Texts.Say("trifold_body_ln2", "Limited time only!")));

    protected override void Setup()
    {
        if (Handler.Instance == null)
        {
            Log.Warning("TrifoldSaleOffersHandler doesn't exist when showing popup.");
            return;
        }

        // This also clears the purchase counts of an earlier sale. Packages bought in this sale
        // are left out, so there may be fewer than three.
        var offers = Handler.GetPurchasePackages();
        // Centres the crates for any count: three stand at -300, 0 and 300, two at -150 and 150.
        // The step equals a column and its gap, which keeps each crate above its column.
        foreach (var (index, offer) in offers.Index())
            AddOffer(offer, x: (index - (offers.Count - 1) / 2f) * (ColumnWidth + Gap));
    }

    protected override string TimerText(TimeSpan left) =>
        $"{Texts.Say("expires_proper", "Expires")} {OfferWords.DaysHoursMinutes(left)}";

    static void PaintInset(SKCanvas canvas, Look look, SKRect box)
    {
        using var place = Shapes.Rounded(box, look.Skin.Corners.Row);
        Surfaces.Inset(canvas, look, place);
    }

    void AddOffer(PurchaseModel offer, float x)
    {
        var (title, discount, picture) = TZStoreItem_TrifoldOffer.Describe(offer);
        // Scales 1, 2 and 3 give 234, 268 and 302. Adding half the size to the height puts the
        // bottom edge of every crate at -158, so that they stand on one line.
        var size = 200 + 34 * offer.PurchaseScale;
        var crate = new SceneObject("Crate", Showcase.Hero) { Position = new(x, size / 2f - 158), Size = new(size) };
        crate.Add(new Artwork { Name = picture });

        columns.Column(width: ColumnWidth, gap: 8, content: column =>
        {
            column.Place.Name = offer.Id;
            column.Place.Add(new Painting(PaintInset, margin: 4, state: "trifold"));
            column.Layout.Padding = new(14, 20, 14, 22);
            column.Own("Title", new(0, 50), place => place.Add(
                new Label(title, Theme.Skin.Heading with { Size = 34 }) { Wraps = false, SmallestFit = 0.6f }));
            foreach (var goods in Goods.In(offer))
                column.Own(goods.Key, new(200, 62), line => AddGoods(line, goods));
            column.Space(26);

            var buy = AddBuy(column, from: crate);
            buy.Package = offer;
            buy.Object.Name = $"Buy{offer.PurchaseScale}";
            buy.Object.Size = new(ColumnWidth - 32, 108);
            buy.Button.TextSize = 52;
            buy.Object.Tag(discount).Object.Y = 8;
        });

        static void AddGoods(SceneObject line, Goods goods)
        {
            new SceneObject("Picture", line) { X = -66, Size = new(60) }.Add(new Artwork { Name = goods.Picture });
            new SceneObject("Amount", line).Fill(left: 80).Add(
                new Label(goods.Text, Theme.Skin.Heading with { Size = 48, Anchor = Side.Left }) { Wraps = false });
        }
    }
}

public sealed class TrifoldSaleOffersSaleButton : LimitedTimeSaleFeatureButton
{
    public override string Picture => OfferArt.Crates;

    public override bool IsAvailable => Handler.Instance?.IsEventValid() == true;

    /// <summary>
    /// Without a handler the time is below zero, which the medal's choice of offers rules out.
    /// </summary>
    public override TimeSpan GetOfferTimeLeft() => Handler.Instance?.GetTimeLeft() ?? TimeSpan.MinValue;

    public override void OnClick(LobbySpot spot) => Open<TrifoldSaleOffersPopup>(
        spot, TrackerPurchasePoints.Trifold_Sale_Offers_Level_Home,
        TrackerPurchasePoints.Trifold_Sale_Offers_Level_Complete);
}

/// <summary>The store's cell for one of the three packages. It shows until that is bought.</summary>
public sealed class TZStoreItem_TrifoldOffer : OfferCell
{
    /// <summary>
    /// The check of the list has to stay, because the handler counts purchases of an unknown id as
    /// those of the third package.
    /// </summary>
    public override bool ItemCanShow =>
        Handler.Instance?.IsEventValid() == true && Handler.PackageIds.Contains(PackID) && Handler.IsOnSale(PackID);

    public override string Picture => OfferArt.Crates;

    /// <summary>
    /// Any scale other than 2 or 3 gets the smallest offer's words. The discounts are fixed texts,
    /// so a change of prices doesn't alter them.
    /// </summary>
    internal static (string Title, string Discount, string Picture) Describe(PurchaseModel offer) =>
        offer.PurchaseScale switch
        {
            3 => (Texts.Say("trifold_iap_3", "COLOSSAL SALE"), "50%", OfferArt.Crate(2)),
            2 => (Texts.Say("trifold_iap_2", "GIANT SALE"), "35%", OfferArt.Crate(1)),
            _ => (Texts.Say("trifold_iap_1", "BIG SALE"), "25%", OfferArt.Crate(0)),
        };

    protected override CellFace Build(SceneObject place)
    {
        var face = base.Build(place);
        Card.AddCountdown(() => Handler.Instance?.GetTimeLeft() ?? default).Wording = OfferWords.DaysHoursMinutes;
        return face;
    }

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        // Goes first, so that the title, tag and picture set below have the last word.
        base.Fill(pack, rank);
        var (title, discount, picture) = Describe(pack);
        Card.Title.Text = title;
        Card.Tag = discount;
        Card.ShowPicture(picture);
    }
}
