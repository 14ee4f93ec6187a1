/*
 * Asks TournamentsManager for a made-up result: four buttons cover rank bands from 1 to 50, and
 * two cover a promotion and a demotion. The page holds no state, and without a manager the buttons
 * do nothing.
 */
using Glyphora.Client.Features.TierTournaments;

namespace Glyphora.Debug;

/// <summary>Shows the end of a round that was never played.</summary>
[Page("Tournaments Hacks")]
public sealed class SROptions_Tournaments : VelmoraSROptionsParent<SROptions_Tournaments>
{
    const string Group = "Fake Tournament Results";

    /// <summary>
    /// Looked up at each press, so a manager created after the page is still found.
    /// </summary>
    static TournamentsManager? Tiers => TournamentsManager.Instance;

    [Option(Group, "Rank 1-3 Result", 1)]
    public void ExpertsRewardResult() => Tiers?.Hack_1_thru_3();

    [Option(Group, "Rank 4-10 Result", 2)]
    public void HighRankResult() => Tiers?.Hack_4_thru_10();

    [Option(Group, "Rank 11-30 Result", 3)]
    public void MiddlingResult() => Tiers?.Hack_11_thru_30();

    [Option(Group, "Rank 31-50 Result", 4)]
    public void LoserResult() => Tiers?.Hack_31_thru_50();

    [Option(Group, "Master Promoted Result", 5)]
    public void MasterPromotedResult() => Tiers?.Hack_Master_Promoted();

    [Option(Group, "Bronze VII Demoted Result", 6)]
    public void BronzeVIIDemotedResult() => Tiers?.Hack_BronzeVII_Demoted();
}
