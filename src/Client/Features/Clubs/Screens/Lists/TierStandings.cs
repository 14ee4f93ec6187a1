/*
 * Switches a page between the clubs of one tier and last season's best members. Add builds both
 * lists and the bar above them, then attaches the component, whose OnEnable starts with the clubs
 * of the player's own tier. Browse is where the tier changes, and it keeps the arrows, the tier's
 * name and the list's ViewType in step with it. The player's own tier is read from DAO at once,
 * while another tier is requested and shown when its reply comes.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// The ranking of the clubs in the player's group. Arrows lead to other tiers, a button to last season's best members.
/// </summary>
public sealed class TierStandings : Component
{
    LeaguesUIGuildListView clubs = null!;
    LeaguesUIMembersView best = null!;
    LeaguesUIGuildTierDisplay tierDisplay = null!;
    Label bestTitle = null!;
    RoundButton lower = null!, higher = null!, switchButton = null!;
    /// <summary>
    /// A greater number means a lower tier: the arrow to a lower tier adds 1, the other takes 1
    /// away.
    /// </summary>
    int tier;

    /// <summary>
    /// A player without a club counts as being in the lowest tier.
    /// </summary>
    static int MyTier => DAO.MyGuild?.Tier ?? LowestTier;

    public static void Add(Flow page)
    {
        var standings = new TierStandings();
        page.Row(gap: 14, height: 116, content: row =>
        {
            standings.switchButton = row.Put("Best", 104, 104).Add(new RoundButton());
            standings.switchButton.Clicked += () =>
            {
                Stage.Current.Input.HearOnce(); // a double click doesn't switch back
                standings.ShowBest(!standings.best.Object.IsOn);
            };
            row.Space(20)
                .Arrow(out standings.lower, "Lower", LineIcon.Back, () => standings.Browse(standings.tier + 1));
            var middle = row.Rest("Tier", 80);
            standings.tierDisplay = LeaguesUIGuildTierDisplay.On(middle.Band("Name", 0, 80), size: 56);
            standings.bestTitle = middle.Band("Best", 0, 116)
                .Add(new Label(Texts.Say("league_mvps", "Last season's best members"), Theme.Skin.OnDark(44)));
            row.Arrow(out standings.higher, "Higher", LineIcon.Next, () => standings.Browse(standings.tier - 1))
                .Space(20);
            row.Put("Rewards", 104, 104).Add(new RoundButton { Picture = "gift" })
                .Clicked += LeaguesScene.ShowTierRewards;
        });
        standings.clubs = LeaguesUIGuildListView.Add(page, GuildsListType.ranking);
        standings.best = LeaguesUIMembersView.Add(page, mvpsView: true);
        page.Place.Add(standings);
    }

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnError_Null_Response, OnError_Null_Response);
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
    }

    protected override void OnStart() => ScrollToMyGuild();

    protected override void OnEnable()
    {
        // This comes before Browse because the clubs' list sets its offset to 0 when it is
        // enabled, which would undo Browse's scrolling.
        ShowBest(false);
        Browse(MyTier);
    }

    /// <summary>
    /// FindIndex gives -1 if the club isn't in the list, and ScrollTo raises that to 0, the top
    /// row.
    /// </summary>
    void ScrollToMyGuild() =>
        clubs.ScrollTo(DAO.GuildsInMyTier.FindIndex(club => club.ServerId == DAO.MyGuildServerId));

    void ShowBest(bool isShown)
    {
        best.Object.IsOn = bestTitle.Object.IsOn = isShown;
        clubs.Object.IsOn = tierDisplay.Object.IsOn = lower.Object.IsOn = higher.Object.IsOn = !isShown;
        // The button pictures the view it leads to, not the one on show.
        switchButton.Picture = isShown ? "trophy" : "clubs/co-leader";
    }

    void Browse(int to)
    {
        tier = to;
        tierDisplay.UpdateTierUI(tier);
        // Browse doesn't limit the tier itself. Switching off the arrows at both ends keeps it in
        // range.
        lower.IsInteractable = tier < LowestTier;
        higher.IsInteractable = tier > TopTier;
        // The list picks its source by ViewType, so this must be set before SetupUI runs.
        clubs.ViewType = tier == MyTier ? GuildsListType.ranking : GuildsListType.ranking_tier;
        if (tier == MyTier)
        {
            clubs.SetupUI();
            ScrollToMyGuild();
            return;
        }

        clubs.ShowLoading();
        DAO.RequestGuildsByTier(tier, () =>
        {
            // Replies can come late. If the player moves on from tier 4 to 5 before the answer for
            // 4 arrives, tier is 5 and to is 4, so that answer is passed over.
            if (!IsDestroyed && tier == to)
                clubs.SetupUI();
        });
    }

    void OnMyGuildUpdate()
    {
        // ViewType tells whether the tier was the player's own when it was opened, and MyTier is
        // read afresh. If the club goes from 4 to 3 while 4 is open, true meets false and tier 3
        // opens. Someone looking at tier 6 meanwhile isn't disturbed, as both sides are false.
        if (clubs.ViewType == GuildsListType.ranking != (tier == MyTier))
            Browse(MyTier); // a season has ended, and the club is in another tier
    }

    void OnError_Null_Response()
    {
        // The list of another tier may still be waiting for its reply, so an error leads back to
        // the player's own tier, which needs no request.
        if (tier != MyTier)
            Browse(MyTier);
    }
}
