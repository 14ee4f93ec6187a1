using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// A word of the board: a row of cells in one groove. On a crossword it runs across or down and has no groove.
/// </summary>
public sealed class LineWord : Component
{
    const double SecondsPerLetter = 0.1;

    readonly List<Cell> cells = [];
    Groove? groove;
    bool isDown;

    /// <summary>The word, in upper case.</summary>
    public string Answer { get; private set; } = "";

    public IReadOnlyList<Cell> Cells => cells;

    /// <summary>Whether the whole word is revealed.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Whether finding the word pays coins.</summary>
    public bool IsStarred { get; private set; }

    /// <summary>Whether some letters are still flying to their cells.</summary>
    public bool IsArriving => Object.IsActive && cells.Exists(cell => cell.IsAwaited);

    public int NumLetters => Answer.Length;

    public int NumLettersFound => cells.Count(cell => cell.IsShown);

    public IEnumerable<Cell> HiddenCells => cells.Where(cell => !cell.IsShown);

    /// <summary>
    /// Which letters are revealed, as it is saved: one character for each cell, 1 for revealed and 0 for hidden.
    /// </summary>
    public string Progress => string.Concat(cells.Select(cell => cell.IsShown ? '1' : '0'));

    /// <summary>What a tap on one of the cells does.</summary>
    public Action<LineWord, Cell>? CellClicked { get; set; }

    /// <summary>Makes the cells.</summary>
    public void Build(string answer)
    {
        groove ??= Object.Add<Groove>();
        while (cells.Count < answer.Length)
        {
            var place = new SceneObject($"Cell {cells.Count + 1}", Object) { Anchor = default };
            cells.Add(place.Add(new Cell(place, this)));
        }

        ReBuild(answer);
    }

    /// <summary>Puts another word of the same length into the cells.</summary>
    public void ReBuild(string answer)
    {
        Answer = answer;
        for (var i = 0; i < cells.Count; i++)
            cells[i].Letter = answer[i].ToString();
    }

    /// <summary>Removes the groove. On a crossword, each cell has a frame of its own.</summary>
    public void LeaveGroove(bool isDown)
    {
        this.isDown = isDown;
        groove?.Remove();
        groove = null;
        cells.ForEach(cell => cell.StandAlone());
    }

    /// <summary>
    /// Replaces one of the cells by the cell of a crossing word. That word decides where the cell stands.
    /// </summary>
    public void Share(int index, Cell cell)
    {
        cells[index].Object.DestroyNow();
        cells[index] = cell;
        cell.IsCrossing = true;
        if (IsStarred)
            cell.ShowStarred();
    }

    /// <param name="gap">The gap between two cells, as a fraction of a cell.</param>
    public void Resize(float cellSize, float gap)
    {
        var step = cellSize * (1 + gap);
        var length = step * cells.Count - cellSize * gap;
        var half = cellSize / 2;
        Object.Size = isDown ? new(cellSize, length) : new(length, cellSize);
        foreach (var (i, cell) in cells.Index().Where(cell => cell.Item.Object.Parent == Object))
        {
            cell.Resize(cellSize);
            cell.Object.Position = isDown ? new(half, length - half - step * i) : new(half + step * i, half);
        }
    }

    /// <summary>Brings back what was saved.</summary>
    public void SetProgress(string progress)
    {
        if (progress.Length != cells.Count)
        {
            Log.Error($"Mismatched progress and level data, not caught. line: {Answer}");
            return;
        }

        for (var i = 0; i < cells.Count; i++)
        {
            if (progress[i] == '1')
                cells[i].SetAndShowText();
        }

        CheckShown();
    }

    public void SetStarred()
    {
        IsStarred = true;
        foreach (var cell in cells)
            cell.ShowStarred();
    }

    /// <summary>Shows or hides the word. Its cells keep their places.</summary>
    public void MakeVisible(bool isVisible)
    {
        groove?.Enabled = isVisible;
        cells.ForEach(cell => cell.Object.GetOrAdd<Group>().Alpha = isVisible ? 1 : 0);
    }

    /// <summary>Reveals the word without a show.</summary>
    public void SetAnswer()
    {
        IsShown = true;
        cells.ForEach(cell => cell.SetAndShowText());
    }

    /// <summary>Lets the letters of a found word fly in, one after the other.</summary>
    public void ShowAnswer(float waitTime)
    {
        if (TextPreview.Instance is not { } preview)
        {
            SetAnswer();
            return;
        }

        IsShown = true;
        cells.ForEach(cell => cell.Reveal());
        preview.Hold(Answer);
        Run(FlyIn(preview, waitTime));
    }

    /// <summary>Reveals a cell for a hint: this one, or the first that is hidden.</summary>
    /// <param name="source">The object from which the letter flies.</param>
    /// <returns>The cell, or null when there was nothing to reveal.</returns>
    public Cell? ShowHintGetCell(Cell? cell = null, SceneObject? source = null)
    {
        var revealed = cell ?? HiddenCells.FirstOrDefault();
        revealed?.ShowHint(source);
        CheckShown();
        return revealed;
    }

    public int GetHintCellIndex(Cell cell) => cells.IndexOf(cell);

    /// <summary>Whether a hint would find nothing to do at this place of the word.</summary>
    public bool IsCellAnswerReveal(int index) => IsShown || index >= cells.Count || cells[index].IsShown;

    public void CheckShown() => IsShown |= cells.TrueForAll(cell => cell.IsShown);

    /// <summary>Shows that the player has found the word again.</summary>
    public void ShowExists()
    {
        foreach (var cell in cells.Where(cell => cell.HasLetter))
            cell.ShowExists();
    }

    internal void OnClick(Cell cell) => CellClicked?.Invoke(this, cell);

    protected override void OnLateUpdate() => groove?.IsFull = IsShown && !IsArriving;

    /// <summary>
    /// Lets the letters fly one by one from the preview to their cells. When the player begins another word, all
    /// letters that are left fly at once.
    /// </summary>
    IEnumerator FlyIn(TextPreview preview, float waitTime)
    {
        for (var i = 0; i < cells.Count; i++)
        {
            var turn = Wait.Seconds(i == 0 ? waitTime : SecondsPerLetter);
            if (!turn.IsOver && preview.Held == Answer)
                yield return Wait.Until(() => turn.IsOver || preview.Held != Answer);

            var from = preview.Leave(Answer, i);
            if (!cells[i].HasLetter)
                cells[i].Animate(from, preview.LetterHeight / cells[i].Object.Height);
            else if (cells[i].IsCrossing)
                cells[i].Pop();
        }
    }
}
