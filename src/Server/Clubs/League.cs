using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.Clubs;

/// <summary>
/// All clubs at one moment, for one transaction. Nothing happens in the background: a club catches up with the time
/// when it is looked at, and a season that is over is closed by whoever comes next.
/// </summary>
sealed partial class League
{
    public static readonly string Tables = $"""
        {Documents.Table("clubs")}
        {Documents.Table("club_standings")}
        DROP INDEX IF EXISTS clubs_by_tier;
        CREATE INDEX IF NOT EXISTS clubs_by_race ON clubs (record->>'Tier', record->>'Group');
        CREATE TABLE IF NOT EXISTS club_seasons (
            id INTEGER PRIMARY KEY, start INTEGER NOT NULL, finish INTEGER NOT NULL, terms {SeasonTerms.Form});
        CREATE TABLE IF NOT EXISTS club_results (
            member INTEGER, season INTEGER, reward INTEGER NOT NULL, result TEXT NOT NULL,
            PRIMARY KEY (member, season)) WITHOUT ROWID;
        """;

    const int LongestList = 40;

    readonly Records records;
    readonly Documents<Club> clubs;
    readonly Documents<Standing> standings;
    readonly Dictionary<int, Club> untouched = [];
    readonly Dictionary<(int Tier, int Group), List<Club>> races = [];

    League(Backend server, LeagueTuning tuning, Season season, long now)
    {
        records = server.Records;
        clubs = new(records, "clubs");
        standings = new(records, "club_standings");
        Roster = server.Roster;
        Economy = tuning.Economy;
        Season = season;
        Now = now;
        Crew = new(tuning, season, now);
        LastSeasonsCrew = new(tuning, season.Previous, now);
        Talk = new(records, Roster, Crew, now);
    }

    public long Now { get; }
    public Season Season { get; }
    public Economy Economy { get; }
    public Roster Roster { get; }
    public Crew Crew { get; }
    public Talk Talk { get; }

    Crew LastSeasonsCrew { get; }

    /// <summary>Works on the league as it is now, in one transaction, and stores what has changed.</summary>
    public static T With<T>(Backend server, Func<League, T> work) => server.Records.Transact(() =>
    {
        var tuned = server.Tuning.Current<LeagueTuning>("league");
        var now = server.Now.ToUnixTimeSeconds();
        var (season, terms) = server.Records.Query(
            "SELECT id, start, finish, terms FROM club_seasons",
            row => (new Season(row.GetInt32(0), row.GetInt64(1), row.GetInt64(2)), row.GetString(3))).SingleOrDefault();
        var tuning = SeasonTerms.Lay(terms, over: tuned);
        if (season == null || now >= season.End || now < season.Start)
        {
            if (now >= season?.End)
                new League(server, tuning, season, season.End).Close();
            else if (season != null) // the machine's clock was ahead: what was said then counts as said now
                server.Records.Execute("UPDATE club_lines SET time = min(time, $1)", now);

            season = Season.At(now, tuned.SeasonDays, season);
            tuning = tuned;
            server.Records.Execute(
                "DELETE FROM club_seasons; INSERT INTO club_seasons VALUES ($1, $2, $3, $4)",
                season.Id, season.Start, season.End, SeasonTerms.Write(tuned));
        }

        var league = new League(server, tuning, season, now);
        var result = work(league);
        league.Save();
        return result;
    });

    public Club? Find(int id) => clubs.Find(id) is { } stored ? CatchUp(stored) : Rivals.Exists(id) ? Rival(id) : null;

    public Standing StandingOf(int member) => standings.Find(member) ?? standings.Add(member, new());

    /// <summary>
    /// The club that a person is in. If it is time, the club that they have asked to join answers first.
    /// </summary>
    public Club? ClubOf(int member)
    {
        var standing = StandingOf(member);
        if (standing.Asked is { } asked)
            Find(asked);
        return standing.Club is { } id ? Find(id) : null;
    }

    public int FreePlaces(Club club) => Economy.PlacesAt(club.Level) - club.Seats.Count;

    /// <summary>
    /// The clubs with room: the newest that people have founded, with a few from each network, then the server's.
    /// </summary>
    public IEnumerable<Club> Open() => FewOfEach(clubs
            .Where("id >= $1 ORDER BY id DESC LIMIT $2", Club.FirstFounded, 5 * LongestList))
        .OrderByDescending(club => club.Id)
        .Select(CatchUp).Where(club => FreePlaces(club) > 0).Take(LongestList)
        .Concat(Rivals.ToJoin.Select(id => Find(id)!).Where(club => FreePlaces(club) > 0));

