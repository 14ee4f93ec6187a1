namespace Glyphora.Client;

/// <summary>A word on the grid: where its first letter is and which way it runs.</summary>
public readonly record struct PlacedWord(string Word, int X, int Y, bool Down)
{
    public (int X, int Y) PlaceOf(int letter) => Down ? (X, Y + letter) : (X + letter, Y);
    public PlacedWord Move(int x, int y) => this with { X = X + x, Y = Y + y };
    public PlacedWord Transpose() => new(Word, Y, X, !Down);
}

/// <summary>
/// A crossword that is built word by word. It may grow in any direction, but never beyond its largest size. Words cross
/// at shared letters and otherwise keep a free cell between them.
/// </summary>
public sealed class Crossword
{
    // The first word starts in the middle, and the others may lie on any side of it. The margin allows for looking at
    // the cells around a word.
    const int Margin = 7;
    const char Empty = ' ';

    /// <summary>A letter at which a word in the given direction may cross.</summary>
    readonly record struct Crosspoint(int X, int Y, char Letter, bool Down);

    readonly Random dice;
    readonly int maxWidth;
    readonly int maxHeight;
    readonly char[,] board;
    readonly bool[,] isClosed;
    readonly List<Crosspoint> crosspoints = [];
    readonly List<PlacedWord> words = [];

    // The upper left corner of the smallest rectangle around all letters.
    int left;
    int top;

    public Crossword(int maxWidth, int maxHeight, Random dice)
    {
        this.dice = dice;
        this.maxWidth = maxWidth;
        this.maxHeight = maxHeight;
        board = new char[2 * maxWidth + Margin, 2 * maxHeight + Margin];
        isClosed = new bool[board.GetLength(0), board.GetLength(1)];
        for (var x = 0; x < board.GetLength(0); x++)
        {
            for (var y = 0; y < board.GetLength(1); y++)
                board[x, y] = Empty;
        }

        left = board.GetLength(0) / 2;
        top = board.GetLength(1) / 2;
    }

    public int Width { get; private set; } = 1;
    public int Height { get; private set; } = 1;

    public bool HasAvailableCrosspoints => words.Count == 0 || crosspoints.Count > 0;

    /// <summary>The words, with positions counted from the top left letter.</summary>
    public IEnumerable<PlacedWord> Words => words.Select(word => word.Move(-left, -top));

    /// <summary>
    /// Places the word so that it crosses another at a random fitting letter; false when there is none.
    /// </summary>
    public bool AddWord(string word)
    {
        if (words.Count == 0)
        {
            Place(new PlacedWord(word, left, top, dice.Next(2) == 1));
            return true;
        }

        List<PlacedWord> fitting = [.. Crossings(word).Where(Fits)];
        if (fitting.Count == 0)
            return false;

        Place(fitting[dice.Next(fitting.Count)]);
        return true;
    }

    public override string ToString() => string.Join('\n', Enumerable.Range(0, Height)
        .Select(y => string.Concat(Enumerable.Range(0, Width).Select(x => board[left + x, top + y]))));

    /// <summary>All places where the word would share a letter with a word of the board.</summary>
    IEnumerable<PlacedWord> Crossings(string word)
    {
        foreach (var cross in crosspoints)
        {
            for (var i = 0; i < word.Length; i++)
            {
                if (word[i] == cross.Letter)
                {
                    yield return cross.Down
                        ? new(word, cross.X, cross.Y - i, true)
                        : new(word, cross.X - i, cross.Y, false);
                }
            }
        }
    }

    bool Fits(PlacedWord placed)
    {
        for (var i = 0; i < placed.Word.Length; i++)
        {
            var (x, y) = placed.PlaceOf(i);
            if (!IsOpen(x, y))
                return false;
            if (board[x, y] != Empty && board[x, y] != placed.Word[i])
                return false;
            if (board[x, y] == Empty && (placed.Down
                ? IsLetter(x - 1, y) || IsLetter(x + 1, y)
                : IsLetter(x, y - 1) || IsLetter(x, y + 1)))
                return false;
        }

        var before = placed.PlaceOf(-1);
        var after = placed.PlaceOf(placed.Word.Length);
        return !IsLetter(before.X, before.Y) && IsOpen(after.X, after.Y) && !IsLetter(after.X, after.Y);
    }

    void Place(PlacedWord placed)
    {
        var crossings = new List<(int X, int Y)>();
        for (var i = 0; i < placed.Word.Length; i++)
        {
            var (x, y) = placed.PlaceOf(i);
            if (board[x, y] != Empty)
                crossings.Add((x, y));
            board[x, y] = placed.Word[i];
            Enclose(x, y);
        }

        Close(placed.PlaceOf(-1));
        Close(placed.PlaceOf(placed.Word.Length));
        foreach (var (x, y) in crossings)
            CloseAround(x, y);

        for (var i = 0; i < placed.Word.Length; i++)
        {
            var (x, y) = placed.PlaceOf(i);
            if (!isClosed[x, y])
                crosspoints.Add(new Crosspoint(x, y, placed.Word[i], !placed.Down));
        }

        words.Add(placed);
    }

    /// <summary>Closes the cells around a crossing, so that no other word comes close to it.</summary>
    void CloseAround(int x, int y)
    {
        Close((x, y));
        foreach (var (cornerX, cornerY) in new[] { (x - 1, y - 1), (x + 1, y - 1), (x - 1, y + 1), (x + 1, y + 1) })
        {
            if (IsLetterCorner(cornerX, cornerY))
                Close((cornerX, cornerY));
        }

        foreach (var besideY in new[] { y - 1, y + 1 })
        {
            if (IsClosed(x - 1, besideY) && IsClosed(x + 1, besideY))
                Close((x, besideY));
        }

        foreach (var besideX in new[] { x + 1, x - 1 })
        {
            if (IsClosed(besideX, y - 1) && IsClosed(besideX, y + 1))
                Close((besideX, y));
        }
    }

    void Close((int X, int Y) cell)
    {
        if (!IsOnBoard(cell.X, cell.Y))
            return;
        isClosed[cell.X, cell.Y] = true;
        crosspoints.RemoveAll(cross => cross.X == cell.X && cross.Y == cell.Y);
    }

    void Enclose(int x, int y)
    {
        Width = Math.Max(left + Width, x + 1) - Math.Min(left, x);
        Height = Math.Max(top + Height, y + 1) - Math.Min(top, y);
        left = Math.Min(left, x);
        top = Math.Min(top, y);
    }

    /// <summary>Whether a letter may stand here without making the crossword too large.</summary>
    bool IsOpen(int x, int y) =>
        x >= left + Width - maxWidth && x < left + maxWidth &&
        y >= top + Height - maxHeight && y < top + maxHeight &&
        IsOnBoard(x, y) && !isClosed[x, y];

    bool IsOnBoard(int x, int y) => x >= 0 && y >= 0 && x < board.GetLength(0) && y < board.GetLength(1);
    bool IsLetter(int x, int y) => IsOnBoard(x, y) && board[x, y] != Empty;
    bool IsClosed(int x, int y) => IsOnBoard(x, y) && isClosed[x, y];

    bool IsLetterCorner(int x, int y) =>
        (IsLetter(x, y - 1) || IsLetter(x, y + 1)) && (IsLetter(x - 1, y) || IsLetter(x + 1, y));
}
