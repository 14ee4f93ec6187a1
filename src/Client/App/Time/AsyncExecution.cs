using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Runs callbacks later, even after a change of scenes, but not after the object that they belong to was destroyed.
/// </summary>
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
