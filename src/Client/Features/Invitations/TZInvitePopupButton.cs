namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// The letter at the top of the lobby. It shows how many friends have come, and how many the next chest takes.
/// </summary>
static class TZInvitePopupButton
{
    public static void Build(LobbySpot spot)
    {
        var button = spot.Button("invitations/letter", () => TZInviteManager.ShowInvitePopup(TZInviteStatus.INVITE));
        spot.Name("invite_friends_upper", "INVITE FRIENDS");
        spot.ShowWhile(() => TZInviteManager.IsOpen && TZInviteManager.Instance != null, () => ShowProgress(button));
    }

    static void ShowProgress(LobbyButton button)
    {
        if (!TZInviteManager.IsV2)
            return;

        var way = TZInviteManager.Instance!.Progression;
        var done = way.InvitesCollected;
        var from = way.LastInviteTierCollected;
        (button.Badge, button.Note) = way.TierRewardAvailable
            ? ("!", "")
            : ("", $"{done - from}/{way.NextTargetTierInvites - from}");
    }
}
