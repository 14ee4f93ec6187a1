using System.Collections;

namespace Glyphora.Client;

/// <summary>Something that lies above the scenes and has to close when the game restarts.</summary>
public interface IClosesOnRelaunch
{
    void CloseForRelaunch();
}

// This part handles leaving the game and coming back. After a long absence, the game restarts without ending: the boot
// scene runs again, while the player's record and everything else that lasts as long as the game is kept.
public abstract partial class App
{
    const string LastSeenFormat = "yyyy-MM-dd HH:mm:ss";

    bool isAppRelaunchInProgress;

    /// <summary>After how many minutes of absence the game restarts; never, if negative.</summary>
    public static float AppRelaunchTimeMins
    {
        get => Our.AppRelaunchTimeMins;
        set => Our.AppRelaunchTimeMins = value;
    }

    public static bool IsAppRelaunchInProgress => Our.App?.isAppRelaunchInProgress == true;

    static bool IsAppRelaunchDue
    {
        get
        {
            var now = DateTimeCheat.UtcNow;
            var lastSeen = VLMDateTime.Parse(Player.Properties.LastSeenDateString, LastSeenFormat, now);
            return AppRelaunchTimeMins >= 0 && (now - lastSeen).TotalMinutes >= AppRelaunchTimeMins;
        }
    }

    protected override void OnPause(bool paused)
    {
        if (!Our.HasAppStarted)
            return;

        if (paused)
        {
            Player.Properties.LastSeenDateString =
                DateTimeCheat.UtcNow.ToString(LastSeenFormat);
            Stage.One<ServerClock>().Keep();
        }
        else
            ServerHandler.Instance.RequestDataFlush();

        foreach (var component in components)
            Log.Try(() => component.OnApplicationPause(paused), $"{component.GetType().Name} failed at a pause");

        if (paused)
            PrefsSerializationManager.SaveNow(); // the system may end a paused game
        else
        {
            if (IsAppRelaunchDue)
                RelaunchApp();
            Player.IsNew = false;
        }
    }

    void RelaunchApp()
    {
        if (isAppRelaunchInProgress || Bootstrapper.IsLoadingScene ||
            SceneDictator.GetActiveSceneType() == SceneType.Bootstrap)
            return;

        isAppRelaunchInProgress = true;
        Run(Relaunch());
    }

    IEnumerator Relaunch()
    {
        Stage.Tweens.StopAll();
        ScreenFaderV2.Instance?.Cover();
        GameFlow.Current.OnLeavingScene.Raise(SceneType.Bootstrap);
        yield return null;

        foreach (var thing in Stage.Scenes.FindAll<IClosesOnRelaunch>(evenInactive: true))
            Log.Try(thing.CloseForRelaunch, $"{thing.GetType().Name} could not be closed");
        yield return Wait.Seconds(0.05);

        Stage.Scenes.Load(
            GetBehavior().MetaGameBehavior.GetSceneNameFromSceneType(SceneType.Bootstrap), single: true);
    }

    void OnSplashLoadingComplete() => isAppRelaunchInProgress = false;
}
