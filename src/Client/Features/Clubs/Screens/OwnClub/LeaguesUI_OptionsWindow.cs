/*
 * Offers the actions for the player's club as a card of menu items. Build makes the items for
 * everyone, and OnEnable hides the one for editing from those who don't lead the club. Choosing an
 * action closes this window before the next step starts.
 */
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>What a member can do about their club. The leader can also edit it.</summary>
public sealed class LeaguesUI_OptionsWindow : Popup, IAboutMyClub
{
    SceneObject editClubButton = null!;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "club_options_upper", "YOUR CLUB").Close(out _, Close);
        LeaguesUIGuildDisplay.Add(card.Put("Club", 0, 184), followsMyGuild: true);
        Add(card, "question", Texts.Say("league_info_upper", "ABOUT THE LEAGUE"), OnLeagueInfoClick);
        Add(card, "clubs/fund", Texts.Say("contribute_upper", "CONTRIBUTE"), OnContributeClick);
        editClubButton = Add(card, "clubs/pencil", Texts.Say("edit_club_upper", "EDIT CLUB"), OnEditClubClick);
        Add(card, "door", Texts.Say("leave_club_upper", "LEAVE CLUB"), OnLeaveClubClick);
    });

    public void OnLeagueInfoClick()
    {
        Close();
        Meta.ShowUGUIMonolith<LeaguesHelp_Window>();
    }

    public void OnContributeClick()
    {
        Close();
        LeaguesUIManager.OnShowContributePopup();
    }

    public void OnLeaveClubClick()
    {
        Close();
        // Without a LeaguesManager the window only closes.
        LeaguesManager.Instance?.OnLeaveGuildClicked(-1, inviteRequired: false);
    }

    public void OnEditClubClick()
    {
        // Leadership can change while the window is open, so it is checked again on the click. A
        // member who no longer leads sees the item vanish, and the window stays open.
        editClubButton.IsOn = DAO.IsMaster;
        if (!DAO.IsMaster)
            return;

        Close();
        Meta.ShowUGUIMonolith<ClubEdit_Window>();
    }

    protected override void OnEnable() => editClubButton.IsOn = DAO.IsMaster;

    /// <summary>
    /// Returns the item's object so that the caller can hide it later, as is done for editing.
    /// </summary>
    static SceneObject Add(Card card, string picture, string text, Action click) =>
        card.Put("Option", 0, FeatureMenuItem.Height).Add(new FeatureMenuItem(new(picture, text, click))).Object;
}
