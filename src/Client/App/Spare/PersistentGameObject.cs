namespace Glyphora.Client.Spare;

/// <summary>
/// Keeps its object when scenes change. When the scene is loaded again, its new copy of the object is removed.
/// </summary>
public sealed class PersistentGameObject : Component
{
    sealed class Registry : HashSet<string>;

    string? path;

    /// <summary>Whether to keep the object's parents too, up to the scene's ground.</summary>
    public bool MakeRootPersistent { get; init; }

    protected override void OnCreate()
    {
        var target = Object;
        while (MakeRootPersistent && target.Parent is { Parent: not null } parent)
            target = parent;

        var place = PathBelowGround(Object);
        if (!Stage.One<Registry>().Add(place))
        {
            target.Destroy();
            return;
        }

        path = place;
        Stage.Scenes.Keep(target);
        target.Name += " (Persistent)";
    }

    protected override void OnDestroy()
    {
        if (path != null)
            Stage.One<Registry>().Remove(path);
    }

    static string PathBelowGround(SceneObject thing) =>
        thing.Parent is { Parent: not null } parent ? $"{PathBelowGround(parent)}/{thing.Name}" : thing.Name;
}
