namespace Glyphora.Client.Features.Library;

/// <summary>The player's books: how they are earned and stored, and what they are worth.</summary>
public static partial class TheLibraryLogic
{
    /// <summary>Posted on the bus for every book that the player gets.</summary>
    public const string OnBookGranted = nameof(OnBookGranted);

    const string BooksKey = "player_library_books", GrantedKey = "lib_skus_per_ch", TargetKey = "lib_tgt_sku";
    const string OpenedKey = "library_opened";
    const string Lost = "This book will be lost, like... tears... in rain.";
    const int RolledChoices = 3;

    sealed partial class State
    {
        public readonly Dictionary<string, int> RarityRolls = [], BookRolls = [];
        public List<BookInfo>? Books;
        public List<string>? Granted;
        public BookInfo? LastGranted;
        public (int Books, int Sets) Completed;
        public int Accessed;
    }

    public static IReadOnlyDictionary<BookRarity, BookEconInfo> BookEcon =>
        Enum.GetValues<BookRarity>().ToDictionary(rarity => rarity, EconOf);

    public static int CategoryCompleteLibraryBonus => Econ.CategoryCompleteLibraryBonus;

    /// <summary>The player's books, with one entry for each copy.</summary>
    public static List<BookInfo> PlayerBooks =>
        Our.Books ??= DeserializeBooksFromSkuCount(Stage.Settings.GetString(BooksKey, "{}"));

    public static Dictionary<string, List<BookInfo>> PlayerBooksByCollection =>
        BookList.GroupBookInfosByCollection(PlayerBooks);

    /// <summary>The prizes that the finished books of chapters have brought, in their order.</summary>
    public static List<string> SkusGrantedForCompletedBooks =>
        Our.Granted ??= [.. PlayerPrefsExtension.GetStringArray(GrantedKey)];

    public static BookInfo? LastGrantedBook => Our.LastGranted;

    /// <summary>
    /// The prize of the present book of chapters. If none is chosen yet, reading this property chooses one.
    /// </summary>
    public static string CurrentBookUnlockTarget
    {
        get
        {
            if (!BookList.BookInfos.ContainsKey(GetCurrentBookUnlockTarget()))
                CurrentBookUnlockTarget = AnyOf(GetBookChoices()).SKU;
            return GetCurrentBookUnlockTarget();
        }

        set => Store(TargetKey, value);
    }

    public static int LibraryScore =>
        PlayerBooks.Sum(ValueOf) + CountCompletedCollections() * CategoryCompleteLibraryBonus;

    /// <summary>How many books of chapters are finished, whether or not they had a prize.</summary>
    public static int LifetimeBooksEarned => ChapterBookLogic.GetCurrentBook() - 1;

    /// <summary>
    /// Whether the player has ever finished a book of chapters. What is open stays so: in some languages these books
    /// are longer.
    /// </summary>
    public static bool IsOpen
    {
        get
        {
            if (LifetimeBooksEarned > 0)
                Stage.Settings.SetInt(OpenedKey, 1);
            return Stage.Settings.HasKey(OpenedKey);
        }
    }

    /// <summary>How often the library was visited since the last report of a session.</summary>
    public static int LibraryAccessed { get => Our.Accessed; set => Our.Accessed = value; }

    static State Our => Stage.One<State>();

    static GameEcon Econ => App.GetGameEcon();

    public static void InitializePlayerData()
    {
        _ = CurrentBookUnlockTarget; // chooses a prize if there is none
        CatchUpWithServer();
    }

    /// <summary>The prize as it is stored: empty while none is chosen.</summary>
    public static string GetCurrentBookUnlockTarget() => Stage.Settings.GetString(TargetKey);

    /// <param name="currentBookIndex">The index of a book of chapters; below 0, the present one.</param>
    public static List<BookInfo> GetBookChoices(int currentBookIndex = -1)
    {
        var row = BookList.BookOptionsSkus.ElementAtOrDefault(
            currentBookIndex < 0 ? LifetimeBooksEarned : currentBookIndex);
        List<BookInfo> named = [.. (row ?? []).Select(BookList.BookInfos.GetValueOrDefault).OfType<BookInfo>()];
        return named.Count > 0 ? named : RollBooks(RolledChoices);
    }

