namespace Glyphora.Client;

/// <summary>
/// Something that lies on a word of the board. That word takes it along; every other answer pushes it a cell further,
/// and past the word's end it is lost. Its owner passes on the turns that it hears of, and stores the place.
/// </summary>
public sealed class LinePickup
{
    readonly WordRegion board;

    LinePickup(WordRegion board, int lineIndex, int cellIndex, Graphic picture)
    {
        (this.board, LineIndex, CellIndex, Line) = (board, lineIndex, cellIndex, board.Lines[lineIndex]);
        Figure = GenericMovingObject.On(Line, Cell, picture);
    }

    /// <summary>The word was found. Count it now: it is only setting out on its flight.</summary>
    public event Action? Collected;

    /// <summary>It lies on another cell now.</summary>
    public event Action? Moved;

    public event Action? Lost;

    /// <summary>Its flight has ended. A player who leaves the level early never gets here.</summary>
    public event Action? Arrived;

    /// <summary>Where it flies when it is collected. Without a goal, to the round button of the events.</summary>
    public Func<SceneObject?>? Goal { get; set; }

    /// <summary>It steps onto a revealed letter as onto any cell; else it passes over them.</summary>
    public bool StepsOnLetters { get; set; }

    /// <summary>On a crossword, a word that crosses its cell takes it along. Else that pushes it on, too.</summary>
    public bool GoesWithCrossings { get; set; }

    public GenericMovingObject Figure { get; }

    public LineWord Line { get; }

    public int LineIndex { get; }

    public int CellIndex { get; private set; }

    public Cell Cell => Line.Cells[CellIndex];

    /// <summary>Neither collected nor lost, and its level is still there.</summary>
    public bool IsOnBoard { get => field && !Line.IsDestroyed; private set; } = true;

    /// <summary>The first hidden cell of any line that is still to be found and holds nothing else.</summary>
    /// <param name="suits">Narrows the choice of lines.</param>
    public static LinePickup? LayAnywhere(WordRegion board, Graphic picture, Func<LineWord, bool>? suits = null)
    {
        var free = board.AvailableLineIndices.Where(index => board.Lines[index] is { IsShown: false } line &&
            line.HiddenCells.FirstOrDefault() is { } first && IsFree(first) && suits?.Invoke(line) != false).ToList();
        if (free.Count == 0)
            return null;

        var chosen = free[Stage.Current.Dice.Next(free.Count)];
        return Lay(board, chosen, board.Lines[chosen].Progress.IndexOf('0'), picture);
    }

    /// <summary>On a crossing that another pickup holds, it takes the cell after.</summary>
    /// <returns>Null when the board has no such place, its word is found, or another pickup has the line.</returns>
    public static LinePickup? Lay(WordRegion board, int lineIndex, int cellIndex, Graphic picture) =>
        board.Lines.ElementAtOrDefault(lineIndex) is { IsShown: false } line && cellIndex >= 0 &&
        line.Cells.Skip(cellIndex).FirstOrDefault(IsFree) is { } cell &&
        board.Object.FindAll<GenericMovingObject>().All(other => other.Line != line)
            ? new(board, lineIndex, line.GetHintCellIndex(cell), picture)
            : null;

    /// <summary>A turn that collects one pickup moves no other.</summary>
    public void OnPreprocessPlayerTurn(string? word)
    {
        if (IsOnBoard && word == Line.Answer)
            board.IsMovingObjectCollected = true;
    }

    public void OnValidWordSubmitted(string word)
    {
        if (!IsOnBoard)
            return;

        if (IsLineFullWith(word) || GoesWithCrossings && board.IsCellFoundInWord(word, Cell))
            Collect();
        else
            Push(word);
    }

    public void OnHintIncompleteWord(Cell hinted)
    {
        if (IsOnBoard && hinted == Cell)
            Push();
    }

    /// <summary>It goes, and nobody is told: its event is over.</summary>
    public void Remove()
    {
        if (IsOnBoard)
            Figure.TumbleOff();
        IsOnBoard = false;
    }

    /// <summary>A line that its crossings fill can't be found any more, so they count as its word.</summary>
    bool IsLineFullWith(string found) =>
        Line.Cells.All(cell => cell.IsShown || board.IsCellFoundInWord(found, cell));

    static bool IsFree(Cell cell) => cell.Object.Find<GenericMovingObject>() == null;

    void Collect()
    {
        IsOnBoard = false;
        Collected?.Invoke();
        Figure.Collect(Goal?.Invoke() ?? LevelScreen.Instance?.Find(LevelEntry.Events), () => Arrived?.Invoke());
    }

    /// <param name="found">Its letters are not on the board yet, and count as if they were.</param>
    void Push(string found = "")
    {
        if (board.IsMovingObjectCollected)
            return;

        var next = Line.Cells.Skip(CellIndex + 1)
            .FirstOrDefault(cell => StepsOnLetters || !cell.IsShown && !board.IsCellFoundInWord(found, cell));
        if (next == null)
        {
            Remove();
            Lost?.Invoke();
            return;
        }

        if (!IsFree(next))
            return; // it waits at the crossing

        CellIndex = Line.GetHintCellIndex(next);
        Figure.ShiftToCell(Cell);
        Moved?.Invoke();
    }
}
