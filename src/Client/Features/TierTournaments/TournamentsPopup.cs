/*
 * Shows the current round as a sign with crest, time left and prizes, above a list of the players.
 * Build creates the views, and Show fills them from one round, so it must run after Build. The
 * popup hears of new standings and profile changes on the bus and then reads the round afresh from
 * TournamentsManager. If there is no round any more, it closes and leaves a message. The rows ask
 * the popup for the tier, from which they work out arrows and prizes.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.TierTournaments.TournamentsEconomy;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>Shows the player's tier and the fifty players in it, with arrows for those who rise and fall.</summary>
public sealed class TournamentsPopup : Popup
{
    const float SignHeight = 230;

    TournamentsTierDisplay mainTierDisplay = null!;
    Countdown timer = null!;
    RowList<TournamentPlayer> membersView = null!;
    /// <summary>
    /// Null until the first Show. Tier relies on it, so nothing may read Tier before then.
    /// </summary>
    TournamentInfo? tournamentInfo;

    public bool AllowProfileAccess { get; set; } = true;

    internal int Tier => tournamentInfo!.TierIndex;

    public override void Build(Ui ui) => ui.List(card =>
    {
        card.Title(out _, "tournament_upper", "TOURNAMENT")
            .Close(out _, Close)
            .Own("Sign", new(0, SignHeight), AddSign)
            .List(out membersView, () => new TournamentsMemberGridItem(this), pinned: one => one.IsMe, rowHeight: 112)
            .Info(OnInfoClicked);
    });

    public void Show(TournamentInfo round)
    {
        // This comes first, because Tier and the rows that are filled below read the tier from it.
        tournamentInfo = round;
        mainTierDisplay.RefreshDisplay(Tier);
        // Counts on the server's clock to the end of this round, as the closure keeps the round it
        // was given.
        timer.Left = () => round.EndTime - DateTimeCheat.ServerNow;
        membersView.Show(round.TournamentPlayers);
    }

    internal void ShowMyProfileFlyout()
    {
        // The lobby button turns access off when it opens the popup from a completed level. The
        // tap then does nothing, as it does while there is no club data.
        if (AllowProfileAccess && LeaguesManager.DAO is { } clubs)
            LeaguesUIManager.ShowPlayerProfile(clubs.MyProfile.ServerId, null);
    }

    protected override void OnStart()
    {
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(Notifications.OnFacebookPluginUpdate, OnFacebookPluginUpdate);
        Bus.Hear(TournamentsManager.OnTournamentUpdate, OnTournamentUpdate);
        // A round that was passed to Show before the start is kept. Otherwise the manager's round
        // is fetched, or the popup closes if there is none.
        if (tournamentInfo == null)
            RefreshUI();
    }

    void OnMyProfileUpdate() => RefreshUI();

    void OnFacebookPluginUpdate() => RefreshUI();

    void OnTournamentUpdate() => RefreshUI();

    void RefreshUI()
    {
        if (TournamentsManager.Instance?.CurrentTournamentInfo is { } round)
            Show(round);
        else if (Get<VLMWindow>() is not { IsClosing: true })
        {
            Close();
            ClubKit.Meta.ShowUGUIFlyOut<TZMessagePopup>()?.Tell(
                Texts.Say("try_again_upper", "TRY AGAIN"), TournamentsButton.Processing(), Texts.Say("ok_upper", "OK"));
        }
    }

    void AddSign(SceneObject sign)
    {
        sign.Add(new Painting((canvas, look, box) =>
        {
            using var board = Shapes.Rounded(box, 36);
            using var felt = Shapes.Rounded(box.Shrunk(14), 24);
            canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
            Surfaces.WoodBoard(canvas, look, board);
            Surfaces.Felt(canvas, look, felt);
            canvas.Within(felt, () => Rays.Paint(
                canvas, box.Centre.Moved(-290, 0), 330, count: 14, Palette.Glow.Opacity(0.7f),
                Palette.Glow.Opacity(0.3f), time: 0));
        }, margin: 12, state: "tier sign"));
        // These views are created while the sign is built, and Show uses them without checking for
        // null.
        mainTierDisplay = new(sign.Pin("Crest", new(-290, 6), new(250)), sign.Pin("Tier", new(45, 40), new(400, 84)));
        new Flow(sign.Pin("Time", new(45, -46), new(400, 70)), isColumn: false).Countdown(out timer);
        timer.Wording = Countdown.FormatTimeRemaining;
        timer.Ended += OnRoundEnded;
        sign.Pin("Prizes", new(330, 0), new(116)).Add(new RoundButton { Picture = "gift" }).Clicked += OnPrizesClicked;
    }

    /// <summary>
    /// Asks the server for the next round, but only once. If the device's clock is ahead, the server still has this
    /// round.
    /// </summary>
    void OnRoundEnded()
    {
        timer.Ended -= OnRoundEnded;
        TournamentsManager.Instance?.Refresh();
    }

    void OnPrizesClicked() => ShowTooltip(GetUpperTierName(Tier), card => card.Prizes(Tier));

    void OnInfoClicked() => ShowTooltip(Texts.Say("tournament_upper", "TOURNAMENT"), card => card
        .Rule("clubs/hourglass", "", string.Format(
            Texts.Say("tournament_info_1",
                "Tournaments are {0} hours long and give rewards to the players that earn the most #currency."),
            TournamentLengthHours))
        .Rule("apple", "", PaysGems
            ? Texts.Say("tournament_info_2_diz", "Earn #currency by completing quizzes!")
            : Texts.Say("tournament_info_2", "Earn #currency by getting long streaks during levels."))
        .Rule(CrestOf(0), "", string.Format(
            Texts.Say("tournament_info_3", "The top {0} players get promoted to a higher tournament tier."),
            TopPromotionsCount))
        .Rule(CrestOf(TierNames.Length - 1), "", string.Format(
            Texts.Say("tournament_info_4", "The bottom {0} players get demoted to a lower tournament tier."),
            BottomDemotionsCount)));

    /// <summary>
    /// Shows a card above this popup. The popup may be a flyout, above which no other flyout can open.
    /// </summary>
    void ShowTooltip(string title, Action<Card> content)
    {
        var tip = new SceneObject("Tooltip", Object).Fill();
        new Ui(tip).Card(card => content(card.Title(out _, "", title).Close(out _, tip.Destroy)));
        // The dim is created after the card but must lie behind it, hence the first sibling index.
        // As a child of the tip, it goes away with it when the card is closed.
        new SceneObject("Dim", tip) { SiblingIndex = 0 }.CoverScreen().Add(new Sheet(Theme.Skin.Shadow.Opacity(0.7f)));
        tip.Fade(1, 0.15f, from: 0);
    }
}

/// <summary>Shows the crest and the name of a tier. Only the name of Master is golden.</summary>
sealed class TournamentsTierDisplay(SceneObject crestPlace, SceneObject namePlace)
{
    readonly Artwork crest = crestPlace.Draw();
    readonly Label name = namePlace.Caption(ClubKit.Edged(64));

    public void RefreshDisplay(int tierIndex)
    {
        // Text and style change together because the label is reused. Master gets its colour from
        // the style, the others from a tag in the text, so a change of tier must replace both.
        crest.Name = CrestOf(tierIndex);
        (name.Text, name.Style) = tierIndex == 0
            ? (GetUpperTierName(tierIndex), TextStyles.Prize(68))
            : (GetFormattedColorizedTierName(tierIndex), ClubKit.Edged(64));
    }
}

/// <summary>
/// Shows one player's place, score, prize and arrow. Show sets whatever depends on the player anew,
/// while Build only creates the parts.
/// </summary>
sealed class TournamentsMemberGridItem(TournamentsPopup popup) : RankRow<TournamentPlayer>
{
    Artwork[] rewards = [];
    SceneObject mainButton = null!, promotion = null!, demotion = null!;

    protected override void Build(Flow row)
    {
        AddWho(row);
        var rewardGroup = row.Put("Prize", 76, 60);
        // Three slots suffice, as a prize has at most cards, a second currency and coins. They
        // stand at 36, -2 and -40, so the first part is furthest right and a shorter prize leaves
        // the left side free.
        rewards =
            [.. Enumerable.Range(0, 3).Select(at => rewardGroup.Pin("Part", new(36 - 38 * at, 0), new(54)).Draw())];
        AddScore(row);
        promotion = AddArrow("Rises", isUp: true);
        demotion = AddArrow("Falls", isUp: false);
        mainButton = new SceneObject("Profile", Object).Fill();
        // The button covers the whole row, so the layout must ignore it or it would take up space
        // beside the other parts. The transparent sheet gives it a surface to touch.
        mainButton.Add(new LayoutItem { IsIgnored = true });
        mainButton.Add(new Sheet(default) { IsTouchable = true });
        mainButton.Add<Engine.Button>().Clicked += popup.ShowMyProfileFlyout;

        SceneObject AddArrow(string name, bool isUp)
        {
            var arrow = Object.Pin(name, new(12, 0), new(44)).Arrow(isUp);
            arrow.Anchor = new(0, 0.5f);
            return arrow;
        }
    }

    protected override void Show(TournamentPlayer player)
    {
        ShowRank(player.Rank + 1, player.ToProfile(), ClubKit.Whole(player.Score), player.IsMe);
        // Rises and Falls take the rank from 0, unlike PrizeOf below. Ranks 0 to 9 rise and 30 to
        // 49 fall, but nobody rises from Master or falls from the lowest tier.
        promotion.IsOn = Rises(popup.Tier, player.Rank);
        demotion.IsOn = Falls(popup.Tier, player.Rank);
        // Only the player's own row can be tapped, since the button opens their own profile.
        mainButton.IsOn = player.IsMe;
        var parts = PrizeOf(popup.Tier, player.Rank + 1).Parts.ToList();
        // Slots beyond the prize's parts are emptied, so that no picture stays from an earlier
        // player. Place 4 in Master has two parts, which leaves the third slot empty.
        foreach (var (index, reward) in rewards.Index())
            reward.Name = parts.ElementAtOrDefault(index).Picture ?? "";
    }
}
