/*
 * Shows the prize rows of one tier and lets two arrows walk round the tiers. OnEnable starts at
 * the club's own tier, the arrows go through TurnTo, and both end in UpdateUITier, which passes
 * currentTier or its neighbours to the tier displays and gives each row its rank. A smaller tier
 * number means a higher tier; each row works out from rank and tier its prize, the next tier and
 * the arrow.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Shows the prize for each place in a tier, and the tier to which the place leads. Arrows turn to the other tiers.
/// </summary>
public sealed class LeaguesRewards_Window : Popup
{
    /// <summary>
    /// One row for each rank that UpdateFromLeagueTier knows, 1 to 7; the two must change together.
    /// </summary>
    const int Rows = 7;

    readonly List<LeaguesUI_TierRewardDisplay> rewards = [];
    LeaguesUIGuildTierDisplay mainTierDisplay = null!, prevButtonDisplay = null!, nextButtonDisplay = null!;
    Artwork crest = null!;
    /// <summary>
    /// Holds a real tier only after OnEnable, which sets it before it fills the window.
    /// </summary>
    int currentTier = -1;

    /// <summary>
    /// Next climbs: from tier 3 it goes to 2, and from the top it wraps round to the lowest.
    /// PreviousTier goes the other way.
    /// </summary>
    int NextTier => currentTier == TopTier ? LowestTier : currentTier - 1;

    int PreviousTier => currentTier == LowestTier ? TopTier : currentTier + 1;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "season_rewards_upper", "SEASON PRIZES")
        .Close(out _, Close)
        .Own("Tiers", new(800, 290), place =>
        {
            crest = place.Pin("Crest", new(0, 40), new(220)).Draw();
            var name = place.Pin("Tier", new(0, -112), new(420, 70)).Caption(Edged(60));
            mainTierDisplay = place.Add(new LeaguesUIGuildTierDisplay(name, crest));
            prevButtonDisplay = AddArrow(place, "Previous", -300, LineIcon.Back, OnClick_Previous);
            nextButtonDisplay = AddArrow(place, "Next", 300, LineIcon.Next, OnClick_Next);
        })
        .Column(gap: 10, content: rows =>
        {
            for (var i = 0; i < Rows; i++)
                rewards.Add(LeaguesUI_TierRewardDisplay.Add(rows));
        }));

    public void OnClick_Previous() => TurnTo(PreviousTier);

    public void OnClick_Next() => TurnTo(NextTier);

    public void UpdateUITier()
    {
        mainTierDisplay.UpdateTierUI(currentTier);
        nextButtonDisplay.UpdateTierUI(NextTier);
        prevButtonDisplay.UpdateTierUI(PreviousTier);
        foreach (var (i, row) in rewards.Index())
            row.UpdateFromLeagueTier(i + 1, currentTier);
    }

    protected override void OnEnable()
    {
        // Without a club the window opens at the top tier; a tier outside the range is brought to
        // the nearer end.
        currentTier = Math.Clamp(DAO.MyGuild?.Tier ?? TopTier, TopTier, LowestTier);
        UpdateUITier();
    }

    static LeaguesUIGuildTierDisplay AddArrow(SceneObject place, string name, float x, LineIcon icon, Action click)
    {
        place.Pin(name, new(x, 50), new(104)).Add(new RoundButton { Icon = icon }).Clicked += click;
        return LeaguesUIGuildTierDisplay.On(place.Pin($"{name} tier", new(x, -36), new(220, 44)), size: 32);
    }

    void TurnTo(int tier)
    {
        currentTier = tier;
        UpdateUITier();
        crest.Object.Punch(0.12f, 0.25f);
    }
}

/// <summary>A row for one or several places: their prize, and the tier in which these clubs race next.</summary>
public sealed class LeaguesUI_TierRewardDisplay : Component
{
    Label rankText = null!, rewardText = null!;
    LeaguesUIGuildTierDisplay leagueText = null!;
    SceneObject upArrow = null!, downArrow = null!;

    public static LeaguesUI_TierRewardDisplay Add(Flow rows)
    {
        var display = new LeaguesUI_TierRewardDisplay();
        var row = rows.Put("Band", 0, 84).Plate(tone: null);
        display.rankText = row.Pin("Rank", new(-316, 0), new(140, 60)).Caption(Theme.Skin.Heading);
        row.Pin("Coin", new(-170, 0), new(60)).Draw(Meta.LeaguesRewardsCoins ? "coin" : "gem-stone");
        display.rewardText = row.Pin("Reward", new(-50, 0), new(160, 60)).Caption(Edged(44, Side.Left));
        // Both arrows share one spot. At most one is on, since the next tier can't be both higher
        // and lower.
        display.upArrow = row.Pin("Rises", new(76, 0), new(38)).Arrow(isUp: true);
        display.downArrow = row.Pin("Falls", new(76, 0), new(38)).Arrow(isUp: false);
        display.leagueText = LeaguesUIGuildTierDisplay.On(row.Pin("League", new(250, 0), new(270, 60)), 40, Side.Left);
        return row.Add(display);
    }

    /// <param name="rank">1 to 5 for these places, 6 for the places from 6 to 11, 7 for the last ones.</param>
    public void UpdateFromLeagueTier(int rank, int tier)
    {
        var prizes = LeaguesEconomy.GetSeasonRewardForTier((GuildTier)tier);
        // From a middle tier 3, ranks 1 and 2 lead to 2, ranks 3 to 6 stay, and rank 7 leads to 4.
        // The limits hold at the ends: ranks 1 and 2 stay in the top tier and rank 7 in the
        // lowest, so next equals tier and no arrow shows.
        var (places, reward, next) = rank switch
        {
            1 or 2 => ($"{rank}", prizes.GetCategory1Reward, Math.Max(tier - 1, TopTier)),
            3 or 4 or 5 => ($"{rank}", prizes.GetCategory2Reward, tier),
            6 => ("6-11", prizes.GetCategory3Reward, tier),
            7 => ("12-15", prizes.GetCategory4Reward, Math.Min(tier + 1, LowestTier)),
            _ => ("", 0, tier),
        };
        rankText.Text = places;
        rewardText.Text = Short(reward, inColor: true);
        upArrow.IsOn = next < tier;
        downArrow.IsOn = next > tier;
        // For an unknown rank the place is blank, and the tier display keeps what it showed
        // before.
        if (places != "")
            leagueText.UpdateTierUI(next);
    }
}
