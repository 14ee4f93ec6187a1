/*
 * Hooks the tournament into the lobby, the menu, the automatic popups, the avatars and the
 * reports. Register hands over callbacks that look up the manager when they run, so they cope with
 * a missing manager or round. Round data comes from TournamentsManager and tier names from
 * TournamentsEconomy.
 */
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// Tournaments of two days, in twenty tiers. Players who win much golden currency rise to a higher tier.
/// </summary>
public sealed class TiersFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsTournaments;

    static TournamentInfo? Current => TournamentsManager.Instance?.CurrentTournamentInfo;

    protected override void Register()
    {
        AddManager<TournamentsManager>();
        Lobby.Add(LobbyEntry.Tiers, TournamentsButton.Build);
        FeatureMenu.Add(MenuEntry.Tournaments, TournamentsButton.DescribeMenuItem);
        AutoPopups.Add(PopupStep.TournamentResults, () => TournamentsManager.Instance?.ShowTournamentResults() == true);
        ProfileAvatarManager.Instance.AvatarDisplayModifiers.Add(new TournamentsProfileAvatarDisplayModifier());
        ProfileAvatarManager.Instance.MeetingPlaces.Add(() => TournamentsManager.IsEnabled);
        Reports.Current.OnReportingUser.Add(Report);

        Facts.Tell("tier", () => Current is { } round ? TournamentsEconomy.TierNames[round.TierIndex] : "none");
        Facts.Tell("tier rank", () => Current?.MyRank + 1);
        Facts.Tell("tier score", () => Current?.MyScore);
        // The sum is taken before the ??, so a missing result gives 0 rather than null. An
        // uncollected result with rank 0 is told as 1.
        Facts.Tell("tier result", () => TournamentsManager.Instance?.LastTournamentInfo?.MyRank + 1 ?? 0);
    }

    static void Report(Dictionary<string, object?> user)
    {
        if (Current is not { } round)
            return;

        user["Current Tournament Rank"] = round.MyRank + 1;
        user["Current Tournament Tier"] = TournamentsEconomy.TierNames[round.TierIndex];
    }
}
