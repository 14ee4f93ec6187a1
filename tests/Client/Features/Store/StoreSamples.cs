using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

sealed class StoreSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sheet("id_hints_bundle_2"),
        Sheet("id_removeAds3"),
        Sheet("id_golden_ticket_subscription", new(TrialDays: 3, PeriodDays: 7)),
        Sample.Of<BillingTicketsSheet>(list => list.Setup(
            [Ticket("golden_annual"), Ticket("silver_ticket", cancelled: DateTimeCheat.ServerNow)], _ => { })),
    ];

    static Sample Sheet(string id, TicketTerms? ticket = null) =>
        Sample.Of<BillingSheet>(sheet => sheet.Setup(PurchaseModel.Of(id)!, ticket, _ => { }));

    static Payment Ticket(string sku, DateTime? cancelled = null) => new()
    {
        Sku = sku, Time = DateTimeCheat.ServerNow, Ticket = TicketTerms.For(sku, []), CancelledAt = cancelled,
    };
}
