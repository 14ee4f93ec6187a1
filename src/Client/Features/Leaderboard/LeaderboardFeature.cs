/*
 * Wires the leaderboard into the client. Registration adds the manager, puts a button into the
 * lobby and publishes facts about the ranking that the manager holds. A tap on the button first
 * goes through a connectivity check, whose result then decides between the leaderboard window and
 * an offline message.
 */
namespace Glyphora.Client.Features.Leaderboard;

/// <summary>Ranks all players by the golden currency that they win.</summary>
public sealed class LeaderboardFeature : Feature
{
    static TZLeaderboardManager? Manager => TZLeaderboardManager.Instance;

    protected override void Register()
    {
        AddManager<TZLeaderboardManager>();
        Lobby.Add(LobbyEntry.Leaderboard, UnlockableUILeaderboard.Build);
        // While the flag is down, a lifetime resync in the manager adds the current level's
        // streaks; while it is up, the resync sends 0.
        GameFlow.Current.OnAfterLevel.Add(_ => GoldenApplesManager.LeagueInfoAlreadyUpdated = false);

        Facts.Tell("leaderboard", () => $"{Manager?.GeoType} {Manager?.Interval}");
        Facts.Tell("leaderboard rows", () => Manager?.RankedPlayersInfo.Count);
        Facts.Tell("leaderboard rank", () => Manager?.PlayerInfo?.Rank);
        Facts.Tell("leaderboard total", () => Manager?.PlayerInfo?.Apples);
    }
}

/// <summary>The leaderboard's entry in the lobby.</summary>
public sealed class UnlockableUILeaderboard : TZUnlockableUIElement
{
    protected override int UnlockLevel =>
        TZLeaderboardManager.Instance != null ? TZLeaderboardManager.LEADERBOARD_UNLOCK_LEVEL : base.UnlockLevel;

    public static void Build(LobbySpot spot)
    {
        var netWorkedButton = new UGUINetworkedButton
        {
            BehaveAsNormalButton = true, OnConnectionClick = OnConnectionClicked,
        };
        var button = spot.Button("leaderboard", netWorkedButton.CheckConnectivity);
        spot.Name("leaderboard_upper", "LEADERBOARD");
        spot.Object.Add(netWorkedButton);
        spot.Object.Add(new UnlockableUILeaderboard { ButtonToLock = button, LockImage = button.Padlock });
    }

    static void OnConnectionClicked(bool isConnected)
    {
        // Without a connection, the popup opens only if a window manager exists and has nothing
        // queued; otherwise TellOffline brings the message.
        if (isConnected)
            TZLeaderboardManager.ShowLeaderboardWindow();
        else if (TZWindowManager.Instance is { } windows && !windows.HasQueuedWindows())
            windows.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired();
        else
            TZMessagePopup.TellOffline();
    }
}
