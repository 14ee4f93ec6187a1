using System.Collections;
using Glyphora.Client.Features.Consent;

namespace Glyphora.Client;

/// <summary>
/// The application. It starts the game, tells its components what happens, and gives access to the objects that last as
/// long as the game. There is only one, which is kept across all scenes.
/// </summary>
public abstract partial class App : Component
{
    /// <summary>How many frames lie between the starts of two components, so that the splash keeps moving.</summary>
    const int FramesPerComponent = 3;

    sealed class State
    {
        public App? App;
        public GameNames Game = GameNames.Glyphora;
        public GameBehavior? Behavior;
        public GameEcon? GameEcon;
        public Player? Player;
        public JsonApiRequester? NetworkManager;
        public StorageManager? StorageManager;
        public bool HasAppStarted;
        public bool HasAppComponentsFinishedLoading;
        public float AppRelaunchTimeMins = -1;
        public double SceneStartedLoading;
        public Action? OnQuit;
    }

    readonly List<AppComponent> components = [];
    readonly List<float> sceneLoadingTimes = [];
    bool hasHeardFromServer;
    bool isFirstScene = true;

    /// <summary>The product of this build.</summary>
    public static GameNames Game
    {
        get => Our.Game;
        set => Our.Game = value;
    }

    /// <summary>The product's configuration. It is empty where no application runs.</summary>
    public static AppConfigs Configuration => Our.App?.Configs ?? new();

    /// <summary>The player's record.</summary>
    public static Player Player
    {
        get
        {
            if (Our.Player == null)
            {
                Our.Player = new();
                Our.Player.Initialize();
            }

            return Our.Player;
        }
    }

    /// <summary>Sends requests to the game server.</summary>
    public static JsonApiRequester NetworkManager => Our.NetworkManager ??= new(
        Configuration.AppConfig.ProductionServerURL, Configuration.AppConfig.GetAdminURL());

    /// <summary>The remote configuration, as the server sent it last.</summary>
    public static StorageManager StorageManager => Our.StorageManager ??= new();

    /// <summary>Null in a product without themes.</summary>
    public static ThemesHandler? ThemesHandler =>
        Configuration.GameConfig.ThemesEnabled ? Our.App?.Get<ThemesHandler>() : null;

    /// <summary>Null where no application runs.</summary>
    public static DLCManager? DLCManager => DLCManager.Instance;

    /// <summary>Whether all components have started. Scenes wait for this before they are shown.</summary>
    public static bool HasAppComponentsFinishedLoading => Our.HasAppComponentsFinishedLoading;

    /// <summary>How long scenes took to load, in seconds.</summary>
    public static IReadOnlyList<float> LoadingTimes => Our.App?.sceneLoadingTimes ?? [];

    /// <summary>Runs when the game ends, before the last save.</summary>
    public static Action? OnAppQuitAction
    {
        get => Our.OnQuit;
        set => Our.OnQuit = value;
    }

    public required AppConfigs Configs { get; init; }

    static State Our => Stage.One<State>();

    /// <summary>Everything that differs between the products.</summary>
    public static GameBehavior GetBehavior() => Our.Behavior ??= new(Game);

    /// <summary>The numbers that balance the game, such as prices and rewards.</summary>
    public static GameEcon GetGameEcon() => Our.GameEcon ??= new();

    /// <summary>The application's component of this kind, or null.</summary>
    public static T? GetComponent<T>() where T : AppComponent
    {
        var found = Our.App?.components.OfType<T>().FirstOrDefault();
        if (found == null)
            D.LogClientError($"App :: Component {typeof(T).Name} not found.");
        return found;
    }

    public static void StartSceneLoadingTimer() => Our.SceneStartedLoading = Stage.Current.Clock.RealNow;

    /// <summary>
    /// Called when a server can be reached. The one that comes with the game takes a moment to start.
    /// </summary>
    public static void MeetServer()
    {
        NetworkConnectivityPinger.Instance?.Ping();
        GDPRHelper.RequestLocation();
        ServerHandler.Instance.RequestDataFlush();
    }

    /// <summary>Ends the game. This is for buttons.</summary>
    public static void Quit()
    {
        TrackingComponent.TrackSession(sessionEnded: true, quitButton: true);
        Stage.Current.Quit();
    }

    protected override void OnCreate()
    {
        if (Our.App != null)
        {
            Object.Destroy(); // after a relaunch, the boot scene contains a second one
            return;
        }

        Our.App = this;
        Stage.Scenes.Keep(Object);
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        Bus.Hear(Notifications.OnSplashLoadingComplete, OnSplashLoadingComplete);
        Stage.Scenes.Loaded += SceneLoaded;
        GameFlow.Current.OnLeavingScene.Add(_ => Player.RestoreReinstallData());
        Stage.Quitting += End;
        Feature.PlugIn(Boot.AllFeatures);
    }

    /// <summary>Starts the game, all in the first frame; only the components take their time.</summary>
    protected override void OnStart()
    {
        Log.Note("startApp ");
        _ = Player; // reads the record
        if (NetworkManager.ServerURL == "")
            LocalServer.Start();
        Object.Add<DLCManager>();
        Object.Add<ThemesHandler>();
        Object.Add<SetLangugeFromOS>();
        _ = SceneDictator.Instance; // it has to exist before the first scene
        _ = NativeCallbacks.Instance;

        components.AddRange(GameComponents());
        Run(LoadComponents());

        StartApp();
        Our.HasAppStarted = true;
        MeetServer();
    }

    /// <summary>The components in the order in which they start.</summary>
    protected abstract IEnumerable<AppComponent> GameComponents();

    protected abstract void StartApp();

    /// <summary>Called when the server's data has reached the player's record and the remote configuration.</summary>
    protected virtual void OnServerUpdatedData()
    {
        var isFirst = !hasHeardFromServer;
        hasHeardFromServer = true;
        foreach (var component in components)
        {
            Log.Try(
                isFirst ? component.OnInitialServerUpdate : component.OnServerUpdate,
                $"{component.GetType().Name} could not take the server's data");
        }
    }

    void OnServerResponded() => OnServerUpdatedData();

    IEnumerator LoadComponents()
    {
        foreach (var component in components.Where(component => component.RunInMainThread))
        {
            Log.Try(component.InitializeOnMainThread, $"{component.GetType().Name} could not start");
            for (var i = 0; i < FramesPerComponent; i++)
                yield return Wait.EndOfFrame;
        }

        yield return Wait.EndOfFrame;
        Our.HasAppComponentsFinishedLoading = true;
    }

    void SceneLoaded(Scene scene)
    {
        if (isFirstScene)
        {
            isFirstScene = false;
            return;
        }

        ServerHandler.Instance.RequestDataFlush();

        if (Our.SceneStartedLoading > 0)
            sceneLoadingTimes.Add((float)(Stage.Clock.RealNow - Our.SceneStartedLoading));
        Our.SceneStartedLoading = 0;
    }

    void End()
    {
        Log.Try(() =>
        {
            TrackingComponent.TrackSession(sessionEnded: true, quitButton: false);
            OnAppQuitAction?.Invoke();
        }, "Something failed when the game ended");
        Stage.One<ServerClock>().Keep();
        PrefsSerializationManager.SaveNow();
    }
}
