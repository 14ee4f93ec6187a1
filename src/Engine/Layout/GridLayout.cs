using System.Numerics;

namespace Glyphora.Engine;

/// <summary>Children of one size in rows, from the upper left on.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell
    {
        get;
        set => Set(ref field, value);
    } = new(100);

    /// <summary>The room between two children. If it is negative, they overlap.</summary>
    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How many children stand in a row; 0 means as many as there is room for.</summary>
    public int Columns
    {
        get;
        set => Set(ref field, value);
    }

    private protected override void Arrange(List<SceneObject> children, Vector2 room)
    {
        var inRow = ColumnsFor(children.Count, room.X);
        var begin = Begin(room, Measure(children, room.X));
        for (var i = 0; i < children.Count; i++)
        {
            children[i].Size = Cell;
            Place(children[i], begin + new Vector2(i % inRow, i / inRow) * (Cell + Spacing));
        }
    }

    private protected override Vector2 Measure(List<SceneObject> children, float width)
    {
        var inRow = ColumnsFor(children.Count, width);
        var rows = (children.Count + inRow - 1) / inRow;
        return new Vector2(inRow, rows) * (Cell + Spacing) - Spacing;
    }

    int ColumnsFor(int count, float width)
    {
        var step = Cell.X + Spacing.X;
        var most = Columns > 0 ? Columns
            : step <= 0 || float.IsInfinity(width) ? count
            : (int)((width + Spacing.X + 0.01f) / step);
        return Math.Clamp(most, 1, Math.Max(count, 1));
    }
}
