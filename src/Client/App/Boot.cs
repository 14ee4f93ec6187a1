namespace Glyphora.Client;

/// <summary>Starts the game. This is called by the program.</summary>
public static class Boot
{
    sealed class Further : List<Feature>;

    /// <summary>The client's own features, then those of the projects that build on it.</summary>
    internal static IEnumerable<Feature> AllFeatures => Features.All.Features.Concat(Stage.One<Further>());

    /// <summary>Adds features of other projects. This has to be called before the start.</summary>
    public static void Include(IEnumerable<Feature> features) => Stage.One<Further>().AddRange(features);

    /// <param name="product">The name of another product to start instead of the build's.</param>
    public static void Start(Stage stage, string? product = null)
    {
        stage.Scenes.Add("Bootstrap", scene => BootScene.Build(scene, product));
        stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        stage.Scenes.Add("Game", scene => Product.Current.Level(scene));
        stage.Scenes.Load("Bootstrap", single: true);
    }
}
