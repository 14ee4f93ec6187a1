/*
 * Two indexes on the page mark the open collection and the open book within it. The arrows move
 * them through Turn, which wraps around at both ends, and the names and GrantBook read whatever
 * they point at. Restocking the store and back-filling earned books go to TheLibraryLogic and
 * don't depend on the indexes.
 */
using Glyphora.Client.Features.Library;

namespace Glyphora.Debug;

/// <summary>Leafs through all books there are, and gives the player the one that is open.</summary>
[Page("The Library Hacks")]
public sealed class SROptions_TheLibrary : VelmoraSROptionsParent<SROptions_TheLibrary>
{
    const string Collection = "Collection", Book = "Book";

    int collectionIndex, bookIndex;

    /// <summary>
    /// Copied into a list at each use, because the indexes need positions; the order is the one in
    /// which BooksByCollection is enumerated.
    /// </summary>
    static IReadOnlyList<KeyValuePair<string, List<BookInfo>>> Collections => [.. BookList.BooksByCollection];

    /// <summary>
    /// With no collection at the index, the default pair has a null Value, which becomes an empty
    /// list here.
    /// </summary>
    List<BookInfo> Books => Collections.ElementAtOrDefault(collectionIndex).Value ?? [];

    BookInfo? Shown => Books.ElementAtOrDefault(bookIndex);

    /// <summary>Makes new books due in the store. A store that never had any gets them anyway.</summary>
    [Option("Books Store", "Refresh Books Store", 202)]
    public void RefreshBooksStore()
    {
        // Moving the date back by one whole refresh period makes the period count as over. A date
        // of zero ticks is left alone, as subtracting hours from it would throw.
        if (TheLibraryLogic.LastPurchasableRefreshDate is { Ticks: > 0 } stocked)
            TheLibraryLogic.LastPurchasableRefreshDate =
                stocked.AddHours(-TheLibraryLogic.PurchasableBookRefreshTimeHours);
    }

    [Option(Collection, "<-", 300)]
    public void CycleCollectionBackward() => TurnCollection(-1);

    [Option(Collection, "Name:", 301)]
    public string CurrentCollection => Collections.ElementAtOrDefault(collectionIndex).Key ?? "";

    [Option(Collection, "->", 302)]
    public void CycleCollectionForward() => TurnCollection(1);

    [Option(Book, "<-", 400)]
    public void CycleBookBackward() => bookIndex = Turn(bookIndex, -1, Books.Count);

    [Option(Book, "Name:", 401)]
    public string CurrentBook => Shown?.Title ?? "";

    [Option(Book, "->", 402)]
    public void CycleBookForward() => bookIndex = Turn(bookIndex, 1, Books.Count);

    [Option(Book, "Grant Book", 403)]
    public void GrantBook()
    {
        if (Shown is { } book)
            TheLibraryLogic.Hack_GrantBook(book);
    }

    [Option("Back-Fill", "Back-Fill Earned Books for Lvl", 500)]
    public void BackFillBooks() => TheLibraryLogic.Hack_BackFillBooksEarned();

    /// <summary>
    /// Adding count keeps the sum from going negative: of 5 entries, -1 from index 0 gives 4 and +1
    /// from index 4 gives 0. An empty list gives 0, avoiding a division by zero.
    /// </summary>
    static int Turn(int index, int by, int count) => count == 0 ? 0 : (index + by + count) % count;

    void TurnCollection(int by)
    {
        collectionIndex = Turn(collectionIndex, by, Collections.Count);
        // The new collection may hold fewer books, so the old book index could point past its end.
        bookIndex = 0;
    }
}
