namespace Glyphora.Client;

public static class LobbyScene
{
    public static void Build(Scene scene) => new SceneObject("Lobby").Fill().Add<TZLaunchSceneManager>();
}
