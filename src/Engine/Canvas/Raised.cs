namespace Glyphora.Engine;

/// <summary>
/// Draws an object, with all that is below it, above everything that has a lower order, wherever it stands in the
/// tree: a live button above a dimmed screen. Masks around it don't cut it. Remove the component to put it back.
/// </summary>
public sealed class Raised : Component
{
    int order = 1;

    public int Order
    {
        get => order;
        set
        {
            order = value;
            if (IsWorking)
                Stage.Screen.Redraw();
        }
    }

    protected internal override void OnEnable() => Widget.UpdateAll(Object);

    protected internal override void OnDisable() => Widget.UpdateAll(Object);
}
