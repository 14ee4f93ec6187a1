namespace Glyphora.Client.Features.Clubs;

/// <summary>A club. Merging the server's newer record into it keeps its members, requests, chat and log.</summary>
public sealed class Guild : EncodableModel
{
    /// <summary>The longest texts, in characters. The server cuts what is longer.</summary>
    public const int LongestName = 24, LongestMotto = 60, LongestMessage = 200;

    [EncodeToSource("name")] public string Name = "";
    [EncodeToSource("avatar")] public int AvatarId;
    [EncodeToSource("motto")] public string Motto = "";
    [EncodeToSource("tier")] public int Tier = (int)GuildTier.Bronze_VI;
    [EncodeToSource("group")] public int Group;
    [EncodeToSource("rank")] public int Rank;
    [EncodeToSource("max_members")] public int MaximumMembers;
    [EncodeToSource("private")] public bool InviteRequired;

    /// <summary>The golden currency that a player must hold to join.</summary>
    [EncodeToSource("vip_req")] public int RequiredVIPLevel;

    [EncodeToSource("id")] public int ServerId;
    [EncodeToSource("member_count")] public int MemberCount;
    [EncodeToSource("points")] public decimal LeaguePoints;
    [EncodeToSource("points_multiplier")] public decimal LeaguePointsMultiplier = 1.0m;
    [EncodeToSource("coins")] public string? LeagueContributedCoins;
    [EncodeToSource("total_coins")] public string? TotalRewardedCoins;
    [EncodeToSource("total_points")] public decimal TotalPoints;
    [EncodeToSource("event_points")] public int EventPoints;
    [EncodeToSource("total_leagues")] public int TotalLeagues;

    /// <summary>What the place has won, in the ranking of a season that is over; 0 from an older server.</summary>
    [EncodeToSource("prize")] public int Prize;

    [EncodeToSource("level")] public int GuildLevel = 1;
    [EncodeToSource("active_members")] public int ActiveMemberCount;

    /// <summary>Whether the club is led by a computer player.</summary>
    [EncodeToSource("cpu")] public bool IsComputer;

    public static int RandomIcon => 1;

    public Profile? GuildMaster { get; set; }
    public GuildMembers Members { get; set; } = [];
    public List<GuildJoinRequest> PendingRequests { get; private set; } = [];
    public Conversation Chat { get; } = [];
    public Conversation Log { get; } = [];

    public decimal GetLeagueContributedCoins => Amounts.Read(LeagueContributedCoins);

    public decimal GetTotalRewardedCoins => Amounts.Read(TotalRewardedCoins);

    public GuildLevel Level => LeaguesEconomy.GetCurrentLevel(GuildLevel);

    /// <summary>The level above the club's own; for the highest level, that level itself.</summary>
    public GuildLevel NextLevel => LeaguesEconomy.GetNextLevel(GuildLevel);

    /// <summary>The points that count in the race.</summary>
    public decimal LeaguePointsFinal => Math.Floor(LeaguePoints * LeaguePointsMultiplier);

    /// <summary>Makes a club that the server doesn't know yet.</summary>
    public static Guild Create(
        string name, int avatarId, string motto, Profile leader, bool inviteRequired, int requiredVIPLevel)
    {
        leader.GuildMaster = true;
        return new()
        {
            Name = name,
            AvatarId = avatarId,
            Motto = motto,
            GuildMaster = leader,
            InviteRequired = inviteRequired,
            RequiredVIPLevel = requiredVIPLevel,
        };
    }

    /// <summary>All the coins that it takes to reach a level.</summary>
    public static decimal ProgressThisLevel(int level) =>
        LeaguesEconomy.GuildLevels.Take(level).Sum(each => each.CoinSupportRequired);

    public Profile[] GetMembers() => [.. Members.Values];

    /// <summary>A member's rank, counted from 1, by points and then by coins given. It is 0 for anybody else.</summary>
    public int GetRankInGuildById(int id) => 1 + Members.Values
        .OrderByDescending(member => member.LeaguePoints).ThenByDescending(member => member.GetLeagueCoins)
        .ToList().FindIndex(member => member.ServerId == id);

    public void AddMember(Profile? member)
    {
        Members.AddOrMerge(member?.ServerId ?? 0, member);
        if (member is { GuildMaster: true })
            GuildMaster = member;
    }

    public void RemoveMember(Profile member) => Members.Remove(member.ServerId);

    /// <summary>Takes over a new list of members. Members who stay keep their objects.</summary>
    public void MergeMembers(GuildMembers other)
    {
        foreach (var gone in Members.Keys.Except(other.Keys).ToList())
            Members.Remove(gone);
        foreach (var (id, member) in other)
            Members.AddOrMerge(id, member);
    }

    public void AddInviteRequest(GuildJoinRequest request) => PendingRequests.Add(request);

    public void RemoveInvite(GuildJoinRequest request) => PendingRequests.Remove(request);

    public void MergeInvites(List<object?>? invites) => PendingRequests =
    [
        .. from invite in JsonDictionary.Each(invites)
           let sender = Decoded<Profile>(invite.GetDictionary("membership"))
           select new GuildJoinRequest(sender, this) { ServerId = invite.GetInt("id") },
    ];

    /// <param name="writers">For each line, the id of the member who wrote it; 0 for a notice.</param>
    public void MergeChat(List<object?>? lines, List<object?>? writers = null) => Chat.Replace(lines, writers);

    public void MergeLog(List<object?>? lines) => Log.Replace(lines);

    public void Destroy() => (GuildMaster, Members) = (null, []);

    public override string ToString() => $"[Guild: {Json.Write(Encode())}]";
}

/// <summary>A player's request to join a private club.</summary>
public sealed class GuildJoinRequest(Profile sender, Guild requestedGuild)
{
    public Profile Sender => sender;
    public Guild RequestedGuild => requestedGuild;
    public int ServerId { get; init; }

    public void AcceptRequest()
    {
        LeaguesManager.DAO?.AcceptGuildRequest(this);
        requestedGuild.AddMember(sender);
        requestedGuild.RemoveInvite(this);
    }

    public void RejectRequest()
    {
        LeaguesManager.DAO?.RejectGuildRequest(this);
        requestedGuild.RemoveInvite(this);
    }
}

/// <summary>
/// The lines of a chat or log as the server sends them, the oldest first: "Ann:Hello", or "head|what happened".
/// </summary>
public sealed class Conversation : List<string>
{
    readonly List<int> writers = [];

    /// <summary>The lines with the ids of the members who wrote them: somebody else may have the same name.</summary>
    public IEnumerable<(string Line, int Writer)> Written => this.Zip(writers);

    public void Replace(List<object?>? lines, List<object?>? by = null)
    {
        Clear();
        writers.Clear();
        foreach (var (index, line) in (lines ?? []).Index())
        {
            if (line is not string text)
                continue;

            Add(text);
            writers.Add(int.TryParse($"{by?.ElementAtOrDefault(index)}", out var writer) ? writer : 0);
        }
    }
}
