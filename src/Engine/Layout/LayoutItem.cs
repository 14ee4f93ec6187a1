using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// What an object wants from the layout it stands in. Without this component the object keeps its size.
/// </summary>
public sealed class LayoutItem : Component
{
    /// <summary>The object's share of the room that is left along the line; at 0 it keeps its own size.</summary>
    public float Flexible
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the object becomes as high as its row, or as wide as its column.</summary>
    public bool Fills
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What a flexible object gets at least.</summary>
    public Vector2 Least
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the layout leaves the object where it is, like a badge in a corner.</summary>
    public bool IsIgnored
    {
        get;
        set => Set(ref field, value);
    }

    protected internal override void OnEnable() => Stage.Layouts.Changed(Object);

    protected internal override void OnDisable() => Stage.Layouts.Changed(Object);

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsWorking)
            Stage.Layouts.Changed(Object);
    }
}
