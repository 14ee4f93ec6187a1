/*
 * Connects the invitations to the rest of the app. Register adds the manager and the lobby button,
 * and hands over callbacks for automatic popups, followed links, user reports and named facts.
 * These callbacks read TZInviteManager only when they are called, so they give its values of that
 * moment.
 */
using Glyphora.Client.Features.Links;

namespace Glyphora.Client.Features.Invitations;

/// <summary>The player invites friends, and is paid when these have played far enough.</summary>
public sealed class InvitationsFeature : Feature
{
    /// <summary>Not in Nimbrel, whose lobby has no place for the button.</summary>
    public override bool IsInProduct => App.Game != GameNames.Nimbrel;

    /// <summary>
    /// Can be null, so the facts that need the instance ask with ?. and then yield null.
    /// </summary>
    static TZInviteManager? Manager => TZInviteManager.Instance;

    protected override void Register()
    {
        AddManager<TZInviteManager>();
        Lobby.Add(LobbyEntry.Invite, TZInvitePopupButton.Build);
        AutoPopups.Add(PopupStep.FriendInvite, ShowIfDue);
        AutoPopups.Add(PopupStep.Recommend, TZRecommendPopup.ShowRecommendPopupWhenReady);
        PopupActions.Current.ToggleActions[TZWindowPool.INVITE] = _ =>
            TZInviteManager.ShowInvitePopup(TZInviteStatus.INVITE);
        // SafeSaveAndSend ignores an empty code and stores any other, so a link may be followed
        // before the manager exists.
        DeeplinkDelegate.OnLinkFollowed.Add(link => TZInviteManager.SafeSaveAndSend(link.InviteCode));
        Reports.Current.OnReportingUser.Add(Report);

        Facts.Tell("friend code", () => Manager?.Progression.InviteCode);
        Facts.Tell("invite link", () => Manager?.InviteFriendURL);
        Facts.Tell("friends", () => Manager?.InvitesCollected);
        Facts.Tell("new friends", () => Manager?.PendingInvites);
        Facts.Tell("invited", () => TZInviteManager.IsInvited);
        Facts.Tell("invitations", () => TZInviteManager.InvitesSend);
        Facts.Tell("next chest", () => Manager?.Progression.NextTier);
        Facts.Tell("chest opens", () => Stage.Current.Scenes.Find<TZInviteV2>()?.IsOpeningChest);
    }

    /// <summary>
    /// Returns true only if it has asked for a popup. The FTUX goes first, so a reward that is due
    /// at the same time waits for a later call.
    /// </summary>
    static bool ShowIfDue()
    {
        if (TZWindowManager.Instance is { } windows &&
            (windows.IsWindowInQueue<TZInviteV2>() ?? windows.IsWindowInQueue<TZInvite>()) != null)
            return false; // the player is looking at it already
        if (TZInviteManager.CanShowFTUX)
            TZInviteManager.ShowFTUX();
        else if (TZInviteManager.RewardAvailable)
            TZInviteManager.ShowInvitePopup(TZInviteStatus.COLLECT);
        else
            return false;

        return true;
    }

    /// <summary>
    /// Writes into the given dictionary, and replaces entries that have the same keys.
    /// </summary>
    static void Report(Dictionary<string, object?> user)
    {
        user["recommender"] = TZInviteManager.InviteSent;
        user["Number Friends Invited"] = TZInviteManager.InvitesSend;
        user["Was Invited"] = TZInviteManager.IsInvited;
        user["Lifetime Total Number of Valid Invites"] = TZInviteManager.TotalValidInvites;
        user["Friend Code Redeemed Manually"] = TZInviteManager.CodeManuallyEntered;
    }
}
