namespace Glyphora.Client.Features.WordBingo;

/// <summary>The rules of a card. Its cells are counted row by row, and the one in the middle is free.</summary>
public static class BingoCard
{
    public const int CardSize = 5, Cells = CardSize * CardSize, Centre = Cells / 2;
    public const int AvailableBalls = 75, Free = 0;

    const int PerColumn = AvailableBalls / CardSize;

    /// <summary>The cells of the twelve lines: columns, rows, and the two diagonals.</summary>
    public static IReadOnlyList<int[]> Combinations { get; } =
    [
        .. Steps(0, 1).Select(column => Steps(column, CardSize)),
        .. Steps(0, CardSize).Select(row => Steps(row, 1)),
        Steps(0, CardSize + 1),
        Steps(Cells - CardSize, 1 - CardSize),
    ];

    public static int ColumnOf(int number) => (number - 1) / PerColumn;

    /// <summary>Makes a new card. Each column has its own fifteen numbers.</summary>
    public static int[] Deal()
    {
        var card = new int[Cells];
        for (var column = 0; column < CardSize; column++)
        {
            var bag = new RandomSet();
            bag.AddIntRange(column * PerColumn + 1, (column + 1) * PerColumn);
            foreach (var cell in Combinations[column])
                card[cell] = bag.Roll();
        }

        card[Centre] = Free;
        return card;
    }

    /// <summary>Whether a card has the right numbers in the right columns.</summary>
    public static bool IsSound(int[] card) => card.Length == Cells && card.Distinct().Count() == Cells &&
        card.Index().All(cell => cell.Index == Centre
            ? cell.Item == Free
            : cell.Item > 0 && ColumnOf(cell.Item) == cell.Index % CardSize);

    public static List<int> NumbersOf(int[] card, int[] line) =>
        [.. line.Select(cell => card[cell]).Where(number => number != Free)];

    /// <summary>The numbers of the first complete line, or null.</summary>
    public static List<int>? CompletedLine(int[] card, ICollection<int> called) =>
        Combinations.Select(line => NumbersOf(card, line)).FirstOrDefault(line => line.TrueForAll(called.Contains));

    static int[] Steps(int first, int step) => [.. Enumerable.Range(0, CardSize).Select(i => first + i * step)];
}
