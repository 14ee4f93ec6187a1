using Glyphora.Client.Features.Tickets;
using static Glyphora.Client.Features.Tickets.SubScriptionType;

namespace Glyphora.Client.Tests;

sealed class TicketSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Of(GOLDEN_TICKET, () => SubscriptionHandler.Instance.AppStoreHackVersion = 1),
        Of(GOLDEN_ANNUAL_TICKET),
        Of(SILVER_TICKET),
        Of(GOLDEN_TICKET, () => TicketFixture.Give()),
        Of(GOLDEN_TICKET, () => TicketFixture.Give(isCollected: true)),
    ];

    static Sample Of(SubScriptionType kind, Action? before = null) =>
        Sample.Of<TZSubscriptionPopup>(popup => popup.SubPackage = kind) with
        {
            Before = () =>
            {
                _ = TicketFixture.Tickets;
                before?.Invoke();
            },
        };
}
