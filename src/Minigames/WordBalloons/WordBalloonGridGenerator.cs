namespace Glyphora.Minigames.WordBalloon;

/// <summary>The letter on a balloon: its word, and its place in that word.</summary>
public sealed record BalloonLetter(string Word, int Index)
{
    public char Letter => Word[Index];
}

/// <param name="Columns">From left to right, each from the top down and without gaps.</param>
/// <param name="RequiredWords">
/// The words in the order in which they were placed. From the last to the first, all can be popped.
/// </param>
public sealed record WordBalloonLevelData(
    string Category, IReadOnlyList<IReadOnlyList<BalloonLetter>> Columns, IReadOnlyList<string> RequiredWords);

/// <summary>
/// Packs words into columns that hang from the top. A word stands in one column or lies in one row, and pushes aside
/// what is in its way. Popping the last word therefore leaves the grid as it was before that word came.
/// </summary>
public static class WordBalloonGridGenerator
{
    public const int MAXIMUM_GRID_WIDTH = 9, MAXIMUM_GRID_HEIGHT = 11;

    const float Centre = 4;

    /// <summary>A place where a word may go: neighbouring columns to lie across, or one to stand in.</summary>
    sealed record WordBalloonGridSurface(int Row, int FirstColumn, int Width, bool IsUpright)
    {
        public int Room => IsUpright ? MAXIMUM_GRID_HEIGHT - Row : Width;

        public float Weight => MathF.Round(
            Enumerable.Range(FirstColumn, Width).Sum(column => RowWeight(Row) / 9 * ColumnWeight(column)));
    }

    /// <returns>Null when a word finds no place.</returns>
    public static WordBalloonLevelData? Generate(string category, IReadOnlyList<string> words)
    {
        var grid = Enumerable.Range(0, MAXIMUM_GRID_WIDTH).Select(_ => new List<BalloonLetter>()).ToList();
        foreach (var word in words)
        {
            List<WordBalloonGridSurface> fitting =
                [.. Lying(grid).Concat(Upright(grid)).Where(surface => surface.Room >= word.Length)];
            if (fitting.Count == 0)
                return null;

            var surface = fitting[Roll(fitting.Select(one => one.Weight))];
            var letters = word.Select((_, index) => new BalloonLetter(word, index));
            if (surface.IsUpright)
                Stand(grid, surface, letters);
            else
                Lay(grid, surface, [.. letters]);
        }

        return new(category, [.. grid.Where(column => column.Count > 0)], words);
    }

    /// <summary>
    /// How likely a word goes to a column. The middle is preferred, and the edges are nearly left out.
    /// </summary>
    static float ColumnWeight(int column) => 0.05f + 0.95f * (1 - MathF.Pow((Centre - column) / Centre, 2));

    /// <summary>How likely a word goes to a row. The top is preferred by far.</summary>
    static float RowWeight(int row) => 100 * (1 - MathF.Sqrt(1 - MathF.Pow(row / 10f - 1, 2)));

    /// <returns>The index of one weight, drawn by chance; 0 when nothing has any weight.</returns>
    static int Roll(IEnumerable<float> weights)
    {
        var set = new RandomSet();
        foreach (var (index, weight) in weights.Index())
            set.Add(index, weight);
        return set.Roll();
    }

    static IEnumerable<WordBalloonGridSurface> Lying(List<List<BalloonLetter>> grid)
    {
        for (var row = 0; row < MAXIMUM_GRID_HEIGHT; row++)
        {
            for (int column = 0, first = 0; column <= grid.Count; column++)
            {
                if (column < grid.Count && grid[column].Count >= row && grid[column].Count < MAXIMUM_GRID_HEIGHT)
                    continue;

                if (column > first)
                    yield return new(row, first, column - first, IsUpright: false);
                first = column + 1;
            }
        }
    }

    /// <summary>
    /// The places where a word can stand: below every column and, while there is an empty one, at the top of each
    /// column, which then moves aside.
    /// </summary>
    static IEnumerable<WordBalloonGridSurface> Upright(List<List<BalloonLetter>> grid) =>
        from row in Enumerable.Range(0, MAXIMUM_GRID_HEIGHT)
        from column in Enumerable.Range(0, grid.Count)
        where row == 0 ? grid.Exists(letters => letters.Count == 0) : grid[column].Count == row
        select new WordBalloonGridSurface(row, column, Width: 1, IsUpright: true);

    static void Stand(List<List<BalloonLetter>> grid, WordBalloonGridSurface surface, IEnumerable<BalloonLetter> word)
    {
        var column = surface.FirstColumn;
        if (surface.Row == 0)
        {
            var toRight = grid.FindIndex(column, letters => letters.Count == 0);
            grid.RemoveAt(toRight >= 0 ? toRight : grid.FindLastIndex(column, letters => letters.Count == 0));
            grid.Insert(column, []);
        }

        grid[column].AddRange(word);
    }

    static void Lay(List<List<BalloonLetter>> grid, WordBalloonGridSurface surface, List<BalloonLetter> word)
    {
        var start = surface.FirstColumn + Roll(Enumerable.Range(surface.FirstColumn, surface.Width - word.Count)
            .Select(column => MathF.Round(100 * ColumnWeight(column))));
        foreach (var letter in word)
            grid[start + letter.Index].Insert(surface.Row, letter);
    }
}
