using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

/// <summary>How a kind is named and pictured, in the store and in its popup alike.</summary>
static class TicketWords
{
    static bool PaysGems => App.GetBehavior().MetaGameBehavior.SubscriptionGrantsGems;

    extension(SubScriptionType kind)
    {
        public bool IsGolden => GoldenKinds.Contains(kind);

        public Ticket Foil => kind switch
        {
            GOLDEN_TICKET => Ticket.Gold,
            GOLDEN_ANNUAL_TICKET => Ticket.Annual,
            _ => Ticket.Silver,
        };

        public string Title => kind switch
        {
            GOLDEN_TICKET => Texts.Say("golden_ticket_upper", "GOLDEN TICKET"),
            GOLDEN_ANNUAL_TICKET => Texts.Say("golden_annual_upper", "GOLDEN YEAR"),
            _ => Texts.Say("silver_ticket_upper", "SILVER TICKET"),
        };

        /// <summary>"$7.99 / WEEK".</summary>
        public string Rate => $"{GetPromoCostForPackage(kind)} / " +
            (kind == GOLDEN_ANNUAL_TICKET ? Texts.Say("year_upper", "YEAR") : Texts.Say("week_upper", "WEEK"));

        /// <summary>The coins of one day, or the gems.</summary>
        public Goods Daily => PaysGems
            ? new(PackagesManager.GEMS, "gem-stone", PromoDailyGemsAmount(kind))
            : new(PackagesManager.CREDITS, "coin", PromoDailyCoinsAmount(kind));

        public string Multiplier => Say("gt_store_benefits_golden", "{0}X #currency", (int)GetPointMultiplier(kind));

        /// <summary>A text about its daily coins. Where tickets pay gems, there is one for all of them.</summary>
        public string SayDaily(string key, string text) =>
            PaysGems ? Say("ticket_daily_gems", "{0} Daily Gems", kind.Daily.Text) : Say(key, text, kind.Daily.Text);
    }

    public static string Say(string key, string text, params object[] values) =>
        string.Format(Texts.Say(key, text), values);
}
