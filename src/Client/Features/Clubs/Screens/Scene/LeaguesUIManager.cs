using System.Collections;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Runs the clubs' scene: shows the notice board or the player's own club, and tells players what has changed about
/// their membership.
/// </summary>
public sealed class LeaguesUIManager : MonoSingleton<LeaguesUIManager>
{
    public const string ON_AVATAR_CHANGED = "OnAvatarChanged";

    /// <summary>How many seconds a reply may take before the sign of loading shows.</summary>
    const float CoverDelay = 0.5f;

    Tween? covering;

    public required SceneObject NoGuildContainer { get; init; }

    public required LeaguesTabsUI DefaultNoGuildContainerToggle { get; init; }

    public required LeaguesTabsUI InvitationsToggle { get; init; }

    /// <summary>The screen of the player's own club. The ranking is one of its pages.</summary>
    public required SceneObject HasGuildContainer { get; init; }

    public required LeaguesTabsUI DefaultHasGuildContainerToggle { get; init; }

    public required LeaguesTabsUI TierStandingsToggle { get; init; }

    public required TweenCoinsText CoinsText { get; init; }

    public required UGUIMonolithTutorialHighlights GetMyClubTutorialHighlights { get; init; }

    public required SceneObject LoadingPopup { get; init; }

    /// <summary>
    /// Where the next visit begins for the member of a club: for -1 at the ranking, otherwise at the club's first page.
    /// </summary>
    public static int OpenDirectlyToContainer { get => Next.Container; set => Next.Container = value; }

    /// <summary>Called once, when the next visit begins.</summary>
    public static Action? DoOnStart { get => Next.OnStart; set => Next.OnStart = value; }

    public static AvatarConfig GuildAvatarHandler => LeaguesManager.GuildAvatarHandler;

    public static AvatarConfig MemberAvatarHandler => LeaguesManager.MemberAvatarHandler;

    static Visit Next => Stage.One<Visit>();

    static LeaguesWindowManager? Windows => LeaguesWindowManager.Instance;

    static TZMusicController? Music => TZAudioController.Instance?.Music;

    public static void LeaveLeaguesScene()
    {
        if (Instance?.Object.Scene is not { } scene || Meta.GetSceneTypeFromSceneName(scene.Name) != SceneType.Leagues)
            return;

        Stage.Current.Scenes.Unload(scene);
        if (SceneDictator.IsInGameScene)
            Music?.PlayRandomMusicTrack(MusicType.Gameplay);
    }

    /// <summary>
    /// Opens the editor of the player's own profile. For another member, opens what the player may do to them.
    /// </summary>
    /// <param name="gridItem">The member's row.</param>
    public static void ShowPlayerProfile(int serverId, SceneObject? gridItem)
    {
        if (serverId == DAO.MyProfile.ServerId)
            Meta.ShowUGUIFlyOut<EditProfileFlyout>();
        else if (gridItem != null && DAO.GetGuildMember(serverId) is { } member && MayActOn(member))
        {
            Meta.ShowUGUIFlyOut<GuildMemberControlsFlyout>()?.SetupControls(
                gridItem, member, DAO.IsMaster && !member.Officer, DAO.IsMaster && member.Officer);
        }
    }

    /// <summary>
    /// Whether the player may act on a member. The leader may act on anyone in the club, a co-leader on ordinary
    /// members.
    /// </summary>
    public static bool MayActOn(Profile member) => member.GuildServerId == DAO.MyGuildServerId
        && (DAO.IsMaster || DAO.IsOfficer && member is { GuildMaster: false, Officer: false });

    /// <summary>Opens the window of the club's fund, which takes coins or gems, depending on the product.</summary>
    public static void OnShowContributePopup()
    {
        if (DAO.MyGuild == null)
            return; // the player was removed from the club while in the store

        if (Meta.LeaguesContributeCostCoins)
            Meta.ShowUGUIMonolith<ClubLevelContribution_Window>();
        else
            Meta.ShowUGUIMonolith<ClubLevelContribution_WindowGems>();
    }

    public static void ShowConnectionRequired() =>
        Meta.ShowUGUIMonolith<LeaguesError_Window>(showNext: true)?.SetupInternetRequired();

    public void ShowHasGuildContainer()
    {
        (NoGuildContainer.IsOn, HasGuildContainer.IsOn) = (false, true);
        if (TierStandingsToggle.IsOpen)
            DefaultHasGuildContainerToggle.Open();
    }

    public void ShowNoGuildContainer() => (HasGuildContainer.IsOn, NoGuildContainer.IsOn) = (false, true);

    public void ShowTierStandingsContainer()
    {
        if (DAO.MyGuild == null)
            return;

        TierStandingsToggle.Open();
        (NoGuildContainer.IsOn, HasGuildContainer.IsOn) = (false, true);
    }

    public void ShowGuildInfoPopup(int guildId)
    {
        if (guildId == DAO.MyGuild?.ServerId)
            ShowHasGuildContainer();
        else if (guildId != -1)
            Windows?.ShowUGUIMonolith<ClubInfo_Window>().ShowGuild(guildId);
        else if (DAO.MyGuild == null)
            ShowNoGuildContainer();
    }

    public void OnGuildJoinSuccess(bool created)
    {
        DefaultHasGuildContainerToggle.Open();
        ShowHasGuildContainer();
        if (!created)
            Run(Welcome());
    }

    public void OnSeasonRollover()
    {
        // While the player's club isn't loaded, the result has to wait: without a club, the prize would be lost.
        if (DAO.SeasonRewardAmount == 0 || DAO.MyGuild == null && DAO.MyGuildServerId != -1)
            return;

        DAO.NeedToShowSeasonResultsThisSession = false;
        if (DAO.StatusChangeToShowThisSession == GuildStateChange.seasonRollover)
            MarkShown();
        Windows?.ShowUGUIMonolith<SeasonResult_Window>().Show();
    }

