/*
 * Turns a WordBalloonGrid into tiles on the screen, and points on the screen back into letters.
 * The constructor builds the lasting scene; CreateGrid must run before anything that asks for a
 * place, because it sets the grid and fills the tiles. The manager takes a word out of the grid
 * first and then calls Pop, which drops its tiles and sends the rest to places read anew from the
 * grid. Places are counted in unscaled cells, and Fit alone scales the sky that holds them.
 */
using System.Numerics;

namespace Glyphora.Minigames.WordBalloon;

/// <summary>
/// Shows the theme, the balloons below it in the open sky, and three buttons on the counter that holds them.
/// </summary>
public sealed class WordBalloonUIController
{
    const float HeadHeight = 140, FootHeight = 190, CounterHeight = FootHeight + 40, LargestCell = 170, PopStep = 0.05f;

    /// <summary>
    /// The keys are compared by value, by word and index. A word that came twice in a level would
    /// therefore give two balloons the same key.
    /// </summary>
    readonly Dictionary<BalloonLetter, WordBalloonLetterTile> tiles = [];
    readonly SceneObject field, sky, hintButton, flyout;
    readonly ThemeRibbon categoryLabel;
    readonly Label flyoutLabel;
    readonly Guide guide;
    WordBalloonGrid? grid;
    SceneObject? ftuxPointer;
    Tween? flyoutGroupSeq;
    (int Columns, int Rows) most = (1, 1);

    public WordBalloonUIController(SceneObject field, Tracing tracing, Action hint, Action reset, Action newBoard)
    {
        this.field = field;
        var air = new SceneObject("Sky", field) { Y = MinigamesCheckpointSlider.Height / 2 }.CoverScreen();
        air.Add(new Painting(BalloonStall.PaintSky, state: "balloons' sky"));
        air.Add(new Opaque());
        new SceneObject("Stall", field).Fill(bottom: CounterHeight).Add(tracing);
        // Strings and balloons need the same anchor and height, because BalloonStrings reckons
        // from the balloons' origin. It isn't scaled itself but multiplies by the sky's scale, and
        // it asks for the height at each drawing, so it follows the field.
        var strings = new SceneObject("Strings", field) { Anchor = new(0.5f, 1), Y = -HeadHeight, Size = default };
        sky = new SceneObject("Balloons", field) { Anchor = new(0.5f, 1), Y = -HeadHeight, Size = default };
        strings.Add(new BalloonStrings(sky, () => field.Height - HeadHeight - CounterHeight));
        new SceneObject("Counter", field)
        {
            Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Size = new(Screen.CanvasWidth + 32, CounterHeight),
        }.Add(new Painting(BalloonStall.PaintCounter, margin: 60, state: "balloons' counter"));
        categoryLabel = new(field, y: -56, Tone.Info);

        var foot = new SceneObject("Buttons", field)
        {
            Anchor = new(0.5f, 0), Y = FootHeight / 2, Size = new(1040, 140),
        };
        // The hint button is silent because the manager's Hint plays the sound itself. Its name is
        // also the key by which it is found below.
        new Flow(foot, isColumn: false)
            .Push(out _, Tone.Quiet, "balloons_reset_upper", "RESET BOARD", reset, width: 400, textSize: 42)
            .Own("Hint", new(136), place =>
                place.Add(new Client.RoundButton { Picture = "light-bulb", IsSilent = true }).Clicked += hint)
            .Push(out _, Tone.Quiet, "balloons_new_upper", "NEW BOARD", newBoard, width: 400, textSize: 42);
        hintButton = foot.FindChild("Hint")!;

        Verdict = Mark.Add(field, size: 240);
        guide = new(field);
        guide.Slip.Y = FootHeight + 110;
        flyout = new SceneObject("Flyout", field, active: false)
        {
            Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Y = FootHeight + 50, Size = new(900, 0),
        };
        flyout.Add(new Painting(
            (canvas, look, box) => Client.Painters.Card.Paint(canvas, look, box, frame: 10), 64, state: "notice"));
        flyout.Add(new Fit { Width = false });
        new Flow(flyout, isColumn: true) { Layout = { Padding = 36 } }.Text(out flyoutLabel);
        field.Add(new Shaped(Fit));
    }

    public Mark Verdict { get; }

    public bool IsMoving => tiles.Values.Any(tile => tile.Object.IsMoving());

