using System.Collections;
using static Glyphora.Client.EncodableModel;
using static Glyphora.Client.Features.Clubs.GuildStateChange;
using static Glyphora.Client.Features.Clubs.LeaguesNotifyType;

namespace Glyphora.Client.Features.Clubs;

// What the player does in clubs. Some of it shows at once; if the server refuses, its next reply corrects it. Nothing
// is paid before the server has agreed. A callback for a result hears of failures, too.
public sealed partial class LeaguesDataController
{
    const int ShortestQuery = 2;

    readonly Newest chats = new();

    static LeaguesServerController Api => LeaguesManager.API!;

    static LeaguesChatController ChatApi => LeaguesManager.CHAT_API!;

    bool MayAnswerRequests => MyProfile.GuildMaster || MyProfile.Officer;

    // Finding a club.

    public void UpdateEligibleGuildsToJoin()
    {
        if (MyGuild != null)
            return;

        Api.GetEligibleGuildsToJoin(reply =>
        {
            Refill(eligibleGuilds, reply);
            knownGuilds.Update(reply.GetList("guilds"));
        });
    }

    public void UpdateMyGuildInvites() => Api.GetMyGuildInvites(MyProfile, reply => Refill(myGuildInvites, reply));

    public void RemoveGuildInviteById(int guildId) => myGuildInvites.RemoveKnownGuild(guildId);

    /// <summary>
    /// Asks the server, and returns the matching clubs that are known so far. Null if the query is too short.
    /// </summary>
    public Dictionary<int, Guild>? GetGuildsByName(string query)
    {
        if (query.Length < ShortestQuery)
            return null;

        Api.GetGuildsByName(query, reply => knownGuilds.Update(reply.GetList("guilds")));
        return GetKnownGuildsByName(query).ToDictionary(guild => guild.ServerId);
    }

    public Guilds GetGuildsInMyTier()
    {
        if (MyGuild != null)
            Api.GetGuildsInMyTier(MyGuildServerId, reply => Refill(rankedGuilds, reply));
        return rankedGuilds;
    }

    public void RequestGuildsByTier(int tier, Action? callback = null) => Api.GetGuildsInThisTier(tier, reply =>
    {
        Refill(rankedGuildsInTier, reply);
        callback?.Invoke();
    });

    /// <summary>Asks the server for a club, and returns what is known of it so far.</summary>
    public Guild? GetGuildAndMembers(int guildId)
    {
        Api.GetOtherGuild(MyProfile, guildId, reply => Run(Reload(reply)));
        return GetGuild(guildId);
    }

    public Guild? GetMembersAndUpdateMyGuild() => MyGuild is { } guild ? GetGuildAndMembers(guild.ServerId) : null;

    // Joining and leaving.

    /// <returns>The club as it was sent to the server; null if the player can't pay for it.</returns>
    public Guild? PurchaseGuild(
        int avatarId, string name, string motto, bool inviteRequired, int vipLevel, Action<bool>? result = null)
    {
        var cost = LeaguesEconomy.CostToCreate;
        if (App.Player.Credits < cost)
            return null;

        Pref_CreatedGuild = true;
        var guild = Guild.Create(name, avatarId, motto, MyProfile, inviteRequired, vipLevel);
        var bill = Bills.Write(cost, "Club Creation", inCoins: true);
        Api.CreateGuild(guild, bill, Founded, Unpaid(bill, result));
        return guild;

        void Founded(JsonDictionary reply)
        {
            Bills.Pay(bill);
            ReadGuild(reply);
            rankedGuilds.Clear();
            Manager.OnGuildStatusChanged(createGuild);
            result?.Invoke(true);
        }
    }

    /// <summary>Joins an open club, or asks a private one.</summary>
    /// <returns>The club; null if it isn't known.</returns>
    public Guild? JoinGuild(int guildId)
    {
        Pref_CreatedGuild = false;
        var guild = GetGuild(guildId);
        var left = MyGuild;
        if (guild is { InviteRequired: true })
            JoinPrivateGuild(guildId);
        else if (guild != null)
            Api.JoinGuild(guild, Joined);
        return guild;

        void Joined(JsonDictionary reply)
        {
            if (left != null)
                knownGuilds.RemoveKnownGuild(left.ServerId);
            ReadGuild(reply);
        }
    }

    public void JoinPrivateGuild(int guildId)
    {
        if (GetGuild(guildId) is { } guild)
            Api.JoinPrivateGuild(guild, null);
    }

    public void RespondToClubInvite(int guildId, bool accepted)
    {
        if (MyGuild == null)
            Api.ConsumeClubInvite(MyProfile, guildId, accepted, null);
    }

