using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// The content of a popup, from top to bottom. Every call adds one thing and says what it is for. Its size, colours and
/// distances are set here and by the theme.
/// </summary>
public class Flow
{
    public const float Gap = 28;

    public Flow(SceneObject place, bool isColumn, float gap = Gap)
    {
        Place = place;
        IsColumn = isColumn;
        LineLayout layout = isColumn ? new ColumnLayout() : new RowLayout();
        layout.Spacing = gap;
        Layout = place.Add(layout);
    }

    /// <summary>The object that contains everything.</summary>
    public SceneObject Place { get; }

    public bool IsColumn { get; }

    public LineLayout Layout { get; }

    /// <summary>Adds any object. Add its components before it becomes active.</summary>
    /// <param name="width">0 is as wide as the column; in a row, as wide as what it shows.</param>
    /// <param name="height">0 is as high as what it shows.</param>
    public SceneObject Put(string name, float width, float height)
    {
        var thing = new SceneObject(name, Place) { Size = new(width, height) };
        if (IsColumn && width == 0)
            thing.Add(new LayoutItem { Fills = true });
        if (height == 0 || !IsColumn && width == 0)
            thing.Add(new Fit { Width = !IsColumn && width == 0, Height = height == 0 });
        return thing;
    }

    /// <summary>Adds an object as wide as the column, for content without a height of its own.</summary>
    /// <param name="height">0 takes all the room that is left.</param>
    public SceneObject Room(string name, float height = 0)
    {
        var room = Put(name, 0, Math.Max(height, 1));
        if (height == 0)
            room.Get<LayoutItem>()!.Flexible = 1;
        return room;
    }
}

/// <summary>Adds rows, columns and other groups to a popup.</summary>
public static class Flows
{
    /// <summary>Adds things side by side.</summary>
    public static T Row<T>(this T flow, Action<Flow> content, float gap = Flow.Gap, float height = 0) where T : Flow
    {
        content(new(flow.Put("Row", 0, height), isColumn: false, gap));
        return flow;
    }

    /// <summary>Adds things below each other, within a row or as a group that is hidden together.</summary>
    public static T Column<T>(this T flow, Action<Flow> content, float gap = Flow.Gap, float width = 0) where T : Flow
    {
        content(new(flow.Put("Column", width, 0), isColumn: true, gap));
        return flow;
    }

    /// <summary>Adds one of several groups of which the popup shows one at a time.</summary>
    public static T Face<T>(this T flow, out SceneObject face, Action<Flow> content) where T : Flow
    {
        var column = new Flow(face = flow.Put("Face", 0, 0), isColumn: true);
        face.Width = flow.Place.Width; // its buttons take their size from it, before any layout
        content(column);
        return flow;
    }

    /// <summary>Shows one face of a popup. A double click that leads there doesn't press what both have.</summary>
    public static void TurnTo(this IEnumerable<SceneObject> faces, SceneObject face)
    {
        Stage.Current.Input.HearOnce();
        foreach (var each in faces)
            each.IsOn = each == face;
    }

    /// <summary>Adds a grid for things of equal size.</summary>
    public static T Grid<T>(this T flow, out SceneObject grid, int columns, Vector2 cell, float gap = Flow.Gap)
        where T : Flow
    {
        grid = flow.Put("Grid", 0, 0);
        grid.Add(new GridLayout { Columns = columns, Cell = cell, Spacing = new(gap) });
        return flow;
    }

    /// <summary>Adds room between two groups, besides the usual gap.</summary>
    public static T Space<T>(this T flow, float length = Flow.Gap) where T : Flow
    {
        flow.Put("Space", flow.IsColumn ? 1 : length, flow.IsColumn ? length : 1);
        return flow;
    }

    /// <summary>Moves everything that follows in this row to its end.</summary>
    public static T Spread<T>(this T flow) where T : Flow
    {
        new SceneObject("Spread", flow.Place).Add(new LayoutItem { Flexible = 1 });
        return flow;
    }

    /// <summary>Adds something that only this popup has.</summary>
    public static T Own<T>(this T flow, string name, Vector2 size, Action<SceneObject> furnish) where T : Flow
    {
        furnish(flow.Put(name, size.X, size.Y));
        return flow;
    }
}
