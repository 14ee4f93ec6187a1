namespace Glyphora.Server.Tickets;

/// <summary>A ticket as the billing told it. Its periods follow from its start and its cancellation.</summary>
/// <param name="Started">In seconds since 1970, as all times here.</param>
sealed record Ticket(string Token, string Package, long Started, int TrialDays, int PeriodDays, long? Cancelled)
{
    public const long Day = 24 * 60 * 60;

    /// <summary>For each package: what the game calls it in replies, and which kind of ticket it sells.</summary>
    public static readonly IReadOnlyDictionary<string, (string Section, string Kind)> Packages =
        new Dictionary<string, (string, string)>
        {
            ["word_game_golden_ticket_subscription"] = ("golden", "golden"),
            ["word_game_golden_ticket_subscription2"] = ("golden_2", "golden"),
            ["word_game_golden_ticket_subscription3"] = ("golden_3", "golden"),
            ["word_game_golden_ticket_subscription4"] = ("golden_4", "golden"),
            ["word_game_silver_ticket_subscription"] = ("silver", "silver"),
            ["word_game_golden_annual_subscription"] = ("golden_annual", "golden_annual"),
        };

    /// <summary>The period that runs now. Of a cancelled ticket it is the last, which may be over.</summary>
    public Period PeriodAt(long now)
    {
        var moment = Cancelled ?? now;
        var paidFrom = Started + TrialDays * Day;
        var length = PeriodDays * Day;
        if (moment < paidFrom)
            return new(Started, paidFrom, Number: 0);

        var over = (moment - paidFrom) / length;
        return new(paidFrom + over * length, paidFrom + (over + 1) * length, over + 1);
    }
}

/// <param name="Number">How many periods were paid up to this one; 0 in the trial.</param>
readonly record struct Period(long Start, long End, long Number);
