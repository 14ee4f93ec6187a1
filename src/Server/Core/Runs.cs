using System.Text.Json;

namespace Glyphora.Server;

/// <summary>A run that has begun.</summary>
/// <param name="Entry">What the tuning said of it then, as JSON.</param>
sealed record BegunRun(Run Run, string Entry)
{
    public T As<T>() => JsonSerializer.Deserialize<T>(Entry)!;
}

/// <summary>
/// Remembers the runs of something from their beginning. An operator may change the tuning while people play: a run
/// keeps its times and its entry until it ends. Only when the entry is taken out, the run ends at once.
/// </summary>
/// <param name="kind">What takes place. Of one kind there can be several schedules, each with a number.</param>
sealed class Runs(Records records, string kind)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS runs (
            kind TEXT, number INTEGER, start INTEGER, end INTEGER NOT NULL, expiry INTEGER NOT NULL,
            turn INTEGER NOT NULL, entry TEXT NOT NULL, PRIMARY KEY (kind, number, start)) WITHOUT ROWID;
        """;

    /// <summary>The run that has begun and not expired, if there is one.</summary>
    /// <param name="schedule">Null if it was taken out. Its run then is over for everybody.</param>
    /// <param name="entry">What the run is to keep.</param>
    public BegunRun? At(DateTimeOffset now, Schedule? schedule, object? entry = null, int number = 0) =>
        records.Transact(() =>
        {
            var last = Last(now, number);
            if (now < last?.Run.Expiry)
                return schedule != null ? last : last with { Run = TakeOut(last.Run, now) };
            if (schedule?.At(now) is not { } run || !CanFollow(last?.Run, run))
                return null;

            var begun = new BegunRun(CountOn(last?.Run, run), JsonSerializer.Serialize(entry));
            Keep(begun, number);
            return begun;
        });

    /// <summary>The last run that has begun, over or not; null before the first.</summary>
    public Run? Latest(DateTimeOffset now, Schedule? schedule, object? entry = null)
    {
        if (At(now, schedule, entry)?.Run is { } present)
            return present;

        var last = Last(now, number: 0)?.Run;
        return schedule?.Latest(now) is { } run && CanFollow(last, run) ? CountOn(last, run) : last;
    }

    /// <summary>The first run that is still to begin.</summary>
    public Run Next(DateTimeOffset now, Schedule schedule, int number = 0)
    {
        var last = Last(now, number)?.Run;
        var next = schedule.RunOf((schedule.Latest(now)?.Index ?? -1) + 1);
        while (!CanFollow(last, next))
            next = schedule.RunOf(next.Index + 1);
        return CountOn(last, next);
    }

    /// <summary>What the tuning said of a run when it began; null if nobody was there.</summary>
    public string? EntryOf(int index) => records.Query(
        "SELECT entry FROM runs WHERE kind = $1 AND turn = $2", row => row.GetString(0), kind, index).LastOrDefault();

    /// <summary>The numbers of the schedules that have a run now, even if they were taken out.</summary>
    public List<int> Present(DateTimeOffset now) => records.Query(
        "SELECT DISTINCT number FROM runs WHERE kind = $1 AND start <= $2 AND expiry > $2",
        row => row.GetInt32(0), kind, now.ToUnixTimeSeconds());

    /// <summary>
    /// Whether a run can take place after the last one. That may reach into it if the schedule was moved. A run that
    /// would lose more than half of its time is left out.
    /// </summary>
    static bool CanFollow(Run? last, Run run) =>
        last == null || run.Start != last.Start && last.End <= run.Start + (run.End - run.Start) / 2;

    /// <summary>Ends a run. If it has a grace, that stays, so that what was won can be collected.</summary>
    static Run TakeOut(Run run, DateTimeOffset now) => run with
    {
        IsTakenOut = true,
        End = now < run.End ? now : run.End,
        Expiry = run.Expiry > run.End ? run.Expiry : run.Start,
    };

    /// <summary>Gives a run a number of its own, though a schedule that was moved may count from 0 again.</summary>
    static Run CountOn(Run? last, Run run) => run with { Index = Math.Max(run.Index, last?.Index + 1 ?? 0) };

    /// <summary>The last run that is kept. One that began while the clock was ahead doesn't count.</summary>
    BegunRun? Last(DateTimeOffset now, int number) => records.Query(
        "SELECT turn, start, end, expiry, entry FROM runs WHERE kind = $1 AND number = $2 AND start <= $3 " +
        "ORDER BY expiry DESC LIMIT 1",
        row => new BegunRun(new(row.GetInt32(0), Time(row.GetInt64(1)), Time(row.GetInt64(2)), Time(row.GetInt64(3))),
            row.GetString(4)),
        kind, number, now.ToUnixTimeSeconds()).SingleOrDefault();

    void Keep(BegunRun begun, int number) => records.Execute(
        "INSERT OR REPLACE INTO runs VALUES ($1, $2, $3, $4, $5, $6, $7)",
        kind, number, begun.Run.Start.ToUnixTimeSeconds(), begun.Run.End.ToUnixTimeSeconds(),
        begun.Run.Expiry.ToUnixTimeSeconds(), begun.Run.Index, begun.Entry);

    static DateTimeOffset Time(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds);
}
