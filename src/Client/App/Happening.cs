namespace Glyphora.Client;

/// <summary>
/// An event of the game with its listeners. Each listener is called once, in the order in which they were added. If one
/// fails, the others are still called, and one that was destroyed is removed.
/// </summary>
public sealed class Happening<T>(string name)
{
    readonly List<Action<T>> listeners = [];

    /// <summary>Adds a listener, unless it was added before.</summary>
    public void Add(Action<T> listener)
    {
        listeners.RemoveAll(HasGone);
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Raise(T happened) => Tell([.. listeners], happened);

    /// <summary>Calls the current listeners and removes them.</summary>
    public void RaiseOnce(T happened)
    {
        Action<T>[] waiting = [.. listeners];
        listeners.Clear();
        Tell(waiting, happened);
    }

    static bool HasGone(Action<T> listener) => listener.Target is IMortal { IsDestroyed: true };

    void Tell(Action<T>[] those, T happened)
    {
        foreach (var listener in those)
        {
            if (!HasGone(listener))
                Log.Try(() => listener(happened), $"A feature failed at \"{name}\"");
        }
    }
}
