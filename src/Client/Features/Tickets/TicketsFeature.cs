/*
 * Connects tickets to the rest of the client: the manager, store cells, package names, the
 * automatic reward popup, facts and user reports. Register sets all this up, mostly as callbacks
 * that run later and then ask the subscription handler for the current state. Describe reduces a
 * subscription to one word, which both the facts and the reports build on.
 */
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

/// <summary>Tickets pay a reward every day for as long as they run. The golden ones also multiply the apples.</summary>
public sealed class TicketsFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsSubscriptions;

    static SubscriptionHandler Handler => SubscriptionHandler.Instance;

    protected override void Register()
    {
        AddManager<TZSubscriptionManager>();
        StoreCells.Add("id_golden_ticket_subscription", () => new GoldenTicketStoreItem(GOLDEN_TICKET));
        StoreCells.Add("id_golden_annual_subscription", () => new GoldenTicketStoreItem(GOLDEN_ANNUAL_TICKET));
        StoreCells.Add("id_silver_ticket_subscription", () => new GoldenTicketStoreItem(SILVER_TICKET));
        // The names are given as functions, so each text is looked up when it is needed and not at
        // registration.
        PackageNames.Add("annual", "ticket/gold", () => Texts.Say("billing_annual", "Golden Year"));
        PackageNames.Add("golden", "ticket/gold", () => Texts.Say("billing_golden", "Golden Ticket"));
        PackageNames.Add("silver_ticket", "ticket/silver", () => Texts.Say("billing_silver", "Silver Ticket"));
        AutoPopups.Add(PopupStep.SubscriptionReward, ShowIfDue);
        Reports.Current.OnReportingUser.Add(Report);

        // Single throws unless exactly one kind has this server key, so the name must be a known
        // one.
        Facts.Tell("ticket", name => Describe(Handler.AllSubscriptionData.Single(kind => kind.ServerDataKey == name)));
        Facts.Tell("tickets bought", () => Handler.AllNumSubscriptionsPurchased);
    }

    /// <summary>
    /// Returns true only if it has asked for the popup. Without a due reward or a window manager,
    /// or with the popup already in the queue, it returns false. It passes no kind, because Init
    /// finds the due ticket itself.
    /// </summary>
    static bool ShowIfDue()
    {
        if (!Kinds.Any(CanCollectSubscription) || TZWindowManager.Instance is not { } windows ||
            windows.IsWindowInQueue<TZSubscriptionPopup>() != null)
            return false;

        windows.ShowUGUIMonolith<TZSubscriptionPopup>();
        return true;
    }

    /// <summary>
    /// The order of the cases matters: a trial that has run out counts as "expired", since activity
    /// is checked before the trial flag.
    /// </summary>
    static string Describe(SubscriptionData kind) => kind.SubModel switch
    {
        null => "none",
        { IsActive: false } => "expired",
        var record => record.Trial ? "trial" : "paid",
    };

    /// <summary>
    /// Adds the ticket entries to the user's report, or nothing at all while there is no handler.
    /// </summary>
    static void Report(Dictionary<string, object?> user)
    {
        if (!SubscriptionHandler.InstanceExists)
            return;

        var golden = Handler.GetSubscriptionData(GOLDEN_TICKET)!;
        foreach (var (index, point) in golden.PricePoints.Index())
        {
            // The first price point has no number and the next ones count from 2: "Golden Ticket
            // Sub", "Golden Ticket Sub2", "Golden Ticket Sub3".
            var number = index == 0 ? "" : $"{index + 1}";
            var runs = Handler.IsCurrentGoldenSubActive(point.Sku);
            Add($"Golden Ticket Sub{number}", runs, golden.NumPurchases(point.Key));
            // The trial is reported for the current price point alone, so the other points have no
            // such entry.
            if (point == golden.CurrentPoint)
                user[$"Golden Ticket Trial{number}"] = Trial(golden, Handler.IsCurrentGoldenSubTrialActive(point.Sku));
        }

        var silver = Handler.GetSubscriptionData(SILVER_TICKET)!;
        var annual = Handler.GetSubscriptionData(GOLDEN_ANNUAL_TICKET)!;
        // Active means paid here. During a trial this entry is false, and the trial entry below
        // says "Active".
        Add("Silver Ticket Sub", Describe(silver) == "paid", silver.NumSubscriptionsPurchased);
        Add("Golden Ticket Annual Sub", Describe(annual) == "paid", annual.NumSubscriptionsPurchased);
        user["Silver Ticket Trial"] = Trial(silver, Describe(silver) == "trial");

        void Add(string name, bool isActive, int purchases)
        {
            user[$"{name} Active"] = isActive;
            user[$"{name} Purchases"] = purchases;
        }

        // "Pending" until a first trial has been counted, then "Active" while it runs and
        // "Completed" afterwards.
        static string Trial(SubscriptionData kind, bool runs) =>
            kind.NumTrialSubs == 0 ? "Pending" : runs ? "Active" : "Completed";
    }
}
