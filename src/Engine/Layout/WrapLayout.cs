using System.Numerics;

namespace Glyphora.Engine;

/// <summary>Children side by side, each as wide as it is; where a row is full, the next one begins.</summary>
public sealed class WrapLayout : LayoutGroup
{
    /// <summary>The room between two children of a row, and between two rows.</summary>
    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    private protected override void Arrange(List<SceneObject> children, Vector2 room)
    {
        var top = Begin(room, Measure(children, room.X)).Y;
        for (var first = 0; first < children.Count;)
        {
            var (next, size) = Row(children, first, room.X);
            var left = Begin(room, size).X;
            for (; first < next; first++)
            {
                var child = children[first];
                Place(child, new(left, top + (size.Y - child.Height) / 2));
                left += child.Width + Spacing.X;
            }

            top += size.Y + Spacing.Y;
        }
    }

    private protected override Vector2 Measure(List<SceneObject> children, float width)
    {
        var whole = new Vector2(0, -Spacing.Y);
        for (var first = 0; first < children.Count;)
        {
            (first, var size) = Row(children, first, width);
            whole = new(Math.Max(whole.X, size.X), whole.Y + Spacing.Y + size.Y);
        }

        return whole;
    }

    /// <returns>The first child of the next row, and how large this one is.</returns>
    (int Next, Vector2 Size) Row(List<SceneObject> children, int first, float room)
    {
        const float rounding = 0.01f;
        var size = children[first].Size;
        var next = first + 1;
        for (; next < children.Count; next++)
        {
            var child = children[next].Size;
            if (size.X + Spacing.X + child.X > room + rounding)
                break;
            size = new(size.X + Spacing.X + child.X, Math.Max(size.Y, child.Y));
        }

        return (next, size);
    }
}
