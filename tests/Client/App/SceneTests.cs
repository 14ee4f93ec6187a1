/*
 * Starts the whole application on a headless host and follows the player between scenes: an
 * overlay hides what it covers, a scene being left stops reacting to touches, and a button leads
 * on and records its access point. The constructor registers empty scenes for the game and the
 * store and waits until the launch scene has finished loading, so each test begins in the lobby.
 */
using Glyphora.Client.Spare;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>Ways between scenes, and scenes that lie above others.</summary>
public class SceneTests : GameFixture
{
    /// <summary>
    /// The base constructor already calls Restart, which reads Host. A field initializer runs
    /// before that, whereas an assignment in the constructor below would come too late and leave
    /// the host null.
    /// </summary>
    readonly HeadlessHost host = new();

    protected override IHost? Host => host;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public SceneTests()
    {
        Boot.Start(Stage);
        Stage.Scenes.Add("Game", _ => { });
        Stage.Scenes.Add("GameStoreScene", _ => { });
        Until(() => Stage.Scenes.Active.Name == "LaunchScene" && !Bootstrapper.IsLoadingScene);
    }

    [Fact]
    public void What_a_scene_covers_can_hide_and_comes_back_as_it_was()
    {
        var (shown, hidden) = (new SceneObject("Shown"), new SceneObject("Hidden", active: false));
        new SceneObject("Watcher").Add(new ToggleOnAsyncSceneLoad
        {
            Things = [shown, hidden], SceneToWatch = SceneType.Store,
        });
        Frames(1);

        var load = Stage.Scenes.Load("GameStoreScene");
        Until(() => load.IsOver);
        Assert.Equal((false, false), (shown.IsOn, hidden.IsOn));
        // The store is loaded on top and doesn't become the active scene, so the type is still
        // Lobby.
        Assert.Equal((SceneType.Lobby, true), (SceneDictator.GetActiveSceneType(), Meta.OverlaySceneShowing));

        Stage.Scenes.Unload(load.Scene!);
        // What was off before the overlay came must stay off, and not be switched on with the
        // rest.
        Assert.Equal((true, false), (shown.IsOn, hidden.IsOn));
        Assert.False(Meta.OverlaySceneShowing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_that_is_being_left_takes_no_more_touches(bool isSeen)
    {
        using var window = SKSurface.Create(new SKImageInfo(1080, 1920));
        // The rule has to hold both with a surface to paint on and without one.
        host.Canvas = isSeen ? window.Canvas : null;
        var (clicks, thing) = (0, new SceneObject("Button").Fill());
        thing.Add(new Sheet { IsTouchable = true });
        thing.Add(new Button()).Clicked += () => clicks++;
        Frames(1);
        Tap();
        Assert.Equal(1, clicks);

        Meta.LoadScene(SceneType.Game);
        Frames(1);
        // The button is still there and active, so it is the input that is blocked, and the count
        // can't stay at 1 merely because the target is gone.
        Assert.True(thing.IsActive);
        Tap();
        Assert.Equal(1, clicks);

        // Sends a press and a release through the input queue at the button's centre, converted to
        // pixels, so that whatever blocks touches has its say. Calling Click would go around it.
        void Tap()
        {
            Until(() => !Stage.Screen.IsLate); // a frame that workers still paint takes no input
            var middle = Stage.Screen.ToPixels(thing.ToWorld.Translation);
            Stage.Input.Add(new(InputKind.Down, middle, Pointer: 1));
            Stage.Input.Add(new(InputKind.Up, middle, Pointer: 1));
            Frames(2);
            Until(() => !Stage.Screen.IsLate);
        }
    }

    [Fact]
    public void A_button_leads_to_its_scene_and_says_which_way_the_player_came()
    {
        var thing = new SceneObject("Book");
        var button = thing.Add(new Button());
        var way = FeatureAccessPoints.library_lobbymenu_library_button;
        // It reacts to the Button on the same object, and has to store the access point as well as
        // change the scene.
        thing.Add(new ButtonGotoScene { Scene = SceneType.Game, AccessPoint = way });
        Frames(1);

        button.Click();
        Until(() => SceneDictator.IsInGameScene);
        Assert.Equal(way, AmplitudePluginHelper.LastFeatureAccessPoint);
        Assert.Empty(Errors);
    }
}
