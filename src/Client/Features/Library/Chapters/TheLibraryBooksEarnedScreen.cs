/*
 * Lists the player's books of chapters, from the earliest with a recorded prize to six beyond the
 * current one. OnEnable works out the range of book indices, fills the list and scrolls to the
 * current book; it also hides the main library canvas, which OnDisable brings back. A tap on a
 * row's cover or on one of its chapters closes the list and opens the progress popup, with Reopen
 * as the way back. The rows work out their state, prize and levels from the book index alone, and
 * the progress popup uses the same row for its single book.
 */
using static Glyphora.Client.ChapterBookLogic;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>Lists the books of chapters that have brought a prize, the current one, and the next six.</summary>
public sealed class TheLibraryBooksEarnedScreen : Popup
{
    const int BooksBeyondEarned = 6;

    RowList<int> list = null!;
    Action? onCloseCallback;

    /// <summary>The indices of the listed books.</summary>
    public IReadOnlyList<int> Rows => list.Items;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui) => ui.List(card => card
        .Title(out _, "book_rewards_upper", "MY BOOKS")
        .Close(out _, OnCloseClicked)
        .List(out list, () => new TheLibraryBooksEarnedGridItem(OnGridItemBookClicked),
            rowHeight: TheLibraryBooksEarnedGridItem.Height)
        .Primary(out _, "library_upper", "LIBRARY", OnLibraryClicked, "books"));

    /// <param name="onClose">Called when the player closes the list, but not when they open something from it.</param>
    public void DisplayBooksEarned(Action? onClose = null) => onCloseCallback = onClose ?? onCloseCallback;

    /// <summary>
    /// Counts from the end, where the six later books are, so it finds the current book even when
    /// indices below 0 were left out. Of 10 rows, it is the one at index 3.
    /// </summary>
    public void CenterGrid() => list.View.ScrollTo(list.Items.Count - BooksBeyondEarned - 1, atOnce: true);

    public void OnGridItemBookClicked(int bookIndex, int chapter)
    {
        // The index starts at 0 and the current book's number at 1, so this turns away books after
        // the current one: with book 5 current, index 4 passes and index 5 doesn't.
        if (bookIndex >= GetCurrentBook())
            return;

        Close();
        Meta.ShowUGUIMonolith<TheLibraryBookProgressPopup>(showNext: true)
            ?.InitBookProgress(bookIndex, chapter, Reopen);
    }

    protected override void OnEnable()
    {
        TheLibraryUI.HideMainUICanvas();
        var book = GetCurrentBook();
        var granted = SkusGrantedForCompletedBooks.Count;
        // Each granted prize stands for one finished book just before the current one. With book 5
        // current and 3 prizes, the list starts at index 1 and has 10 entries, which are books 2
        // to 11.
        var first = book - granted - 1;
        var total = granted + BooksBeyondEarned + 1;
        VLMDebug.Log($"GRANTED SKUS: {Json.Write(SkusGrantedForCompletedBooks, indented: true)}", "#FFFFFF");
        VLMDebug.Log(
            $"{nameof(TheLibraryBooksEarnedScreen)} currentBook: {book}, grantedBooksHistoryCount: {granted}, " +
            $"haveCompleteHistory: {first == 0}, startingBookIndex: {first}, curr_total: {total}", "#FFFFFF");

        // More prizes than finished books would make the start negative, so indices below 0 are
        // dropped.
        list.Show(Enumerable.Range(first, total).Where(index => index >= 0));
        CenterGrid();
    }

    protected override void OnDisable() => TheLibraryUI.ShowMainUICanvas();

    /// <summary>
    /// Passes the callback on to the reopened list, so that closing it still reaches whoever opened
    /// the first one.
    /// </summary>
    void Reopen() =>
        Meta.ShowUGUIMonolith<TheLibraryBooksEarnedScreen>(showNext: true)?.DisplayBooksEarned(onCloseCallback);

    void OnCloseClicked()
    {
        onCloseCallback?.Invoke();
        Close();
    }

    void OnLibraryClicked()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.library_chaptersmenu_library_button;
        // If the library is already there, closing this list is enough to return to it. The close
        // callback isn't run in either case.
        if (TheLibraryUI.Instance == null)
            TheLibraryUI.ShowTheLibrary(Reopen);
        Close();
    }
}

/// <summary>The row of a book of chapters, with the cover of its prize, its levels and its chapters.</summary>
/// <param name="onClickedGridItem">Called with the book's index and the chapter's number.</param>
public sealed class TheLibraryBooksEarnedGridItem(Action<int, int> onClickedGridItem) : ListRow<int>
{
    public const float Height = 268;

    LibraryBookDisplay cover = null!;
    Button viewProgress = null!;
    Label title = null!, levels = null!;
    TheLibraryBookProgressDisplay chapters = null!;

    /// <summary>
    /// Fills the row without a list, for the popup that shows a single book.
    /// </summary>
    public void SetupGridItem(int bookIndex) => Take(bookIndex, bookIndex, isPinned: false);

    public void ToggleChapterSelected(int chapter) => chapters.ToggleChapterSelected(chapter);

    public void ExecuteProgressDisplayClick(int bookIndex, int chapter) => onClickedGridItem(bookIndex, chapter);

    protected override void Build(Flow row)
    {
        const float width = 600;
        row.Own("Cover", LibraryBookDisplay.SizeFor(164), place =>
            {
                cover = place.Add(new LibraryBookDisplay { IsTouchable = true });
                viewProgress = place.Add(new Button());
                // Reads Item at the moment of the tap, because the row may have been given another
                // book since it was built. The cover leads to the first chapter.
                viewProgress.Clicked += () => ExecuteProgressDisplayClick(Item, chapter: 1);
            })
            .Spread()
            .Column(gap: 16, width: width, content: column => column
                .Row(height: 60, content: line => line.Heading(out title).Spread().Note(out levels))
                .Own("Chapters", new(width, 136), place => chapters = place.Add(new TheLibraryBookProgressDisplay())));
    }

    protected override void Show(int bookIndex)
    {
        var book = bookIndex + 1;
        var state = (ProgressState)(book.CompareTo(GetCurrentBook()) + 1);
        var hasPrizes = App.GetBehavior().MetaGameBehavior.SupportsLibrary;
        // The newest prize is last in the list, so it is counted from the end: with book 5
        // current, book 4 takes ^1 and book 2 takes ^3. A book older than the recorded prizes gets
        // null, and the cover then shows its sign.
        var sku = state switch
        {
            ProgressState.COMPLETED => SkusGrantedForCompletedBooks.ElementAtOrDefault(^(GetCurrentBook() - book)),
            ProgressState.CURRENT when hasPrizes => GetCurrentBookUnlockTarget(),
            _ => null,
        };
        cover.Setup(BookList.BookInfos.GetValueOrDefault(sku ?? ""));
        cover.Sign = hasPrizes ? "?" : $"{book}"; // a question mark would promise a prize
        viewProgress.IsInteractable = state != ProgressState.FUTURE;

        title.Text = string.Format(Texts.Say("book_#_upper", "BOOK {0}"), book);
        // The last level of a book is found as the one before the first level of the next book,
        // hence the offset of -1.
        levels.Text = string.Format(Texts.Say("library_levels", "Levels {0}–{1}"),
            GetCumulativeLevelFromBookAndChapter(book, 1, 0), GetCumulativeLevelFromBookAndChapter(book + 1, 1, -1));
        chapters.Setup(bookIndex, state, ExecuteProgressDisplayClick);
    }
}
