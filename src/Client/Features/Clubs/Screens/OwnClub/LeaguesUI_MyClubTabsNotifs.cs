using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Counts on the tabs what is new behind them: unread lines of the chat, and players who ask to join.
/// </summary>
public sealed class LeaguesUI_MyClubTabsNotifs(LeaguesTabsUI chatToggle, LeaguesTabsUI membersToggle) : Component
{
    public const string LeaguesChatLastMessagePref = "leagues_last_message_seen";

    /// <summary>
    /// Counts the lines after the last one that was seen. If the same line stands there twice, the later one counts.
    /// </summary>
    public static int CountUnread(IEnumerable<string> chat, string lastSeen) =>
        chat.Reverse().TakeWhile(line => line != lastSeen).Count();

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnMyGuildChatUpdate, OnMyGuildChatUpdate);
        Bus.Hear(LeaguesNotifyType.OnDataUpdate, OnDataUpdate);
    }

    protected override void OnLateUpdate()
    {
        if (chatToggle.IsOpen)
            chatToggle.Badge = "";
    }

    static string Badge(int count) => count > 0 ? $"{count}" : "";

    void OnMyGuildChatUpdate() => chatToggle.Badge = chatToggle.IsOpen || DAO.MyGuild is not { } club
        ? ""
        : Badge(CountUnread(club.Chat, Stage.Settings.GetString(LeaguesChatLastMessagePref, "")));

    void OnDataUpdate() =>
        membersToggle.Badge = Badge(DAO.IsMaster || DAO.IsOfficer ? DAO.MyGuild?.PendingRequests.Count ?? 0 : 0);
}
