using System.Numerics;

namespace Glyphora.Engine;

/// <summary>Room between an object's edge and its content.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Vector2 Sum => new(Left + Right, Top + Bottom);

    public static implicit operator Edges(float all) => new(all, all, all, all);
}

/// <summary>
/// Puts an object's active children in order. Switched off, it leaves them where they are, and they can be moved
/// freely. With a <see cref="Fit"/> beside it the object grows with its children.
/// </summary>
public abstract class LayoutGroup : Component, ILayout, IPreferredSize
{
    readonly List<SceneObject> items = [];

    public Edges Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the children lie in the room that is left: (0, 1) is the upper left corner.</summary>
    public Vector2 Alignment
    {
        get;
        set => Set(ref field, value);
    } = new(0.5f);

    public void Arrange()
    {
        if (Gather().Count > 0)
            Arrange(items, Object.Size - Padding.Sum);
    }

    public Vector2 PreferredSize(float width) => Gather().Count == 0
        ? Padding.Sum
        : Measure(items, width - Padding.Sum.X) + Padding.Sum;

    protected internal override void OnEnable() => Stage.Layouts.Changed(Object);

    private protected abstract void Arrange(List<SceneObject> children, Vector2 room);

    private protected abstract Vector2 Measure(List<SceneObject> children, float width);

    /// <param name="at">
    /// The child's upper left corner, measured from the upper left corner of the room inside the padding; y points
    /// down.
    /// </param>
    private protected void Place(SceneObject child, Vector2 at)
    {
        var size = Object.Size;
        var corner = new Vector2(-Object.Pivot.X * size.X, (1 - Object.Pivot.Y) * size.Y);
        child.LocalPosition = corner + new Vector2(
            Padding.Left + at.X + child.Pivot.X * child.Width,
            -Padding.Top - at.Y - (1 - child.Pivot.Y) * child.Height);
    }

    /// <summary>Where content begins so that it is aligned; y points down.</summary>
    private protected Vector2 Begin(Vector2 room, Vector2 content) =>
        (room - content) * new Vector2(Alignment.X, 1 - Alignment.Y);

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        if (IsWorking)
            Stage.Layouts.Changed(Object);
    }

    List<SceneObject> Gather()
    {
        items.Clear();
        for (var i = 0; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (child.IsOn && !child.IsDestroyed && child.Get<LayoutItem>() is not { IsIgnored: true, Enabled: true })
                items.Add(child);
        }

        return items;
    }
}
