/*
 * Turns each club action into a verb, a path and a parameter dictionary, and hands them to
 * DoRequest, which returns before the reply comes. As names the sender by membership_id and
 * AsPlayer by user_id; where neither is used, the id in the path has to be enough. The done
 * callback runs only for an accepted reply, while failed runs when the reply is missing,
 * unsuccessful or marked data_flush. Requests by which the player enters or leaves a club pass
 * isMove, so that replies asked for around the move can't bring back the old membership.
 */
using System.Globalization;
using static Glyphora.Client.Features.Clubs.RequestType;
using Parameter = (string Name, object? Value);

namespace Glyphora.Client.Features.Clubs;

// One method for each of the server's routes. A request names its sender as a member or as a player.
public partial class LeaguesServerController
{
    /// <summary>
    /// Clubs ends in a slash, so an id follows it directly: club 42 gives
    /// "/api/league/clubs/42/join/".
    /// </summary>
    protected const string Api = "/api/league", Clubs = $"{Api}/clubs/";

    const string Memberships = $"{Api}/memberships/", Invites = $"{Api}/invites/";

    public void InitialRequest(LeaguesReply? done)
    {
        // Without a player id nothing is sent, and done isn't called either.
        if (!string.IsNullOrEmpty(App.Player.Id))
            DoRequest(GET, Clubs, AsPlayer(), done);
    }

    // The player's own membership.

    /// <param name="seasonPaid">The last season whose prize the player has.</param>
    public void UpdateUserInfo(Profile me, LeaguesReply? done, bool hasFirstReward, int seasonPaid = 0) => DoRequest(
        PUT, $"{Memberships}{me.ServerId}",
        AsPlayer(
            ("name", me.Name), ("avatar", me.AvatarId), ("portrait_id", me.Portrait_ID), ("fbid", me.FacebookId),
            ("level", me.Level), ("first_rew", hasFirstReward), ("golden_currency", me.GoldenCurrency),
            ("use_fb_pic", me.UseFacebook ? 1 : 0), ("season_paid", seasonPaid)),
        done);

    /// <summary>
    /// The body has only the level, since the path already names the member.
    /// </summary>
    public void PurchaseProMembership(Profile me, string level, LeaguesReply? done) =>
        DoRequest(POST, $"{Memberships}{me.ServerId}/pro/", new() { ["level"] = level }, done);

    public void CollectProMembershipBonus(Profile me, LeaguesReply? done) =>
        DoRequest(POST, $"{Memberships}{me.ServerId}/pro/collect", [], done);

    public void ResetMembership(Profile me, LeaguesReply? done, string fields) =>
        DoRequest(PUT, $"{Api}/resets/{me.ServerId}", fields == "" ? AsPlayer() : AsPlayer(("fields", fields)), done);

    // Finding a club.

    public void GetEligibleGuildsToJoin(LeaguesReply? done) => DoRequest(GET, $"{Clubs}open/", AsPlayer(), done);

    public void GetGuildsByName(string query, LeaguesReply? done) =>
        DoRequest(GET, $"{Clubs}search/", AsPlayer(("q", query)), done);

    /// <summary>
    /// A profile with ServerId -1 can't be named as a member, so the request then goes out under
    /// the player's id. With postUpdate off, a "guild" key in the reply isn't announced as news of
    /// the player's own club; only done hears of it.
    /// </summary>
    public void GetOtherGuild(Profile me, int guildId, LeaguesReply? done) =>
        DoRequest(GET, $"{Clubs}{guildId}", me.ServerId == -1 ? AsPlayer() : As(me), done, postUpdate: false);

    public void GetGuildsInMyTier(int guildId, LeaguesReply? done) =>
        DoRequest(GET, $"{Clubs}{guildId}/ranks/", [], done);

    public void GetGuildsInThisTier(int tier, LeaguesReply? done) =>
        DoRequest(GET, $"{Clubs}/ranks/", AsPlayer(("tier", tier)), done);

    public void GetMyGuildInvites(Profile me, LeaguesReply? done) =>
        DoRequest(GET, $"{Memberships}{me.ServerId}/invites/", [], done);

    // Joining a club.

    public void CreateGuild(Guild guild, Bill bill, LeaguesReply? done, Action<string> failed) =>
        DoRequest(
            POST, Clubs, AsPlayer(("guild", guild.Encode()), ("bill", bill.Id)), done, onFailure: failed, isMove: true);

    /// <summary>
    /// As a move, this calls Standings.Change both on sending and when the reply arrives.
    /// </summary>
    public void JoinGuild(Guild guild, LeaguesReply? done) =>
        DoRequest(POST, $"{Clubs}{guild.ServerId}/join/", AsPlayer(), done, isMove: true);

    /// <summary>
    /// This only asks for admission and moves nobody yet, so isMove stays false. Requests under the
    /// same Invites path are answered by AcceptInviteRequest and RejectInviteRequest.
    /// </summary>
    public void JoinPrivateGuild(Guild guild, LeaguesReply? done) =>
        DoRequest(POST, Invites, AsPlayer(("guild_id", guild.ServerId)), done);

    /// <summary>
    /// The answer picks the last part of the path. Only accepting changes the player's club, so a
    /// rejection isn't sent as a move.
    /// </summary>
    public void ConsumeClubInvite(Profile me, int guildId, bool accepted, LeaguesReply? done) => DoRequest(
        POST, $"{Memberships}{me.ServerId}/invites/{(accepted ? "accept" : "reject")}", AsPlayer(("guild_id", guildId)),
        done, isMove: accepted);

