/*
 * Shows the starter pack in three places: a popup, a sale button and a cell in the store. All of
 * them ask the current handler for its state and time left, and keep none of their own, so they
 * agree on when the offer is over. Each also copes with there being no handler yet.
 */
using Glyphora.Client.Features.Store;
using Handler = Glyphora.Client.Features.Offers.TokenizedStarterPackHandler;

namespace Glyphora.Client.Features.Offers;

/// <summary>Offers the starter pack of coins and tokens, below an open crate.</summary>
public sealed class TokenizedStarterPackPopup : OfferPopup
{
    /// <summary>
    /// Build sets this and the button, and Setup fills them, so Build has to run first.
    /// </summary>
    Flow goods = null!;
    BuyButton purchaseButton = null!;

    protected override TimeSpan TimeLeft => Handler.Instance?.TimeRemaining ?? TimeSpan.Zero;

    /// <summary>
    /// True without a handler too, and once the pack is bought, has run out or has no package.
    /// </summary>
    protected override bool IsOver => Handler.Instance is not { IsAvailable: true };

    public override void Build(Ui ui) => ui.Card(card => purchaseButton = AddBuy(
        AddShowcase(Head(card, "starter_pack_upper", "STARTER PACK"), Sky.Gold, OfferArt.TokenCrate)
            .Row(row => goods = row, gap: 16)
            .Text(out _, "token_pack_body", "Coins and every kind of hint, in one crate!")));

    protected override void Setup()
    {
        // The value of the inner assignment is the button's new package, so the goods on show are
        // read from the very model that the button sells.
        if (Handler.Instance == null)
            Log.Warning("TokenizedStarterPackHandler doesn't exist when showing popup.");
        else if (Handler.GetPackage() is { } package)
            goods.ShowGoods(Goods.In(purchaseButton.Package = new(package)));
    }

    protected override string TimerText(TimeSpan left) => OfferWords.DaysHoursMinutes(left);
}

public sealed class TokenizedStarterPackSaleButton : LimitedTimeSaleFeatureButton
{
    public override string Picture => OfferArt.TokenCrate;

    public override bool IsAvailable => Handler.Instance is { IsAvailable: true };

    /// <summary>
    /// IsAvailable comes first and proves that there is a handler. Otherwise the result is less
    /// than any real time left, even that of an offer that has just run out.
    /// </summary>
    public override TimeSpan GetOfferTimeLeft() => IsAvailable ? Handler.Instance!.TimeRemaining : TimeSpan.MinValue;

    public override void OnClick(LobbySpot spot) => Open<TokenizedStarterPackPopup>(
        spot, TrackerPurchasePoints.Tokenized_Starter_Button_Home,
        TrackerPurchasePoints.Tokenized_Starter_Button_Level_Complete);
}

/// <summary>
/// The pack's cell in the store. Each of the four packages has one, and only the one with the tuning's price shows.
/// </summary>
public sealed class TZStoreItem_TokenizedStarterPack : OfferCell
{
    public override bool ItemCanShow => Handler.Instance is { IsAvailable: true } && PackID == Handler.GetPackageID();

    public override string Picture => OfferArt.TokenCrate;

    protected override CellFace Build(SceneObject place)
    {
        var face = base.Build(place);
        Card.Title.Text = Texts.Say("starter_pack_upper", "STARTER PACK");
        Card.ShowPicture(Picture);
        // Passed as a function, so that the time is worked out anew at each call; it gives zero if
        // the handler is gone.
        Card.AddCountdown(() => Handler.Instance?.TimeRemaining ?? default).Wording = OfferWords.DaysHoursMinutes;
        return face;
    }
}
