using static Glyphora.Client.Features.Clubs.LeaguesNotifyType;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The clubs' news on the message bus. Each name is also that of the method that hears it.</summary>
public enum LeaguesNotifyType
{
    OnDataUpdate,
    OnMyProfileUpdate,
    OnMyGuildUpdate,
    OnGuildMembersUpdate,
    OnMyGuildChatUpdate,
    OnMyGuildLogsUpdate,
    OnLeagueEventUpdate,
    OnGuildListUpdate,
    IGNORE,
    OnError_Null_Response,
    OnLeagueEventRewardsUpdate,
    OnLoadingLeagues,
}

public sealed class LeaguesNotifyController : LeaguesServerController
{
    /// <summary>The news that each key of a reply brings, in the order in which they are told.</summary>
    internal static readonly (string Key, LeaguesNotifyType News)[] News =
    [
        ("myself", OnMyProfileUpdate),
        ("guild", OnMyGuildUpdate),
        ("chat", OnMyGuildChatUpdate),
        ("log", OnMyGuildLogsUpdate),
        ("events", OnLeagueEventUpdate),
        ("event", OnLeagueEventUpdate),
        ("event_rewards", OnLeagueEventUpdate),
        ("event_rewards", OnLeagueEventRewardsUpdate),
        ("guilds", OnGuildListUpdate),
        ("memberships", OnGuildMembersUpdate),
        ("membership", OnGuildMembersUpdate),
    ];

    public void Notify(LeaguesNotifyType type) => Bus.Post(this, $"{type}");
}