    /// <summary>Removes a member from the player's club. Players who remove themselves leave it.</summary>
    public void RemoveGuildMember(Profile member)
    {
        if (MyGuild is not { } guild)
            return;

        var isMe = member.ServerId == MyProfile.ServerId;
        guild.RemoveMember(member);
        if (isMe)
            Pref_GuildId = None;
        Api.RemoveGuildMember(MyProfile, guild, member, isMe ? Left : ReadGuild, isMe ? Stayed : Undo(() =>
        {
            member.GuildServerId = guild.ServerId;
            guild.AddMember(member);
        }));

        void Left(JsonDictionary reply)
        {
            knownGuilds.RemoveKnownGuild(guild.ServerId);
            UpdateEligibleGuildsToJoin();
            UpdateMyGuildInvites();
            Manager.OnGuildStatusChanged(leaveGuild, LeaguesManager.SelfLeave, guild.ServerId);
        }

        // Remembers that the player is still in the club. Otherwise the next reply would welcome them there again.
        void Stayed(string path) => Pref_GuildId = guild.ServerId;
    }

    /// <summary>
    /// Called when the server says that the player isn't in the club that the game has stored as theirs.
    /// </summary>
    public void UpdateGuildMemberLeave()
    {
        Notify(OnMyProfileUpdate);
        Manager.OnGuildStatusChanged(leaveGuild, LeaguesManager.SelfLeave);
    }

    public void ResetMembership(string fields) => Api.ResetMembership(MyProfile, null, fields);

    // Leading the club.

    public void UpdateMyGuildInfo(Action<bool>? result = null)
    {
        if (MyGuild is { } guild)
            Api.UpdateGuildInfo(MyProfile, guild, Updated, failed: _ => result?.Invoke(false));

        void Updated(JsonDictionary reply)
        {
            ReadGuild(reply);
            result?.Invoke(true);
        }
    }

    public void InviteMemberToMyGuild(int membershipId, LeaguesReply? done = null)
    {
        if (MyGuild != null)
            Api.InviteToMyGuild(MyProfile, MyGuildServerId, membershipId, done);
    }

    public void PromoteMember(Profile member, LeaguesReply? done = null)
    {
        if (!MyProfile.GuildMaster || MyGuild is not { } guild)
            return;

        Appoint(guild, member, isOfficer: true);
        Api.PromoteMember(MyProfile, guild, member, done, Undo(() => Appoint(guild, member, isOfficer: false)));
    }

    public void DemoteMember(Profile member, LeaguesReply? done = null)
    {
        if (!MyProfile.GuildMaster || MyGuild is not { } guild)
            return;

        Appoint(guild, member, isOfficer: false);
        Api.DemoteMember(MyProfile, guild, member, done, Undo(() => Appoint(guild, member, isOfficer: true)));
    }

    public void AcceptGuildRequest(GuildJoinRequest request)
    {
        if (!MayAnswerRequests)
            return;

        MyGuild?.RemoveInvite(request);
        Api.AcceptInviteRequest(MyProfile, request, Accepted, Undo(() =>
        {
            request.RequestedGuild.RemoveMember(request.Sender);
            request.RequestedGuild.AddInviteRequest(request);
        }));

        void Accepted(JsonDictionary reply)
        {
            ReadGuild(reply);
            if (MyGuild is not { } guild)
                return;

            ReadRequests(guild, reply);
            var member = reply.GetDictionary("membership") is { } record ? Decoded<Profile>(record) : null;
            guild.AddMember(member);
            AddOrMergeKnownMember(member);
        }
    }

    public void RejectGuildRequest(GuildJoinRequest request)
    {
        if (!MayAnswerRequests)
            return;

        MyGuild?.RemoveInvite(request);
        Api.RejectInviteRequest(MyProfile, request, null, Undo(() => request.RequestedGuild.AddInviteRequest(request)));
    }

    // Giving to the club.

    public void ContributePoints(PointsPost post)
    {
        if (MyGuild is { } guild)
            Api.ContributePoints(MyProfile, guild, post, Counted, Failed);
        else
            Api.ContributePointsNoGuild(MyProfile, post, _ => LeaguesManager.RemoveCachedGC(), Failed);

        void Counted(JsonDictionary reply)
        {
            LeaguesTracker.AddLeaguePointsContributionFromSlots(post.Points);
            LeaguesManager.RemoveCachedGC();
            DailyRewardAmount = reply.GetDecimal("reward", DailyRewardAmount);
        }

        void Failed(string path) => Manager.Points.Fail();
    }

    public void ContributeCoins(decimal amount, Action<bool>? result = null)
    {
        if (MyGuild is not { } guild)
            return;

        var bill = Bills.Write(amount, "Club Contribution", Meta.LeaguesContributeCostCoins);
        Api.ContributeCoins(MyProfile, guild, bill, Given, Unpaid(bill, result));

        void Given(JsonDictionary reply)
        {
            ReadGuild(reply);
            result?.Invoke(true);
            Track(bill, "Club Level");
            Bills.Pay(bill);
        }
    }

