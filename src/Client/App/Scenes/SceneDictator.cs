namespace Glyphora.Client;

/// <summary>
/// Knows which kind of scene is shown. Several can be loaded at once: a main scene, such as the lobby, and others above
/// it, such as the store. Only main scenes become the engine's active one.
/// </summary>
public sealed class SceneDictator : MonoSingletonSelfGenerating<SceneDictator>, ILasting
{
    static readonly SceneType[] MainScenes =
        [SceneType.Lobby, SceneType.Game, SceneType.Leagues, SceneType.Minigame, SceneType.Special];

    SceneType lastOverlayedScene = SceneType.Bootstrap;

    public Happening<SceneType> OnSceneLoaded { get; } = new("scene loaded");

    public Happening<SceneType> OnSceneUnloaded { get; } = new("scene unloaded");

    /// <summary>Whether the level is loaded, even if something covers it.</summary>
    public static bool IsInGameScene => GetSceneTypeBeneath() == SceneType.Game;

    /// <summary>Whether the player has left the lobby: for a level, the fair or the clubs.</summary>
    public static bool IsAway => Stage.Current.Scenes.Active != Stage.Current.Scenes.Lasting &&
        GetActiveSceneType() is not (SceneType.Bootstrap or SceneType.Lobby);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static SceneType GetActiveSceneType() => Meta.GetActiveSceneType();

    /// <summary>The active scene. While the clubs are open, this is the lobby or the level below them.</summary>
    public static SceneType GetSceneTypeBeneath() => GetActiveSceneType() is not SceneType.Leagues and var active
        ? active
        : Stage.Current.Scenes.All.Select(scene => Meta.GetSceneTypeFromSceneName(scene.Name))
            .LastOrDefault(kind => kind is SceneType.Lobby or SceneType.Game, SceneType.Leagues);

    /// <summary>The scene that was loaded last. After one was unloaded, the active one.</summary>
    public static SceneType GetOverlayedSceneType() => Instance.lastOverlayedScene;

    protected override void OnCreate()
    {
        Stage.Scenes.Loaded += Loaded;
        Stage.Scenes.Unloaded += Unloaded;
    }

    void Loaded(Scene scene)
    {
        var kind = Meta.GetSceneTypeFromSceneName(scene.Name);

        // Quick play lasts from the start of the game to the next scene after the first.
        if (lastOverlayedScene != SceneType.Bootstrap)
            MainController.IsQuickPlay = false;
        if (MainScenes.Contains(kind))
            Stage.Scenes.Active = scene;

        lastOverlayedScene = kind;
        OnSceneLoaded.Raise(kind);
    }

    void Unloaded(Scene scene)
    {
        lastOverlayedScene = GetActiveSceneType();
        OnSceneUnloaded.Raise(Meta.GetSceneTypeFromSceneName(scene.Name));
    }
}
