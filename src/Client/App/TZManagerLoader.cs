namespace Glyphora.Client;

/// <summary>
/// Creates the game's managers once. After a relaunch the boot scene is loaded again, but the managers still exist.
/// </summary>
public sealed class TZManagerLoader : Component
{
    /// <summary>A part of the tag of managers that are kept when the others are removed.</summary>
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
    /// Removes all managers except those that are preserved. The next loader creates all of them again.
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
