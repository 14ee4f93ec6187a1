using System.Text.Json;
using System.Text.Json.Serialization;
using Glyphora.Server.Users;

namespace Glyphora.Server.Members;

/// <summary>A group in a contest. It keeps what it began with, so no change of the tuning rewrites a result.</summary>
/// <param name="Number">The cup or the tier that the group belongs to.</param>
/// <param name="Daily">
/// How many points a keen player earns in a day. The computer players' scores follow from it.
/// </param>
sealed record Heat(int Id, int Number, long Start, long End, double Daily, int Size);

/// <summary>Somebody's part in a heat.</summary>
/// <param name="Rewarded">When they took the result; 0 before.</param>
sealed record Seating(Heat Heat, int Score, long Rewarded);

/// <summary>How many points a keen player earns in a day. Each number holds from its level on.</summary>
sealed class PaceByLevel : SortedDictionary<int, double>, IJsonOnDeserialized
{
    public double Of(Member member, Player player)
    {
        var level = Math.Max(member.Level, PlayerRecord.Number(player.Record, "level"));
        return this.LastOrDefault(step => step.Key <= level, this.FirstOrDefault()).Value;
    }

    public void OnDeserialized()
    {
        if (Values.Any(points => points is < 0 or > 100_000))
            throw new JsonException("A pace is from 0 to 100,000 points a day.");
    }
}

/// <summary>
/// The groups of one contest. People who come at about one time, and earn about as much, share one; computers fill the
/// rest.
/// </summary>
sealed class Heats(Backend server, string contest)
{
    public const string Tables = """
        CREATE TABLE IF NOT EXISTS heats (
            id INTEGER PRIMARY KEY AUTOINCREMENT, contest TEXT NOT NULL, number INTEGER NOT NULL,
            start INTEGER NOT NULL, end INTEGER NOT NULL, daily REAL NOT NULL, size INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS heat_seats (
            member INTEGER, heat INTEGER, score INTEGER NOT NULL, turn INTEGER NOT NULL, rewarded INTEGER NOT NULL,
            PRIMARY KEY (member, heat)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS heats_by_end ON heats (contest, number, end);
        CREATE INDEX IF NOT EXISTS heat_seats_by_heat ON heat_seats (heat);
        """;

    const int FirstRival = 2_010_000_000, Largest = 50, IdsRepeatAfter = 2_000_000;
    const long OpenFor = 6 * Pace.Hour;

    /// <summary>How many times as much as a keen player the strongest rival of a usual heat scores.</summary>
    const double Strongest = 1.4;

    /// <summary>How many times as much a keen player earns in a heat as another who shares it.</summary>
    const double Similar = 1.25;

    public long Now => server.Now.ToUnixTimeSeconds();

    /// <summary>All that a member has taken part in, the earliest first.</summary>
    public List<Seating> Of(Member member) => server.Records.Query(
        "SELECT id, number, start, end, daily, size, score, rewarded FROM heat_seats JOIN heats ON id = heat " +
        "WHERE member = $1 AND contest = $2 ORDER BY end, id",
        row => new Seating(
            new(row.GetInt32(0), row.GetInt32(1), row.GetInt64(2), row.GetInt64(3), row.GetDouble(4), row.GetInt32(5)),
            row.GetInt32(6), row.GetInt64(7)),
        member.Id, contest);

    /// <summary>
    /// A seat in a heat that has just begun at a similar pace, or else in a new one with this end, pace and size.
    /// </summary>
    public Seating Join(Member member, int number, long end, double daily, int size)
    {
        var open = server.Records.Query(
            "SELECT id FROM heats WHERE contest = $1 AND number = $2 AND start > $3 AND start <= $4 AND end > $4 " +
            "AND daily BETWEEN $7 / $8 AND $7 * $8 AND size > (SELECT count(*) FROM heat_seats WHERE heat = id) " +
            "AND $5 > (SELECT count(*) FROM heat_seats JOIN members ON members.id = member WHERE heat = heats.id " +
            $"AND player IN {Newcomers.Companions("$6")})",
            row => row.GetInt32(0),
            contest, number, Now - OpenFor, Now, Newcomers.MostInOneGroup, member.Player, daily, Similar);
        var heat = open is [var first, ..] ? first : server.Records.Query(
            "INSERT INTO heats VALUES (NULL, $1, $2, $3, $4, $5, $6) RETURNING id",
            row => row.GetInt32(0), contest, number, Now, end, daily, size).Single();
        server.Records.Execute("INSERT INTO heat_seats VALUES ($1, $2, 0, $3, 0)", member.Id, heat, NextTurn(heat));
        return Of(member).Single(seating => seating.Heat.Id == heat);
    }

    public void Score(Member member, Heat heat, int points) => server.Records.Execute(
        "UPDATE heat_seats SET score = min(score + $3, 2000000000), turn = $4 WHERE member = $1 AND heat = $2 AND $3",
        member.Id, heat.Id, points, NextTurn(heat.Id));

    public void Reward(Member member, Heat heat) => server.Records.Execute(
        "UPDATE heat_seats SET rewarded = $3 WHERE member = $1 AND heat = $2 AND rewarded = 0",
        member.Id, heat.Id, Now);

    /// <summary>Ends the heats of a contest that doesn't go on. Their results stand as they are.</summary>
    public void End(int number) => server.Records.Execute(
        "UPDATE heats SET end = $3 WHERE contest = $1 AND number = $2 AND end > $3", contest, number, Now);

    /// <summary>Lets the heats of a contest go on that had been ended, and is on again.</summary>
    public void GoOn(int number, DateTimeOffset end) => server.Records.Execute(
        "UPDATE heats SET end = $3 WHERE contest = $1 AND number = $2 AND end < $3",
        contest, number, end.ToUnixTimeSeconds());

    /// <summary>
    /// Everybody in a heat, the best first. Of two with the same score, the one who had it first comes first.
    /// </summary>
    public List<(Member Member, int Score)> Standings(Heat heat)
    {
        var people = server.Records.Query(
            "SELECT member, score FROM heat_seats WHERE heat = $1 ORDER BY turn",
            row => (Id: row.GetInt32(0), Score: row.GetInt32(1)), heat.Id);
        return
        [
            .. Enumerable.Range(0, heat.Size - people.Count)
                .Select(seat => Rival(heat, FirstRival + heat.Id % IdsRepeatAfter * Largest + seat))
                .Concat(people)
                .OrderByDescending(one => one.Score)
                .Select(one => (server.Roster.Seen(one.Id), one.Score)),
        ];
    }

    /// <summary>
    /// What a computer player has scored by now. Most play little and a few a lot. Each begins with the points of a
    /// level or two, as people do.
    /// </summary>
    (int Id, int Score) Rival(Heat heat, int id)
    {
        var strength = Strongest * Luck.Between(0.65, 1.35, heat.Id, 5) * Math.Pow(Luck.Of(id, 6), 2);
        var days = (heat.End - heat.Start) / (double)Pace.Day * Pace.Done(id, heat.Start, heat.End, Now);
        return (id, (int)(heat.Daily * (Luck.Between(0.03, 0.3, id, 7) + strength * days)));
    }

    int NextTurn(int heat) => server.Records.Query(
        "SELECT ifnull(max(turn), 0) + 1 FROM heat_seats WHERE heat = $1", row => row.GetInt32(0), heat).Single();
}
