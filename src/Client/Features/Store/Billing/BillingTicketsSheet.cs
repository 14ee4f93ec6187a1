namespace Glyphora.Client.Features.Store;

/// <summary>The billing's list of the tickets that run, each with the way to end it.</summary>
public sealed class BillingTicketsSheet : Popup
{
    Flow list = null!;
    Label none = null!;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "billing_tickets_upper", "YOUR TICKETS")
        .Close(out _, Close)
        .Column(column => list = column)
        .Text(out none, "billing_no_tickets", "No ticket is running.")
        .Note(out _, "billing_no_money", "No money is taken"));

    public void Setup(IEnumerable<Payment> tickets, Action<Payment> cancel)
    {
        foreach (var ticket in tickets)
        {
            none.Object.IsOn = false;
            Add(ticket, cancel);
        }
    }

    static string Status(Payment ticket)
    {
        var end = ticket.Ticket!.EndOfPeriod(ticket.Time, ticket.CancelledAt ?? ServerHandler.ServerTime);
        var words = ticket.CancelledAt == null
            ? Texts.Say("billing_renews", "Renews in {0}")
            : Texts.Say("billing_ends", "Cancelled. Ends in {0}");
        return string.Format(words, Countdown.Say(end - ServerHandler.ServerTime));
    }

    void Add(Payment ticket, Action<Payment> cancel)
    {
        var (picture, name) = BillingSheet.Naming(ticket.Sku);
        Label status = null!;
        PushButton button = null!;
        list.Row(row => row
            .Art(out _, picture, height: 120)
            .Column(words => words.Text(out _, "", name).Note(out status, "", Status(ticket)), gap: 0, width: 340)
            .Push(out button, Tone.Quiet, "billing_unsubscribe_upper", "CANCEL", Cancel, width: 270, textSize: 40));
        button.IsInteractable = ticket.CancelledAt == null;

        void Cancel()
        {
            cancel(ticket);
            (status.Text, button.IsInteractable) = (Status(ticket), false);
        }
    }
}
