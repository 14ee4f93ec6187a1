/*
 * Turns a kind of ticket into what the player reads and sees, so that store and popup use the same
 * words. The extension members choose by kind, by whether it is golden, and by PaysGems, which
 * tells whether the game pays gems instead of coins. Texts with values go through Say, which looks
 * up the translation and fills in the numbers. Nothing is stored here: each property is worked out
 * when it is read.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

/// <summary>The names, texts and pictures of the kinds of ticket, for the store and for the popup.</summary>
static class TicketWords
{
    /// <summary>
    /// Comes from the running game's settings and decides between coins and gems for pictures,
    /// amounts and texts alike.
    /// </summary>
    public static bool PaysGems => App.GetBehavior().MetaGameBehavior.SubscriptionGrantsGems;

    public static string MissedDay => PaysGems
        ? Say("ticket_gems_missed", "If you miss a day of free gems, unfortunately they go away")
        : Say("golden_ticket_info_3", "If you miss a day of free coins, unfortunately they go away");

    /// <summary>
    /// The name differs between games, so texts take it as a value instead of spelling it out.
    /// </summary>
    static string Apples => App.GetBehavior().MetaGameBehavior.GetGoldenAppleNameForGame();

    /// <summary>
    /// These members read like properties of the kind itself, as in SubPackage.Title.
    /// </summary>
    extension(SubScriptionType kind)
    {
        public bool IsGolden => GoldenKinds.Contains(kind);

        // Any kind that isn't listed looks like silver. Title falls back the same way, so a new
        // kind needs an entry in both.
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

        /// <summary>The price with its period, such as "$7.99 / WEEK".</summary>
        public string Rate => $"{GetPromoCostForPackage(kind)} / " +
            (kind == GOLDEN_ANNUAL_TICKET ? Texts.Say("year_upper", "YEAR") : Texts.Say("week_upper", "WEEK"));

        /// <summary>The coins or gems that the ticket pays each day.</summary>
        public Goods Daily => PaysGems
            ? new(PackagesManager.GEMS, "gem-stone", PromoDailyGemsAmount(kind))
            : new(PackagesManager.CREDITS, "coin", PromoDailyCoinsAmount(kind));

        // The cast drops any fraction, so a multiplier of 2.5 would read as 2. Format leaves
        // "#currency" in the text as it is.
        public string Multiplier => Say("gt_store_benefits_golden", "{0}X #currency", (int)GetPointMultiplier(kind));

        /// <summary>The text for a player who has already collected today's reward.</summary>
        public string Status => (kind.IsGolden, PaysGems) switch
        {
            (true, false) => Say("golden_ticket_status_popup_text",
                "Your next {0} free daily coins are coming soon! Don't forget you are earning double {1}",
                kind.Daily.Text, Apples),
            (false, false) => Say(
                "silver_ticket_status_popup_text", "Your next {0} free daily coins are coming soon!", kind.Daily.Text),
            _ => Say("ticket_gems_status", "Your next {0} free daily gems are coming soon!", kind.Daily.Text),
        };

        // The pair is golden first, gems second, so the last case is a silver ticket in a game
        // that pays gems. Unlike Status, golden tickets keep their own text there, since the
        // apples have to be mentioned.
        public string Benefits => (kind.IsGolden, PaysGems) switch
        {
            (true, false) => Say("golden_ticket_info_2",
                "While you have a Golden Ticket, you earn double {0} and collect free coins every day", Apples),
            (true, true) => Say("golden_ticket_gems_info",
                "While you have a Golden Ticket, you earn double {0} and collect free gems every day", Apples),
            (false, false) => Say("silver_ticket_info_2",
                "While you have a Silver Ticket, you're awarded a number of free coins every day"),
            _ => Say("silver_ticket_gems_info",
                "While you have a Silver Ticket, you're awarded a number of free gems every day"),
        };

        /// <summary>
        /// A text about the ticket's daily coins. In games where tickets pay gems, all kinds have the same text.
        /// </summary>
        public string SayDaily(string key, string text) =>
            PaysGems ? Say("ticket_daily_gems", "{0} Daily Gems", kind.Daily.Text) : Say(key, text, kind.Daily.Text);
    }

    /// <summary>
    /// The values fill {0}, {1} and so on in the translated text, not just in the English one. A
    /// translation may leave out a placeholder, but string.Format throws if it names one beyond the
    /// given values or contains a single brace. Literal braces must therefore be doubled, even in
    /// texts without values.
    /// </summary>
    public static string Say(string key, string text, params object[] values) =>
        string.Format(Texts.Say(key, text), values);
}
