/*
 * Stores which books a player has, with a row for each copy, and at most one chosen target. Plug
 * creates the tables and maps one read and two writes, which all reach their method through
 * caller.For. Add puts in books and clears the target once a completed one arrives; Choose sets
 * the target and answers with the whole library from Describe. Every SKU passes through Sku before
 * it is stored, so the tables hold a single spelling.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Library;

/// <summary>Each player's books, earned or bought, and the one that they have chosen to earn next.</summary>
sealed class LibraryFeature(Records records)
{
    /// <summary>
    /// Nothing makes a book unique, because several copies of one SKU may be bought. The copy
    /// number gives the order in which books came; the target's key keeps it to one for each
    /// player.
    /// </summary>
    const string Schema = """
        CREATE TABLE IF NOT EXISTS library_books (
            copy INTEGER PRIMARY KEY, player INTEGER NOT NULL, source TEXT NOT NULL, sku TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS library_books_by_player ON library_books (player);
        CREATE TABLE IF NOT EXISTS library_targets (player INTEGER PRIMARY KEY, sku TEXT NOT NULL);
        """;

    /// <summary>
    /// These words are what the game posts, what the source column holds and what the answer's
    /// members are called, so a change would orphan stored rows.
    /// </summary>
    const string Completed = "completed", Purchased = "purchased";
    const int SkuLength = 32, LongestId = 100, MostBooks = 2000;

    public static void Plug(Backend server)
    {
        var library = new LibraryFeature(server.Records);
        server.Records.Execute(Schema);

        var routes = server.Routes.MapGroup("/api/word/libraries/{id:int}");
        routes.MapGet("", (int id, Caller caller) => caller.For(id, library.Describe));
        routes.MapPost("/skus", (int id, Caller caller, Body body) =>
        {
            // A malformed SKU is refused here, before caller.For is even asked.
            var skus = Skus(body);
            return caller.For(id, own => library.Add(own, body, skus));
        });
        routes.MapPost(
            "/current", (int id, Caller caller, Body body) => caller.For(id, own => library.Choose(own, body)));
    }

    /// <summary>
    /// The player's library. A newcomer's is sent with all its members, too: only then does the game add the books that
    /// were earned before.
    /// </summary>
    JsonObject Describe(Player player)
    {
        // A lookup gives an empty sequence for a missing source, so a player without books gets an
        // empty list and an empty object.
        var books = BooksOf(player).ToLookup(book => book.Source, book => book.Sku);
        var target =
            records.Query("SELECT sku FROM library_targets WHERE player = $1", row => row.GetString(0), player.Id);
        // Completed books are listed one by one, repeats included. Purchased ones are counted: two
        // copies of a SKU become one member with the value 2, as an object can't have the same
        // name twice.
        return Reply.Success(new()
        {
            ["library"] = new JsonObject
            {
                [Completed] = new JsonArray([.. books[Completed].Select(sku => (JsonNode)sku)]),
                [Purchased] = new JsonObject(books[Purchased].CountBy(sku => sku)
                    .Select(copies => KeyValuePair.Create(copies.Key, (JsonNode?)copies.Value))),
                ["current"] = target.SingleOrDefault() ?? "",
            },
        });
    }

    /// <summary>
    /// An empty "skus" list is valid and gives no books, but without a list there must be a valid
    /// "sku". One bad entry refuses the whole post.
    /// </summary>
    static List<string> Skus(Body body) =>
        body.Json["skus"] is JsonArray list ? [.. list.Select(Sku)] : [Sku(body.Json["sku"])];

    JsonObject Add(Player player, Body body, List<string> skus)
    {
        var source = body.Text("source");
        if (source is not (Completed or Purchased))
            throw Wrong.Request($"A book is \"{Completed}\" or \"{Purchased}\"");

        if (skus.Count == 0)
            return Reply.Success();
        // Copies count, too. With 1990 books, 10 more fit and 11 are refused.
        if (skus.Count > MostBooks - records.Query(
                "SELECT count(*) FROM library_books WHERE player = $1", row => row.GetInt32(0), player.Id).Single())
            throw Wrong.Request($"A library has no more than {MostBooks} books");
        // A post without an id is added each time it arrives. The prefix keeps these ids apart
        // from other uses of Once.
        if (body.Has("id") && !records.Once(player, $"library {PostId(body)}"))
            return Reply.Success(); // the game has missed the first answer

        // The list travels as one JSON parameter, so the statement is the same for any number of
        // books. Ordering by key, the index in the list, makes the copy numbers follow the posted
        // order.
        records.Execute(
            "INSERT INTO library_books (player, source, sku) SELECT $1, $2, value FROM json_each($3) ORDER BY key",
            player.Id, source, JsonSerializer.Serialize(skus));
        // Any completed book clears the target, whichever SKU was chosen; a purchase leaves it.
        if (source == Completed)
            records.Execute("DELETE FROM library_targets WHERE player = $1", player.Id);
        return Reply.Success();
    }

    JsonObject Choose(Player player, Body body)
    {
        // The player is the table's key, so a new choice replaces the old one.
        records.Execute("INSERT OR REPLACE INTO library_targets VALUES ($1, $2)", player.Id, Sku(body.Json["sku"]));
        return Describe(player);
    }

    List<(string Source, string Sku)> BooksOf(Player player) => records.Query(
        "SELECT source, sku FROM library_books WHERE player = $1 ORDER BY copy",
        row => (row.GetString(0), row.GetString(1)),
        player.Id);

    /// <summary>
    /// Upper case makes "ab…" and "AB…" the same book when copies are counted. A missing node, a
    /// number or a wrong length is refused.
    /// </summary>
    static string Sku(JsonNode? node) =>
        node is JsonValue value && value.TryGetValue(out string? sku) && sku.Length == SkuLength &&
        sku.All(char.IsAsciiHexDigit)
            ? sku.ToUpperInvariant()
            : throw Wrong.Request($"An SKU has {SkuLength} hexadecimal digits");

    static string PostId(Body body) => body.Text("id") is { Length: > 0 and <= LongestId } id
        ? id
        : throw Wrong.Request($"An id has 1 to {LongestId} characters");
}
