using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// Children below each other in one or more columns. Each takes the column that ends first, and stays there when
/// others grow. Where only some columns are filled, these stand in the middle.
/// </summary>
public sealed class ShelvesLayout : LayoutGroup
{
    readonly Dictionary<SceneObject, int> places = [];
    float[] ends = [0];

    public int Columns
    {
        get => ends.Length;
        set
        {
            if (value == ends.Length)
                return;

            places.Clear();
            ends = new float[value];
            Stage.Layouts.Changed(Object);
        }
    }

    /// <summary>The room between two columns.</summary>
    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    private protected override void Arrange(List<SceneObject> children, Vector2 room)
    {
        var width = (room.X - (Columns - 1) * Spacing) / Columns;
        foreach (var child in children)
            child.Width = width;
        Stack(children, (_, _, _) => { });
        var (first, last) = (Array.FindIndex(ends, IsFilled), Array.FindLastIndex(ends, IsFilled));
        var left = (Columns - 1 - first - last) * (width + Spacing) / 2;
        Stack(children, (child, column, top) => Place(child, new(left + column * (width + Spacing), top)));

        static bool IsFilled(float end) => end > 0;
    }

    private protected override Vector2 Measure(List<SceneObject> children, float width)
    {
        Stack(children, (_, _, _) => { });
        return new(0, ends.Max());
    }

    void Stack(List<SceneObject> children, Action<SceneObject, int, float> place)
    {
        Array.Clear(ends);
        foreach (var child in children)
        {
            if (!places.TryGetValue(child, out var column))
                column = ends.IndexOf(ends.Min());
            if (child.Height > 0)
                places[child] = column;
            place(child, column, ends[column]);
            ends[column] += child.Height;
        }
    }
}
