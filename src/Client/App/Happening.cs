namespace Glyphora.Client;

/// <summary>
/// Something that happens in the game, and who wants to hear of it. Each hears it once, in the order in which they
/// came; one that fails keeps no other from hearing it, and one that is destroyed is forgotten.
/// </summary>
public sealed class Happening<T>(string name)
{
    readonly List<Action<T>> listeners = [];

    /// <summary>One that listens already is not added again.</summary>
    public void Add(Action<T> listener)
    {
        listeners.RemoveAll(HasGone);
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Raise(T happened) => Tell([.. listeners], happened);

    /// <summary>Tells those who listen now, for the last time.</summary>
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
