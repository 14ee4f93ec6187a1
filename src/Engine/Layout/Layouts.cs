namespace Glyphora.Engine;

/// <summary>A component that arranges its object and what is in it.</summary>
public interface ILayout
{
    void Arrange();
}

/// <summary>
/// Arranges what has changed before each frame is drawn, from the inside out. An object is arranged again when its
/// size, its children or the size of a child has changed.
/// </summary>
public sealed class Layouts
{
    /// <summary>
    /// After this many objects, the arranging is given up, because two layouts seem to change each other for ever.
    /// </summary>
    const int Patience = 10_000;

    readonly PriorityQueue<SceneObject, int> waiting = new();
    readonly HashSet<SceneObject> known = [];
    SceneObject? current;

    /// <summary>Tells that an object has another size or other children, or prefers another size.</summary>
    public void Changed(SceneObject thing)
    {
        Ask(thing);
        if (thing.Parent != null)
            Ask(thing.Parent);
    }

    /// <summary>Arranges an object with all that is below it before this returns, even if it is switched off.</summary>
    public void ArrangeNow(SceneObject thing)
    {
        foreach (var child in thing.Children)
        {
            if (child.IsOn && !child.IsDestroyed)
                ArrangeNow(child);
        }

        Arrange(thing);

        // Children that were given another size have to follow.
        for (var i = 0; FindBelow(thing) is { } changed; i++)
        {
            if (i > Patience)
            {
                GiveUp(changed);
                return;
            }

            known.Remove(changed);
            Arrange(changed);
        }
    }

    internal void Arrange()
    {
        for (var i = 0; waiting.TryDequeue(out var thing, out _); i++)
        {
            if (!known.Remove(thing) || !thing.IsActive || thing.IsDestroyed)
                continue;

            if (i > Patience)
            {
                GiveUp(thing);
                return;
            }

            Arrange(thing);
        }
    }

    void GiveUp(SceneObject thing)
    {
        Log.Error($"The layout of {thing} never settles.");
        waiting.Clear();
        known.Clear();
    }

    void Ask(SceneObject thing)
    {
        if (thing != current && thing.Get<ILayout>() != null && known.Add(thing))
            waiting.Enqueue(thing, -Depth(thing));
    }

    void Arrange(SceneObject thing)
    {
        var outer = current;
        current = thing;
        Arrange(thing, fits: true); // the object takes its size before its children are placed in it
        Arrange(thing, fits: false);
        current = outer;
    }

    static void Arrange(SceneObject thing, bool fits)
    {
        for (var i = 0; i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (component is not ILayout layout || !component.Enabled || component is Fit != fits)
                continue;

            try
            {
                layout.Arrange();
            }
            catch (Exception exception)
            {
                Log.Error($"{component.GetType().Name} on {thing} failed", exception);
            }
        }
    }

    /// <summary>The innermost object below this one, or itself, that waits to be arranged.</summary>
    SceneObject? FindBelow(SceneObject thing)
    {
        SceneObject? found = null;
        foreach (var candidate in known)
        {
            if ((candidate == thing || candidate.IsBelow(thing)) && (found == null || Depth(candidate) > Depth(found)))
                found = candidate;
        }

        return found;
    }

    static int Depth(SceneObject thing)
    {
        var depth = 0;
        for (var above = thing.Parent; above != null; above = above.Parent)
            depth++;
        return depth;
    }
}
