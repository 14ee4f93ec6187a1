/*
 * Builds the tiles of a board and shows on them what the game reports: traces, finds, refusals,
 * bonuses and lessons. A cell number is the index of its tile in allLetters, so StartLevel has to
 * run before any method that takes cells. Tiles and the lines between them hang under board, so
 * that Arrange fits both to the window with one scale. GetTouchedLetter leads from a point to a
 * cell, and PlacesOf from cells back to points.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordFill;

/// <summary>Shows the tiles in a felt tray, and above it the word that is being traced.</summary>
public sealed class WordFillUIController
{
    const float LargestCell = 250, Rim = 40, WordRoom = 120, FootRoom = 60, LingerSeconds = 2;

    /// <summary>
    /// In the order of the level's grid, row by row from the top. Touches, traces and lines rely on
    /// that order.
    /// </summary>
    readonly List<WFLetter> allLetters = [];
    readonly SceneObject screen, tray, board, links, bonus;
    readonly TracedWord spellingWord;
    readonly Guide guide;
    SceneObject? hand;
    Tween? lingering, bonusShow;
    (int Columns, int Rows) grid = (3, 2);

    public WordFillUIController(SceneObject field, Tracing tracing)
    {
        screen = field;
        Head = new(field);
        tray = new SceneObject("Tray", field);
        tray.Add(new Painting(Tray.Paint, margin: 70, state: "table"));
        tray.Add(tracing);
        board = new SceneObject("Board", tray);
        links = new SceneObject("Links", board);
        spellingWord = new SceneObject("Word", tray)
        {
            Anchor = new(0.5f, 1), Y = WordRoom / 2, Size = new(Screen.CanvasWidth, WordPreview.Height),
        }.Add(new TracedWord { Margin = 30 });
        Verdict = Mark.Add(tray, size: 240);
        bonus = new SceneObject("Bonus", Head.Plaque, active: false) { Position = new(-98, 0), Size = new(200, 80) };
        bonus.Add(new Label("", TextStyles.Prize(72)) { Wraps = false });
        guide = new(field);
        field.Add(new Shaped(Arrange));
    }

    public RoundHead Head { get; }

    public Mark Verdict { get; }

    public void StartLevel(WordFillLevel level, string category)
    {
        EndLesson();
        Verdict.Hide();
        Head.ShowTheme(category);
        // Tiles and links are cleared separately, because links is itself a child of board and has
        // to outlive the level.
        links.DestroyChildren();
        allLetters.ForEach(tile => tile.Object.Destroy());
        allLetters.Clear();
        spellingWord.Word = ("", false);

        grid = (level.Width, level.Height);
        foreach (var (cell, letter) in level.Grid.Index())
        {
            // Centres the grid on the board, with y growing upwards. On 3 by 2 cells, cell 0 lies
            // at (-1, 0.5) and cell 5 at (1, -0.5), times the side of a cell. The grid must have
            // no empty cell here, as each letter is read without a check.
            var (x, y) = (cell % level.Width, cell / level.Width);
            var place = new SceneObject($"{letter!.Letter}", board)
            {
                Position = new Vector2(x - (level.Width - 1) / 2f, (level.Height - 1) / 2f - y) * WFLetter.Cell,
                Size = new(WFLetter.Cell), Scale = default,
            };
            allLetters.Add(place.Add(new WFLetter(place, letter.Letter)));
            // Tiles start at scale zero and grow in diagonal by diagonal: cell 0 at once, cell 5
            // of a 3 by 2 board after 0.09 seconds.
            place.Sequence().Wait(0.03f * (x + y)).Append(place.Grow(1, 0.25f, Ease.OutBack));
        }

        // Needed here because the grid can change while the window doesn't. It must follow the
        // setting of grid, from which the size of the cells is worked out.
        Arrange(new(screen.Stage.Screen.Canvas.Y));
    }

    public int? GetTouchedLetter(Vector2 point) =>
        allLetters.FindIndex(tile => tile.Object.Covers(point)) is var cell and >= 0 ? cell : null;

    /// <summary>Where these cells are, on the canvas.</summary>
    public IEnumerable<Vector2> PlacesOf(IEnumerable<int> cells) =>
        cells.Select(cell => board.AtWorld(allLetters[cell].Object.Position));

    /// <summary>Shows a trace and its word. Without any cells, the word disappears after a while.</summary>
    public void ShowTrace(IReadOnlyList<int> cells, string word)
    {
        foreach (var (cell, tile) in allLetters.Index())
            tile.SetSelected(cells.Contains(cell));
        // Only the current trace goes; the lines named "Found" stay until the next level. The list
        // is made first, so that destroying links can't disturb the enumeration.
        links.Children.Where(link => link.Name == "Trace").ToList().ForEach(link => link.Destroy());
        Link("Trace", cells, Theme.Skin.Price.Deep, width: 0.42f);

        spellingWord.Word = (word, false);
        // Otherwise the timer of the trace before would wipe out the word of this one.
        lingering?.Stop();
        if (cells.Count == 0)
            lingering = tray.Sequence().Wait(LingerSeconds).Call(() => spellingWord.Word = ("", false));
    }

    public void Refuse(IReadOnlyList<int> cells)
    {
        // Counts on ShowTrace having just set the word, which still lingers. Only the flag
        // changes, and the letters stay.
        spellingWord.Word = spellingWord.Word with { IsRefused = true };
        foreach (var cell in cells)
            allLetters[cell].Object.PunchRotation(5, seconds: 0.3f, vibrato: 4);
    }

    /// <summary>Lets a found word sink into the felt, letter after letter, on a band of its colour.</summary>
    public void Sink(IReadOnlyList<int> cells, int colour)
    {
        // The colours repeat from the first when there are more words than sweets.
        var tone = Sweets.All[colour % Sweets.All.Count];
        Link("Found", cells, tone.Deep, width: 0.34f);
        foreach (var (index, cell) in cells.Index())
            allLetters[cell].SetUsed(tone, after: index * 0.05f);
    }

    public void ShowBonus(float seconds)
    {
        bonus.Get<Label>()!.Text = $"+{seconds} s";
        bonus.IsOn = true;
        // Stops a bonus still on show, whose last step would switch the new one off. Growing,
        // waiting and shrinking take 0.3 + 1.5 + 0.2 seconds, which is LingerSeconds.
        bonusShow?.Stop();
        bonusShow = bonus.Sequence()
            .Append(bonus.Grow(1, 0.3f, Ease.OutBack, from: 0))
            .Wait(LingerSeconds - 0.5f)
            .Append(bonus.Grow(0, 0.2f, Ease.InBack))
            .Call(() => bonus.IsOn = false);
    }

    public void Say(string? message) => guide.Say(message);

    /// <summary>
    /// Only the latest hand is remembered for EndLesson, so an earlier one has to be ended before
    /// this call.
    /// </summary>
    public void ShowHand(IEnumerable<int> cells) =>
        hand = TracingHand.Add(screen, [.. cells.Select(cell => allLetters[cell].Object)], seconds: 1.3f);

    public void EndLesson()
    {
        guide.End();
        hand?.Destroy();
        hand = null;
    }

    void Link(string name, IReadOnlyList<int> cells, SKColor colour, float width)
    {
        // A single cell gives no line. Points and width are in the board's own units, so lines
        // scale along with the tiles.
        if (cells.Count > 1)
        {
            new SceneObject(name, links)
                .Add(new Polyline { Width = width * WFLetter.Cell, Start = colour, End = colour })
                .Set([.. cells.Select(cell => allLetters[cell].Object.Position)]);
        }
    }

    void Arrange(Shape shape)
    {
        var above = RoundHead.Height + WordRoom;
        var room = shape.Height - MinigamesCheckpointSlider.Height - above - FootRoom - 2 * Rim;
        var across = Screen.CanvasWidth - 60 - 2 * Rim;
        // The largest square that fits both ways, up to LargestCell. At 250, a board of 3 by 2
        // makes a tray of 830 by 580, rims included.
        var cell = Math.Min(LargestCell, Math.Min(across / grid.Columns, room / grid.Rows));
        board.Scale = new(cell / WFLetter.Cell);
        tray.Size = new Vector2(grid.Columns, grid.Rows) * cell + new Vector2(2 * Rim);
        tray.Y = (FootRoom - above) / 2 + (room - cell * grid.Rows) * 0.15f; // a little above the middle
        // Comes last, because it reads the tray's new place and height.
        PlaceLesson();
    }

    /// <summary>Above the word or, if there is no room in a low window, below the tray.</summary>
    void PlaceLesson()
    {
        const float belowHead = 76, aboveEdge = 80;
        // The upper edge of the traced word, measured from the middle of the screen: the word's
        // centre lies half of WordRoom above the tray. The slip goes on top only if its lower edge
        // stays at or above this.
        var word = tray.Y + (tray.Height + WordRoom + WordPreview.Height) / 2;
        var isAbove = screen.Height / 2 - RoundHead.Height - belowHead - Guide.Height / 2 >= word;
        guide.Slip.Anchor = new(0.5f, isAbove ? 1 : 0);
        guide.Slip.Y = isAbove ? -RoundHead.Height - belowHead : aboveEdge;
    }

    sealed class TracedWord : Painting, IText
    {
        public (string Letters, bool IsRefused) Word
        {
            get;
            set => Change(ref field, value);
        } = ("", false);

        public string Text => Word.Letters;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            WordPreview.Paint(canvas, look, box.Centre, Word.Letters, isRefused: Word.IsRefused);
    }
}
