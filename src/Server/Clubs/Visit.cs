using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.Clubs;

/// <summary>One request, whose sender is known. This part has what any player may do.</summary>
/// <param name="path">The ids in the request's path.</param>
/// <param name="said">The request's body or its query.</param>
sealed partial class Visit(Backend server, League league, Player player, string language, Body path, Body said)
{
    const int LongestClubName = 24, LongestMotto = 60, LongestId = 64, LastPicture = 999;

    /// <summary>
    /// The largest number of invitations that a player has, how many of them come from one network, and the number at
    /// which the server's clubs send no more.
    /// </summary>
    const int MostInvitations = 10, MostInvitationsOfOneNetwork = 3, MostComputerInvitations = 3;

    const int BillsKept = 8, MostRequests = 100;

    static readonly JsonSerializerOptions AsTuned = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    Member me = league.Roster.Of(player) with { Player = player.Id };

    Standing Standing => league.StandingOf(me.Id);

    Club? MyClub => league.ClubOf(me.Id);

    /// <summary>
    /// Whether the request's bill was granted before: a game repeats its request until it hears the answer.
    /// </summary>
    bool IsRepeated => said.Has("bill") && Standing.Granted.Contains(Typed.Text(said.Text("bill"), LongestId));

    /// <summary>The player and all who came from the same network: they may be one person.</summary>
    List<int> Companions => server.Records.Query(
        $"SELECT id FROM members WHERE player = $1 OR player IN {Newcomers.Companions("$1")}", row => row.GetInt32(0),
        player.Id);

    Club NamedClub => ClubOf(path.Number("club", least: int.MinValue));

    /// <summary>
    /// Adds to a reply where the player stands. Only by this does a game learn that its player was removed from a club.
    /// </summary>
    public JsonObject Complete(JsonObject reply)
    {
        reply["season_remaining"] = league.Season.End - league.Now;
        reply["rolling"] = false; // a season is closed within one request
        reply["myself"] = league.Describe(me, MyClub, me);
        reply["granted"] = Texts(Standing.Granted);
        if (league.UnpaidResult(me.Id) is { } result)
        {
            foreach (var (name, part) in result)
                reply[name] = part?.DeepClone();
            reply["mvp_ranks"] = league.DescribeBest(MyClub, me);
        }

        return Reply.Success(reply);
    }

    public JsonObject Arrive()
    {
        var reply = MyClub is { } club ? About(club) : [];
        reply["economy"] = JsonSerializer.SerializeToNode(league.Economy, AsTuned);
        reply["first_rew"] = Standing.HasFirstReward;
        return reply;
    }

    // The player's own membership.

    /// <summary>
    /// Changes what others see of the player. What the request leaves out stays as it is, and so does the name if
    /// nothing is left of the new one.
    /// </summary>
    public JsonObject UpdateProfile()
    {
        Become(me with
        {
            Name = said.Has("name") && Typed.Name(said.Text("name")) is { Length: > 0 } name ? name : me.Name,
            Avatar = said.Has("avatar") ? said.Number("avatar", -1, LastPicture) : me.Avatar,
            Portrait = said.Has("portrait_id") ? Typed.Name(said.Text("portrait_id"), LongestId) : me.Portrait,
            Level = said.Has("level") ? said.Number("level") : me.Level,
            GoldenCurrency = said.Has("golden_currency") ? said.Number("golden_currency") : me.GoldenCurrency,
            SocialId = said.Has("fbid") ? Typed.Text(said.Text("fbid"), LongestId) : me.SocialId,
            UsesSocialPicture = said.Has("use_fb_pic") ? said.Number("use_fb_pic", most: 1) == 1 : me.UsesSocialPicture,
        });
        Standing.HasFirstReward |= said.Has("first_rew") && said.Flag("first_rew");
        if (said.Has("season_paid"))
            league.MarkPaid(me.Id, said.Number("season_paid"));
        return [];
    }

    /// <summary>Resets the fields that the request lists with commas, or all of them. Points and times stay.</summary>
    public JsonObject Reset()
    {
        var blank = new Member(me.Id);
        var resets = new Dictionary<string, Action>
        {
            ["name"] = () => Become(me with { Name = blank.Name }),
            ["avatar"] = () => Become(me with { Avatar = blank.Avatar }),
            ["portrait_id"] = () => Become(me with { Portrait = blank.Portrait }),
            ["fbid"] = () => Become(me with { SocialId = blank.SocialId, UsesSocialPicture = false }),
            ["first_rew"] = () => Standing.HasFirstReward = false,
            ["guild_id"] = () => league.Leave(me.Id),
        };
        foreach (var field in said.Has("fields") ? said.Text("fields").Split(',') : [.. resets.Keys])
            (resets.GetValueOrDefault(field.Trim()) ?? throw Wrong.Request("There is no such field to reset"))();
        return [];
    }

    /// <summary>Stores what the game sends. It earns the player nothing.</summary>
    public JsonObject BecomePro()
    {
        Standing.Pro = Typed.Text(said.Text("level"), LongestId);
        return [];
    }

    // Looking around.

    /// <summary>The clubs with room. Those whose requirement the player meets come first.</summary>
    public JsonObject ListOpen() =>
        List(league.Open().Where(club => club != MyClub).OrderBy(club => club.Requirement > me.GoldenCurrency));

    public JsonObject Search() => List(league.Search(said.Text("q")));

    public JsonObject View()
    {
        _ = MyClub; // the club that the player has asked to join answers now, and may let them in
        var club = NamedClub;
        var reply = About(club);
        reply["memberships"] = league.DescribeMembers(club, me);
        if (club.SeatOf(me.Id)?.Role >= Role.CoLeader)
            reply["invites"] = league.DescribeRequests(club, me);
        return reply;
    }

