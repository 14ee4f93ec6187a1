/*
 * Shows the standings of one cup in a scene of its own and plays the change in the player's place
 * since the last visit. Open stores the cup in Visit and loads the scene; Build then makes the
 * screen, and OnStart calls Initialize, which chooses between no connection, the full list, the
 * player's row alone and the locked notice. With the full list, the last seen place decides
 * between an intro, a climb and a plain view, after which lessons may begin. CloseWindow unloads
 * the scene, and the large button closes it and goes on to play.
 */
using System.Collections;
using System.Numerics;
using System.Text.Json.Serialization;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.SpellingBee;
using Glyphora.Client.Painters;
using Step = Glyphora.Client.Features.Cup.Tournament2FTUXStep;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// The cup's own scene, which lies over the lobby or the level. It shows the stage, and below it the player's group.
/// </summary>
public sealed class Tournaments2MainScreen : MonoSingleton<Tournaments2MainScreen>
{
    const float IntroInterval = 0.3f, ClimbSeconds = 0.85f, RowHeight = 116, Margin = 44;
    const Ease Soft = Ease.InOutSine;

    Scene scene = null!;
    CupStage stage = null!;
    Countdown timer = null!;
    Label catchPhrase = null!;
    RowList<Tournament2LeaderboardEntry> list = null!;
    PushButton callToAction = null!;
    SceneObject groupLevelLocked = null!;

    /// <summary>
    /// A last seen place of -1 means that none is known. The property names are the keys in JSON,
    /// so data stored under them can't be read once they change.
    /// </summary>
    public sealed record LastSeenRankUIData(
        [property: JsonPropertyName("eventUid")] string EventUid,
        [property: JsonPropertyName("lastSeenRank")] int LastSeenRank = -1);

    /// <summary>
    /// Kept on the stage and not in the screen, because Open sets the cup before the screen exists.
    /// </summary>
    public static Tournament2Data? TournamentData
    {
        get => Stage.One<Visit>().Cup;
        set => Stage.One<Visit>().Cup = value;
    }

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    static MetaGameBehavior Meta => ClubKit.Meta;

    public static void Open(Tournament2Data? cup)
    {
        var visit = Stage.One<Visit>();
        // A second tap does nothing while the screen is there or its scene still loads. During
        // loading Instance alone would not tell.
        if (Instance != null || visit.Load is { IsOver: false })
            return;

        visit.Cup = cup;
        visit.Load = Stage.Current.Scenes.Load(Meta.GetSceneNameFromSceneType(SceneType.Tournaments));
    }

    public static void Build(Scene scene)
    {
        // The root stays off until Furnish has made the controls, because OnStart uses them as
        // soon as the screen comes to life.
        var root = new SceneObject("Harvest Cup", scene.Ground, active: false).Fill();
        var screen = root.Add(new Tournaments2MainScreen { scene = scene });
        root.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        root.Add(new AdsUIController_HideBannerComponent());
        screen.Furnish();
        new SceneObject("Popups", root).Add(new Tournaments2WindowManager { CanShowWindows = true });
        root.IsOn = true;
    }

    /// <summary>The row of the first place, after scrolling to it.</summary>
    public Tournaments2LeaderboardEntryUI? GetFirstLeadeboardEntry()
    {
        list.View.ScrollTo(0f, atOnce: true);
        return RowAt(0);
    }

    /// <summary>The player's own row. It stands at its place, or stays at an edge of the list.</summary>
    public Tournaments2LeaderboardEntryUI? GetAnchorLeadeboardEntry() => RowAt(list.View.Pinned);

    public void Unload()
    {
        // These two lessons take place on this screen, so they are let go when it leaves. Other
        // steps stay active.
        if (Lessons?.ActivatedFTUX is Step.Nickname or Step.Reward)
            Lessons.ReleaseFTUX();
        Stage.Scenes.Unload(scene);
    }

    public void CloseWindow()
    {
        Unload();
        Lessons?.CheckGameSceneFTUX(); // the next cup may have waited for the player to see this result
    }

    protected override void OnStart()
    {
        Initialize(reinitialize: false);
        // The screen doesn't wait for the prizes. Until the cup has them, the rows fall back on
        // the default ones.
        if (TournamentData is { Rewards: null } cup)
            Manager?.GetTournamentRewards(cup);
    }

    static void OnInfoButtonClicked() => Meta.ShowUGUIMonolith<Tournament2InfoPopup>();

    static void CheckForNickname()
    {
        // Lessons belong to the cup that is running, so the result of an older cup doesn't start
        // them.
        if (TournamentData == Manager?.ActivePrimaryTournamentData && Lessons?.IsNicknameFTUXAvailable() == true)
            Lessons.Begin(Step.Nickname);
    }

