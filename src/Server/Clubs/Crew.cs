using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

/// <summary>
/// What the computer players of a club have scored and given by now. However many they are, together they end a season
/// a little behind the pacesetters. What is missing is about what one steady player scores, so it is up to people
/// whether their club rises.
/// </summary>
sealed class Crew(LeagueTuning tuning, Season season, long now)
{
    /// <summary>How many coins a computer player gives at a time.</summary>
    public const int Gift = 50;

    /// <summary>If a club has fewer computer players than this, they score less than a whole club's points.</summary>
    const double FullCrew = 5;

    /// <summary>When all shares have been given out, a newcomer scores this part of a whole crew's points.</summary>
    const double LateShare = 0.02;

    /// <summary>How many ids a club has, and for how many clubs there are enough. After that, they repeat.</summary>
    const int IdsOfAClub = 1009, Clubs = (Computers.AfterClubs - Computers.FirstId) / IdsOfAClub;

    public static int NewId(Club club) =>
        Computers.FirstId + club.Id % Clubs * IdsOfAClub + club.Arrivals++ % IdsOfAClub;

    /// <summary>Gives each computer player its share of the club's points in a new season.</summary>
    public static void ShareOut(Club club)
    {
        var all = Math.Max(club.IsFounded ? FullCrew : 0, club.Computers.Sum(seat => Zeal(seat.Member)));
        foreach (var seat in club.Computers)
            seat.Share = Zeal(seat.Member) / all;
    }

    public static double ShareOfNewcomer(Club club, int computer) => Math.Clamp(
        1 - club.Computers.Sum(seat => seat.Share), Zeal(computer) * LateShare, Zeal(computer) / FullCrew);

    public long Points(Club club) => club.PointsLeft + club.Seats.Sum(seat => Points(club, seat));

    public long Points(Club club, Seat seat)
    {
        if (!seat.IsComputer)
            return seat.Points;

        var done = Pace.Done(seat.Member, season.Start, season.End, now) -
            Pace.Done(seat.Member, season.Start, season.End, seat.Joined);
        return (long)(Goal(club) * seat.Share * Math.Max(0, done));
    }

    /// <summary>The club's multiplier. Pacesetters buy theirs on the season's second day.</summary>
    public decimal Multiplier(Club club) =>
        Rivals.SetsThePace(club.Id) && now > season.Start + (season.End - season.Start) / 5 ? Bought(club)
        : club.Multiplier;

    public long Coins(Club club) => club.CoinsLeft + club.Seats.Sum(seat => Coins(club, seat));

    public long Coins(Club club, Seat seat) => seat.Coins + Gift * GiftCount(club, seat);

    /// <summary>When a computer player gave its last few gifts.</summary>
    public IEnumerable<long> GiftTimes(Club club, Seat seat) =>
        from back in Enumerable.Range(0, (int)Math.Min(3, GiftCount(club, seat)))
        select GivesSince(club, seat) + (GiftCount(club, seat) - back) * GiftInterval(seat);

    static double Zeal(int computer) => Luck.Between(0.3, 1.7, computer, 3);

    static long GivesSince(Club club, Seat seat) => Math.Max(club.Since ?? 0, seat.Joined);

    static long GiftInterval(Seat seat) => (long)(Luck.Between(1.5, 12, seat.Member, 4) * Pace.Day);

    long GiftCount(Club club, Seat seat) =>
        seat.IsComputer && club.Since != null ? Math.Max(0, now - GivesSince(club, seat)) / GiftInterval(seat) : 0;

    decimal Bought(Club club) => 1.0m + 0.1m * Luck.Below(4, club.Id, season.Id, 1);

    /// <summary>
    /// What a club's computer players score in a whole season: as much as 2.2 to 2.9 steady players or, in a
    /// pacesetter, as much as 3.2 to 3.8.
    /// </summary>
    double Goal(Club club)
    {
        var steady = tuning.Pace[Tiers.Lowest - club.Tier] * (double)(season.End - season.Start) / Pace.Day;
        return steady * (Rivals.SetsThePace(club.Id)
            ? Luck.Between(3.2, 3.8, club.Id, season.Id) / (double)Bought(club)
            : Luck.Between(2.2, 2.9, club.Id, season.Id));
    }
}
