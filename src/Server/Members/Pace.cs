namespace Glyphora.Server.Members;

/// <summary>When computer players play: in a few sittings a day, long ones and short, never at night.</summary>
static class Pace
{
    /// <summary>An hour and a day in seconds. All times here are in seconds, and count from 1970.</summary>
    public const long Hour = 3600, Day = 24 * Hour;

    const int Sittings = 3;

    /// <summary>
    /// How much of all that a computer player scores between start and end it has scored by now: from 0 to 1, and
    /// never less than before.
    /// </summary>
    public static double Done(int computer, long start, long end, long now)
    {
        if (now <= start || now >= end)
            return now >= end ? 1 : 0;

        double done = 0, all = 0;
        for (var sitting = start / Day * Sittings; sitting < (end / Day + 1) * Sittings; sitting++)
        {
            if (Sitting(computer, sitting) is var time && time < start || time >= end)
                continue;

            var length = 0.05 + Math.Pow(Luck.Of(computer, sitting, 1), 2);
            all += length;
            done += time <= now ? length : 0;
        }

        return all > 0 ? done / all : (now - start) / (double)(end - start); // too short a time for any sitting
    }

    /// <summary>When one of the sittings since 1970 takes place: between six and midnight, in UTC.</summary>
    public static long Sitting(int seed, long number) =>
        number / Sittings * Day + (long)((6 + 18.0 * (number % Sittings + Luck.Of(seed, number)) / Sittings) * Hour);

    /// <summary>The sittings between two times, by their numbers.</summary>
    public static IEnumerable<long> SittingsBetween(int seed, long start, long end) =>
        from count in Enumerable.Range(0, (int)Math.Max(0, end / Day - start / Day + 1) * Sittings)
        let number = start / Day * Sittings + count
        where Sitting(seed, number) is var time && time >= start && time <= end
        select number;
}
