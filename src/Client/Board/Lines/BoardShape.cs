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
        Columns = lengths.Count switch { < 5 => 1, <= 10 => 2, _ => 3 };
        Rows = (lengths.Count + Columns - 1) / Columns;

        // The last word of a column is its longest.
        int[] longest = [.. Enumerable.Range(1, Columns).Select(column =>
            lengths.Count == 0 ? 0 : lengths[Math.Min(column * Rows, lengths.Count) - 1])];
        var down = Columns == 1 ? gap * (Rows - 1) + Rows + SingleMargin : gap * (Rows + 1) + Rows;
        CellSize = Math.Min(Math.Min(room.X / Math.Max(Across(longest), 1), room.Y / down), LargestCell);
        columnWidths = [.. longest.Select(LineWidth)];
        Cells = new(Across(longest) * CellSize, (Rows + gap * (Rows - 1)) * CellSize);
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
