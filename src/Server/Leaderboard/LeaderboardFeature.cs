/*
 * Keeps one row of sums for each member and ranks these rows together with the computer players
 * that Crowd works out on the fly. Plug creates the table and maps the routes; both kinds of post
 * end in Add, which writes the row, and Rank calls Add as well before it reads. Nothing resets the
 * monthly sums when a month ends: each row names the month its sum belongs to, and a sum of
 * another month is read as 0.
 */
using System.Text.Json.Nodes;
using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.Leaderboard;

/// <summary>Ranks everybody by their golden currency: this month's or all, at home or in the world.</summary>
sealed class LeaderboardFeature(Backend server)
{
    /// <summary>
    /// The monthly sum holds only for the month beside it. The column scored has the time in
    /// milliseconds of the last gain, or of the row's creation, and settles ties.
    /// </summary>
    const string Table = """
        CREATE TABLE IF NOT EXISTS leaderboard (
            member INTEGER PRIMARY KEY, country TEXT NOT NULL, month INTEGER NOT NULL, monthly INTEGER NOT NULL,
            lifetime INTEGER NOT NULL, scored INTEGER NOT NULL)
        """;

    const string Path = "/api/leaderboards", Own = Path + "/{id:int:min(1)}";
    /// <summary>
    /// This limits only the lines that are sent; a player's own rank is counted over the whole
    /// ranking.
    /// </summary>
    const int Rows = 200;

    /// <summary>
    /// Months get consecutive numbers across years: December 2025 is 24312 and January 2026 is
    /// 24313.
    /// </summary>
    int Month => server.Now.Year * 12 + server.Now.Month;

    public static void Plug(Backend server)
    {
        server.Records.Execute(Table);
        var board = new LeaderboardFeature(server);
        var records = server.Records;
        server.Roster.Abandoned += member => records.Execute("DELETE FROM leaderboard WHERE member = $1", member.Id);
        server.Routes.MapPost(Path, (Caller caller, Body body) =>
            caller.For(body.Number("user_id", least: 1), own => board.Add(own, points: 0)));
        server.Routes.MapPut(Own, (int id, Caller caller, Body body) =>
            caller.For(id, own => board.Report(own, body)));
        // The word "or" belongs to the patterns, so && joins two complete checks, one for each
        // parameter.
        server.Routes.MapGet(Own, (int id, Caller caller, string type, string interval) =>
            type is "global" or "country" && interval is "monthly" or "lifetime"
                ? caller.For(id, own => board.Rank(own, type == "country", interval == "monthly"))
                : throw Wrong.Request("The type is global or country, the interval monthly or lifetime"));
    }

    /// <summary>
    /// The player's record goes before what About says. The result is always two letters from A to
    /// Z, which Crowd.Sums relies on when it reads the first two characters: "de" becomes "DE",
    /// while "DEU" or nothing becomes "US".
    /// </summary>
    static string CountryOf(Player player) =>
        $"{player.Record["country"] ?? player.About["country"]}".ToUpperInvariant() is
            [>= 'A' and <= 'Z', >= 'A' and <= 'Z'] code ? code : "US";

    /// <summary>
    /// Adds what a player has earned. A resync names what awards have brought, which is counted already, so only the
    /// player's record counts then.
    /// </summary>
    JsonObject Report(Player player, Body body) => $"{body.Json["update_lifetime"]}" == "true"
        ? Add(player, 0, (long)PlayerRecord.Number(player.Record, "stars"))
        : Add(player, Posts.Points(server.Records, player, body, "value"));

    JsonObject Add(Player player, int points, long leastLifetime = 0)
    {
        // All right-hand sides see the old row, so their order doesn't matter. If a row has 50 for
        // month 24315 and 300 in all, 20 points in month 24316 make it 20 and 320. With 0 points
        // the month, its sum and the time stay, and lifetime can only rise, to $5 at least.
        server.Records.Execute(
            """
            INSERT INTO leaderboard VALUES ($1, $2, $3, $4, max($4, $5), $6) ON CONFLICT DO UPDATE SET
                country = $2, monthly = min($7, iif(month = $3 OR $4 = 0, monthly, 0) + $4),
                month = iif($4 > 0, $3, month), lifetime = min($7, max(lifetime + $4, $5)),
                scored = iif($4 > 0, $6, scored)
            """,
            server.Roster.Of(player).Id, CountryOf(player), Month, points, leastLifetime,
            server.Now.ToUnixTimeMilliseconds(), int.MaxValue); // the game reads no larger sum
        return Reply.Success();
    }

    JsonObject Rank(Player player, bool isAtHome, bool isMonthly)
    {
        // This makes sure that the player has a row, with the same country that the query below
        // filters by. Without it, a newcomer would be missing from the ranking and get rank 0.
        Add(player, points: 0);
        var me = server.Roster.Of(player).Id;
        var country = CountryOf(player);
        // For the world, NOT $2 is true and the country doesn't matter. Rows come with the
        // earliest gain first, which the sort below depends on.
        var people = server.Records.Query(
            "SELECT member, iif(month = $1, monthly, 0), lifetime FROM leaderboard WHERE NOT $2 OR country = $3 " +
            "ORDER BY scored, member",
            row => (Member: row.GetInt32(0), Value: row.GetInt64(isMonthly ? 1 : 2), Lifetime: row.GetInt64(2)),
            Month, isAtHome, country);
        // The sort is stable, so equal sums keep this order: computer players first, then whoever
        // got there earlier.
        var ranking = Crowd.Sums(isAtHome ? country : null, isMonthly, server.Now)
            .Concat(people.Select(person => (person.Member, person.Value)))
            .OrderByDescending(line => line.Value).ToList();

        var mine = people.Find(person => person.Member == me);
        return Reply.Success(new()
        {
            ["country"] = country,
            ["total"] = mine.Value,
            ["lifetime_value"] = mine.Lifetime,
            ["rank"] = ranking.FindIndex(line => line.Member == me) + 1,
            ["rankings"] = new JsonArray([.. ranking.Take(Rows).Select((line, index) =>
            {
                var row = server.Roster.Seen(line.Member).AsRow(isMe: line.Member == me);
                row["rank"] = index + 1;
                row["value"] = line.Value;
                return row;
            })]),
        });
    }
}
