namespace Glyphora.Client;

// The ordinary changes of scenes.
public static partial class CUtils
{
    /// <summary>The player sees a change of scenes; a request for another would be dropped.</summary>
    public static bool IsLoadingScene => ScreenFaderV2.Instance is { IsBusy: true };

    /// <summary>Covers the screen, puts the scene in the place of all others and uncovers it.</summary>
    public static void FadeAndLoadScene(string sceneName)
    {
        if (sceneName.Contains("Bootstrap"))
        {
            Log.Error($"CUtils.FadeAndLoadScene(int) attempting to load invalid scene index {sceneName}. " +
                "Please use a valid scene index.");
            return;
        }

        if (ScreenFaderV2.Instance is { } fader)
            fader.GotoScene(sceneName);
        else
            LoadSceneImmediate(sceneName);
    }

    public static void LoadSceneImmediate(string sceneName)
    {
        App.StartSceneLoadingTimer();
        if (FindScene(sceneName) is { } known)
            Stage.Current.Scenes.Load(known, single: true);
    }

    /// <summary>
    /// Loads the lobby, the level or the game at the fair again, dressed in the theme that is current now. What lies
    /// over it goes.
    /// </summary>
    public static void ReloadScene(bool fade) =>
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneDictator.GetSceneTypeBeneath(), immediate: !fade);

    /// <summary>
    /// The scene's name as the engine knows it: a scene that has no version of its own for the theme is the same in all
    /// of them. Null, and an error in the log, when there is no such scene.
    /// </summary>
    public static string? FindScene(string sceneName)
    {
        var scenes = Stage.Current.Scenes;
        var bareName = sceneName[..Math.Max(0, sceneName.LastIndexOf('_'))];
        var found = new[] { sceneName, bareName }.FirstOrDefault(scenes.Knows);
        if (found == null)
            Log.Error($"There is no scene {sceneName}.");
        return found;
    }
}
