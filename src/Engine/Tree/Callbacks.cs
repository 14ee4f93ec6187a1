/*
 * Keeps a queue of components awaiting their start and one roster per recurring callback, filled
 * and emptied as Component.Work switches components on and off. Each roster takes only components
 * whose type overrides its callback, and it skips them until RunStarts has marked them started. An
 * exception from a callback is logged against its component, and the run goes on with the next.
 */
using System.Reflection;

namespace Glyphora.Engine;

/// <summary>Knows which components are due for which callback, in the order in which they were switched on.</summary>
sealed class Callbacks
{
    /// <summary>
    /// Remove leaves this queue alone, so a component switched off, or queued twice by off and on
    /// again, is sorted out when RunStarts dequeues it.
    /// </summary>
    readonly Queue<Component> starts = [];
    readonly Roster fixedSteps = new(nameof(Component.OnFixedStep), canRest: true);
    readonly Roster updates = new(nameof(Component.OnUpdate), canRest: true);
    readonly Roster lateUpdates = new(nameof(Component.OnLateUpdate));
    readonly Roster pauses = new(nameof(Component.OnPause));

    public void Add(Component component)
    {
        if (!component.IsStarted)
            starts.Enqueue(component);

        fixedSteps.Add(component);
        updates.Add(component);
        lateUpdates.Add(component);
        pauses.Add(component);
    }

    public void Remove(Component component)
    {
        fixedSteps.Remove(component);
        updates.Remove(component);
        lateUpdates.Remove(component);
        pauses.Remove(component);
    }

    public void RunStarts()
    {
        // What a start creates is started in the same frame.
        while (starts.TryDequeue(out var component))
        {
            if (component.IsStarted || !component.IsWorking || component.Object.IsDestroyed)
                continue;

            // Set before the call, so a start that throws is not tried again and the component
            // still gets its updates.
            component.IsStarted = true;
            try
            {
                component.OnStart();
            }
            catch (Exception exception)
            {
                Report(component, exception);
            }
        }
    }

    public void RunFixedSteps() => fixedSteps.Run(static component => component.OnFixedStep());

    public void RunUpdates() => updates.Run(static component => component.OnUpdate());

    public void RunLateUpdates() => lateUpdates.Run(static component => component.OnLateUpdate());

    public void RunPause(bool paused) =>
        pauses.Run(paused ? static component => component.OnPause(true) : static component => component.OnPause(false));

    static void Report(Component component, Exception exception) =>
        Log.Error($"{component.GetType().Name} on {component.Object.Name} failed", exception);

    /// <summary>
    /// The components that override one callback. They may come and go while it runs: those that leave are skipped, and
    /// those that come are called from the next run on.
    /// </summary>
    /// <param name="canRest">
    /// Whether components of a <see cref="SceneObject.IsFrozen">frozen</see> object are passed over.
    /// </param>
    sealed class Roster(string callback, bool canRest = false)
    {
        readonly Dictionary<Type, bool> answers = [];
        /// <summary>
        /// A null marks a member that left. Removing it at once would shift the later ones and make
        /// a running loop skip one.
        /// </summary>
        readonly List<Component?> members = [];
        bool hasGaps;

        public void Add(Component component)
        {
            if (Answers(component.GetType()))
                members.Add(component);
        }

        public void Remove(Component component)
        {
            if (!Answers(component.GetType()) || members.IndexOf(component) is var place && place < 0)
                return;

            members[place] = null;
            hasGaps = true;
        }

        public void Run(Action<Component> call)
        {
            if (hasGaps)
            {
                // Closing the gaps keeps the order of the others.
                members.RemoveAll(static member => member == null);
                hasGaps = false;
            }

            // The count is taken once: with three members, one added during the run lands at index
            // 3 and waits for the next run. A member switched off and on again also moves to the
            // end.
            for (int i = 0, count = members.Count; i < count; i++)
            {
                if (members[i] is not { IsStarted: true } component || component.Object.IsDestroyed ||
                    canRest && component.Object.IsFrozen)
                    continue;

                try
                {
                    call(component);
                }
                catch (Exception exception)
                {
                    Report(component, exception);
                }
            }
        }

        bool Answers(Type type)
        {
            if (!answers.TryGetValue(type, out var answer))
            {
                const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
                // Reflection finds the most derived version of the method, so Component as its
                // declaring type means nothing overrides it. The answer is stored per type, as Add
                // and Remove both ask for it.
                answers[type] = answer = type.GetMethod(callback, any)!.DeclaringType != typeof(Component);
            }

            return answer;
        }
    }
}
