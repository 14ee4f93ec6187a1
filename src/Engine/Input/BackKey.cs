namespace Glyphora.Engine;

/// <summary>What the back key (Escape) does: the newest thing that was added, once.</summary>
public sealed class BackKey
{
    readonly List<(Action Do, int Order)> actions = [];

    /// <param name="order">The highest comes first, however new the others are.</param>
    public void Add(Action action, int order = 0) =>
        actions.Insert(actions.FindLastIndex(other => other.Order <= order) + 1, (action, order));

    public void Remove(Action action)
    {
        if (actions.FindLastIndex(other => other.Do == action) is var place and >= 0)
            actions.RemoveAt(place);
    }

    /// <returns>Whether there was anything to do.</returns>
    public bool Press()
    {
        if (actions.Count == 0)
            return false;

        var action = actions[^1].Do;
        actions.RemoveAt(actions.Count - 1);
        Log.Try(action, "The back key failed");
        return true;
    }
}