    /// <summary>Shows a new board. The balloons rise from below, and bump against each other.</summary>
    public void CreateGrid(WordBalloonGrid shown, string category, bool showsHint)
    {
        EndLesson();
        Verdict.Hide();
        sky.DestroyChildren();
        tiles.Clear();
        flyout.IsOn = false;
        grid = shown;
        hintButton.IsOn = showsHint;
        categoryLabel.Show(category);
        most = (grid.Columns.Count, grid.Columns.Max(column => column.Count));
        Fit(new(field.Stage.Screen.Canvas.Y));

        foreach (var letter in grid.Columns.SelectMany(column => column))
        {
            var place = new SceneObject($"{letter.Letter}", sky) { Position = PlaceOf(letter) - new Vector2(0, 260) };
            tiles[letter] = place.Add(new WordBalloonLetterTile(place, letter.Letter, Sweets.All.Draw()));
            place.Fade(1, 0.15f, from: 0);
        }

        Rise(after: 0);
    }

    /// <summary>
    /// The letter at a point of the canvas. A balloon counts where it belongs, even while it is still moving there.
    /// </summary>
    public BalloonLetter? LetterAt(Vector2 point)
    {
        // Undoes PlaceOf. With four columns, the middle of the first lies at -1.5 cells, and -1.5
        // + 2 = 0.5 gives column 0. Points beside the balloons give an index out of range, even a
        // negative one, and so null.
        var cell = sky.FromWorld(point) / WordBalloonLetterTile.Cell;
        var (column, row) = ((int)MathF.Floor(cell.X + grid!.Columns.Count / 2f), (int)MathF.Floor(-cell.Y));
        return grid.Columns.ElementAtOrDefault(column)?.ElementAtOrDefault(row);
    }

    /// <summary>The stroke over a line of letters: the first and the last point, on the canvas.</summary>
    public IEnumerable<Vector2> Stroke(List<BalloonLetter> line) =>
        [sky.AtWorld(PlaceOf(line[0])), sky.AtWorld(PlaceOf(line[^1]))];

    public void Select(List<BalloonLetter> line)
    {
        foreach (var (letter, tile) in tiles)
            tile.Select(line.Contains(letter));
    }

    public void HighlightSlots(List<BalloonLetter> line) => line.ForEach(letter => tiles[letter].Highlight());

    /// <summary>Pops the balloons one after another. Then the others close up.</summary>
    public void Pop(List<BalloonLetter> line)
    {
        flyout.IsOn = false;
        foreach (var (index, letter) in line.Index())
        {
            // The tile must leave the dictionary before Rise, since its letter has no place in the
            // grid any more. For three letters the bursts start at 0, 0.05 and 0.1 seconds, and
            // the others rise at 0.15.
            tiles.Remove(letter, out var tile);
            tile!.Pop(after: index * PopStep, step: index);
        }

        Rise(after: line.Count * PopStep);
    }

    public void ShowFlyoutStatus(string message)
    {
        flyoutLabel.Text = message;
        flyout.IsOn = true;
        // Otherwise the end of an earlier message would switch off the new one too soon.
        flyoutGroupSeq?.Stop();
        flyoutGroupSeq = flyout.Sequence()
            .Append(flyout.Fade(1, 0.1f, from: 0))
            .Wait(2.5f)
            .Append(flyout.Fade(0, 0.3f))
            .Call(() => flyout.IsOn = false);
    }

    public void Say(string? blurb) => guide.Say(blurb);

    /// <summary>
    /// Keeps only one pointer, so EndLesson has to remove the last one before this is called again.
    /// </summary>
    public void Show(List<BalloonLetter> line) =>
        ftuxPointer = TracingHand.Add(field, [tiles[line[0]].Object, tiles[line[^1]].Object], seconds: 1);

    public void EndLesson()
    {
        guide.End();
        ftuxPointer?.Destroy();
        ftuxPointer = null;
    }

    /// <summary>
    /// The middle of a letter's cell, with the columns centred on 0 and the rows going down from
    /// the origin. When a column closes, the others therefore move half a cell towards the middle.
    /// The letter must still be in the grid.
    /// </summary>
    Vector2 PlaceOf(BalloonLetter letter)
    {
        var (column, row) = grid!.PlaceOf(letter);
        return new Vector2(column - (grid.Columns.Count - 1) / 2f, -row - 0.5f) * WordBalloonLetterTile.Cell;
    }

    void Rise(float after)
    {
        foreach (var (letter, tile) in tiles)
            tile.UpdatePosition(PlaceOf(letter), after);
    }

    void Fit(Shape shape)
    {
        // The tightest of three limits sets the cell. Nine columns allow 980 / 9, about 109, and
        // thus a scale of about 0.73 if the rows have room; five would allow 196, but 170 is the
        // most. The counts are those of the new board, so balloons don't grow as it empties.
        var room = shape.Height - MinigamesCheckpointSlider.Height - HeadHeight - CounterHeight - 50;
        var cell = Math.Min(LargestCell, Math.Min(980f / most.Columns, room / most.Rows));
        sky.Scale = new(cell / WordBalloonLetterTile.Cell);
    }
}
