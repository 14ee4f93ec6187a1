using Glyphora.Client.Features.Clubs;
using static Glyphora.Client.Features.Library.BookRarity;

namespace Glyphora.Client.Features.Library;

// What is for sale: a shelf of eight books that changes every day, and packs.
public static partial class TheLibraryLogic
{
    public const int BookPackBookCount = 5, TL_Version = 2;

    const string ShelfKey = "lib_buy_books", BoughtKey = "lib_pur_books", ShelfTimeKey = "lib_buy_time";
    const string VersionKey = "tl_version", PacksKey = "lib_lft_bpks", FromPacksKey = "lib_bfp";
    const int MostCommonsInPack = 3;

    public static readonly IReadOnlyList<BookRarity> PurchasableRarityDispersion =
        [Common, Common, Common, Common, Uncommon, Uncommon, Rare, SuperRare];

    sealed partial class State
    {
        public List<BookInfo>? Shelf, Bought;
        public DateTime? ShelfTime;
    }

    public static int PurchasableBookRefreshTimeHours => Econ.PurchasableBookRefreshTimeHours;

    public static int BookPackGemCost => Econ.BookPackGemCost;

    /// <summary>The books on the shelf. If their time is over, reading this property puts new ones there.</summary>
    public static List<BookInfo> PurchasableBooks
    {
        get
        {
            Our.Shelf ??= DeserializeBooksFromSkuCount(Stage.Settings.GetString(ShelfKey, "{}"));
            if (LastPurchasableRefreshDate > DateTimeCheat.UtcNow)
                LastPurchasableRefreshDate = DateTimeCheat.UtcNow; // the clock was set back, perhaps by years
            if (Our.Shelf.Count > 0 && ShelfTimeLeft >= TimeSpan.Zero)
                return Our.Shelf;

            Our.Shelf = Stock();
            PurchasedBooksInPeriod = [];
            LastPurchasableRefreshDate = DateTimeCheat.UtcNow;
            Store(ShelfKey, SerializeBooksToSkuCount(Our.Shelf));
            return Our.Shelf;
        }
    }

    public static DateTime LastPurchasableRefreshDate
    {
        get => Our.ShelfTime ??= ReadShelfTime();
        set
        {
            Our.ShelfTime = value;
            Stage.Settings.SetInt(VersionKey, TL_Version);
            Store(ShelfTimeKey, VLMDateTime.SerializeInvariant(value));
        }
    }

    public static TimeSpan ShelfTimeLeft =>
        TimeSpan.FromSeconds(PurchasableBookRefreshTimeHours * 3600L) -
        (DateTimeCheat.UtcNow - LastPurchasableRefreshDate);

    public static List<BookInfo> PurchasedBooksInPeriod
    {
        get => Our.Bought ??= DeserializeBooksFromSkuCount(Stage.Settings.GetString(BoughtKey, "{}"));
        set => Store(BoughtKey, SerializeBooksToSkuCount(Our.Bought = value));
    }

    /// <summary>How many books the player has bought singly.</summary>
    public static int LifetimeBooksPurchased =>
        Math.Max(PlayerBooks.Count - SkusGrantedForCompletedBooks.Count - LifetimeBooksPurchasedInPacks, 0);

    public static int LifetimeBookPacksPurchased
    {
        get => Stage.Settings.GetInt(PacksKey);
        set => Stage.Settings.SetInt(PacksKey, value);
    }

    public static int LifetimeBooksPurchasedInPacks
    {
        get => Stage.Settings.GetInt(FromPacksKey);
        set => Stage.Settings.SetInt(FromPacksKey, value);
    }

    public static void AddPurchasedBookForPeriod(BookInfo book) =>
        PurchasedBooksInPeriod = [.. PurchasedBooksInPeriod, book];

    public static bool BookAlreadyPurchased(BookInfo book) => ListContainsBook(PurchasedBooksInPeriod, book);

    /// <returns>Whether the player could pay. If not, nothing has happened.</returns>
    public static bool BuyBook(BookInfo book)
    {
        var what = new Dictionary<string, object?> { ["Book Purchased"] = TrackingName(book) };
        if (!GoldenApplesManager.DebitBalance(BookEcon[book.Rarity].GoldenAppleCost, $"Book {book.Rarity}", what))
            return false;

        HandOver(book);

        LocalNotificationsPlugin.KillNotification(NotificationType.NEW_LIBRARY_BOOKS);
        LocalNotificationsPlugin.PostNotification(
            NotificationType.NEW_LIBRARY_BOOKS,
            DateTime.SpecifyKind(DateTimeCheat.UtcNow + ShelfTimeLeft, DateTimeKind.Utc),
            "library_reminder", null);
        Bus.Post(null, Notifications.OnStarsUpdated);
        LeaguesManager.DAO?.UpdateMyProfileInfo(force: true);
        return true;
    }

    /// <returns>The books; none if the player has too few gems.</returns>
    public static List<BookInfo> BuyBookPack(int packSize)
    {
        if (App.Player.Gems < BookPackGemCost)
            return [];

        App.Player.AddGems(-BookPackGemCost, $"{packSize} Book Pack", spends: true);
        var pack = RollPack(packSize);
        pack.ForEach(HandOver);
        LifetimeBookPacksPurchased++;
        LifetimeBooksPurchasedInPacks += pack.Count;
        ServerHandler.Instance.RequestDataFlush();
        return pack;
    }

    static void HandOver(BookInfo book)
    {
        AddBookToPlayer(book, purchased: true);
        AddPurchasedBookForPeriod(book);
    }

    /// <summary>
    /// Draws the books of a pack. At most three of them are common, and at least one is rare or better.
    /// </summary>
    static List<BookInfo> RollPack(int size)
    {
        var rarities = Rarities();
        var pack = new List<BookInfo>();
        while (pack.Count < size)
        {
            pack.Add(GetRandomBookByRarity((BookRarity)rarities.Roll()));
            var isLastChance = pack.Count == size - 1 && pack.TrueForAll(book => book.Rarity < Rare);
            if (isLastChance || pack.Count(book => book.Rarity == Common) == MostCommonsInPack)
                rarities.Use((int)Common);
            if (isLastChance)
                rarities.Use((int)Uncommon);
        }

        return pack;
    }

    /// <summary>
    /// Draws new books for the shelf. For each place, the first draw is from collections that the player has begun.
    /// </summary>
    static List<BookInfo> Stock()
    {
        var shelf = new List<BookInfo>();
        var begun = PlayerBooksByCollection;
        foreach (var rarity in PurchasableRarityDispersion)
        {
            var all = BookList.BooksByRarity[rarity];
            var wanted = all.FindAll(book => begun.ContainsKey(book.Collection));
            shelf.Add(wanted.Count > 0 && AnyOf(wanted) is var first && !shelf.Contains(first)
                ? first
                : AnyOf([.. all.Except(shelf)]));
        }

        return shelf;
    }

    /// <summary>
    /// When the shelf was last filled. A time that an older version has stored, or that can't be read, counts as now.
    /// </summary>
    static DateTime ReadShelfTime()
    {
        var now = DateTimeCheat.UtcNow;
        if (!Stage.Settings.HasKey(ShelfTimeKey))
            return DateTime.MinValue;
        if (Stage.Settings.GetInt(VersionKey, 1) >= TL_Version)
            return VLMDateTime.Parse(Stage.Settings.GetString(ShelfTimeKey), now);

        Stage.Settings.SetInt(VersionKey, TL_Version);
        return now;
    }
}
