using static Glyphora.Client.EncodableModel;

namespace Glyphora.Client.Features.Clubs;

// A season's result. The server repeats it until it hears that the prize was paid. So the game stores which season it
// has paid.
public sealed partial class LeaguesDataController
{
    const string SeasonPaidKey = "leagues_season_paid";

    /// <summary>The season whose result is held; 0 if the server has named none.</summary>
    int resultSeason;

    public bool NeedToShowSeasonResultsThisSession { get; set; }

    /// <summary>The prize that waits to be collected; 0 for none.</summary>
    public decimal SeasonRewardAmount { get; set; }

    public bool SeasonPromotion { get; set; }
    public bool SeasonDemotion { get; set; }
    public int LastSeasonRank { get; set; } = -1;
    public int LastSeasonTier { get; set; } = -1;
    public decimal LastSeasonMultiplier { get; set; } = 1.0m;
    public List<Guild>? LastSeasonGuildRanking { get; set; }
    public GuildMembers? SeasonMvpMembers { get; set; }

    static int SeasonPaid => Stage.Settings.GetInt(SeasonPaidKey);

    /// <summary>Pays the prize, in one save with the mark that it was paid.</summary>
    /// <returns>How much it was, in coins or in gems.</returns>
    public decimal CollectSeasonReward()
    {
        var prize = SeasonRewardAmount;
        var player = App.Player;
        if (prize == 0)
            return 0;

        LeaguesTracker.TrackSeasonRollover();
        if (Meta.LeaguesRewardsCoins)
            CurrencyController.CreditBeforeShow(prize, Events.LEAGUES_SEASON_REWARD);
        else
        {
            player.AddGems(prize.Whole(), Events.LEAGUES_SEASON_REWARD);
            player.TrackNonCoinReward(Events.LEAGUES_SEASON_REWARD, "", "Gems", $"{prize}");
        }

        SettleSeason();
        return prize;
    }

    /// <summary>Marks the prize as paid: because it was, or because the player has no club any more.</summary>
    public void SettleSeason()
    {
        SeasonRewardAmount = 0;
        NeedToShowSeasonResultsThisSession = false;
        Stage.Settings.SetInt(SeasonPaidKey, Math.Max(SeasonPaid, resultSeason));
        UpdateMyProfileInfo(force: true);
    }

    void ReadSeasonResults(JsonDictionary reply)
    {
        var isNew = reply.GetDictionary("season_rewards") is { } result && ReadResult(new(result));
        if (reply.GetList("season_ranks") is { } ranks)
        {
            LastSeasonGuildRanking = [.. JsonDictionary.Each(ranks).Select(guild => Decoded<Guild>(guild.Data))];
            NeedToShowSeasonResultsThisSession |= isNew;
        }

        if (reply.GetList("mvp_ranks") is { } best)
        {
            SeasonMvpMembers = [];
            SeasonMvpMembers.UpdateMembers(best);
        }

        if (SeasonRewardAmount != 0 && NeedToShowSeasonResultsThisSession)
        {
            // A steady player becomes co-leader when a season ends. That news stays stored, and is shown after the
            // result.
            if (StatusChangeToShowThisSession == GuildStateChange.none)
                StatusChangeToShowThisSession = GuildStateChange.seasonRollover;
            Manager.OnGuildStatusChanged(GuildStateChange.seasonRollover, forDisplayOnly: true);
        }
    }

    /// <summary>
    /// Reads a result. It sums up the prizes of all seasons since "first_season" that the server thinks unpaid.
    /// </summary>
    /// <returns>Whether the result is a new one.</returns>
    bool ReadResult(JsonDictionary result)
    {
        var season = result.GetInt("season");
        isPaymentUnheard = season != 0 && result.GetInt("first_season", season) <= SeasonPaid;
        if (isPaymentUnheard || season != 0 && season == resultSeason)
            return false;

        resultSeason = season;
        SeasonRewardAmount = Math.Max(0, result.GetDecimal("reward", SeasonRewardAmount));
        SeasonPromotion = result.GetBool("promoted", SeasonPromotion);
        SeasonDemotion = result.GetBool("demoted", SeasonDemotion);
        LastSeasonRank = result.GetInt("last_rank", LastSeasonRank);
        LastSeasonTier = result.GetInt("last_tier", LastSeasonTier);
        LastSeasonMultiplier = result.GetDecimal("last_points_multiplier", LastSeasonMultiplier);
        return true;
    }

    void ForgetSeasonResults()
    {
        resultSeason = 0;
        SeasonRewardAmount = 0;
        NeedToShowSeasonResultsThisSession = false;
        Stage.Settings.DeleteKey(SeasonPaidKey);
    }
}
