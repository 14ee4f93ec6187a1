using System.Collections;

namespace Glyphora.Client.Features.Library;

/// <summary>New books that the server hasn't taken yet.</summary>
public sealed record TheLibraryServerQueuedItem(string[] Skus, bool Purchased)
{
    /// <summary>The id by which the server recognises these books, so that it takes them only once.</summary>
    public string Id { get; init; } = Guid.NewGuid().ToString("N");
}

// The server keeps the library too. Every new copy waits in a stored queue until the server has taken it.
public static partial class TheLibraryLogic
{
    public const int EconVersion = 1;

    const string QueueKey = "lib_svr_q", EconVersionKey = "lib_econ_ver";
    const int MostRetries = 10;

    sealed partial class State
    {
        public Queue<TheLibraryServerQueuedItem>? Queue;
        public Routine? Retry;
        public int RetryCount;

        /// <summary>
        /// Counts the changes of the library. An answer to an earlier request is out of date after a change.
        /// </summary>
        public int Changes;

        public int? BooksOnServer;
        public bool IsPosting, HasAsked;
    }

    /// <summary>
    /// Set to <see cref="EconVersion"/> once the player has got a book for each book of chapters that they finished
    /// before there was a library.
    /// </summary>
    public static int MyEconVersion
    {
        get => Stage.Settings.GetInt(EconVersionKey);
        set => Stage.Settings.SetInt(EconVersionKey, value);
    }

    public static Queue<TheLibraryServerQueuedItem> QueuedItems => Our.Queue ??= new(ReadQueue());

    public static bool IsPosting => Our.IsPosting;

    /// <summary>How many books the server had when it was last asked; null before that.</summary>
    public static int? BooksOnServer => Our.BooksOnServer;

    static string Route => $"/api/word/libraries/{App.Player.Id}";

    /// <summary>Sends the waiting books. Also fetches the library, if that hasn't been done since the start.</summary>
    public static void CatchUpWithServer()
    {
        if (App.Player.Id == Player.NoId)
            return; // a player who comes back from an earlier installation gets the id after a level

        DoPostNextQueuedItem();
        if (!Our.HasAsked)
            RequestPlayerBooksFromServer();
    }

    public static void RequestPlayerBooksFromServer()
    {
        Our.HasAsked = ServerHandler.Instance.AllowServerConnection;
        var asked = Our.Changes;
        App.NetworkManager.DoGet(Route, (url, reply) =>
        {
            if (asked != Our.Changes)
            {
                RequestPlayerBooksFromServer();
                return;
            }

            Our.HasAsked = reply != null;
            PlayerBooksRequestServerResponse(url, reply);
            if (new JsonDictionary(reply).GetDictionary("library") is { } library && QueuedItems.Count == 0 &&
                BooksOnServer < PlayerBooks.Count)
                TellMissing(new(library));
        });
    }

    /// <summary>
    /// Forgets all books after a restore, since they were another player's. The server has those of the restored
    /// player.
    /// </summary>
    public static void BecomeRestoredPlayer()
    {
        Our.Books = [];
        Our.Granted = [];
        Our.Completed = default;
        Our.Changes++;
        QueuedItems.Clear();
        Store(QueueKey, Json.Write(QueuedItems));
        CurrentBookUnlockTarget = "";
        StoreBooks();
    }

    public static void PostCurrentUnlockTarget(string sku)
    {
        var asked = ++Our.Changes;
        App.NetworkManager.DoPost($"{Route}/current", new Dictionary<string, object?> { ["sku"] = sku }, (url, reply) =>
        {
            if (asked == Our.Changes) // otherwise the player may have chosen another book since
                PlayerBooksRequestServerResponse(url, reply);
        });
    }

    public static void PlayerBooksRequestServerResponse(string url, Dictionary<string, object?>? reply)
    {
        var answer = new JsonDictionary(reply);
        if (!answer.GetBool("success") || answer.GetDictionary("library") is not { } members)
            return;

        // The answer lacks the books that are still queued. If one of them is a prize, the answer still names it as the
        // next one.
        var library = new JsonDictionary(members);
        var isTargetStale = QueuedItems.Any(item => !item.Purchased);
        if (QueuedItems.Count == 0)
            TakeBooks(library);
        if (PlayerBooks.Count == 0 && MyEconVersion != EconVersion)
            Backfill();
        if (!isTargetStale && library.GetSafeString("current") is { Length: > 0 } target)
            CurrentBookUnlockTarget = target;
    }

    public static void PostAddedBookToServer(string sku, bool purchased) => PostAddedBookToServer([sku], purchased);

    public static void PostAddedBookToServer(string[] skus, bool purchased)
    {
        EnqueuePost(new(skus, purchased));
        DoPostNextQueuedItem();
    }

