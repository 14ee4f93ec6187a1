using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Works out where the words of a board stand, how large its cells are, and how much room they take. Positions are
/// measured from the middle of the board; y points up.
/// </summary>
public sealed class BoardShape
{
    /// <summary>The gap between two columns, in cells.</summary>
    const float ColumnGap = 0.4f;

    /// <summary>
    /// A third column is used only where it makes the cells larger by this factor, as in a wide window.
    /// </summary>
    const float WorthThird = 1.1f;

    /// <summary>The room above and below a single column, added together, in cells.</summary>
    const float SingleMargin = 0.8f;

    /// <summary>The largest size of a cell. Without a limit, a few short words would fill the screen.</summary>
    public const float LargestCell = 150;

    readonly float gap;
    readonly float[] columnWidths;

    /// <param name="lengths">The lengths of the words, the shortest first.</param>
    /// <param name="room">The most that the board may take.</param>
    /// <param name="gap">The gap between two cells, as a fraction of a cell.</param>
    public BoardShape(IReadOnlyList<int> lengths, Vector2 room, float gap)
    {
        this.gap = gap;
        var columns = lengths.Count < 5 ? 1 : 2;
        if (lengths.Count > 10 && CellIn(3) > WorthThird * CellIn(2))
            columns = 3;

        var longest = LongestIn(columns);
        Columns = columns;
        Rows = RowsIn(columns);
        CellSize = Math.Min(CellIn(columns), LargestCell);
        columnWidths = [.. longest.Select(LineWidth)];
        Cells = new(Across(longest) * CellSize, (Rows + gap * (Rows - 1)) * CellSize);

        int RowsIn(int columns) => (lengths.Count + columns - 1) / columns;

        // The last word of a column is its longest.
        int[] LongestIn(int columns) => [.. Enumerable.Range(1, columns).Select(column =>
            lengths.Count == 0 ? 0 : lengths[Math.Min(column * RowsIn(columns), lengths.Count) - 1])];

        float CellIn(int columns)
        {
            var rows = RowsIn(columns);
            var down = columns == 1 ? gap * (rows - 1) + rows + SingleMargin : gap * (rows + 1) + rows;
            return Math.Min(room.X / Math.Max(Across(LongestIn(columns)), 1), room.Y / down);
        }
    }

    public int Columns { get; }

    public int Rows { get; }

    public float CellSize { get; }

    /// <summary>The rectangle around all cells, without any margin.</summary>
    public Vector2 Cells { get; }

    public float LineWidth(int letters) => CellSize * (letters + Math.Max(letters - 1, 0) * gap);

    /// <summary>The lower left corner of a word.</summary>
    public Vector2 PlaceOf(int line, int letters)
    {
        var column = line / Rows;
        var rowsBelow = Rows * (column + 1) - line - 1;
        var x = Columns == 1
            ? -LineWidth(letters) / 2
            : -Cells.X / 2 + columnWidths.Take(column).Sum(width => width + ColumnGap * CellSize);
        return new(x, -Cells.Y / 2 + rowsBelow * CellSize * (1 + gap));
    }

    float Across(int[] longest) =>
        gap * (longest.Sum() - longest.Length) + longest.Sum() + ColumnGap * (longest.Length - 1);
}
