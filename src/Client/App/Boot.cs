namespace Glyphora.Client;

/// <summary>Where the program hands over to the game.</summary>
public static class Boot
{
    /// <param name="product">Another one than the build names.</param>
    public static void Start(Stage stage, string? product = null)
    {
        stage.Scenes.Add("Bootstrap", scene => BootScene.Build(scene, product));
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Add("Game", GameScene.Build);
        stage.Scenes.Load("Bootstrap", single: true);
    }
}
