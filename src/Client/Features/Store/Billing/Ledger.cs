using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Store;

/// <summary>What the billing remembers of a payment.</summary>
public sealed class Payment
{
    public string Token { get; init; } = Guid.NewGuid().ToString("N");
    public string Sku { get; init; } = "";
    public DateTime Time { get; set; }

    /// <summary>Whether the money is still to come.</summary>
    public bool IsHeld { get; set; }

    public bool IsAcknowledged { get; set; }

    /// <summary>The terms of a ticket; null for a package.</summary>
    public TicketTerms? Ticket { get; init; }

    public DateTime? CancelledAt { get; set; }

    /// <summary>Whether the game's server has heard of the ticket.</summary>
    public bool IsPurchaseTold { get; set; }

    public bool IsCancellationTold { get; set; }

    /// <summary>Whether a cancelled ticket is over: it runs to the end of the period that was paid.</summary>
    [JsonIgnore]
    public bool HasExpired => CancelledAt is { } then && Ticket?.EndOfPeriod(Time, then) <= DateTimeCheat.ServerNow;
}

/// <summary>How long a ticket is free, and how long each payment lasts after that.</summary>
public sealed record TicketTerms(int TrialDays, int PeriodDays)
{
    const int Trial = 3, Week = 7, Year = 365;

    [JsonIgnore] public bool IsAnnual => PeriodDays == Year;

    /// <summary>
    /// The terms of a new ticket. Only the first ticket of each metal begins with free days, and never the annual one.
    /// </summary>
    public static TicketTerms For(string sku, IEnumerable<Payment> earlier)
    {
        var isFirst = !earlier.Any(payment => payment.Ticket != null && IsSilver(payment.Sku) == IsSilver(sku));
        return sku.Contains("annual") ? new(0, Year) : new(isFirst ? Trial : 0, Week);
    }

    public static bool IsSilver(string sku) => sku.Contains("silver");

    /// <summary>The end of the trial, or of the paid period, in which a moment lies.</summary>
    public DateTime EndOfPeriod(DateTime start, DateTime moment)
    {
        var paidFrom = start.AddDays(TrialDays);
        return moment < paidFrom
            ? paidFrom
            : paidFrom.AddDays((Math.Floor((moment - paidFrom).TotalDays / PeriodDays) + 1) * PeriodDays);
    }
}

/// <summary>
/// The billing's own file: the payments that aren't consumed yet, and every ticket that there ever was.
/// </summary>
public sealed class Ledger
{
    const string Key = "payments";

    readonly SettingsStore file = Stage.OpenStore("billing.json");

    public Ledger() => Payments = Json.Read<List<Payment>>(file.GetString(Key)) ?? [];

    public List<Payment> Payments { get; }

    public IEnumerable<Payment> Owned => Payments.Where(payment => !payment.HasExpired);

    /// <returns>Whether the file was written.</returns>
    public bool Save()
    {
        file.SetString(Key, Json.Write(Payments));
        try
        {
            file.Save();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The billing can't write its file: {exception.Message}");
            return false;
        }
    }
}
