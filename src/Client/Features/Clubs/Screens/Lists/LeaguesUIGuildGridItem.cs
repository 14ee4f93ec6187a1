/*
 * Lays out a row that can serve any of the club lists. Build creates the parts for every kind once
 * and hooks up the taps, and Show then switches parts on or off by the line's Kind and fills them
 * in. The tap handlers read Item when they run, so they act on the club that the row holds at that
 * moment. Declining an invitation makes the list view above rebuild itself, while joining goes
 * through LeaguesManager.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;
using static Glyphora.Client.Features.Clubs.GuildsListType;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A club's row in a list: a card on the notice board, or a line of a ranking.</summary>
public sealed class LeaguesUIGuildGridItem : ListRow<GuildLine>
{
    const string NormalColor = "FFFFFF", PromotionColor = "8CE85C", DemotionColor = "FF7A60";

    Label rank = null!, guildNameText = null!, guildMemberCountText = null!;
    Label leaguePointsAmount = null!, seasonRewardPointsText = null!;
    Artwork guildImage = null!;
    LeaguesUIGuildTierDisplay guildTierText = null!;
    SceneObject upArrow = null!, downArrow = null!, tack = null!, padlock = null!;
    SceneObject computerMark = null!, ignore = null!;
    PushButton join = null!;

    /// <summary>
    /// Without a club of the player's own the right side is null, which equals no id, so no row
    /// counts as theirs.
    /// </summary>
    bool IsMine => Item.Guild.ServerId == DAO.MyGuild?.ServerId;

    protected override void Build(Flow row)
    {
        row.Layout.Spacing = 14;
        row.Layout.Padding = new(20, 0, 24, 4);
        var place = row.Put("Rank", 100, 60);
        rank = place.Pin("Number", new(20, 0), new(64, 60)).Caption(Edged(44));
        upArrow = place.Pin("Rises", new(-34, 0), new(32)).Arrow(isUp: true);
        downArrow = place.Pin("Falls", new(-34, 0), new(32)).Arrow(isUp: false);

        // The shield is a square that follows the row's height: a row of 140 gives 114, a row of
        // 112 gives 86.
        guildImage = row.Put("Shield", Object.Height - 26, Object.Height - 26).Draw();
        padlock = guildImage.Object.Pin("Private", new(38, -32), new(52));
        padlock.Add(new Painting((canvas, look, box) => Badge.Locked(canvas, look, box.Centre), 12, "padlock"));
        computerMark = guildImage.Object.Pin("Computer club", new(-32, -30), new(36)).Draw("clubs/computer").Object;

        var who = row.Rest("Club", 100);
        guildNameText = who.Band("Name", 0, 56).Quote(Theme.Skin.Body.Scaled(40 / 42f).Left());
        guildTierText = LeaguesUIGuildTierDisplay.On(who.Band("Tier", -28, 44), 32, Side.Left);

        guildMemberCountText = Amount(row, "clubs/members", 140);
        leaguePointsAmount = Amount(row, "apple", 190);
        seasonRewardPointsText = Amount(row, "coin", 130);
        row.Push(out join, Client.Tone.Primary, "join_upper", "JOIN", OnClick_JoinButton, 210, 92, 38);
        ignore = row.Put("Ignore", 84, 84);
        ignore.Add(new RoundButton { Icon = LineIcon.Close }).Clicked += OnClick_IgnoreButton;

        tack = Object.Pin("Tack", new(0, Object.Height / 2 - 6), new(24));
        tack.Add(new Painting(Woodwork.Tack, margin: 12, state: "tack"));
        Object.Add<Engine.Button>().Clicked += OnClickGuildItem;
    }

    protected override void Show(GuildLine line)
    {
        var guild = line.Guild;
        var isRanking = line.IsRanking;
        // The player's own club is tested first, so it stands out in the season's final ranking
        // too, where other rows have no tone.
        Tone = IsMine ? Client.Tone.Price : line.Kind == season_end_ranking ? null : Client.Tone.Quiet;
        guildImage.Name = LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(guild.AvatarId);
        guildNameText.Text = guild.Name;
        // The tier line is hidden in rankings, so the name is centred there. Elsewhere it moves up
        // 22 to leave room for the tier.
        guildNameText.Object.Y = isRanking ? 0 : 22;

        tack.IsOn = guildTierText.Object.IsOn = !isRanking;
        computerMark.IsOn = guild.IsComputer;
        padlock.IsOn = !isRanking && guild.InviteRequired;
        join.Object.IsOn = ignore.IsOn = line.Kind == invites;
        if (!isRanking)
            guildTierText.UpdateTierUI(guild.Tier);

        // The parent is the whole rank cell, which holds the arrows too. Rises and Falls may be
        // true in other lists as well, but hiding the cell hides their arrows.
        rank.Object.Parent!.IsOn = isRanking;
        upArrow.IsOn = line.Rises;
        downArrow.IsOn = line.Falls;
        var color = line.Rises ? PromotionColor : line.Falls ? DemotionColor : NormalColor;
        rank.Text = $"<color=#{color}>{line.Rank}</color>";

        Show(guildMemberCountText, isRanking ? null : guild.MemberCount);
        Show(leaguePointsAmount, isRanking ? guild.LeaguePointsFinal : null);
        // Null hides the amount outside the season's final ranking. There, a prize above 0 stored
        // with the club wins; otherwise it is looked up by tier and place. The lookup counts
        // places from 0, so rank 1 asks for 0. The tier is the line's, which prefers last
        // season's, as the club may have moved since.
        Show(seasonRewardPointsText, line.Kind != season_end_ranking ? null
            : guild.Prize > 0 ? guild.Prize
            : LeaguesEconomy.GetSeasonRewardForTier((GuildTier)line.Tier).GetRewardFromRank(line.Rank - 1));
    }

    static Label Amount(Flow row, string picture, float width)
    {
        // Measured from the cell's left edge, the picture's centre is at 24 for any width, so it
        // ends at 49 and the number starts at 58.
        var place = row.Put(picture, width, 60);
        place.Pin("Picture", new(24 - width / 2, 2), new(50)).Draw(picture);
        return new SceneObject("Number", place).Fill(left: 58).Caption(Theme.Skin.Heading.Scaled(0.9f).Left());
    }

    static void Show(Label label, decimal? amount)
    {
        // Null hides the cell with its picture, whereas an amount of 0 is shown as a number.
        label.Object.Parent!.IsOn = amount != null;
        label.Text = Whole(amount ?? 0);
    }

    void OnClickGuildItem()
    {
        // In the player's own ranking just their own club opens, and in the season's final ranking
        // none does. The other lists open any club.
        if (Item.Kind != season_end_ranking && (Item.Kind != ranking || IsMine))
            LeaguesUIManager.Instance?.ShowGuildInfoPopup(Item.Guild.ServerId);
    }

    void OnClick_JoinButton() => LeaguesManager.Instance?.OnInvitationAccepted(Item.Guild.ServerId);

    void OnClick_IgnoreButton()
    {
        DAO.RespondToClubInvite(Item.Guild.ServerId, accepted: false);
        // SetupUI reads the invitations from DAO again, so this one must be gone before the list
        // is rebuilt, or its row would return.
        DAO.RemoveGuildInviteById(Item.Guild.ServerId);
        Object.FindAbove<LeaguesUIGuildListView>()?.SetupUI();
    }
}
