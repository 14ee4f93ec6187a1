namespace Glyphora.Engine;

/// <summary>Fades or blocks an object with all that is below it.</summary>
public sealed class Group : Component
{
    float alpha = 1;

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

    /// <summary>Whether buttons below can be used; when not, they look disabled.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the pointer hits anything here, or passes through to what lies below.</summary>
    public bool ReceivesTouches { get; set; } = true;

    /// <summary>Whether groups further up have no say here.</summary>
    public bool IgnoresParents { get; set; }
}
