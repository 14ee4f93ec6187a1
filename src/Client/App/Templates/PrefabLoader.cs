namespace Glyphora.Client;

/// <summary>Finds a feature's templates in the current theme, for code that makes the copies itself.</summary>
public static class PrefabLoader
{
    public static Template? LoadPrefab(string feature, string name)
    {
        var template = Stage.One<Templates>().Find(feature, name);
        if (template == null)
            Log.Error($"PrefabLoader.LoadPrefab() No prefab found for type {feature}/{name}");
        return template;
    }

    /// <summary>The template that is named like the type.</summary>
    public static Template? LoadPrefab<T>(string feature) where T : Component => LoadPrefab(feature, typeof(T).Name);
}
