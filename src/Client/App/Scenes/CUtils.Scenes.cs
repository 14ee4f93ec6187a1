namespace Glyphora.Client;

// This part changes scenes.
public static partial class CUtils
{
    /// <summary>
    /// Whether a change of scenes is visible. Until it is over, requests for another change are ignored.
    /// </summary>
    public static bool IsLoadingScene => ScreenFaderV2.Instance is { IsBusy: true };

    /// <summary>Covers the screen, replaces all scenes by this one, and uncovers the screen.</summary>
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
    /// Loads the lobby, the level or the minigame again, in the current theme. Scenes above it are closed.
    /// </summary>
    public static void ReloadScene(bool fade) =>
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneDictator.GetSceneTypeBeneath(), immediate: !fade);

    /// <summary>
    /// The scene's name as the engine knows it. A scene without its own version for the theme is the same in all of
    /// them. Returns null and logs an error if there is no such scene.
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
