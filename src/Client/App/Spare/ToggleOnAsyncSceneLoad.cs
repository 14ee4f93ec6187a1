/*
 * Switches a list of objects off when the watched scene is loaded, and back to their earlier
 * states when it is unloaded.
 */
namespace Glyphora.Client.Spare;

/// <summary>Hides things while another scene lies above them.</summary>
public sealed class ToggleOnAsyncSceneLoad : Component
{
    /// <summary>
    /// Matched to Things by position. Zip stops at the shorter list, so an unload before any load
    /// changes nothing.
    /// </summary>
    readonly List<bool> wasOn = [];

    public required IReadOnlyList<SceneObject> Things { get; init; }

    public required SceneType SceneToWatch { get; init; }

    protected override void OnStart()
    {
        SceneDictator.Instance.OnSceneLoaded.Add(Hide);
        SceneDictator.Instance.OnSceneUnloaded.Add(Restore);
    }

    void Hide(SceneType scene)
    {
        if (scene != SceneToWatch)
            return;

        wasOn.Clear();
        foreach (var thing in Things)
        {
            wasOn.Add(thing.IsOn);
            thing.IsOn = false;
        }
    }

    void Restore(SceneType scene)
    {
        if (scene != SceneToWatch)
            return;

        foreach (var (thing, on) in Things.Zip(wasOn))
            thing.IsOn = on;
    }
}
