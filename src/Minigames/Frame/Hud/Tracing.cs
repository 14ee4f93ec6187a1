using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>Tells where the pointer goes over its object, in steps so small that nothing is passed over.</summary>
/// <param name="pass">Takes a point of the canvas, and whether the pointer has just gone down there.</param>
/// <param name="release">Takes whether the trace counts: a window that has opened over it ends it.</param>
public sealed class Tracing(Action<Vector2, bool> pass, Action<bool> release) : Component, IPress, IDrag
{
    public void OnPress(Pointer pointer) => pass(pointer.At, true);

    public void OnDrag(Pointer pointer)
    {
        if (!Object.IsFrozen)
            pass(pointer.At, false);
    }

    public void OnRelease(Pointer pointer) => release(!Object.IsFrozen);
}
