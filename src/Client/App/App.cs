using System.Collections;
using Glyphora.Client.Features.Consent;

namespace Glyphora.Client;

/// <summary>
/// The application: it starts the game, tells the application's components what happens, and leads to what lives as
/// long as the game does. There is one, kept across all scenes.
/// </summary>
public abstract partial class App : Component
{
    /// <summary>How many frames each component has to itself, so that the splash keeps moving.</summary>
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

    /// <summary>The way to the game server.</summary>
    public static JsonApiRequester NetworkManager => Our.NetworkManager ??= new(
        Configuration.AppConfig.ProductionServerURL, Configuration.AppConfig.GetAdminURL());

    /// <summary>The remote configuration, as the server last sent it.</summary>
    public static StorageManager StorageManager => Our.StorageManager ??= new();

    /// <summary>Null in a product without themes.</summary>
    public static ThemesHandler? ThemesHandler =>
        Configuration.GameConfig.ThemesEnabled ? Our.App?.Get<ThemesHandler>() : null;

    /// <summary>Null where no application runs.</summary>
    public static DLCManager? DLCManager => DLCManager.Instance;

    /// <summary>Scenes wait for this before they come on.</summary>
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

    /// <summary>What differs between the products.</summary>
    public static GameBehavior GetBehavior() => Our.Behavior ??= new(Game);

    /// <summary>The numbers that the game is tuned with.</summary>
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

    /// <summary>There is a server to talk to. The game's own one takes a moment to start.</summary>
    public static void MeetServer()
    {
        NetworkConnectivityPinger.Instance?.Ping();
        GDPRHelper.RequestLocation();
        ServerHandler.Instance.RequestDataFlush();
    }

    /// <summary>For the buttons that leave the game.</summary>
    public static void Quit()
    {
        TrackingComponent.TrackSession(sessionEnded: true, quitButton: true);
        Stage.Current.Quit();
    }

    protected override void OnCreate()
    {
        if (Our.App != null)
        {
            Object.Destroy(); // a relaunch went through the boot scene again, where another one stands
            return;
        }

        Our.App = this;
        Stage.Scenes.Keep(Object);
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnServerResponded);
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnSplashLoadingComplete);
        Stage.Scenes.Loaded += SceneLoaded;
        Stage.Quitting += End;
        Feature.PlugIn(Boot.AllFeatures);
    }

    /// <summary>The start, all in the first frame; only the components take their time.</summary>
    protected override void OnStart()
    {
        Log.Note("startApp ");
        _ = Player;
        if (NetworkManager.ServerURL == "")
            LocalServer.Start();
        Object.Add<DLCManager>();
        Object.Add<ThemesHandler>();
        Object.Add<SetLangugeFromOS>();
        _ = SceneDictator.Instance; // it has to see every scene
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

    /// <summary>The server's data has reached the player's record and the remote configuration.</summary>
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

        Player.SaveState();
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
        PrefsSerializationManager.SaveNow();
    }
}
