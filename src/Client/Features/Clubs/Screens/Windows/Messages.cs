using static Glyphora.Client.Features.Clubs.LeaguesNotifyType;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A message box of its own, so that an error overwrites no other message.</summary>
public sealed class LeaguesError_Window : TZMessagePopup;

/// <summary>A message without an answer. It goes when what it waits for has come, or has failed.</summary>
public sealed class Wait_Window : TZMessagePopup
{
    LeaguesNotifyType waitForNotificationtype = IGNORE;
    SceneObject? listener;
    Flagpole flagpole = null!;

    /// <summary>The club that takes the player up, or lets them go.</summary>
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

        // A quick server answers before the window is up, and until then the bus would pass it by.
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
