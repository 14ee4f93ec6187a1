using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

public enum SnakeGridSpaceType
{
    Blank,
    Obstacle,
    WordBlockadeValid,
    WordBlockadeInvalid,
    FoodSpace,
    FinishLine,
    WordBlockadeValidFTUX,
    WordBlockadeInvalidFTUX,
    BlankFtuxMessage,
}

/// <summary>The path from one checkpoint to the next, in rows of four cells. Each word row is a level.</summary>
/// <param name="parsedWordData">Each entry has the right word, and then a wrong one for each column.</param>
public sealed class LevelData(IReadOnlyList<string[]> parsedWordData)
{
    public const int Columns = 4;

    readonly List<SnakeGridSpaceType[]> rows = [];
    readonly Dictionary<int, int> currentWordRowIndexDict = [];
    readonly RandomSet randomSet = new();

    public IReadOnlyList<SnakeGridSpaceType[]> Rows => rows;

    public bool IsWordRow(int row) => currentWordRowIndexDict.ContainsKey(row);

    public string GetWordForRowColumnIndex(int row, int column) => parsedWordData[currentWordRowIndexDict[row]][column];

    public void GenerateLevelData(int sections, bool isTutorial)
    {
        rows.Clear();
        currentWordRowIndexDict.Clear();
        3.Times(AppendBlankRow);
        for (var section = 0; section < sections; section++)
            AppendWordRowSection(isTutorial && section == 0);
        rows.Add(Filled(FinishLine));
    }

    static SnakeGridSpaceType[] Filled(SnakeGridSpaceType type) => [.. Enumerable.Repeat(type, Columns)];

    static int Roll(int lowest, int highest) => RandomSet.SingleInRange(lowest, highest);

    void AppendBlankRow() => rows.Add(Filled(Blank));

    /// <summary>
    /// Adds rows with obstacles and apples, and a row of words behind them. The first row and the one before the words
    /// stay free.
    /// </summary>
    void AppendWordRowSection(bool isTutorial)
    {
        var first = rows.Count;
        var length = Roll(7, 14);
        length.Times(AppendBlankRow);

        var bag = new RandomSet();
        bag.AddIntRange(first + 1, first + length - 1);
        var drawn = bag.Stream(length < 10 ? 1 : 3);
        var inner = Enumerable.Range(first + 1, length - 2).ToList();
        foreach (var row in inner.Where(drawn.Contains))
            AppendBlockerRow(row);

        var free = inner.Except(drawn).ToList();
        free.Shuffle();
        foreach (var row in free.Take(Roll(0, 2)))
            rows[row][Roll(0, Columns - 1)] = FoodSpace;

        AppendWordRow(isTutorial);
        if (!isTutorial)
            return;

        AppendBlankRow();
        rows[^1][1] = BlankFtuxMessage;
    }

    /// <summary>
    /// Puts obstacles into a row, with a gap between them. If the row before has obstacles, new ones stand only behind
    /// those.
    /// </summary>
    void AppendBlockerRow(int row)
    {
        var cells = rows[row];
        var before = rows[row - 1];
        var goesOn = before.Contains(Obstacle);
        for (var column = 0; column < Columns; column++)
        {
            if (goesOn ? before[column] == Obstacle && Roll(0, 4) >= 1 : Roll(0, 5) >= 2)
                cells[column] = Obstacle;
        }

        if (!cells.Contains(Blank))
            cells[Roll(0, Columns - 1)] = Blank;
    }

    void AppendWordRow(bool isTutorial)
    {
        if (randomSet.Count == 0)
        {
            randomSet.Clear();
            randomSet.AddIntRange(0, parsedWordData.Count - 1);
        }

        currentWordRowIndexDict[rows.Count] = randomSet.Roll();
        rows.Add(Filled(isTutorial ? WordBlockadeInvalidFTUX : WordBlockadeInvalid));
        rows[^1][Roll(0, Columns - 1)] = isTutorial ? WordBlockadeValidFTUX : WordBlockadeValid;
    }
}