    static void CheckForFTUX()
    {
        // The nickname comes first, so the question about the reward lesson is asked when the
        // nickname lesson may already have begun.
        CheckForNickname();
        if (TournamentData == Manager?.ActivePrimaryTournamentData && Lessons?.IsRewardFTUXAvailable() == true)
            Lessons.Begin(Step.Reward);
    }

    static void Track(string state) => Tournaments2Manager.ScreenStateTrack($"Rezid Ivurar {state}");

    /// <summary>
    /// Gives null if the list has no row object at this index, so callers must allow for that.
    /// </summary>
    Tournaments2LeaderboardEntryUI? RowAt(int index) => list.View.Find(index)?.Get<Tournaments2LeaderboardEntryUI>();

    void Furnish()
    {
        var wall = new SceneObject("Wall", Object).CoverScreen();
        wall.Add(new Painting(Stall.Wall, state: "wall") { IsTouchable = true });
        wall.Add(new Opaque());

        var body = new Flow(new SceneObject("Body", Object).Fill(Margin, 140, Margin, Margin), isColumn: true, gap: 20);
        body.Own("Stage", new(0, CupStage.Height), place => stage = new(place))
            .Space(1)
            .Row(row => row.OnDark(out catchPhrase, size: 36), height: 44)
            .List(out list, () => new Tournaments2LeaderboardEntryUI(), pinned: row => row.IsMe, rowHeight: RowHeight)
            .Push(out callToAction, Tone.Primary, "continue_upper", "Continue", OnCTAClicked, width: 560);
        catchPhrase.Wraps = false;

        // Lies inside the list's object, because ShowLocked hides every other child there and
        // leaves this one.
        groupLevelLocked = new SceneObject("Locked", list.Object, active: false).Fill();
        new Flow(groupLevelLocked, isColumn: true)
            .Own("Podium", CupStage.PodiumSize, CupStage.AddPodium)
            .OnDark(out _, "cup_locked", "Finish a level to take your place among the others!");

        var head = new SceneObject("Head", Object) { Anchor = new(0.5f, 1), Y = -72 };
        head.Pin("Title", default, new(700, 110)).Caption(TextStyles.Prize(72), CupStage.Name);
        head.Pin("Info", new(-452, 0), new(88)).Add(new RoundButton { Icon = LineIcon.Question }).Clicked +=
            OnInfoButtonClicked;
        head.Pin("LeaveCup", new(452, 0), new(96)).Add(new CloseButton()).Clicked += CloseWindow;
        // The clock hangs on the banner's parent, so it stays visible when the banner is switched
        // off.
        var clock = stage.Banner.Object.Parent!.Pin("Timer", new(-300, -70), new(260, 70));
        new Flow(clock, isColumn: false).Countdown(out timer);
    }

    void Initialize(bool reinitialize)
    {
        // Retry comes through here again, so the texts, the banner and the clock are all set anew.
        // The looping animation and the tracking of a lost connection are left to the first call.
        var cup = TournamentData;
        catchPhrase.Text = cup?.IsRewardClaimed == true
            ? Texts.Say("tournamentv2_subheader2", "Tournament has Ended!")
            : Texts.Say("tournamentv2_subheader1", "Collect Vududo Vireru to get amazing rewards!");
        stage.Banner.Text = CupStage.Name;
        callToAction.Text = Texts.Say("continue_upper", "Continue");
        stage.Banner.Object.IsOn = true;
        timer.Left = cup == null ? null : () => cup.TimeLeft;
        timer.Wording = left => left > TimeSpan.Zero ? CupStage.Say(left) : Texts.Say("completed_exc", "Completed!");
        if (!reinitialize)
            stage.PlayLoopScale();

        // The connection is checked before the cup, so even a cup that already has its rows shows
        // the failure and the way to try again.
        if (!NetworkConnectivityPinger.Connected)
        {
            list.ShowFailed(() => Run(Retry()));
            if (!reinitialize)
                Track("5 No Internet");
        }
        else if (cup is { PlayerScore: > 0, HasRows: true })
            ShowList(cup);
        else
        {
            callToAction.Text = Texts.Say("cup_play_now_upper", "PLAY NOW");
            if (cup is { PlayerScore: > 0 })
                ShowOwnRow(cup);
            else
                ShowLocked();
        }
    }

    IEnumerator Retry()
    {
        list.ShowLoading();
        NetworkConnectivityPinger.Instance?.Ping();
        // Gives the ping half a second to answer. If there is still no connection, Initialize
        // shows the failure again with a new retry.
        yield return Wait.RealSeconds(0.5);
        Initialize(reinitialize: true);
    }

