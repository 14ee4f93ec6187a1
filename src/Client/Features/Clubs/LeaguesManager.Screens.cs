/*
 * Puts the questions, waiting windows and error messages of clubs in front of the player. Leaving
 * or switching runs in two steps: OnLeaveGuildClicked stores the target club and may ask, then
 * OnLeaveGuildConfirm acts on it or OnLeaveGuildCancel drops it. HandleError sorts a failed call
 * by its first error, and either refreshes data quietly or goes on through Explain to
 * DisplayError. Windows are reached through managers that may be null, in which case the message
 * is skipped while the requests still go out.
 */
using static Glyphora.Client.Features.Clubs.LeaguesNotifyType;
using static Glyphora.Client.Localization;

namespace Glyphora.Client.Features.Clubs;

// The manager's questions and messages to the player. They appear in the clubs' scene only.
public sealed partial class LeaguesManager
{
    /// <summary>Names on the message bus: an error is about to be shown, and the server has nothing to pay.</summary>
    public const string DisplayLeaguesErrorPopup = nameof(DisplayLeaguesErrorPopup),
        NothingToCollectError = nameof(NothingToCollectError);

    /// <summary>
    /// Carries the chosen club from the question to its answer, as the button callbacks take no id.
    /// -1 means no club to join; confirming and cancelling both restore it, so an old choice can't
    /// leak into the next question.
    /// </summary>
    int guildIdToJoin = -1;

    static bool IsOnScreen => LeaguesUIManager.Instance != null;

    /// <summary>Leaves the player's club, or joins another. Asks first if there is a club to lose.</summary>
    /// <param name="newGuildIdToJoin">-1 to leave only.</param>
    public void OnLeaveGuildClicked(int newGuildIdToJoin, bool inviteRequired)
    {
        // Must be stored before the confirmation below, which reads it at once when there is no
        // club to lose.
        guildIdToJoin = newGuildIdToJoin;
        if (dataController.MyGuild == null)
        {
            OnLeaveGuildConfirm();
            return;
        }

        var isLeaving = newGuildIdToJoin == -1;
        // Labels and callbacks are matched by position, cancel first. Changing the order of one
        // list alone would make CANCEL carry out the move.
        LeaguesWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupMessage(
            Localize("are_you_sure_upper", "ARE YOU SURE?"),
            isLeaving ? WhatLeavingCosts() : WhatJoiningCosts(inviteRequired),
            [true, true],
            [
                Localize("cancel_upper", "CANCEL"),
                isLeaving ? Localize("yes_leave_club", "YES, LEAVE CLUB") : Localize("join_club", "JOIN CLUB"),
            ],
            buttonCallbacks: [ClubKit.Closing(OnLeaveGuildCancel), ClubKit.Closing(OnLeaveGuildConfirm)]);
    }

    public void OnLeaveGuildConfirm()
    {
        // Only -1 together with a present club means leaving; otherwise JoinGuild is called with
        // the stored id. The joining window appears only if that returns a club that needs no
        // invitation, since a mere request doesn't bring the player in yet.
        if (guildIdToJoin == -1 && dataController.MyGuild is { } left)
        {
            // The club is captured in "left" before the removal is requested, so the window can
            // show it whatever happens to MyGuild afterwards.
            ShowWait(Localize("leaving_club_wait", "Leaving your Club.\nPlease Wait..."), OnMyProfileUpdate, left);
            dataController.RemoveGuildMember(dataController.MyProfile);
        }
        else if (dataController.JoinGuild(guildIdToJoin) is { InviteRequired: false } joined)
            ShowWaitToJoin(joined, OnMyGuildUpdate);

        guildIdToJoin = -1;
    }

    public void OnLeaveGuildCancel() => guildIdToJoin = -1;

    public void OnInvitationAccepted(int guildId)
    {
        // This waits for any data: if the club no longer exists, there will be no news of the player's own club.
        ShowWaitToJoin(dataController.GetGuild(guildId), OnDataUpdate);
        dataController.RespondToClubInvite(guildId, accepted: true);
    }

    /// <summary>
    /// Handles an error. Most mean that the game's data is out of date, and are solved by asking for it again.
    /// </summary>
    public void HandleError(string apiCall, JsonDictionary? reply)
    {
        var isTester = CompanyDevices.Instance.CompanyDevice;
        if (isTester)
            Log.Warning($"LEAGUES ERROR: {apiCall}");

        // A reply without an "errors" list gives an empty list here, which ends below as case
        // null, with nothing shown.
        var errors = reply?.GetList("errors")?.Select(error => $"{error}").ToList() ?? [];
        // No reply at all is treated as "WebException". Otherwise the first error alone picks the
        // case: "Forbidden" followed by "Club is full" only refreshes the clubs to join, and the
        // second is never shown. Cases that return stay silent here, while those that break, and
        // errors without a case, go on to the message.
        switch (reply == null ? "WebException" : errors.FirstOrDefault())
        {
            case null:
                return;
            case "WebException":
                notifyController.Notify(OnError_Null_Response);
                return;
            case "Forbidden":
                RefreshGuildsToJoin();
                return;
            case "Invalid Club Action":
                dataController.UpdateGuildMemberLeave();
                return;
            case "Nothing to collect":
                Bus.Post(this, NothingToCollectError);
                return;
            // The condition covers both errors. If the reply names no club, GetInt gives -1 and
            // the case doesn't match, so the player is still told but no club is fetched again.
            case "Private club" or "Vip level required" when reply!.GetInt("guild", -1) is not -1 and var guild:
                dataController.GetGuildAndMembers(guild);
                break;
            case "No such member" or "No such request": // another leader was quicker
                dataController.GetMembersAndUpdateMyGuild();
                break;
        }

        // Two texts are built from the same errors: the raw one for DisplayError to search, and
        // the translated one to show. Searching the translation would work in some languages only.
        var code = string.Concat(errors.Select(error => $"{error}\n"));
        var told = string.Concat(errors.Select(error => $"{Explain(error)}\n"));
        DisplayError($"{told}\n{(isTester ? $"API Call: {apiCall}" : "")}", code, Localize("error_upper", "ERROR"));
    }

