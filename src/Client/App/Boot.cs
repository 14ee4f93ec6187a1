namespace Glyphora.Client;

/// <summary>Where the program hands over to the game.</summary>
public static class Boot
{
    public static void Start(Stage stage)
    {
        stage.Scenes.Add("Bootstrap", BootScene.Build);
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Load("Bootstrap", single: true);
    }
}