    /// <summary>
    /// The clubs whose names begin so, and first the one that is called so. Only where there are too many to list them
    /// all, each network has just a few.
    /// </summary>
    public IEnumerable<Club> Search(string beginning)
    {
        var key = beginning.ToUpperInvariant();
        var founded = clubs.Where(
            "id >= $1 AND substr(record->>'Key', 1, length($2)) = $2 ORDER BY record->>'Key' <> $2, id LIMIT $3",
            Club.FirstFounded, key, 5 * LongestList);
        return (founded.Count > LongestList ? FewOfEach(founded) : founded)
            .OrderBy(club => club.Key != key).ThenBy(club => club.Id)
            .Take(LongestList).Select(CatchUp)
            .Concat(Rivals.Listed
                .Where(id => Rivals.NameOf(id).StartsWith(beginning, StringComparison.OrdinalIgnoreCase))
                .Take(LongestList).Select(id => Find(id)!));
    }

    /// <summary>
    /// The clubs of a group, the best first. The server's own clubs fill the places that people's clubs leave free.
    /// </summary>
    public List<Club> Race(int tier, int group) => races.TryGetValue((tier, group), out var known) ? known : LineUp(
        tier, group, clubs.Where("record->>'Tier' = $1 AND record->>'Group' = $2", tier, group).ConvertAll(CatchUp));

    /// <param name="people">All of the group's clubs that are stored, up to date.</param>
    List<Club> LineUp(int tier, int group, List<Club> people)
    {
        var fillers = Rivals.Of(tier).Where(id => clubs.Find(id) == null).Select(Rival)
            .Take(Math.Max(0, Tiers.Group - people.Count)).ToList();
        fillers.ForEach(club => club.Group = group);
        return races[(tier, group)] =
            [.. people.Concat(fillers).OrderByDescending(Score).ThenBy(club => club.Id).Take(Tiers.Group)];
    }

    /// <summary>
    /// A club's place in its group. One of the server's clubs that had to make room gets the place that it would have.
    /// </summary>
    public int Rank(Club club)
    {
        var race = Race(club.Tier, club.Group);
        return race.IndexOf(club) is >= 0 and var index ? index + 1
            : Math.Min(Tiers.Group, 1 + race.Count(other => Score(other) > Score(club)));
    }

    /// <summary>Forgets the order of all groups. Call this when points or clubs have changed.</summary>
    public void ForgetRaces()
    {
        races.Clear();
    }

    /// <summary>Where the first of a club's people came from.</summary>
    string NetworkOf(Club club) => records.Query(
        "SELECT sender FROM newcomers JOIN members USING (player) WHERE id = $1", row => row.GetString(0),
        club.People.FirstOrDefault()?.Member).SingleOrDefault($"{club.Id}");

    /// <summary>The clubs without those of which one network has too many: they would hide the others.</summary>
    IEnumerable<Club> FewOfEach(IEnumerable<Club> list) =>
        list.GroupBy(NetworkOf).SelectMany(alike => alike.Take(Newcomers.MostInOnePlace));

    decimal Score(Club club) => Math.Floor(Crew.Points(club) * Crew.Multiplier(club));

    /// <summary>
    /// The first group of a tier that has room for the club of a person, who is the only one there. Their network has
    /// few other clubs in it.
    /// </summary>
    int OpenGroup(int tier, int person)
    {
        Save();
        var groups = records.Query(
            "SELECT record->>'Group', count(*), total(id IN (SELECT record->>'Club' FROM club_standings WHERE id IN " +
            "(SELECT member FROM member_players WHERE player IN " +
            $"{Newcomers.Companions("(SELECT player FROM members WHERE id = $2)")}))) " +
            "FROM clubs WHERE record->>'Tier' = $1 GROUP BY record->>'Group'",
            row => (Group: row.GetInt32(0), Clubs: row.GetInt32(1), Theirs: row.GetInt32(2)), tier, person);
        return Enumerable.Range(1, int.MaxValue).First(group =>
            groups.Find(each => each.Group == group) is var (_, all, theirs) && HasRoom(all, theirs));
    }

    static bool HasRoom(int clubs, int theirs) => clubs < Tiers.Group && theirs < Newcomers.MostInOneGroup;

    Club Rival(int id)
    {
        if (untouched.TryGetValue(id, out var known))
            return known;

        var club = untouched[id] = Rivals.Make(id, Economy);
        club.TotalRewards = club.Seasons * Economy.Reward(club.Tier, rank: 6);
        club.TotalPoints = club.Seasons * LastSeasonsCrew.Points(club);
        RememberSeason(club, LastSeasonsCrew);
        return club;
    }

    void Save()
    {
        clubs.Save();
        standings.Save();
    }
}
