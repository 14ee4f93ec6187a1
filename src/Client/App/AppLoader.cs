namespace Glyphora.Client;

/// <summary>
/// Creates the application for the product of this build. It stands in the boot scene and removes itself afterwards.
/// </summary>
public sealed class AppLoader : Component
{
    /// <summary>The product of this build, as named in a file. The name may be followed by a line break.</summary>
    public static GameNames BuiltProduct => WordApp.GetGameEnum(Read("game/perGameConfigs/currentGame").TrimEnd());

    /// <summary>The name of another product to start instead.</summary>
    public string? Product { get; init; }

    /// <summary>The product's configuration; null if this build doesn't have it.</summary>
    public static AppConfigs? LoadConfig(GameNames game) =>
        Json.Read<AppConfigs>(Read($"game/{game}/WordApp_{game}"));

    public static string CouldNotLoad(GameNames game) =>
        $"App.LoadNameAndConfig(): Could not load WordApp_{game}.prefab";

    protected override void OnCreate()
    {
        App.Game = Product == null ? BuiltProduct : WordApp.GetGameEnum(Product);
        if (LoadConfig(App.Game) is { } configs)
            new SceneObject($"WordApp_{App.Game}").Add(new WordApp { Configs = configs });
        else
        {
            Log.Error(CouldNotLoad(App.Game));
            Stage.Quit();
        }

        Object.Destroy();
    }

    static string Read(string resource) => Assets.Find(resource) is { } file ? File.ReadAllText(file) : "";
}
