using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>Tells where the pointer goes over its object, in steps so small that nothing is passed over.</summary>
/// <param name="pass">Takes a point of the canvas, and whether the pointer has just gone down there.</param>
public sealed class Tracing(Action<Vector2, bool> pass, Action release) : Component, IPress, IDrag
{
    public void OnPress(Pointer pointer) => pass(pointer.At, true);

    public void OnDrag(Pointer pointer) => pass(pointer.At, false);

    public void OnRelease(Pointer pointer) => release();
}
