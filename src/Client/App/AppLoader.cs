namespace Glyphora.Client;

/// <summary>Stands in the boot scene, makes the application of the product that this build is, and leaves.</summary>
sealed class AppLoader : Component
{
    /// <summary>Another one than the build names.</summary>
    public string? Product { get; init; }

    protected override void OnCreate()
    {
        App.Game = WordApp.GetGameEnum(Product ?? Stage.Resources.Text("game/perGameConfigs/currentGame"));

        var name = $"WordApp_{App.Game}";
        if (Json.Read<AppConfigs>(Stage.Resources.Text($"game/{App.Game}/{name}")) is { } configs)
            new SceneObject(name).Add(new WordApp { Configs = configs });
        else
            Log.Error($"App.LoadNameAndConfig(): Could not load {name}.prefab");

        Object.Destroy();
    }
}
