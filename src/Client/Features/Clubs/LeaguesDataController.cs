using static Glyphora.Client.EncodableModel;
using static Glyphora.Client.Features.Clubs.GuildStateChange;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// All that the game knows of clubs, built anew in every run from the server's replies. Only the player's standing is
/// stored, to tell what has changed since.
/// </summary>
public sealed partial class LeaguesDataController : Component
{
    /// <summary>Two values in place of a club's id: the player has no club, or the server has never answered.</summary>
    const int None = -1, Unknown = -2;

    public static readonly IReadOnlyDictionary<int, Dictionary<string, string>> LeaguesProMembershipPackages =
        new Dictionary<int, Dictionary<string, string>>
        {
            [0] = new() { ["id"] = "id_leagues_pro0", ["sale_price"] = "19.99" },
            [1] = new() { ["id"] = "id_leagues_pro1", ["sale_price"] = "34.99" },
            [2] = new() { ["id"] = "id_leagues_pro2", ["sale_price"] = "49.99" },
        };

    readonly Guilds rankedGuilds = [], rankedGuildsInTier = [], eligibleGuilds = [], myGuildInvites = [];
    readonly Guilds knownGuilds = [];
    readonly GuildMembers knownMembers = [];
    Profile? dummyProfile;

    public Bills Bills { get; } = new();
    public bool FirstGuild { get; set; }
    public bool HasCollectedFirstGuildReward { get; set; } = true;
    public decimal DailyRewardAmount { get; set; }

    /// <summary>
    /// A change that the player must still be told of. Every reply reports it again, until a screen has shown and
    /// cleared it.
    /// </summary>
    public GuildStateChange StatusChangeToShowThisSession { get; set; } = none;

    public int MyId { get; set; } = None;

    /// <summary>The player's profile. Until the server has answered, it is a placeholder with the id -1.</summary>
    public Profile MyProfile => GetGuildMember(MyId) ?? (dummyProfile ??= new() { ServerId = None });

    public Guild? MyGuild => GetGuild(MyProfile.GuildServerId);

    public int MyGuildServerId => MyProfile.GuildServerId;

    public List<Guild> GuildsToJoin => [.. eligibleGuilds.Values];
    public List<Guild> GuildsInvited => [.. myGuildInvites.Values];
    public List<Guild> GuildsInMyTier => [.. rankedGuilds.Values];
    public List<Guild> GuildsInSearchedTier => [.. rankedGuildsInTier.Values];

    // The player's membership as of the last reply.
    public int Pref_GuildId { get => Stage.Settings.GetInt("guild_id", Unknown); set => Store("guild_id", value); }
    public int Pref_PendingInviteId { get => Stage.Settings.GetInt("is_pending"); set => Store("is_pending", value); }
    public bool IsMaster { get => IsSet("is_master"); set => Store("is_master", value ? 1 : 0); }
    public bool IsOfficer { get => IsSet("is_officer"); set => Store("is_officer", value ? 1 : 0); }

    /// <summary>
    /// Whether the player is in a club. Unlike <see cref="MyGuild"/>, this is known even before the server has
    /// answered.
    /// </summary>
    public bool IsMember => Pref_GuildId >= 0;

    /// <summary>Whether the player has asked to found a club that no reply has shown yet.</summary>
    public bool Pref_CreatedGuild { get => IsSet("is_creating"); set => Store("is_creating", value ? 1 : 0); }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    LeaguesManager Manager => Object.Get<LeaguesManager>()!;

    public Profile? GetGuildMember(int id) => knownMembers.GetValueOrDefault(id);

    public Guild? GetGuild(int id) => knownGuilds.GetValueOrDefault(id) ?? rankedGuilds.GetValueOrDefault(id) ??
        rankedGuildsInTier.GetValueOrDefault(id) ?? myGuildInvites.GetValueOrDefault(id);

    /// <summary>The clubs whose names begin so, and first the one that is called so.</summary>
    public List<Guild> GetKnownGuildsByName(string query) =>
    [
        .. knownGuilds.Values.Where(guild => guild.Name.StartsWith(query, StringComparison.OrdinalIgnoreCase))
            .OrderBy(guild => guild.Name.Length > query.Length),
    ];

    public void AddOrMergeKnownMember(Profile? member) => knownMembers.AddOrMerge(member?.ServerId ?? 0, member);

    public void AddOrMergeKnownGuild(Guild guild) => knownGuilds.AddGuild(guild.ServerId, guild);

    public void DecodeAndAddOrMergeGuild(Dictionary<string, object?>? guild)
    {
        if (guild != null)
            AddOrMergeKnownGuild(Decoded<Guild>(guild));
    }

    public void DecodeAndAnddOrMergeGuildMember(Dictionary<string, object?> member) =>
        AddOrMergeKnownMember(Decoded<Profile>(member));

