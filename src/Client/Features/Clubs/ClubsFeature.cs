/*
 * Adds the clubs' manager, then hooks its data into the end of a level, the reports on users and a
 * list of named facts. The facts are functions that look up the data controller at each call, so
 * they follow the current state and cope with there being none.
 */
namespace Glyphora.Client.Features.Clubs;

/// <summary>The clubs. All golden currency that players win moves their club ahead in a weekly race.</summary>
public sealed class ClubsFeature : Feature
{
    static LeaguesDataController? Clubs => LeaguesManager.DAO;

    protected override void Register()
    {
        AddManager<LeaguesManager>();
        // Without force, this sends nothing unless the profile differs from the player or an
        // earlier message is unanswered.
        GameFlow.Current.OnAfterLevel.Add(_ => Clubs?.UpdateMyProfileInfo());
        Reports.Current.OnReportingUser.Add(LeaguesTracker.InjectLeaguesPlayerGlobals);

        Facts.Tell("name", () => Clubs?.MyProfile.Name);
        Facts.Tell("club", () => Clubs?.MyGuild?.Name ?? "none");
        Facts.Tell("role", Role);
        Facts.Tell("club tier", () => $"{(GuildTier?)Clubs?.MyGuild?.Tier}");
        Facts.Tell("club rank", () => Clubs?.MyGuild?.Rank);
        Facts.Tell("club members", () => Clubs?.MyGuild?.MemberCount);
        Facts.Tell("club fund", () => Clubs?.MyGuild?.GetLeagueContributedCoins);
        // Shows one or two decimals: 2 gives 2.0 and 1.25 stays 1.25.
        Facts.Tell("club multiplier", () => $"{Clubs?.MyGuild?.LeaguePointsMultiplier:0.0#}");
        Facts.Tell("club chat", () => Clubs?.MyGuild?.Chat.LastOrDefault());
        Facts.Tell("points", () => Clubs?.MyProfile.LeaguePoints);
        Facts.Tell("unsent points", () => LeaguesManager.Instance?.Points.Cached);
        Facts.Tell("points under way", () => LeaguesManager.Instance?.Points.IsUnanswered);
        Facts.Tell("bill under way", () => Clubs?.Bills.IsUnderWay);
        Facts.Tell("season prize", () => Clubs?.SeasonRewardAmount);
    }

    /// <summary>
    /// The first match wins, so a club's id hides a pending request; -1 means no club.
    /// </summary>
    static string Role() => Clubs?.MyProfile switch
    {
        { GuildMaster: true } => "leader",
        { Officer: true } => "co-leader",
        { GuildServerId: not -1 } => "member",
        { PendingGuildRequestId: not 0 } => "asking",
        _ => "none",
    };
}
