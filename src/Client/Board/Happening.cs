namespace Glyphora.Client.Board;

/// <summary>
/// Something that happens in a level, and who wants to hear of it. Each hears it once, in the order in which they
/// came; one that fails keeps no other from hearing it.
/// </summary>
public sealed class Happening<T>(string name)
{
    readonly List<Action<T>> listeners = [];

    /// <summary>One that listens already is not added again.</summary>
    public void Add(Action<T> listener)
    {
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Raise(T happened)
    {
        foreach (var listener in listeners.ToArray())
        {
            if (listener.Target is not IMortal { IsDestroyed: true })
                Log.Try(() => listener(happened), $"A feature failed at \"{name}\"");
        }
    }

    /// <summary>Tells those who listen now, for the last time.</summary>
    public void RaiseOnce(T happened)
    {
        var waiting = listeners.ToArray();
        listeners.Clear();
        foreach (var listener in waiting)
            Log.Try(() => listener(happened), $"A feature failed at \"{name}\"");
    }
}

/// <param name="IsExtra">It belongs to the level but not to the board.</param>
public readonly record struct WordSubmitted(string Word, bool IsExtra);

/// <param name="Index">The letter's place in the word.</param>
public readonly record struct HintUsed(string Word, int Index, bool IsFree, bool IsPickerHint);

/// <summary>What the player is about to do: submit a word, or let a hint open a cell.</summary>
public readonly record struct PlayerTurn(bool IsHint, string? Word = null, LineWord? Line = null, Cell? Cell = null);
