using System.Numerics;

namespace Glyphora.Client;

/// <summary>A board whose words cross. Two words share the cell in which they meet.</summary>
public sealed class WordRegionCrossword(SceneObject place) : WordRegion(place)
{
    /// <summary>The side of a cell at a <see cref="RegionScale"/> of 1.</summary>
    public const float CELL_SIZE = 80;

    CrosswordLayout layout = new(1, 1, []);

    /// <summary>How large the cells are, for features that put things over the board.</summary>
    public float RegionScale => CellSize / CELL_SIZE;

    /// <summary>
    /// Occupied words and all that cross them: finding a crossing word could take away what lies there.
    /// </summary>
    public override IReadOnlyList<int> UnavailableLineIndices
    {
        get
        {
            var occupied = base.UnavailableLineIndices;
            var cells = Lines.Where((_, i) => occupied.Contains(i)).SelectMany(line => line.Cells).ToHashSet();
            return [.. occupied.Union(Enumerable.Range(0, NumWords).Where(i => cells.Overlaps(Lines[i].Cells)))];
        }
    }

    protected override bool WordsTradeLines => false;

    /// <summary>Always true here, because the golden word stands in a column of its own.</summary>
    protected override bool ShowsStars => true;

    protected override void OnStart()
    {
        base.OnStart();
        var cells = Lines.SelectMany(line => line.Cells).Distinct();
        Facts.Tell("cells shown", () => cells.Count(cell => cell.IsShown));

        // "crossing 2" taps the second cell that two words have together.
        Facts.Show("crossing", number =>
            [cells.Where(cell => cell.IsCrossing).ElementAt(int.Parse(number) - 1).Object.AtWorld(default)]);
    }

    /// <summary>The answers in the order of the level, because the layout lists them in that order.</summary>
    protected override string[] InBoardOrder(GameLevel level)
    {
        layout = CrosswordLayout.Of(level);
        return WordText.Split(level.Answers.ToUpperInvariant());
    }

    protected override void JoinLines()
    {
        var taken = new Dictionary<(int, int), Cell>();
        foreach (var (line, word) in Lines.Zip(layout.Words))
        {
            line.LeaveGroove(isDown: word.Down);
            for (var i = 0; i < line.NumLetters; i++)
            {
                if (!taken.TryAdd(word.PlaceOf(i), line.Cells[i]))
                    line.Share(i, taken[word.PlaceOf(i)]);
            }
        }
    }

    protected override (float CellSize, Vector2 Cells) PlaceLines()
    {
        var span = new Vector2(layout.Width, layout.Height) * (1 + Gap) - new Vector2(Gap);
        var size = Math.Min(Math.Min(Object.Width / span.X, Object.Height / span.Y), BoardShape.LargestCell);
        var step = size * (1 + Gap);
        foreach (var (line, word) in Lines.Zip(layout.Words))
        {
            line.Resize(size, Gap);
            var rowsBelow = layout.Height - 1 - word.PlaceOf(line.NumLetters - 1).Y;
            line.Object.LocalPosition = new Vector2(word.X, rowsBelow) * step - span * size / 2;
        }

        return (size, span * size);
    }

    /// <summary>When the letter completes a crossing word too, that word counts first.</summary>
    protected override void AnswerHint(LineWord line, Cell cell)
    {
        CheckLinesShowing();
        foreach (var other in Lines.Where(other => other != line && other.IsShown && other.Cells.Contains(cell)))
            base.AnswerHint(other, cell);
        base.AnswerHint(line, cell);
    }
}