    /// <param name="option">The chosen option, counted from 1.</param>
    /// <param name="multiplier">By how much the club's multiplier is to grow.</param>
    public void ContributeMultiplier(int option, decimal multiplier, decimal cost, Action<bool>? result = null)
    {
        if (MyGuild is not { } guild)
            return;

        var bill = Bills.Write(cost, $"Leagues Multiplier Option {option}", Meta.LeaguesMultiplierCostCoins);
        Api.ContributeMultiplier(MyProfile, guild, multiplier, bill, Bought, Unpaid(bill, result));

        void Bought(JsonDictionary reply)
        {
            ReadGuild(reply);
            MyGuild?.LeaguePointsMultiplier = reply.GetDecimal("points_multiplier", MyGuild.LeaguePointsMultiplier);
            Bills.Pay(bill);
            result?.Invoke(true);
            Track(bill, "Leagues Multiplier");
            GetGuildsInMyTier(); // the club may have overtaken others
        }
    }

    // The chat and the log.

    public void GetGuildChat()
    {
        var turn = chats.Ask();
        if (MyGuild != null)
            ChatApi.GetGuildChat(MyProfile, MyGuildServerId, reply => ReadChat(reply, turn));
    }

    /// <param name="response">
    /// Called with whether the message has arrived, and with its text. By then the club's chat has it.
    /// </param>
    /// <param name="post">
    /// The message's id. Another try passes the same one, so that the message doesn't appear twice.
    /// </param>
    public void SendChatMessage(string message, Action<bool, string>? response = null, string? post = null)
    {
        var turn = chats.Ask();
        if (MyGuild is { } guild)
            ChatApi.SendChat(MyProfile, guild, message, post, Sent, failed: _ => response?.Invoke(false, message));

        void Sent(JsonDictionary reply)
        {
            ReadChat(reply, turn);
            response?.Invoke(true, message);
            LeaguesTracker.AddToChatMessageCount();
        }
    }

    public void GetGuildLog()
    {
        if (MyGuild is { } guild)
            ChatApi.GetGuildLog(MyProfile, guild, reply => MyGuild?.MergeLog(reply.GetList("log")));
    }

    /// <summary>
    /// Returns what to do when a leader's command fails: it shows the club as it was, and tells the player.
    /// </summary>
    Action<string> Undo(Action undo) => _ =>
    {
        undo();
        Notify(OnMyGuildUpdate);
        LeaguesManager.TellNotDone();
    };

    static void Notify(LeaguesNotifyType news) => LeaguesManager.NOTIFY_API?.Notify(news);

    /// <summary>Sets a member's rank in two records, because the club has its own record of each member.</summary>
    static void Appoint(Guild guild, Profile member, bool isOfficer)
    {
        member.Officer = isOfficer;
        guild.Members.GetValueOrDefault(member.ServerId)?.Officer = isOfficer;
    }

    static void Refill(Guilds guilds, JsonDictionary reply)
    {
        guilds.Clear();
        guilds.Update(reply.GetList("guilds"));
    }

    static void Track(Bill bill, string source)
    {
        if (bill.InCoins)
            LeaguesTracker.AddDirectCreditContribution(bill.Amount, source);
        else
            LeaguesTracker.AddDirectGemContribution(bill.Amount, source);
    }

    Action<string> Unpaid(Bill bill, Action<bool>? result) => _ =>
    {
        Bills.Fail(bill);
        result?.Invoke(false);
    };

    void ReadGuild(JsonDictionary reply) => DecodeAndAddOrMergeGuild(reply.GetDictionary("guild"));

    void ReadChat(JsonDictionary reply, int turn)
    {
        if (reply.Contains("chat") && chats.Takes(turn))
            MyGuild?.MergeChat(reply.GetList("chat"), reply.GetList("writers"));
    }

    void ReadRequests(Guild guild, JsonDictionary reply)
    {
        if (!reply.Contains("invites"))
            return;

        guild.MergeInvites(reply.GetList("invites"));
        knownMembers.UpdateMembers(guild.PendingRequests);
    }

    /// <summary>Reads a club over several frames, because it may have a hundred members.</summary>
    IEnumerator Reload(JsonDictionary reply)
    {
        yield return Wait.EndOfFrame;
        ReadGuild(reply);

        yield return Wait.EndOfFrame;
        if (GetGuild(reply.GetJsonDictionary("guild")?.GetInt("id") ?? None) is not { } guild)
            yield break;
        if (reply.GetList("memberships") is { } members)
        {
            knownMembers.UpdateMembers(members, excludedId: MyId);
            (guild.Members = []).UpdateMembers(members);
            guild.GuildMaster = guild.Members.Values.FirstOrDefault(member => member.GuildMaster);
        }

        yield return Wait.EndOfFrame;
        ReadRequests(guild, reply);

        yield return Wait.EndOfFrame;
        AddOrMergeKnownGuild(guild);
        Notify(guild.ServerId == MyGuildServerId ? OnMyGuildUpdate : OnGuildListUpdate);
        Notify(OnDataUpdate);
    }
}
