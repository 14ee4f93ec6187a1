using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Tells what a club gives. Some products show this to players without a club, before they get to the clubs.
/// </summary>
public sealed class TZLeaguesBenefitsWindow : Popup
{
    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "join_a_club_upper", "JOIN A CLUB")
        .Close(out _, Close)
        .Row(row => row
            .Art(out _, ClubArt.Emblem(2), 170).Art(out _, ClubArt.Emblem(0), 230).Art(out _, ClubArt.Emblem(1), 170),
            gap: 12)
        .Rule("coin", "", Meta.LeaguesBenefitsDescription)
        .Rule("chequered-flag", "league_benefit_race", "Race other clubs, and rise through the League.")
        .Rule("clubs/chat", "league_benefit_chat", "Chat with your team.")
        .Primary(out _, "join_club", "JOIN CLUB", OnConnectionClick)
        .Info(OnClick_ShowInfo));

    public void OnConnectionClick(bool connected)
    {
        // After a level, the level's window waits until all others are closed. The next window must come before it.
        if (!connected)
            Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true)?.SetupInternetRequired();
        else if (Meta.GetActiveSceneType() != SceneType.Leagues)
            Meta.ShowUGUIMonolith<TZLeaguesLoadingPopup>(showNext: true);
        Close();
    }

    public void OnClick_ShowInfo()
    {
        Meta.ShowUGUIMonolith<LeaguesHelp_Window>(showNext: true)?.Get<VLMWindow>()!.ActionOnClose +=
            () => Meta.ShowUGUIMonolith<TZLeaguesBenefitsWindow>(showNext: true);
        Close();
    }
}
