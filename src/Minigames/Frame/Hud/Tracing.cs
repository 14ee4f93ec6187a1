using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>
/// Tells where the pointer goes over the component's object, in steps so small that nothing is missed.
/// </summary>
/// <param name="pass">Called with a point of the canvas, and whether the pointer was just pressed there.</param>
/// <param name="release">
/// Called with whether the trace counts. It doesn't if a window has opened over it, or something took the pointer away.
/// </param>
public sealed class Tracing(Action<Vector2, bool> pass, Action<bool> release) : Component, IPress, IDrag
{
    public void OnPress(Pointer pointer) => pass(pointer.At, true);

    public void OnDrag(Pointer pointer)
    {
        if (!Object.IsFrozen)
            pass(pointer.At, false);
    }

    public void OnRelease(Pointer pointer) => release(!Object.IsFrozen && !pointer.IsCancelled);
}
