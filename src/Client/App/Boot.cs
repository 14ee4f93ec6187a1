namespace Glyphora.Client;

/// <summary>Where the program hands over to the game.</summary>
public static class Boot
{
    sealed class Further : List<Feature>;

    /// <summary>The client's own, and then those of the projects that build on it.</summary>
    internal static IEnumerable<Feature> AllFeatures => Features.All.Features.Concat(Stage.One<Further>());

    /// <summary>Features that the client doesn't know of. They are named before the start.</summary>
    public static void Include(IEnumerable<Feature> features) => Stage.One<Further>().AddRange(features);

    /// <param name="product">Another one than the build names.</param>
    public static void Start(Stage stage, string? product = null)
    {
        stage.Scenes.Add("Bootstrap", scene => BootScene.Build(scene, product));
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Add("Game", scene => Product.Current.Level(scene));
        stage.Scenes.Load("Bootstrap", single: true);
    }
}
