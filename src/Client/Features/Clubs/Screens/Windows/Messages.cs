using static Glyphora.Client.Features.Clubs.LeaguesNotifyType;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A message box for errors alone, so that an error doesn't overwrite another message.</summary>
public sealed class LeaguesError_Window : TZMessagePopup;

/// <summary>
/// Asks the player to wait. It closes when the awaited news has come, or when the request has failed.
/// </summary>
public sealed class Wait_Window : TZMessagePopup
{
    LeaguesNotifyType waitForNotificationtype = IGNORE;
    SceneObject? listener;
    Flagpole flagpole = null!;

    /// <summary>Shows the shield of the club that the player joins or leaves.</summary>
    public void ShowClub(Guild? club, bool isJoining) => flagpole.Hoist(club?.AvatarId ?? 0, isJoining);

    public override void Build(Ui ui)
    {
        base.Build(ui);
        flagpole = Flagpole.AddTo(ui.Window.FindChild("Card")!);
    }

    public void ShowError(string message, string title, LeaguesNotifyType notificationType)
    {
        SetupMessage(title, message, [false, false], ["", ""]);
        waitForNotificationtype = notificationType;

        // A separate object listens, because the message bus calls active objects only, and the answer may come before
        // the window opens.
        listener ??= new SceneObject("Waiting", Object.Parent).Add(new Ear(this)).Object;
    }

    public void HideAndReset()
    {
        waitForNotificationtype = IGNORE;
        if (Object.IsActive)
            Close();
        else
            Object.Destroy();
    }

    protected override void OnDestroy() => listener?.Destroy();

    sealed class Ear(Wait_Window window) : Component
    {
        protected override void OnCreate()
        {
            Bus.Hear(LeaguesNotifyType.OnDataUpdate, OnDataUpdate);
            Bus.Hear(LeaguesNotifyType.OnGuildMembersUpdate, OnGuildMembersUpdate);
            Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
            Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
            Bus.Hear(LeaguesNotifyType.OnError_Null_Response, OnError_Null_Response);
            Bus.Hear(LeaguesManager.DisplayLeaguesErrorPopup, DisplayLeaguesErrorPopup);
        }

        void OnDataUpdate(Notification news) => Hear(news);

        void OnGuildMembersUpdate(Notification news) => Hear(news);

        void OnMyGuildUpdate(Notification news) => Hear(news);

        void OnMyProfileUpdate(Notification news) => Hear(news);

        void OnError_Null_Response() => End();

        void DisplayLeaguesErrorPopup() => End();

        void Hear(Notification news)
        {
            if (news.Name == $"{window.waitForNotificationtype}")
                End();
        }

        void End()
        {
            window.HideAndReset();
            Object.Destroy();
        }
    }
}
