using System.Text.Json.Nodes;

namespace Glyphora.Server.Clubs;

// The end of a season, and the results that wait until a game says that it has paid them.
sealed partial class League
{
    /// <summary>A computer leader makes everybody a co-leader who has scored on this many days of a season.</summary>
    const int SteadyDays = 4;

    /// <summary>The last result with all prizes that are still unpaid, and that season's ranks; or null.</summary>
    public JsonObject? UnpaidResult(int member)
    {
        var unpaid = records.Query(
            "SELECT season, reward, result FROM club_results WHERE member = $1 ORDER BY season",
            row => (Season: row.GetInt32(0), Reward: row.GetInt64(1), Text: row.GetString(2)), member);
        if (unpaid is not [.., var last])
            return null;

        var result = JsonNode.Parse(last.Text)!.AsObject();
        var rewards = result["season_rewards"]!;
        rewards["season"] = last.Season;
        rewards["first_season"] = unpaid[0].Season;
        rewards["reward"] = $"{unpaid.Sum(each => each.Reward)}";
        return result;
    }

    public void MarkPaid(int member, int season) =>
        records.Execute("DELETE FROM club_results WHERE member = $1 AND season <= $2", member, season);

    static void RememberSeason(Club club, Crew crew)
    {
        foreach (var (index, (seat, points)) in club.Seats
            .Select(seat => (seat, points: crew.Points(club, seat))).OrderByDescending(each => each.points).Index())
            (seat.LastPoints, seat.LastRank) = (points, index + 1);
    }

    void Close()
    {
        var all = clubs.Where("true ORDER BY id");
        all.ForEach(club => CatchUp(club));

        // To ask for each group's clubs would store all clubs each time.
        foreach (var group in all.GroupBy(club => (club.Tier, club.Group)))
            Reward([.. group], LineUp(group.Key.Tier, group.Key.Group, [.. group])); // before any changes its tier

        var ranks = all.ConvertAll(Rank);
        foreach (var (club, rank) in all.Zip(ranks))
            BeginAnew(club, rank);
        all.ForEach(club => club.Group = Club.NoGroup);
        foreach (var tier in all.Where(club => club.People.Any()).GroupBy(club => club.Tier))
            Group(tier);
        Save();
    }

    /// <summary>Shares out the clubs of a tier. Each goes to the first group with room for it.</summary>
    void Group(IEnumerable<Club> tier)
    {
        var groups = new List<List<string>>(); // the networks of their clubs
        foreach (var club in tier)
        {
            var network = NetworkOf(club);
            if (groups.Find(group => HasRoom(group.Count, group.Count(other => other == network))) is not { } open)
                groups.Add(open = []);
            open.Add(network);
            club.Group = 1 + groups.IndexOf(open);
        }
    }

    /// <param name="group">The clubs of a race that are stored.</param>
    void Reward(List<Club> group, List<Club> race)
    {
        var result = new JsonObject
        {
            ["season_ranks"] = new JsonArray([.. race.Select((club, index) =>
            {
                var row = Describe(club);
                row["prize"] = Economy.Reward(club.Tier, index + 1); // the game may have the next season's economy
                return row;
            })]),
        };
        foreach (var club in group)
        {
            var rank = Rank(club);
            var reward = Economy.Reward(club.Tier, rank);
            var tier = Tiers.After(club.Tier, rank);
            var scorers = club.People.Where(seat => seat.Points > 0).ToList();
            if (reward <= 0 || scorers is [])
                continue;

            result["season_rewards"] = new JsonObject
            {
                ["promoted"] = tier < club.Tier,
                ["demoted"] = tier > club.Tier,
                ["last_rank"] = rank,
                ["last_tier"] = club.Tier,
                ["last_points_multiplier"] = club.Multiplier,
            };
            var text = result.ToJsonString();
            foreach (var seat in scorers)
            {
                records.Execute(
                    "INSERT OR REPLACE INTO club_results VALUES ($1, $2, $3, $4)",
                    seat.Member, Season.Id, reward, text);
            }
        }
    }

    void BeginAnew(Club club, int rank)
    {
        var tier = Tiers.After(club.Tier, rank);
        Talk.Tell(club, tier < club.Tier ? News.Rose : tier > club.Tier ? News.Fell : News.Stayed, detail: $"{rank}");
        RememberSeason(club, Crew);
        club.Seasons++;
        club.TotalPoints += Crew.Points(club);
        club.TotalRewards += Economy.Reward(club.Tier, rank);

        foreach (var seat in club.People)
        {
            var standing = StandingOf(seat.Member);
            standing.BestSeason = Math.Max(standing.BestSeason, seat.Points);
            if (!club.IsFounded && seat.Days >= SteadyDays)
                Appoint(club, seat, Role.CoLeader);
            (seat.Points, seat.Days) = (0, 0);
        }

        club.Tier = tier;
        club.PointsLeft = 0;
        club.Multiplier = 1.0m;
        Crew.ShareOut(club);
    }
}