    void ShowLocked()
    {
        foreach (var part in list.Object.Children)
            part.IsOn = part == groupLevelLocked;
        list.Enabled = false;
        stage.Banner.Object.IsOn = false; // the player has no place yet, and the title has the cup's name
        Track("1 Level Locked");
    }

    void ShowOwnRow(Tournament2Data cup)
    {
        var me = LeaguesManager.DAO?.MyProfile;
        // There is a score but no group yet, so the player stands alone at place 1. If the profile
        // has no name, the row puts in the present one.
        list.Show(
            [new() { Name = me?.Name ?? "", AvatarId = me?.AvatarId ?? 0, Score = cup.PlayerScore, IsMe = true }]);
        stage.Banner.Text = "1";
        CheckForNickname();
        Track("2 Not Fetched");
    }

    void ShowList(Tournament2Data cup)
    {
        // The old place must be read before the next line overwrites it; otherwise the two would
        // be equal and the climb would never play.
        var lastSeen = Manager?.GetTournamentLBLastSeenUIData(cup.EventUid)?.LastSeenRank ?? -1;
        Manager?.SetTournamentLBLastSeenRank(cup.EventUid, cup.PlayerRank);
        stage.Banner.Text = $"{cup.PlayerRank}";
        list.Show(cup.Leaderboard!);
        // Without a known place the intro plays. Going from 7 to 4 plays the climb, while an equal
        // or worse place only waits a moment before the lessons are checked.
        if (lastSeen == -1)
            TrophyIntroAnimation().Call(CheckForFTUX);
        else if (cup.PlayerRank < lastSeen)
            Run(AnimateRankUp(lastSeen, cup.PlayerRank));
        else
            Object.Sequence().Wait(0.3f).Call(CheckForFTUX);
        Track(cup.IsActive() ? "3 In Progress" : "4 Complete");
    }

    /// <summary>
    /// Shows the trophy and the player's place at the first visit. They appear in the dark, and then move to their
    /// stage.
    /// </summary>
    Sequence TrophyIntroAnimation()
    {
        const float beat = 0.1f + IntroInterval;
        // Placed last among the children, so the intro covers the whole screen. Its sheet also
        // catches touches until the intro is over.
        var intro = new SceneObject("Intro", Object) { SiblingIndex = Object.Children.Count - 1 }.Fill();
        var dark = new SceneObject("Dark", intro).CoverScreen();
        dark.Add(new Sheet(Theme.Skin.Shadow.Opacity(0.9f)) { IsTouchable = true });
        var light = CupStage.AddRays(intro, size: 1300);
        var (trophy, _) = CupStage.AddTrophy(intro, new(0, 40));
        var banner = intro.Pin("Banner", new(0, -240), stage.Banner.Object.Size);
        banner.Add(new Ribbon { Text = stage.Banner.Text, Tone = Tone.Own });
        light.Scale = trophy.Scale = banner.Scale = default;
        // The intro moves its own trophy and banner. The real ones stay hidden until the copies
        // have reached them, or both would be seen at once.
        stage.Trophy.IsOn = stage.Banner.Object.IsOn = false;

        // With a beat of 0.4, the trophy swells until 0.77, settles by 1.17 and flies to the stage
        // from 1.34 to 1.84. The dark fades from 1.6 to 1.9, and at 1.9 the real trophy and banner
        // replace the copies.
        return Object.Sequence()
            .Call(() => TZAudioController.Play("TournamentFirstTimeEnter"), beat)
            .Insert(0.1f, light.Spin(-180, 2, Ease.Linear))
            .Insert(0.3f, light.Grow(1, 0.43f, Soft))
            .Insert(1.3f, light.Grow(0, 0.23f, Soft))
            .Insert(beat, trophy.Grow(1.54f, 0.37f, Soft)).Join(banner.Grow(1.2f, 0.37f, Soft))
            .Insert(beat + 0.37f, trophy.Grow(1.38f, 0.4f, Soft)).Join(banner.Grow(1, 0.6f, Soft))
            .Insert(beat + 0.94f, trophy.Grow(1, 0.5f, Soft))
            .Join(trophy.Fly(stage.Trophy, 0.5f, Soft)).Join(banner.Fly(stage.Banner.Object, 0.5f, Soft))
            .Insert(beat + 1.2f, dark.Fade(0, 0.3f))
            .Call(() =>
            {
                stage.Trophy.IsOn = stage.Banner.Object.IsOn = true;
                intro.Destroy();
            }, beat + 1.5f);
    }