    // Giving to the club.

    public void ContributePoints(Profile me, Guild guild, PointsPost post, LeaguesReply? done, Action<string> failed) =>
        DoRequest(POST, $"{Clubs}{guild.ServerId}/points/", Carrying(me, post), done, onFailure: failed);

    /// <summary>
    /// Sends the same body as ContributePoints, but to a path without a club id.
    /// </summary>
    public void ContributePointsNoGuild(Profile me, PointsPost post, LeaguesReply? done, Action<string> failed) =>
        DoRequest(POST, $"{Clubs}non_club_points", Carrying(me, post), done, onFailure: failed);

    /// <summary>
    /// The bill's id goes along with the amount, which Text writes independently of the device's
    /// culture.
    /// </summary>
    public void ContributeCoins(Profile me, Guild guild, Bill bill, LeaguesReply? done, Action<string> failed) =>
        DoRequest(
            POST, $"{Clubs}{guild.ServerId}/coins/", As(me, ("coins", Text(bill.Amount)), ("bill", bill.Id)), done,
            onFailure: failed);

    public void ContributeMultiplier(
        Profile me, Guild guild, decimal multiplier, Bill bill, LeaguesReply? done, Action<string> failed) =>
        DoRequest(
            POST, $"{Clubs}{guild.ServerId}/points_multiplier/",
            As(me, ("multiplier", Text(multiplier)), ("bill", bill.Id)), done, onFailure: failed);

    // Leading the club.

    public void UpdateGuildInfo(Profile me, Guild guild, LeaguesReply? done, Action<string>? failed = null) =>
        DoRequest(PUT, $"{Clubs}{guild.ServerId}", As(me, ("guild", guild.Encode())), done, onFailure: failed);

    public void PromoteMember(Profile me, Guild guild, Profile member, LeaguesReply? done, Action<string> failed) =>
        DoRequest(
            POST, $"{Clubs}{guild.ServerId}/co_leaders/", As(me, ("co_leader_membership_id", member.ServerId)),
            done, onFailure: failed);

    /// <summary>
    /// Shares its path and body with PromoteMember; the verb alone decides between adding and
    /// removing the co-leader.
    /// </summary>
    public void DemoteMember(Profile me, Guild guild, Profile member, LeaguesReply? done, Action<string> failed) =>
        DoRequest(
            DELETE, $"{Clubs}{guild.ServerId}/co_leaders/", As(me, ("co_leader_membership_id", member.ServerId)),
            done, onFailure: failed);

    public void RemoveGuildMember(
        Profile me, Guild guild, Profile member, LeaguesReply? done, Action<string>? failed = null)
    {
        // The marker must be set before the request, which passes the same object on.
        // TryPostUpdate holds back the news of replies with another marker until this one is
        // cleared, by this request's own reply or its failure.
        BlockingRequest = new SceneObject("Leagues_RemoveGuildMember_BlockingRequest", Object);
        // Removing oneself is leaving the club: if me and member both have ServerId 7, isMove is
        // true. Removing somebody else leaves the player's own membership alone.
        DoRequest(
            DELETE, $"{Clubs}{guild.ServerId}/members/", As(me, ("membership_id_to_remove", member.ServerId)), done,
            marker: BlockingRequest, onFailure: failed, isMove: member.ServerId == me.ServerId);
    }

    public void AcceptInviteRequest(Profile me, GuildJoinRequest request, LeaguesReply? done, Action<string> failed) =>
        DoRequest(POST, $"{Invites}{request.ServerId}/accept/", As(me), done, onFailure: failed);

    public void RejectInviteRequest(Profile me, GuildJoinRequest request, LeaguesReply? done, Action<string> failed) =>
        DoRequest(POST, $"{Invites}{request.ServerId}/reject/", As(me), done, onFailure: failed);

    public void InviteToMyGuild(Profile me, int guildId, int invitedId, LeaguesReply? done) =>
        DoRequest(POST, $"{Clubs}{guildId}/invites/", As(me, ("invited_membership_id", invitedId)), done);

    /// <summary>
    /// Puts the sender's membership id before the other parameters. ToDictionary throws on a
    /// repeated name, so callers must not pass "membership_id" themselves.
    /// </summary>
    protected static Dictionary<string, object?> As(Profile member, params Parameter[] more) =>
        more.Prepend(("membership_id", member.ServerId)).ToDictionary();

    /// <summary>
    /// Reads the player's id at the moment of the call; "user_id" must not be among the other
    /// parameters, for the same reason as in As.
    /// </summary>
    static Dictionary<string, object?> AsPlayer(params Parameter[] more) =>
        more.Prepend(("user_id", App.Player.Id)).ToDictionary();

    /// <summary>
    /// Both ways of giving points share this body, so a change here affects members with and
    /// without a club.
    /// </summary>
    static Dictionary<string, object?> Carrying(Profile me, PointsPost post) =>
        As(me, ("points", post.Points), ("version", 2), ("post", post.Id));

    /// <summary>
    /// The invariant culture keeps the decimal point: 1.5 is sent as "1.5" even where the device
    /// would write "1,5".
    /// </summary>
    static string Text(decimal amount) => amount.ToString(CultureInfo.InvariantCulture);
}
