/*
 * Shows what the player owns across all collections and leads on to a single collection, the stall
 * and the books earned. Build makes a fixed set of compartments; Refresh deals the owned
 * collections out over them, sorted by name, and clears the rest. Refresh runs whenever the screen
 * is enabled and, after a book is granted, once the parcels are unwrapped. Each
 * LibraryCollectionDisplay paints itself with the help of ReadingRoom from what its Setup last
 * received, and opens its collection when clicked.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// The main screen of the library: a room with the score below the window, and a bookcase in which each collection has
/// a compartment.
/// </summary>
public sealed class TheLibraryMainScreen : LibraryScreen
{
    const float Top = 130, SillHeight = 96, FootHeight = 190;

    /// <summary>
    /// In the order of the grid. A tile isn't tied to a collection: a new one can move those after
    /// it along by a place.
    /// </summary>
    readonly List<LibraryCollectionDisplay> tiles = [];
    Label totalScore = null!;
    CountBadge newBooks = null!;
    SceneObject emptyNote = null!;

    public ScrollView Bookcase { get; private set; } = null!;

    /// <summary>
    /// Null while there is no window manager, in which case the buttons do nothing and the wait for
    /// parcels ends.
    /// </summary>
    static LibraryWindowManager? Windows => LibraryWindowManager.Instance;

    public override void Build()
    {
        // Read once, so the view from the window stays the same until the screen is built anew.
        var scenery = Landscape.SceneryOf(App.Player.Level);
        var nook = new SceneObject("Nook", Object) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Y = -Top };
        nook.Add(
            new Painting((canvas, look, box) => ReadingRoom.Nook(canvas, look, box, scenery), 90, ("nook", scenery)));
        TheLibraryUI.AddHead(Object).Text = Texts.Say("library_upper", "LIBRARY");

        Bookcase = AddScroll(out var view);
        Bookcase.Content.Add(new GridLayout { Columns = 2, Cell = LibraryCollectionDisplay.Size });
        // Rounds up to an even number so that both columns end level: 11 collections get 12
        // compartments, and 12 also get 12.
        for (var i = 0; i < (BookList.BooksByCollection.Count + 1) / 2 * 2; i++)
            tiles.Add(LibraryCollectionDisplay.Add(Bookcase.Content, i));
        emptyNote = new SceneObject("Empty", view) { Size = new(760, 170) };
        emptyNote.Add(new Painting(ReadingRoom.Slip, margin: 12, state: "slip"));
        new SceneObject("Text", emptyNote).Fill(50, 10, 50, 10).Add(
            new Label(Texts.Say("library_empty", "Your shelves are waiting for their first book."), Theme.Skin.Body));

        var sill = Board("Sill", anchorY: 1, SillHeight);
        var plate = new SceneObject("Score", sill) { Size = new(640, 72) };
        plate.Add(new Painting(CategoryBar.Paint, margin: 6, state: "score plate"));
        new Flow(plate, isColumn: false, gap: 22)
            .OnDark(out _, "library_score_upper", "LIBRARY SCORE", size: 36)
            .Number(out totalScore, size: 54);

        new Flow(Board("Foot", anchorY: 0, FootHeight), isColumn: false)
            .Push(out _, Tone.Quiet, "book_rewards_upper", "MY BOOKS", ShowBooksEarned, 410, 126)
            .Push(out var stall, Tone.Primary, "new_books_upper", "NEW BOOKS", ShowStall, 530, 126, 56);
        newBooks = CountBadge.On(stall.Object);

        Object.Add(new Shaped(shape =>
        {
            // The nook's size must be set first, because the next two lines read its height. With
            // 440 the sill hangs at -570 and the shelves start at 130 + 440 + 96 = 666.
            nook.Size = new(Screen.CanvasWidth, shape.Pick(290, 440, 520));
            sill.Y = -Top - nook.Height;
            view.Fill(top: Top + nook.Height + SillHeight, bottom: FootHeight);
        }));
    }

    public void Refresh()
    {
        // Counts only books on sale that the player doesn't own yet. At zero the badge gets an
        // empty text.
        var unowned = PurchasableBooks.Count(book => !ListContainsBook(PlayerBooks, book));
        newBooks.Text = unowned > 0 ? $"{unowned}" : "";
        totalScore.Text = Points(LibraryScore);

        var collections = PlayerBooksByCollection
            .OrderBy(owned => BookList.NameOf(owned.Key), StringComparer.InvariantCulture).ToList();
        foreach (var (i, tile) in tiles.Index())
        {
            // Past the last owned collection this yields an empty pair with a null name. Those
            // tiles are set up too, so that nothing stale stays on them.
            var (name, books) = collections.ElementAtOrDefault(i);
            tile.Setup(name ?? "", name == null ? "" : $"{ScoreOf(name)}", books ?? []);
        }

        emptyNote.IsOn = collections.Count == 0;
    }

    protected override void OnCreate() =>
        Bus.Hear(TheLibraryLogic.OnBookGranted, OnBookGranted);

    /// <summary>
    /// The screen is created inactive and enabled after Build, so the labels and tiles exist by
    /// now. Coming back from a collection enables it again and brings it up to date.
    /// </summary>
    protected override void OnEnable() => Refresh();

    static void ShowStall() => Windows?.ShowUGUIMonolith<TheLibraryAcquireBooksPopup>();

    static void ShowBooksEarned() => Windows?.ShowUGUIMonolith<TheLibraryBooksEarnedScreen>().DisplayBooksEarned();

    void OnBookGranted() => Run(RefreshOnceUnwrapped());

    /// <summary>Keeps the books of a pack off the shelves until the player has opened their parcels.</summary>
    IEnumerator RefreshOnceUnwrapped()
    {
        yield return Wait.EndOfFrame; // the parcels have been asked for by then
        // The wait ends when the popup is unwrapped, when it is no longer in the queue, or when
        // the window manager is gone.
        yield return Wait.While(
            static () => Windows?.IsWindowInQueue<TheLibraryAcquireBookPackPopup>() is { IsWrapped: true });
        Refresh();
    }

    SceneObject Board(string name, float anchorY, float height)
    {
        // Anchor and pivot are the same point, so a board at 1 hangs from its upper edge and one
        // at 0 stands on its lower edge. The sill's Y relies on this.
        var edge = new Vector2(0.5f, anchorY);
        var board = new SceneObject(name, Object) { Anchor = edge, Pivot = edge, Size = new(1112, height) };
        board.Add(new Painting(ReadingRoom.Board, margin: 44, state: "board") { IsTouchable = true });
        return board;
    }
}

/// <summary>
/// A compartment of the bookcase. It shows the spines of a collection above a label. An empty one may have an ornament
/// instead.
/// </summary>
public sealed class LibraryCollectionDisplay(int index) : Painting, IText
{
    public static readonly Vector2 Size = new(540, 350);

    /// <summary>
    /// Floor is the height of the board that carries the label. It leaves 350 - 108 = 242 for the
    /// spines above it.
    /// </summary>
    const float Floor = 108, SpineWidth = 58;

    /// <summary>
    /// Chosen by index modulo the eleven entries, so compartment 11 has the plant again. An empty
    /// string leaves the compartment bare.
    /// </summary>
    static readonly string[] Ornaments =
        ["plant", "clock", "", "", "cat", "teapot", "", "candle", "amphora", "", ""];

    List<BookInfo> books = [];
    string score = "";

    public string CurrentCollection { get; private set; } = "";

    public string Text => CurrentCollection == "" ? "" : BookList.NameOf(CurrentCollection).ToUpperInvariant();

    /// <summary>
    /// Covers what Paint draws from: the index alone picks the ornament of an empty compartment,
    /// while a filled one depends on name, score and books. Anything new that Paint reads belongs
    /// here as well.
    /// </summary>
    protected override object State => CurrentCollection == "" ? index : (Text, score, SerializeBooksToSkuCount(books));

    public static LibraryCollectionDisplay Add(SceneObject bookcase, int index)
    {
        var place = new SceneObject($"Compartment{index + 1}", bookcase) { Size = Size };
        // The margin of 1 leaves room for the overlap that ReadingRoom.Compartment paints beyond
        // its box.
        var tile = place.Add(new LibraryCollectionDisplay(index) { IsTouchable = true, Margin = 1 });
        place.Add<Engine.Button>().Clicked += tile.Open;
        return tile;
    }

    /// <param name="name">The collection; "" for an empty compartment.</param>
    public void Setup(string name, string points, List<BookInfo> copies)
    {
        // All three fields are set before Repaint, since State and Paint read them together.
        CurrentCollection = name;
        score = points;
        books = copies;
        Repaint();
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        ReadingRoom.Compartment(canvas, look, box, Floor);
        var floor = box.Bottom - Floor;
        if (CurrentCollection == "")
        {
            // The ornament stands 90 left of the middle, in the middle or 90 right of it, for a
            // remainder of 0, 1 or 2.
            if (Ornaments[index % Ornaments.Length] is { Length: > 0 } ornament)
                look.Pictures.Show(canvas, $"library/{ornament}", new(box.MidX + index % 3 * 90 - 90, floor - 80), 180);
            return;
        }

        PaintSpines(canvas, look, box, floor);
        // The slip keeps 10 clear above and 12 below, which leaves 86 of the 108.
        var slip = Geometry.Box(box.Left + 36, floor + 10, box.Width - 72, Floor - 22);
        var note = look.Skin.Note with { Size = 30, Anchor = Side.Left };
        ReadingRoom.Slip(canvas, look, slip);
        look.Letters.Write(canvas, Text, slip.At(0.5f, 0.3f), new(34, look.Skin.Ink), slip.Width - 56);
        look.Pictures.Show(canvas, "books", slip.At(0.24f, 0.73f), 32, shadow: 0);
        look.Letters.Write(canvas, $"{books.Count}", slip.At(0.29f, 0.75f), note);
        look.Pictures.Show(canvas, "trophy", slip.At(0.55f, 0.73f), 32, shadow: 0);
        look.Letters.Write(canvas, score, slip.At(0.6f, 0.75f), note);
        if (CountTimesCollectionCompleted(CurrentCollection, books) > 0)
            ReadingRoom.Rosette(canvas, look, Geometry.BoxAround(new(slip.Right - 10, slip.Bottom - 24), 64, 64));
    }

    /// <summary>Paints the spines. Every book has its own place, so that gaps show what is missing.</summary>
    void PaintSpines(SKCanvas canvas, Look look, SKRect box, float floor)
    {
        // Holds every book of the collection, owned or not, so the name must be a known one.
        var titles = BookList.BooksByCollection[CurrentCollection];
        // Each spine takes 60 with its gap, and the row is centred. Eight titles need 480 of the
        // 512 between the posts; a ninth would run into them.
        var left = box.MidX - titles.Count * (SpineWidth + 2) / 2;
        foreach (var (i, book) in titles.Index())
        {
            // Worked out from the book itself, so a book has the same height each time. A title of
            // 12 letters adds 84 % 30 = 24; with a rarity of value 2 that makes 160 + 20 + 24 =
            // 204.
            var height = 160 + (int)book.Rarity * 10 + book.Title.Length * 7 % 30;
            var spine = Geometry.Box(left + i * (SpineWidth + 2), floor - height, SpineWidth, height);
            if (ListContainsBook(books, book))
                BookCover.Spine(canvas, look, spine, book);
            else
            {
                using var gap = Shapes.Rounded(SKRect.Inflate(spine, -4, -1), 7);
                canvas.Fill(gap, look.Skin.Wood.Light.Opacity(0.1f));
            }
        }
    }

    void Open()
    {
        if (CurrentCollection == "")
            return;

        TZAudioController.Play("PageTurn");
        // Not counted as a visit, because ShowTheLibrary counted it when the main screen was
        // opened.
        TheLibraryUI.ShowTheLibraryCollection(CurrentCollection, trackLibraryAccessed: false);
    }
}
