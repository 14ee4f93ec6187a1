using System.Text.Json.Nodes;
using Glyphora.Server.Clubs;
using Glyphora.Server.LiveEvents;
using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.LetterBank;

/// <summary>
/// A club fills one bank with the letters of its members' words. A deposit belongs to the club in which it was begun:
/// whoever changes clubs leaves it there, and can't take part for the rest of the run.
/// </summary>
sealed class LetterBankFeature(Backend server) : EventKind
{
    const string Table = """
        CREATE TABLE IF NOT EXISTS letter_bank (
            run INTEGER, member INTEGER, club INTEGER NOT NULL, bank INTEGER NOT NULL, rewarded INTEGER NOT NULL,
            PRIMARY KEY (run, member)) WITHOUT ROWID
        """;

    const int LargestDeposit = 1_000_000;

    /// <summary>
    /// A club's computer players alone bring a little more than the second tier needs, and early enough to collect its
    /// prize.
    /// </summary>
    const double OverSecondTier = 1.05, PartOfRun = 0.85;

    static readonly int[] Tiers = [1, 2, 3];

    /// <param name="Rewarded">Which tiers' prizes were collected, with a bit for each tier.</param>
    sealed record Deposit(int Member, int Club, int Bank = 0, int Rewarded = 0);

    public static void Plug(Backend server)
    {
        server.Records.Execute(Table);
        server.Rota.Add("LetterBank", new LetterBankFeature(server));
    }

    public override void Shape(JsonObject data, Attendance player) => data["eligible"] = League.With(server, league =>
    {
        if (Enter(league, player) is not var (club, mine))
            return false;

        var needs = (data["reward_req"] ??= new JsonObject()).AsObject();
        var deposits = Deposits("run = $1 AND club = $2", player.Event.Id, club.Id);
        deposits.AddRange(club.Computers.Select(seat => Reckon(seat, club, player.Event, Number(needs["tier_2"]))));
        var ranking = club.Seats
            .Select(seat => deposits.Find(deposit => deposit.Member == seat.Member) ?? new(seat.Member, club.Id))
            .OrderByDescending(deposit => deposit.Bank).ToList();

        needs["total"] ??= needs["tier_3"]?.DeepClone();
        needs["eligible"] = ranking.Count >= Number(needs["members"]) &&
            deposits.Count(deposit => deposit.Bank > 0) >= Number(data["economy"]?["ptcps_req"]);
        data["club_total"] = deposits.Sum(deposit => deposit.Bank);
        data["rankings"] = new JsonArray([.. ranking.Select(row => Describe(row, isMe: row.Member == mine.Member))]);
        data["progress"] = new JsonObject(Tiers.Select(tier =>
            KeyValuePair.Create($"rewarded_{tier}", (JsonNode?)((mine.Rewarded >> tier & 1) == 1))));
        return true;
    });

    /// <summary>The game sends all that it has, so a late or a repeated write does no harm.</summary>
    public override void Store(Body body, Attendance player)
    {
        var bank = body.Has("bank") ? body.Number("bank", most: LargestDeposit) : 0;
        var rewarded = Tiers.Sum(tier => body.Has($"rewarded_{tier}") && body.Flag($"rewarded_{tier}") ? 1 << tier : 0);
        if (bank + rewarded > 0 && League.With(server, league => Enter(league, player)) is var (_, mine))
        {
            server.Records.Execute(
                "INSERT OR REPLACE INTO letter_bank VALUES ($1, $2, $3, $4, $5)",
                player.Event.Id, mine.Member, mine.Club, Math.Max(bank, mine.Bank), rewarded | mine.Rewarded);
        }
    }

    static int Number(JsonNode? tuned) => int.TryParse($"{tuned}", out var number) ? number : 0;

    /// <summary>The player's club and deposit; null if they can't take part.</summary>
    (Club, Deposit)? Enter(League league, Attendance attendance)
    {
        if (attendance.Player is not { } player)
            return null;

        var member = server.Roster.Of(player);
        var level = Math.Max(member.Level, PlayerRecord.Number(player.Record, "level"));
        if (level < attendance.Event.Entry.UnlockLevel || league.ClubOf(member.Id) is not { } club)
            return null;

        var mine = Deposits("run = $1 AND member = $2", attendance.Event.Id, member.Id).SingleOrDefault();
        return mine == null || mine.Club == club.Id ? (club, mine ?? new(member.Id, club.Id)) : null;
    }

    Deposit Reckon(Seat computer, Club club, EventRun run, int secondTier)
    {
        var start = run.Run.Start.ToUnixTimeSeconds();
        var end = start + (long)(run.Entry.Days * Pace.Day * PartOfRun);
        var done = Pace.Done(computer.Member, start, end, server.Now.ToUnixTimeSeconds()) -
            Pace.Done(computer.Member, start, end, computer.Joined);
        return new(computer.Member, club.Id, (int)(secondTier * OverSecondTier * computer.Share * Math.Max(0, done)));
    }

    JsonObject Describe(Deposit deposit, bool isMe)
    {
        var member = server.Roster.Seen(deposit.Member);
        var row = new JsonObject
        {
            ["id"] = member.Id,
            ["name"] = member.Name,
            ["avatar_id"] = member.Avatar,
            ["bank"] = deposit.Bank,
            ["is_me"] = isMe,
        };
        if (member.IsComputer)
            row["cpu"] = true;
        return row;
    }

    List<Deposit> Deposits(string condition, params object?[] values) => server.Records.Query(
        $"SELECT member, club, bank, rewarded FROM letter_bank WHERE {condition}",
        row => new Deposit(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3)), values);
}
