using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>The felt tray in which an answer is spelled, in one line or several.</summary>
public sealed class AnswerTray : Component
{
    const float Gap = 10, Space = 0.45f;

    readonly List<AnswerCell> cells = [];
    IReadOnlyList<string> lines = [];

    public event Action<AnswerCell>? Tapped;

    public IReadOnlyList<AnswerCell> Cells => cells;

    /// <summary>The answer without its spaces.</summary>
    public string Answer { get; private set; } = "";

    /// <summary>The letters in the cells, with "_" for an empty cell.</summary>
    public string Text => string.Concat(cells.Select(cell => cell.Letter ?? '_'));

    public AnswerCell? FirstEmpty => cells.Find(cell => cell.Letter == null);

    public bool IsFull => FirstEmpty == null;

    public bool IsRight => Text == Answer;

    public bool IsAnimating => cells.Exists(cell => cell.IsAnimating);

    /// <summary>The size of a cell where there is enough room.</summary>
    public float IdealSize { get; set; } = 140;

    /// <summary>The least width of the tray. With more cells it grows.</summary>
    public float LeastWidth { get; set; }

    /// <summary>The room that the tray may take.</summary>
    public Vector2 Room
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    } = new(1040, 280);

    public static AnswerTray Add(SceneObject parent)
    {
        var place = new SceneObject("Answer", parent);
        place.Add(new Painting(Tray.Paint, margin: 70, state: "tray"));
        return place.Add<AnswerTray>();
    }

    /// <param name="answer">The lines of the answer. A space leaves a gap.</param>
    public void Lay(params IReadOnlyList<string> answer)
    {
        Object.DestroyChildren();
        cells.Clear();
        lines = answer;
        Answer = string.Concat(answer).Replace(" ", "");
        for (var i = 0; i < Answer.Length; i++)
        {
            var place = new SceneObject($"Cell_{i}", Object);
            var cell = place.Add(new AnswerCell(place, i));
            cell.Clicked += () => Tapped?.Invoke(cell);
            cells.Add(cell);
        }

        Arrange();
    }

    /// <summary>Gives the player's letters from this cell on back to their keys. Letters of hints stay.</summary>
    /// <param name="step">Seconds between two letters. The last one goes first.</param>
    public void TakeBack(int from, float step = 0)
    {
        cells.ForEach(cell => cell.Blush(false));
        foreach (var (turn, cell) in cells.Skip(from).Where(cell => cell.Key != null).Reverse().ToList().Index())
            cell.TakeBack(turn * step);
    }

    /// <summary>Lets the tiles of a right answer hop one after the other, within half a second.</summary>
    public void Wave() => cells.ForEach(cell => cell.Hop(cell.Index * 0.22f / cells.Count));

    /// <summary>Lets a wrong answer turn red and shake.</summary>
    public void Refuse()
    {
        cells.ForEach(cell => cell.Blush(true));
        Object.PunchPosition(new(16, 0), seconds: 0.4f, vibrato: 12);
    }

    public void ShowAnswer() => cells.ForEach(cell => cell.Correct(Answer[cell.Index], cell.Index * 0.05f));

    /// <summary>
    /// Where the bot taps next: on a wrong letter to take it back, or on the key for the first empty cell.
    /// </summary>
    public IEnumerable<Vector2> NextTouch(Keyboard keyboard, bool toWin)
    {
        Component? next = toWin ? cells.Find(cell => cell.Key != null && cell.Letter != Answer[cell.Index]) : null;
        if (next == null && FirstEmpty is { } empty)
        {
            next = keyboard.Keys.Where(key => key is { IsUsed: false, IsInteractable: true })
                .OrderBy(key => key.Letter == Answer[empty.Index] != toWin).FirstOrDefault();
        }

        return next == null ? [] : [next.Object.ToWorld.Translation];
    }

    void Arrange()
    {
        if (lines.Count == 0)
            return;

        var widest = lines.Max(Steps);
        var around = new Vector2(2 * Tray.Margin - Gap);
        var most = (Room - around) / new Vector2(widest, lines.Count);
        var step = MathF.Floor(Math.Min(IdealSize + Gap, Math.Min(most.X, most.Y)));
        Object.Size = Vector2.Max(new Vector2(widest, lines.Count) * step + around, new(LeastWidth, 0));

        var next = 0;
        foreach (var (row, line) in lines.Index())
        {
            foreach (var at in Enumerable.Range(0, line.Length).Where(at => line[at] != ' '))
            {
                var place = cells[next++].Object;
                place.Size = new(step - Gap);
                place.Position =
                    new Vector2(Steps(line[..at]) - (Steps(line) - 1) / 2, (lines.Count - 1) / 2f - row) * step;
            }
        }

        static float Steps(string line) => line.Sum(letter => letter == ' ' ? Space : 1);
    }
}
