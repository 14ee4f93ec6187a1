namespace Glyphora.Client.Features.Pets;

/// <summary>
/// The pets' scene. It lies over the lobby or the level, which stays as it is until the pets' scene closes.
/// </summary>
public sealed class KLVPetsScreenUI : MonoSingleton<KLVPetsScreenUI>
{
    sealed class Way
    {
        public SceneLoad? Load;
    }

    public static string SceneName => App.GetBehavior().MetaGameBehavior.GetSceneNameFromSceneType(SceneType.Pets);

    /// <summary>Whether the scene is open, or about to open.</summary>
    public static bool IsOpen => Instance != null || Stage.One<Way>().Load is { IsOver: false };

    public static void ShowMainScreen()
    {
        if (!IsOpen)
            Stage.One<Way>().Load = Stage.Current.Scenes.Load(SceneName);
    }

    public static void Exit()
    {
        if (Stage.Current.Scenes.Find(SceneName) is { } scene)
            Stage.Current.Scenes.Unload(scene);
    }

    public static void Build(Scene scene)
    {
        var home = new SceneObject("Pets' home").Fill();
        home.Add<KLVPetsScreenUI>();
        home.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        new SceneObject(nameof(PetsScreenMain), home).Fill().Add<PetsScreenMain>();
        new SceneObject("Popups").Add<KLVPetsWindowManager>();
    }

    public void BackButtonPressed()
    {
        Get<WindowTransitionTween>()!.TweenOffScreenAndDisable(Exit);
    }
}
