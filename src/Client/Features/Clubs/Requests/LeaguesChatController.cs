/*
 * Reads and writes one club's log and chat through the inherited DoRequest, whose IsLogged check
 * keeps these paths out of the log.
 */
using static Glyphora.Client.Features.Clubs.RequestType;

namespace Glyphora.Client.Features.Clubs;

public sealed class LeaguesChatController : LeaguesServerController
{
    public void GetGuildLog(Profile me, Guild guild, LeaguesReply? done) =>
        DoRequest(GET, $"{Clubs}{guild.ServerId}/log/", As(me), done);

    /// <summary>
    /// The count sent comes from the chat already held for the player's own club, and is 0 while
    /// there is no manager data or club.
    /// </summary>
    public void GetGuildChat(Profile me, int guildId, LeaguesReply? done) => DoRequest(
        GET, $"{Clubs}{guildId}/chat/", As(me, ("count", LeaguesManager.DAO?.MyGuild?.Chat.Count ?? 0)), done);

    /// <param name="post">The message's id. The server takes each id only once.</param>
    public void SendChat(
        Profile me, Guild guild, string message, string? post, LeaguesReply? done, Action<string>? failed) =>
        DoRequest(
            POST, $"{Clubs}{guild.ServerId}/chat/", As(me, ("message", message), ("post", post)), done,
            postUpdate: false, onFailure: failed);
}
