namespace Glyphora.Client;

/// <summary>
/// Something that lies on a word of the board. The player collects it by finding this word or, on a crossword, one that
/// crosses it there. Every other word pushes it one cell further, and past the end of its word it is lost. The feature
/// that owns it tells it about the player's turns, and saves its place.
/// </summary>
public sealed class LinePickup
{
    readonly WordRegion board;
    readonly PickupTip tip = new();
    string lastTip = "";

    LinePickup(WordRegion board, int lineIndex, int cellIndex, Graphic picture)
    {
        this.board = board;
        LineIndex = lineIndex;
        CellIndex = cellIndex;
        Line = board.Lines[lineIndex];
        Figure = GenericMovingObject.On(Line, Cell, picture);
    }

    /// <summary>
    /// Raised when such a word is found. The owner has to count the pickup now, before it has flown to its goal.
    /// </summary>
    public event Action? Collected;

    /// <summary>Raised when the pickup has moved to another cell.</summary>
    public event Action? Moved;

    public event Action? Lost;

    /// <summary>
    /// Raised when the pickup has reached its goal. This never happens if the player leaves the level early.
    /// </summary>
    public event Action? Arrived;

    /// <summary>Where the pickup flies when it is collected. By default, this is the button for events.</summary>
    public Func<SceneObject?>? Goal { get; set; }

    /// <summary>Whether the pickup also stops on cells whose letter is revealed. Otherwise it skips them.</summary>
    public bool StepsOnLetters { get; set; }

    public GenericMovingObject Figure { get; }

    public LineWord Line { get; }

    public int LineIndex { get; }

    public int CellIndex { get; private set; }

    public Cell Cell => Line.Cells[CellIndex];

    /// <summary>Whether the pickup is neither collected nor lost, and its level is still open.</summary>
    public bool IsOnBoard { get => field && !Line.IsDestroyed; private set; } = true;

    /// <summary>
    /// Lays a pickup on the first hidden cell of a random word that isn't found and holds nothing else.
    /// </summary>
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

    /// <summary>
    /// Lays a pickup on a cell. If another pickup lies there already, where two words cross, it takes the next free
    /// cell.
    /// </summary>
    /// <returns>Null when the board has no such place, its word is found, or another pickup has the line.</returns>
    public static LinePickup? Lay(WordRegion board, int lineIndex, int cellIndex, Graphic picture) =>
        board.Lines.ElementAtOrDefault(lineIndex) is { IsShown: false } line && cellIndex >= 0 &&
        line.Cells.Skip(cellIndex).FirstOrDefault(IsFree) is { } cell &&
        board.Object.FindAll<GenericMovingObject>().All(other => other.Line != line)
            ? new(board, lineIndex, line.GetHintCellIndex(cell), picture)
            : null;

    /// <summary>Tells a new player that the pickup won't wait.</summary>
    /// <param name="text">Shown as soon as the player can read it.</param>
    /// <param name="last">Shown when any other word would push the pickup off the board.</param>
    /// <param name="seconds">How long the text stays if nobody presses anything; 0 for ever.</param>
    public void Explain(string text, string last = "", float seconds = 0)
    {
        lastTip = last;
        tip.Show(Cell, last != "" && NextCell() == null ? last : text, seconds);
    }

    /// <summary>Called before a turn. If the turn collects this pickup, it moves no other.</summary>
    public void OnPreprocessPlayerTurn(string? word)
    {
        if (IsOnBoard && word != null && IsTakenBy(word))
            board.IsMovingObjectCollected = true;
    }

    public void OnValidWordSubmitted(string word)
    {
        if (!IsOnBoard)
            return;

        if (IsTakenBy(word))
            Collect();
        else
            Push(word);
    }

    public void OnHintIncompleteWord(Cell hinted)
    {
        if (IsOnBoard && hinted == Cell)
            Push();
    }

    /// <summary>Removes the pickup without raising <see cref="Lost"/>, as when its event is over.</summary>
    public void Remove()
    {
        if (IsOnBoard)
            Figure.TumbleOff();
        IsOnBoard = false;
        tip.Close();
    }

    /// <summary>Whether this word goes through the pickup's cell, or completes the pickup's own word.</summary>
    bool IsTakenBy(string found) => board.IsCellFoundInWord(found, Cell) || board.IsFullWith(found, Line);

    static bool IsFree(Cell cell) => cell.Object.Find<GenericMovingObject>() == null;

    void Collect()
    {
        IsOnBoard = false;
        tip.Close();
        Collected?.Invoke();
        Figure.Collect(Goal?.Invoke() ?? LevelScreen.Instance?.Find(LevelEntry.Events), () => Arrived?.Invoke());
    }

    /// <summary>The cell to which another word pushes the pickup; null if it pushes it off the board.</summary>
    /// <param name="found">
    /// The word just found. Its letters are not on the board yet, and count as if they were.
    /// </param>
    Cell? NextCell(string found = "") => Line.Cells.Skip(CellIndex + 1)
        .FirstOrDefault(cell => StepsOnLetters || !cell.IsShown && !board.IsCellFoundInWord(found, cell));

    void Push(string found = "")
    {
        if (board.IsMovingObjectCollected)
            return;

        if (NextCell(found) is not { } next)
        {
            Remove();
            Lost?.Invoke();
            return;
        }

        if (!IsFree(next))
            return; // another pickup lies there, so this one waits

        CellIndex = Line.GetHintCellIndex(next);
        Figure.ShiftToCell(Cell);
        tip.Close();
        if (lastTip != "" && NextCell(found) == null)
            tip.Show(Cell, lastTip);
        Moved?.Invoke();
    }
}
