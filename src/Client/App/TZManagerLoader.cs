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
            var stopwatch = $"CreateSingleton<{template.Name}>";
            LoadTimer.Instance.StartTimer(stopwatch, stopOnLevelWasLoaded: true);
            var manager = template.Instantiate(Object);
            LoadTimer.Instance.StopTimer(stopwatch);
            if (manager.Tag.Contains(PreserveInMinigames))
                Stage.Scenes.Keep(manager);
        }
    }
}