    /// <summary>Sends the next waiting books, unless others are on their way.</summary>
    public static void DoPostNextQueuedItem()
    {
        if (IsPosting || !ServerHandler.Instance.AllowServerConnection || !QueuedItems.TryPeek(out var item))
            return;

        Our.Retry?.Stop();
        DoPostToServer(item);
    }

    static void DoPostToServer(TheLibraryServerQueuedItem item)
    {
        var body = new Dictionary<string, object?>
        {
            ["id"] = item.Id,
            ["source"] = item.Purchased ? "purchased" : "completed",
        };
        if (item.Skus is [var only])
            body["sku"] = only;
        else
            body["skus"] = item.Skus;

        Our.IsPosting = true;
        App.NetworkManager.DoPost($"{Route}/skus", body, BookAddedServerResponse);
    }

    static void BookAddedServerResponse(string url, Dictionary<string, object?>? reply)
    {
        Our.IsPosting = false;
        if (new JsonDictionary(reply).GetBool("success"))
        {
            Our.RetryCount = 0;
            DequeuePost();
            DoPostNextQueuedItem();
        }
        else if (++Our.RetryCount <= MostRetries)
            Our.Retry = Stage.Current.Routines.Run(PostAfter(Math.Pow(Our.RetryCount * 0.5, 1.2)));
    }

    static IEnumerator PostAfter(double seconds)
    {
        yield return Wait.RealSeconds(seconds);
        Our.Retry = null;
        DoPostNextQueuedItem();
    }

    static void EnqueuePost(TheLibraryServerQueuedItem item)
    {
        Our.Changes++;
        QueuedItems.Enqueue(item);
        Store(QueueKey, Json.Write(QueuedItems));
    }

    static void DequeuePost()
    {
        Our.Changes++;
        QueuedItems.TryDequeue(out _);
        Store(QueueKey, Json.Write(QueuedItems));
    }

    /// <summary>
    /// Reads the stored queue. It leaves out what the server would never take, since that would hold up the rest.
    /// </summary>
    static IEnumerable<TheLibraryServerQueuedItem> ReadQueue()
    {
        var stored = Json.ReadList(Stage.Settings.GetString(QueueKey, "[]")) ?? [];
        foreach (var text in stored.Select(item => Json.Write(item)))
        {
            if (Json.Read<TheLibraryServerQueuedItem>(text) is { Skus.Length: > 0, Id.Length: > 0 } item &&
                item.Skus.All(sku => BookList.BookInfos.ContainsKey(sku ?? "")))
                yield return item;
            else
                Log.Warning($"The library can't post {text}, and leaves it out.");
        }
    }

    /// <summary>Takes over the server's list of books, unless it is shorter than the player's own.</summary>
    static void TakeBooks(JsonDictionary library)
    {
        var completed = library.GetList("completed");
        List<BookInfo> books =
        [
            .. DeserializeBooksFromSkuList(Json.Write(completed)),
            .. DeserializeBooksFromSkuCount(Json.Write(library.GetDictionary("purchased"))),
        ];
        Our.BooksOnServer = books.Count;
        if (books.Count < PlayerBooks.Count)
            return;

        Our.Books = books;
        Our.Completed = default;
        if (completed != null)
            Our.Granted = completed.ConvertAll(sku => $"{sku}");
        StoreBooks();
    }

    /// <summary>
    /// Sends the books that the server doesn't know, because it is another server or has lost its records.
    /// </summary>
    static void TellMissing(JsonDictionary library)
    {
        var completed = (library.GetList("completed") ?? []).Select(sku => $"{sku}");
        var bought = Without(PlayerBooks.Select(book => book.SKU), SkusGrantedForCompletedBooks);
        var known = DeserializeBooksFromSkuCount(Json.Write(library.GetDictionary("purchased")))
            .Select(book => book.SKU);
        if (Without(SkusGrantedForCompletedBooks, completed) is { Length: > 0 } prizes)
            PostAddedBookToServer(prizes, purchased: false);
        if (Without(bought, known) is { Length: > 0 } others)
            PostAddedBookToServer(others, purchased: true);

        static string[] Without(IEnumerable<string> copies, IEnumerable<string> others)
        {
            var left = copies.ToList();
            foreach (var other in others)
                left.Remove(other);
            return [.. left];
        }
    }

    /// <summary>
    /// Gives the player a book for each book of chapters that they finished before there was a library. This happens
    /// once.
    /// </summary>
    static void Backfill()
    {
        var books = RollBooks(LifetimeBooksEarned);
        string[] skus = [.. books.Select(book => book.SKU)];
        MyEconVersion = EconVersion;
        PlayerBooks.AddRange(books);
        SkusGrantedForCompletedBooks.AddRange(skus);
        StoreBooks();
        if (skus.Length > 0)
            PostAddedBookToServer(skus, purchased: false);
    }
}
