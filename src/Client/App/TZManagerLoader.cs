namespace Glyphora.Client;

/// <summary>
/// Makes the game's managers, once: the boot scene comes again at a relaunch, and they are still there.
/// </summary>
public sealed class TZManagerLoader : Component
{
    /// <summary>Part of the tag of managers that stay when the others have to go.</summary>
    public const string PreserveInMinigames = "PreserveInMinigames";

    sealed class State
    {
        public bool HasLoadedManagers;
    }

    public required IReadOnlyList<Template> Managers { get; init; }

    static bool HasLoadedManagers
    {
        get => Stage.One<State>().HasLoadedManagers;
        set => Stage.One<State>().HasLoadedManagers = value;
    }

    /// <summary>
    /// Takes the managers away, but for those that are preserved. The next loader makes all of them again.
    /// </summary>
    public void KillYourself()
    {
        HasLoadedManagers = false;
        Object.Destroy();
    }

    protected override void OnCreate()
    {
        if (HasLoadedManagers)
        {
            Object.Destroy();
            return;
        }

        HasLoadedManagers = true;
        Stage.Scenes.Keep(Object);
        foreach (var template in Managers)
        {
            var manager = template.Instantiate(Object);
            if (manager.Tag.Contains(PreserveInMinigames))
                Stage.Scenes.Keep(manager);
        }
    }
}

/// <summary>
/// Lets its object survive every change of scenes, and keeps a scene that comes again from adding another.
/// </summary>
public sealed class PersistentGameObject : Component
{
    sealed class Registry : HashSet<string>;

    string? path;

    /// <summary>Keeps all that its object stands in, up to the scene's ground.</summary>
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
