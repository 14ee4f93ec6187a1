namespace Glyphora.Client;

/// <summary>Stands in the boot scene, makes the application of the product that this build is, and leaves.</summary>
public sealed class AppLoader : Component
{
    /// <summary>The product that this build names. An editor may have ended the name's line.</summary>
    public static GameNames BuiltProduct => WordApp.GetGameEnum(Read("game/perGameConfigs/currentGame").TrimEnd());

    /// <summary>Another one than the build names.</summary>
    public string? Product { get; init; }

    /// <summary>Null for a product whose resources this build doesn't have.</summary>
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
