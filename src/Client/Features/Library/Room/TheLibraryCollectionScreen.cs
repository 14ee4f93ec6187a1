/*
 * Lays out one collection as a head, a progress card and rows of books on boards. Build makes the
 * fixed parts and keeps their labels, bar and badge in fields; Setup then fills those in for a
 * collection and can be called again for another, as the screen is kept while the library is open.
 * Setup throws away the old shelves, groups the player's copies by title and gives each row to
 * AddShelf, which makes one LibraryBookDisplay_Collection for each title.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>Shows the covers of all books that the player has of one collection, three to a shelf.</summary>
public sealed class TheLibraryCollectionScreen : LibraryScreen
{
    /// <summary>
    /// AddShelf centres the books by the index 1, the middle one of three, so another number here
    /// needs other positions there.
    /// </summary>
    const int PerShelf = 3;
    const float Top = 140, CardHeight = 210, BookWidth = 280, ShelfHeight = 500;

    Label title = null!, totalScore = null!, progressText = null!, completionBonus = null!;
    ProgressBar progressBar = null!;
    SceneObject completionBadge = null!;
    ScrollView shelves = null!;

    public override void Build()
    {
        shelves = AddScroll(out var view);
        // The view starts at 245, behind the middle of the card, so that books scroll away under
        // it. The padding of 111 then puts the first shelf at 356, just 6 below the card's lower
        // edge at 350.
        view.Fill(top: Top + CardHeight / 2);
        shelves.Content.Add(new ColumnLayout { Padding = new(0, CardHeight / 2 + 6, 0, 30) });
        title = TheLibraryUI.AddHead(Object);

        var card = new SceneObject("Progress", Object)
        {
            Anchor = new(0.5f, 1),
            Y = -Top - CardHeight / 2,
            Size = new(1000, CardHeight),
        };
        card.Add(new Painting(PackageRow.Paint, margin: 64, state: "collection") { IsTouchable = true });
        new Flow(card, isColumn: true, gap: 14) { Layout = { Padding = new(44, 0, 44, 6) } }
            .Row(gap: 14, height: 70, content: row => row
                .Art(out _, "trophy", 64)
                .Number(out totalScore, size: 58)
                .Spread()
                .Note(out completionBonus))
            .Progress(out progressBar);
        progressText = new SceneObject("Text", progressBar.Object).Fill().Add(new Label("", TextStyles.Prize(38)));
        completionBadge =
            new SceneObject("Complete", progressBar.Object) { Anchor = new(1, 0.5f), X = -20, Size = new(88) };
        completionBadge.Add(new Painting(ReadingRoom.Rosette, margin: 14, state: "rosette"));
    }

    public void Setup(string collection)
    {
        var (owned, size) = ProgressOf(collection, showCompletedState: true);
        title.Text = string.Format(App.GetGameEcon().TitleFormat, BookList.NameOf(collection).ToUpperInvariant());
        completionBonus.Text =
            string.Format(Texts.Say("library_bonus", "Complete set: +{0}"), CategoryCompleteLibraryBonus);
        totalScore.Text = $"{ScoreOf(collection)}";
        progressText.Text = $"{owned}/{size}";
        // Set back to zero first, so the bar fills from the start on each visit. The cast keeps
        // the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        progressBar.Fill = 0;
        progressBar.FillTo((float)owned / size, 0.5f);
        completionBadge.IsOn = CountTimesCollectionCompleted(collection, PlayerBooks) > 0;

        // The shelves of the previous collection are still here. The list is a copy, because
        // destroying a shelf changes the children being looped over.
        foreach (var shelf in shelves.Content.Children.ToList())
            shelf.DestroyNow();
        // Copies of a book become one entry with a count. Titles of equal rarity are sorted in the
        // invariant culture, so their order doesn't depend on the device's language.
        var titles = PlayerBooks.Where(book => book.Collection == collection).CountBy(book => book)
            .OrderBy(copies => copies.Key.Rarity).ThenBy(copies => copies.Key.Title, StringComparer.InvariantCulture);
        // Seven titles make rows of 3, 3 and 1, and a short row fills from the left.
        foreach (var row in titles.Chunk(PerShelf))
            AddShelf(row);
        shelves.Offset = 0;
    }

    void AddShelf(KeyValuePair<BookInfo, int>[] titles)
    {
        // Counted from the middle of the shelf: -250 + 64 = -186. The board spans -240 to -184, so
        // the feet of the books overlap it by 2 and no gap shows.
        const float floor = -ShelfHeight / 2 + 64;
        var shelf = new SceneObject("Shelf", shelves.Content) { Size = new(1030, ShelfHeight) };
        new SceneObject("Board", shelf) { Y = floor - 26, Size = new(shelf.Width, 56) }
            .Add(new Painting(ReadingRoom.Board, margin: 44, state: "board"));
        foreach (var (i, (book, copies)) in titles.Index())
        {
            var place = new SceneObject("Book", shelf)
            {
                Pivot = new(0.5f, 0),
                Position = new((i - 1) * 330, floor),
                Size = LibraryBookDisplay.SizeFor(BookWidth),
            };
            place.Add(new LibraryBookDisplay_Collection()).Setup(book, copies);
            place.Grow(1, 0.3f, Ease.OutBack, from: 0.85f).After(0.04f * i);
        }
    }
}

/// <summary>
/// A book on its shelf, with the number of copies and, on the edge of the board, what they are worth.
/// </summary>
public sealed class LibraryBookDisplay_Collection : LibraryBookDisplay
{
    /// <summary>
    /// Call this once for each display, as every call adds another slip.
    /// </summary>
    public void Setup(BookInfo book, int copies)
    {
        Setup(book);
        CountBadge.On(Object).Text = copies > 1 ? $"{copies}" : "";
        var slip = new SceneObject("Score", Object) { Anchor = new(0.5f, 0), Y = -27, Size = new(160, 42) };
        slip.Add(new Painting(ReadingRoom.Slip, margin: 12, state: "slip"));
        // The worth of all copies together: three copies of a book worth 20 show 60.
        new SceneObject("Text", slip).Fill(22, 0, 22, 0)
            .Add(new Label($"{ValueOf(book) * copies}", Theme.Skin.Heading with { Size = 32 }) { Wraps = false });
    }
}
