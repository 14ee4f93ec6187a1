/*
 * Builds the store cell for one kind of ticket. Build lays out the card with its benefit lines and
 * puts a TZSubscriptionButton on the price, to which HandleConnectionClick passes its result. Fill
 * writes the texts that depend on the ticket's settings and refreshes the button. ItemCanShow lets
 * the cell appear for a ticket that is running or, by IsForSale, can be bought.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

/// <summary>
/// Sells a kind of ticket in the store, and lists what it brings every day. A tap opens the ticket's popup.
/// </summary>
public sealed class GoldenTicketStoreItem(SubScriptionType subPackage) : OfferCell
{
    const float LinesLeft = 470, LinesY = 42, Pitch = 52;

    TZSubscriptionButton subButtonComponent = null!;
    Label coinsPerDayText = null!;
    Label? applesText;

    public override string Picture => "ticket/gold";

    public override bool ItemCanShow => TZSubscriptionManager.Instance != null && Meta.SupportsSubscriptions &&
        (IsSubscriptionActived(subPackage) || IsForSale); // its owner sees here when the next reward comes

    /// <summary>
    /// The arms are tried in order. When only one ticket is sold, a running golden or silver ticket
    /// takes all kinds off sale, the annual one included. Otherwise the annual ticket is for sale
    /// without further conditions, while the others must be unlocked and not running. The last arm
    /// reads the button, so Build must have run before.
    /// </summary>
    bool IsForSale => subPackage switch
    {
        _ when TZSubscriptionButton.SellsOneTicket =>
            !IsSubscriptionActived(GOLDEN_TICKET) && !IsSubscriptionActived(SILVER_TICKET),
        GOLDEN_ANNUAL_TICKET => true,
        _ => !subButtonComponent.IsSubActive && SubUnlocked(subPackage),
    };

    public override void HandleConnectionClick(bool result) => subButtonComponent.OnClickButton(result);

    protected override CellFace Build(SceneObject place)
    {
        base.Build(place);
        Card.Title.Text = subPackage.Title;
        Card.Price.Object.Width = 440;
        Card.Price.TextSize = 48;
        Card.ShowHero(subPackage, (canvas, _, box) => subPackage.Foil.PaintTilted(canvas, box.Centre, box.Width));
        // A golden ticket gets three lines, at 42 + 52 = 94, at 42 and at -10; another kind has
        // just this one, at 42.
        coinsPerDayText = AddLine(subPackage.Daily.Picture, subPackage.IsGolden ? Pitch : 0);
        if (subPackage.IsGolden)
        {
            applesText = AddLine("apple", 0);
            AddLine("light-bulb", -Pitch).Text = Texts.Say("gt_store_benefits_hint", "FREE Daily Hint");
        }

        subButtonComponent = Card.Price.Object.Add(
            new TZSubscriptionButton(Card.Price, subPackage) { Location = SubButtonLocation.coinStore });
        return Card;
    }

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        coinsPerDayText.Text = subPackage.SayDaily("gt_store_benefits_coins", "{0} Daily Coins");
        // Null for a ticket that isn't golden; the assignment is skipped then.
        applesText?.Text = subPackage.Multiplier;
        subButtonComponent.UpdateUI();
    }

    Label AddLine(string picture, float y)
    {
        var line = new SceneObject("Benefit", Card.Card)
        {
            Anchor = new(0, 0.5f), Position = new(LinesLeft, LinesY + y), Size = new(48),
        };
        line.Add(new Artwork { Name = picture });
        // The text stays on one line, since the next benefit follows only 52 below.
        return new SceneObject("Text", line) { Pivot = new(0, 0.5f), X = 44, Size = new(460, Pitch) }
            .Add(new Label("", Theme.Skin.Heading with { Size = 38, Anchor = Side.Left }) { Wraps = false });
    }
}