    public JsonObject RanksOfClub()
    {
        var club = NamedClub;
        var reply = List(league.Race(club.Tier, club.Group));
        reply["mvp_ranks"] = league.DescribeBest(club, me);
        return reply;
    }

    public JsonObject RanksOfTier()
    {
        if (!path.Has("rest") || path.Text("rest").TrimEnd('/') != "/ranks")
            throw Wrong.Unknown("Not Found");

        var tier = said.Number("tier", Tiers.Highest, Tiers.Lowest);
        return List(league.Race(tier, MyClub is { } own && own.Tier == tier ? own.Group : 1));
    }

    // Getting in.

    public JsonObject Found()
    {
        if (IsRepeated && MyClub is { } own)
            return About(own);

        GrantBill();
        var isFirst = Standing.FirstJoined == 0;
        return Welcome(league.Found(me.Id, TakeSettings), isFirst);
    }

    public JsonObject Join() => NamedClub is var club && club.IsPrivate && club != MyClub
        ? throw new Refusal("Private club", club)
        : Enter(Qualified(club));

    /// <summary>Asks to join a private club. One that isn't private any more is simply joined.</summary>
    public JsonObject Ask()
    {
        var club = Qualified(ClubOf(said.Number("guild_id", least: int.MinValue)));
        if (!club.IsPrivate || club == MyClub)
            return Enter(club);

        if (Standing.Asked != club.Id)
            league.Ask(Listening(WithRoom(club)), me.Id);
        return [];
    }

    /// <summary>Each day one more of the server's clubs invites a player who has no club.</summary>
    public JsonObject ListInvitations()
    {
        var standing = Standing;
        var invitations = standing.Invitations;
        invitations.RemoveAll(id => league.Find(id) == null);
        var isTime = standing.NextInvitation - league.Now is <= 0 or > Pace.Day; // the clock may have been ahead
        if (MyClub == null && isTime && invitations.Count < MostComputerInvitations)
        {
            standing.NextInvitation = league.Now + Pace.Day;
            var host = Rivals.ToJoin.Except(invitations).OrderBy(id => Luck.Of(id, me.Id, league.Now / Pace.Day))
                .Select(ClubOf).FirstOrDefault(club => club.Requirement == 0 && league.FreePlaces(club) > 0);
            if (host != null)
                invitations.Add(host.Id);
        }

        return List(invitations.Select(id => league.Find(id)!));
    }

    /// <summary>
    /// Joins the club that has invited the player, or declines. An invited player needn't meet the requirement.
    /// </summary>
    public JsonObject AnswerInvitation(bool accepts)
    {
        var club = ClubOf(said.Number("guild_id", least: int.MinValue));
        if (!Standing.Invitations.Remove(club.Id))
            throw new Refusal("Forbidden");

        return accepts ? Enter(club) : [];
    }

    void Become(Member changed)
    {
        if (changed != me)
            league.Roster.Save(me = changed);
    }

    /// <summary>
    /// Notes that the request's bill is granted. The game pays when it hears that. It may miss the reply, so all later
    /// replies name the bill too.
    /// </summary>
    void GrantBill()
    {
        if (said.Has("bill"))
            Standing.Granted.Add(Typed.Text(said.Text("bill"), LongestId));
        if (Standing.Granted.Count > BillsKept)
            Standing.Granted.RemoveAt(0);
    }

    Club ClubOf(int id) => league.Find(id) ?? throw new Refusal("No such club");

    Club Qualified(Club club) => club == MyClub ? club
        : club.Requirement > me.GoldenCurrency ? throw new Refusal("Vip level required", club)
        : league.KeepsOut(club, Companions) ? throw new Refusal("Removed")
        : club;

    Club WithRoom(Club club) => league.FreePlaces(club) > 0 ? club : throw new Refusal("Club is full");

    /// <summary>
    /// The club, if it takes one more request. Nobody may crowd out the others' requests, not even by being many
    /// players.
    /// </summary>
    Club Listening(Club club) => club.Requests.Count < MostRequests &&
        club.Requests.IntersectBy(Companions, request => request.Member).Count() < Newcomers.MostInOnePlace
            ? club
            : throw new Refusal("Too many requests");

    JsonObject Enter(Club club)
    {
        var isFirst = Standing.FirstJoined == 0;
        if (club != MyClub)
            league.Admit(WithRoom(club), me.Id, league.Now);
        return Welcome(club, isFirst);
    }

    JsonObject Welcome(Club club, bool isFirst)
    {
        var reply = About(club);
        reply["first_guild"] = isFirst;
        return reply;
    }

    /// <summary>
    /// Takes over what a leader chooses. The game sends its whole record of the club; the rest of it is ignored.
    /// </summary>
    void TakeSettings(Club club)
    {
        var sent = said.Object("guild");
        club.Avatar = sent.Has("avatar") ? sent.Number("avatar", most: LastPicture) : club.Avatar;
        club.Motto = sent.Has("motto") ? Typed.Text(sent.Text("motto"), LongestMotto) : club.Motto;
        club.IsPrivate = sent.Has("private") ? sent.Flag("private") : club.IsPrivate;
        club.Requirement = sent.Has("vip_req") ? sent.Number("vip_req") : club.Requirement;
        club.Name = sent.Has("name") ? Typed.Name(sent.Text("name"), LongestClubName) : club.Name;
        if (club.Name == "")
            throw new Refusal("Name required");
    }

    JsonObject About(Club club) => new() { ["guild"] = league.Describe(club) };

    JsonObject List(IEnumerable<Club> clubs) => new() { ["guilds"] = league.Describe(clubs) };
}
