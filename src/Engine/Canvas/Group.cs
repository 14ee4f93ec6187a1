namespace Glyphora.Engine;

/// <summary>Fades or blocks an object with all that is below it.</summary>
public sealed class Group : Component
{
    float alpha = 1;
    bool isInteractable = true, ignoresParents;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;

            alpha = value;
            if (IsWorking)
                Stage.Screen.Redraw();
        }
    }

    /// <summary>
    /// Fades like one picture, so that its parts don't shine through each other. That costs a little: it is for things
    /// that lie on each other, such as a popup.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>Whether buttons below can be used; when not, they look disabled.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            isInteractable = value;
            TellWidgets();
        }
    }

    /// <summary>Whether the pointer hits anything here, or passes through to what lies below.</summary>
    public bool ReceivesTouches { get; set; } = true;

    /// <summary>Whether groups further up have no say here.</summary>
    public bool IgnoresParents
    {
        get => ignoresParents;
        set
        {
            ignoresParents = value;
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
