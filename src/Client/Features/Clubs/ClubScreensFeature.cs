/*
 * Register hands builders and callbacks to the lobby, the level screen, the feature menu, the
 * scene flow and the popup table, which call them when a button, an entry or a popup is needed or
 * a scene is left.
 */
namespace Glyphora.Client.Features.Clubs;

/// <summary>The clubs' screens, and the buttons that lead to them.</summary>
public sealed class ClubScreensFeature : Feature
{
    public override IReadOnlyList<string> Tips =>
        ["Join a Club and compete in Leagues to earn exciting rewards!"];

    protected override void Register()
    {
        ClubArt.Register();
        ProfileAvatarManager.Instance.AvatarDisplayModifiers.Add(
            new EditProfileButton.GoldenTicketProfileAvatarDisplayModifier());
        GameFlow.Current.OnLeavingScene.Add(_ => LeaguesUIManager.LeaveLeaguesScene());
        GameFlow.Current.OnLeavingScene.Add(UnlockableUILeagues.OnLeavingScene);

        Lobby.Add(LobbyEntry.Clubs, LeaguesEntryButton.Build);
        LevelScreen.Add(LevelEntry.Clubs, LeaguesEntryButton_Game.Build);
        Lobby.Add(LobbyEntry.Face, EditProfileButton.Build);
        FeatureMenu.Add(MenuEntry.League, LeaguesEntryButton.DescribeMenuItem);
        // The unlock level goes in as a function, so it is read from the economy when asked for,
        // not at registration.
        TZTaskController.Add(Announced.Clubs, "unlock_clubs", "Leagues", () => App.GetGameEcon().LeaguesUnlockLevel);
        PopupActions.Current.ConnectionlessPopupActions[TZConnectionlessType.LEAGUES] =
            () => Meta.ShowUGUIMonolith<TZLeaguesLoadingPopup>();
    }
}