    public void OnRemovedFromGuild()
    {
        MarkShown();
        foreach (var popup in Object.FindAll<IAboutMyClub>(evenInactive: true).Cast<Popup>().ToList())
            popup.Get<VLMWindow>()?.Withdraw();
        Tell(Texts.Say("club_notice_upper", "CLUB NOTICE"),
            Texts.Say("removed_from_club", "You've been removed from your club."),
            Texts.Say("join_another_club", "JOIN ANOTHER CLUB"));
        DefaultNoGuildContainerToggle.Open();
        ShowNoGuildContainer();
    }

    public void OnBecameMaster() =>
        Congratulate(Texts.Say("league_now_leader", "You are now the LEADER of your club!\nCongratulations!"));

    public void OnBecameOfficer() =>
        Congratulate(Texts.Say("league_now_co_leader", "You are now a CO-LEADER of your club!\nCongratulations!"));

    public void OnGotGuildInvite() =>
        Tell("", Texts.Say("join_request_success", "Join request successful!"), Texts.Say("ok_upper", "OK"));

    public void AnimateCreditGain(decimal creditsToGain, float seconds)
    {
        CoinsText.Object.IsOn = true;
        CoinsText.Set(App.Player.Credits - creditsToGain);
        CoinsText.CountUp(App.Player.Credits, seconds);
    }

    public void ToggleLoadingPopup(bool state)
    {
        if (state == LoadingPopup.IsOn)
            return;

        covering?.Stop();
        LoadingPopup.IsOn = state;
        covering = state ? Object.Sequence().Wait(CoverDelay).Append(LoadingPopup.Fade(1, 0.25f, from: 0)) : null;
    }

    public void HandleBackButtonClose() => LeaveLeaguesScene();

    internal static void TellConnectionLost(TZMessagePopup? message, Action? then = null) => message?.Tell(
        Texts.Say("connection_lost_upper", "CONNECTION LOST"),
        Texts.Say("league_requires_connection", "Leagues Require a Network Connection"),
        Texts.Say("return_home_upper", "RETURN HOME"), then);

    protected override void OnEnable() => DeviceKeypressManager.AddBackAction(HandleBackButtonClose);

    protected override void OnStart()
    {
        CameraManagerUGUI.Instance.DisableSnapshottedCameras();
        Bus.Hear(LeaguesNotifyType.OnError_Null_Response, OnError_Null_Response);
        Bus.Hear(LeaguesNotifyType.OnDataUpdate, OnDataUpdate);
        if (LeaguesManager.Instance is not { InitialResponseSuccess: true })
            Log.Error("ERROR: Shouldn't be in Leagues Scene w/o initial response success!");

        DefaultNoGuildContainerToggle.Open();
        DefaultHasGuildContainerToggle.Open();
        if (DAO.MyGuild == null)
            ShowNoGuildContainer();
        else if (OpenDirectlyToContainer == -1)
            ShowTierStandingsContainer();
        else
            ShowHasGuildContainer();
        OnDataUpdate();
        Object.Fade(1, 0.25f);

        var first = DoOnStart;
        OpenDirectlyToContainer = -1;
        DoOnStart = null;
        first?.Invoke();

        DAO.NeedToShowSeasonResultsThisSession |= DAO.SeasonRewardAmount != 0; // the last visit may not have paid it
        LeaguesManager.Instance?.ResetRefreshTime();
        if (Meta.PlayMusicInLeaugues && Music is { CurrentType: not MusicType.Menu } music)
            music.PlayRandomMusicTrack(MusicType.Menu);
    }

    protected override void OnDestroy()
    {
        if (!Stage.IsQuitting)
            CameraManagerUGUI.Instance.RestoreCameraStateSnapshot();
        DeviceKeypressManager.RemoveBackAction(HandleBackButtonClose);
    }

    static void MarkShown() => DAO.StatusChangeToShowThisSession = GuildStateChange.none;

    static void Tell(string title, string text, string button) =>
        Windows?.ShowUGUIMonolith<TZMessagePopup>().Tell(title, text, button);

    static void Congratulate(string text)
    {
        MarkShown();
        Tell(Texts.Say("congrats_upper", "CONGRATULATIONS!"), text, Texts.Say("ok_upper", "OK"));
    }

    /// <summary>Welcomes a new member as soon as the club's data has come.</summary>
    static IEnumerator Welcome()
    {
        yield return Wait.Until(() => DAO.MyGuild != null || DAO.MyProfile.GuildServerId == -1);
        if (DAO.MyGuild != null)
            Windows?.ShowUGUIMonolith<LeaguesWelcome_Window>();
    }

    void OnDataUpdate()
    {
        InvitationsToggle.Badge = DAO.GuildsInvited.Count > 0 ? $"{DAO.GuildsInvited.Count}" : "";
        if (NoGuildContainer.IsOn && DAO.MyGuild != null)
            ShowHasGuildContainer(); // the club's data came later than the scene
    }

    void OnError_Null_Response()
    {
        if (!App.NetworkManager.Reachable)
            TellConnectionLost(Windows?.ShowUGUIMonolith<TZMessagePopup>(showNext: true), LeaveLeaguesScene);
        else if (LeaguesFlyoutManager.Instance?.IsWindowInQueue<Wait_Window>() != null)
            Refuse(NotDone); // the player is waiting to join or to leave
    }

    sealed class Visit
    {
        public int Container = -1;
        public Action? OnStart;
    }
}
