using Glyphora.Client.Features.Store;
using Manager = Glyphora.Client.Features.Offers.TZSalesUpstreamManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Offers the coins of the present tier, below a wheelbarrow that is fuller with each tier. Before a sale is gone for
/// good, the popup asks once more.
/// </summary>
public sealed class TZSalesUpstreamPopup : CoinOfferPopup
{
    SceneObject salesUI = null!, lastChanceUI = null!;
    DateTime end;

    /// <summary>Whether this is the last chance to buy. Then closing the popup ends the tier.</summary>
    public bool ShowLastChance { get; set; }

    protected override TimeSpan TimeLeft => end - DateTimeCheat.UtcNow;

    protected override bool IsOver => false;

    protected override TrackerPurchasePoints PurchasePoint => Manager.Instance?.PurchasePoint ?? default;

    public override void Close()
    {
        if (!ShowLastChance || MadePurchase)
            base.Close();
        else if (lastChanceUI.IsOn)
            CloseLastChance();
        else
            ShowLastChanceUI(true);
    }

    public override void Build(Ui ui) => ui.Card(card =>
        AddShowcase(Head(card, "upstream_sale_upper", "COIN SALE"), Sky.Deep)
            .Face(out salesUI, face => AddDeal(face))
            .Face(out lastChanceUI, face => face
                .Number(out _, Texts.Say("last_chance_upper", "LAST CHANCE!"), size: 80)
                .Text(out _, "last_chance_body", "This offer won't come back. Let it go?")
                .Answers(answers => answers
                    .Primary(out _, "no_upper", "NO", () => ShowLastChanceUI(false))
                    .Quiet(out _, "ok_upper", "OK", CloseLastChance))));

    protected override void Setup()
    {
        end = Manager.SaleEndsTime;
        Showcase.Picture = OfferArt.Barrow(Manager.CurrentTier);
        Show(Manager.GetCurrentPurchaseModel(), was: Manager.GetCurrentValueModel()?.LocalPrice ?? "");
        ShowLastChanceUI(false);
    }

    protected override string TimerText(TimeSpan left) => left.ToString(formatted: true, useCustomLabel: true);

    /// <summary>Closes the popup. It comes back only if it would open by itself now.</summary>
    protected override void OnPurchaseFailed()
    {
        base.Close();
        Manager.Instance?.TryShowPopup(ooc: false);
    }

    void ShowLastChanceUI(bool show) =>
        new[] { salesUI, lastChanceUI }.TurnTo(show ? lastChanceUI : salesUI);

    void CloseLastChance()
    {
        if (ShowLastChance)
            Manager.GoToNextSaleTier();
        ShowLastChance = false;
        Close();
    }
}
