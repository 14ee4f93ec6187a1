using System.Collections;

namespace Glyphora.Client;

/// <summary>Something that stands above the scenes and has to go when the game starts afresh.</summary>
public interface IClosesOnRelaunch
{
    void CloseForRelaunch();
}

// Leaving the game and coming back. After a long absence the game starts afresh without ending: the boot scene runs
// again, while the player's record and all that lives as long as the game stays.
public abstract partial class App
{
    const string LastSeenFormat = "yyyy-MM-dd HH:mm:ss";

    bool isAppRelaunchInProgress;

    /// <summary>After how many minutes of absence the game starts afresh; never, if negative.</summary>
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
            var now = Stage.Current.Calendar.GetUtcNow().UtcDateTime;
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
                Stage.Calendar.GetUtcNow().UtcDateTime.ToString(LastSeenFormat);
            Player.SaveState();
        }
        else
            ServerHandler.Instance.RequestDataFlush();

        foreach (var component in components)
            Log.Try(() => component.OnApplicationPause(paused), $"{component.GetType().Name} failed at a pause");

        if (paused)
            PrefsSerializationManager.SaveNow(); // the system may end a game that is away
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
