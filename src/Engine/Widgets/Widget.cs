namespace Glyphora.Engine;

public enum WidgetState
{
    Normal,
    Hovered,
    Pressed,

    /// <summary>The toggle is on, the tab is open, the field is being typed into.</summary>
    Selected,
    Disabled,
}

/// <summary>
/// Something the player works with. It has no look of its own: a painter follows <see cref="StateChanged"/>.
/// </summary>
public abstract class Widget : Component, IPress, IHover
{
    bool isInteractable = true;
    bool isSelected;
    bool isPressed;
    bool isUnderPointer;

    /// <summary>Raised when the widget has another state, and when it is switched on.</summary>
    public event Action<WidgetState>? StateChanged;

    public WidgetState State { get; private set; }

    /// <summary>Whether the widget itself lets the player use it.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set => Set(ref isInteractable, value);
    }

    public bool IsSelected
    {
        get => isSelected;
        set => Set(ref isSelected, value);
    }

    /// <summary>
    /// Whether the player can use it now: neither it nor a group above forbids it. What was raised out of its place is
    /// free from the groups there.
    /// </summary>
    public bool IsUsable
    {
        get
        {
            if (!IsInteractable || !IsWorking)
                return false;

            for (var thing = Object; thing != null; thing = thing.Parent)
            {
                var group = thing.Get<Group>();
                if (group is { IsWorking: true, IsInteractable: false })
                    return false;
                if (group is { IsWorking: true, IgnoresParents: true } || thing.Get<Raised>() is { IsWorking: true })
                    break;
            }

            return true;
        }
    }

    public virtual void OnPress(Pointer pointer) => Set(ref isPressed, IsUsable);

    public virtual void OnRelease(Pointer pointer) => Set(ref isPressed, false);

    public virtual void OnEnter(Pointer pointer) => Set(ref isUnderPointer, true);

    public virtual void OnExit(Pointer pointer) => Set(ref isUnderPointer, false);

    internal static void UpdateAll(SceneObject thing)
    {
        for (var i = 0; i < thing.Components.Count; i++)
            (thing.Components[i] as Widget)?.UpdateState();
        for (var i = 0; i < thing.Children.Count; i++)
            UpdateAll(thing.Children[i]);
    }

    protected internal override void OnEnable() => UpdateState(tellAnyway: true);

    protected internal override void OnDisable() => isPressed = isUnderPointer = false;

    void Set(ref bool field, bool value)
    {
        field = value;
        UpdateState();
    }

    void UpdateState(bool tellAnyway = false)
    {
        if (!IsWorking)
            return;

        var state = !IsUsable ? WidgetState.Disabled
            : isPressed && isUnderPointer ? WidgetState.Pressed
            : isSelected ? WidgetState.Selected
            : isUnderPointer ? WidgetState.Hovered
            : WidgetState.Normal;
        if (state == State && !tellAnyway)
            return;

        State = state;
        StateChanged?.Invoke(state);
    }
}
