/*
 * Shows the running tickets and lets the player cancel each one. Build has to run before Setup,
 * because it creates the column and the empty note that Setup fills or hides. Setup adds a row for
 * each payment, and the row's button hands that payment to the caller's callback, which does the
 * actual cancelling.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>The billing's list of the tickets that run, each with a button to cancel it.</summary>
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
        // Needs a payment with terms, so a package's payment would throw here. A running ticket is
        // measured from now, a cancelled one from its cancellation, which keeps its end fixed.
        // With 3 free days, weeks of 7 and now at day 12, the period ends on day 17, so 5 days are
        // left.
        var end = ticket.Ticket!.EndOfPeriod(ticket.Time, ticket.CancelledAt ?? DateTimeCheat.ServerNow);
        var words = ticket.CancelledAt == null
            ? Texts.Say("billing_renews", "Renews in {0}")
            : Texts.Say("billing_ends", "Cancelled. Ends in {0}");
        return string.Format(words, Countdown.Say(end - DateTimeCheat.ServerNow));
    }

    void Add(Payment ticket, Action<Payment> cancel)
    {
        var (picture, name) = PackageNames.Of(ticket.Sku);
        // The row's lambda fills both of these, and it must have run by the time Row returns,
        // because the button is used right after it.
        Label status = null!;
        PushButton button = null!;
        list.Row(height: 176, gap: 18, content: row =>
        {
            row.Place.Add(new Painting((canvas, look, box) => Row.Plate(canvas, look, box), 24, "ticket"));
            row.Art(out _, picture, height: 168)
                .Column(gap: 0, width: 330, content: words => words
                    .Write(out _, "", name, Theme.Skin.Heading with { Anchor = Side.Left })
                    .Write(out status, "", Status(ticket), Theme.Skin.Note with { Anchor = Side.Left }))
                .Push(out button, Tone.Quiet, "billing_unsubscribe_upper", "CANCEL", Cancel, width: 230, textSize: 38);
        });
        button.IsInteractable = ticket.CancelledAt == null;

        void Cancel()
        {
            // The callback comes first, because Status then reads CancelledAt from the same
            // payment and shows what the callback has set.
            cancel(ticket);
            status.Text = Status(ticket);
            button.IsInteractable = false;
        }
    }
}
