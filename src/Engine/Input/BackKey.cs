namespace Glyphora.Engine;

/// <summary>What the back key (Escape) does: the newest thing that was added, once.</summary>
public sealed class BackKey
{
    readonly List<Action> actions = [];

    public void Add(Action action) => actions.Add(action);

    public void Remove(Action action)
    {
        if (actions.LastIndexOf(action) is var place and >= 0)
            actions.RemoveAt(place);
    }

    /// <returns>Whether there was anything to do.</returns>
    public bool Press()
    {
        if (actions.Count == 0)
            return false;

        var action = actions[^1];
        actions.RemoveAt(actions.Count - 1);
        Log.Try(action, "The back key failed");
        return true;
    }
}
