/*
 * Checks the start up to the lobby or the level, the fresh start after an absence and the fades
 * between scenes. Start boots the stage and adds an empty Game scene as a destination. The tests
 * then let game time pass with Seconds, Frames and Until, and watch the active scene, the loading
 * flags and the fader. Where a fake server takes part, its requests are awaited in real time
 * first.
 */
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>The way from the boot scene to the first real one.</summary>
[Collection(RealTime.Name)]
public class BootstrapperTests : GameFixture
{
    readonly HeadlessHost host = new();
    /// <summary>
    /// Stays null unless a test brings its own server. The fixture gets at it through the Server
    /// property.
    /// </summary>
    FakeServer? fake;

    protected override IHost? Host => host;

    string Scene => Stage.Scenes.Active.Name;

    protected override FakeServer? Server => fake;

    void Start()
    {
        Boot.Start(Stage);
        Stage.Scenes.Add("Game", _ => { });
    }

    [Fact]
    public void The_splash_leads_the_lobby_in()
    {
        Start();
        // The waits add up: loading begins between 1.3 and 1.5 seconds, the lobby appears between
        // 2.9 and 3.2, and loading is over by 3.9.
        Seconds(1.3);
        Assert.False(Bootstrapper.IsLoadingScene);
        Seconds(0.2);
        Assert.True(Bootstrapper.IsLoadingScene);

        Seconds(1.4);
        Assert.Equal("Bootstrap", Scene); // the lobby is held back until the splash is over
        Seconds(0.3);
        Assert.Equal("LaunchScene", Scene);
        Assert.Null(Stage.Scenes.Find("Bootstrap"));

        Seconds(0.7);
        Assert.False(Bootstrapper.IsLoadingScene);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(200, "rubbish")]
    [InlineData(200, """{"meta": {"versions": 1}, "user": [], "data": {"knobs": 5}, "srv_time": {}}""")]
    [InlineData(500, "")]
    [InlineData(0, "never answers")]
    public void No_server_keeps_the_player_from_the_lobby(int status, string reply)
    {
        // Of these answers just the 500 may log an error. Unreadable or oddly shaped replies have
        // to be passed over quietly.
        ExpectErrors(status == 500 ? ["Internal Server Error"] : []);
        // An empty ZIP archive is just its end record: a signature of 4 bytes and 18 zero bytes.
        var emptyBundle = "PK\u0005\u0006" + new string('\0', 18);
        var server = fake = new FakeServer
        {
            Answer = request => request.Target.Contains("/files/") ? (200, emptyBundle) : (status, reply),
        };
        App.NetworkManager.ServerURL = server.Address;
        Start();
        // The lobby is awaited after at least two requests have arrived, so the start really has
        // met this server.
        InRealTime(() => server.Requests.Count > 1);
        Until(() => Scene == "LaunchScene");
        Seconds(1);
        Assert.False(Bootstrapper.IsLoadingScene);
        // With status 0 requests stay open and there is nothing to settle.
        if (status != 0)
            Settle();
    }

