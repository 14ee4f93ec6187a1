/*
 * Shows how many friend invites are collected and pending, with the last response and the stored
 * reward progress, and adds fake invites through the invite manager. Without a manager the counts
 * read 0, the response is empty and the add buttons do nothing.
 */
using Glyphora.Client.Features.Invitations;

namespace Glyphora.Debug;

[Page("Friend Inviter")]
public sealed class SROptions_FriendInviter : VelmoraSROptionsParent<SROptions_FriendInviter>
{
    /// <summary>Friends that were paid for and count for the next chest.</summary>
    [Option("Invites", "Collected", 0)]
    public int InvitesCollected => TZInviteManager.Instance?.InvitesCollected ?? 0;

    [Option("Invites", "Pending", 0)]
    public int PendingInvitesCollected => TZInviteManager.Instance?.PendingInvites ?? 0;

    [Option("Last Response", "", 3)]
    public string LastResponse => TZInviteManager.Instance?.LastResponse ?? "";

    /// <summary>
    /// The progress comes from the stage settings, not the manager, so it can be shown without one.
    /// The stored JSON is parsed and written again with indents; when no object can be read, the
    /// text is empty.
    /// </summary>
    [Option("Progression", "", 3)]
    public string Progression =>
        Json.ReadObject(Stage.Settings.GetString("wfi_reward_progression")) is { } stored
            ? Json.Write(stored, indented: true)
            : "";

    [Option("Invites", "Inivite +1", 1)]
    public void AddInvite() => TZInviteManager.Instance?.HACKAddFakeInvites(1);

    [Option("Invites", "Invite +10", 2)]
    public void AddInvite10() => TZInviteManager.Instance?.HACKAddFakeInvites(10);
}
