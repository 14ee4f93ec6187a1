using Glyphora.Server.Members;

namespace Glyphora.Server.Leaderboard;

/// <summary>The computer players of the leaderboard. The lower one's number, the more it plays.</summary>
static class Crowd
{
    const int Size = 5000, FirstId = 2_000_000_000;

    static readonly string[] Countries = "US GB CA AU IE NZ DE AT CH FR BE ES MX AR CO CL NL SE IN ZA".Split(' ');
    static readonly long Founded = new DateTimeOffset(2026, 1, 1, 0, 0, 0, default).ToUnixTimeSeconds();

    /// <param name="country">Null for the world. A country without a crowd of its own borrows another's.</param>
    public static IEnumerable<(int Member, long Value)> Sums(string? country, bool isMonthly, DateTimeOffset now)
    {
        var home = country == null ? -1
            : Array.IndexOf(Countries, country) is >= 0 and var known ? known
            : (country[0] * 26 + country[1]) % Countries.Length;
        var time = now.ToUnixTimeSeconds();
        var today = time - time % Pace.Day;
        var days = isMonthly ? now.Day - 1 : Math.Max(0, today - Founded) / Pace.Day;
        for (var number = 0; number < Size; number++)
        {
            // Names repeat after a while, but then in another country.
            if (home >= 0 && (number + number / Computers.Names.Length) % Countries.Length != home)
                continue;

            var id = FirstId + number;
            // The last hardly play, so that a newcomer passes somebody with every level.
            var zeal = Math.Pow(1 - (double)number / Size, 2);
            var daily = 1400 / (1 + number / 80.0) * zeal * Luck.Between(0.85, 1.15, id, 3);
            var played = days + Pace.Done(id, today, today + Pace.Day, time);
            yield return (id, (long)(daily * (isMonthly
                ? played * Luck.Between(0.7, 1, id, now.Year, now.Month)
                : played + Luck.Between(40, 70, id, 4))));
        }
    }
}