    public void DisplayError(string message, string errorCode, string title)
    {
        // Posted before the window is requested, and even when there is no window manager, so
        // listeners hear of the error in either case.
        Bus.Post(this, DisplayLeaguesErrorPopup);
        // Replaces the entire message, including any other errors listed with this one.
        if (errorCode.Contains("No such club"))
            message = Localize("join_club_failed", "Join Club Failed");

        // Trimming removes the line breaks that HandleError leaves at the end when no API call is
        // appended.
        LeaguesWindowManager.Instance?.ShowUGUIMonolith<LeaguesError_Window>()
            .Tell(title, message.TrimEnd(), Localize("ok_upper", "OK"));
    }

    /// <summary>Tells the player that a command had no effect, unless a window tells the reason.</summary>
    internal static void TellNotDone()
    {
        // Without a window manager the comparison is null != true, which holds, so the player is
        // still told.
        if (IsOnScreen && LeaguesWindowManager.Instance?.HasQueuedWindows() != true)
            ClubKit.Refuse(ClubKit.NotDone);
    }

    /// <summary>
    /// Called by OnGuildStatusChanged, which holds back a season's end that brings no reward. With
    /// no clubs' screen open the change is dropped, not kept for later.
    /// </summary>
    static void ShowStatus(GuildStateChange state)
    {
        if (LeaguesUIManager.Instance is not { } screen)
            return;

        // States without a screen of their own, such as none, give null, and nothing is invoked.
        Action? show = state switch
        {
            GuildStateChange.joinGuild => () => screen.OnGuildJoinSuccess(created: false),
            GuildStateChange.createGuild => () => screen.OnGuildJoinSuccess(created: true),
            GuildStateChange.leaveGuild => screen.OnRemovedFromGuild,
            GuildStateChange.seasonRollover => screen.OnSeasonRollover,
            GuildStateChange.becameMaster => screen.OnBecameMaster,
            GuildStateChange.bacameOfficer => screen.OnBecameOfficer,
            GuildStateChange.nowPendingInvite => screen.OnGotGuildInvite,
            _ => null,
        };
        show?.Invoke();
    }

    /// <summary>
    /// The club may be null, for instance when it isn't known; the window is then opened without
    /// one.
    /// </summary>
    static void ShowWaitToJoin(Guild? club, LeaguesNotifyType until) => ShowWait(
        Localize("joining_club_wait", "Joining Club.\nPlease Wait..."), until, club, isJoining: true);

    /// <summary>
    /// "until" is the kind of news that the window waits for, so it must be one that the request in
    /// question can bring about.
    /// </summary>
    static void ShowWait(string message, LeaguesNotifyType until, Guild? club, bool isJoining = false)
    {
        if (LeaguesFlyoutManager.Instance?.ShowUGUIMonolith<Wait_Window>(showNext: true) is not { } window)
            return;

        window.ShowError(message, "", until);
        window.ShowClub(club, isJoining);
    }

    /// <summary>The refusals that a player can meet, in their language. Any other is shown as it came.</summary>
    static string Explain(string error) => error switch
    {
        "Private club" => Localize("club_error_private", "This club is private. Ask to join it."),
        "Vip level required" => Localize("club_error_requirement", "You don't meet this club's requirement yet."),
        "Club is full" => Localize("club_error_full", "This club is full."),
        "Removed" => Localize("club_error_removed", "This club won't let you in today. Try again tomorrow!"),
        "Too many requests" => Localize(
            "club_error_requests", "Too many players are asking this club. Try again later!"),
        "Name required" => Localize("club_error_name", "A club needs a name."),
        "Too soon" => Localize("club_error_too_soon", "You have given to your club already. Come back later!"),
        "No such member" => Localize("club_error_member", "This member is no longer in your club."),
        "No such request" => Localize("club_error_gone", "This request is no longer open."),
        _ => error.Replace('<', '‹').Replace('>', '›'),
    };

    /// <summary>
    /// The second line has a place {0} for the name of the golden currency; a translation has to
    /// keep it, or the name is lost.
    /// </summary>
    static string WhatLeavingCosts() => string.Join('\n',
        Localize("letter_bank_loss_leave", "Are you sure you want to leave this club?"),
        string.Format(
            Localize("letter_bank_loss_ln1", "• Previously earned {0} will not transfer."),
            Meta.GetGoldenAppleNameForGame()),
        Localize("letter_bank_loss_ln2",
            "• You will be ineligible to participate in a Club event if you switch Clubs during an event."));

    /// <summary>
    /// Reached only by players who have a club. The wording follows whether the new club takes them
    /// at once or only receives a request; either way the present club is given up.
    /// </summary>
    static string WhatJoiningCosts(bool inviteRequired) => inviteRequired
        ? Localize("request_join_club_leave_club", "If you request to join this club you will leave your current club.")
        : Localize("join_club_leave_club", "If you join this club you will leave your current club.");
}
