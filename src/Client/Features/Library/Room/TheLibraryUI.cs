/*
 * Opens, closes and navigates the library, which lives in a scene of its own. The static Show
 * methods go through Enter, which acts at once on an open library, or else stores the wish in
 * Visit and loads the scene; OnStart of the new instance then carries it out. Push builds screens
 * on demand and stacks them, and BackButtonPressed takes them off again until the last one closes
 * the library. Leave fades the room out before it unloads the scene. LibraryScreen is the base
 * that Push relies on.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// The library's scene. It lies over the lobby or the level, and shows the topmost of a stack of screens.
/// </summary>
public sealed class TheLibraryUI(Scene scene) : MonoSingleton<TheLibraryUI>
{
    const float HeadHeight = 140;

    /// <summary>
    /// The topmost screen is the one shown; those below it are switched off but kept.
    /// </summary>
    readonly Stack<SceneObject> screenStack = [];
    SceneObject mainUICanvas = null!;

    /// <summary>
    /// Kept apart from the component, because a command has to be stored before the scene and its
    /// instance exist.
    /// </summary>
    sealed class Visit
    {
        public Action? AwakeCommand, OnCloseAction;
        public SceneLoad? Load;
    }

    static Visit Our => Stage.One<Visit>();

    public static void Build(Scene scene)
    {
        var room = new SceneObject("Library room").Fill();
        var library = room.Add(new TheLibraryUI(scene));
        room.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        room.Add(new AdsUIController_HideBannerComponent());

        // The wall is added first and the popups last, so that the screens lie between them.
        var wall = new SceneObject("Wall", room).CoverScreen();
        wall.Add(new Painting(ReadingRoom.Wall, state: "reading room") { IsTouchable = true, Sharpness = 0.5f });
        wall.Add(new Opaque());
        // Has to be set before OnStart runs, as the waiting command pushes its screen into it.
        library.mainUICanvas = new SceneObject("Screens", room).Fill();
        new SceneObject("Popups", room).Add(new LibraryWindowManager { CanShowWindows = true });
    }

    public static void ShowTheLibrary(Action? onClose = null)
    {
        // A library that isn't open to the player ignores the call: the action is neither stored
        // nor invoked.
        if (!TheLibraryLogic.IsOpen)
            return;

        Our.OnCloseAction = onClose;
        TheLibraryLogic.LibraryAccessed++;
        Enter(library => library.Push<TheLibraryMainScreen>());
    }

    /// <summary>Opens the library from a menu, and tells the analytics which menu that was.</summary>
    public static void ShowFromMenu()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint =
            LevelContext.Current.IsPlayingDailyChallenge ? FeatureAccessPoints.library_dcpause_library_button
            : SceneDictator.IsInGameScene ? FeatureAccessPoints.library_gameplaypause_library_button
            : FeatureAccessPoints.library_lobbymenu_library_button;
        ShowTheLibrary();
    }

    public static void ShowTheLibraryCollection(string collection, bool trackLibraryAccessed)
    {
        if (trackLibraryAccessed)
            TheLibraryLogic.LibraryAccessed++;
        // The action to follow on closing is left as it stands, since a collection is also opened
        // from within a library that already has one.
        Enter(library => library.Push<TheLibraryCollectionScreen>().Setup(collection));
    }

    public static void BackButtonPressed()
    {
        if (Instance is not { screenStack: var stack })
            return;

        // The last screen has nothing to go back to. A library opened straight at a collection has
        // a stack of one, so going back closes it and doesn't lead to the main screen.
        if (stack.Count <= 1)
        {
            HandleTheLibraryClose();
            return;
        }

        // Only switched off, so that Push can find the screen and use it again.
        stack.Pop().IsOn = false;
        Show(stack.Peek());
    }

    public static void HandleTheLibraryClose()
    {
        ForceTheLibraryClose();
        var then = Our.OnCloseAction;
        // Cleared before the call, so that the action runs once and may itself open the library
        // with a new one. It runs at once, without waiting for the fade.
        Our.OnCloseAction = null;
        then?.Invoke();
    }

    /// <summary>Closes the library, without calling the action that was to follow.</summary>
    public static void ForceTheLibraryClose()
    {
        // Drops a screen that was still waiting for the scene to load.
        Our.AwakeCommand = null;
        Instance?.Leave();
    }

    public static void HideMainUICanvas() => Instance?.mainUICanvas.IsOn = false;

    public static void ShowMainUICanvas() => Instance?.mainUICanvas.IsOn = true;

    /// <summary>Adds the top of a screen: the way back, the title, and the question mark.</summary>
    internal static Label AddHead(SceneObject screen)
    {
        // Half the head's height below the top edge, which centres both buttons and the title in
        // it. The title comes back empty for the screen to fill in.
        const float size = 88, y = -HeadHeight / 2;
        var back = new SceneObject("Back", screen) { Anchor = new(0, 1), Position = new(76, y), Size = new(size) };
        back.Add(new RoundButton { Icon = LineIcon.Back }).Clicked += BackButtonPressed;
        back.Add<EscapeKey>();
        new SceneObject("Info", screen) { Anchor = new(1, 1), Position = new(-76, y), Size = new(size) }
            .Add(new RoundButton { Icon = LineIcon.Question }).Clicked +=
            () => LibraryWindowManager.Instance?.ShowUGUIMonolith<TheLibraryInfoPopup>();
        return new SceneObject("Title", screen) { Anchor = new(0.5f, 1), Y = y, Size = new(760, HeadHeight) }
            .Add(new Label("", Theme.Skin.OnDark(60)) { Wraps = false });
    }

    protected override void OnStart()
    {
        var command = Our.AwakeCommand;
        // Taken out before it runs, so that a command is carried out once. It is null if the
        // library was closed in the meantime.
        Our.AwakeCommand = null;
        command?.Invoke();
        DeviceKeypressManager.AddBackAction(HandleTheLibraryClose);
    }

    protected override void OnDisable() => DeviceKeypressManager.RemoveBackAction(HandleTheLibraryClose);

    static void Enter(Action<TheLibraryUI> show)
    {
        // CanShowWindows is false from the moment Leave begins, so a library that is fading away
        // doesn't count as open.
        if (Instance is { } open && LibraryWindowManager.Instance is { CanShowWindows: true })
        {
            show(open);
            return;
        }

        Instance?.Unload(); // the library was still fading away
        // Instance is looked up when the command runs, and by then it is the new one.
        Our.AwakeCommand = () => show(Instance!);
        // While a load is under way no second one is started. Two calls in quick succession thus
        // load one scene, and the later command replaces the earlier.
        if (Our.Load is not { IsOver: false })
        {
            var name = App.GetBehavior().MetaGameBehavior.GetSceneNameFromSceneType(SceneType.Library);
            Our.Load = Stage.Current.Scenes.Load(name);
        }
    }

    static void Show(SceneObject screen)
    {
        screen.IsOn = true;
        screen.Fade(1, 0.15f, from: 0).InRealTime();
    }

    /// <summary>
    /// Shows a screen on top of the others. It is built when it is first needed, and kept until the library closes.
    /// </summary>
    T Push<T>() where T : LibraryScreen, new()
    {
        if (mainUICanvas.Find<T>(evenInactive: true) is not { } screen)
        {
            // Created inactive, so that Build finishes before OnEnable, which on the main screen
            // already uses what Build made.
            screen = new SceneObject(typeof(T).Name, mainUICanvas, active: false).Fill().Add(new T());
            screen.Build();
        }

        if (screenStack.TryPeek(out var top))
            top.IsOn = false;
        // On an empty stack the top is null and the screen is pushed. One that is already on top
        // isn't pushed twice, but is switched off and on, which enables it afresh.
        if (top != screen.Object)
            screenStack.Push(screen.Object);
        Show(screen.Object);
        return screen;
    }

    void Leave()
    {
        // A second call during the fade stops here, so the tween and the unloading are started
        // once.
        if (LibraryWindowManager.Instance is not { CanShowWindows: true } windows)
            return;

        windows.CanShowWindows = false; // what opens now belongs to the scene below
        Get<WindowTransitionTween>()!.TweenOffScreenAndDisable(Unload);
    }

    void Unload() => Stage.Scenes.Unload(scene);
}

/// <summary>
/// Push creates a screen, builds it while it is inactive, and then switches it on. Code that reads
/// what Build made can therefore run from OnEnable onwards, but not earlier.
/// </summary>
public abstract class LibraryScreen : Component
{
    /// <summary>Builds the screen. Called once, before the screen is switched on.</summary>
    public abstract void Build();

    /// <summary>
    /// Groups the thousands with the separator of the player's number format, as in 1,234, and
    /// shows zero as 0.
    /// </summary>
    protected static string Points(int score) => score.ToString("#,##0", Localization.Numbers);

    /// <summary>Adds a view whose content can be scrolled.</summary>
    protected ScrollView AddScroll(out SceneObject view)
    {
        view = new SceneObject("Shelves", Object);
        view.Add(new Sheet(default) { IsTouchable = true });
        view.Add(new Mask());
        var scroll = view.Add(new ScrollView());
        // The content grows with its children in height only. It has no layout yet: the caller
        // adds a column or a grid.
        scroll.Content.Add(new Fit { Width = false });
        return scroll;
    }
}
