namespace Glyphora.Client;

/// <summary>Tells when its object has another size.</summary>
public sealed class UGUIDimensionChangeDetector : Component
{
    public Action? OnDimensionChange { get; set; }

    protected override void OnSizeChanged() => OnDimensionChange?.Invoke();
}