    /// <summary>
    /// Lets the player's row sparkle and climb from its old place past the rows that it has overtaken.
    /// </summary>
    IEnumerator AnimateRankUp(int fromRank, int toRank)
    {
        // The rows are hidden and closed to touch while the list is laid out and scrolled, so the
        // player doesn't see the final order before the climb.
        var rows = list.Object.GetOrAdd<Group>();
        rows.Alpha = 0;
        rows.ReceivesTouches = false;
        stage.Banner.Text = $"{fromRank}";
        yield return null; // until the list has its height
        yield return Wait.EndOfFrame;
        // Leaves one row visible above the player's new place. For place 4 it scrolls past two
        // rows, so place 3 is at the top; places 1 and 2 don't scroll at all.
        list.View.ScrollTo(Math.Max(0, toRank - 2) * (RowHeight + list.View.Spacing), atOnce: true);
        rows.Alpha = 1;

        // A climb from 7 to 4 puts the player at index 3, and the overtaken rows are at indexes 4
        // to 6. Rows that the list doesn't hold are dropped. The count must not be negative, which
        // ShowList ensures by calling this only when the place has improved.
        var overtaken = Enumerable.Range(toRank, fromRank - toRank).Select(RowAt)
            .OfType<Tournaments2LeaderboardEntryUI>().ToList();
        if (RowAt(toRank - 1) is { } mine && overtaken.Count > 0)
            yield return Climb(mine, overtaken, fromRank);

        // Brings the list back to its real state after rows were moved and renumbered by hand, and
        // also when no climb was possible.
        list.View.Refresh();
        rows.ReceivesTouches = true;
        stage.Banner.Text = $"{toRank}";
        CheckForNickname();
    }

    /// <summary>
    /// The list already has its final order, so the rows are first put back as they stood and then
    /// moved home. Everything starts after 1 second, and the places change halfway, at 1.425, when
    /// the rows pass each other.
    /// </summary>
    Sequence Climb(Tournaments2LeaderboardEntryUI mine, List<Tournaments2LeaderboardEntryUI> overtaken, int fromRank)
    {
        const float start = 1, half = ClimbSeconds / 2;
        var show = Object.Sequence();
        var goal = mine.Object.Position;
        var above = goal;
        // Each overtaken row starts where the row above it belongs, and the first starts at the
        // player's goal. The row at index 4 first shows place 4, and then its own place 5. After
        // the loop, "above" holds the position of the last overtaken row, which is where the
        // player starts.
        foreach (var row in overtaken)
        {
            var own = row.Object.Position;
            var index = row.Index;
            (row.Object.Position, above) = (above, own);
            row.ShowAt(index - 1);
            show.Insert(start, row.Object.Move(own, ClimbSeconds, Soft)).Call(() => row.ShowAt(index), start + half);
        }

        // Heights count downwards as negative numbers, so this is the centre of the lowest row
        // that fits in view. If the old place lies further down, Math.Max lets the player's row
        // start here and not out of sight.
        var lowest = -(list.View.Offset + list.View.Object.Height - list.View.Padding - RowHeight / 2);
        var place = mine.Index;
        mine.Object.Position = new Vector2(goal.X, Math.Max(above.Y, lowest));
        // Shows the old place, counted from 0, until the callback halfway puts back the real one.
        // Index itself doesn't change, but it is kept in "place" for that callback.
        mine.ShowAt(fromRank - 1);
        return show
            .Call(mine.PlayFrameSparkleEffect, start)
            .Insert(start, mine.Object.Move(goal, ClimbSeconds, Soft))
            .Insert(start, mine.Object.Grow(1.035f, half, Ease.Linear))
            .Insert(start + half, mine.Object.Grow(1, half, Ease.Linear))
            .Call(() =>
            {
                mine.ShowAt(place);
                stage.Banner.Text = $"{place + 1}";
                stage.Trophy.Punch(by: 0.15f, seconds: 0.4f);
            }, start + half);
    }

    void OnCTAClicked()
    {
        // Looked up before the screen closes, since it decides where the player goes next.
        var afterLevel = TZWindowManager.Instance?.IsWindowInQueue<LevelCompletePopup>();
        CloseWindow();
        // An available spelling game comes first. Otherwise a finished level goes on through its
        // own window, and the lobby loads the game. Over a level in play, closing the screen is
        // enough.
        if (CorrectSpellingManager.Instance is { Available: true } bee)
            bee.StartMiniGame(fromLevelComplete: afterLevel != null);
        else if (afterLevel != null)
            afterLevel.LevelClearPopup.CloseAndGoToScene(SceneType.Game);
        else if (!SceneDictator.IsInGameScene)
            Meta.LoadScene(SceneType.Game);
    }

    /// <summary>
    /// Outlives the screen, so Open can hand over the cup and see whether an earlier load is still
    /// running.
    /// </summary>
    sealed class Visit
    {
        public Tournament2Data? Cup;
        public SceneLoad? Load;
    }
}
