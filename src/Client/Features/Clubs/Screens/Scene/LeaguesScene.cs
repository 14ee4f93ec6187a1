/*
 * Assembles the clubs' screen from nested objects: a backdrop, a notice board for players without
 * a club, a second container for members, and a row of round buttons. Build calls AddScreen, whose
 * helpers return the tabs and texts that LeaguesUIManager drives from then on. No state is kept
 * here; that manager decides which of the two containers shows. The order of calls matters: the
 * member's container has to exist before the top row, and the screen stays off until the manager
 * holds its parts.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Builds the clubs' scene, which lies over the lobby or the level.</summary>
public static class LeaguesScene
{
    /// <summary>
    /// Offsets from the screen's top centre, with y negative downwards. The member's sign spans x
    /// from -515 to 215 (-150 ± 365), and the tier's name beside it from 242 to 522 (382 ± 140),
    /// which leaves a gap of 27. Widening either part uses up that gap.
    /// </summary>
    const float SignWidth = 730, SignHeight = 236, SignX = -150, SignY = -262, BesideX = 382, TopRowY = -72;

    public static void Build(Scene scene)
    {
        var screen = AddScreen(scene.Ground);
        // The popup managers come after the screen's own parts, because later siblings lie in
        // front of earlier ones.
        new SceneObject("Club popups", screen).Add<LeaguesWindowManager>();
        new SceneObject("Club flyouts", screen).Add<LeaguesFlyoutManager>();
        // The scene starts invisible. LeaguesUIManager.OnStart fades this same object to 1 once it
        // has chosen a container; without that fade nothing would be seen.
        screen.Add(new Group { Alpha = 0, FadesAsOne = true });
    }

    /// <summary>Builds the screen without the managers of its popups.</summary>
    public static SceneObject AddScreen(SceneObject ground)
    {
        // Built switched off, and switched on below only when the manager has been added with its
        // tabs and containers, which its OnStart uses at once.
        var screen = new SceneObject("Leagues", ground, active: false).Fill();
        var orchard = new SceneObject("Orchard", screen).CoverScreen();
        // The touchable sheet takes taps that miss the controls, since the lobby or the level lies
        // beneath.
        orchard.Add(new Sheet(default) { IsTouchable = true });
        orchard.Add(new Opaque());
        new SceneObject("Landscape", orchard)
            .Add(new Landscape { Scenery = Landscape.SceneryOf(ClubKit.Meta.PlayerLevel) });

        // Both containers start off. The manager turns one on and the other off together, so they
        // don't show at the same time.
        var noClub = new SceneObject("No club", screen, active: false).Fill();
        var ownClub = new SceneObject("Own club", screen, active: false).Fill();
        var (open, invitations) = AddNoticeBoard(noClub);
        var (race, standings, tour) = AddOwnClub(ownClub);

        // The initializers run from top to bottom, after both containers are filled. AddTopRow
        // relies on that, as it looks up "Own club" by name.
        screen.Add(new LeaguesUIManager
        {
            NoGuildContainer = noClub,
            DefaultNoGuildContainerToggle = open,
            InvitationsToggle = invitations,
            HasGuildContainer = ownClub,
            DefaultHasGuildContainerToggle = race,
            TierStandingsToggle = standings,
            CoinsText = AddTopRow(screen),
            GetMyClubTutorialHighlights = screen.Add(new UGUIMonolithTutorialHighlights { Highlights = tour }),
            LoadingPopup = AddLoadingCover(screen),
        });
        screen.IsOn = true;
        return screen;
    }

    internal static void ShowTierRewards() => ClubKit.Meta.ShowUGUIMonolith<LeaguesRewards_Window>();

    /// <summary>
    /// The manager opens the first returned tab at the start and after a removal from a club, and
    /// writes the number of invitations on the second as its badge.
    /// </summary>
    static (LeaguesTabsUI Open, LeaguesTabsUI Invitations) AddNoticeBoard(SceneObject screen)
    {
        var sign = AddSign(screen, x: 0, width: 940);
        // The upright shield comes last so that it lies in front. It stands midway between the
        // tilted ones: -302 is 76 from both -378 and -226.
        foreach (var (emblem, x, tilt) in new[] { (2, -378, 14), (1, -226, -14), (0, -302, 0) })
        {
            var shield = sign.Pin("Shield", new(x, tilt == 0 ? 2 : -4), new(tilt == 0 ? 176 : 132));
            shield.Rotation = tilt;
            shield.Draw(ClubArt.Emblem(emblem));
        }

        sign.Pin("Title", new(140, 44), new(560, 90))
            .Caption(TextStyles.Prize(76), Texts.Say("clubs_upper", "CLUBS"));
        sign.Pin("Words", new(140, -46), new(560, 92)).Add(new Label(
            Texts.Say("clubs_slogan", "A team to play for, and a race every week!"), Theme.Skin.Body.Scaled(34 / 42f)));

        var board = new TabbedBoard(screen, Woodwork.NoticeBoard);
        var open = board.Add("castle", "clubs_tab_open", "Clubs", page =>
            LeaguesUIGuildListView.Add(page, GuildsListType.open));
        board.Add("clubs/search", "clubs_tab_search", "Search", LeaguesUIGuildListView.AddSearch);
        var invitations = board.Add("clubs/letter", "clubs_tab_invites", "Invitations", page =>
            LeaguesUIGuildListView.Add(page, GuildsListType.invites));
        board.Add("clubs/pencil", "clubs_tab_found", "Create", page => page.Column(width: TabbedBoard.PageWidth,
            content: sheet =>
            {
                sheet.Layout.Padding = new(32, 30, 32, 40);
                sheet.Layout.Spacing = 20;
                sheet.Place.Plate();
                LeaguesUICreateGuildView.Add(sheet, editClubMode: false);
            }));
        return (open, invitations);
    }

    /// <summary>
    /// The race tab is the member's default page; the standings tab is the one the manager opens
    /// for a visit that begins at the ranking.
    /// </summary>
    static (LeaguesTabsUI Race, LeaguesTabsUI Standings, SceneObject[] Tour) AddOwnClub(SceneObject screen)
    {
        var sign = AddSign(screen, SignX, SignWidth);
        LeaguesUIGuildDisplay.Add(new SceneObject("Club", sign).Fill(30, 26, 34, 26), followsMyGuild: true);

        var tier = new SceneObject("Tier", screen) { Anchor = new(0.5f, 1), Position = new(BesideX, SignY) };
        var crest = tier.Pin("Crest", new(0, 58), new(150));
        crest.Pressable(ShowTierRewards);
        var name = tier.Pin("Name", new(0, -36), new(280, 52)).Caption(ClubKit.Edged(42));
        tier.Add(new LeaguesUIGuildTierDisplay(name, crest.Draw()) { FollowsMyGuild = true });
        tier.Pin("Season", new(0, -96), new(276, 56)).Add(new LeaguesUISeasonTimer());

        // Both are filled in by the page callbacks below and read in the returned array, so the
        // board has to run those callbacks before this method returns.
        SceneObject lane = null!, fund = null!;
        var board = new TabbedBoard(screen, Tray.Paint);
        var race = board.Add("chequered-flag", "clubs_tab_race", "Race", page =>
            lane = LeaguesUI_MyClubDetails.Add(page).Lane);
        var members = board.Add("clubs/members", "clubs_tab_members", "Members", page =>
        {
            fund = LeaguesUI_MyClubLevelDetails.Add(page).Object;
            LeaguesUIMembersView.Add(page, myMainGuildView: true);
        });
        var chat = board.Add("clubs/chat", "clubs_tab_chat", "Chat", LeaguesUIChatView.Add);
        var standings = board.Add("trophy", "clubs_tab_standings", "Standings", TierStandings.Add);
        screen.Add(new LeaguesUI_MyClubTabsNotifs(chat, members));
        return (race, standings, [sign, lane, members.Object, fund, chat.Object, standings.Object]);
    }

    /// <summary>Adds a sign that hangs on two ropes.</summary>
    static SceneObject AddSign(SceneObject screen, float x, float width)
    {
        var sign = new SceneObject("Sign", screen)
        {
            Anchor = new(0.5f, 1),
            Position = new(x, SignY),
            Size = new(width, SignHeight),
        };
        // The negative inset stretches the wood upwards by 164: the sign's top edge is 144 below
        // the screen's (262 - 118), and 20 more hides the ropes' ends beyond it. The painted box
        // is thus 400 high, which is why the painter also needs the sign's own height.
        new SceneObject("Wood", sign).Fill(top: SignY + SignHeight / 2 - 20).Add(new Painting(
            (canvas, look, box) => Woodwork.Hanging(canvas, look, box, SignHeight),
            margin: 50, state: "club sign"));
        return sign;
    }

    static TweenCoinsText AddTopRow(SceneObject screen)
    {
        var back = Disc("Back", 67);
        back.Add(new RoundButton { Icon = LineIcon.Back }).Clicked += LeaguesUIManager.LeaveLeaguesScene;
        back.Add<EscapeKey>();
        Disc("Help", 620).Add(new RoundButton { Icon = LineIcon.Question }).Clicked += () => ShowHelp(isForHelp: true);

        var options = Disc("Options", 726);
        options.Add(new RoundButton { Icon = LineIcon.Gear }).Clicked += () => ShowHelp(isForHelp: false);
        // Inside the member's container, the gear shows and hides with it, so the notice board has
        // none. Renaming "Own club" would break this lookup.
        options.MoveTo(screen.FindChild("Own club")!);

        if (DifficultySettingManager.FeatureEnabled)
            AddDifficulty(Disc("Difficulty", 171));

        // AnimateCreditGain in the manager counts this text up when coins are won.
        return ClubKit.AddBalance(screen, Currency.Coins, PopupActions.Current.Store).Text;

        // Here x counts from the screen's left edge, unlike the signs' x, which counts from the
        // middle.
        SceneObject Disc(string name, float x) =>
            new(name, screen) { Anchor = new(0, 1), Position = new(x, TopRowY), Size = new(LobbyPlace.Disc) };
    }

    static void AddDifficulty(SceneObject place)
    {
        // Both modes fill this one group and so share the same place; a tap on either opens the
        // same popup.
        var group = new SceneObject("Meter", place).Fill();
        place.Add(new DifficultySettingUIController_Leagues
        {
            DifficultySettingGroup = group,
            NormalDifficulty = Mode("four-leaf-clover"),
            ChallengingDifficulty = Mode("fire"),
        });

        SceneObject Mode(string picture)
        {
            var button = new SceneObject("Mode", group).Fill().Add(new RoundButton { Picture = picture });
            button.Clicked += DifficultySettingManager.Instance.ShowDifficultySettingPopup_Leagues;
            return button.Object;
        }
    }

    /// <summary>
    /// Adds the sign of loading. It blocks no taps, so that the player isn't trapped if a reply never comes.
    /// </summary>
    static SceneObject AddLoadingCover(SceneObject screen)
    {
        // Starts off, which ToggleLoadingPopup relies on: it ignores a request that matches the
        // present state.
        var cover = new SceneObject("Loading cover", screen, active: false) { Y = -200, Size = new(180) };
        cover.Add(new Painting(PaintGlass, margin: 4, state: "cover"));
        var hourglass = cover.Pin("Hourglass", default, new(110));
        hourglass.Draw("clubs/hourglass");
        hourglass.Add(new CRotate { Speed = 180 });
        return cover;

        static void PaintGlass(SKCanvas canvas, Look look, SKRect box)
        {
            using var pane = Shapes.Oval(box);
            Surfaces.Glass(canvas, look, pane);
        }
    }

    static void ShowHelp(bool isForHelp)
    {
        // The gear leads to the options only while the club's data is there. If the player has
        // just lost the club, it opens the help instead.
        if (isForHelp || ClubKit.DAO.MyGuild == null)
            ClubKit.Meta.ShowUGUIMonolith<LeaguesHelp_Window>();
        else
            ClubKit.Meta.ShowUGUIMonolith<LeaguesUI_OptionsWindow>();
    }
}
