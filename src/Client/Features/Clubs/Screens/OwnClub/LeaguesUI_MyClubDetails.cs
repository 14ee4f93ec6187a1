/*
 * Shows the race of the clubs in the player's tier above two rows of figures: the club's points,
 * then the player's own. Add builds all the parts, and afterwards bus events, opening and resizing
 * fill them. UpdateUI writes the figures, while CheckRaceTrackUpdate shows either the track or the
 * notice that the season is over. The track keeps a fixed set of racers that are handed out by
 * rank, and LastSeen remembers their places so that each club rolls on from where it stood.
 */
using Glyphora.Client.Features.Tickets;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// How the player's club does this season: the race, the club's points, and the player's share of them.
/// </summary>
public sealed class LeaguesUI_MyClubDetails : Component
{
    /// <summary>The distance from the sides of the picture to where the first and the last racer stand.</summary>
    const float Beyond = 84;
    /// <summary>
    /// GreenZoneFudge makes its zone 5 units narrower and RedZoneFudge makes its zone 5 wider. As
    /// they grow from opposite sides, both inner edges move to the right.
    /// </summary>
    const float TrackWidth = TabbedBoard.PageWidth - 2 * Beyond, GreenZoneFudge = 5, RedZoneFudge = -5;
    const float RutHeight = 86;

    readonly List<LeaguesUIClubRacerItem> clubRacerList = [];
    SceneObject raceTrack = null!, racers = null!, redZone = null!, greenZone = null!, seasonRolloverInfo = null!;
    Label leaguePointsText = null!, leaguePointsBonusText = null!, leaguePointsTotalText = null!;
    Label myRankText = null!, clubRankText = null!, mySeasonPoints = null!;
    PushButton increaseMultiplierButton = null!, ticketButton = null!;

    /// <summary>
    /// Inside this class the plain name Lane means this object, which is why the painting methods
    /// are reached through Clubs.Lane.
    /// </summary>
    public SceneObject Lane { get; private set; } = null!;

    /// <summary>Where each club stood when the player last looked, by the club's id.</summary>
    static Dictionary<int, float> LastSeen => Stage.One<Places>();

    public static LeaguesUI_MyClubDetails Add(Flow page)
    {
        var details = new LeaguesUI_MyClubDetails();
        details.AddLane(page.Room("Lane"));
        details.AddPoints(page);
        // Added last, when the parts that its handlers fill are all there.
        return page.Place.Add(details);
    }

    public void UpdateUI()
    {
        if (DAO.MyGuild is not { } club)
            return;

        leaguePointsText.Text = Whole(club.LeaguePoints);
        // The bonus is what the final points have beyond the plain ones: 1000 and 1250 give 250.
        // The multiplier on the button is read from the club and not worked out from these.
        leaguePointsBonusText.Text = $"+{Whole(club.LeaguePointsFinal - club.LeaguePoints)}";
        leaguePointsTotalText.Text = Whole(club.LeaguePointsFinal);
        increaseMultiplierButton.Text = $"x {Plain(club.LeaguePointsMultiplier)}";
        ticketButton.Object.IsOn = Meta.SupportsSubscriptions && SubUnlocked(GOLDEN_TICKET);

        // Until the club's members are loaded, the player's place among them isn't known.
        var mine = club.GetRankInGuildById(DAO.MyId);
        myRankText.Object.IsOn = mine > 0;
        myRankText.Text = $"<size=44>{Whole(mine)}{Suffix(mine)}</size>\n{Texts.Say("position_in_club", "IN CLUB")}";
        clubRankText.Text =
            $"{Texts.Say("club_rank_upper", "CLUB RANK")} - {Whole(club.Rank)}<size=36>{Suffix(club.Rank)}</size>";
        // The translated text decides where the coloured number stands: {0} opens the colour, {1}
        // is the number and {2} closes the colour. A translation with any higher index would make
        // string.Format throw.
        mySeasonPoints.Text = string.Format(
            Texts.Say("my_season_league_pts_format", "{0}{1}{2}"), "<color=#FFFFFFFF>", MyPoints(), "</color>");
    }

