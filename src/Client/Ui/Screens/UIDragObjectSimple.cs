namespace Glyphora.Client;

/// <summary>Moves a thing with the pointer.</summary>
public sealed class UIDragObjectSimple : Component, IDrag
{
    /// <summary>What is moved; this object when nothing is said.</summary>
    public SceneObject? Transform { get; init; }

    public void OnDrag(Pointer pointer) => (Transform ?? Object).Position += pointer.Delta;
}
