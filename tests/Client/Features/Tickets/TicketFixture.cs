using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Tests;

static class TicketFixture
{
    public static TZSubscriptionManager Tickets =>
        TZSubscriptionManager.Instance ?? new SceneObject("Tickets").Add<TZSubscriptionManager>();

    /// <summary>A ticket that runs for a week from now, without billing or server.</summary>
    public static void Give(
        SubScriptionType type = SubScriptionType.GOLDEN_TICKET, float multiplier = 2, bool isCollected = false)
    {
        _ = Tickets;
        var (kind, now) = (SubscriptionHandler.Instance.GetSubscriptionData(type)!, ServerHandler.UnixServerTime);
        kind.PointsMult = multiplier;
        kind.SubModel = new()
        {
            PackageName = kind.Sku, ExpireAt = now + 7 * 86_400, CollectedAt = isCollected ? now : 0,
        };
    }
}
