namespace Glyphora.Client.Features.Store;

/// <summary>Asks on behalf of the billing whether the player buys these goods at this price.</summary>
public sealed class BillingSheet : Popup
{
    Flow goods = null!;
    Label name = null!, price = null!, terms = null!;
    Action<bool>? answer;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "billing_title_upper", "CHECKOUT")
        .Row(row => goods = row, gap: 0)
        .Heading(out name)
        .Number(out price)
        .Text(out terms)
        .Note(out _, "billing_no_money", "No money is taken")
        .Answers(answers => answers
            .Primary(out _, "billing_buy_upper", "BUY", () => Answer(buys: true))
            .Quiet(out _, "billing_cancel_upper", "CANCEL", Close)));

    /// <param name="ticket">Null for a package.</param>
    /// <param name="answered">Called once, with whether the player buys.</param>
    public void Setup(PurchaseModel package, TicketTerms? ticket, Action<bool> answered)
    {
        answer = answered;
        var content = Goods.In(package);
        foreach (var thing in content)
            goods.Prize(out _, thing.Picture, thing.Text, size: content.Count > 4 ? 110 : 140);

        var (picture, title) = PackageNames.Of(package.Id);
        if (ticket != null)
            goods.Own("Ticket", new(340, 210), place => place.Pin("Picture", default, new(360)).Draw(picture));
        else if (content.Count == 0)
            goods.Art(out _, picture, height: 200);
        name.Text = title;
        name.Object.IsOn = content.Count == 0 || PackagesManager.IsNonConsumable(package);
        price.Text = package.LocalPrice;
        terms.Text = ticket == null ? "" : Terms(ticket);
        terms.Object.IsOn = ticket != null;
    }

    public override void Close() => Answer(buys: false);

    /// <summary>Closes the sheet without an answer, because another purchase has taken its place.</summary>
    public void Withdraw()
    {
        answer = null;
        base.Close();
    }

    /// <summary>Answers no if the sheet has closed in any other way.</summary>
    protected override void OnDisable()
    {
        answer?.Invoke(false);
        answer = null;
    }

    static string Terms(TicketTerms ticket)
    {
        var period = ticket.IsAnnual
            ? Texts.Say("billing_yearly", "Every year, until you cancel.")
            : Texts.Say("billing_weekly", "Every week, until you cancel.");
        var trial = string.Format(Texts.Say("billing_trial", "The first {0} days are free."), ticket.TrialDays);
        return ticket.TrialDays == 0 ? period : $"{period}\n{trial}";
    }

    void Answer(bool buys)
    {
        var waiting = answer;
        Withdraw();
        waiting?.Invoke(buys);
    }
}
