/*
 * Lines up children in one direction, with one code for rows and columns: Along and Across pick a
 * coordinate by direction, and Turned puts two back into a vector. Arrange first sizes the
 * children that have an enabled LayoutItem, then places all of them in order. Measure serves
 * Arrange and the preferred size alike.
 */
using System.Numerics;

namespace Glyphora.Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class RowLayout() : LineLayout(isColumn: false);

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class ColumnLayout() : LineLayout(isColumn: true);

public abstract class LineLayout(bool isColumn) : LayoutGroup
{
    /// <summary>The room between two children. If it is negative, they overlap.</summary>
    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    private protected override void Arrange(List<SceneObject> children, Vector2 room)
    {
        var shares = 0f;
        foreach (var child in children)
            shares += Item(child)?.Flexible ?? 0;

        // Flexible children count with their Least here. In a room of 500 with spacing 10, a fixed
        // child of 100 and shares of 1 and 3 without a Least, 380 is left and gives 95 and 285.
        var left = Math.Max(Along(room) - Along(Measure(children, room.X)), 0);
        foreach (var child in children)
        {
            if (Item(child) is not { } item)
                continue;

            var (length, thickness) = (Along(child.Size), Across(child.Size));
            if (item.Flexible > 0)
                length = Along(item.Least) + left * item.Flexible / shares;
            if (item.Fills)
                thickness = Across(room);
            child.Size = Turned(length, thickness);
        }

        var content = Measure(children, room.X);
        // Measure still counts flexible children at their Least; without this, the alignment would
        // shift a line that already fills the room.
        if (shares > 0)
            content = Turned(Math.Max(Along(room), Along(content)), Across(content));

        var at = Along(Begin(room, content));
        foreach (var child in children)
        {
            Place(child, Turned(at, Across(Begin(room, child.Size))));
            at += Along(child.Size) + Spacing;
        }
    }

    private protected override Vector2 Measure(List<SceneObject> children, float width)
    {
        var (length, thickness) = (Spacing * (children.Count - 1), 0f);
        foreach (var child in children)
        {
            var item = Item(child);
            length += Along(item is { Flexible: > 0 } ? item.Least : child.Size);
            // A filling child's present thickness came from Arrange; counting it would keep a
            // fitted parent from ever shrinking.
            thickness = Math.Max(thickness, Across(item is { Fills: true } ? item.Least : child.Size));
        }

        return Turned(length, thickness);
    }

    static LayoutItem? Item(SceneObject child) => child.Get<LayoutItem>() is { Enabled: true } item ? item : null;

    float Along(Vector2 size) => isColumn ? size.Y : size.X;

    float Across(Vector2 size) => isColumn ? size.X : size.Y;

    Vector2 Turned(float along, float across) => isColumn ? new(across, along) : new(along, across);
}
