using System.Numerics;

namespace Glyphora.Client.Board;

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
    const float LargestCell = 150;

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
        CellsAcross = longest.Sum();

        var across = gap * (CellsAcross - Columns) + CellsAcross + ColumnGap * (Columns - 1);
        var down = Columns == 1 ? gap * (Rows - 1) + Rows + SingleMargin : gap * (Rows + 1) + Rows;
        var byWidth = room.X / Math.Max(across, 1);
        var byHeight = room.Y / down;
        HasLongLine = Columns == 1 && byWidth < byHeight;
        CellSize = Math.Min(Math.Min(byWidth, byHeight), LargestCell);

        Size = new(room.X, down * CellSize);
        columnWidths = [.. longest.Select(LineWidth)];
        StartFirstColX = (room.X - across * CellSize) / 2;
        Cells = new(across * CellSize, (Rows + gap * (Rows - 1)) * CellSize);
    }

    public int Columns { get; }

    public int Rows { get; }

    /// <summary>How many cells the longest words of all columns have together.</summary>
    public int CellsAcross { get; }

    public float CellSize { get; }

    /// <summary>The board has one column, and its longest word says how large the cells are.</summary>
    public bool HasLongLine { get; }

    /// <summary>From the left edge to the first column.</summary>
    public float StartFirstColX { get; }

    /// <summary>The room that it takes: as wide as it may be, and as high as its rows.</summary>
    public Vector2 Size { get; }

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
            : -Size.X / 2 + StartFirstColX + columnWidths.Take(column).Sum(width => width + ColumnGap * CellSize);
        return new(x, -Cells.Y / 2 + rowsBelow * CellSize * (1 + gap));
    }
}
