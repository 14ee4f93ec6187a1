using System.Collections;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Client;

/// <summary>
/// Loads the first scene after the boot scene, and changes to and from minigames. The first scene is loaded during the
/// splash, after the player has consented, and is shown when the splash is over. Other changes of scenes go through
/// <see cref="CUtils"/>.
/// </summary>
public sealed class Bootstrapper : MonoSingleton<Bootstrapper>
{
    const string SavedMinigame = "vlm_mini";
    const string DeeplinkedMinigame = "vlm_mini_which_dplnk";
    const string ConsumedDeeplink = "vlm_deeplink_consumed";

    /// <summary>How long the first animations of a new scene take, in seconds.</summary>
    const float SettleTime = 0.65f;

    SceneLoad? load;
    Action? parkedRequest;
    bool isLoading;
    bool hasHandledFirstScene;
    bool hasUserConsented;
    bool hasSplashReached25;
    bool? goesStraightIntoGame;

    /// <summary>
    /// Whether a scene is being loaded. Until it is there, callers must not start another change of scenes.
    /// </summary>
    public static bool IsLoadingScene => Instance?.isLoading == true;

    /// <summary>The minigame that was entered last.</summary>
    public static int CurrentMinigame
    {
        get => Stage.Settings.GetInt(SavedMinigame);
        set => Stage.Settings.SetInt(SavedMinigame, value);
    }

    /// <summary>The minigame that a link asked for; -1 for none.</summary>
    public static int DeeplinkedWhichMinigame
    {
        get => CPlayerPrefs.GetInt(DeeplinkedMinigame, -1);
        set => CPlayerPrefs.SetInt(DeeplinkedMinigame, value);
    }

    public static bool DeeplinkConsumed
    {
        get => Stage.Settings.HasKey(ConsumedDeeplink);
        set
        {
            if (value)
                Stage.Settings.SetString(ConsumedDeeplink, "consumed");
            else
                Stage.Settings.DeleteKey(ConsumedDeeplink);
        }
    }

    /// <summary>The managers that are created once the player has consented.</summary>
    public IReadOnlyList<Template> SecondaryManagers { get; init; } = [];

    /// <summary>
    /// Whether the game starts in the level instead of the lobby. This is decided once for each splash, because the
    /// splash, its ending and the lobby's entrance all depend on it.
    /// </summary>
    public bool GoesStraightIntoGame =>
        goesStraightIntoGame ??= !App.Player.IsBack && IsQuickPlayAllowedToExecute();

    /// <summary>Whether the first scene may be loaded. Only one product waits for the splash.</summary>
    bool CanLoadScenes => hasUserConsented && (hasSplashReached25 || App.Game != GameNames.Glyphora);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Asks for the first scene when no link names one.</summary>
    public void HandleNoDeeplink() => RequestFirstScene(() =>
    {
        MainController.IsQuickPlay = GoesStraightIntoGame;
        if (!GoesStraightIntoGame && Meta.SupportsQuickPlayLogic)
            App.Player.Properties.QuickPlayTrackingTimestamp = DateTimeCheat.Now;
        LoadFirstScene(GoesStraightIntoGame ? SceneType.Game : SceneType.Lobby);
    });

    public void HandleDeeplinkLobby() => RequestFirstScene(() => LoadFirstScene(SceneType.Lobby));

    public void HandleDeeplinkMainGame() => RequestFirstScene(() => LoadFirstScene(SceneType.Game));

    public void HandlePlayMinigame(int minigame)
    {
        CurrentMinigame = minigame;
        LoadScene(SceneType.Minigame);
    }

    public void HandleLeaveMinigame() => LoadScene(SceneType.Lobby);

    /// <summary>Called when a new splash begins, as after a relaunch.</summary>
    public void OnSplashStarted() => goesStraightIntoGame = null;

