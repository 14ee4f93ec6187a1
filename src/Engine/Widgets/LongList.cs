using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A list of any length that makes only the rows one can see, and fills them anew as they come into view:
/// <c>new LongList(MakeRow, (row, index) => row.Get&lt;PlayerRow&gt;()!.Show(players[index])) { RowHeight = 140 }</c>.
/// </summary>
/// <param name="makeRow">Makes a row in the given parent, as large as it is to be.</param>
/// <param name="fill">Shows in a row what belongs to that index.</param>
public sealed class LongList(Func<SceneObject, SceneObject> makeRow, Action<SceneObject, int> fill) : ScrollView
{
    readonly List<(SceneObject Row, int Index)> shown = [];
    readonly Stack<SceneObject> spare = [];
    int count;

    public required float RowHeight { get; init; }

    public float Spacing { get; init; }

    /// <summary>Left free above the first row and below the last.</summary>
    public float Padding { get; init; }

    /// <summary>More than one make a grid.</summary>
    public int Columns { get; init; } = 1;

    /// <summary>From the middle of one column to that of the next.</summary>
    public float ColumnWidth { get; init; }

    /// <summary>How many things are in the list. Setting it shows all of them anew.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            var lines = (count + Columns - 1) / Columns;
            Content.Height = 2 * Padding + Math.Max(0, lines * (RowHeight + Spacing) - Spacing);
            if (Offset > MostOffset)
                Offset = MostOffset;
            Refresh();
        }
    }

    /// <summary>Fills all visible rows anew.</summary>
    public void Refresh()
    {
        PutAside(0, 0);
        Show();
    }

    /// <summary>The row that shows this index now, if any does.</summary>
    public SceneObject? Find(int index)
    {
        foreach (var (row, its) in shown)
        {
            if (its == index)
                return row;
        }

        return null;
    }

    public void ScrollTo(int index, bool atOnce = false) =>
        ScrollTo(Top(index) + RowHeight / 2 - Object.Height / 2, atOnce);

    protected internal override void OnSizeChanged() => Show();

    private protected override void OnScrolled() => Show();

    void Show()
    {
        var step = RowHeight + Spacing;
        var first = Math.Max(0, (int)MathF.Floor((Offset - Padding) / step) * Columns);
        var end = Math.Min(count, (int)MathF.Ceiling((Offset - Padding + Object.Height) / step) * Columns);
        PutAside(first, end);
        for (var index = first; index < end; index++)
        {
            if (Find(index) != null)
                continue;

            var row = spare.TryPop(out var used) ? used : makeRow(Content);
            row.Anchor = new(0.5f, 1);
            row.Position = new Vector2(
                (index % Columns - (Columns - 1) / 2f) * ColumnWidth + (row.Pivot.X - 0.5f) * row.Width,
                -Top(index) - (1 - row.Pivot.Y) * RowHeight);
            shown.Add((row, index));
            fill(row, index);
            row.IsOn = true;
        }
    }

    /// <summary>Keeps only the rows of these indices.</summary>
    void PutAside(int first, int end)
    {
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Index >= first && shown[i].Index < end)
                continue;

            shown[i].Row.IsOn = false;
            spare.Push(shown[i].Row);
            shown.RemoveAt(i);
        }
    }

    float Top(int index) => Padding + index / Columns * (RowHeight + Spacing);
}