    public static void GrantTargetBook()
    {
        var book = BookList.BookInfos[CurrentBookUnlockTarget];
        CurrentBookUnlockTarget = "";
        GrantAsPrize(book);
        App.Player.TrackNonCoinReward("Chapter Complete", "Free Book",
            additionalParams: new Dictionary<string, object?> { ["Book Collected"] = TrackingName(book) });
    }

    public static BookInfo GrantRandomBook()
    {
        var book = GetRandomBook();
        GrantAsPrize(book);
        return book;
    }

    public static BookInfo GetRandomBook() => GetRandomBookByRarity((BookRarity)Rarities().Roll());

    public static BookInfo GetRandomBookByRarity(BookRarity rarity)
    {
        var book = AnyOf(BookList.BooksByRarity[rarity]);
        Count(Our.RarityRolls, $"{rarity}");
        Count(Our.BookRolls, $"{book.Author} - {book.Title}");
        return book;

        static void Count(Dictionary<string, int> rolls, string key) => rolls[key] = rolls.GetValueOrDefault(key) + 1;
    }

    public static void AddBookToPlayer(BookInfo book, bool purchased)
    {
        PlayerBooks.Add(book);
        StoreBooks();
        PostAddedBookToServer(book.SKU, purchased);
        Bus.Post(null, OnBookGranted);
    }

    public static bool ListContainsBook(IEnumerable<BookInfo> list, BookInfo book) =>
        list.Any(other => other.SKU == book.SKU);

    public static int ValueOf(BookInfo book) => EconOf(book.Rarity).LibraryValue;

    /// <summary>How many full sets of a collection are among these copies.</summary>
    public static int CountTimesCollectionCompleted(string collection, IEnumerable<BookInfo> copies) =>
        CopiesPerTitle(collection, copies).Min();

    public static int CountCompletedCollections()
    {
        if (Our.Completed.Books != PlayerBooks.Count)
        {
            var sets = PlayerBooksByCollection.Sum(owned => CountTimesCollectionCompleted(owned.Key, owned.Value));
            Our.Completed = (PlayerBooks.Count, sets);
        }

        return Our.Completed.Sets;
    }

    /// <summary>What a collection adds to the score.</summary>
    public static int ScoreOf(string collection) =>
        PlayerBooks.Where(book => book.Collection == collection).Sum(ValueOf) +
        CountTimesCollectionCompleted(collection, PlayerBooks) * CategoryCompleteLibraryBonus;

    /// <summary>How many books of a collection's next full set the player has, and how many there are.</summary>
    /// <param name="showCompletedState">
    /// Whether a set that was just completed counts as full. Otherwise it counts as 0 books of the next set.
    /// </param>
    public static (int Owned, int Size) ProgressOf(string collection, bool showCompletedState)
    {
        var copies = CopiesPerTitle(collection, PlayerBooks);
        var sets = copies.Min();
        var beyond = copies.Count(count => count > sets);
        return (showCompletedState && sets > 0 && beyond == 0 ? copies.Count : beyond, copies.Count);
    }

    public static string GetProgressForCollection(string collection, bool showCompletedState)
    {
        var (owned, size) = ProgressOf(collection, showCompletedState);
        return $"{owned}/{size}";
    }

    public static void TrackSessionEnd(Dictionary<string, object?> properties)
    {
        properties["Library Accessed"] = LibraryAccessed;
        LibraryAccessed = 0;
    }

    // How lists of books are stored.

    public static string SerializeBooksToSkuCount(IEnumerable<BookInfo> books) =>
        Json.Write(Skus(books, nameof(SerializeBooksToSkuCount)).CountBy(sku => sku).ToDictionary());

    public static string SerializeBooksToSkuList(IEnumerable<BookInfo> books) =>
        Json.Write(Skus(books, nameof(SerializeBooksToSkuList)));