    protected override void InitMonoSingleton()
    {
        Stage.Scenes.Keep(Object);
        Bus.Hear(Notifications.UnlockSceneLoading, UnlockSceneLoading);
        Bus.Hear(Notifications.OnSplashLoadingProgress25, OnSplashLoadingProgress25);
        Bus.Hear(Notifications.OnSplashLoadingComplete, OnSplashLoadingComplete);
    }

    /// <summary>Called when the player has consented, or doesn't have to.</summary>
    void UnlockSceneLoading()
    {
        hasUserConsented = true;
        foreach (var manager in SecondaryManagers)
        {
            if (!Object.Children.Any(child => child.Name == manager.Name && !child.IsDestroyed))
                manager.Instantiate(Object);
        }

        RunParkedRequest();
    }

    void OnSplashLoadingProgress25()
    {
        hasSplashReached25 = true;
        RunParkedRequest();
    }

    void OnSplashLoadingComplete() => Run(BringOn(Stage.Scenes.Active));

    /// <summary>
    /// Whether the game may start in the level. The first start of a day opens the lobby; later ones go on with the
    /// level, if the server allows it. Beginners may always start in the level. While the spelling bee is available,
    /// the game starts in the lobby.
    /// </summary>
    static bool IsQuickPlayAllowedToExecute()
    {
        var properties = App.Player.Properties;
        return !CorrectSpellingManager.AvailableNoData && (App.Player.Level <= 1 && properties.D0UxSwitch ||
            Meta.SupportsQuickPlayLogic && properties.IsQuickPlayActive);
    }

    /// <summary>Loads the first scene now or later. If several requests have to wait, the last one counts.</summary>
    void RequestFirstScene(Action request)
    {
        void Handle()
        {
            request();
            hasHandledFirstScene = true;
        }

        if (!hasHandledFirstScene && CanLoadScenes)
            Handle();
        else
            parkedRequest = Handle;
    }

    void RunParkedRequest()
    {
        if (!CanLoadScenes || parkedRequest is not { } request)
            return;

        parkedRequest = null;
        hasUserConsented = hasSplashReached25 = false;
        request();
    }

    /// <summary>
    /// Loads the first scene. If it doesn't exist, the lobby is loaded, because something has to follow the splash.
    /// </summary>
    void LoadFirstScene(SceneType sceneType)
    {
        if (!LoadScene(sceneType))
            LoadScene(SceneType.Lobby);
    }

    /// <returns>False when there is no such scene.</returns>
    bool LoadScene(SceneType sceneType)
    {
        if (isLoading)
            return true; // another request was first

        if (CUtils.FindScene(Meta.GetThemedSceneName(sceneType)) is not { } name)
            return false;

        Run(LoadSceneAsync(name, Stage.Scenes.Active));
        return true;
    }

    IEnumerator LoadSceneAsync(string name, Scene lastScene)
    {
        isLoading = true;
        if (!App.HasAppComponentsFinishedLoading)
            yield return Wait.Until(() => App.HasAppComponentsFinishedLoading);
        if (!TrackerManager.AreTrackersInitialized)
        {
            yield return Wait.Until(() => TrackerManager.AreTrackersInitialized);
            yield return Wait.EndOfFrame;
        }

        load = Stage.Scenes.Load(name);
        load.MayActivate = false;

        // During the splash, the scene waits until that is over.
        if (Meta.GetSceneTypeFromSceneName(lastScene.Name) != SceneType.Bootstrap)
        {
            ScreenFaderV2.Instance?.KeepPicture();
            yield return BringOn(lastScene);
        }
    }

    /// <summary>Replaces the last scene by the loaded one. The splash may be over before loading has begun.</summary>
    IEnumerator BringOn(Scene lastScene)
    {
        yield return Wait.Until(() => load != null);
        load!.MayActivate = true;
        yield return load;

        if (load.Scene != null)
            Stage.Scenes.Unload(lastScene);
        else
            ScreenFaderV2.Instance?.FadeIn(); // nothing was loaded that would uncover the screen
        yield return Wait.Seconds(SettleTime);
        load = null;
        isLoading = false;
    }
}
