using System.Collections;

namespace Glyphora.Client;

/// <summary>Does its work every so many frames.</summary>
public class FrameSkipper : Component
{
    int frames;

    public int FramesToSkip { get; set; } = 30;

    public bool DisableSkip { get; set; }

    /// <summary>Called after <see cref="UpdateLogic"/>, for owners that need no class of their own.</summary>
    public Action? Logic { get; set; }

    protected virtual void UpdateLogic()
    {
    }

    protected override void OnUpdate()
    {
        if (DisableSkip)
            return;

        if (frames >= FramesToSkip)
        {
            UpdateLogic();
            Logic?.Invoke();
            frames = 0;
        }

        frames++;
    }
}

/// <summary>Runs callbacks later. They survive changes of scenes, but not the object they belong to.</summary>
public sealed class AsyncExecution : MonoSingletonSelfGenerating<AsyncExecution>, ILasting
{
    readonly List<Routine> pending = [];

    public static void StopAllExecution() => Instance.HaltActions();

    public void Async(Action callback, float when)
    {
        pending.RemoveAll(routine => routine.IsOver);
        pending.Add(Run(Execute()));

        IEnumerator Execute()
        {
            yield return Wait.Seconds(when);
            if (callback.Target is not IMortal { IsDestroyed: true })
                callback();
        }
    }

    public void HaltActions()
    {
        foreach (var routine in pending)
            routine.Stop();
        pending.Clear();
    }

}