    public void CheckRaceTrackUpdate()
    {
        // Without a LeaguesManager the season counts as running, so the track is shown.
        var isRolling = LeaguesManager.Instance is { IsInSeasonRollover: true };
        seasonRolloverInfo.IsOn = isRolling;
        raceTrack.IsOn = !isRolling;
        // During the rollover the racers and LastSeen stay untouched, so the next race rolls on
        // from the places stored before it.
        if (!isRolling && DAO.MyGuild is { } club)
            UpdateRaceTrack(club);
    }

    public static void OnIncreaseMultiplierButtonClicked() => Meta.ShowUGUIMonolith<TZClubMultiplierPopup>();

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(LeaguesNotifyType.OnGuildListUpdate, OnGuildListUpdate);
    }

    protected override void OnEnable()
    {
        // The track's height decides how many ruts there are, so the layout must be settled before
        // the racers are placed.
        Stage.Layouts.ArrangeNow(Object);
        OnMyGuildUpdate();
    }

    protected override void OnSizeChanged()
    {
        // A new size can change the number of ruts and their distance, so everything is placed
        // again.
        if (IsWorking)
            OnEnable();
    }

    static string MyPoints()
    {
        var points = DAO.MyProfile.LeaguePoints;
        // Gives the plain number unless the game is Ostrelle, the player has points and a
        // subscription is active.
        if (App.Game != GameNames.Ostrelle || points <= 0 || !Kinds.Any(IsSubscriptionActived))
            return Whole(points);

        var multiplier = GoldenKinds.Where(IsSubscriptionActived).Select(GetPointMultiplier).FirstOrDefault();
        return $"{Whole(points)} x{(int)multiplier}";
    }

    void AddLane(SceneObject lane)
    {
        Lane = lane;
        lane.Add(new Painting(Clubs.Lane.Paint, margin: 4, state: "lane"));
        raceTrack = new SceneObject("Track", lane)
        {
            AnchorMin = default,
            AnchorMax = new(1, 1 - Clubs.Lane.Verge),
            SizeDelta = new(-2 * Beyond, -16),
            Y = 8,
        };
        redZone = Zone("Red zone", end: 0, new(Clubs.Lane.Mire, margin: 4, state: "mire"));
        greenZone = Zone("Green zone", end: 1, new(Clubs.Lane.Meadow, margin: 8, state: "meadow"));
        // Created after the zones, so that the barrows are drawn over the ground.
        racers = new SceneObject("Racers", raceTrack).Fill();

        var rank = new SceneObject("Club rank", lane)
        {
            Anchor = new(0, 1),
            Position = new(300, -44),
            Size = new(540, 64),
        };
        clubRankText = rank.Caption(Edged(48, Side.Left));

        seasonRolloverInfo = lane.Pin("Rollover", new(0, -60), new(760, 170)).Plate();
        new SceneObject("Text", seasonRolloverInfo).Fill(36, 12, 36, 16).Add(new Label(
            Texts.Say("league_season_rolling", "The season is over!\nThe next race starts in a moment."),
            Theme.Skin.Body));

        // A zone reaches from the last club that rises, or the first that falls, to the edge of the picture.
        SceneObject Zone(string name, float end, Painting ground)
        {
            // Stays off until UpdateRaceTrack finds a width for it.
            var zone = new SceneObject(name, raceTrack, active: false)
            {
                AnchorMin = new(end, 0),
                AnchorMax = new(end, 1),
                Pivot = new(end, 0.5f),
                X = (2 * end - 1) * (Beyond - 3),
            };
            zone.Add(ground);
            return zone;
        }
    }

    void AddPoints(Flow page) => page
        .Row(height: 156, gap: 6, content: row =>
        {
            row.Place.Plate();
            row.Layout.Padding = new(16, 0, 22, 6);
            row.Figure(out leaguePointsText, "club_points", "Points")
                .Figure(out leaguePointsBonusText, "club_bonus", "Bonus")
                .Figure(out leaguePointsTotalText, "club_total", "Total")
                .Push(out increaseMultiplierButton, Tone.Price, "", "", OnIncreaseMultiplierButtonClicked,
                    width: 270, height: 112, textSize: 44, picture: "clubs/boost");
            increaseMultiplierButton.Object.Name = "Multiplier";
        })
        .Row(height: 116, gap: 20, content: row =>
        {
            row.Layout.Padding = new(10, 0, 10, 0);
            EditProfileButton.Add(row.Put("My face", 108, 108));
            var points = row.Rest("My points", 108);
            points.Band("Name", 30, 44)
                .Caption(Theme.Skin.OnDark(34).Left(), Texts.Say("club_my_points", "Your points this season"));
            mySeasonPoints = points.Band("Number", -22, 64, left: 64).Caption(Edged(52, Side.Left));
            new SceneObject("Apple", points) { Anchor = new(0, 0.5f), Position = new(26, -20), Size = new(56) }
                .Draw("apple");
            myRankText = row.Put("My rank", 180, 108).Add(new Label("", Theme.Skin.OnDark(30)));
            ticketButton = row.Put("Ticket", 270, 96).Add(new PushButton { TextSize = 36 });
            new SceneObject("Icon", ticketButton.Object) { Anchor = new(0, 1), Position = new(2, -4), Size = new(84) }
                .Draw("ticket/gold");
            ticketButton.Object.Add(
                new TZSubscriptionButton(ticketButton, GOLDEN_TICKET) { Location = SubButtonLocation.leagues });
        });

    void UpdateRaceTrack(Guild myClub)
    {
        var track = new RaceTrack(DAO.GuildsInMyTier);
        // GreenZone is a share of the track counted from the left, and this zone grows from the
        // right, so it takes the rest. A share of 0.75 leaves a quarter of the track.
        Show(greenZone, (1 - track.GreenZone(myClub.Tier)) * TrackWidth - GreenZoneFudge);
        Show(redZone, track.RedZone(myClub.Tier) * TrackWidth - RedZoneFudge);

        CreateClubRacerItems();
        SetupClubRacerItems([.. track.Racers(TrackWidth)]);

        static void Show(SceneObject zone, float? width)
        {
            zone.IsOn = width != null;
            // The sum is taken before the ??, so a missing width gives 0 and not Beyond. A width
            // of 100 gives 184.
            zone.Width = Beyond + width ?? 0;
        }
    }

    void CreateClubRacerItems()
    {
        // Fills the list on the first call; later calls find it full and reuse the same racers.
        while (clubRacerList.Count < MAX_CLUBS)
            clubRacerList.Add(LeaguesUIClubRacerItem.Add(racers));
    }

    /// <summary>
    /// Places the racers. Neighbours ride in different ruts, so that they hide each other less, and those in front are
    /// drawn last.
    /// </summary>
    void SetupClubRacerItems(List<(Guild Club, float X, bool IsShown)> all)
    {
        // A height of 500 gives 5 ruts, and a count of 4 is raised to 5. With 5 ruts the clubs in
        // order take 0, 2, 4, 1, 3 and then start again.
        var ruts = Math.Clamp((int)(raceTrack.Height / RutHeight), 3, 9) | 1; // odd, so that steps of two reach all
        // Shares out the height between the lowest and the highest rut; a height of 500 with 5
        // ruts puts them 100 apart.
        var pitch = (raceTrack.Height - 100) / (ruts - 1);
        // Goes from the lowest rut to the highest. SetupUI puts each racer behind those before it,
        // so lower barrows cover higher ones, and the player's own stays in front whatever its
        // rut.
        foreach (var (i, racer) in clubRacerList.Index().OrderBy(racer => 2 * racer.Index % ruts))
        {
            // The racers outnumber the clubs in a small tier; those left over are hidden and keep
            // their old contents.
            racer.Object.IsOn = i < all.Count && all[i].IsShown;
            if (i >= all.Count)
                continue;

            var (club, x, _) = all[i];
            // The place in the list is the rank, so the clubs must come in with the leader first.
            racer.SetupUI(club.AvatarId, club.ServerId == DAO.MyGuildServerId, rank: i + 1);
            // A club not seen before starts from 0, the left end of the track.
            racer.Roll(LastSeen.GetValueOrDefault(club.ServerId), x, rut: 10 + 2 * i % ruts * pitch);
            // Stored at once and not when the roll ends, so the next update starts from the goal;
            // Roll copes with one that comes while the barrow still moves.
            LastSeen[club.ServerId] = x;
        }
    }

    void OnMyGuildUpdate()
    {
        UpdateUI();
        CheckRaceTrackUpdate();
    }

    void OnMyProfileUpdate() => OnMyGuildUpdate();

    /// <summary>
    /// Other clubs' points change only the race, so the figures below are left alone.
    /// </summary>
    void OnGuildListUpdate() => CheckRaceTrackUpdate();

    sealed class Places : Dictionary<int, float>;
}
