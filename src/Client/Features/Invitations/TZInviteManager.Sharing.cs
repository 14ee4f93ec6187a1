namespace Glyphora.Client.Features.Invitations;

// The ways to send an invitation.
public sealed partial class TZInviteManager
{
    const string Messenger = "com.whatsapp";
    const string InviteSentKey = "friend_invite_sent", InvitesSendKey = "wfi_invites_send";

    sealed class Sending
    {
        public readonly Happening<int> Done = new("an invitation was sent");
    }

    /// <summary>Raised when an invitation was sent in any way, with the number of all invitations so far.</summary>
    public static Happening<int> OnInviteSent => Stage.One<Sending>().Done;

    /// <summary>Whether the player has sent an invitation from the window.</summary>
    public static bool InviteSent
    {
        get => Stage.Settings.GetInt(InviteSentKey) == 1;
        set => Stage.Settings.SetInt(InviteSentKey, value ? 1 : 0);
    }

    public static int InvitesSend => Stage.Settings.GetInt(InvitesSendKey);

    public static bool IsWhatsAppInstalled => InstalledAppsPlugin.IsInstalled(Messenger);

    /// <summary>The address of a page of the game server, which shows the code.</summary>
    public string InviteFriendURL => $"{App.NetworkManager.ServerURL}/word/invite?a={Progression.MemberId}" +
        (IsV2 ? $"&c={Progression.InviteCode}" : "");

    static string Message =>
        Texts.Say("invite_friend_msg", "Come play #game-name! It's a fun word game that helps me relax!");

    static string Subject => Texts.Say("invite_friend_subject", "Come play #game-name");

    public string GetShareText(bool useLineBreaks)
    {
        var text = Message;
        if (App.NetworkManager.IsForOthers)
            text += $"\n{InviteFriendURL}";
        if (IsV2)
            text += "\n" + string.Format(
                Texts.Say("my_friend_code", "My Friend code is: {0}"), Progression.InviteCode);
        return useLineBreaks ? text : text.Replace('\n', ' ');
    }

    public void SendEmail()
    {
        CountInvitation(AppPauseIntent.Incentive);
        SharePlugin.SendEmail(Subject, GetShareText(useLineBreaks: true));
    }

    public void SendText()
    {
        CountInvitation(AppPauseIntent.SmsInviter);
        SharePlugin.SendSMS(GetShareText(useLineBreaks: false));
    }

    public void ShareMore()
    {
        CountInvitation(AppPauseIntent.Share);
        SharePlugin.Share(Message, App.NetworkManager.IsForOthers ? InviteFriendURL : "", Subject, Message);
    }

    public void SendWhatsApp()
    {
        CountInvitation(AppPauseIntent.Incentive);
        SharePlugin.SendWhatsApp(GetShareText(useLineBreaks: true));
    }

    /// <summary>
    /// Copies the link. This doesn't count as an invitation, since the player may want the link for anything.
    /// </summary>
    public void CopyToClipboard() => SharePlugin.CopyToClipBoard(InviteFriendURL);

    static void CountInvitation(AppPauseIntent intent)
    {
        var sent = InvitesSend + 1;
        Stage.Settings.SetInt(InvitesSendKey, sent);
        TrackingComponent.LeaveFor(intent);
        OnInviteSent.Raise(sent);
    }
}
