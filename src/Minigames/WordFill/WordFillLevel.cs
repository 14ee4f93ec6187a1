namespace Glyphora.Minigames.WordFill;

/// <summary>A letter that knows its word. So a board can be turned, and the way of each word is still known.</summary>
public sealed record WordLetter(string Word, int Index)
{
    public char Letter => Word[Index];
}

/// <summary>A rectangle of letters, row by row from the top. A cell without a letter is null.</summary>
public class WFLShape(int width, int height)
{
    public int Width { get; private set; } = width;

    public int Height { get; private set; } = height;

    public WordLetter?[] Grid { get; private set; } = new WordLetter?[width * height];

    /// <param name="how">"h" and "v" mirror it, "r" turns it clockwise; any other does nothing.</param>
    public void Transform(char how)
    {
        var old = Grid;
        var w = Width;
        var h = Height;
        if (how == 'r')
            (Width, Height) = (h, w);
        Grid = new WordLetter?[old.Length];
        for (var cell = 0; cell < old.Length; cell++)
        {
            var (x, y) = (cell % w, cell / w);
            (x, y) = how switch { 'h' => (w - 1 - x, y), 'v' => (x, h - 1 - y), 'r' => (h - 1 - y, x), _ => (x, y) };
            Grid[y * Width + x] = old[cell];
        }
    }
}

/// <summary>A board that the words of one theme fill completely.</summary>
public sealed class WordFillLevel(int size) : WFLShape(size is 6 or 9 or 12 ? 3 : 4, RowsOf(size))
{
    readonly List<string> answers = [];

    public IReadOnlyList<string> Answers => answers;

    /// <summary>The cells of an answer, from its first letter to its last.</summary>
    public int[] PathOf(string answer) =>
        [.. Enumerable.Range(0, answer.Length).Select(index => Array.IndexOf(Grid, new(answer, index)))];

    /// <summary>
    /// Lays a shape onto the board. Its first letter, in the order of reading, comes onto the first empty cell.
    /// </summary>
    public void AddShape(WFLShape shape, string word)
    {
        var corner = Array.IndexOf(Grid, null) - Array.FindIndex(shape.Grid, cell => cell != null);
        for (var cell = 0; cell < shape.Grid.Length; cell++)
        {
            if (shape.Grid[cell] is { } letter)
                Grid[corner + cell / shape.Width * Width + cell % shape.Width] = letter;
        }

        answers.Add(word);
    }

    public void Write(string word, IReadOnlyList<int> cells)
    {
        foreach (var (index, cell) in cells.Index())
            Grid[cell] = new(word, index);
        answers.Add(word);
    }

    public bool AreAdjacent(int one, int other) =>
        Math.Abs(one % Width - other % Width) + Math.Abs(one / Width - other / Width) == 1;

    static int RowsOf(int size) => size switch { 6 => 2, 9 => 3, 12 or 16 => 4, _ => 5 };
}
