using System.Diagnostics.CodeAnalysis;

namespace Glyphora.Engine;

/// <summary>
/// Draws an object, with all that is below it, above everything that has a lower order, wherever it stands in the tree:
/// a live button above a dimmed screen. Masks around it don't cut it. Remove the component to put the object back into
/// its place.
/// </summary>
public sealed class Raised : Component
{
    public int Order
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    } = 1;

    protected internal override void OnEnable() => Changed();

    protected internal override void OnDisable() => Changed();

    void Changed()
    {
        Stage.Screen.Redraw();
        Widget.UpdateAll(Object);
    }
}

/// <summary>
/// Objects that a walk through the tree leaves for later, since they lie above the rest. They may contain others that
/// are raised even higher.
/// </summary>
sealed class RaisedThings
{
    readonly PriorityQueue<(SceneObject Thing, float Opacity), (int Order, int Turn)> waiting = new();
    int turn; // among objects of equal order, the one that was met first comes first

    public void Add(Raised above, float opacity = 1) =>
        waiting.Enqueue((above.Object, opacity), (above.Order, turn++));

    public bool TakeLowest([MaybeNullWhen(false)] out SceneObject thing, out float opacity)
    {
        var isThere = waiting.TryDequeue(out var lowest, out _);
        (thing, opacity) = lowest;
        return isThere;
    }
}