    [Theory]
    [InlineData("en", "PLAY")]
    [InlineData("es", "JUGAR")]
    [InlineData("fr", "JOUER")]
    [InlineData("de", "SPIELEN")]
    public void The_lobby_speaks_the_players_language(string language, string play)
    {
        Stage.Settings.SetString("Language", language);
        // Marks the language as the player's own choice, so the system's language doesn't take its
        // place.
        Stage.Settings.SetInt(SetLangugeFromOS.PlayersChoice, 1);
        Start();
        Until(() => Stage.Scenes.FindAll<IText>().Any(text => text.Text == play));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Later_launches_of_a_day_go_on_with_the_level()
    {
        // The first launch of a day leads to the lobby and the second to the level. The 6th begins
        // with the lobby again, so it is the date that counts and not the number of launches.
        foreach (var (day, scene) in new[] { (5, "LaunchScene"), (5, "Game"), (6, "LaunchScene"), (6, "Game") })
        {
            Today.Now = new(2024, 3, day, 12, 0, 0, default);
            Start();
            App.Player.Properties.QuickPlayEnabled = true;
            // The lasting scene is the active one until Bootstrap appears, so neither of them is a
            // destination yet.
            Until(() => Scene != "Bootstrap" && Scene != "Lasting");
            Assert.Equal(scene, Scene);
            Assert.Equal(scene == "Game", MainController.IsQuickPlay);

            Stage.Pause(true);
            Restart();
        }

        Assert.Empty(Errors);
    }

    /// <summary>
    /// A negative limit switches the fresh start off. The limit itself is enough: with 30 minutes,
    /// 29 change nothing and 30 relaunch. With 0 any pause does.
    /// </summary>
    [Theory]
    [InlineData(-1, 1000, false)]
    [InlineData(30, 29, false)]
    [InlineData(30, 30, true)]
    [InlineData(0, 0, true)]
    public void After_a_long_absence_the_game_starts_afresh(int limit, int minutes, bool relaunches)
    {
        Start();
        Until(() => Scene == "LaunchScene");
        Seconds(1);
        var (player, lobby) = (App.Player, Stage.Scenes.Active);
        var complaints = 0;
        // Counted from here on, so that just the pauses and relaunches answer for warnings and
        // errors.
        Log.Written += (level, _, _) => complaints += level > LogLevel.Note ? 1 : 0;
        var left = new List<SceneType>();
        GameFlow.Current.OnLeavingScene.Add(left.Add);

        // The second round shows that a relaunch leaves the game able to relaunch again.
        for (var round = 0; round < 2; round++)
        {
            App.AppRelaunchTimeMins = limit;
            Stage.Pause(true);
            Today.Now += TimeSpan.FromMinutes(minutes);
            Stage.Pause(false);
            Seconds(1);
            Assert.Equal(relaunches ? "Bootstrap" : "LaunchScene", Scene);
            Assert.Equal(relaunches, App.IsAppRelaunchInProgress);

            Seconds(4);
            Assert.Equal("LaunchScene", Scene);
            // The name is the same either way, so the scene objects are compared to tell a new
            // lobby from the old one.
            Assert.Equal(relaunches, Stage.Scenes.Active != lobby);
            Assert.False(App.IsAppRelaunchInProgress);
            lobby = Stage.Scenes.Active;
        }

        Assert.Equal(relaunches ? [SceneType.Bootstrap, SceneType.Bootstrap] : [], left); // as by any other way
        // The player outlives a relaunch, and the lasting components must not be there twice after
        // it.
        Assert.Same(player, App.Player);
        Assert.Single(Stage.Scenes.FindAll<App>());
        Assert.Single(Stage.Scenes.FindAll<Bootstrapper>());
        Assert.Single(Stage.Scenes.FindAll<ScreenFaderV2>());
        Assert.Equal(0, complaints);
    }

    /// <summary>
    /// The two delays interrupt the fade at different points. A fade that is cut off could leave
    /// its cover on the screen, so the fader's alpha has to end at 0.
    /// </summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    public void A_fresh_start_in_the_middle_of_a_fade_leaves_the_screen_clear(double after)
    {
        Start();
        Until(() => Scene == "LaunchScene");
        Seconds(1);
        CUtils.FadeAndLoadScene("Game");
        Seconds(after);
        App.AppRelaunchTimeMins = 0;
        Stage.Pause(true);
        Stage.Pause(false);

        Seconds(6);
        Assert.Equal("LaunchScene", Scene);
        Assert.False(CUtils.IsLoadingScene);
        Assert.Equal(0, ScreenFaderV2.Instance!.Get<Group>()!.Alpha);
    }

    [Fact]
    public void Who_asks_for_a_scene_while_the_last_one_is_uncovered_gets_it()
    {
        Start();
        Until(() => Scene == "LaunchScene");
        Seconds(1);
        CUtils.FadeAndLoadScene("Game");
        Until(() => Scene == "Game");
        // Game is active but the fader is still uncovering it. The next request must not get lost
        // in that time.
        Frames(3);
        CUtils.FadeAndLoadScene("LaunchScene");

        Seconds(6);
        Assert.Equal(("LaunchScene", 0f), (Scene, ScreenFaderV2.Instance!.Get<Group>()!.Alpha));
    }

    [Fact]
    public void The_last_picture_of_a_scene_melts_into_the_next_one()
    {
        Start();
        Until(() => Scene == "LaunchScene");
        Seconds(1);
        using var window = SKSurface.Create(new SKImageInfo(1080, 1920));
        host.Canvas = window.Canvas; // now somebody looks
        var lobby = Seen();

        CUtils.FadeAndLoadScene("Game");
        Until(() => Scene == "Game");
        // Game is black, so nearly all the green here must come from the lobby's last picture,
        // which still covers it. At least 80 percent of it has to be left.
        Assert.InRange(Seen().Green, 0.8f * lobby.Green, lobby.Green);
        Seconds(1);
        Assert.Equal(SKColors.Black, Seen()); // this scene is empty

        SKColor Seen()
        {
            Stage.Screen.Redraw();
            // A picture can take more than one frame, so frames run until it is no longer late.
            // Otherwise the pixel could come from an older picture.
            do
                Frames(1);
            while (Stage.Screen.IsLate);
            using var picture = window.PeekPixels();
            return picture.GetPixelColor(540, 600);
        }
    }

    [Fact]
    public void A_scene_that_is_not_there_leaves_everything_as_it_was()
    {
        Start();
        Until(() => Scene == "LaunchScene");
        Seconds(1);

        Bootstrapper.Instance!.HandlePlayMinigame(3);
        CUtils.FadeAndLoadScene("Nowhere_");
        CUtils.FadeAndLoadScene("Bootstrap");
        // One error for each of the three requests. Bootstrap does exist but can't be asked for
        // this way.
        Assert.Equal(3, Errors.Count);
        Assert.False(Bootstrapper.IsLoadingScene || CUtils.IsLoadingScene);

        // The refusals have left no loading flag behind, so this request gets through. The
        // underscore at the end is dropped and the scene is Game.
        CUtils.FadeAndLoadScene("Game_");
        Assert.True(CUtils.IsLoadingScene);
        Until(() => Scene == "Game" && !CUtils.IsLoadingScene);
        Assert.True(SceneDictator.IsInGameScene);
    }
}
