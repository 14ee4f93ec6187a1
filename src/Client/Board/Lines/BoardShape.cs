using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Where the words of a board stand, how large its cells are, and the room they take. All is measured from the middle
/// of that room; y points up.
/// </summary>
public sealed class BoardShape
{
    /// <summary>Between two columns, in cells.</summary>
    const float ColumnGap = 0.4f;

    /// <summary>Room above and below a single column, both together, in cells.</summary>
    const float SingleMargin = 0.8f;

    /// <summary>A board of a few short words would look like a poster.</summary>
    public const float LargestCell = 150;

    readonly float gap;
    readonly float[] columnWidths;

    /// <param name="lengths">Of the words, the shortest first.</param>
    /// <param name="room">The most that the board may take.</param>
    /// <param name="gap">Between two cells, as a part of a cell.</param>
    public BoardShape(IReadOnlyList<int> lengths, Vector2 room, float gap)
    {
        this.gap = gap;
        Columns = lengths.Count < 5 ? 1 : lengths.Count <= 10 ? 2 : 3;
        Rows = (lengths.Count + Columns - 1) / Columns;

        // The last word of a column is its longest.
        var longest = Enumerable.Range(1, Columns)
            .Select(column => lengths.Count == 0 ? 0 : lengths[Math.Min(column * Rows, lengths.Count) - 1]).ToArray();
        var cellsAcross = longest.Sum();
        var across = gap * (cellsAcross - Columns) + cellsAcross + ColumnGap * (Columns - 1);
        var down = Columns == 1 ? gap * (Rows - 1) + Rows + SingleMargin : gap * (Rows + 1) + Rows;
        var byWidth = room.X / Math.Max(across, 1);
        var byHeight = room.Y / down;
        CellSize = Math.Min(Math.Min(byWidth, byHeight), LargestCell);

        columnWidths = [.. longest.Select(LineWidth)];
        Cells = new(across * CellSize, (Rows + gap * (Rows - 1)) * CellSize);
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
}
