namespace Glyphora.Minigames;

/// <summary>Tells how far the pointer is dragged sideways over the component's object.</summary>
public sealed class InputEventsHandler : Component, IDrag
{
    float last;

    /// <summary>Raised for each step of the drag, as a part of the canvas's width. To the right is positive.</summary>
    public event Action<float>? HandleDragAction;

    public void OnDragBegin(Pointer pointer) => last = pointer.PressedAt.X;

    public void OnDrag(Pointer pointer)
    {
        var step = (pointer.At.X - last) / Screen.CanvasWidth;
        last = pointer.At.X;
        if (!Object.IsFrozen) // a drag goes on below a window that has opened
            HandleDragAction?.Invoke(step);
    }
}
