using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server;

/// <summary>One time that something on a <see cref="Schedule"/> takes place.</summary>
/// <param name="Index">0 is the first.</param>
/// <param name="Expiry">When the grace after the run is over.</param>
sealed record Run(int Index, DateTimeOffset Start, DateTimeOffset End, DateTimeOffset Expiry)
{
    /// <summary>Whether an operator has taken it out before its end.</summary>
    public bool IsTakenOut { get; init; }

    /// <summary>How long it takes; 0 for one that was taken out, so that it is over in every time zone.</summary>
    public TimeSpan Length => IsTakenOut ? default : End - Start;

    /// <summary>Chooses the thing for this run from a list. The runs take the things of the list in turn.</summary>
    public T? InTurn<T>(IReadOnlyList<T> things) => things.Count > 0 ? things[Index % things.Count] : default;
}

/// <summary>
/// Something that comes back for ever. An entry of the tuning derives from it, and so has the members "first", "days",
/// "every" and "grace_hours". It tells when runs are to begin; <see cref="Runs"/> has those that have begun.
/// </summary>
record Schedule : IJsonOnDeserialized
{
    const double Shortest = 1.0 / 24, Longest = 3660;
    const int LastYear = 2999; // beyond, there may be no date for a run's end

    /// <summary>The first run begins with this day, in UTC.</summary>
    public required DateOnly First { get; init; }

    public required double Days { get; init; }

    /// <summary>Days from one start to the next.</summary>
    public required double Every { get; init; }

    /// <summary>How long a run stays known after its end.</summary>
    public double GraceHours { get; init; }

    // In whole seconds, so that no rounding adds up over the years.
    protected virtual long Begin => new DateTimeOffset(First, default, TimeSpan.Zero).ToUnixTimeSeconds();
    long Length => Seconds(Days);
    long Life => Length + Seconds(GraceHours / 24);
    long Period => Seconds(Every);

    /// <summary>The run that has begun and not expired, if there is one.</summary>
    public Run? At(DateTimeOffset now) => Latest(now) is { } run && now < run.Expiry ? run : null;

    /// <summary>The last run that has begun, over or not; null before the first.</summary>
    public Run? Latest(DateTimeOffset now) =>
        now.ToUnixTimeSeconds() - Begin is >= 0 and var since ? RunOf((int)(since / Period)) : null;

    public Run RunOf(int index)
    {
        var start = DateTimeOffset.FromUnixTimeSeconds(Begin + index * Period);
        return new(index, start, start.AddSeconds(Length), start.AddSeconds(Life));
    }

    /// <summary>Whether a run of this one will ever meet one of the other.</summary>
    public bool Overlaps(Schedule other)
    {
        // Over the years, their starts lie apart by this gap plus every multiple of the step.
        var step = (long)System.Numerics.BigInteger.GreatestCommonDivisor(Period, other.Period);
        var gap = ((other.Begin - Begin) % step + step) % step;
        return gap < Life || step - gap < other.Life;
    }

    public virtual void OnDeserialized()
    {
        if (First.Year > LastYear)
            throw new JsonException($"The first run begins by {LastYear}. What is never to come is taken out by null.");
        if (Days is < Shortest or > Longest || Every > Longest || GraceHours is < 0 or > Longest)
            throw new JsonException("A run lasts from an hour to ten years, and its grace can't be negative.");
        if (Life > Period)
            throw new JsonException("A run and its grace must be over when the next one begins.");
    }

    static long Seconds(double days) => (long)Math.Round(days * 86400);
}
