using System.Numerics;

namespace Glyphora.Engine;

/// <summary>What an object wants from the layout it stands in. Without it, it is placed as large as it is.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Its share of the room that is left along the line; 0 keeps its own size.</summary>
    public float Flexible
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether it becomes as thick as the line.</summary>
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

    /// <summary>Whether the layout passes over it, as over a badge in a corner.</summary>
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
