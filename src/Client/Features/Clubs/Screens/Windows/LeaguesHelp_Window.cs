/*
 * Builds a popup of fixed rules with a row of crests and a credit; it reads nothing about the
 * player's club, so it needs no refresh. The counts in the rule of the race, two up and four down
 * of fifteen, agree with the ranks in LeaguesUI_TierRewardDisplay and should change together with
 * them.
 */
namespace Glyphora.Client.Features.Clubs;

/// <summary>The rules of the league.</summary>
public sealed class LeaguesHelp_Window : Popup
{
    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "the_league_title_upper", "THE LEAGUE")
        .Close(out _, Close)
        .Row(gap: 2, content: crests =>
        {
            // In reverse order the highest value comes first, with the smallest crest: a value of
            // 3 gives 124 units, 0 gives 160.
            foreach (var metal in Enum.GetValues<Metal>().Reverse())
                crests.Art(out _, ClubArt.Crest(metal), height: 160 - 12 * (int)metal);
        })
        .Column(gap: 14, content: rules => rules
            .Rule("apple", "league_help_points", "All the #currency_l that you win are points for your club.")
            .Rule("chequered-flag", "league_help_race",
                "Fifteen clubs race for a week. The first two move up, the last four move down.")
            .Rule("coin", "league_help_prize", "Everyone who scored wins a prize. The higher the League, the larger!")
            .Rule("clubs/boost", "league_help_multiplier",
                "A multiplier makes all your club's points count for more until the week ends.")
            .Rule("clubs/fund", "league_help_fund",
                "The club's fund raises its level, and makes room for more members.")
            .Rule("clubs/computer", "league_help_computers",
                "Players with a robot, or with a dot in the chat, are played by the computer."))
        .Credit());
}
