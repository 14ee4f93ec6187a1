namespace Glyphora.Client;

/// <summary>Its object is there only once.</summary>
public sealed class DestroyOnDisable : Component
{
    protected override void OnDisable() => Object.Destroy();
}