    public static List<BookInfo> DeserializeBooksFromSkuCount(string text)
    {
        var counts = new JsonDictionary(Json.ReadObject(text));
        return
        [
            .. Books(counts.Keys, nameof(DeserializeBooksFromSkuCount))
                .SelectMany(book => Enumerable.Repeat(book, Math.Clamp(counts.GetInt(book.SKU), 0, short.MaxValue))),
        ];
    }

    public static List<BookInfo> DeserializeBooksFromSkuList(string text) =>
        [.. Books((Json.ReadList(text) ?? []).Select(sku => $"{sku}"), nameof(DeserializeBooksFromSkuList))];

    // For testers.

    public static void Hack_GrantBook(BookInfo book) => AddBookToPlayer(book, purchased: true);

    public static void Hack_BackFillBooksEarned()
    {
        while (SkusGrantedForCompletedBooks.Count < LifetimeBooksEarned)
        {
            var book = AnyOf(GetBookChoices(SkusGrantedForCompletedBooks.Count));
            SkusGrantedForCompletedBooks.Add(book.SKU);
            PlayerBooks.Add(book);
        }

        StoreBooks();
    }

    public static string LogDebug() =>
        $"Rarity Rolls:\n{Json.Write(Our.RarityRolls, true)}\nBook Rolls:\n{Json.Write(Our.BookRolls, true)}";

    static BookEconInfo EconOf(BookRarity rarity) => rarity switch
    {
        BookRarity.Common => new(rarity, LibraryValue: 25, Econ.CommonBookCost, FreeBookChance: 56),
        BookRarity.Uncommon => new(rarity, LibraryValue: 50, Econ.UncommonBookCost, FreeBookChance: 27),
        BookRarity.Rare => new(rarity, LibraryValue: 100, Econ.RareBookCost, FreeBookChance: 12),
        _ => new(rarity, LibraryValue: 250, Econ.SuperRareBookCost, FreeBookChance: 5),
    };

    static void GrantAsPrize(BookInfo book)
    {
        Our.LastGranted = book;
        SkusGrantedForCompletedBooks.Add(book.SKU);
        AddBookToPlayer(book, purchased: false);
    }

    static List<BookInfo> RollBooks(int count) => [.. Enumerable.Range(0, count).Select(_ => GetRandomBook())];

    static RandomSet Rarities()
    {
        var rarities = new RandomSet { Replacement = true };
        foreach (var econ in BookEcon.Values)
            rarities.Add((int)econ.Rarity, econ.FreeBookChance);
        return rarities;
    }

    static List<int> CopiesPerTitle(string collection, IEnumerable<BookInfo> copies) =>
        BookList.BooksByCollection[collection].ConvertAll(book => copies.Count(copy => copy.SKU == book.SKU));

    static BookInfo AnyOf(List<BookInfo> books) => books[Stage.Current.Dice.Next(books.Count)];

    static string TrackingName(BookInfo book) => $"{book.Title} - {book.Author}";

    static IEnumerable<string> Skus(IEnumerable<BookInfo> books, string writer)
    {
        foreach (var book in books)
        {
            if (string.IsNullOrEmpty(book.SKU))
                Log.Error($"TheLibraryLogic.{writer}: SKU null for book:`{book}`. {Lost}");
            else
                yield return book.SKU;
        }
    }

    static IEnumerable<BookInfo> Books(IEnumerable<string> skus, string reader)
    {
        foreach (var sku in skus)
        {
            if (BookList.BookInfos.TryGetValue(sku, out var book))
                yield return book;
            else
                Log.Error($"TheLibraryLogic.{reader}: No known SKU matches SKU:`{sku}`. {Lost}");
        }
    }

    static void StoreBooks()
    {
        Store(BooksKey, SerializeBooksToSkuCount(PlayerBooks));
        Store(GrantedKey, Json.Write(SkusGrantedForCompletedBooks));
    }

    static void Store(string key, string text) => Stage.Settings.SetString(key, text);
}
