/*
 * Turns clubs, their members and join requests into the JSON records that the game is sent. The
 * lists are built from the two single-record forms of Describe, and both of those pass through
 * Marked, which adds the keys that only some records have. Points, coins and ranks are worked out
 * for the league's moment, Now. Reading can also write: StandingOf adds a standing for a person
 * who has none, and Rank keeps the order of a group, so ForgetRaces must come between a change of
 * points and a new description.
 */
using System.Text.Json.Nodes;
using Glyphora.Server.Members;
using Glyphora.Server.Tickets;

namespace Glyphora.Server.Clubs;

// Clubs and members as the game reads them. A record is always whole: the game resets whatever one leaves out.
sealed partial class League
{
    const int BestMembers = 5;

    /// <summary>
    /// Runs through the whole sequence first. Open and Search catch clubs up only as they are read,
    /// and a rank depends on other clubs' scores.
    /// </summary>
    public JsonArray Describe(IEnumerable<Club> list) => [.. list.ToList().Select(Describe)];

    /// <summary>
    /// TotalPoints grows only when a season closes, so the running points are added here: 4000
    /// stored and 300 now give 4300.
    /// </summary>
    public JsonObject Describe(Club club) => Marked(!club.IsFounded, new()
    {
        ["id"] = club.Id,
        ["name"] = club.Name,
        ["avatar"] = club.Avatar,
        ["motto"] = club.Motto,
        ["private"] = club.IsPrivate,
        ["vip_req"] = club.Requirement,
        ["tier"] = club.Tier,
        ["group"] = club.Group,
        ["rank"] = Rank(club),
        ["level"] = club.Level,
        ["max_members"] = Economy.PlacesAt(club.Level),
        ["member_count"] = club.Seats.Count,
        ["active_members"] = club.Seats.Count(seat => seat.IsActive(Now)),
        ["points"] = Crew.Points(club),
        ["points_multiplier"] = Crew.Multiplier(club),
        ["coins"] = $"{Crew.Coins(club)}",
        ["total_coins"] = $"{club.TotalRewards}",
        ["total_points"] = club.TotalPoints + Crew.Points(club),
        ["total_leagues"] = club.Seasons,
        ["event_points"] = 0,
    });

    /// <param name="club">The club that the member is in.</param>
    /// <param name="viewer">The member who asks. Only about themselves are they told which player it is.</param>
    public JsonObject Describe(Member member, Club? club, Member viewer, long? shownPoints = null)
    {
        // Null without a club or a place in it; the record then says -1 for guild_id and
        // last_season_rank, and false for both roles.
        var seat = club?.SeatOf(member.Id);
        // Computer players get a made-up standing, so that describing them stores none.
        var standing = member.IsComputer ? Pretend(member, seat) : StandingOf(member.Id);
        // Points made outside a club count only if they are from this very season; older ones show
        // as 0.
        var points = seat != null ? Crew.Points(club!, seat)
            : standing.SeasonAlone == Season.Id ? standing.PointsAlone : 0;
        var isSelf = member.Id == viewer.Id;
        // The llp leaves out the running points, not shownPoints, and stops at 0: a total of 200
        // with 250 running gives 0, not -50. The mvp needs points as well as rank 1, because
        // RememberSeason ranks members even where nobody has scored.
        return Marked(member.IsComputer, new()
        {
            ["id"] = member.Id,
            ["name"] = member.Name,
            ["avatar"] = member.Avatar,
            ["portrait_id"] = member.Portrait,
            ["level"] = member.Level,
            ["golden_currency"] = member.GoldenCurrency,
            ["gt_subscription"] = !member.IsComputer && TicketsFeature.HasGolden(records, member.Player, Now),
            ["guild_id"] = seat == null ? -1 : club!.Id,
            ["leader"] = seat?.Role == Role.Leader,
            ["co_leader"] = seat?.Role == Role.CoLeader,
            ["active"] = seat?.IsActive(Now) ?? false,
            ["pending"] = standing.Asked ?? 0,
            ["points"] = shownPoints ?? points,
            ["coins"] = $"{(seat == null ? 0 : Crew.Coins(club!, seat))}",
            ["contributed_at"] = standing.Contributed,
            ["first_club_joined_at"] = standing.FirstJoined,
            ["llp"] = Math.Clamp(standing.TotalPoints - points, 0, int.MaxValue),
            ["best_season_lp"] = standing.BestSeason,
            ["last_season_lp"] = Math.Min(seat?.LastPoints ?? 0, int.MaxValue),
            ["last_season_rank"] = seat?.LastRank ?? -1,
            ["mvp"] = seat is { LastRank: 1, LastPoints: > 0 },
            ["mvp_rew"] = 0,
            ["vlm_cs"] = false,
            ["use_fb"] = isSelf && member.UsesSocialPicture,
        }, isSelf ? [("u_id", viewer.Player), ("fbid", member.SocialId)] : []);
    }

    /// <summary>All members of a club, the best first.</summary>
    public JsonArray DescribeMembers(Club club, Member viewer) =>
    [
        .. club.Seats.OrderByDescending(seat => Crew.Points(club, seat))
            .ThenByDescending(seat => Crew.Coins(club, seat))
            .Select(seat => Describe(Roster.Seen(seat.Member), club, viewer)),
    ];

    /// <summary>The best members of last season, with their points of then.</summary>
    public JsonArray DescribeBest(Club? club, Member viewer) =>
    [
        .. (club?.Seats ?? []).Where(seat => seat.LastPoints > 0).OrderBy(seat => seat.LastRank).Take(BestMembers)
            .Select(seat => Describe(Roster.Seen(seat.Member), club, viewer, seat.LastPoints)),
    ];

    /// <summary>
    /// Passing no club makes each applicant a member without a seat, with the points they made
    /// alone.
    /// </summary>
    public JsonArray DescribeRequests(Club club, Member viewer) =>
    [
        .. club.Requests.Select(request => new JsonObject
        {
            ["id"] = request.Member,
            ["membership"] = Describe(Roster.Seen(request.Member), null, viewer),
        }),
    ];

    /// <summary>Marks clubs and members of the server's own by the key "cpu", which the others don't have.</summary>
    static JsonObject Marked(bool isComputer, JsonObject record, params (string Name, JsonNode Value)[] more)
    {
        if (isComputer)
            record["cpu"] = true;
        foreach (var (name, value) in more)
            record[name] = value;
        return record;
    }

    /// <summary>
    /// Rivals.Make seats members with a Joined of 0, which is raised to 1 here, since 0 stands for
    /// having no seat.
    /// </summary>
    Standing Pretend(Member computer, Seat? seat) => new()
    {
        FirstJoined = seat == null ? 0 : Math.Max(seat.Joined, 1),
        TotalPoints = computer.GoldenCurrency,
        BestSeason = seat?.LastPoints ?? 0,
    };
}
