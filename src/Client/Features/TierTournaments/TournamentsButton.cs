using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// The two ways to the tournament: a button with the tier's crest and the player's place, and an item of the menu.
/// </summary>
public static class TournamentsButton
{
    static TournamentInfo? Current => TournamentsManager.Instance?.CurrentTournamentInfo;

    static string Name => Texts.Say("tournament_upper", "TOURNAMENT");

    public static void Build(LobbySpot spot)
    {
        var network = new UGUINetworkedButton { BehaveAsNormalButton = true, OnConnectionClick = HandleButtonClicked };
        var button = spot.Button(ClubArt.Crest(Metal.Bronze), network.CheckConnectivity);
        spot.Name("tournament_upper", "TOURNAMENT");
        spot.Object.Add(network);

        // Pellicot shows the button from the start, with a padlock.
        var isUnlockable = App.Game == GameNames.Pellicot && !spot.IsLevelComplete;
        if (isUnlockable)
            spot.Object.Add(new UnlockableUITournaments { ButtonToLock = button, LockImage = button.Padlock });
        spot.ShowWhile(() => isUnlockable || TournamentsManager.Running != null, UpdateButton);

        void UpdateButton()
        {
            if (TournamentsManager.Running is { } round)
            {
                button.Picture = TournamentsEconomy.CrestOf(round.TierIndex);
                button.Note = PlaceOf(round);
            }
            else
                button.Note = button.Padlock.IsOn ? "" : Name;
        }

        void HandleButtonClicked(bool isConnected)
        {
            if (IsOutOfReach(spot.Object, isConnected))
                return;

            if (spot.IsLevelComplete)
            {
                AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.tournaments_lc_button;
                ClubKit.Meta.ShowUGUIFlyOut<TournamentsPopup>()?.AllowProfileAccess = false;
            }
            else
                spot.Open<TournamentsPopup>();
        }
    }

    public static FeatureMenuItemConfig? DescribeMenuItem(TZFeatureMenu menu) => TournamentsManager.Running is { } round
        ? new(TournamentsEconomy.CrestOf(round.TierIndex), Name + Texts.Colon + PlaceOf(round), () =>
        {
            if (!IsOutOfReach(menu.Find(MenuEntry.Tournaments)!, NetworkConnectivityPinger.Connected))
                menu.Open<TournamentsPopup>();
        })
        : null;

    internal static string Processing() =>
        Texts.Say("tournament_processing", "Currently processing tournament results! Try again in a few minutes.");

    static string PlaceOf(TournamentInfo round) => $"{round.MyRank + 1}{ClubKit.Suffix(round.MyRank + 1)}";

    /// <summary>Whether the tournament can't be shown now. If so, a tip at the button says why.</summary>
    static bool IsOutOfReach(SceneObject button, bool isConnected)
    {
        if (isConnected && Current != null)
            return false;

        var why = isConnected ? Processing() : Texts.Say(
            "tournament_connection", "Internet connection required. Please check your connection and try again!");
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(button, why, width: 700);
        return true;
    }
}

public sealed class UnlockableUITournaments : TZUnlockableUIElement
{
    protected override bool FeatureHidden => TournamentsManager.Instance == null;

    protected override int UnlockLevel => TournamentsEconomy.TournamentUnlockLevel;
}

/// <summary>
/// Adds a crown to the faces of players with an s in their name. It is never active, since no tournament awards a crown
/// yet.
/// </summary>
public sealed class TournamentsProfileAvatarDisplayModifier : ProfileAvatarDisplayModifier
{
    public override bool IsActive() => false;

    public override bool AppendAvatarDisplay(AvatarSlotUGUI avatarDisplay, Profile profile)
    {
        var face = avatarDisplay.Object;
        face.FindChild("Crown")?.Destroy();
        if (!profile.Name.Contains('s', StringComparison.OrdinalIgnoreCase))
            return false;

        face.Pin("Crown", new(0, face.Height / 2), face.Size / 2).Draw("spins/crown");
        return true;
    }
}
