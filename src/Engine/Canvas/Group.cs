namespace Glyphora.Engine;

/// <summary>Fades or blocks an object with all that is below it.</summary>
public sealed class Group : Component
{
    /// <summary>From 0 to 1. What lies beyond, as in a tween that overshoots, is cut off.</summary>
    public float Alpha
    {
        get;
        set
        {
            var next = Math.Clamp(value, 0, 1);
            if (field == next)
                return;

            field = next;
            Redraw();
        }
    } = 1;

    /// <summary>
    /// Whether the object fades like one picture, so that its parts don't shine through each other. That costs a little
    /// time, so use it only for things that lie on each other, such as a popup.
    /// </summary>
    public bool FadesAsOne
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    /// <summary>Whether buttons below can be used; when not, they look disabled.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            field = value;
            TellWidgets();
        }
    } = true;

    /// <summary>Whether the pointer hits anything here, or passes through to what lies below.</summary>
    public bool ReceivesTouches { get; set; } = true;

    /// <summary>Whether groups above this one have no effect here.</summary>
    public bool IgnoresParents
    {
        get;
        set
        {
            field = value;
            Redraw();
            TellWidgets();
        }
    }

    protected internal override void OnEnable() => Changed();

    protected internal override void OnDisable() => Changed();

    void Changed()
    {
        Stage.Screen.Redraw();
        TellWidgets();
    }

    void TellWidgets()
    {
        if (IsCreated)
            Widget.UpdateAll(Object);
    }
}