    /// <summary>Reads the news in every successful reply, before the reply goes to whoever asked for it.</summary>
    public void DataFilter(JsonDictionary reply)
    {
        if (reply.Contains("first_guild"))
            FirstGuild = reply.GetBool("first_guild");
        if (reply.Contains("first_rew"))
            HasCollectedFirstGuildReward = reply.GetBool("first_rew");

        Bills.Settle(reply.GetList("granted"));
        Manager.ReadSeason(reply);
        ReadSeasonResults(reply);
        if (Logger.Leagues && reply.Data.TryGetValue("tournament_info", out var tournament))
            Log.Note($"Tournament Info from Leagues [DEPRECATED]:\n{PrettyPrint.PrintJSON(tournament)}");

        if (reply.GetDictionary("myself") is not { } myself)
            return;

        if (reply.GetBool("data_flush"))
            Flush(reply);
        ReadMyself(myself);
        FindMyGuild(reply);
        ReportChanges();
    }

    /// <summary>Forgets the player's membership. A restored progress may bring another.</summary>
    internal void ForgetMyself()
    {
        IsMaster = false;
        IsOfficer = false;
        FirstGuild = false;
        HasCollectedFirstGuildReward = true;
        Pref_GuildId = None;
        MyId = None;
        dummyProfile = null;
        wasRestored = true;
        LeaguesServerController.Standings.Change();
        ForgetSeasonResults();
    }

    internal void ReadMyself(Dictionary<string, object?> myself)
    {
        var me = Decoded<Profile>(myself);
        if (isProfileUnheard && me.ServerId == MyId)
        {
            // The server hasn't got the player's latest choices yet.
            me.Name = MyProfile.Name;
            me.AvatarId = MyProfile.AvatarId;
            me.Portrait_ID = MyProfile.Portrait_ID;
        }

        MyId = me.ServerId;
        AddOrMergeKnownMember(me);
    }

    protected override void OnCreate()
    {
        Bus.Hear(Notifications.OnFacebookPluginUpdate, OnFacebookPluginUpdate);
        App.Player.OnStarsChanged.Add(CopyBalance);
    }

    static bool IsSet(string key) => Stage.Settings.GetInt(key) == 1;

    static void Store(string key, int value)
    {
        if (Stage.Settings.HasKey(key) && Stage.Settings.GetInt(key) == value)
            return;

        Stage.Settings.SetInt(key, value);
    }

    void Flush(JsonDictionary reply)
    {
        if (Logger.Leagues)
            Log.Warning($"|Flush Leagues Data| {PrettyPrint.PrintJSON(reply.Data)}");

        knownMembers.Clear();
        foreach (var guilds in new[] { knownGuilds, rankedGuilds, rankedGuildsInTier, eligibleGuilds })
            guilds.Clear();
    }

    /// <summary>Finds the player's club. The game may never have seen it, as when a request was accepted.</summary>
    void FindMyGuild(JsonDictionary reply)
    {
        if (MyGuildServerId != None && !knownGuilds.ContainsKey(MyGuildServerId))
        {
            if (reply.GetJsonDictionary("guild")?.GetInt("id") == MyGuildServerId)
                DecodeAndAddOrMergeGuild(reply.GetDictionary("guild"));
            else if (MyGuild == null)
                GetGuildAndMembers(MyGuildServerId);
        }

        if (MyGuild is not { } guild)
            return;

        guild.AddMember(MyProfile);
        LeaguesTracker.CheckDailyRollover();
    }

    void ReportChanges()
    {
        var me = MyProfile;
        var earlier = Pref_GuildId;
        if (earlier == None && me.GuildServerId != None)
        {
            // If the player has founded the club, the reply to that request has reported it already. If the player
            // doesn't lead the club, the founding had failed, and they have joined another one.
            var isFounder = Pref_CreatedGuild && me.GuildMaster;
            Manager.OnGuildStatusChanged(isFounder ? createGuild : joinGuild, forDisplayOnly: isFounder);
            Pref_CreatedGuild = false;
        }

        if (earlier >= 0 && me.GuildServerId == None)
            Report(leaveGuild, leftGuildId: earlier);
        if (earlier >= 0 && MyGuild is { } guild && guild.ServerId != earlier && !Pref_CreatedGuild)
            Manager.OnGuildStatusChanged(joinGuild);
        if (!IsMaster && me.GuildMaster)
            Report(becameMaster);
        if (!IsOfficer && me.Officer)
            Report(bacameOfficer);
        if (StatusChangeToShowThisSession != none)
            Manager.OnGuildStatusChanged(StatusChangeToShowThisSession, forDisplayOnly: true);
        if (me.PendingGuildRequestId != 0 && me.PendingGuildRequestId != Pref_PendingInviteId)
            Manager.OnGuildStatusChanged(nowPendingInvite);

        Pref_GuildId = me.GuildServerId;
        Pref_PendingInviteId = me.PendingGuildRequestId;
        IsMaster = me.GuildMaster;
        IsOfficer = me.Officer;

        void Report(GuildStateChange change, int leftGuildId = None)
        {
            StatusChangeToShowThisSession = change;
            Manager.OnGuildStatusChanged(change, leftGuildId: leftGuildId);
        }
    }
}
