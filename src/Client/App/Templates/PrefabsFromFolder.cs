namespace Glyphora.Client;

/// <summary>Makes copies of the templates of one folder, below its own object.</summary>
public sealed class PrefabsFromFolder : Component
{
    public required string Folder { get; init; }

    /// <summary>Folders to look in for what the first one doesn't have.</summary>
    public IReadOnlyList<string> AllowedSubFolders { get; init; } = [];

    /// <summary>Whether new copies are switched off.</summary>
    public bool DisableByDefault { get; init; } = true;

    /// <summary>A copy of the template that is named like the type.</summary>
    /// <param name="allowMultiple">Whether to always make a new copy. Otherwise an existing one is returned.</param>
    /// <returns>The copy's component of that type; null when there is no such template.</returns>
    public T? LoadStrictlyTypeNamedPrefab<T>(bool allowMultiple = false) where T : Component
    {
        var copies = Object.Children.Select(child => child.Alive()?.Get<T>());
        if (!allowMultiple && copies.FirstOrDefault(known => known != null) is { } present)
            return present;

        var templates = Stage.One<Templates>();
        var name = typeof(T).Name;
        var template = AllowedSubFolders.Prepend(Folder)
            .Select(folder => templates.Find(folder, name))
            .FirstOrDefault(found => found != null);
        if (template == null)
        {
            Log.Error($"PrefabsFromFolder.LoadStrictlyTypeNamedPrefab() No prefab found for type {Folder}/{name}");
            return null;
        }

        return Copy(template).Get<T>();
    }

    /// <summary>A new copy of the template with this name.</summary>
    /// <returns>The copy's component of that type; null when there is none.</returns>
    public T? LoadLooselyNamedPrefab<T>(string name) where T : Component =>
        PrefabLoader.LoadPrefab(Folder, name) is { } template ? Copy(template).Get<T>() : null;

    SceneObject Copy(Template template)
    {
        var copy = template.Instantiate(Object, active: !DisableByDefault);
        copy.Layer = Object.Layer;
        return copy;
    }
}
