using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Tests;

sealed class ClubSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        InClub<TZLeaguesLoadingPopup>(ShowHintAtOnce) with { Seconds = 0.5 }, // then the scene would cover it
        InClub<TZLeaguesBenefitsWindow>(),
        InClub<LeaguesWelcome_Window>() with { Seconds = 1.5 },
        InClub<LeaguesTutorial_Window>(ShowClubBelow),
        InClub<LeaguesHelp_Window>(),
        InClub<LeaguesRewards_Window>(),
        InClub<LeaguesUI_OptionsWindow>(),
        InClub<ClubEdit_Window>(),
        InClub<LeaguesUIGuildAvatarSelect>(),
        InClub<ClubInfo_Window>(popup => popup.ShowGuild(SampleClub.Other)),
        InClub<ClubLevelContribution_Window>(),
        InClub<ClubLevelContribution_WindowGems>(),
        InClub<TZClubMultiplierPopup>(),
        InClub<EditProfileFlyout>(),
        InClub<LeagueProfilePersonalization_Window>(popup => popup.ShowNameWindow()),
        InClub<LeagueProfilePersonalization_Window>(popup => popup.ShowAvatarWindow()),
        InClub<GuildMemberControlsFlyout>(ActOnMember),
        InClub<LeaguesError_Window>(popup => popup.SetupInternetRequired()),
        InClub<Wait_Window>(popup =>
        {
            popup.ShowError(Texts.Say("joining_club_wait", ""), "", LeaguesNotifyType.OnMyGuildUpdate);
            popup.ShowClub(SampleClub.DAO.MyGuild!, isJoining: true);
        }),
        Sample.Of<SeasonResult_Window>(popup => popup.Show()) with { Before = SampleClub.WinPromotion },
        Sample.Of<SeasonBegin_Window>() with { Before = SampleClub.WinPromotion, Seconds = 3 },
    ];

    static Sample InClub<T>(Action<T>? setUp = null) where T : Popup =>
        Sample.Of(setUp) with { Before = () => SampleClub.Join(SampleClub.Leader) };

    static void ShowHintAtOnce(TZLeaguesLoadingPopup popup) => popup.Object.Sequence().Wait(0.4f)
        .Call(() => popup.Object.FindChild("Card")!.StopTweens(finish: true));

    static void ActOnMember(GuildMemberControlsFlyout popup)
    {
        LeaguesUIManager.DoOnStart =
            () => LeaguesUIManager.Instance!.Object.FindChild("clubs_tab_members")!.Get<LeaguesTabsUI>()!.Open();
        ShowClubBelow(popup);
        var row = new SceneObject("Row", popup.Object) { Y = -240 };
        popup.SetupControls(row, SampleClub.DAO.GetGuildMember(SampleClub.Member)!, true, demoteButton: false);
    }

    static void ShowClubBelow(Popup popup)
    {
        var popups = popup.Object.Parent!;
        LeaguesUIManager.OpenDirectlyToContainer = 1;
        var screen = LeaguesScene.AddScreen(popups.Parent!);
        screen.SiblingIndex = popups.SiblingIndex;
        popup.Get<VLMWindow>()!.ActionOnClose += screen.Destroy;
    }
}
