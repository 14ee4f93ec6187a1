namespace Glyphora.Engine;

/// <summary>
/// Draws an object, with all that is below it, above everything that has a lower order, wherever it stands in the
/// tree: a live button above a dimmed screen. Masks around it don't cut it. Remove the component to put it back.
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
