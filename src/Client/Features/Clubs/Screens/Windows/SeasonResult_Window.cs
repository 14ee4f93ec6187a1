/*
 * Shows the club's final rank, tier and prize above the season's ranking, and leads on to the new
 * season. Show fills in the figures, or settles the season and removes the window if the player
 * has no club. COLLECT takes the reward, Pay plays its animation, and OnCoinsAnimFinished opens
 * SeasonBegin_Window and closes this one.
 */
using System.Collections;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>How the last season ended, and the prize for it.</summary>
public sealed class SeasonResult_Window : Popup
{
    LeaguesUIGuildTierDisplay tierText = null!;
    LeaguesUIGuildListView listView = null!;
    Label rewardAmount = null!, rankText = null!;
    PushButton collectButton = null!;
    /// <summary>
    /// Set by the first Show and not reset, so further calls leave the window as it is.
    /// </summary>
    bool isShowing;

    public override void Build(Ui ui) => ui.List(card =>
    {
        // The back button is shut off, so that the player doesn't leave without collecting.
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        card.Shine().Title(out _, "season_results_upper", "SEASON RESULTS", Tone.Alert).Row(height: 190, content: row =>
        {
            var crest = row.Put("Crest", 190, 190).Draw();
            var words = row.Rest("Result", 190);
            var name = words.Band("Tier", 40, 70).Caption(Edged(58, Side.Left));
            tierText = words.Add(new LeaguesUIGuildTierDisplay(name, crest));
            rankText = words.Band("Rank", -34, 60).Caption(Theme.Skin.Heading.Left());
            row.Art(out _, Meta.LeaguesRewardsCoins ? "coin" : "gem-stone", 110).Number(out rewardAmount, size: 84);
        }, gap: 14);
        listView = LeaguesUIGuildListView.Add(card, GuildsListType.season_end_ranking);
        card.Primary(out collectButton, "collect_upper", "COLLECT", OnCollectClicked);
    });

    public void Show()
    {
        if (isShowing)
            return;

        isShowing = true;
        if (DAO.MyGuild is not { } club)
        {
            DAO.SettleSeason();
            Object.Destroy();
            return;
        }

        var rank = DAO.LastSeasonRank;
        rewardAmount.Text = Whole(DAO.SeasonRewardAmount);
        // A rank of 0 or less leaves the line empty.
        rankText.Text = rank > 0 ? $"{Texts.Say("club_rank_upper", "CLUB RANK")} - {rank}{Suffix(rank)}" : "";
        tierText.UpdateTierUI(DAO.LastSeasonTier < 0 ? club.Tier : DAO.LastSeasonTier);
    }

    public void OnCollectClicked()
    {
        // Disabled before the reward is taken, so that a second press can't collect again.
        collectButton.IsInteractable = false;
        // The argument is evaluated before the coroutine starts, so the reward is taken even if
        // the animation is cut short.
        Run(Pay(DAO.CollectSeasonReward()));
    }

    public void OnCoinsAnimFinished()
    {
        Meta.ShowUGUIMonolith<SeasonBegin_Window>(showNext: true);
        Close();
    }

    /// <summary>
    /// Ranks count from 1 and rows from 0, so rank 3 scrolls to row 2.
    /// </summary>
    protected override void OnStart() => listView.ScrollTo(DAO.LastSeasonRank - 1);

    IEnumerator Pay(decimal reward)
    {
        // Read after the reward was collected, so it serves as the end of the count. With 120 gems
        // and a reward of 20, the animation runs from 100 to 120.
        var gems = App.Player.Gems;
        if (reward > 1 && Meta.LeaguesRewardsCoins)
            yield return CoinGrid.Play(Object, reward, from: collectButton.Object);
        else if (reward > 1)
        {
            yield return CurrencyCollectAnimation.Add(Object, Currency.Gems with { IsShown = true })
                .Play(gems - reward, gems, originObject: collectButton.Object);
        }

        OnCoinsAnimFinished();
    }
}
