namespace Glyphora.Minigames;

/// <summary>Tells how far the pointer is dragged sideways over its object.</summary>
public sealed class InputEventsHandler : Component, IDrag
{
    float last;

    /// <summary>Each step as a part of the canvas's width; to the right is positive.</summary>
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
