using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

// How members come and go. Whether they may is checked by the visit.
sealed partial class League
{
    const long AnswerTime = 2 * 60, BetweenArrivals = 6 * Pace.Hour;

    /// <summary>How many places are kept for people. Computer players don't take them.</summary>
    const int PlacesKeptFree = 2;

    /// <param name="shape">Sets the name and whatever else the leader has chosen.</param>
    public Club Found(int leader, Action<Club> shape)
    {
        var last = records.Query("SELECT seq FROM sqlite_sequence WHERE name = 'clubs'", row => row.GetInt32(0));
        var club = new Club { Id = Math.Max(Club.FirstFounded, last.SingleOrDefault() + 1) };
        shape(club);
        Admit(club, leader, Now, Role.Leader);
        return CatchUp(club);
    }

    /// <summary>
    /// Lets somebody join a club. They leave the one that they are in, and their request to any other is taken back.
    /// </summary>
    public Seat Admit(Club club, int member, long time, Role role = Role.Member)
    {
        Keep(club);
        club.Requests.RemoveAll(request => request.Member == member);
        var seat = new Seat { Member = member, Joined = time, Role = role };
        if (seat.IsComputer)
            seat.Share = Crew.ShareOfNewcomer(club, member);
        else
        {
            Leave(member);
            if (!club.People.Any())
            {
                club.Group = OpenGroup(club.Tier, member);
                ForgetRaces();
            }

            var standing = StandingOf(member);
            standing.Club = club.Id;
            standing.PointsAlone = 0;
            standing.Invitations.Clear();
            if (standing.FirstJoined == 0)
                standing.FirstJoined = time;
        }

        club.Seats.Add(seat);
        Talk.Tell(club, role == Role.Leader ? News.Founded : News.Joined, member, time: time);
        return seat;
    }

    public void Ask(Club club, int member)
    {
        Leave(member);
        Keep(club).Requests.Add(new(member, Now));
        StandingOf(member).Asked = club.Id;
    }

    public void Reject(Club club, int member)
    {
        club.Requests.RemoveAll(request => request.Member == member);
        if (!Computers.Is(member))
            StandingOf(member).Asked = null;
    }

    /// <summary>Takes a person out of their club, and takes back their request to join another.</summary>
    public void Leave(int member)
    {
        var standing = StandingOf(member);
        if (standing.Asked is { } id && clubs.Find(id) is { } asked)
            Reject(asked, member);
        if (standing.Club is { } own && clubs.Find(own) is { } club)
            Remove(club, club.SeatOf(member)!, News.Left);
    }

    /// <summary>Takes a member out of a club. What they have scored and given stays there.</summary>
    public void Remove(Club club, Seat seat, News how)
    {
        club.PointsLeft += Crew.Points(club, seat);
        club.CoinsLeft += Crew.Coins(club, seat);
        club.Seats.Remove(seat);
        Talk.Tell(club, how, seat.Member);
        if (!seat.IsComputer)
            StandingOf(seat.Member).Club = null;

        if (!club.People.Any())
            Abandon(club);
        else if (seat.Role == Role.Leader)
            Appoint(club, club.People.MaxBy(heir => heir.Role)!, Role.Leader); // among equals, who joined first
    }

    /// <summary>Removes a member against their will. Unless they are invited, they can't come back for a day.</summary>
    public void Expel(Club club, Seat seat)
    {
        Remove(club, seat, News.Removed);
        foreach (var (member, _) in club.Removed.Where(gone => !IsToday(gone.Value)).ToList())
            club.Removed.Remove(member);
        club.Removed[seat.Member] = Now;
    }

    /// <summary>Whether one of these people was removed within a day.</summary>
    public bool KeepsOut(Club club, IEnumerable<int> people) =>
        people.Any(member => club.Removed.TryGetValue(member, out var time) && IsToday(time));

    public void Appoint(Club club, Seat seat, Role role)
    {
        if (seat.Role == role)
            return;

        seat.Role = role;
        var news = role switch { Role.Leader => News.Leads, Role.CoLeader => News.Promoted, _ => News.Demoted };
        Talk.Tell(club, news, seat.Member);
    }

    /// <summary>
    /// Brings a club up to date: its level follows its fund, and its computer players join or answer requests.
    /// </summary>
    public Club CatchUp(Club club)
    {
        if (Economy.LevelWith(Crew.Coins(club)) is var level && level > club.Level)
        {
            club.Level = level;
            Talk.Tell(club, News.Level, detail: $"{level}");
        }

        if (club.IsFounded)
            LetComputersArrive(club);
        else
            AnswerRequests(club);
        return club;
    }

    bool IsToday(long time) => Math.Abs(Now - time) < Pace.Day; // the clock may have been ahead

    /// <summary>Stores a club of the server's own, which isn't stored before a person has to do with it.</summary>
    Club Keep(Club club)
    {
        if (club.Since == null)
        {
            club.Since = Now;
            club.Group = Club.NoGroup;
            clubs.Add(club.Id, club);
            ForgetRaces();
        }

        return club;
    }

    /// <summary>
    /// Nobody is left in a club. One of the server's goes on, but out of the race, since one person after another could
    /// leave points there.
    /// </summary>
    void Abandon(Club club)
    {
        club.Group = Club.NoGroup;
        if (club.IsFounded)
        {
            foreach (var request in club.Requests.ToList())
                Reject(club, request.Member);
            clubs.Remove(club.Id);
            Talk.Forget(club);
        }

        ForgetRaces();
    }

    void AnswerRequests(Club club)
    {
        foreach (var request in club.Requests.FindAll(request => Math.Abs(Now - request.Sent) >= AnswerTime))
        {
            if (FreePlaces(club) > 0)
                Admit(club, request.Member, request.Sent + AnswerTime);
            else
                Reject(club, request.Member);
        }
    }

    void LetComputersArrive(Club club)
    {
        while (FreePlaces(club) - club.Requests.Count > PlacesKeptFree)
        {
            var time = Math.Min(club.NextArrival ?? long.MaxValue, Now + BetweenArrivals);
            club.NextArrival = time;
            if (time > Now)
                return;

            club.NextArrival += BetweenArrivals;
            var computer = Crew.NewId(club);
            if (club.SeatOf(computer) != null)
                continue; // its id is in use: the ids repeat after a while
            if (club.IsPrivate)
                club.Requests.Add(new(computer, time));
            else
                Admit(club, computer, time);
        }

        club.NextArrival = null;
    }
}
